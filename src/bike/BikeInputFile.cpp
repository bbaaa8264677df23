/*
 * Plays a recorded ride on a ghost bike by placing it frame by frame instead of driving it.
 * SetData loads the replay, and each physics step then passes on the inputs, sets the pose, turns
 * the wheels and plays the events that have come due. While the race clock is below the opponent's
 * time, the clock decides the position; otherwise playback moves one frame per step. At the end
 * the bike is marked dead and held still until Reset starts it over.
 */
#include "bike/BikeInputFile.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "bike/AngleCorrectionTest.h"
#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "bike/RagdollBehaviour.h"
#include "data/BoostState.h"
#include "data/OnlineProfile.h"
#include "engine/base/Time.h"
#include "engine/physics/Collider.h"
#include "race/GameManager.h"
#include "race/Timer.h"

template struct Registered<BikeInputFile>;

static constexpr float GhostDepth = 2.5f;  // behind the player's bike

void BikeInputFile::OnCreate() {
    control = Get<BikeControl>();
    stateData = Get<BikeStateData>();
}

void BikeInputFile::OnEnable() { spine = GetInChildren<AngleCorrectionTest>(true); }

void BikeInputFile::SetData(GameReplay replay) {
    Replay = std::move(replay);
    Initialize();
}

void BikeInputFile::Initialize() {
    totalFrameCount = static_cast<int>(Replay.Frames.size());
    // -1 stands for a ride without a finish; if there are several finish events, the last one
    // counts.
    finishEventFrame = -1;
    for (const FrameEventData& event : Replay.Events)
        if (event.Event == FrameEventData::FINISH) finishEventFrame = event.Frame;
    initialized = true;
}

void BikeInputFile::Reset() {
    if (control) {
        control->Reset();
        // The boosters are cleared before the visuals are rechecked, so that no effect from the
        // last run stays on.
        control->NitroActive = control->InvincibilityActive = control->ReviveActive = false;
        control->RecheckBoostVisual();
    }
    if (spine) spine->Reset();
    frameNumber = 0;
    // With -1 the next PlayEvents begins at frame 0, so events on the very first frame aren't
    // lost.
    _lastPlayed = -1;
    inputEndReached = false;
    GameManager::ShowCrashAi(false);
}

void BikeInputFile::OnPhysicsStep() {
    // AllReady is needed only to set off; once past frame 0 the ghost keeps going whatever it
    // says.
    if (frameNumber > 0 || GameManager::AllReady) Step();
}

void BikeInputFile::StandStill() {
    // The bike brakes as crashed only after the replay has run out, not while it waits for data or
    // input is held back.
    control->DeathBrake = inputEndReached;
    control->BodyRbody->SetVelocity(vec2(0));
    control->WheelARbody->SetSpin(0);
    control->WheelBRbody->SetSpin(0);
}

void BikeInputFile::Step() {
    if (!initialized || !passInputToControl || inputEndReached) return StandStill();
    // This step only marks the end; the next one goes to StandStill.
    if (frameNumber >= totalFrameCount) {
        inputEndReached = true;
        stateData->dead = true;
        return;
    }
    int number = std::max(frameNumber, 0);
    const ReplayFrameData& frame = Replay.Frames[static_cast<std::size_t>(number)];
    PassInput(frame);

    const auto& ride = OnlineProfile::EnemyReplayData;
    float length = ride ? static_cast<float>(ride->AdjustedTime) : 0;
    // Stretches the recording over the opponent's time: with the finish at frame 600 and a time of
    // 30, a clock at 12 gives 12 / 30 * 600 = 240.
    bool byClock = finishEventFrame > 0 && length > 0 && GameManager::timer &&
                   GameManager::timer->TotalTimeElapsed() < length;
    float progress = byClock ? std::max(0.0f, GameManager::timer->TotalTimeElapsed() / length) *
                                   static_cast<float>(finishEventFrame)
                             : static_cast<float>(number);
    PlaceBike(progress);
    if (finishEventFrame >= 0 && number >= finishEventFrame) stateData->finished = true;
    if (spine)
        spine->OnFixedUpdate(control->InputReverse, control->InputAccelerometerX, 0, control->InputTouchLeft);
    if (frame.ResetPressed) GameManager::UpdateAiRacemeter = true;
    PlayEvents(number);
    // Rounded up, so a progress of 240.2 makes 241 the next input frame. By the clock, progress
    // stays below the finish frame, so rounding can reach that frame but not pass it.
    frameNumber = byClock ? static_cast<int>(std::ceil(progress)) : number + 1;
}

void BikeInputFile::PassInput(const ReplayFrameData& frame) {
    control->InputAccelerometerX = static_cast<float>(frame.Rotation);
    control->InputTouchLeft = frame.ButtonA;
    control->InputTouchRight = frame.ButtonB;
    control->InputNitro = frame.ButtonNitro;
    // A ghost has no nitro store of its own; the amount simply follows the recorded button.
    control->NitroAmount = frame.ButtonNitro ? 1 : 0;
    control->InputReverse = frame.ButtonReverse;
    // The pose comes from the recording, so leftover speed must not carry the body away between
    // steps.
    control->BodyRbody->SetVelocity(vec2(0));
}

// Between two frames where the clock says so.
void BikeInputFile::PlaceBike(float progress) {
    // Progress 240.25 lies a quarter of the way from frame 240 to 241: x values of 10 and 12 give
    // 10.5. At the last frame both ends are the same, so the bike rests there.
    auto index = static_cast<std::size_t>(std::clamp(static_cast<int>(progress), 0, totalFrameCount - 1));
    const ReplayFrameData& from = Replay.Frames[index];
    const ReplayFrameData& to = Replay.Frames[std::min(index + 1, Replay.Frames.size() - 1)];
    float share = progress - std::floor(progress);
    vec2 place = glm::mix(vec2(from.BikePosition), vec2(to.BikePosition), share);
    float angle = Lerp(static_cast<float>(from.BikeRotation), static_cast<float>(to.BikeRotation), share);
    // Must come before SetPose, because the way is measured from the old position.
    TurnWheels(place - vec2(Object().Position()));
    Object().SetPose(vec3(place, GhostDepth), FromEuler({0, 0, angle}));
}

// It touches nothing, so the road doesn't turn them.
void BikeInputFile::TurnWheels(vec2 way) const {
    constexpr float Put = 4;  // whoever comes further in one step was put there
    if (glm::length(way) > Put) return;
    // Only movement along the bike's own axis turns the wheels, and its sign tells forwards from
    // backwards. With a step of 0.02, a way of 0.1 is a speed of 5; on a radius of 0.5 that is 10
    // radians, or about 573 degrees, per second, negative when moving forwards.
    float speed = glm::dot(way, vec2(Object().Right())) / Time::FixedStep;
    for (const Ref<RigidBody>& wheel : {control->WheelARbody, control->WheelBRbody}) {
        Ref<CircleCollider> tyre = wheel ? wheel->Get<CircleCollider>() : Ref<CircleCollider>();
        if (tyre) wheel->SetSpin(-speed / tyre->Radius * RadiansToDegrees);
    }
}

void BikeInputFile::PlayEvents(int last) {
    // Covers the frames since the last call, as the clock may skip some: after 240, a call with
    // 243 plays 241 to 243. A repeated number gives an empty range, so nothing plays twice.
    int first = std::exchange(_lastPlayed, last) + 1;
    auto due = [=](const auto& events) {
        return events | std::views::filter(
                            [=](const auto& event) { return event.Frame >= first && event.Frame <= last; });
    };
    bool hasChanged = false;
    for (const CrashEventData& event : due(Replay.CrashEvents)) PlayCrash(event);
    for (const BoosterEventData& event : due(Replay.BoostEvents)) {
        PlayBooster(event);
        hasChanged = true;
    }
    for (const StuntEventData& event : due(Replay.Stunts)) {
        if (event.Trick == TrickType::Wheelie)
            control->DoingWheelie = event.Lifecycle == EventLifecycle::Start;
        hasChanged = true;
    }
    // Rechecked once after all flags are set, and not for crashes, which show through the ragdoll.
    if (hasChanged) control->RecheckBoostVisual();
}

void BikeInputFile::PlayCrash(const CrashEventData& event) const {
    if (!control->Ragdoll) return;
    bool begins = event.Lifecycle == EventLifecycle::Start;
    if (begins) {
        control->Ragdoll->Spawn();
    } else {
        control->Ragdoll->Reset();
    }
    GameManager::ShowCrashAi(begins);
}

void BikeInputFile::PlayBooster(const BoosterEventData& event) const {
    auto play = [&](std::size_t place, bool& isActive) {
        isActive = event.Lifecycle == EventLifecycle::Start;
        // Set by the start and the end event alike, and kept after the booster has ended.
        control->BoostsUsed[place] = true;
    };
    using Boost = BoostState::BoostType;
    if (event.Type == Boost::Revive) play(0, control->ReviveActive);
    if (event.Type == Boost::Invincibility) play(1, control->InvincibilityActive);
    if (event.Type == Boost::Nitro) play(2, control->NitroActive);
}
