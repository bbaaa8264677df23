/*
 * Plays clips for a scene object by way of Voice. The source holds at most one voice, which Play
 * replaces and Stop lets go; the volume is kept here too, so it also holds for the next Play.
 */
#include "engine/audio/AudioSource.h"

#include "engine/scene/Fields.h"

template struct Registered<AudioSource>;

static constexpr float SoftChange = 0.01f;  // seconds; a volume that jumps clicks

void AudioSource::Describe(Fields& fields) {
    fields("Clip", _clip);
    fields("Loop", Loop);
    fields("PlaysAtStart", PlaysAtStart);
    fields("Volume", _volume);
}

void AudioSource::OnEnable() {
    if (PlaysAtStart) Play();
}

void AudioSource::OnDisable() { Stop(); }

void AudioSource::SetClip(const Ref<AudioClip>& clip) {
    // Setting the same clip again lets it play on.
    if (clip == _clip) return;
    Stop();
    _clip = clip;
}

void AudioSource::SetVolume(float volume) { FadeTo(volume, SoftChange); }

void AudioSource::FadeTo(float volume, float seconds) {
    _volume = Clamp01(volume);
    if (_voice) _voice->FadeTo(_volume, seconds);
}

void AudioSource::Play(float delay) {
    Stop();
    // A hidden object stays silent, though what played before has been stopped all the same.
    if (_clip && Object().IsShown()) _voice = Voice::Start(_clip, Loop, _volume, delay);
}

void AudioSource::GoOnWith(const Ref<AudioClip>& clip) {
    if (_voice && clip) _voice->GoOnWith(clip);
}

void AudioSource::Stop() {
    // The source forgets the voice as it ends it, so IsPlaying is false at once.
    if (_voice) std::exchange(_voice, nullptr)->End();
}

bool AudioSource::IsPlaying() const { return _voice && !_voice->IsOver(); }
float AudioSource::Time() const { return _voice ? _voice->Time() : 0; }

void AudioSource::PlayOnce(const Ref<AudioClip>& clip, float volume) {
    // The voice isn't kept, so neither Stop nor FadeTo reaches it.
    if (clip) Voice::Start(clip, false, Clamp01(volume));
}
