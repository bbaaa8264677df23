#pragma once

#include <vector>

#include "support/Journey.h"

// A bike on a road of one's own, far above the level that is open.
class ProvingGround {
public:
    explicit ProvingGround(const std::string& name, int bike = 0);

    // A road from 60 behind the bike to 900 in front of it, through these points; they begin at 0.
    void Lay(const std::vector<vec2>& shape = {});
    // On the road or above it, upright or turned, already rolling.
    void Put(vec2 place, float speed = 0, float angle = 0);
    void Tilt(float angle);  // in flight
    void Ride(float seconds);

    vec2 Place() const;
    float Speed() const;
    float Angle() const;  // above 0 with the nose up; whole turns count
    bool Crashed() const;
    bool FrontTouches() const;
    bool BackTouches() const;

private:
    Journey _game;
};
