#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/resources/Asset.h"

// A sound. Short ones lie ready to play; music is unpacked while it plays.
class AudioClip : public Asset {
public:
    static constexpr int Rate = 44100;

    float Length() const { return static_cast<float>(_frames) / Rate; }  // in seconds

    // Reads on from a place, both channels in turn. Fewer frames than asked for: it has ended.
    class Reader {
    public:
        virtual ~Reader() = default;
        virtual int Read(float* target, int frames) = 0;
        virtual void Rewind() = 0;
    };
    std::unique_ptr<Reader> Open() const;

    static std::unique_ptr<Asset> FromFile(const std::string& path, std::string bytes);
    static std::unique_ptr<AudioClip> FromSamples(
        std::vector<std::int16_t> samples);  // both channels in turn

private:
    std::int64_t _frames = 0;
    std::shared_ptr<const std::vector<std::int16_t>> _samples;
    std::shared_ptr<const std::string> _music;
};
