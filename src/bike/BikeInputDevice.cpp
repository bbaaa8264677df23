/*
 * Fills the bike's input fields every frame from tilt or on-screen buttons and then from keys, and
 * samples the ride into a replay at physics steps. Recording waits for the first input and stops
 * while loggingCompleted is set. PausePass holds back input only; the steps go on logging the last
 * values. StartRecord empties the replay for a new ride, whereas Reset marks a restart within the
 * same one.
 */
#include "bike/BikeInputDevice.h"

#include <cmath>

#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "bike/UIInput.h"
#include "core/extensions/EngineExtensions.h"
#include "data/RaceState.h"
#include "data/SettingsData.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"

template struct Registered<BikeInputDevice>;

void BikeInputDevice::OnCreate() {
    control = Get<BikeControl>();
    stateData = Get<BikeStateData>();
}

// --- Input ---

void BikeInputDevice::OnFrame() {
    if (!PausePass && passInputToControl && control) PassInput();
}

void BikeInputDevice::PassInput() {
    if (SettingsManager::data().GetAccelerometer()) {
        ReadTilt();
    } else {
        ReadButtons();
    }
    // Keys come last, because they fill in only what the screen left unset, apart from the lean,
    // which they override.
    ReadKeys();
    firstInputReceived = true;
}

// Tilting leans; the left half of the screen brakes, the right half is the throttle. Nitro and reverse keep
// their buttons.
void BikeInputDevice::ReadTilt() {
    control->InputAccelerometerX = Input::Acceleration().x;
    control->InputTouchLeft = control->InputTouchRight = false;
    float middle = std::floor(Display::Size().x / 2);
    // Two fingers are enough for brake and throttle together; further touches are ignored.
    for (std::size_t i = 0; i < std::min<std::size_t>(Input::Touches().size(), 2); ++i) {
        float x = Input::Touches()[i].Position.x;
        // A negative x is counted from the right edge: on a screen 1000 wide, -100 becomes 900 and
        // means throttle.
        if (x < 0) x += Display::Size().x;
        if (x < middle) control->InputTouchLeft = true;
        if (x > middle) control->InputTouchRight = true;
    }
    ReadNitroAndReverse();
    if (control->InputReverse) control->InputTouchRight = false;  // its button lies in the right half
}

void BikeInputDevice::ReadButtons() {
    float lean = UIInput::GetAxis(UIInput::VERTICAL);
    if (lean != 0) control->InputAccelerometerX = -lean;
    control->InputTouchLeft = UIInput::GetAxis(UIInput::BRAKE) > 0;
    control->InputTouchRight = UIInput::GetAxis(UIInput::ACCELERATE) > 0;
    ReadNitroAndReverse();
}

void BikeInputDevice::ReadNitroAndReverse() {
    control->InputNitro = UIInput::GetAxis(UIInput::NITRO) > 0;
    control->InputReverse = UIInput::GetAxis(UIInput::REVERSE) > 0;
}

void BikeInputDevice::ReadKeys() {
    float lean = Input::Axis("Vertical");
    // The axis runs against the lean, so 1 on it becomes -1, leaning back. At zero the lean read
    // from the screen stands.
    if (lean != 0) control->InputAccelerometerX = -lean;
    // One pressed on-screen control shuts out these four keys for the frame, so the two sources
    // don't mix.
    if (control->InputTouchLeft || control->InputTouchRight || control->InputNitro || control->InputReverse)
        return;
    control->InputTouchLeft = Input::Axis("Break") > 0;
    control->InputTouchRight = Input::Axis("Accelerate") > 0;
    control->InputNitro = Input::Axis("Nitro") > 0;
    control->InputReverse = Input::Axis("Reverse") > 0;
}

// --- The record ---

// In slow motion the physics steps are shorter; a frame still stands for one of the usual length.
void BikeInputDevice::OnPhysicsStep() {
    if (!firstInputReceived) return;
    // At scale 0.25 this is 4, so steps 0, 4 and 8 are logged. The lower bound of 1 keeps the
    // remainder below from dividing by zero when time runs faster than normal.
    int every = std::max(1, static_cast<int>(std::nearbyint(1 / Time::Scale)));
    if (Time::Scale == 1) {
        counter = 0;
        Log();
    } else if (counter++ % every == 0) {
        Log();
    }
}

void BikeInputDevice::Log() {
    if (loggingCompleted || !control) return;
    ReplayFrameData frame;
    frame.BikeRotation = RoundEven(control->BodyRbody->Angle(), 2);
    frame.BikePosition = qvt::core::extensions::EngineExtensions::RoundV2(Object().Position(), 2);
    frame.ButtonReverse = control->InputReverse;
    frame.ButtonB = control->InputTouchRight;
    frame.ButtonA = control->InputTouchLeft;
    frame.Rotation = RoundEven(control->InputAccelerometerX, 2);
    frame.StuntType = control->DoingWheelie ? TrickType::Wheelie : TrickType::None;
    frame.StuntNumerical = control->DoingWheelie ? 1 : 0;
    frame.NitroActive = control->NitroActive;
    frame.InvincibilityActive = control->InvincibilityActive;
    frame.ReviveActive = control->ReviveActive;
    frame.HasCrashed = control->DeathBrake;
    // Nitro pressed in the air is recorded as not pressed.
    frame.ButtonNitro = control->InputNitro && !control->Fly;
    // Taken and cleared at once, so a restart marks a single frame.
    frame.ResetPressed = std::exchange(_didReset, false);
    GameReplay.Frames.push_back(frame);

    int number = static_cast<int>(GameReplay.Frames.size()) - 1;
    if (!stateData) return;
    // The finish goes in once per recording, while a crash event is added at every logged frame on
    // which he is dead and hasn't finished.
    if (stateData->finished && !std::exchange(finishEventLogged, true))
        GameReplay.Events.push_back({FrameEventData::FINISH, 1, number});
    if (stateData->dead && !stateData->finished)
        GameReplay.Events.push_back(
            {FrameEventData::CRASH, -static_cast<int>(control->WheelBRbody->Angle()), number});
}

void BikeInputDevice::StartRecord() {
    GameReplay = {};
    // Without clearing finishEventLogged, a second ride would get no finish event.
    loggingCompleted = finishEventLogged = false;
    counter = 0;
}

void BikeInputDevice::Reset() {
    _didReset = true;
    // Logged right away, outside the slow-motion count, so the restart has its own frame. If
    // logging is over, the mark waits for the next recording.
    Log();
    RaceState::UpdatePlayerRacemeter = true;
}

const GameReplay& BikeInputDevice::GetReplay() {
    // The events are completed just before the replay is handed out. The caller gets a reference,
    // which later frames or StartRecord still change.
    GameReplay.FindEvents();
    return GameReplay;
}
