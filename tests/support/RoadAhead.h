#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "support/Dangers.h"

// A track as a rider knows it: the road, what lies on it, and what happens to whoever comes along at a pace.
class RoadAhead {
public:
    // A lift or a ferry: he stops on it and waits.
    struct Carrier {
        vec2 place;
        vec2 way;
        float width = 4;
        bool IsFerry() const { return way.x > 1; }
    };

    struct Outlook {
        bool endsWell = true;
        float lasts = 0;       // seconds until it ends
        float landsAfter = 0;  // seconds; 0: he doesn't fly
        float slope = 0;       // where he lands, in degrees
    };

    explicit RoadAhead(const std::string& levelFile);

    // `place`: where the wheels stand, or would if they did.
    Outlook Imagine(vec2 place, vec2 velocity, bool flies, float pace, float now) const;
    void Pass(float x, float now);  // sets off what waits for him
    void StartAgain(float now);

    float Force = 1075;  // of the bike
    float TopSpeed = 50;
    float View = 1000;  // farther away he takes the road for level

    // The highest road at or below a height; none over a pit.
    std::optional<float> HeightAt(float x, float from) const;
    float SlopeAt(float x, float from) const;    // in degrees
    const Carrier* CarrierAhead(float x) const;  // the one under him, or the next one
    float PaceOnSigns(float x) const;

private:
    struct Piece {
        vec2 from, to;
        enum Kind { Firm, Brittle, Powder } kind = Firm;
        float HeightAt(float x) const;
    };
    struct Zone {
        vec2 low, high;
        vec2 push;
    };

    struct Trip;

    void AddSurface(const nlohmann::json& obstacle);
    void AddZone(const nlohmann::json& obstacle);
    void AddLine(vec2 from, vec2 to, Piece::Kind kind = Piece::Firm);
    const Piece* PieceAt(float x, float from) const;
    bool Strikes(vec2 place, bool flies, float now, std::vector<float>& startedAt) const;

    std::vector<std::vector<Piece>> _pieces;  // by whole units of x, from _left
    std::vector<Zone> _zones;
    std::vector<std::unique_ptr<Danger>> _dangers;
    std::vector<float> _startedAt;  // when each was set off; below 0 if it waits
    std::vector<Carrier> _carriers;
    std::vector<float> _slowSigns;
    float _left = 0;
    float _finish = 0;
};
