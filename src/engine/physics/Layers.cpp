/*
 * Keeps a name and a mask of partners for each layer in two tables that the whole program shares;
 * Define replaces both, and the lookups read them.
 */
#include "engine/physics/Layers.h"

#include <array>

namespace {

std::array<std::string, 32> names;
std::array<std::uint32_t, 32> masks = [] {
    std::array<std::uint32_t, 32> all;
    all.fill(Layers::All);
    return all;
}();

}  // namespace

bool Layers::Define(std::initializer_list<Layer> layers) {
    names.fill({});
    masks.fill(0);
    for (const Layer& layer : layers) {
        names.at(layer.number) = layer.name;
        for (int other : layer.meets) {
            // Layer 3 meeting 5 sets bit 5 in mask 3 and bit 3 in mask 5.
            masks.at(layer.number) |= 1u << other;
            masks.at(other) |= 1u << layer.number;
        }
    }
    return true;
}

int Layers::Find(std::string_view name) {
    for (std::size_t i = 0; i < names.size(); ++i)
        if (!name.empty() && names[i] == name) return static_cast<int>(i);
    return -1;
}

std::uint32_t Layers::Mask(std::initializer_list<std::string_view> wanted) {
    std::uint32_t mask = 0;
    for (std::string_view name : wanted)
        if (int layer = Find(name); layer >= 0) mask |= 1u << layer;
    return mask;
}

// Only the low five bits count, so 33 is read as 1.
bool Layers::Meet(int a, int b) { return masks[a & 31] >> (b & 31) & 1; }
