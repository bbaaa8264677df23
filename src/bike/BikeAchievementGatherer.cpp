/*
 * Tallies what the bike does in a ride from the contact, speed and angle kept by BikeControl and
 * the wheel triggers. OnFrame follows the screens first, so that a new ride starts from zero, then
 * books air or way, then the flips. StartRide zeroes the tallies of a ride, ClearEachSecond those
 * of the current second.
 */
#include "bike/BikeAchievementGatherer.h"

#include <cmath>

#include "bike/BikeControl.h"
#include "bike/BikeWheelTrigger.h"
#include "core/Utils.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "ui/UIManager.h"

template struct Registered<BikeAchievementGatherer>;

void BikeAchievementGatherer::Describe(Fields& fields) {
    fields("wheelA", wheelA);
    fields("wheelB", wheelB);
}

void BikeAchievementGatherer::OnStart() {
    controlScript = Get<BikeControl>();
    controllerFound = bool(controlScript);
    if (!controllerFound)
        return Utils::LogError(Object().Path() + " has no BikeControl, so nothing counts for achievements");
    bodyScale = Object().LocalScale().x;
    StartRoutine(ClearEachSecond());
}

// A ride begins on the screen before the race, and ends on that with its result.
void BikeAchievementGatherer::FollowScreens() {
    GameScreenType screen = UIManager::currentScreenType;
    // The new screen is stored as it is compared, so a change is acted on once, however long the
    // screen stays.
    if (std::exchange(_lastScreen, screen) == screen) return;
    if (screen == GameScreenType::PreGame) StartRide();
    if (screen == GameScreenType::PostGame) FinishLevel();
}

void BikeAchievementGatherer::StartRide() {
    airTimeOnGoing = backflips.OnGoing = frontflips.OnGoing = distanceFromStart = 0;
    frontWheelTouchedGround = false;
}

void BikeAchievementGatherer::FinishLevel() {
    if (!frontWheelTouchedGround) ++didLevelOnBackWheel;
}

void BikeAchievementGatherer::OnFrame() {
    if (!controlScript) return;
    FollowScreens();
    if (controlScript->Fly) {
        airTimeOnGoing += Time::Delta;
    } else {
        // The first frame on the ground hands over the whole flight; later ones pass 0, which adds
        // nothing.
        CountAir(std::exchange(airTimeOnGoing, 0.0f));
        CountWay(controlScript->BodyVelocity * Time::Delta);
    }
    float angle = Object().Euler().z;
    backflips.Pass(angle, 90, 270, controlScript->Fly);
    frontflips.Pass(angle, 270, 90, controlScript->Fly);
}

void BikeAchievementGatherer::CountAir(float seconds) {
    airTime += seconds;
    if (seconds > 0.5f) ++jumps;
}

void BikeAchievementGatherer::CountWay(float way) {
    bool front = wheelA && wheelA->colliding, back = wheelB && wheelB->colliding;
    distance += way;
    distanceFromStart += way;
    if (front && !back) distanceWheelieA += way;
    if (back && !front) distanceWheelieB += way;
    // Contact within the first unit of way is ignored: at 0.8 it does not count, at 1.2 it does.
    if (front && distanceFromStart > 1) frontWheelTouchedGround = true;
}

void BikeAchievementGatherer::Turn::Pass(float angle, float first, float last, bool inAir) {
    constexpr float near = 25;
    auto isAt = [&](float mark) { return std::fabs(angle - mark) < near; };
    // The marks must come in order. A backflip needs about 90, 180 in the air, 270, then below 25
    // or above 335, which counts it and clears the marks.
    if (isAt(first) && !Check180) Check90 = true;
    if (Check90 && inAir && isAt(180)) Check180 = true;
    if (Check180 && isAt(last)) Check270 = true;
    if (!Check270 || !(angle < near || angle > 360 - near)) return;
    ++Count;
    ++OnGoing;
    Check90 = Check180 = Check270 = false;
}

Routine BikeAchievementGatherer::ClearEachSecond() {
    while (true) {
        co_await Seconds(1);
        airTime = distance = distanceWheelieA = distanceWheelieB = 0;
        jumps = didLevelOnBackWheel = 0;
        backflips.Count = frontflips.Count = 0;
    }
}
