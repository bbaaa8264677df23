#pragma once

#include <vector>

#include "engine/render/DrawList.h"
#include "engine/ui/RectTransform.h"

// The root of a user interface, over the pictures of the cameras. One within another may have an order of its
// own, to lie above or below all others.
class Canvas : public Component {
public:
    int Order = 0;
    bool HasOwnOrder = false;  // of one within another
    float Scale = 1;           // pixels per unit

    bool IsRoot() const;
    vec2 Size() const;                                 // in units
    static Ref<Canvas> Of(const SceneObject& object);  // the nearest above

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
};

// All user interfaces together. The engine calls both steps once per frame.
class Ui {
public:
    static void Layout();  // places everything, and puts it in the order in which it lies
    static void Draw();

    // What takes touches, the topmost first.
    static std::vector<Ref<SceneObject>> HitsAt(vec2 point);
};
