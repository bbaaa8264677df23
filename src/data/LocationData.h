/*
 * Describes how each location looks, from its stored data to its loaded assets. An entry is plain
 * data, with asset paths, thresholds and particle settings for the track zones, and its types
 * describe themselves to a Fields object. LocationRecord wraps one entry and hands out templates
 * and textures, while LocationData keeps the records by number. LocationManager holds the one
 * LocationData that the program shares.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "data/TrackZoneType.h"
#include "engine/base/Color.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"

// How the wheels throw up the ground.
struct DirtSettings {
    bool disabled = false;
    Color colorFrontStart{0, 0, 0, 0};
    Color colorFrontEnd{0, 0, 0, 0};
    Color colorRearStart{0, 0, 0, 0};
    Color colorRearEnd{0, 0, 0, 0};
    float sizeStart = 0;
    float sizeEnd = 0;
    float speedStart = 0;
    float speedEnd = 0;
    float emissionRate = 0;
    float lifetime = 0;
    bool sizeOverLifetimeDisabled = false;

    void Describe(Fields& fields);
};
using SmokeSettings = DirtSettings;

struct ParticleSettingsForTrackZones {
    std::string trackZoneName;
    TrackZoneType trackZoneType = TrackZoneType::None;
    DirtSettings dirtSettings;
    // SmokeSettings is only another name for DirtSettings, so dirt, smoke and landing share one
    // set of fields: a field added for one appears in all three.
    SmokeSettings smokeSettings;
    SmokeSettings landingSettings;

    void Describe(Fields& fields);
};

struct LocationDataEntry {
    std::string name;
    int type = 0;  // the location's number
    std::string dirtFrontPath;
    std::string dirtRearPath;
    std::string smokeFrontPath;
    std::string smokeRearPath;
    std::string landingFrontPath;
    std::string landingRearPath;
    std::string bumperFrontPath;
    std::string bumperRearPath;
    std::string startTexturePath;
    std::string carCubemapPath;
    float MinAirTime = 0;
    // Unlike MinAirTime, both speed thresholds start above 0, so an entry that sets neither of
    // them has 25 and 15.
    float DirtSpeedThreshold = 25;
    float ExhauseSpeedThreshold = 15;
    std::vector<ParticleSettingsForTrackZones> trackZones;  // by the number of the zone's type

    void Describe(Fields& fields);
};

struct LocationDataContainer {
    std::vector<LocationDataEntry> locationDataEntries;

    void Describe(Fields& fields);
    static std::string GetChapterName(int chapter);
    const LocationDataEntry* GetLocationDataByType(int type) const;
};

// The look of a level's surroundings: what the bike stirs up there, and the start line.
class LocationRecord {
public:
    // Takes the entry by value and moves it in, so the record owns its data and later changes to
    // the caller's entry don't reach it.
    explicit LocationRecord(LocationDataEntry dataEntry) : data(std::move(dataEntry)) {}

    int Type() const { return data.type; }
    const std::string& Name() const { return data.name; }
    // Loaded at every call; none where the location has none.
    Ref<Template> DirtFront() const;
    Ref<Template> DirtRear() const;
    Ref<Template> SmokeFront() const;
    Ref<Template> SmokeRear() const;
    Ref<Template> LandingFront() const;
    Ref<Template> LandingRear() const;
    Ref<Template> BumperDirtFront() const;
    Ref<Template> BumperDirtRear() const;
    Ref<Sprite> StartTexture() const;
    Ref<Texture> CarCubemap() const;
    float MinAirTime() const { return data.MinAirTime; }
    float DirtSpeedThreshold() const { return data.DirtSpeedThreshold; }
    float ExhauseSpeedThreshold() const { return data.ExhauseSpeedThreshold; }
    // Gives access to the record's own list, not to a copy: a change made through it is seen by
    // everyone who shares this record.
    std::vector<ParticleSettingsForTrackZones>& TrackZones() { return data.trackZones; }

    LocationDataEntry data;
};

class LocationData {
public:
    static constexpr int LocationCount = 25;
    using Records = std::map<int, std::shared_ptr<LocationRecord>>;

    // Throws at a mistake in one of them.
    const Records& DefineLocations(const std::string& locationDataContainerPath,
                                   const std::string& locationParticleSettings);
    // Being static, it works on the map it is given and doesn't reach for the member Locations by
    // itself.
    static void LoadStyleData(Records& locations, const std::string& locationParticleSettings);
    std::shared_ptr<LocationRecord> GetLocationRecordByType(int locationType) const;  // else location 1

    Records Locations;  // by number
};

class LocationManager {
public:
    static const LocationData::Records& DefineLocations();
    // Begins with an empty Locations. As an inline static it is the same object in every source
    // file that includes this header.
    static inline LocationData locationData;
};
