/*
 * Holds the index of the bike on display and brings carousel, style toggles and info panel into
 * line with it. Those panels report back through the delegates that OnEnable sets. Browsing, by
 * carousel, toggle or key, goes through SetRider; the lineup's selection changes in Save, which
 * also follows a purchase in UnlockStyle. Refresh redraws the same bike when the player's
 * belongings have changed, be it on another screen or after a video.
 */
#include "garage/BikeCustomizePanelBehaviour.h"

#include <algorithm>

#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "core/TelemetryManager.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/RaceState.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Fields.h"
#include "garage/BikeInfoPanelBehaviour.h"
#include "garage/Garage_CharacterScrollView.h"
#include "garage/PurchaseManager.h"
#include "garage/StylePanelBehaviour2.h"
#include "garage/UpgradeRowWindow.h"
#include "ui/AudioController.h"
#include "ui/TutorialService.h"
#include "ui/UIManager.h"
#include "ui/animations/UnlockEffectBehaviour.h"

template struct Registered<BikeCustomizePanelBehaviour>;

void BikeCustomizePanelBehaviour::Describe(Fields& fields) {
    fields("_stylePanelBehaviour", _stylePanelBehaviour);
    fields("_garage_CharacterScrollView", _garage_CharacterScrollView);
    fields("_bikeInfo", _bikeInfo);
    fields("_newBikeSparkles", _newBikeSparkles);
    fields("_upgradeRowWindow", _upgradeRowWindow);
    fields("_buyEffect", _buyEffect);
}

void BikeCustomizePanelBehaviour::OnEnable() {
    using Self = BikeCustomizePanelBehaviour;
    // The delegates are assigned, not added to, so enabling the panel again doesn't make one press
    // count twice.
    _garage_CharacterScrollView->panelDelegate = Action<int>(this, &Self::SetRider);
    _stylePanelBehaviour->PanelDelegate = Action<int>(this, &Self::SetRider);
    _bikeInfo->BuyPanelDelegate = Action<>(this, &Self::UnlockStyle);
    _bikeInfo->SelectPanelDelegate = Action<>(this, &Self::Save);
    _bikeInfo->LoadLevelDelegate = Action<>(this, &Self::LoadLevel);
    _bikeInfo->AdWatchedDelegate = Action<>(this, &Self::AdWatched);
    UIManager::AddListener(this);
}

void BikeCustomizePanelBehaviour::OnDisable() { UIManager::RemoveListener(this); }

// In the shop and at the wheel, which open over the garage, one wins coins and parts.
void BikeCustomizePanelBehaviour::Changed(GameScreenType screen) {
    if (screen != GameScreenType::Garage) Refresh();
}

void BikeCustomizePanelBehaviour::Refresh() {
    _upgradeRowWindow->ForceUpdateRows();
    _stylePanelBehaviour->UpdateAllNotifications();
    _bikeInfo->LoadInfo();
}

void BikeCustomizePanelBehaviour::OnFrame() {
    // Both keys in the same frame cancel out: 1 - 1 is 0, and nothing moves.
    int step =
        static_cast<int>(Input::WasPressed(Key::Right)) - static_cast<int>(Input::WasPressed(Key::Left));
    // The range is tested here because SetRider uses the bike at its index straight away. At
    // either end of the lineup the key does nothing; it doesn't wrap round.
    if (step == 0 || RaceState::LockButtons || !_garage_CharacterScrollView->CanScroll() ||
        !UIManager::IsTopScreen(Object()) || !BikeLineupManager::data().IndexWithinRange(_bikeIndex + step))
        return;
    SetRider(_bikeIndex + step);
}

void BikeCustomizePanelBehaviour::Init() {
    _garage_CharacterScrollView->Init();
    // Before the first race, a player whose bike on display is unlocked can't scroll away from it.
    // The question is about _bikeIndex, which stays 0 until Load or a browsing call has set it.
    bool isNewcomer = DataManager::RaceCount <= 0 && !BikeLineupManager::data().IsBikeLocked(_bikeIndex);
    if (isNewcomer) {
        _garage_CharacterScrollView->DisableScroll();
    } else {
        _garage_CharacterScrollView->EnableScroll();
    }
}

void BikeCustomizePanelBehaviour::Load() {
    // Setting _heardIndex as well keeps the panel silent when it opens: ConfirmPanelVisibility
    // then finds the index unchanged and plays nothing, even if that bike is locked.
    _bikeIndex = _heardIndex = BikeLineupManager::data().GetSelectedIndex();
    SetRider(_bikeIndex);
}

void BikeCustomizePanelBehaviour::SetRider(int index) {
    EngineUiExtensions::TrySetActive(_newBikeSparkles,
                                     BikeLineupManager::data().GetBike(index)->IsJustUnlocked());
    // Must be set before ToggleSelected, which takes the bike from here and not from a parameter.
    _bikeIndex = index;
    _garage_CharacterScrollView->CenterOnSelectedItemSmooth(index, -1);
    ToggleSelected();
    _stylePanelBehaviour->CenterOnActiveToggle();
}

void BikeCustomizePanelBehaviour::ToggleSelected() {
    _stylePanelBehaviour->SetToggleByIndex(_bikeIndex);
    ConfirmPanelVisibility(_bikeIndex);
}

// A carousel that comes to rest tells its rider more than once; he is heard once.
void BikeCustomizePanelBehaviour::ConfirmPanelVisibility(int index) {
    _bikeInfo->Init(index);
    _bikeIndex = index;
    // The exchange stores the new index and returns the old one. If 2 was heard last and 3 is
    // reported twice, the first call gets 2 and may play the sound, the second gets 3 and stops.
    // Going on to 4 and back to 3 can sound again.
    if (std::exchange(_heardIndex, index) == index) return;
    if (BikeLineupManager::data().IsBikeLocked(index)) AudioController::PlaySound("StyleLocked", 0);
}

void BikeCustomizePanelBehaviour::Save() {
    BikeLineupManager::data().SetSelected(_bikeIndex);
    ToggleSelected();
}

void BikeCustomizePanelBehaviour::UnlockStyle() {
    BikeData& bikes = BikeLineupManager::data();
    auto bike = bikes.GetBike(_bikeIndex);
    // A second press after the purchase ends here, before any coins are taken.
    if (!bike->IsLocked()) return;
    bool isPaid = PurchaseManager::CoinPurchase(bike->Price);
    // Comes before the check of isPaid so that failed attempts are reported too. The bike with ID
    // 0 is left out.
    if (bike->ID() != 0) Report(*bike, isPaid);
    if (!isPaid) return;
    bike->used = BikeUsage::NONE;  // whatever it was before, it is the player's now
    bikes.ChangeBikeLockToUsed(_bikeIndex);
    _upgradeRowWindow->ForceUpdateRows();
    _stylePanelBehaviour->UnlockCurrentToggle();
    // A bought bike becomes the selected one at once. The lock and the selection are both changed
    // before Flush is called.
    Save();
    DataManager::Flush();
    AudioController::PlaySound("BikePurchase", 0);
    _buyEffect->Unlock();
    // Save has already reached the info panel's Init, but that returns early for the record it
    // already shows. Without this call the panel would go on showing the bike as it was before the
    // purchase.
    _bikeInfo->LoadInfo();
    _stylePanelBehaviour->UpdateAllNotifications();
    // The first beside the free one.
    if (std::ranges::count_if(bikes.GetBikeArray(), [](const auto& each) { return !each->IsLocked(); }) == 2)
        _bikeInfo->ShowRacePointer();
    TutorialService::Tutorial().PressedButton(ITutorial::BUY);
    TelemetryManager::Event("bought_bike", ToText(bike->ID()));
    // During the intro the carousel is held on the bike just bought, much as Init holds it for a
    // newcomer.
    if (TutorialService::Tutorial().IsTaskActive("Intro") && !bike->IsLocked())
        _garage_CharacterScrollView->DisableScroll();
}

void BikeCustomizePanelBehaviour::Report(const BikeRecord& bike, bool success) const {
    TACoinEvents& events = TAManager::Instance().CoinEvents;
    events.UpdateConsumeEvent(TACoinEvents::BuyBike, success ? TACoinEvents::Success : TACoinEvents::Fail,
                              bike.ID(), 0);
    events.TrackCoinUseEvents(TACoinEvents::BuyBike, bike.Price);
    ThinkingAnalyticsManager::Instance().useItemEvents.TrackUseItemEvent(
        TAItemEvents::Coins, bike.Price, TAUseItemEvents::BuyBike, TAUseItemEvents::NotUpgrade);
}

void BikeCustomizePanelBehaviour::AdWatched() {
    DataManager::Flush();
    Refresh();
    // The video may have changed the state of the bike on display, and Refresh doesn't touch the
    // sparkles, so they are set again here.
    EngineUiExtensions::TrySetActive(_newBikeSparkles,
                                     BikeLineupManager::data().GetBike(_bikeIndex)->IsJustUnlocked());
    TelemetryManager::Event("rewarded_video_bike_collect",
                            ToText(BikeLineupManager::data().GetBike(_bikeIndex)->ID()));
}
