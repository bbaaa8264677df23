/*
 * Makes two tables of how locations look: a JSON file with the resources and surfaces of each, and
 * rows of particle settings for those with colours of their own. Dirt and Smoke turn a surface of
 * the recipe into the same set of particle values, filling gaps with defaults. Surfaces uses these
 * for the JSON, and Row writes them as text with a location's colour instead.
 */
#include "Recipe.h"
#include "engine/base/Color.h"
#include "engine/base/Text.h"

namespace {

constexpr const char* White = "FFFFFF";

// What a surface looks like where a location has no colours of its own.
Recipe Particles(const std::string& color, const Recipe& size, const Recipe& speed, float rate, float life,
                 bool isOff) {
    // Both wheels get the same colours, from white at the start to the given one.
    return {{"disabled", isOff},       {"colorFrontStart", White},  {"colorFrontEnd", color},
            {"colorRearStart", White}, {"colorRearEnd", color},     {"sizeStart", size.at(0)},
            {"sizeEnd", size.at(1)},   {"speedStart", speed.at(0)}, {"speedEnd", speed.at(1)},
            {"emissionRate", rate},    {"lifetime", life},          {"sizeOverLifetimeDisabled", false}};
}

Recipe Dirt(const Recipe& surface) {
    Recipe speed = {1, 9};
    // The recipe names the two speeds the other way round: [9, 1] starts at 1 and ends at 9, just
    // like the default.
    if (surface.contains("dirt speed")) speed = {surface["dirt speed"].at(1), surface["dirt speed"].at(0)};
    return Particles(surface.value("dirt", White), surface.value("dirt size", Recipe{0.2, 0.5}), speed,
                     surface.value("dirt rate", 5.0f), surface.value("dirt life", 0.68f), false);
}

Recipe Smoke(const Recipe& surface) {
    return Particles(surface.value("smoke", White), {1, surface.value("smoke size", 1)}, {1, 1},
                     surface.value("smoke rate", 5.0f), 0.5f, surface.value("no smoke", false));
}

Recipe Surfaces(const Recipe& recipe) {
    Recipe zones = Recipe::array();
    for (const auto& [name, surface] : recipe.at("surfaces").items())
        zones.push_back({{"trackZoneName", name},
                         {"trackZoneType", name},
                         {"dirtSettings", Dirt(surface)},
                         {"smokeSettings", Smoke(surface)}});
    return zones;
}

Recipe Location(int number, const std::string& name, bool (*hasResource)(const std::string&)) {
    // Takes a location's own variant if there is one, such as "race/start/line_Chapter4", and
    // otherwise the common resource.
    auto own = [&](const std::string& path) {
        return hasResource(path + "_" + name) ? path + "_" + name : path;
    };
    return {{"name", name},
            {"type", number},
            {"dirtFrontPath", own("Prefabs/Misc/Dirt/Dirt_Front")},
            {"dirtRearPath", own("Prefabs/Misc/Dirt/Dirt_Rear")},
            {"smokeFrontPath", own("Prefabs/Misc/Smoke/Smoke_Front")},
            {"smokeRearPath", own("Prefabs/Misc/Smoke/Smoke_Rear")},
            {"landingFrontPath", own("Prefabs/Misc/Landing/Landing_Front")},
            {"landingRearPath", own("Prefabs/Misc/Landing/Landing_Rear")},
            {"MinAirTime", 0.5f},
            {"bumperFrontPath", own("Prefabs/Misc/BumperDirt/Dirt_Front")},
            {"bumperRearPath", own("Prefabs/Misc/BumperDirt/Dirt_Rear")},
            {"startTexturePath", own("race/start/line")}};
}

// Each touch-down has a shade of its own, between the two ends.
std::string Row(const Recipe& particles, const std::string& color) {
    // Gives twelve fields, in the order of the head in MakeLocationTables: the switch, four
    // colours, six numbers and a closing 0 for "fixed size". A field added here has to be added
    // there, for dirt and smoke alike.
    std::string row = particles.at("disabled").get<bool>() ? "1" : "0";
    // The lighter end lies 0.45 of the way from the given colour to a default Color.
    std::string light = Lerp(Color::Hex(color), Color(), 0.45f).ToHex();
    for (int wheel = 0; wheel < 2; ++wheel) row += "," + light + "," + color;
    for (const char* number : {"sizeStart", "sizeEnd", "speedStart", "speedEnd", "emissionRate", "lifetime"})
        row += "," + ToText(particles.at(number).get<float>());
    return row + ",0";
}

}  // namespace

void MakeLocationTables(const Recipe& recipe, bool (*hasResource)(const std::string& path)) {
    Recipe zones = Surfaces(recipe), entries = Recipe::array();
    std::string colors =
        "location,surface,,dirt off,front,front end,rear,rear end,size,size end,speed,speed end,"
        "rate,life,fixed size,,smoke off,front,front end,rear,rear end,size,size end,speed,"
        "speed end,rate,life,fixed size\n";
    auto named = recipe.at("locations").items();
    auto next = named.begin();
    // The count decides how many entries there are. With a count of 5 and three named locations,
    // the last two are called Chapter4 and Chapter5 and get no row of colours; names beyond the
    // count are left out.
    for (int number = 1; number <= recipe.at("count").get<int>(); ++number) {
        std::string name = "Chapter" + ToText(number);
        if (next != named.end()) {
            name = next.key();
            const Recipe& look = next.value();
            // Sizes, speeds and rates come from the surface "Default", which the recipe must have;
            // only the colours are the location's own.
            colors += ToText(number) + ",Default,dirt," +
                      Row(Dirt(recipe["surfaces"]["Default"]), look.at("clods").get<std::string>()) +
                      ",smoke," +
                      Row(Smoke(recipe["surfaces"]["Default"]), look.at("dust").get<std::string>()) + "\n";
            ++next;
        }
        entries.push_back(Location(number, name, hasResource));
        // Each location gets the same zones.
        entries.back()["trackZones"] = zones;
    }
    WriteTable("Data/LocationDataContainer.json", Recipe{{"locationDataEntries", entries}}.dump());
    WriteTable("Data/LocationZoneParticleSettings.txt", colors);
}
