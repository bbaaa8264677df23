#pragma once

#include <memory>

class BikeRecord;

// The garage, as the other screens know it.
class IGarageScreen {
public:
    virtual ~IGarageScreen() = default;
    // Puts a bike on display, with or without a feast.
    virtual void ShowBike(const std::shared_ptr<BikeRecord>& bike, bool blastIt) = 0;
};
