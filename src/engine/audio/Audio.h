#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"

// The way to the loudspeaker. Without one, sounds run on silently.
class Audio {
public:
    static bool Open();
    static void Close();
    static void SetPaused(bool paused);   // everything, for an advertisement
    static void Suspend(bool suspended);  // the loudspeaker itself, while the game stands still
    static void Step(double seconds);     // once per frame; moves sounds on where there is no loudspeaker

    // What would be heard next, both channels in turn; for measuring.
    static std::vector<float> Render(double seconds);
    // Hears all that passes while there is no loudspeaker.
    static void SetListener(std::function<void(const std::vector<float>&)> listener);
    static std::vector<std::string> Playing();  // the clips that can be heard
};

// One sound on its way. The loudspeaker reads it on a thread of its own.
class Voice {
public:
    static std::shared_ptr<Voice> Start(const Ref<AudioClip>& clip, bool loops, float volume,
                                        float delay = 0);

    void GoOnWith(const Ref<AudioClip>& clip);  // without a gap, when this one has played through
    void FadeTo(float volume, float seconds);
    void End();  // at once, but without a click
    bool IsOver() const;
    float Time() const;  // seconds that have been heard

private:
    friend class Audio;
    static void Mix(float* target, int frames);
    void AddTo(float* target, int frames);
    int Read(float* target, int frames);
    void SetGoal(float volume, float seconds);

    struct Sound {
        std::string name;
        std::unique_ptr<AudioClip::Reader> reader;
    };
    Sound _sound;
    Sound _next;
    bool _loops = false;
    int _delay = 0;  // frames
    long _heard = 0;
    float _volume = 0;
    float _goal = 0;   // the volume that it glides to
    float _glide = 0;  // per frame
    bool _isEnding = false;
    bool _isOver = false;
};
