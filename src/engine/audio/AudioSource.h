#pragma once

#include <memory>

#include "engine/audio/Audio.h"
#include "engine/scene/SceneObject.h"

// Plays one clip at a time, and single copies of others over it. It plays on while time stands still.
class AudioSource : public Component {
public:
    bool Loop = false;
    bool PlaysAtStart = false;

    const Ref<AudioClip>& Clip() const { return _clip; }
    void SetClip(const Ref<AudioClip>& clip);  // another one ends what plays
    float Volume() const { return _volume; }
    void SetVolume(float volume);  // from 0 to 1
    void FadeTo(float volume, float seconds);

    void Play(float delay = 0);
    void GoOnWith(const Ref<AudioClip>& clip);  // without a gap, when the clip has played through
    void Stop();
    bool IsPlaying() const;                                   // the clip, or the wait before it
    float Time() const;                                       // seconds since its start
    void PlayOnce(const Ref<AudioClip>& clip, float volume);  // whatever the source's own volume

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<AudioClip> _clip;
    float _volume = 1;
    std::shared_ptr<Voice> _voice;
};
