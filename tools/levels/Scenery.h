#pragma once

#include <string_view>

// How a place of the world looks.
struct Scenery {
    const char* place;
    const char* folder;  // of its pictures
    int number;          // by which its roads are drawn
    const char* pile;    // what bursts under the wheels
    int sound;           // number of what one hears from afar
    bool hasBanks;       // low hills behind the road
    const char* props;   // what stands behind the road by turns, with its size
    const char* finds;   // what lies buried under the road by turns, if anything does
};

// What a road is made of.
struct Surface {
    const char* name;
    int look, step;    // how it is drawn where the place's number is 0, and how much each number adds
    const char* zone;  // tells the wheels in what they roll; none if that is nothing special
    bool hidesFinds;

    int LookIn(const Scenery& scenery) const { return look + step * scenery.number; }
};

// Both throw if there is none.
const Scenery& FindScenery(std::string_view place);
const Surface& FindSurface(std::string_view name);
