/*
 * Turns a press into one of two commands: Reset for a tap, HardReset for a hold of HoldTime.
 * OnFrame counts the time of the press, and whichever comes first, the release or the full time,
 * clears _pressed, so one press gives only one of them. When an advertisement is due, the Reset of
 * the tap waits until the warning and the advertisement are over.
 */
#include "screens/RestartButtonBehaviour.h"

#include "ads/SDKManager.h"
#include "data/LevelState.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "race/GameManager.h"
#include "rewards/AdService.h"
#include "ui/UIManager.h"

template struct Registered<RestartButtonBehaviour>;

void RestartButtonBehaviour::Describe(Fields& fields) { fields("_loader", _loader); }

void RestartButtonBehaviour::OnEnable() {
    _pressed = false;
    _loader->FillAmount = 0;
}

// The race may be over before the advertisement comes: then there is nothing to go back from.
void RestartButtonBehaviour::OnDisable() { EndWarning(); }

void RestartButtonBehaviour::OnPointerDown(PointerEvent&) {
    _timer = 0;
    _pressed = true;
}

void RestartButtonBehaviour::OnFrame() {
    if (!_pressed) return;
    _timer += Time::Delta;
    _loader->FillAmount = _timer / HoldTime;
    if (_timer < HoldTime) return;
    _pressed = false;
    GameManager::ExecuteCommand(GameCommand::HardReset);
}

void RestartButtonBehaviour::OnPointerUp(PointerEvent&) {
    // After a full hold OnFrame has cleared _pressed already, and letting go does nothing more.
    if (!std::exchange(_pressed, false)) return;
    _loader->FillAmount = 0;
    constexpr int RestartsBetweenAds = 9;
    LevelState::IsShowResetAd = false;
    // Taps 1 to 9 restart at once; the tenth warns if a video is ready. If none is, the count
    // stays above 9 and the next tap asks again.
    if (++LevelState::resetAdNums <= RestartsBetweenAds || !SDKManager::Instance().IsInterstitialVideoReady())
        return GameManager::ExecuteCommand(GameCommand::Reset);
    _warns = true;
    UIManager::ToggleScreen(GameScreenType::PopupAdTips, true);
    CallLater(Action<>(this, &RestartButtonBehaviour::ShowAdInTheGame), 1.5);
}

void RestartButtonBehaviour::EndWarning() {
    if (!std::exchange(_warns, false)) return;
    // Drops the waiting ShowAdInTheGame, so that no advertisement starts once the button is gone.
    CancelCalls();
    UIManager::ToggleScreen(GameScreenType::PopupAdTips, false);
}

void RestartButtonBehaviour::ShowAdInTheGame() {
    EndWarning();
    LevelState::resetAdNums = 0;
    AdService::Instance().AdInTheGame(Action<>(this, &RestartButtonBehaviour::RestartAfterAd),
                                      InterAdSource::None);
}

void RestartButtonBehaviour::RestartAfterAd() {
    LevelState::IsShowResetAd = true;
    GameManager::ExecuteCommand(GameCommand::Reset);
}
