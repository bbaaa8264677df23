/*
 * Holds the fixed tables of places and road surfaces and finds a row by its name. Both public
 * functions go through one template, which throws an error built from the known names if there is
 * no match. The tables last as long as the program, so callers may keep the references they get.
 */
#include "Scenery.h"

#include <algorithm>

#include "Words.h"

// The number, not the position in the table, decides how roads are drawn, so rows may be moved but
// not renumbered freely. Props and finds are split at a comma with a space, and a prop's size
// follows after one space. Repeating a name makes it come up more often.
static constexpr Scenery Sceneries[] = {
    {"Alice Springs", "desert", 0, "LeafPile", 1, true,
     "gum 1.6, mound, gum-2 1.45, boulder 0.9, truck 0.95, mound 0.8, sign", "ammonite, saurian"},
    {"Sydney", "city", 1, "Puddle", 3, false,
     "lamp, palm 1.4, container, lamp, neon, palm 1.2, container-blue"},
    {"New York", "newyork", 2, "Puddle", 2, false,
     "tank 1.3, laundry 1.1, skylight, cab, chimney 1.2, loft 1.1, tank 1.1, skylight 0.8, laundry"},
    {"Miami", "miami", 3, "Puddle", 3, true,
     "palm 1.45, parasol, surfboards, palm-2 1.3, flamingo, hut 1.1, palm 1.2, car 1.15",
     "turtle, helmet, turtle"},
    {"London", "london", 4, "Puddle", 3, false,
     "plane-tree 1.45, phone-box, lamp, bus, post-box, lamp, umbrella, plane-tree 1.25, cab"},
    {"England", "england", 5, "Puddle", 1, true,
     "oak 1.5, sheep, bale, oak-2 1.45, sheep-2, signpost, tractor, oak 1.3", "den, sword"},
    {"Tokyo", "tokyo", 6, "Puddle", 3, false,
     "vending, pole, sign, stall, vending-blue, pole 0.95, sign-blue 0.9", "metro, lucky-cat"},
    {"Japan", "japan", 7, "PetalPile", 0, true,
     "cherry 1.5, lantern, bamboo 1.2, gate, cherry-2 1.45, streamers, cherry 1.3, lantern",
     "bowl, wishing-doll"},
    {"Wasteland", "wasteland", 9, "LeafPile", 4, true,
     "robot 1.2, wreck, traffic-light, tyres, dead-tree 1.3, pump, wreck 0.9, traffic-light 1.1",
     "drain, gamepad, drain"},
    {"Winterland", "winterland", 8, "SnowPile", 0, true,
     "pine 1.4, pine-2 1.35, boulder, pine 1.2, snowman, pine-2 1.5, flag, groomer", "fish, mammoth, fish"}};

// Beyond 9 begin the looks of mud.
static_assert(std::ranges::all_of(Sceneries, [](const Scenery& it) { return it.number < 10; }));

// Mud and rock share the looks from 10 to 29 by turns, as both advance by 2: for place number 6
// they are 22 and 23. Water takes 50 to 59 and walls 80 to 89, so with numbers from 0 to 9 no two
// surfaces meet.
static constexpr Surface Surfaces[] = {{"usual", 0, 1, nullptr, true},
                                       {"mud", 10, 2, "MudZone", true},
                                       {"rock", 11, 2, "RockZone", true},
                                       {"water", 50, 1, "WaterZone", false},
                                       {"wall", 80, 1, nullptr, false}};

// The member pointer says which field holds the name. Names must match exactly, and the ones
// passed over are gathered for the error, which therefore gets the whole table.
template <class T, std::size_t Count>
static const T& Find(const T (&all)[Count], const char* T::*nameOf, const char* kind, std::string_view name) {
    std::vector<std::string> names;
    for (const T& one : all) {
        if (one.*nameOf == name) return one;
        names.emplace_back(one.*nameOf);
    }
    throw Unknown(kind, name, names);
}

const Scenery& FindScenery(std::string_view place) {
    return Find(Sceneries, &Scenery::place, "place", place);
}
const Surface& FindSurface(std::string_view name) { return Find(Surfaces, &Surface::name, "road", name); }
