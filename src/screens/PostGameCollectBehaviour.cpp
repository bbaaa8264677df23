/*
 * Offers a video that doubles the coins of a race, and holds back the way on for as long as the
 * offer can be made. Enabling the offer connects it to the coin counter and to the video button.
 * When the counter reports that it is set up, the video button appears, and two seconds later the
 * one that leads on. A watched video comes back through OnAdShown, which plays the doubling and
 * opens the way at once.
 */
#include "screens/PostGameCollectBehaviour.h"

#include "ads/SDKManager.h"
#include "core/TelemetryManager.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"
#include "objects/PickupManager.h"
#include "screens/CoinDisplays.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

template struct Registered<ShowVideoOnClickBehaviour>;
template struct Registered<PostGameCollectBehaviour>;

void ShowVideoOnClickBehaviour::Describe(Fields& fields) {
    fields("_totalCoins", _totalCoins);
    fields("_target", _target);
}

void ShowVideoOnClickBehaviour::OnCreate() {
    Get<Button>()->Clicked.AddOnce(Action<>(this, &ShowVideoOnClickBehaviour::ShowVideoAd));
}

void ShowVideoOnClickBehaviour::ShowVideoAd() {
    const SceneObject& origin = _target ? *_target : Object();
    // OnAdShown is handed over as it stands at the click, so it has to be set before the button
    // can be pressed.
    SDKManager::Instance().ShowRewardedVideoAd(RewardAdSource::LevelResultDoubleCoins,
                                               _totalCoins->CurrentValue, OnAdShown, origin.Position(),
                                               TACoinEvents::Single_levelx2);
}

// --- The offer ---

void PostGameCollectBehaviour::Describe(Fields& fields) {
    fields("_coinCounting", _coinCounting);
    fields("_coinDisplay", _coinDisplay);
    fields("_adButton", _adButton);
    fields("_levelButton", _levelButton);
    fields("_totalCoins", _totalCoins);
    fields("_collectText", _collectText);
}

// Beginners aren't bothered, and nobody is while there is nothing to watch or to double.
bool PostGameCollectBehaviour::CanShowAd() {
    std::shared_ptr<LevelRecord> level = LevelLineupManager::data().GetLevelFromButtonID("4");
    return level && !level->IsLocked() && !PickupManager::RepeatedBonusLevel &&
           SDKManager::Instance().IsRewardedVideoReady();
}

void PostGameCollectBehaviour::OnEnable() {
    _setupDone = false;
    _coinDisplay->CoinsBefore = DataManager::Coins();
    _coinCounting->OnSetupDone = Action<>(this, &PostGameCollectBehaviour::HandleCoinCounterSetupDone);
    _adButton->OnAdShown = Action<bool>(this, &PostGameCollectBehaviour::OnAdShown);
    TrySetSceneObjectActive(_adButton, false);
    // With an offer possible, the way on stays hidden until the counter has been set up.
    TrySetActive(_levelButton, !CanShowAd());
}

void PostGameCollectBehaviour::HandleCoinCounterSetupDone() {
    _setupDone = true;
    // Asked again, because a video may have become ready or unready since OnEnable. A total of
    // zero leaves nothing to double.
    if (!CanShowAd() || _totalCoins->CurrentValue == 0) return TrySetActive(_levelButton, true);
    if (Object().IsShown()) StartRoutine(ShowInSequence());
}

Routine PostGameCollectBehaviour::ShowInSequence() {
    TrySetSceneObjectActive(_adButton, true);
    co_await RealSeconds(2);
    TrySetActive(_levelButton, true);
}

void PostGameCollectBehaviour::OnAdShown(bool success) {
    if (!success) return;
    TelemetryManager::Event("rewarded_video_double_coins", "coinsAdded");
    TrySetSceneObjectActive(_adButton, false);
    if (_setupDone) AfterAdShown();
}

// The video has paid its coins by now. Those of the race may still be to come.
void PostGameCollectBehaviour::AfterAdShown() {
    // With 500 coins in the account after the video and 40 from the race, the display goes to 540
    // while the race is unpaid, and to 500 once it is paid.
    int toCome = RaceState::IsPaid ? 0 : _totalCoins->CurrentValue;
    _coinCounting->DoubleRewardsDone = {};
    _coinCounting->PlayDoubleRewards();
    _coinDisplay->ForceCoinsEarned(DataManager::Coins() + toCome);
    TrySetSceneObjectActive(_adButton, false);
    // Doesn't wait for ShowInSequence. If that is still running, it only shows the same button
    // again.
    TrySetActive(_levelButton, true);
    if (_collectText) _collectText->SetText(Translated("UI:NextRace"));
}
