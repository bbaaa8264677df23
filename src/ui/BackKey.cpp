#include "ui/BackKey.h"

#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "ui/UIManager.h"

bool BackKey::WasPressedOn(const SceneObject& object) {
    if (!Input::BackPressed()) return false;
    static int frame = 0;
    static std::string topScreen;
    if (std::exchange(frame, Time::FrameCount) != Time::FrameCount) topScreen = UIManager::CurrentScreen();
    if (!object.IsShown() || UIManager::IsScreenActive(GameScreenType::PopupLoading)) return false;
    const SceneObject* screen = &object;
    while (screen && screen->Name() != topScreen) screen = screen->Parent();
    return screen != nullptr;
}
