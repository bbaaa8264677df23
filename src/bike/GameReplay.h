#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "bike/TrickNotification.h"
#include "core/extensions/DoubleVector2.h"
#include "data/BoostState.h"

// A ride as it was recorded, one frame for each physics step.
struct ReplayFrameData {
    double BikeRotation = 0;
    qvt::core::extensions::DoubleVector2 BikePosition;
    bool ButtonReverse = false;
    bool ButtonB = false;  // throttle
    bool ButtonA = false;  // brake
    double Rotation = 0;   // leaning
    // These six are known only while the ride is recorded; its file has the events made from them.
    TrickType StuntType = TrickType::None;
    int StuntNumerical = 0;
    bool NitroActive = false;
    bool InvincibilityActive = false;
    bool ReviveActive = false;
    bool HasCrashed = false;
    bool ButtonNitro = false;
    bool ResetPressed = false;  // the first frame after a restart
};

enum class EventLifecycle { None, Start, End };

struct FrameEventData {
    static constexpr const char* FINISH = "finish";
    static constexpr const char* CRASH = "crash";
    std::string Event;
    int Value = 0;
    int Frame = 0;
};

struct StuntEventData {
    EventLifecycle Lifecycle = EventLifecycle::None;
    TrickType Trick = TrickType::None;
    int Numerical = 0;
    int Frame = 0;
};

struct BoosterEventData {
    BoostState::BoostType Type = BoostState::BoostType::None;
    EventLifecycle Lifecycle = EventLifecycle::None;
    int Frame = 0;
};

struct CrashEventData {
    EventLifecycle Lifecycle = EventLifecycle::None;
    int Frame = 0;
};

struct GameReplay {
    std::vector<ReplayFrameData> Frames;
    std::vector<FrameEventData> Events;
    std::vector<StuntEventData> Stunts;
    std::vector<BoosterEventData> BoostEvents;
    std::vector<CrashEventData> CrashEvents;

    void FindEvents();  // makes the last three lists from the frames
};

// What a ride file holds.
struct ReplayData {
    GameReplay Replay;
    double AdjustedTime = 0;  // the race time with its bonuses, in seconds
    int BikeID = 0;

    std::string ToJson() const;
    // Rides also come from other players: one that can't be true reads as empty.
    static ReplayData FromJson(std::string_view text);
};
