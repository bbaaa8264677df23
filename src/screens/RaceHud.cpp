/*
 * Shows the state of a race that other classes keep: boosters, shield, nitro, breath, restarts and
 * cups. Most of these components ask BoostState or GameManager anew in each frame and set their
 * objects to match, so nobody has to tell them of a change. The cup display is the exception that
 * keeps values of its own: it starts from the old numbers in MultiplayerManager and runs one tween
 * at a time until each counter has reached its present value.
 */
#include "screens/RaceHud.h"

#include <cmath>

#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/BikeRecord.h"
#include "data/BoostState.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "screens/GameButtons.h"
#include "ui/UIButtons.h"
#include "ui/UIManager.h"

using BoostType = BoostState::BoostType;
using EngineUiExtensions::TrySetActive;

template struct Registered<BoostersPanelBehaviour>;
template struct Registered<BoostersUsedBehaviour>;
template struct Registered<ShieldHealthBehaviour>;
template struct Registered<NitroButtonBehaviour>;
template struct Registered<DrowningNotification>;
template struct Registered<CrashBehaviour>;
template struct Registered<CupDisplayBehaviour>;

// --- Boosters ---

void BoostersPanelBehaviour::Describe(Fields& fields) {
    fields("_nitro", _nitro);
    fields("_revive", _revive);
    fields("_invincibility", _invincibility);
}

void BoostersPanelBehaviour::OnFrame() {
    const Boost& revive = BoostState::GetBoost(BoostType::Revive);
    TrySetActive(_nitro, BoostState::CheckIfBoostActive(BoostType::Nitro));
    // Also looks at the amount, so the sign goes away once the last revive is spent, even if the
    // boost still counts as activated.
    TrySetActive(_revive, revive.Activated && revive.Amount > 0);
    TrySetActive(_invincibility, BoostState::CheckIfBoostActive(BoostType::Invincibility));
}

void BoostersUsedBehaviour::Describe(Fields& fields) {
    fields("_title", _title);
    fields("boosts", boosts);
}

void BoostersUsedBehaviour::SetData(int player) {
    // The order matters: entry i here belongs to boosts[i] and to BoostsUsed[i] of the opponent.
    static constexpr BoostType types[] = {BoostType::Revive, BoostType::Invincibility, BoostType::Nitro};
    bool isOpponent = player != 1;
    Ref<BikeControl> opponent = GameManager::ai ? GameManager::ai->Get<BikeControl>() : nullptr;
    // With a different number of icons, or with no opponent to ask, the display stays as it was.
    if (boosts.size() != std::size(types) || (isOpponent && !opponent)) return;
    bool any = false;
    for (std::size_t i = 0; i < boosts.size(); ++i) {
        bool isUsed = isOpponent ? opponent->BoostsUsed[i] : BoostState::CheckIfBoostUsedInLevel(types[i]);
        TrySetActive(boosts[i], isUsed);
        any = any || isUsed;
    }
    TrySetActive(_title, any);
}

// --- Shield and nitro ---

void ShieldHealthBehaviour::Describe(Fields& fields) {
    fields("health", health);
    fields("_loader", _loader);
    fields("_activeColor", _activeColor);
}

// Keeps the amount for OnFrame to compare with. An amount of 2 with three icons colours the first
// two and gives the third the default colour; a larger amount than there are icons colours them
// all.
void ShieldHealthBehaviour::ShowAmount(int amount) {
    _amount = amount;
    for (std::size_t i = 0; i < health.size(); ++i)
        health[i]->Tint = static_cast<int>(i) < amount ? _activeColor : Color();
}

void ShieldHealthBehaviour::OnEnable() {
    _showRemaining = false;
    _loader->FillAmount = 0;
    // Takes over the present amount, so that a change made while this was hidden doesn't set off
    // the ring.
    ShowAmount(static_cast<int>(BoostState::GetBoost(BoostType::Invincibility).Amount));
}

void ShieldHealthBehaviour::OnFrame() {
    if (_showRemaining) {
        // Empties the full ring in InvincibilityTime seconds. If that were 2, half a second would
        // take away a quarter.
        _loader->FillAmount -= Time::Delta / static_cast<float>(GameManager::InvincibilityTime);
        _showRemaining = _loader->FillAmount > 0;
    }
    int amount = static_cast<int>(BoostState::GetBoost(BoostType::Invincibility).Amount);
    // A change in either direction gets past this line and fills the ring anew, even if it was
    // still emptying.
    if (amount == _amount) return;
    ShowAmount(amount);
    _loader->FillAmount = 1;
    _showRemaining = true;
}

void NitroButtonBehaviour::Describe(Fields& fields) {
    fields("_nitroAmount", _nitroAmount);
    fields("_container", _container);
}

void NitroButtonBehaviour::OnEnable() {
    // Decided only on being enabled, while the gauge itself follows in each frame.
    TrySetActive(_container, BoostState::CheckIfBoostActive(BoostType::Nitro));
    OnFrame();
}

// The gauge is a quarter of a ring.
void NitroButtonBehaviour::OnFrame() {
    // An amount of 1 gives 0.25, the whole gauge, and 0.4 gives 0.1.
    _nitroAmount->FillAmount = BoostState::GetBoost(BoostType::Nitro).Amount * 0.25f;
}

// --- Water ---

void DrowningNotification::Describe(Fields& fields) {
    fields("_mainText", _mainText);
    fields("_container", _container);
}

void DrowningNotification::OnCreate() { TrySetActive(_container, false); }

void DrowningNotification::OnFrame() {
    const auto& bike = GameManager::RaceBike;
    // With no bike in the race there is nobody to warn, so that counts as breathing, as does being
    // invincible.
    bool breathes = !bike || (bike->Features && bike->Features->IsInvincible());
    bool isDrowning = GameManager::underWater && !breathes;
    TrySetActive(_container, isDrowning);
    if (isDrowning) _mainText->SetText(ToText(GameManager::timeUnderWater));
}

// --- Crashes ---

void CrashBehaviour::Describe(Fields& fields) { fields("_timeIsUp", _timeIsUp); }

void CrashBehaviour::OnCreate() {
    // The button carries two components, one that switches the screen and one that gives a command
    // to the game. OnEnable sets both, so both must be there.
    Ref<SceneObject> start = Object().Find("StartButton");
    switchScreenComponent = start->Get<UIButtonSwitchScreen>();
    gameCommandComponent = start->Get<UIButtonGameCommand>();
}

void CrashBehaviour::OnEnable() {
    // Only zero means that none are left; a negative number still allows a restart. With none
    // left, the button leads to the results and its command is switched off, so that it doesn't
    // restart the race as well.
    bool hasRestarts = GameManager::singlePlayerRestarts != 0;
    switchScreenComponent->screen = hasRestarts ? GameScreenType::PreGame : GameScreenType::PostGameLong;
    gameCommandComponent->SetEnabled(hasRestarts);
    TrySetActive(_timeIsUp, GameManager::playerState && GameManager::playerState->outOfTime);
}

void CrashBehaviour::OnFrame() { GameManager::CheckBikeAgainstBounds(); }

// --- Cups ---

static void ScheduleFrom(int& before, int value) {
    before = value;
    CupDisplayBehaviour::ShouldAnimate = true;
}

void CupDisplayBehaviour::ScheduleAnimationFromCups(int cups) {
    ScheduleFrom(MultiplayerManager::CupsBefore, cups);
}

void CupDisplayBehaviour::ScheduleAnimationFromWeekCups(int cups) {
    ScheduleFrom(MultiplayerManager::WeekCupsBefore, cups);
}

void CupDisplayBehaviour::ScheduleAnimationFromScore(int score) {
    ScheduleFrom(MultiplayerManager::RankScoreBefore, score);
}

void CupDisplayBehaviour::Describe(Fields& fields) {
    fields("cupText", _cups.text);
    fields("weekCupText", _weekCups.text);
    fields("rankScoreText", _rankScore.text);
    fields("_cupParticles", _cupParticles);
    fields("auto", automatic);
}

void CupDisplayBehaviour::Show(const Counter& counter, int value) {
    if (counter.text) counter.text->SetText(NumberExtensions::PrettyString(value));
}

void CupDisplayBehaviour::OnEnable() {
    // A tween left from an earlier showing would go on writing into the counters. Since it is cut
    // short, its end can't be relied on to clear the flag, and OnFrame would wait for ever.
    Tween::Stop(Object(), "cups");
    tweening = false;
    TrySetActive(_cupParticles, false);
    // A display that isn't automatic gets its numbers through the Update methods alone.
    if (!automatic) return;
    _cups.shown = MultiplayerManager::CupsBefore;
    _weekCups.shown = MultiplayerManager::WeekCupsBefore;
    _rankScore.shown = MultiplayerManager::RankScoreBefore;
    for (const Counter* counter : {&_cups, &_weekCups, &_rankScore}) Show(*counter, counter->shown);
}

void CupDisplayBehaviour::OnFrame() {
    if (!automatic || tweening || !UIManager::IsTopScreen(Object())) return;
    int cups = MultiplayerManager::Cups();
    // Has to be known before Count starts the tween that changes the shown value. Falling cups get
    // no particles.
    bool isRising = cups > _cups.shown;
    // Cups go first, then the ranked score, then the cups of the week. Count returns true when it
    // has started a tween, and the rest wait until that is over.
    if (Count(_cups, cups, MultiplayerManager::CupsBefore)) {
        TrySetActive(_cupParticles, ShouldAnimate && isRising);
    } else if (!Count(_rankScore, MultiplayerManager::RankScore(), MultiplayerManager::RankScoreBefore)) {
        Count(_weekCups, MultiplayerManager::WeekCups(), MultiplayerManager::WeekCupsBefore);
    }
}

// Starts a tween to the target, or returns false if the counter is there already or has no label,
// so that the next one gets its turn.
bool CupDisplayBehaviour::Count(Counter& counter, int target, int& before) {
    if (counter.shown == target || !counter.text) return false;
    tweening = true;
    // Stored at the start and not at the end: if the screen closes halfway, the next showing
    // begins at the target and doesn't count again.
    before = target;
    Tween::Run(Object(), "cups",
               {.From = vec4(static_cast<float>(counter.shown)),
                .To = vec4(static_cast<float>(target)),
                .Seconds = 2,
                .OnStep =
                    [&counter](vec4 value) {
                        // The counter is held by reference, so it must be a member that lives as
                        // long as the tween. Steps are rounded, so 134.6 shows as 135.
                        counter.shown = static_cast<int>(std::lround(value.x));
                        Show(counter, counter.shown);
                    },
                .OnEnd =
                    [this] {
                        tweening = false;
                        TrySetActive(_cupParticles, false);
                    }});
    return true;
}
