#pragma once

#include "engine/ui/RectTransform.h"

// A rectangle's place, as a record that can be saved and compared.
struct ObjectPosition {
    vec2 Position{0};
    vec2 Size{0};
    vec2 AnchorMin{0.5f, 0.5f};
    vec2 AnchorMax{0.5f, 0.5f};
    vec2 Pivot{0.5f, 0.5f};
    vec3 Rotation{0};  // Euler angles in degrees
    vec3 Scale{0};
    int PositionInHierarchy = 0;

    vec2 GetPivotedPosition(vec2 pivot) const { return Position + Size * (pivot - Pivot); }
    ObjectPosition GetNewWithPivot(vec2 pivot) const;  // the same place on the screen
    ObjectPosition GetNewWithDefaultPivot() const { return GetNewWithPivot({0.5f, 0.5f}); }

    bool operator==(const ObjectPosition&) const = default;
    void Describe(Fields& fields);
};

// Puts its object where a record says; pivot and scale stay its own.
class ObjectPositioner : public Component {
public:
    void UpdateRect(const ObjectPosition& pos);
};
