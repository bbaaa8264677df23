/*
 * Turns requests for sounds and music, made by name, into signals for whoever plays them; nothing
 * is played here. Init reads the table of sounds and the table of music for each screen, and must
 * run first, since until then no name is found and such requests are dropped without a word. The
 * signals are posted to the main thread. Loaded settings come in through the same public calls as
 * other requests.
 */
#include "ui/AudioController.h"

#include "core/StartupState.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/SettingsData.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "ui/UIManager.h"

static void TakeSettings(const SettingsData& settings) {
    AudioController::ChangeMusicState(settings.GetMusic());
    AudioController::ChangeSoundState(settings.GetSfx());
}

// The value is of no use; its initialisation adds the listener at program start, without anyone
// having to call for it.
static const bool followsSettings = (SettingsData::Loaded.Add(TakeSettings), true);

// --- The tables ---

static std::vector<std::vector<std::string>> ReadTable(const char* path, std::size_t columns) {
    auto rows = Localization::ParseDataString(Localization::LoadFile(path), true);
    std::erase_if(rows, [&](const auto& row) {
        // Callers read the columns by number without a check, so rows that are too short must go
        // here.
        if (row.size() >= columns) return false;
        Log::Error(std::string(path) + ": the row \"" + row[0] + "\" lacks columns");
        return true;
    });
    return rows;
}

void AudioController::Init() {
    if (_initialized) return;
    for (const auto& row : ReadTable("Sounds/SoundData", 8)) {
        auto isTrue = [&](std::size_t column) { return EqualsIgnoringCase(row[column], "true"); };
        auto number = [&](std::size_t column) { return ParseFloat(row[column]).value_or(0); };
        // The order of the model is not that of the columns, so each is picked by number. A number
        // that cannot be read becomes 0.
        auto sound = std::make_shared<SoundModel>(
            SoundModel{row[0], row[1], number(2), isTrue(5), isTrue(6), number(3), number(4), isTrue(7)});
        // Of two sounds with one name the first stays; for music, below, the last row for a screen
        // wins.
        if (!_soundMaps.emplace(row[0], sound).second) Log::Error("there are two sounds " + row[0]);
    }
    for (const auto& row : ReadTable("Sounds/ThemeSelector", 2)) {
        GameScreenType screen = ScreenNamed(row[0]);
        if (screen == GameScreenType::None) {
            Log::Error("ThemeSelector has music for " + row[0] + ", which is no screen");
        } else {
            _themeSelection[screen] = row[1];
        }
    }
    _initialized = true;
}

AudioController::Sound AudioController::Find(const std::string& soundType) {
    auto found = _soundMaps.find(soundType);
    return _initialized && found != _soundMaps.end() ? found->second : nullptr;
}

// --- Requests ---

// Nobody is told before the main thread gets to it, and nobody at all if no one listens now.
template <class... Args>
static void Post(Signal<Args...>& event, std::type_identity_t<Args>... args) {
    if (event.Count() == 0 || !StartupState::MB) return;
    // The arguments are copied, as the call comes later, but the signal is held by reference and
    // must still exist then.
    StartupState::MB->MoveToMainThread([&event, args...] { event(args...); });
}

void AudioController::PlaySound(const std::string& soundType, float delay) {
    if (Sound sound = Find(soundType)) Post(OnUISoundPlay, sound, SoundBehaviourType::Clip_A, delay);
}
void AudioController::PlayTheme(const std::string& soundType) {
    if (Sound sound = Find(soundType)) Post(OnThemePlay, sound, SoundBehaviourType::Ambience_A, 0.0f);
}
void AudioController::SwitchThemeBasedOnScreen() {
    auto theme = _themeSelection.find(UIManager::currentScreenType);
    // A screen without an entry leaves the current music playing.
    if (theme == _themeSelection.end()) return;
    // A location may have music of its own: "Race10" in place of "Race".
    const auto& level = LevelLineupManager::data().SelectedRecord();
    std::string own = theme->second + (level ? ToText(level->Location) : "");
    // With location 3 and no sound "Race3", plain "Race" is played. With no level selected both
    // names are the same.
    PlayTheme(Find(own) ? own : theme->second);
}
void AudioController::StopSound(const std::string& soundType) {
    if (Sound sound = Find(soundType)) Post(OnUISoundStop, sound);
}
// Requests without a name need no table, so they also work before Init.
void AudioController::StopThemeSound() { Post(OnStopThemeSound); }
void AudioController::StopRegularSounds() { Post(OnStopRegular); }
void AudioController::StopAllSounds() { Post(OnStopAll); }
void AudioController::TuneUpThemeSound() { Post(OnTuneUpThemeSound); }
void AudioController::TuneDownThemeSound() { Post(OnTuneDownThemeSound); }
void AudioController::ChangeSoundState(bool state) { Post(OnChangeSoundState, state); }
void AudioController::ChangeMusicState(bool state) {
    Post(OnChangeMusicState, state);
    if (state) {
        // Switching music on starts the home theme whatever the screen; the new state is posted
        // first, so listeners hear of it before the theme.
        PlayTheme("HomeTheme");
    } else {
        StopThemeSound();
    }
}
void AudioController::PauseSoundState(bool state) { Post(OnPauseSounds, state); }
