/*
 * Announces tricks and landings and gives out what they earn. TrickAnimationManager starts the
 * routines, on Splash2 for flips and stunts and on Splash1 for landings. Each routine waits a
 * moment, finds the title and the reward, and ends in ShowTrickAward, which fills the labels,
 * triggers the animation and pays in coins or in seconds. Whether the race still allows an award
 * is checked there, after the wait, since the race can end or restart meanwhile.
 */
#include "screens/TrickAnimations.h"

#include <algorithm>

#include "bike/BikeStateData.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/RaceState.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "objects/PickupManager.h"
#include "race/Timer.h"
#include "ui/AudioController.h"

template struct Registered<TrickAnimationBehaviour>;
template struct Registered<TrickAnimationManager>;

void TrickAnimationBehaviour::LandingReward::Describe(Fields& fields) {
    fields("MaxAngle", MaxAngle);
    fields("Title", Title);
    fields("Reward", Reward);
    fields("Color", Color);
}

void TrickAnimationBehaviour::Describe(Fields& fields) {
    fields("TrickTitle", TrickTitle);
    fields("TrickReward", TrickReward);
    fields("TrickNotificationDelay", TrickNotificationDelay);
    fields("DefaultTextColor", DefaultTextColor);
    fields("SecondsPerFlip", SecondsPerFlip);
    fields("CoinsPerFlip", CoinsPerFlip);
    fields("Landings", Landings);
    fields.Operation("AnimationCompleted", this, &TrickAnimationBehaviour::AnimationCompleted);
}

void TrickAnimationBehaviour::OnStart() {
    _animator = Get<Animator>();
    // ShowLandingAward takes the first row that fits, so the rows must rise by angle for the
    // narrowest one to win.
    std::ranges::sort(Landings, {}, &LandingReward::MaxAngle);
}

// --- Names ---

std::string TrickAnimationBehaviour::TrickLocalizationId(TrickType trickType) {
    switch (trickType) {
        case TrickType::FrontFlip: return "UI:Trick:FrontFlip";
        // Both share a name, because TrickName puts the number of flips in front of it.
        case TrickType::BackFlip:
        case TrickType::DoubleBackFlip: return "UI:Trick:BackFlip";
        case TrickType::BikeSuperman: return "UI:Trick:BikeSuperman";
        case TrickType::BikeWhip: return "UI:Trick:BikeWhip";
        case TrickType::Bike360: return "UI:Trick:Bike360";
        default: return "";
    }
}

std::string TrickAnimationBehaviour::TrickName(TrickType trickType, int count) {
    std::string name = Translated(TrickLocalizationId(trickType));
    return count < 2 ? name : ToText(count) + "x " + name;
}

// --- Awards ---

void TrickAnimationBehaviour::ShowTrickAward(const std::string& trickTitle, int reward,
                                             const Color& textColor, bool landing) {
    if (!RaceState::playerState || RaceState::playerState->finished || trickTitle.empty()) return;
    if (!RaceState::AllReady) return;  // a restart takes it back
    bool isMultiplayer = LevelLineupManager::data().IsSelectedMultiplayer();
    // Landings pay coins in either kind of race. Flips do so only against others; otherwise they
    // go to the timer.
    bool paysCoins = isMultiplayer || landing;
    TrickTitle->Style.Colour = textColor;
    TrickTitle->SetText(trickTitle);
    if (TrickReward) {
        // Two flips at 1 second each read "-2 sec" when riding alone, while a landing worth 5
        // shows 5 and the coin picture.
        TrickReward->SetText(paysCoins ? Fill("{0} <sprite name=\"COIN\">", {ToText(reward)})
                                       : Fill("-{0} sec", {ToText(reward)}));
        // The parent is switched, so what surrounds the label goes with it. Stunts come with a
        // reward of 0 and show their name only.
        TrickReward->Object().Parent()->SetActive(reward != 0);
    }
    if (_animator) _animator->SetTrigger("Trick");
    if (!landing) AudioController::PlaySound("Trick", 0);
    if (paysCoins) {
        PickupManager::GiveCoinsForTricks(reward);
    } else if (RaceState::timer) {
        // The bonus is added up as a positive number, though the label shows it with a minus.
        RaceState::timer->TrickBonus += static_cast<float>(reward);
    }
}

Routine TrickAnimationBehaviour::ShowManualTrickAward(TrickType type, int count) {
    co_await Seconds(0.2);
    // Three flips against others at 2 coins each bring 6 coins.
    int worth = LevelLineupManager::data().IsSelectedMultiplayer() ? CoinsPerFlip : SecondsPerFlip;
    ShowTrickAward(TrickName(type, count), count * worth, DefaultTextColor, false);
}

Routine TrickAnimationBehaviour::ShowIdleTrickAward() {
    co_await Seconds(0.1);
    // The stunt is read before the long delay, so the name shown later is that of this moment,
    // whatever the rider does meanwhile. Without a player state, -1 fails the range check.
    int id = RaceState::playerState ? RaceState::playerState->stuntID : -1;
    // The number is checked before it is cast, so one outside this range shows nothing.
    bool isKnown = id >= 0 && id <= static_cast<int>(TrickType::Wheelie);
    co_await Seconds(TrickNotificationDelay);
    if (isKnown) ShowTrickAward(TrickName(static_cast<TrickType>(id)), 0, DefaultTextColor, false);
}

Routine TrickAnimationBehaviour::ShowLandingAward(float rotationDelta) {
    // With rows for 5, 15 and 30 degrees, a landing at 10 takes the row for 15. One at exactly 15
    // takes the row for 30, as the limit itself is outside, and one at 30 or more finds none.
    auto found = std::ranges::find_if(
        Landings, [&](const LandingReward& landing) { return landing.MaxAngle > rotationDelta; });
    if (found == Landings.end() || found->Reward == 0) co_return;
    // The row is copied, so that nothing after the wait relies on a place within Landings.
    LandingReward row = *found;
    co_await Seconds(0.1);
    ShowTrickAward(Translated(row.Title), row.Reward, row.Color, true);
}

void TrickAnimationBehaviour::Hide() {
    if (!_animator) return;
    // A trigger that is still set could start the animation again straight after the jump to
    // "Hidden".
    _animator->ResetTrigger("Trick");
    _animator->Play("Hidden");
}

// --- Both places ---

void TrickAnimationManager::Describe(Fields& fields) {
    fields("Splash1", Splash1);
    fields("Splash2", Splash2);
}

void TrickAnimationManager::ShowManualTrickAward(TrickType type, int count) {
    StartRoutine(Splash2->ShowManualTrickAward(type, count));
}

void TrickAnimationManager::ShowIdleTrickAward() {
    // Calls made while an award is under way are dropped, not queued, so a caller may repeat them
    // freely. Flips and landings have no such guard, and their routines can overlap.
    if (!_idleAward.IsRunning()) _idleAward = StartRoutine(Splash2->ShowIdleTrickAward());
}

void TrickAnimationManager::ShowLandingAward(float rotationDelta) {
    StartRoutine(Splash1->ShowLandingAward(rotationDelta));
}

void TrickAnimationManager::Hide() {
    Splash1->Hide();
    Splash2->Hide();
}
