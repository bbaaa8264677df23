#include "engine/audio/AudioSource.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/scene/Fields.h"

static const Registered<AudioSource> registered("AudioSource");

// One sound on its way. The mixer reads it on its own thread, under the lock.
struct Voice {
    std::unique_ptr<AudioClip::Reader> reader;
    bool loops = false;
    float volume = 1;
    float heard = -1;  // the volume that has been reached; changes glide, so that they don't click
    int delay = 0;     // frames
    long frames = 0;
    bool isOver = false;
};

namespace {

std::mutex mutex;
std::vector<std::shared_ptr<Voice>> voices;
SDL_AudioDeviceID device = 0;
bool isPaused = false;

constexpr float GlidePerFrame = 1.0f / 400;

void MixVoice(Voice& voice, float* target, int frames) {
    int silent = std::min(voice.delay, frames);
    voice.delay -= silent;
    target += silent * 2;
    frames -= silent;
    std::vector<float> part(static_cast<std::size_t>(frames) * 2);
    int done = 0;
    while (done < frames) {
        int read = voice.reader->Read(part.data() + done * 2, frames - done);
        done += read;
        if (done >= frames) break;
        if (!voice.loops || (read == 0 && done == 0)) {
            voice.isOver = true;
            break;
        }
        voice.reader->Rewind();
    }
    voice.frames += done;
    if (voice.heard < 0) voice.heard = voice.volume;
    for (int i = 0; i < done; ++i) {
        voice.heard += std::clamp(voice.volume - voice.heard, -GlidePerFrame, GlidePerFrame);
        target[i * 2] += part[static_cast<std::size_t>(i) * 2] * voice.heard;
        target[i * 2 + 1] += part[static_cast<std::size_t>(i) * 2 + 1] * voice.heard;
    }
}

// The caller holds the lock.
void Mix(float* target, int frames) {
    std::fill(target, target + frames * 2, 0.0f);
    if (isPaused) return;
    for (const auto& voice : voices) MixVoice(*voice, target, frames);
    std::erase_if(voices, [](const auto& voice) { return voice->isOver; });
    // Soft above a limit instead of cut off.
    for (int i = 0; i < frames * 2; ++i) {
        float loud = std::abs(target[i]);
        if (loud > 0.8f) target[i] = std::copysign(0.8f + 0.2f * std::tanh((loud - 0.8f) / 0.2f), target[i]);
    }
}

std::shared_ptr<Voice> Start(const Ref<AudioClip>& clip, bool loops, float volume, float delay) {
    auto voice = std::make_shared<Voice>();
    voice->reader = clip->Open();
    voice->loops = loops;
    voice->volume = volume;
    voice->delay = static_cast<int>(std::max(delay, 0.0f) * AudioClip::Rate);
    std::lock_guard lock(mutex);
    voices.push_back(voice);
    return voice;
}

}  // namespace

bool Audio::Open() {
    if (device) return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        Log::Warning(std::string("there is no sound: ") + SDL_GetError());
        return false;
    }
    SDL_AudioSpec wanted{};
    wanted.freq = AudioClip::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;
    wanted.callback = [](void*, Uint8* target, int bytes) {
        std::lock_guard lock(mutex);
        Mix(reinterpret_cast<float*>(target), bytes / 8);
    };
    device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device) {
        Log::Warning(std::string("there is no sound: ") + SDL_GetError());
        return false;
    }
    SDL_PauseAudioDevice(device, 0);
    return true;
}

void Audio::Close() {
    if (device) SDL_CloseAudioDevice(std::exchange(device, 0));
}

void Audio::SetPaused(bool paused) {
    std::lock_guard lock(mutex);
    isPaused = paused;
}

std::vector<float> Audio::Render(double seconds) {
    std::vector<float> all(static_cast<std::size_t>(seconds * AudioClip::Rate) * 2);
    constexpr std::size_t Step = 1024;
    std::lock_guard lock(mutex);
    for (std::size_t i = 0; i < all.size() / 2; i += Step)
        Mix(all.data() + i * 2, static_cast<int>(std::min(Step, all.size() / 2 - i)));
    return all;
}

void Audio::Step(double seconds) {
    if (!device) Render(seconds);
}

int Audio::VoiceCount() {
    std::lock_guard lock(mutex);
    return static_cast<int>(voices.size());
}

void AudioSource::Describe(Fields& fields) {
    fields("Clip", Clip);
    fields("Loop", Loop);
    fields("PlaysAtStart", PlaysAtStart);
    fields("Volume", _volume);
}

void AudioSource::OnEnable() {
    if (PlaysAtStart) Play();
}

void AudioSource::OnDisable() { Stop(); }

void AudioSource::SetVolume(float volume) {
    _volume = Clamp01(volume);
    std::lock_guard lock(mutex);
    if (_voice) _voice->volume = _volume;
}

void AudioSource::Play(float delay) {
    Stop();
    if (Clip && Object().IsShown()) _voice = Start(Clip, Loop, _volume, delay);
}

void AudioSource::Stop() {
    std::lock_guard lock(mutex);
    if (_voice) std::erase(voices, _voice);
    _voice = nullptr;
}

bool AudioSource::IsPlaying() const {
    std::lock_guard lock(mutex);
    return _voice && !_voice->isOver;
}

float AudioSource::Time() const {
    std::lock_guard lock(mutex);
    return _voice ? static_cast<float>(_voice->frames) / AudioClip::Rate : 0;
}

void AudioSource::PlayOnce(const Ref<AudioClip>& clip, float volume) {
    if (clip) Start(clip, false, Clamp01(volume), 0);
}
