#pragma once

#include "engine/scene/EnumNames.h"
#include "engine/scene/SceneObject.h"

class Canvas;

// The usual anchors with the pivot that goes with them, for templates.
enum class RectPlace {
    Free,
    Fill,
    Middle,
    Left,
    Right,
    Top,
    Bottom,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,
    FillTop,
    FillBottom,
    FillLeft,
    FillRight,
};
template <>
inline constexpr std::string_view EnumNames<RectPlace>[] = {
    "free",         "fill",     "middle",      "left",      "right",
    "top",          "bottom",   "top left",    "top right", "bottom left",
    "bottom right", "fill top", "fill bottom", "fill left", "fill right"};

// The place of an object in a user interface: anchors on its parent's rectangle (0,0 is the lower left
// corner, 1,1 the upper right one), and a size and position from there. It moves its object accordingly.
class RectTransform : public Component {
public:
    RectPlace Place = RectPlace::Free;  // sets the three below when it is first placed
    vec2 AnchorMin{0.5f, 0.5f};
    vec2 AnchorMax{0.5f, 0.5f};
    vec2 Pivot{0.5f, 0.5f};
    vec2 Position;             // of the pivot, from its place between the anchors
    vec2 SizeDelta{100, 100};  // more than the anchors span
    float Depth = 0;

    // Around the pivot, in its own coordinates. Parents are worked out first.
    ::Rect Rect();
    vec2 Size() { return Rect().size; }
    void SetSize(vec2 size);  // whatever the anchors span
    vec2 OffsetMin() const { return Position - SizeDelta * Pivot; }
    void SetOffsets(vec2 min, vec2 max);
    void WorldCorners(vec3 corners[4]);  // lower left, upper left, upper right, lower right
    bool Contains(vec2 screenPoint);

    Ref<RectTransform> Parent() const;

    // While one of these lives, parents are placed before their children, and needn't be asked again.
    struct ParentsFirst {
        ParentsFirst() { _pass = ++_passCount; }
        ~ParentsFirst() { _pass = 0; }
    };

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnDestroy() override;

private:
    friend class Canvas;
    void Update();
    void ApplyPlace();
    ::Rect ParentRect() const;

    static inline std::uint64_t _pass = 0;  // 0: none
    static inline std::uint64_t _passCount = 0;
    std::uint64_t _placedIn = 0;
    Ref<Canvas> _canvas;  // beside it

    ::Rect _rect;
    vec3 _written{0};  // the local position that it gave its object
    bool _isPlaced = false;
};
