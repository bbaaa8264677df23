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
    _timer = 0;
    _loader->FillAmount = 0;
    _pressed = _executeOnce = _resetAd = false;
}

void RestartButtonBehaviour::OnPointerDown(PointerEvent&) {
    _timer = 0;
    _pressed = true;
}

void RestartButtonBehaviour::OnFrame() {
    if (!_pressed) return;
    _timer += Time::Delta;
    _loader->FillAmount = _timer / HoldTime;
    if (_timer >= HoldTime && !_executeOnce && !_resetAd) {
        _executeOnce = true;
        GameManager::ExecuteCommand(GameCommand::HardReset);
    }
}

void RestartButtonBehaviour::OnPointerUp(PointerEvent&) {
    if (!std::exchange(_pressed, false)) return;
    _loader->FillAmount = 0;
    if (_timer >= HoldTime) return;
    constexpr int RestartsBetweenAds = 9;
    LevelState::IsShowResetAd = false;
    if (++LevelState::resetAdNums <= RestartsBetweenAds || !SDKManager::Instance().IsInterstitialVideoReady())
        return GameManager::ExecuteCommand(GameCommand::Reset);
    _resetAd = true;
    UIManager::ToggleScreen(GameScreenType::PopupAdTips, true);
    CallLater(Action<>(this, &RestartButtonBehaviour::ShowAdInTheGame), 1.5);
}

void RestartButtonBehaviour::ShowAdInTheGame() {
    UIManager::ToggleScreen(GameScreenType::PopupAdTips, false);
    AdService::Instance().AdInTheGame(Action<>(this, &RestartButtonBehaviour::RestartAfterAd),
                                      InterAdSource::None);
}

void RestartButtonBehaviour::RestartAfterAd() {
    LevelState::resetAdNums = 0;
    LevelState::IsShowResetAd = true;
    _resetAd = false;
    GameManager::ExecuteCommand(GameCommand::Reset);
}
