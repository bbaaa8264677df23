#include <optional>

#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiEvents.h"
#include "ui/BackKey.h"

// For those who play with the keyboard: a key that does what a finger on the object would do.
class KeyShortcut : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;
    void OnDisable() override { _held.reset(); }

private:
    bool IsWithinReach() const;
    void Press(Key key);
    void Release();

    std::vector<Key> Keys;
    bool AtOnce = false;    // clicks when pressed, not when let go, so that the same press goes on as gas
    Ref<SceneObject> Then;  // if given, the same press clicks at once and goes on to this one
    std::optional<Key> _held;
    static inline int _usedIn = 0;  // each press is for one of them: the number of its frame
};

template struct Registered<KeyShortcut>;

void KeyShortcut::Describe(Fields& fields) {
    fields("Keys", Keys);
    fields("AtOnce", AtOnce);
    fields("Then", Then);
}

// Something else may lie over it, such as a panel of the same screen.
bool KeyShortcut::IsWithinReach() const {
    RectTransform* place = Object().Rectangle();
    if (!place) return true;
    auto hits = Ui::HitsAt(vec2(Object().ToWorld(vec3(place->Rect().Middle(), 0))));
    const SceneObject* top = hits.empty() ? nullptr : hits.front().Get();
    while (top && top != &Object()) top = top->Parent();
    return top || hits.empty();
}

void KeyShortcut::OnFrame() {
    if (_held && !Input::IsDown(*_held)) Release();
    if (_held || _usedIn == Time::FrameCount) return;
    for (Key key : Keys)
        if (Input::WasPressed(key) && BackKey::IsOnTop(Object()) && IsWithinReach()) return Press(key);
}

void KeyShortcut::Press(Key key) {
    _held = key;
    _usedIn = Time::FrameCount;
    PointerEvent event;
    UiEvents::Send(Object(), Callback::PointerDown, event);
    if (AtOnce || Then) Release();
    if (Then) UiEvents::Send(*Then, Callback::PointerDown, event);
}

void KeyShortcut::Release() {
    _held.reset();
    PointerEvent event;
    UiEvents::Send(Object(), Callback::PointerUp, event);
    UiEvents::Send(Object(), Callback::PointerClick, event);
}
