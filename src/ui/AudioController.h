#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/base/Action.h"
#include "engine/scene/EnumNames.h"
#include "ui/GameScreenType.h"

class Fields;

// A sound as the table of sounds describes it.
struct SoundModel {
    std::string SoundType;  // its name
    std::string Path;
    float Volume = 1;
    bool Repeat = false;
    bool Override = false;      // asked for while it plays, it begins anew
    float TonedDownVolume = 0;  // of music, while something else matters
    float FadeSpeed = 1;        // volume in each frame
    bool Multiple = false;      // it may sound several times at once
};

enum class SoundBehaviourType { None, Ambience_A, Ambience_B, Clip_A, Clip_B, Clip_C, Clip_D };

// Where the whole game asks for sounds and music, by their names. The player of sounds hears of it on the
// main thread, a moment later.
class AudioController {
public:
    using Sound = std::shared_ptr<const SoundModel>;

    static void Init();  // reads the tables, once

    static bool Knows(const std::string& soundType) { return Find(soundType) != nullptr; }
    static void PlaySound(const std::string& soundType, float delay);
    static void PlayTheme(const std::string& soundType);
    static void SwitchThemeBasedOnScreen();
    static void StopSound(const std::string& soundType);
    static void StopThemeSound();
    static void StopRegularSounds();
    static void StopAllSounds();
    static void TuneUpThemeSound();
    static void TuneDownThemeSound();
    static void ChangeSoundState(bool state);
    static void ChangeMusicState(bool state);
    static void PauseSoundState(bool state);

    static inline Signal<Sound, SoundBehaviourType, float> OnThemePlay;
    static inline Signal<Sound, SoundBehaviourType, float> OnUISoundPlay;
    static inline Signal<Sound> OnUISoundStop;
    static inline Signal<> OnStopThemeSound;
    static inline Signal<> OnStopRegular;
    static inline Signal<> OnStopAll;
    static inline Signal<> OnTuneUpThemeSound;
    static inline Signal<> OnTuneDownThemeSound;
    static inline Signal<bool> OnChangeSoundState;
    static inline Signal<bool> OnChangeMusicState;
    static inline Signal<bool> OnPauseSounds;

private:
    static Sound Find(const std::string& soundType);

    static inline bool _initialized = false;
    static inline std::map<std::string, Sound> _soundMaps;
    static inline std::map<GameScreenType, std::string> _themeSelection;
};
