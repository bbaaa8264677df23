/*
 * Notices when the bike rides on its back wheel alone, counts coins by the distance and pays them
 * times a multiplier. OnFrame looks for the start; from then on UpdateWheelieText counts frame by
 * frame until the front wheel touches the ground. FinishedWheelie pays at once and then plays the
 * closing animation, which ends in ResetEverything. _inProccess stays up until then, so no second
 * wheelie starts meanwhile, and _isUnpaid keeps OnDisable from paying the same coins again.
 */
#include "screens/WheelieNotificationBehaviour.h"

#include <cmath>

#include "bike/BikeControl.h"
#include "bike/BikeWheelTrigger.h"
#include "core/Utils.h"
#include "data/RaceState.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "objects/PickupManager.h"

template struct Registered<WheelieNotificationBehaviour>;

void WheelieNotificationBehaviour::Describe(Fields& fields) {
    fields("_wheelieAmount", _wheelieAmount);
    fields("_multiplierText", _multiplierText);
    fields("_coinSize", _coinSize);
    fields("_multiplierSize", _multiplierSize);
    fields("_particles", _particles);
    fields("_wheelieContainer", _wheelieContainer);
    fields("AmountRateModifier", AmountRateModifier);
    fields("GroundTimeNeeded", GroundTimeNeeded);
}

void WheelieNotificationBehaviour::OnCreate() {
    if (Ref<SceneObject> player = Scene::FindWithTag("Player")) _bike = player->Get<BikeControl>();
    // The closing animation moves this label onto the amount, and ResetEverything needs the old
    // place to put it back.
    _multiplierTextStartingPos = _multiplierText->Object().LocalPosition();
    Utils::Active(_wheelieContainer, false);
}

void WheelieNotificationBehaviour::OnEnable() { ResetEverything(); }

// A pause ends a wheelie, and pays it; a crash doesn't.
void WheelieNotificationBehaviour::OnDisable() {
    if (_bike && _isUnpaid && !_bike->DeathBrake) Pay();
}

// --- Is it one? ---

static bool Touches(const Ref<BikeWheelTrigger>& wheel) { return wheel && wheel->colliding; }

void WheelieNotificationBehaviour::OnFrame() {
    // The player may not have been in the scene yet in OnCreate, so the search is repeated until a
    // bike is found.
    if (!_bike)
        if (Ref<SceneObject> player = Scene::FindWithTag("Player")) _bike = player->Get<BikeControl>();
    if (_bike && !_inProccess) LookForWheelie();
}

void WheelieNotificationBehaviour::LookForWheelie() {
    vec2 place(_bike->Object().Position());
    if (!Touches(_bike->WheelCollisionB) || Touches(_bike->WheelCollisionA)) {
        // The starting point moves along with the bike until only the back wheel touches, so the
        // distance is measured from there.
        _lastLocation = place;
        return;
    }
    _currentAmount =
        static_cast<int>(std::nearbyint(glm::distance(_lastLocation, place) / AmountRateModifier));
    _timeWheelying += Time::Delta;
    // The collected time must pass 1 second and the distance must be worth 2 coins. With an
    // AmountRateModifier of 2, that is reached at 3 units: 1.5 rounds to 2.
    if (_timeWheelying <= 1 || _currentAmount < 2) return;
    InitiateWheelie();
    _timeWheelying = 0;
}

void WheelieNotificationBehaviour::InitiateWheelie() {
    if (_inProccess) return;
    Utils::Active(_wheelieContainer, true);
    StartRoutine(UpdateWheelieText());
}

// --- Counting ---

Routine WheelieNotificationBehaviour::UpdateWheelieText() {
    if (_inProccess) co_await NextFrame();
    Utils::Active(_particles, false);
    Object().SetLocalScale(vec3(0));
    Sequence(Object()).Named("scale").Scale(Object(), 1, 0.2f).Start();
    _inProccess = _isUnpaid = _bike->DoingWheelie = true;
    _resetDistance = _increaseMultiplier = false;
    // The count starts afresh at 1 coin, and the stretch that proved the wheelie isn't added. With
    // an AmountRateModifier of 2, another 6 units make it 4.
    _coinsExactly = 1;
    _multiplier = 1;
    _lastLocation = vec2(_bike->Object().Position());
    _lastAmount = _currentAmount = 0;
    _multiplierText->SetText("");
    while (_bike) {
        if (!RaceState::AllReady) {  // a restart takes the bike away, and with it what isn't paid yet
            ResetEverything();
            co_return;
        }
        bool front = Touches(_bike->WheelCollisionA), back = Touches(_bike->WheelCollisionB);
        // The coins are counted before the front wheel is looked at, so the stretch up to the last
        // frame still pays.
        if (back) CountCoins();
        if (front) break;
        // After more than a second in the air the flight isn't counted, but landing on the back
        // wheel can raise the multiplier. A shorter hop sets neither flag, and its distance is
        // added when the back wheel touches again.
        if (!back && _bike->Airtime > 1) {
            _resetDistance = _increaseMultiplier = true;
            _bike->DoingWheelie = false;
        }
        co_await NextFrame();
    }
    if (!_bike) co_return;
    _bike->DoingWheelie = false;
    FinishedWheelie();
}

void WheelieNotificationBehaviour::CountCoins() {
    CheckMultiplier();
    vec2 place(_bike->Object().Position());
    if (std::exchange(_resetDistance, false)) {
        // Measuring starts anew where the bike has landed, so this frame adds nothing.
        _lastLocation = place;
        _bike->DoingWheelie = true;
    }
    // The fractions are kept here and only the shown amount is rounded; otherwise the short way of
    // a single frame could round to nothing each time.
    _coinsExactly += glm::distance(_lastLocation, place) / AmountRateModifier;
    _currentAmount = static_cast<int>(std::nearbyint(_coinsExactly));
    if (_currentAmount != std::exchange(_lastAmount, _currentAmount)) UpdateAmount();
    ShowCoins(_currentAmount);
    _lastLocation = place;
}

void WheelieNotificationBehaviour::ShowCoins(int coins) {
    _wheelieAmount->SetText(ToText(coins) + " <sprite name=\"COIN\">");
}

static void Pop(SceneObject& text, vec3 from, float to, float seconds) {
    // A pop that is still running would pull at the same scale, so it ends before the text jumps
    // to its starting size.
    Sequence::Kill(text, "pop");
    text.SetLocalScale(from);
    Sequence(text).Named("pop").Scale(text, to, seconds).Start();
}

void WheelieNotificationBehaviour::CheckMultiplier() {
    // The flag waits until the bike has been on the ground for GroundTimeNeeded, and is then used
    // up: one long jump raises the multiplier by one at most.
    if (!_increaseMultiplier || _bike->GroundTime < GroundTimeNeeded) return;
    _increaseMultiplier = false;
    Pop(_multiplierText->Object(), _multiplierSize, 0.5f, 0.5f);
    _multiplierText->SetText("X" + ToText(++_multiplier));
}

void WheelieNotificationBehaviour::UpdateAmount() { Pop(_wheelieAmount->Object(), _coinSize, 1, 0.3f); }

// --- Paying out ---

void WheelieNotificationBehaviour::Pay() {
    _isUnpaid = false;
    // 6 coins with a multiplier of 3 pay 18. The amount is that of the last count, which is what a
    // pause pays too.
    PickupManager::GiveCoinsForTricks(_currentAmount * _multiplier);
}

void WheelieNotificationBehaviour::FinishedWheelie() {
    Pay();
    SceneObject& text = _multiplierText->Object();
    Sequence::Kill(text, "pop");
    // The amount's position is turned into the space of the multiplier's parent, in which that
    // label is moved.
    vec3 target = text.Parent()->ToLocal(_wheelieAmount->Object().Position());
    Sequence(text).Named("pop").Scale(text, 0, 0.2f).Start();
    Sequence(text)
        .Named("move")
        .MoveTo(text, target, 0.2f)
        .Call([this] { StartRoutine(ShowWheelieScore()); })
        .Start();
}

Routine WheelieNotificationBehaviour::ShowWheelieScore() {
    UpdateAmount();
    // From here the label shows the multiplied sum, the same that has been paid.
    ShowCoins(_currentAmount * _multiplier);
    Utils::Active(_particles, true);
    co_await Seconds(1);
    Sequence(Object()).Named("scale").Scale(Object(), 0, 0.2f).Call([this] { ResetEverything(); }).Start();
}

// Serves as the start, the end and the break-off of a wheelie. It pays nothing: coins not paid
// before this call are lost.
void WheelieNotificationBehaviour::ResetEverything() {
    _inProccess = _isUnpaid = false;
    if (_bike) _bike->DoingWheelie = false;
    _multiplierText->Object().SetLocalPosition(_multiplierTextStartingPos);
    // Half size is the label's resting size, the one its pop in CheckMultiplier ends at.
    _multiplierText->Object().SetLocalScale(vec3(0.5f));
    Utils::Active(_particles, false);
    Utils::Active(_wheelieContainer, false);
}
