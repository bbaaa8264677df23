/*
 * Starts the ride from the gas or brake button before a race, and shows hints on certain levels. A
 * press only sets a flag; the next frame clears it and tells the screen around the button, so one
 * press starts the ride once. Enabling the gas button resets its flag and sets the hints anew for
 * the selected level. A separate component tilts its object with the accelerometer.
 */
#include "screens/AccelerationButtonBehaviour.h"

#include <cmath>

#include "core/Utils.h"
#include "data/LevelData.h"
#include "engine/input/Input.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "screens/PreGameBehaviour.h"

template struct Registered<AccelerationButtonBehaviour>;
template struct Registered<BrakeButtonBehaviour>;
template struct Registered<AccelerometerInputTest>;

static constexpr int BeginnersCups = 600;

// With no level selected this is false, so the single-player rules apply.
static bool IsMultiplayer() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    return level && level->IsMultiplayer();
}

void AccelerationButtonBehaviour::OnCreate() { highlightGas = Object().Find("HighlightGas"); }

void AccelerationButtonBehaviour::OnEnable() {
    woundUp = false;
    Utils::Active(highlightGas, false);
    ShowHints();
}

// The screen stays from one level to the next, so it also hides those of the last one.
void AccelerationButtonBehaviour::ShowHints() const {
    // Single player gets hints whatever the cups. In multiplayer 599 cups still make a beginner,
    // 600 don't.
    bool isBeginner = !IsMultiplayer() || MultiplayerManager::Cups() < BeginnersCups;
    const auto& level = LevelLineupManager::data().SelectedRecord();
    std::string levelName = level && isBeginner ? level->ButtonID() : "";
    bool isFirst = levelName == (IsMultiplayer() ? "901" : "7");
    // The paths start at this button, and ".." leads to the brake beside it, so they depend on the
    // names and nesting in the scene.
    for (const char* hint : {"Gas/Text", "Pointer", "../BrakeButton/Image/Text"})
        Utils::Active(Object().Find(hint), isFirst);
    bool wantsBrake =
        IsMultiplayer() ? levelName == "917" : levelName == "17" || levelName == "20" || levelName == "25";
    Utils::Active(Object().Find("../BrakeButton/Pointer"), wantsBrake);
}

void AccelerationButtonBehaviour::OnPointerDown(PointerEvent&) {
    woundUp = true;
    Utils::Active(highlightGas, true);
}

// The flag stays set, so a tap that ends before the next frame still starts the ride.
void AccelerationButtonBehaviour::OnPointerUp(PointerEvent&) { Utils::Active(highlightGas, false); }

// The screen lets the bike go, as it does for a tap anywhere else.
static void StartRide(const Component& button) {
    // Without such a screen among the parents, the press has no effect.
    if (Ref<PreGameBehaviour> screen = button.GetInParents<PreGameBehaviour>()) screen->BackgroundPressed();
}

void AccelerationButtonBehaviour::OnFrame() {
    if (std::exchange(woundUp, false)) StartRide(*this);
}

void BrakeButtonBehaviour::OnFrame() {
    if (std::exchange(switchToGame, false)) StartRide(*this);
}

void AccelerometerInputTest::Describe(Fields& fields) {
    fields("AccelerometerUpdateInterval", AccelerometerUpdateInterval);
    fields("LowPassKernelWidthInSeconds", LowPassKernelWidthInSeconds);
    fields("useLerp", useLerp);
}

void AccelerometerInputTest::OnStart() {
    // With the defaults this is about 0.017, so each frame closes some 1.7% of the distance to the
    // new reading. The width must not be 0.
    LowPassFilterFactor = AccelerometerUpdateInterval / LowPassKernelWidthInSeconds;
    // Begins at the present reading, so that the object doesn't swing in from 0.
    lowPassValueX = Input::Acceleration().x;
}

void AccelerometerInputTest::OnFrame() {
    constexpr float dead = 0.01f;
    float value = Input::Acceleration().x;
    if (std::fabs(value) < dead) value = 0;
    if (useLerp) {
        lowPassValueX = Lerp(lowPassValueX, value, LowPassFilterFactor);
        // Only the value shown is set to 0. The filter keeps its small remainder and goes on from
        // there.
        value = std::fabs(lowPassValueX) < dead ? 0 : lowPassValueX;
    }
    // A value of 0.5 gives a turn of -45 degrees.
    Object().SetLocalEuler({0, 0, -90 * value});
}
