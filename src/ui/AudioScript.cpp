/*
 * Turns the signals of AudioController into sound on six sources that it makes for itself. Effects
 * and themes arrive in one handler: an effect goes to a routine that loads its clip and picks a
 * source, a theme to one that fades it in alone or against the theme before it. _currentAmbience
 * is the state that the music routines share; they check it again after a wait, so setting it to
 * null ends them. _tuneTask and _fadeTask hold the running volume changes, and one is stopped
 * before another takes its place. OnEnable has to run before the handlers, which index _soundMap
 * unchecked.
 */
#include "ui/AudioScript.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/resources/Resources.h"

template struct Registered<AudioScript>;
// Indices 0 and 1 are for music, 2 to 5 for effects. Searches that start at MusicSources therefore
// leave the themes alone.
static constexpr std::size_t MusicSources = 2, AllSources = 6;

void AudioScript::OnEnable() {
    // OnDisable destroys the sources but leaves their references here, so enabling again has to
    // start from an empty list or the indices would point at the old ones.
    _soundMap.clear();
    for (std::size_t i = 0; i < AllSources; ++i) _soundMap.push_back(Object().Add<AudioSource>());
    for (std::size_t i = 0; i < MusicSources; ++i) _soundMap[i]->SetVolume(0);

    // Each signal bound here has its Remove in OnDisable, so a new one needs a line in both.
    // Effects and themes share a handler, which tells them apart by the type that comes along.
    AudioController::OnUISoundPlay.AddOnce({this, &AudioScript::HandlePlaySoundRequested});
    AudioController::OnThemePlay.AddOnce({this, &AudioScript::HandlePlaySoundRequested});
    AudioController::OnUISoundStop.AddOnce({this, &AudioScript::StopPlayingClip});
    AudioController::OnStopRegular.AddOnce({this, &AudioScript::StopRegular});
    AudioController::OnStopAll.AddOnce({this, &AudioScript::StopPlayingAllSounds});
    AudioController::OnStopThemeSound.AddOnce({this, &AudioScript::StopAmbience});
    AudioController::OnTuneUpThemeSound.AddOnce({this, &AudioScript::TuneUpAmbienceRequested});
    AudioController::OnTuneDownThemeSound.AddOnce({this, &AudioScript::TuneDownAmbienceRequested});
    AudioController::OnChangeSoundState.AddOnce({this, &AudioScript::ChangeSoundState});
    AudioController::OnChangeMusicState.AddOnce({this, &AudioScript::ChangeMusicState});
    AudioController::OnPauseSounds.AddOnce({this, &AudioScript::PauseSounds});
}

void AudioScript::OnDisable() {
    AudioController::OnUISoundPlay.Remove({this, &AudioScript::HandlePlaySoundRequested});
    AudioController::OnThemePlay.Remove({this, &AudioScript::HandlePlaySoundRequested});
    AudioController::OnUISoundStop.Remove({this, &AudioScript::StopPlayingClip});
    AudioController::OnStopRegular.Remove({this, &AudioScript::StopRegular});
    AudioController::OnStopAll.Remove({this, &AudioScript::StopPlayingAllSounds});
    AudioController::OnStopThemeSound.Remove({this, &AudioScript::StopAmbience});
    AudioController::OnTuneUpThemeSound.Remove({this, &AudioScript::TuneUpAmbienceRequested});
    AudioController::OnTuneDownThemeSound.Remove({this, &AudioScript::TuneDownAmbienceRequested});
    AudioController::OnChangeSoundState.Remove({this, &AudioScript::ChangeSoundState});
    AudioController::OnChangeMusicState.Remove({this, &AudioScript::ChangeMusicState});
    AudioController::OnPauseSounds.Remove({this, &AudioScript::PauseSounds});
    for (const Ref<AudioSource>& source : _soundMap)
        if (source) source->Destroy();
}

// --- Clips and sources ---

Ref<AudioClip> AudioScript::LoadAudioClip(const std::string& path) const {
    Ref<AudioClip> clip = Resources::Load<AudioClip>(path);
    if (!clip) Log::Error("Audio path '" + path + "' invalid");
    return clip;
}

// Takes the path by value, because the routine goes on after its caller's string may be gone. The
// path enters _loadedClips when the request is done, whether or not it found a clip; the
// LoadAudioClip that follows reports a failure.
Routine AudioScript::LoadAudioClipAsync(std::string path) {
    auto request = Resources::LoadAsync<AudioClip>(path);
    std::function<bool()> isLoaded = [request] { return request->IsDone(); };
    co_await Until(isLoaded);
    _loadedClips.insert(path);
}

// Leaves out the music sources, so that stopping or restarting an effect doesn't touch a theme
// with the same clip.
Ref<AudioSource> AudioScript::CheckIfClipExists(const Ref<AudioClip>& clip) const {
    auto found = std::find_if(_soundMap.begin() + MusicSources, _soundMap.end(),
                              [&](const auto& source) { return source->Clip() == clip; });
    return found == _soundMap.end() ? Ref<AudioSource>() : *found;
}

// A source that has finished keeps its clip, so one that is silent counts as free too. Empty when
// all four are busy.
Ref<AudioSource> AudioScript::GetFreeAudioSource() const {
    auto found = std::find_if(_soundMap.begin() + MusicSources, _soundMap.end(),
                              [](const auto& source) { return !source->Clip() || !source->IsPlaying(); });
    return found == _soundMap.end() ? Ref<AudioSource>() : *found;
}

// Finds the source that holds the model's clip and falls back on source 0, also when the clip
// can't be loaded. Without the check of clip, a failed load would match a source that has none.
// Empty only for a null model.
Ref<AudioSource> AudioScript::GetAudioSource(const Sound& model) const {
    if (!model) return {};
    Ref<AudioClip> clip = LoadAudioClip(model->Path);
    for (const Ref<AudioSource>& source : _soundMap)
        if (clip && source->Clip() == clip) return source;
    return _soundMap[0];
}

// Picks the source for the next theme. With both in use, the last theme must go on playing so that
// it can fade out: if its clip is on source 0, the answer is 1, otherwise 0. Going from A to B to
// C in quick succession, with A on 0 and B on 1, C takes the place of A while B fades.
Ref<AudioSource> AudioScript::GetEmptyAudioSource() const {
    if (!_soundMap[1]->Clip()) return _soundMap[1];
    if (!_soundMap[0]->Clip()) return _soundMap[0];
    bool isWanted = !_lastAmbience || _soundMap[0]->Clip() == LoadAudioClip(_lastAmbience->Path);
    return _soundMap[isWanted ? 1 : 0];
}

void AudioScript::LaunchSoundClip(Ref<AudioSource> source, const Ref<AudioClip>& clip,
                                  const SoundModel& record, float delayedTime) {
    // GetFreeAudioSource gives nothing when four effects are playing, so a fifth is dropped here.
    if (!source || !clip) return;
    source->SetClip(clip);
    source->Loop = record.Repeat;
    source->SetVolume(record.Volume);
    source->Play(delayedTime);
}

// --- Effects ---

void AudioScript::HandlePlaySoundRequested(Sound record, SoundBehaviourType type, float delayedTime) {
    // Relies on the order of the enum: values before Clip_A, None among them, are music. The
    // record must not be null on either path.
    if (type >= SoundBehaviourType::Clip_A) {
        // The handle is kept under its record so that StopPlayingClip can end the routine while
        // the clip still loads. Turning effects off keeps new ones from starting but doesn't stop
        // those that play.
        if (_soundEffects) _startingClips[record] = StartRoutine(PlayClipAsync(record, delayedTime));
        return;
    }
    if (!_soundMusic) return;
    // The exchange comes before the comparison, so asking again for the current theme makes both
    // equal and starts nothing. After StopAmbience both are null, and the same theme counts as
    // new.
    _lastAmbience = std::exchange(_currentAmbience, record);
    _currentAmbienceDefaultVolume = record->Volume;
    if (_lastAmbience != record) StartRoutine(PlayAmbienceAsync());
}

// Holds the record by value, which keeps it alive through the load. Override goes before Multiple
// when both are set; with neither, a sound that is still playing isn't started again.
Routine AudioScript::PlayClipAsync(Sound record, float delayedTime) {
    if (!_loadedClips.contains(record->Path)) co_await LoadAudioClipAsync(record->Path);
    Ref<AudioClip> clip = LoadAudioClip(record->Path);
    if (!clip) co_return;
    Ref<AudioSource> holder = CheckIfClipExists(clip);
    if (record->Override) {
        LaunchSoundClip(holder ? holder : GetFreeAudioSource(), clip, *record, delayedTime);
    } else if (record->Multiple) {
        // This is source 2, the first for effects. Repeat and delayedTime play no part on this
        // path.
        _soundMap[MusicSources]->PlayOnce(clip, record->Volume);
    } else if (!holder || !holder->IsPlaying()) {
        LaunchSoundClip(holder ? holder : GetFreeAudioSource(), clip, *record, delayedTime);
    }
}

void AudioScript::StopPlayingClip(Sound record) {
    // Stops the routine before the source, or a clip that is still loading would start after the
    // stop. For a record that was never played, the lookup adds an empty handle.
    _startingClips[record].Stop();
    if (Ref<AudioSource> source = CheckIfClipExists(LoadAudioClip(record->Path))) source->Stop();
}

void AudioScript::StopRegular() {
    for (auto& [record, task] : _startingClips) task.Stop();
    for (std::size_t i = MusicSources; i < AllSources; ++i)
        if (_soundMap[i]->IsPlaying()) _soundMap[i]->Stop();
}

void AudioScript::StopPlayingAllSounds() {
    StopRegular();
    // StopRegular leaves the clips in place; clearing them also makes CheckIfClipExists forget
    // which source had which sound.
    for (std::size_t i = MusicSources; i < AllSources; ++i) _soundMap[i]->SetClip(nullptr);
}

// --- Music ---

bool AudioScript::IsAnyAmbiencePlaying() const {
    return _soundMap[0]->IsPlaying() || _soundMap[1]->IsPlaying();
}

// With silence, the new theme fades in alone, otherwise it crosses with what plays. No handle is
// kept for this routine, so StopAmbience can't stop it directly: it ends at the null check after
// the load.
Routine AudioScript::PlayAmbienceAsync() {
    if (!IsAnyAmbiencePlaying()) {
        _tuneTask.Stop();
        _tuneTask = StartRoutine(FadeInNewAmbience());
        co_return;
    }
    Ref<AudioSource> target = GetEmptyAudioSource();
    if (_currentAmbience && !_loadedClips.contains(_currentAmbience->Path))
        co_await LoadAudioClipAsync(_currentAmbience->Path);
    if (!_currentAmbience) co_return;
    // Reads _currentAmbience after the wait, so if another theme was asked for during the load,
    // that one is used.
    target->SetClip(LoadAudioClip(_currentAmbience->Path));
    target->Loop = _currentAmbience->Repeat;
    StartTwoAmbiencesTransition();
}

// Runs as _tuneTask, so a request to tune up or down, or a crossing of two themes, cuts it short.
Routine AudioScript::FadeInNewAmbience() {
    Ref<AudioSource> source = GetAudioSource(_currentAmbience);
    if (!source) co_return;
    if (!_loadedClips.contains(_currentAmbience->Path)) co_await LoadAudioClipAsync(_currentAmbience->Path);
    if (!_currentAmbience) co_return;
    source->SetClip(LoadAudioClip(_currentAmbience->Path));
    source->Loop = _currentAmbience->Repeat;
    source->SetVolume(0);
    source->Play();
    // FadeStep reads _currentAmbience, which is why the loop tests it first. The last step may
    // overshoot: with a target of 0.6 and steps of 0.125, five steps end at 0.625.
    while (_currentAmbience && source->Volume() < _currentAmbienceDefaultVolume) {
        source->SetVolume(source->Volume() + FadeStep());
        co_await NextFrame();
    }
}

void AudioScript::StartTwoAmbiencesTransition() {
    _tuneTask.Stop();  // it was about the old theme
    _fadeTask.Stop();
    activeAudio = GetAudioSource(_currentAmbience);
    // Whatever else plays has to go, even if a third theme was asked for in between.
    loweringAudio = _soundMap[activeAudio == _soundMap[0] ? 1 : 0];
    if (!activeAudio) return;
    // A source that still plays keeps its volume and rises from there instead of dropping to
    // silence first.
    if (!activeAudio->IsPlaying()) {
        activeAudio->SetVolume(0);
        activeAudio->Play();
    }
    _fadeTask = StartRoutine(FadeOutOldAmbiece_FadeInNewOne());
}

// Both volumes move by the new theme's step, but only the rising one decides when it is over. The
// old source then loses its clip, whatever volume it has reached, and is empty for
// GetEmptyAudioSource.
Routine AudioScript::FadeOutOldAmbiece_FadeInNewOne() {
    while (_currentAmbience && activeAudio->Volume() < _currentAmbienceDefaultVolume) {
        activeAudio->SetVolume(activeAudio->Volume() + FadeStep());
        loweringAudio->SetVolume(loweringAudio->Volume() - FadeStep());
        co_await NextFrame();
    }
    loweringAudio->SetClip(nullptr);
}

void AudioScript::TuneDownAmbienceRequested() {
    if (!_currentAmbience) return;
    // Two of these routines at once would pull the same volume in opposite directions.
    _tuneTask.Stop();
    _tuneTask = StartRoutine(TuneDownAmbience());
}

void AudioScript::TuneUpAmbienceRequested() {
    if (!_currentAmbience) return;
    _tuneTask.Stop();
    _tuneTask = StartRoutine(TuneUpAmbience());
}

Routine AudioScript::TuneDownAmbience() {
    // A crossing of themes changes the same volume, so this waits for its end. The source is
    // looked up afterwards, as the theme may have changed by then.
    if (_fadeTask.IsRunning()) co_await _fadeTask;
    Ref<AudioSource> source = GetAudioSource(_currentAmbience);
    while (_currentAmbience && source->Volume() > _currentAmbience->TonedDownVolume) {
        source->SetVolume(source->Volume() - FadeStep());
        co_await NextFrame();
    }
}

Routine AudioScript::TuneUpAmbience() {
    if (_fadeTask.IsRunning()) co_await _fadeTask;
    Ref<AudioSource> source = GetAudioSource(_currentAmbience);
    while (_currentAmbience && source->Volume() < _currentAmbienceDefaultVolume) {
        source->SetVolume(source->Volume() + FadeStep());
        co_await NextFrame();
    }
}

// Stops the routines before taking the clips away. The null themes end a PlayAmbienceAsync that
// still loads, and let the same theme start again later.
void AudioScript::StopAmbience() {
    _tuneTask.Stop();
    _fadeTask.Stop();
    for (std::size_t i = 0; i < MusicSources; ++i) _soundMap[i]->SetClip(nullptr);
    _currentAmbience = _lastAmbience = nullptr;
}

void AudioScript::PauseSounds(bool pause) {
    Audio::SetPaused(pause);
    // Pausing has forgotten the theme, so resuming asks for the one that suits the screen. Effects
    // that were cut off don't come back.
    if (!pause) return AudioController::SwitchThemeBasedOnScreen();
    StopAmbience();
    StopRegular();
}
