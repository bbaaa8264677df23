#pragma once

#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"

class BikeRecord;
class LocationRecord;

// Marks the bike of a template, until it gets somebody to ride it.
class BikeInput : public Component {};

// Puts bikes onto the track: the player's, and ghosts of recorded rides.
class BikeManager {
public:
    static void LoadBike(bool playerControlled, std::shared_ptr<LocationRecord> locationRecord,
                         const std::string& inputData, std::shared_ptr<BikeRecord> bikeRecord);
    static void LoadBestRide(const std::string& level);          // its ghost, if the player has one there
    static void LoadRide(SceneObject& ghost);                    // the one that it follows in this race
    static void Strip(SceneObject& t, const SceneObject& temp);  // until only a moving picture is left

    static inline Ref<SceneObject> PlayerBike;
    static inline Ref<SceneObject> AIBike;
    static inline int aiCount = 0;

private:
    static void SetUpPlayer(SceneObject& root, const std::shared_ptr<LocationRecord>& locationRecord,
                            BikeRecord& bikeRecord);
    static void SetUpGhost(SceneObject& root);
};
