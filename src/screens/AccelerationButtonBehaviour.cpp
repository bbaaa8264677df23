#include "screens/AccelerationButtonBehaviour.h"

#include <cmath>

#include "core/Utils.h"
#include "data/LevelData.h"
#include "engine/input/Input.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "screens/PreGameBehaviour.h"

static const Registered<AccelerationButtonBehaviour> registered("AccelerationButtonBehaviour");
static const Registered<BrakeButtonBehaviour> brake("BrakeButtonBehaviour");
static const Registered<AccelerometerInputTest> indicator("AccelerometerInputTest");

static constexpr int BeginnersCups = 600;

static bool IsMultiplayer() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    return level && level->IsMultiplayer();
}

void AccelerationButtonBehaviour::OnStart() {
    highlightGas = Object().Find("HighlightGas");
    ShowHints();
}

void AccelerationButtonBehaviour::Show(const std::string& path) const {
    Utils::Active(Object().Find(path), true);
}

void AccelerationButtonBehaviour::ShowHints() const {
    if (IsMultiplayer() && MultiplayerManager::Cups() >= BeginnersCups) return;
    const auto& level = LevelLineupManager::data().SelectedRecord();
    std::string levelName = level ? level->ButtonID() : "";
    bool isFirst = levelName == (IsMultiplayer() ? "901" : "7");
    if (isFirst)
        for (const char* hint : {"Gas/Text", "Pointer", "../BrakeButton/Image/Text"}) Show(hint);
    bool wantsBrake =
        IsMultiplayer() ? levelName == "917" : levelName == "17" || levelName == "20" || levelName == "25";
    if (wantsBrake) Show("../BrakeButton/Pointer");
}

void AccelerationButtonBehaviour::OnEnable() {
    woundUp = false;
    Utils::Active(highlightGas, false);
}

void AccelerationButtonBehaviour::OnPointerDown(PointerEvent&) {
    woundUp = true;
    Utils::Active(highlightGas, true);
}

void AccelerationButtonBehaviour::OnPointerUp(PointerEvent&) { Utils::Active(highlightGas, false); }

// The screen lets the bike go, as it does for a tap anywhere else.
static void StartRide(const Component& button) {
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
    LowPassFilterFactor = AccelerometerUpdateInterval / LowPassKernelWidthInSeconds;
    lowPassValueX = Input::Acceleration().x;
}

void AccelerometerInputTest::OnFrame() {
    constexpr float dead = 0.01f;
    float value = Input::Acceleration().x;
    if (std::fabs(value) < dead) value = 0;
    if (useLerp) {
        lowPassValueX = Lerp(lowPassValueX, value, LowPassFilterFactor);
        value = std::fabs(lowPassValueX) < dead ? 0 : lowPassValueX;
    }
    Object().SetLocalEuler({0, 0, -90 * value});
}
