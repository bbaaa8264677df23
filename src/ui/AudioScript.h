#pragma once

#include <set>
#include <vector>

#include "engine/audio/AudioSource.h"
#include "engine/base/Time.h"
#include "ui/AudioController.h"

// Plays what the game asks for: music on two sources, so that one theme can fade into the next, and effects
// on four.
class AudioScript : public Component {
public:
    using Sound = AudioController::Sound;

    bool IsAnyAmbiencePlaying() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    void HandlePlaySoundRequested(Sound record, SoundBehaviourType type, float delayedTime);
    void StopPlayingClip(Sound record);
    void StopRegular();
    void StopPlayingAllSounds();
    void StopAmbience();
    void TuneUpAmbienceRequested();
    void TuneDownAmbienceRequested();
    void ChangeSoundState(bool state) { _soundEffects = state; }
    void ChangeMusicState(bool state) { _soundMusic = state; }
    void PauseSounds(bool pause);

    Ref<AudioClip> LoadAudioClip(const std::string& path) const;
    Routine LoadAudioClipAsync(std::string path);
    Routine PlayClipAsync(Sound record, float delayedTime);
    Routine PlayAmbienceAsync();
    Routine FadeInNewAmbience();
    Routine FadeOutOldAmbiece_FadeInNewOne();
    Routine TuneDownAmbience();
    Routine TuneUpAmbience();
    void StartTwoAmbiencesTransition();
    float FadeStep() const { return _currentAmbience->FadeSpeed * Time::FrameShare(); }

    Ref<AudioSource> CheckIfClipExists(const Ref<AudioClip>& clip) const;  // the effect source that has it
    Ref<AudioSource> GetFreeAudioSource() const;
    Ref<AudioSource> GetAudioSource(const Sound& model) const;
    Ref<AudioSource> GetEmptyAudioSource() const;
    static void LaunchSoundClip(Ref<AudioSource> source, const Ref<AudioClip>& clip, const SoundModel& record,
                                float delayedTime);

    std::vector<Ref<AudioSource>> _soundMap;  // two for music, then four for effects
    Sound _currentAmbience;
    Sound _lastAmbience;
    float _currentAmbienceDefaultVolume = 0;
    Ref<AudioSource> loweringAudio;
    Ref<AudioSource> activeAudio;
    std::set<std::string> _loadedClips;
    std::map<Sound, RoutineHandle> _startingClips;  // a stop reaches a sound that still loads
    RoutineHandle _tuneTask;
    RoutineHandle _fadeTask;
    bool _soundMusic = true;
    bool _soundEffects = true;
};
