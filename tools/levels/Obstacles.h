#pragma once

#include <string>

#include "Records.h"

// Share of its lower angle at which an axe waits, so that it is past when a fast rider comes.
constexpr float AxeStart = 0.75f;

// Something that stands on the way, with all that can be said of its kind. Obstacles.cpp ends with the list.
struct Obstacle {
    // What isn't said is as usual. Throws if there is no such kind, or if it hasn't such a value.
    Obstacle(const std::string& kind, vec2 place, const Json& said = Json::object());

    std::string kind;
    vec2 place;

    float operator[](const char* value) const { return _values.at(value); }
    bool Is(const char* value) const { return _values.at(value); }
    bool Has(const char* value) const { return _values.contains(value) && !_values[value].is_null(); }

    Json Build() const;  // the records of its objects

private:
    Json _values;
};
