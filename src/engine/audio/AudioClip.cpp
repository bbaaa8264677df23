/*
 * Turns the bytes of a sound file into a clip, and a clip into readers that hand out stereo float
 * frames. FromFile chooses by the first bytes: Ogg data is kept packed and decoded by each reader
 * as it goes, while everything else must be a WAV, which SDL converts once to 16-bit stereo at
 * Rate. Open then picks the reader that suits the data the clip holds. Readers share that data
 * through a shared_ptr but keep a place of their own, so one clip can sound several times at once
 * and a reader can outlive its clip.
 */
#include "engine/audio/AudioClip.h"

#include <SDL.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>

#include "engine/resources/Resources.h"

namespace {

// Reads unpacked samples. They are const and shared, so a reader changes nothing but its own
// place.
class SampleReader : public AudioClip::Reader {
public:
    explicit SampleReader(std::shared_ptr<const std::vector<std::int16_t>> samples)
        : _samples(std::move(samples)) {}

    int Read(float* target, int frames) override {
        // Counts single samples, two to a frame. With 6 samples, _place at 4 and 3 frames asked
        // for, min(2, 6) gives 2 samples, and 1 frame is returned, which tells the caller that the
        // clip has ended.
        std::size_t count = std::min(_samples->size() - _place, static_cast<std::size_t>(frames) * 2);
        // Dividing by 32768 maps the 16-bit range to -1 up to just below 1.
        for (std::size_t i = 0; i < count; ++i)
            target[i] = static_cast<float>((*_samples)[_place + i]) / 32768;
        _place += count;
        return static_cast<int>(count / 2);
    }
    void Rewind() override { _place = 0; }

private:
    std::shared_ptr<const std::vector<std::int16_t>> _samples;
    std::size_t _place = 0;
};

// Decodes Ogg Vorbis from memory. The library sees the bytes as a file through ReadBytes, Seek and
// Tell, which all work on _place.
class MusicReader : public AudioClip::Reader {
public:
    explicit MusicReader(std::shared_ptr<const std::string> bytes) : _bytes(std::move(bytes)) {
        // There is no close callback, as the bytes belong to the shared_ptr. Opening already calls
        // the others with this, so _bytes and _place must be set before.
        ov_callbacks callbacks{ReadBytes, Seek, nullptr, Tell};
        _isOpen = ov_open_callbacks(this, &_file, nullptr, 0, callbacks) == 0;
    }
    ~MusicReader() override {
        if (_isOpen) ov_clear(&_file);
    }
    // The library holds the address of this reader as its data source, and a copy would also clear
    // the same decoder state twice.
    MusicReader(const MusicReader&) = delete;
    MusicReader& operator=(const MusicReader&) = delete;

    // The library answers with a negative number when it can't tell the length; FromFile refuses
    // that as well as zero.
    std::int64_t Frames() { return _isOpen ? ov_pcm_total(&_file, -1) : 0; }

    int Read(float* target, int frames) override {
        int done = 0;
        // One call to the decoder may give fewer frames than asked for, so it is asked until the
        // target is full. Stopping early would look like the end of the music.
        while (_isOpen && done < frames) {
            float** channels;
            int part;
            long count = ov_read_float(&_file, &channels, frames - done, &part);
            // Zero is the end of the stream and a negative count an error; both end the reading.
            if (count <= 0) break;
            // Mono music puts its one channel on both sides; of more than two channels only the
            // first two are heard. It is asked anew for each part, since chained streams may
            // differ in their channels.
            int right = ov_info(&_file, -1)->channels > 1 ? 1 : 0;
            for (long i = 0; i < count; ++i) {
                *target++ = channels[0][i];
                *target++ = channels[right][i];
            }
            done += static_cast<int>(count);
        }
        return done;
    }
    void Rewind() override {
        if (_isOpen) ov_pcm_seek(&_file, 0);
    }

private:
    // Keeps the contract of fread: it returns whole items, not bytes, and 0 at the end.
    static std::size_t ReadBytes(void* target, std::size_t size, std::size_t count, void* self) {
        auto& reader = *static_cast<MusicReader*>(self);
        std::size_t bytes = std::min(size * count, reader._bytes->size() - reader._place);
        std::memcpy(target, reader._bytes->data() + reader._place, bytes);
        reader._place += bytes;
        return size ? bytes / size : 0;
    }
    // Keeps the contract of fseek: 0 for success, -1 for a place outside the bytes, which leaves
    // _place as it was. The very end is allowed, because the library goes there to find the
    // length.
    static int Seek(void* self, ogg_int64_t offset, int from) {
        auto& reader = *static_cast<MusicReader*>(self);
        auto size = static_cast<ogg_int64_t>(reader._bytes->size());
        ogg_int64_t place = offset + (from == SEEK_CUR   ? static_cast<ogg_int64_t>(reader._place)
                                      : from == SEEK_END ? size
                                                         : 0);
        if (place < 0 || place > size) return -1;
        reader._place = static_cast<std::size_t>(place);
        return 0;
    }
    static long Tell(void* self) { return static_cast<long>(static_cast<MusicReader*>(self)->_place); }

    std::shared_ptr<const std::string> _bytes;
    std::size_t _place = 0;
    OggVorbis_File _file{};
    bool _isOpen = false;
};

}  // namespace

std::unique_ptr<AudioClip::Reader> AudioClip::Open() const {
    if (_music) return std::make_unique<MusicReader>(_music);
    return std::make_unique<SampleReader>(_samples);
}

std::unique_ptr<AudioClip> AudioClip::FromSamples(std::vector<std::int16_t> samples) {
    auto clip = std::make_unique<AudioClip>();
    // Must come before the move below, which empties the vector. Two samples make a frame.
    clip->_frames = static_cast<std::int64_t>(samples.size() / 2);
    clip->_samples = std::make_shared<const std::vector<std::int16_t>>(std::move(samples));
    return clip;
}

std::unique_ptr<Asset> AudioClip::FromFile(const std::string&, std::string bytes) {
    if (bytes.starts_with("OggS")) {
        auto clip = std::make_unique<AudioClip>();
        clip->_music = std::make_shared<const std::string>(std::move(bytes));
        // A passing reader opens the music just to count its frames, so damaged music fails at
        // loading and not when it is played.
        clip->_frames = MusicReader(clip->_music).Frames();
        if (clip->_frames <= 0) throw std::runtime_error("the music can't be read");
        return clip;
    }
    SDL_AudioSpec form;
    Uint8* data = nullptr;
    Uint32 size = 0;
    // The 1 lets SDL close the memory stream itself. The samples it allocates are freed by
    // SDL_FreeWAV below, once they are copied.
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &form, &data,
                        &size))
        throw std::runtime_error(SDL_GetError());
    SDL_AudioCVT change;
    SDL_BuildAudioCVT(&change, form.format, form.channels, form.freq, AUDIO_S16SYS, 2, Rate);
    // SDL converts in place and may need more room on the way than the input takes, so the buffer
    // is len_mult times as large.
    std::vector<Uint8> buffer(size * static_cast<std::size_t>(std::max(change.len_mult, 1)));
    std::memcpy(buffer.data(), data, size);
    SDL_FreeWAV(data);
    if (change.needed) {
        change.len = static_cast<int>(size);
        change.buf = buffer.data();
        SDL_ConvertAudio(&change);
        // From here size counts converted bytes: 1000 of them make 500 samples, or 250 frames.
        size = static_cast<Uint32>(change.len_cvt);
    }
    std::vector<std::int16_t> samples(size / 2);
    std::memcpy(samples.data(), buffer.data(), samples.size() * 2);
    return FromSamples(std::move(samples));
}

static const ResourceKind<AudioClip> soundKind("sounds", AudioClip::FromFile);

template <>
Ref<AudioClip> LoadLinkedAsset(const std::string& path) {
    return Resources::Load<AudioClip>(path);
}
