#pragma once

#include <string>
#include <vector>

#include "engine/audio/AudioSource.h"

class BikeControl;
class BikeWheelEntityTrigger;

// The engine of the player's bike. It changes between a few recordings, each fading into the next.
class BikeSounds : public Component {
public:
    static constexpr int FrameOrder = 1;  // after the bike, whose landings are to be heard at once

    std::string Engine;  // the folder of its recordings

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

private:
    void Init();
    bool IsWanted() const;
    void PlayLanding() const;
    void ShiftGear();
    void ChooseClip();
    void StopEverything();
    void PlayThisInstead(const Ref<AudioClip>& newClip);
    void PlayThisInsteadForced(const Ref<AudioClip>& newClip);
    Ref<AudioClip> FollowUp(const Ref<AudioClip>& clip) const;

    Ref<AudioClip> SIdle;
    Ref<AudioClip> SFast;
    Ref<AudioClip> SFastLoop;
    Ref<AudioClip> SSlow;
    Ref<AudioClip> SSlowLoop;
    Ref<AudioClip> SJump;
    Ref<AudioClip> SBreak;
    Ref<AudioClip> SAfterCrash;
    Ref<BikeControl> bikeControl;
    std::vector<Ref<AudioSource>> audioSources;
    std::size_t activeAudioSource = 0;
    Ref<AudioClip> activeClip;
    bool firstGear = true;
    Ref<BikeWheelEntityTrigger> frontWheelTrigger;
    Ref<BikeWheelEntityTrigger> backWheelTrigger;
    int speedToUpShift = 25;
    int speedToDownShift = 15;
    float XFadePeriod = 0.05f;
    float minJumpAirtime = 0.1f;
    float minJumSpeed = 10;
    float bikeMaxVolume = 0.05f;
};
