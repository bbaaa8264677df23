#pragma once

#include <cstdint>

// The project's one random generator. A seed gives the same sequence on every machine.
class Random {
public:
    explicit Random(std::uint32_t seed) : _state(seed) {}

    // From `low` to just below `high`; `low` where there is no room between them.
    int Next(int low, int high);
    float Next01();  // 0 and 1 both included

    // The shared generator, seeded by the clock at start. Tests seed it themselves.
    static void Seed(std::uint32_t seed);
    static float Value() { return Shared().Next01(); }
    static float Range(float low, float high) { return low + (high - low) * Value(); }
    static int Range(int low, int high) { return Shared().Next(low, high); }

private:
    static Random& Shared();
    std::uint32_t NextBits();

    std::uint64_t _state;
};
