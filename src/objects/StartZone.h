#pragma once

#include "engine/physics/Collider.h"

class BikeControl;
class LocationRecord;

// The first stretch of the course, where the bike gathers speed in its own way.
class PSStart : public Component {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Ref<BikeControl> player;
};

// The start line wears the picture of its location.
class TrackStartBehaviour : public Component {
public:
    void SetData(const LocationRecord& locationRecord);
    void OnStart() override;
};
