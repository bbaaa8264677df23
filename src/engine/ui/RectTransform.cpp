/*
 * Works out rectangles from anchors, size and position, and moves the scene objects to match.
 * Asking for a rectangle updates it on the spot, after its parents up to the root canvas, whose
 * rectangle lies around zero. During a ParentsFirst pass, a parent already placed in that pass is
 * read from its stored rectangle instead.
 */
#include "engine/ui/RectTransform.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"

template struct Registered<RectTransform>;

void RectTransform::Describe(Fields& fields) {
    fields("Place", Place);
    fields("AnchorMin", AnchorMin);
    fields("AnchorMax", AnchorMax);
    fields("Pivot", Pivot);
    fields("Position", Position);
    fields("SizeDelta", SizeDelta);
    fields("Depth", Depth);
}

void RectTransform::OnCreate() { Object()._rectangle = this; }

void RectTransform::OnDestroy() { Object()._rectangle = nullptr; }

Ref<RectTransform> RectTransform::Parent() const {
    SceneObject* parent = Object().Parent();
    if (!parent) return {};
    return parent->Rectangle() ? Ref<RectTransform>(parent->Rectangle()) : parent->Get<RectTransform>();
}

Rect RectTransform::ParentRect() const {
    SceneObject* object = Object().Parent();
    RectTransform* known = object ? object->Rectangle() : nullptr;
    // Within a pass the stored rectangle is taken as it is, so whoever changes a placed parent
    // must call its Rect() before the children are placed. 0 is excluded because it also marks
    // rectangles placed outside a pass.
    if (known && _pass != 0 && known->_placedIn == _pass) return known->_rect;
    Ref<RectTransform> parent = Parent();
    return parent ? parent->Rect() : ::Rect{};
}

void RectTransform::ApplyPlace() {
    struct Spots {
        vec2 min, max;
    };
    static constexpr float Low = 0, Mid = 0.5f, High = 1;
    static const Spots spots[] = {{{}, {}},
                                  {{Low, Low}, {High, High}},
                                  {{Mid, Mid}, {Mid, Mid}},
                                  {{Low, Mid}, {Low, Mid}},
                                  {{High, Mid}, {High, Mid}},
                                  {{Mid, High}, {Mid, High}},
                                  {{Mid, Low}, {Mid, Low}},
                                  {{Low, High}, {Low, High}},
                                  {{High, High}, {High, High}},
                                  {{Low, Low}, {Low, Low}},
                                  {{High, Low}, {High, Low}},
                                  {{Low, High}, {High, High}},
                                  {{Low, Low}, {High, Low}},
                                  {{Low, Low}, {Low, High}},
                                  {{High, Low}, {High, High}}};
    // Rows follow the order of RectPlace. Going back to Free makes the choice apply once, so
    // anchors changed later stay.
    const Spots& chosen = spots[static_cast<std::size_t>(std::exchange(Place, RectPlace::Free))];
    AnchorMin = chosen.min;
    AnchorMax = chosen.max;
    Pivot = (AnchorMin + AnchorMax) / 2.0f;
}

void RectTransform::Update() {
    if (Place != RectPlace::Free) ApplyPlace();
    _placedIn = _pass;
    if (_canvas && _canvas->IsRoot()) {
        _rect = {-_canvas->Size() / 2.0f, _canvas->Size()};
        return;
    }
    SceneObject& object = Object();
    // Code may have moved the object itself: that counts as a new position.
    if (_isPlaced && object.LocalPosition() != _written) {
        vec3 moved = object.LocalPosition() - _written;
        Position += vec2(moved);
        Depth += moved.z;
    }
    ::Rect outer = ParentRect();
    // In a parent 400 wide, anchors from 0 to 1 with a SizeDelta of -20 give a width of 380. The
    // parent's rectangle lies around its own pivot, so the place found below is already a local
    // position.
    vec2 span = (AnchorMax - AnchorMin) * outer.size;
    vec2 size = span + SizeDelta;
    _rect = {-Pivot * size, size};
    vec2 place = outer.min + AnchorMin * outer.size + span * Pivot + Position;
    _written = {place, Depth};
    _isPlaced = true;
    object.SetLocalPosition(_written);
}

Rect RectTransform::Rect() {
    Update();
    return _rect;
}

// Solves size = span + SizeDelta: 300 in a parent of 400 with anchors from 0 to 1 gives -100. It
// takes effect at the next placing.
void RectTransform::SetSize(vec2 size) {
    Ref<RectTransform> parent = Parent();
    SizeDelta = size - (AnchorMax - AnchorMin) * (parent ? parent->Size() : vec2(0));
}

// min counts from the lower left anchor, max from the upper right one: 10 and -10 leave a margin
// of 10 all round.
void RectTransform::SetOffsets(vec2 min, vec2 max) {
    SizeDelta = max - min;
    Position = min + SizeDelta * Pivot;
}

void RectTransform::WorldCorners(vec3 corners[4]) {
    ::Rect rect = Rect();
    vec2 max = rect.Max();
    corners[0] = Object().ToWorld({rect.min, 0});
    corners[1] = Object().ToWorld({rect.min.x, max.y, 0});
    corners[2] = Object().ToWorld({max, 0});
    corners[3] = Object().ToWorld({max.x, rect.min.y, 0});
}

bool RectTransform::Contains(vec2 screenPoint) {
    ::Rect rect = Rect();
    return rect.Contains(vec2(Object().ToLocal({screenPoint, Object().Position().z})));
}
