#include "ui/BackKey.h"

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiEvents.h"
#include "ui/UIManager.h"

static const Registered<KeyShortcut> registered("KeyShortcut");

bool BackKey::IsOnTop(const SceneObject& object) {
    static int frame = 0;
    static Ref<SceneObject> top;  // at the beginning of the frame
    if (std::exchange(frame, Time::FrameCount) != Time::FrameCount) top = UIManager::TopScreen();
    if (!object.IsShown() || UIManager::IsScreenActive(GameScreenType::PopupLoading)) return false;
    // The tutorial lies over all of them.
    Ref<SceneObject> tutorial = UIManager::GetScreen(GameScreenType::Tutorial);
    const SceneObject* screen = &object;
    while (screen && top != screen && tutorial != screen) screen = screen->Parent();
    return screen != nullptr;
}

bool BackKey::WasPressedOn(const SceneObject& object) { return Input::BackPressed() && IsOnTop(object); }

// --- Other keys ---

void KeyShortcut::Describe(Fields& fields) { fields("Keys", Keys); }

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
}

void KeyShortcut::Release() {
    _held.reset();
    PointerEvent event;
    UiEvents::Send(Object(), Callback::PointerUp, event);
    UiEvents::Send(Object(), Callback::PointerClick, event);
}
