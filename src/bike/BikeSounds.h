#pragma once

#include <vector>

#include "engine/audio/AudioSource.h"

class BikeCamera;
class BikeControl;
class BikeWheelEntityTrigger;

// The engine of the bike that the camera follows. It changes between a few recordings, each fading into the
// next.
class BikeSounds : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    void Init();
    bool IsWanted() const;
    void PlayLanding() const;
    void ShiftGear();
    void ChooseClip();
    void StopEverything();
    void PlayThisInstead(Ref<AudioClip> newClip);
    void PlayThisInsteadForced(Ref<AudioClip> newClip);
    Routine QueueEndLoopSound(Ref<AudioClip> clip);
    Routine XFadeAudioSources();

    Ref<AudioClip> SIdle;
    Ref<AudioClip> SFast;
    Ref<AudioClip> SFastLoop;
    Ref<AudioClip> SSlow;
    Ref<AudioClip> SSlowLoop;
    Ref<AudioClip> SJump;
    Ref<AudioClip> SBreak;
    Ref<AudioClip> SAfterCrash;
    Ref<BikeCamera> bikeCamera;
    Ref<BikeControl> bikeControl;
    std::vector<Ref<AudioSource>> audioSources;
    std::size_t activeAudioSource = 0;
    Ref<AudioClip> activeClip;
    bool initialized = false;
    int endLoopId = 0;  // a newer one cancels what still waits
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
