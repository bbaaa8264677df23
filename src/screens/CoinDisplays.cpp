/*
 * Counts coins on screen in three places: the balance, the lines after a race with their total,
 * and the coins that fly to a counter. The balance runs from the number on show to the one it is
 * told. After a race the lines play one at a time, and each calls back twice: near its end its
 * amount goes into the total, at its end the next line starts. Their amounts are read from
 * PickupManager and RaceState when needed, so both must keep the values of the race until the
 * counting is over.
 */
#include "screens/CoinDisplays.h"

#include <algorithm>
#include <cmath>

#include "core/extensions/NumberExtensions.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/RaceState.h"
#include "engine/animation/Tween.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "objects/PickupManager.h"
#include "ui/AudioController.h"

template struct Registered<CoinDisplayBehaviour>;
template struct Registered<CoinTypeBehaviour>;
template struct Registered<TotalCoinsBehaviour>;
template struct Registered<CoinCountingBehaviour>;
template struct Registered<CoinCollectBehavior>;
template struct Registered<CoinCollectAnimationBehavior>;

// --- The balance ---

constexpr float CountTime = 1.7f;

void CoinDisplayBehaviour::Describe(Fields& fields) { fields("coinText", coinText); }

void CoinDisplayBehaviour::SetData(int value) { coinText->SetText(NumberExtensions::PrettyString(value)); }

// Coins has to follow the text, because the next count starts from it. SetData alone changes the
// text and leaves Coins behind.
void CoinDisplayBehaviour::InitData(int value) {
    Coins = value;
    SetData(value);
}

void CoinDisplayBehaviour::OnEnable() {
    DataManager::CoinEarnedEvent.AddOnce(Action<int>(this, &CoinDisplayBehaviour::HandleCoinsEarned));
    // With CoinsBefore at 100 and a balance of 250 it opens at 100 and stays there until a count
    // is asked for.
    InitData(CoinsBefore != -1 ? CoinsBefore : DataManager::Coins());
}

void CoinDisplayBehaviour::OnDisable() {
    DataManager::CoinEarnedEvent.Remove(Action<int>(this, &CoinDisplayBehaviour::HandleCoinsEarned));
    Tween::StopAll(Object());
    // If tweening stayed true after a stopped count, TweenTo would turn down the counts that
    // follow.
    tweening = isCountingPlaying = _forced = false;
    InitData(DataManager::Coins());
}

// The value is the new balance, not the gain: with 100 on show, 250 counts up by 150.
void CoinDisplayBehaviour::HandleCoinsEarned(int value) { TweenTo(Coins, value, CountTime, 0); }

void CoinDisplayBehaviour::ForceCoinsEarned(int value) {
    // A running count has to go first, since TweenTo does nothing while one is under way. _forced
    // then keeps OnTweenEnd from counting on to the real balance.
    Tween::StopAll(Object());
    tweening = false;
    _forced = true;
    TweenTo(Coins, value, CountTime, 0);
}

void CoinDisplayBehaviour::TweenTo(int from, int to, float time, float delay) {
    // A request during a count is dropped, not queued. OnTweenEnd makes up for it by comparing
    // what is shown with the balance.
    if (from == to || tweening) return;
    tweening = true;
    Tween::Run(Object(), "coins",
               {.From = vec4(0),
                .To = vec4(1),
                .Seconds = time,
                .Delay = delay,
                .OnStep =
                    [this, from, to](vec4 share) {
                        // The tween runs over a share from 0 to 1, and the number is worked out in
                        // double, as a float can't hold every whole number above 16777216. From
                        // 100 to 250, a share of 0.5 gives 100 + 75 = 175, and a share of 1 gives
                        // exactly the target.
                        OnTweenStep(from + static_cast<int>(std::lround((to - from) * double(share.x))));
                    },
                .OnEnd = [this] { OnTweenEnd(); }});
}

void CoinDisplayBehaviour::OnTweenStep(int value) {
    InitData(value);
    // Just the first step of a count gets past this line, so the start is announced and the sound
    // played once, however many steps follow.
    if (std::exchange(isCountingPlaying, true)) return;
    OnTweenStarted();
    AudioController::PlaySound("CoinCounting", 0);
}

void CoinDisplayBehaviour::OnTweenEnd() {
    // Cleared before the next line, or the count that it may start would be refused by TweenTo.
    tweening = isCountingPlaying = false;
    // If the balance rose from 250 to 300 during the count, another one runs from 250 to 300, and
    // OnTweenFinished waits for the last.
    if (Coins != DataManager::Coins() && !_forced) return HandleCoinsEarned(DataManager::Coins());
    _forced = false;
    OnTweenFinished();
}

// --- Lines ---

void CoinTypeBehaviour::Describe(Fields& fields) {
    fields("_type", _type);
    fields("_valueText", _valueText);
    fields.Operation("SplashNearEnd", this, &CoinTypeBehaviour::SplashNearEnd);
    fields.Operation("SplashCompleted", this, &CoinTypeBehaviour::SplashCompleted);
}

void CoinTypeBehaviour::Refresh() { _valueText->SetText(GetCoinTypeKeyValString(_type)); }

void CoinTypeBehaviour::Play() {
    Ref<Animator> animator = Get<Animator>();
    // With something to show, both callbacks are left to the animation. Otherwise they are called
    // below in the same order, amount first and then the end, so that the chain of lines in
    // PlayLine goes on.
    if (GetCoinCount(_type) > 0 && animator) {
        animator->SetEnabled(false);
        return animator->SetEnabled(true);
    }
    SplashNearEnd();
    SplashCompleted();
}

// Crates with boosters are counted as -1000 for each number of their type, less how many there are.
static int BoosterOfCrate(int amount) { return amount >= -1000 ? 0 : std::min((-amount - 1) / 1000, 3); }

int CoinTypeBehaviour::GetCoinCount(CoinType type) {
    int crate = PickupManager::CoinCrateAmount(), booster = BoosterOfCrate(crate);
    switch (type) {
        case CoinType::Collected: return PickupManager::CoinsCollected;
        case CoinType::CharacterBonus: return GetCharacterBonus();
        // For a crate of boosters this is their number, not coins: -2003 gives type 2 and -2000 +
        // 2003 = 3 of them. The 1 taken off in BoosterOfCrate lets exactly -2000 still count as
        // 1000 of type 1.
        case CoinType::Crate: return booster > 0 ? -1000 * booster - crate : crate;
        case CoinType::DoubleRewards: return PickupManager::GetRewardForDoubleRewards() + GetCharacterBonus();
    }
    return 0;
}

std::string CoinTypeBehaviour::GetCoinTypeKey(CoinType type) {
    // The order must match the numbers from BoosterOfCrate: 0 is coins, 1 to 3 are boosters. It
    // caps the type at 3, which keeps the index within these four.
    static constexpr const char* crates[] = {"UI:PostGame:CoinsCrate", "Nitro", "Revive", "Invincibility"};
    switch (type) {
        case CoinType::Collected: return "UI:PostGame:CoinsCollected";
        case CoinType::CharacterBonus: return "UI:PostGame:CoinsCharacter";
        case CoinType::Crate:
            return crates[static_cast<std::size_t>(BoosterOfCrate(PickupManager::CoinCrateAmount()))];
        case CoinType::DoubleRewards: return "";
    }
    return "";
}

std::string CoinTypeBehaviour::GetCoinTypeKeyValString(CoinType type) {
    return Translated(GetCoinTypeKey(type)) + " " + ToText(GetCoinCount(type));
}

int CoinTypeBehaviour::GetCharacterBonus() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    const auto& bike = RaceState::RaceBike;
    if (!level || !bike || !bike->Features) return 0;
    double factor =
        level->IsBonus() ? bike->Features->GetExtraBonusCoins() : bike->Features->GetExtraSpCoins();
    // The cast drops the fraction: a factor of 0.25 on 150 coins gives 37, not 37.5.
    return static_cast<int>(factor * PickupManager::GetRewardForDoubleRewards());
}

// --- The total ---

void TotalCoinsBehaviour::Describe(Fields& fields) { fields("_totalText", _totalText); }

void TotalCoinsBehaviour::ShowText(int value) {
    _totalText->SetText(Translated("UI:PostGame:CoinsTotal") + ": " + ToText(value) +
                        " <size=120%><sprite name=COIN>");
}

void TotalCoinsBehaviour::UpdateText() {
    // A count still running would write its older numbers over this text at its next step.
    Tween::Stop(Object(), "count");
    ShowText(CurrentValue);
}

void TotalCoinsBehaviour::AddCoins(CoinTypeBehaviour::CoinType coinType) {
    // GetCoinCount would give the number of boosters here, for instance 3, and that must not be
    // added to a sum of coins.
    bool isCrate = coinType == CoinTypeBehaviour::CoinType::Crate;  // there may be boosters in it
    int count = isCrate ? PickupManager::CrateCoins() : CoinTypeBehaviour::GetCoinCount(coinType);
    int before = CurrentValue;
    // The sum is complete at once and only the text lags behind, so a line that adds its coins
    // during the count starts from the right value.
    CurrentValue += count;
    Ref<Animator> animator = Get<Animator>();
    if (count > 0 && animator) animator->SetTrigger("Splash");
    Tween::Run(Object(), "count",
               {.From = vec4(static_cast<float>(before)),
                .To = vec4(static_cast<float>(CurrentValue)),
                .Seconds = 0.4f,
                .OnStep = [this](vec4 value) { ShowText(static_cast<int>(std::lround(value.x))); }});
}

void TotalCoinsBehaviour::FloatUp() {
    if (Ref<Animator> animator = Get<Animator>()) animator->SetTrigger("FloatUp");
}

void TotalCoinsBehaviour::TweenTo(int from, int to, float time, float delay) {
    // A second call during the run is dropped, and the first keeps its target.
    if (Tween::IsRunning(Object(), "total")) return;
    Tween::Run(Object(), "total",
               {.From = vec4(static_cast<float>(from)),
                .To = vec4(static_cast<float>(to)),
                .Seconds = time,
                .Delay = delay,
                .OnStep = [this](vec4 value) {
                    // CurrentValue passes through the numbers in between, so it holds the target
                    // only after the last step. UpdateText also stops a "count" run, which keeps
                    // the two from writing the text in turns.
                    CurrentValue = static_cast<int>(std::lround(value.x));
                    UpdateText();
                }});
}

// --- All of it ---

void CoinCountingBehaviour::Describe(Fields& fields) {
    fields("Delay", Delay);
    fields("_coinTypes", _coinTypes);
    fields("_doubleRewards", _doubleRewards);
    fields("_coinTotal", _coinTotal);
}

void CoinCountingBehaviour::OnEnable() {
    _coinTotal->CurrentValue = 0;
    _coinTotal->UpdateText();
    // The lines must be off before the first is played: PlayLine takes an active line as the sign
    // that something has been counted.
    for (const Ref<CoinTypeBehaviour>& line : _coinTypes) line->Object().SetActive(false);
    if (_doubleRewards) _doubleRewards->Object().SetActive(false);
    StartRoutine(Begin());
}

Routine CoinCountingBehaviour::Begin() {
    if (Delay > 0) co_await RealSeconds(Delay);
    PlayLine(0);
}

void CoinCountingBehaviour::PlayLine(std::size_t index) {
    while (index < _coinTypes.size() && CoinTypeBehaviour::GetCoinCount(_coinTypes[index]->Type()) <= 0)
        ++index;
    if (index == _coinTypes.size()) {
        if (std::ranges::none_of(_coinTypes, [](const auto& line) { return line->Object().Active(); }))
            ShowNone();
        OnSetupDone();
        return CountingDone();
    }
    CoinTypeBehaviour& line = *_coinTypes[index];
    using Callback = CoinTypeBehaviour::SplashAnimationCallback;
    // Both callbacks are set before Play, which calls them before it returns if the line has no
    // animator. The next line may then start from within this very call.
    line.OnSplashNearEnd =
        Callback(this, [this](CoinTypeBehaviour::CoinType type) { _coinTotal->AddCoins(type); });
    line.OnSplashCompleted =
        Callback(this, [this, index](CoinTypeBehaviour::CoinType) { PlayLine(index + 1); });
    line.Refresh();
    line.Object().SetActive(true);
    line.Play();
}

// An empty list would look like a fault.
void CoinCountingBehaviour::ShowNone() {
    // Needs at least one line in the list. It shows the first one with its count, which is 0 or
    // less here.
    CoinTypeBehaviour& line = *_coinTypes.front();
    // Callbacks left from an earlier round would add to the total or start another line if the
    // animation runs.
    line.OnSplashNearEnd = line.OnSplashCompleted = {};
    line.Refresh();
    line.Object().SetActive(true);
}

// Needs _doubleRewards to be set, though OnEnable gets by without it. The line adds the reward and
// the character bonus once more to the total, and reports DoubleRewardsDone near its end, before
// it is hidden.
void CoinCountingBehaviour::PlayDoubleRewards() {
    using Callback = CoinTypeBehaviour::SplashAnimationCallback;
    _doubleRewards->Refresh();
    _doubleRewards->Object().SetActive(true);
    _doubleRewards->OnSplashNearEnd = Callback(this, [this](CoinTypeBehaviour::CoinType type) {
        _coinTotal->AddCoins(type);
        DoubleRewardsDone();
    });
    _doubleRewards->OnSplashCompleted =
        Callback(this, [this](CoinTypeBehaviour::CoinType) { _doubleRewards->Object().SetActive(false); });
    _doubleRewards->Play();
}

// --- Coins that fly to their counter ---

constexpr float FlightTime = 0.5f;  // as long as its animation

void CoinCollectBehavior::Describe(Fields& fields) {
    fields.Operation("AnimationCompleted", this, &CoinCollectBehavior::AnimationCompleted);
}

void CoinCollectBehavior::Collect(vec2 from, Action<Ref<SceneObject>> doOnAnimationFinished) {
    onFinished = std::move(doOnAnimationFinished);
    Object().SetActive(true);
    auto place = [this, from](vec4 time) {
        // The counter lies at the origin of the parent, so the place shrinks to zero. The two
        // easings differ to bend the path: from (200, 100), half the time gives 75 % of x and
        // about 29 % of y, thus (150, 29).
        Get<RectTransform>()->Position =
            from * vec2(1 - Apply(Ease::QuadIn, time.x), 1 - Apply(Ease::SineOut, time.x));
    };
    // Puts the coin at its start now, so that it isn't seen elsewhere before the first step.
    place(vec4(0));
    Tween::Run(Object(), "flight", {.To = vec4(1), .Seconds = FlightTime, .OnStep = place});
}

void CoinCollectBehavior::AnimationCompleted() {
    Object().SetActive(false);
    onFinished(&Object());
}

void CoinCollectAnimationBehavior::Describe(Fields& fields) { fields("coinTypeCount", coinTypeCount); }

vec2 CoinCollectAnimationBehavior::BikePlace() const {
    Ref<Camera> camera = Camera::Find("Main Camera");
    // Without a camera or a player the coin starts at the counter itself and doesn't travel.
    if (!camera || !RaceState::player) return vec2(0);
    return vec2(Object().ToLocal({vec2(camera->WorldToScreen(RaceState::player->Position())), 0}));
}

void CoinCollectAnimationBehavior::SpawnCoinRandomly(Action<> onFlightCompleted) {
    Ref<EasyObjectPool> pool = Get<EasyObjectPool>();
    Ref<SceneObject> coin = pool->GetObjectFromPool(ToText(Random::Range(0, coinTypeCount)));
    // No coin means no flight, and onFlightCompleted isn't called; a caller can't count on one
    // call for each spawn.
    if (!coin) return;
    // Stays off while it changes its parent. Collect turns it on once its callback is in place.
    coin->SetActive(false);
    coin->SetParent(&Object(), false);
    coin->Get<CoinCollectBehavior>()->Collect(
        BikePlace(), Action<Ref<SceneObject>>(this, [pool, onFlightCompleted](Ref<SceneObject> arrived) {
            pool->ReturnObjectToPool(arrived);
            onFlightCompleted();
        }));
}

void CoinCollectAnimationBehavior::OnDisable() {
    // Gathered first, because giving a coin back may take it from this parent and shift the
    // indexes of the rest. Each child is taken for a coin of the pool, so nothing else belongs
    // under this object.
    std::vector<Ref<SceneObject>> coins;
    for (int i = 0; i < Object().ChildCount(); ++i) coins.push_back(Object().Child(i));
    for (const Ref<SceneObject>& coin : coins) Get<EasyObjectPool>()->ReturnObjectToPool(coin);
}
