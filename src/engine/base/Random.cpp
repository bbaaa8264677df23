/*
 * Draws whole numbers and fractions from a 64-bit state that moves on with each draw; Seed
 * replaces the shared generator.
 */
#include "engine/base/Random.h"

#include <chrono>

std::uint32_t Random::NextBits() {
    // SplitMix64: its upper half passes the usual tests, and any seed will do.
    std::uint64_t bits = _state += 0x9E3779B97F4A7C15u;
    bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9u;
    bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EBu;
    return static_cast<std::uint32_t>((bits ^ (bits >> 31)) >> 32);
}

int Random::Next(int low, int high) {
    if (high <= low) return low;
    std::uint64_t span = static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low);
    // Scales 32 bits onto the span: 0x80000000 with 0 and 10 gives 5. In 64 bits even the widest
    // span fits.
    return static_cast<int>(low + static_cast<std::int64_t>(NextBits() * span >> 32));
}

// A float holds 24 bits exactly, so the largest draw gives 1.
float Random::Next01() { return static_cast<float>(NextBits() >> 8) / 16777215.0f; }

Random& Random::Shared() {
    static Random shared(
        static_cast<std::uint32_t>(std::chrono::system_clock::now().time_since_epoch().count()));
    return shared;
}

void Random::Seed(std::uint32_t seed) { Shared() = Random(seed); }
