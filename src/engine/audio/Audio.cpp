/*
 * Mixes the voices into stereo float samples. With a device open, SDL asks for them from its own
 * thread; without one, Step renders the time that has passed and hands it to the listener. Both
 * ways lead to Voice::Mix, which adds up the voices, drops the finished ones and softens peaks.
 * One mutex keeps the two sides apart: functions called from outside take it, while Mix, AddTo,
 * Read and SetGoal expect it to be held.
 */
#include "engine/audio/Audio.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/base/Math.h"

namespace {

std::mutex mutex;  // guards all that follows, and every voice
std::vector<std::shared_ptr<Voice>> voices;
bool isPaused = false;

SDL_AudioDeviceID device = 0;
std::function<void(const std::vector<float>&)> listener;

constexpr float SoftEnd = 0.005f;  // seconds; a sound that is cut off clicks

}  // namespace

// --- The loudspeaker ---

bool Audio::Open() {
    if (device) return true;
    SDL_AudioSpec wanted{};
    wanted.freq = AudioClip::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;
    wanted.callback = [](void*, Uint8* target, int bytes) {
        std::lock_guard lock(mutex);
        // A frame is two floats of 4 bytes: 4096 bytes are 512 frames.
        Voice::Mix(reinterpret_cast<float*>(target), bytes / 8);
    };
    // The 0 at the end allows no changes, so SDL converts to the device's format and Mix can rely
    // on the wanted one.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device) {
        Log::Warning(std::string("there is no sound: ") + SDL_GetError());
        return false;
    }
    SDL_PauseAudioDevice(device, 0);
    return true;
}

// Doesn't take the mutex: closing waits for the callback, which may itself be waiting for it.
void Audio::Close() {
    if (device) SDL_CloseAudioDevice(std::exchange(device, 0));
}

// The device goes on and gets silence, and the voices keep their place. Suspend stops the device
// itself.
void Audio::SetPaused(bool paused) {
    std::lock_guard lock(mutex);
    isPaused = paused;
}

void Audio::Suspend(bool suspended) {
    if (device) SDL_PauseAudioDevice(device, suspended);
}

void Audio::Step(double seconds) {
    // With a device the callback moves the voices on; doing it here too would take sound away from
    // it.
    if (device) return;
    std::vector<float> passed = Render(seconds);
    if (listener) listener(passed);
}

std::vector<float> Audio::Render(double seconds) {
    std::vector<float> all(static_cast<std::size_t>(std::lround(seconds * AudioClip::Rate)) * 2);
    std::lock_guard lock(mutex);
    Voice::Mix(all.data(), static_cast<int>(all.size() / 2));
    return all;
}

void Audio::SetListener(std::function<void(const std::vector<float>&)> newListener) {
    listener = std::move(newListener);
}

std::vector<std::string> Audio::Playing() {
    std::lock_guard lock(mutex);
    std::vector<std::string> names;
    for (const auto& voice : voices)
        if (voice->_delay == 0 && !voice->_isEnding && voice->_volume + voice->_goal > 0)
            names.push_back(voice->_sound.name);
    return names;
}

// --- Voices ---

std::shared_ptr<Voice> Voice::Start(const Ref<AudioClip>& clip, bool loops, float volume, float delay) {
    auto voice = std::make_shared<Voice>();
    // Opened before the lock is taken, so that the mixing doesn't wait for it.
    voice->_sound = {clip->Path(), clip->Open()};
    voice->_loops = loops;
    voice->_volume = voice->_goal = volume;
    voice->_delay = static_cast<int>(std::max(delay, 0.0f) * AudioClip::Rate);
    std::lock_guard lock(mutex);
    voices.push_back(voice);
    return voice;
}

// Takes over when the present sound runs out, even if that one loops. A second call before then
// replaces the first.
void Voice::GoOnWith(const Ref<AudioClip>& clip) {
    Sound next{clip->Path(), clip->Open()};
    std::lock_guard lock(mutex);
    _next = std::move(next);
}

void Voice::SetGoal(float volume, float seconds) {
    _goal = volume;
    // The change per frame. At least one frame is reckoned, so 0 seconds jumps on the next one and
    // doesn't divide by 0.
    _glide = std::fabs(volume - _volume) / std::max(seconds * AudioClip::Rate, 1.0f);
}

void Voice::FadeTo(float volume, float seconds) {
    std::lock_guard lock(mutex);
    if (!_isEnding) SetGoal(volume, seconds);
}

// Counts as over at once, but is heard until the short fade is done. Later fades are ignored.
void Voice::End() {
    std::lock_guard lock(mutex);
    _isEnding = true;
    SetGoal(0, SoftEnd);
}

bool Voice::IsOver() const {
    std::lock_guard lock(mutex);
    return _isOver || _isEnding;
}

float Voice::Time() const {
    std::lock_guard lock(mutex);
    return static_cast<float>(_heard) / AudioClip::Rate;
}

// Fewer frames than asked for: the sound is over.
int Voice::Read(float* target, int frames) {
    int done = 0;
    bool isEmpty = false;  // so that an empty clip doesn't go round for ever
    while (done < frames) {
        int read = _sound.reader->Read(target + done * 2, frames - done);
        done += read;
        if (done == frames) break;
        if (_next.reader) {
            _sound = std::exchange(_next, {});
        } else if (!_loops || (isEmpty && read == 0)) {
            break;
        } else {
            _sound.reader->Rewind();
        }
        isEmpty = read == 0;
    }
    return done;
}

void Voice::AddTo(float* target, int frames) {
    // Lets a sound begin within a block: with a delay of 700 and blocks of 512, the second one has
    // 188 silent frames and 324 of sound.
    int silent = std::min(_delay, frames);
    _delay -= silent;
    target += silent * 2;
    frames -= silent;
    // One buffer for all voices, kept between calls. The mutex makes sure that only one uses it at
    // a time.
    static std::vector<float> part;
    part.resize(static_cast<std::size_t>(frames) * 2);
    int read = Read(part.data(), frames);
    for (int i = 0; i < read; ++i) {
        // Moves by at most one glide and stops exactly at the goal.
        _volume += std::clamp(_goal - _volume, -_glide, _glide);
        target[i * 2] += part[static_cast<std::size_t>(i) * 2] * _volume;
        target[i * 2 + 1] += part[static_cast<std::size_t>(i) * 2 + 1] * _volume;
    }
    _heard += read;
    _isOver = read < frames || (_isEnding && _volume <= 0);
}

// The caller holds the lock.
void Voice::Mix(float* target, int frames) {
    std::fill(target, target + frames * 2, 0.0f);
    if (isPaused) return;
    for (const auto& voice : voices) voice->AddTo(target, frames);
    std::erase_if(voices, [](const auto& voice) { return voice->_isOver; });
    // Soft above a limit instead of cut off.
    for (int i = 0; i < frames * 2; ++i) {
        float loud = std::abs(target[i]);
        // Starts at 0.8 without a step and stays within 1: a loudness of 1 becomes 0.8 + 0.2 *
        // tanh(1), about 0.95.
        if (loud > 0.8f) target[i] = std::copysign(0.8f + 0.2f * std::tanh((loud - 0.8f) / 0.2f), target[i]);
    }
}
