#pragma once

#include <functional>
#include <string>

#include "levels/Composer.h"
#include "support/Journey.h"
#include "support/TestRider.h"

// A level to be ridden, without a row in the table and before the resources are packed.
class Track {
public:
    explicit Track(const std::string& file);

    std::string Name() const;
    TestRider::Result Ride(TestRider::Style style, unsigned seed = 0,
                           const std::function<void()>& watch = {});
    const Json& PieceAt(float x) const;

    const Json Source;

private:
    std::string _file, _packed = Course(Source).Pack();
    Journey _game;
};
