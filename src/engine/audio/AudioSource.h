#pragma once

#include <memory>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/scene/SceneObject.h"

struct Voice;

// Plays one clip at a time, and single copies of others over it. It plays on while time stands still.
class AudioSource : public Component {
public:
    Ref<AudioClip> Clip;  // takes effect with the next `Play`
    bool Loop = false;
    bool PlaysAtStart = false;

    float Volume() const { return _volume; }
    void SetVolume(float volume);  // from 0 to 1

    void Play(float delay = 0);
    void Stop();
    bool IsPlaying() const;                                   // the clip, or the wait before it
    float Time() const;                                       // seconds since its start
    void PlayOnce(const Ref<AudioClip>& clip, float volume);  // whatever the source's own volume

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    float _volume = 1;
    std::shared_ptr<Voice> _voice;
};

// The way to the loudspeaker. Without one, sounds run on silently.
class Audio {
public:
    static bool Open();
    static void Close();
    static void SetPaused(bool paused);  // everything, for an advertisement
    static void Step(double seconds);    // once per frame; moves sounds on where there is no loudspeaker
    // What would be heard next, both channels in turn; for measuring.
    static std::vector<float> Render(double seconds);
    static int VoiceCount();
};
