#include "Scenery.h"

#include <stdexcept>
#include <string>

static constexpr Scenery Sceneries[] = {
    {"Alice Springs", "desert", 0, "LeafPile", 1,
     "gum 1.3, mound, gum-2 1.2, boulder 0.9, truck 0.95, mound 0.8, sign"},
    {"Sydney", "city", 1, "Puddle", 3, "lamp, palm 1.1, container, lamp, neon, palm 0.95, container-blue"},
    {"New York", "newyork", 2, "Puddle", 2, "tank, cab, laundry, skylight, chimney, loft, cab"},
    {"Miami", "miami", 3, "Puddle", 3,
     "palm 1.1, parasol, surfboards, palm-2, flamingo, hut, palm 0.9, car 1.15"},
    {"London", "london", 4, "Puddle", 3,
     "plane-tree, phone-box, lamp, bus, post-box, lamp, umbrella, plane-tree 0.9, cab"},
    {"England", "england", 5, "Puddle", 1,
     "oak, sheep, bale, oak-2 1.1, sheep-2, signpost, tractor, oak 0.9"},
    {"Tokyo", "tokyo", 6, "Puddle", 3, "vending, pole, sign, stall, vending-blue, pole 0.95, sign-blue 0.9"},
    {"Japan", "japan", 7, "PetalPile", 0,
     "cherry 1.1, lantern, bamboo, gate, cherry-2, streamers, cherry 0.9, lantern"},
    {"Wasteland", "wasteland", 9, "LeafPile", 4,
     "robot 1.2, wreck, traffic-light, tyres, dead-tree, pump, wreck 0.9, traffic-light 1.1"},
    {"Winterland", "winterland", 8, "SnowPile", 0,
     "pine 1.1, pine-2, boulder, pine 0.9, snowman, pine-2 1.2, flag, groomer"}};

static constexpr Surface Surfaces[] = {{"usual", 0, 1, nullptr},
                                       {"mud", 10, 2, "MudZone"},
                                       {"rock", 11, 2, "RockZone"},
                                       {"water", 50, 1, "WaterZone"},
                                       {"wall", 80, 1, nullptr}};

const Scenery& FindScenery(std::string_view place) {
    for (const Scenery& scenery : Sceneries)
        if (place == scenery.place) return scenery;
    throw std::runtime_error("there is no place \"" + std::string(place) + "\"");
}

const Surface& FindSurface(std::string_view name) {
    for (const Surface& surface : Surfaces)
        if (name == surface.name) return surface;
    throw std::runtime_error("there is no road of \"" + std::string(name) + "\"");
}
