/*
 * Keeps the daily bonus button in step with the player's stars and with the state of his spins.
 * OnEnable sets the texts that depend on the lock and announces the unlocking until DailySpinSeen
 * is set. OnFrame then refreshes what changes with time, and a click either explains the lock or
 * opens the wheel.
 */
#include "screens/home/FooterDailyBonusBehaviour.h"

#include "analytics/TAManager.h"
#include "core/Utils.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "engine/scene/Fields.h"
#include "rewards/RollOverDay.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

template struct Registered<FooterDailyBonusBehaviour>;

void FooterDailyBonusBehaviour::Describe(Fields& fields) {
    FooterButton::Describe(fields);
    fields("_infoBubble", _infoBubble);
    fields("_infoText", _infoText);
    fields("_starsToUnlock", _starsToUnlock);
    fields("_available", _available);
    fields("_notAvailable", _notAvailable);
    fields("_timeLeft", _timeLeft);
    fields("_infoTitle", _infoTitle);
}

// Exactly _starsToUnlock stars are enough: with a limit of 20, 19 stars are locked and 20 are not.
bool FooterDailyBonusBehaviour::DailyBonusLocked() const { return DataManager::Stars() < _starsToUnlock; }

void FooterDailyBonusBehaviour::OnEnable() {
    bool isLocked = DailyBonusLocked();
    TrySetText(_infoTitle, Translated(isLocked ? "Locked" : "UI:Unlocked"));
    // Must come before Announce, as it would close the bubble that Announce has just asked for.
    CloseInfo();
    if (isLocked) {
        TrySetText(_description, FillStars("DailyUnlock", _starsToUnlock));
    } else if (!DataManager::DailySpinSeen) {
        TrySetText(_description, Translated("DailyUnlocked"));
        Announce();
    }
    ShowLock(isLocked);
    TrySetActive(_info, true);
    ShowBubble();
    if (!isLocked) TrySetText(_infoText, "!");
}

void FooterDailyBonusBehaviour::ShowBubble() const {
    TrySetActive(_infoBubble, !DailyBonusLocked() && SpinManager::Instance().CanSpinRegular());
}

void FooterDailyBonusBehaviour::OnFrame() {
    using qvt::core::extensions::DateTimeExtensions::ToShortTimeString;
    // The day is rolled over first, so that the spins asked about below belong to the current day.
    RollOverDay();
    SpinManager& spins = SpinManager::Instance();
    bool canSpin = spins.CanSpinAnything();
    Utils::Active(_available, canSpin);
    Utils::Active(_notAvailable, !canSpin);
    TrySetText(_timeLeft, ToShortTimeString(spins.GetTimeTillSpin()));
    ShowBubble();
    FooterButton::OnFrame();
}

void FooterDailyBonusBehaviour::OnDailyBonusClicked() {
    if (DailyBonusLocked()) return PressedInfo();
    // Ends the announcement: from now on OnEnable finds the flag set and doesn't call Announce. A
    // press while locked returns earlier and leaves it unset.
    DataManager::DailySpinSeen = true;
    CloseInfo();
    TAManager::Instance().SpinEvents.ResetAllInfo();
    UIManager::ToggleScreen(GameScreenType::PopupNewSpinWheel);
}
