#include "ui/BackKey.h"

#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "ui/UIManager.h"

bool BackKey::IsOnTop(const SceneObject& object) {
    static int frame = 0;
    static Ref<SceneObject> top;  // at the beginning of the frame
    if (std::exchange(frame, Time::FrameCount) != Time::FrameCount) top = UIManager::TopScreen();
    if (!object.IsShown() || UIManager::IsScreenActive(GameScreenType::PopupLoading)) return false;
    // The tutorial lies over all of them.
    Ref<SceneObject> tutorial = UIManager::GetScreen(GameScreenType::Tutorial);
    const SceneObject* screen = &object;
    while (screen && top != screen && tutorial != screen) screen = screen->Parent();
    return screen || !top;  // before the first screen, everything is
}

bool BackKey::WasPressedOn(const SceneObject& object) { return Input::BackPressed() && IsOnTop(object); }
