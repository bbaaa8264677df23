/*
 * Builds the game's locations from two sources: a container of entries with asset paths and
 * thresholds, and a comma-separated table with the dirt and smoke of each track zone. The Describe
 * methods name the fields of the stored entries. DefineLocations has to run before a location is
 * looked up; it fills the shared map by type and then lays the table's values over the entries'
 * own. The asset getters keep nothing themselves and ask Resources at each call.
 */
#include "data/LocationData.h"

#include <algorithm>
#include <stdexcept>

#include "core/Utils.h"
#include "core/persistance/Settings.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"

// --- The records' fields ---

void DirtSettings::Describe(Fields& fields) {
    // The quoted names are the keys of the stored settings. A member can be renamed freely, but
    // its key has to go on matching the data.
    fields("disabled", disabled);
    fields("colorFrontStart", colorFrontStart);
    fields("colorFrontEnd", colorFrontEnd);
    fields("colorRearStart", colorRearStart);
    fields("colorRearEnd", colorRearEnd);
    fields("sizeStart", sizeStart);
    fields("sizeEnd", sizeEnd);
    fields("speedStart", speedStart);
    fields("speedEnd", speedEnd);
    fields("emissionRate", emissionRate);
    fields("lifetime", lifetime);
    fields("sizeOverLifetimeDisabled", sizeOverLifetimeDisabled);
}

void ParticleSettingsForTrackZones::Describe(Fields& fields) {
    fields("trackZoneName", trackZoneName);
    fields("trackZoneType", trackZoneType);
    // For a zone with a row in the particle table, LoadStyleData later replaces the dirt and smoke
    // read here; the landing settings stay.
    fields("dirtSettings", dirtSettings);
    fields("smokeSettings", smokeSettings);
    fields("landingSettings", landingSettings);
}

void LocationDataEntry::Describe(Fields& fields) {
    fields("name", name);
    fields("type", type);
    fields("dirtFrontPath", dirtFrontPath);
    fields("dirtRearPath", dirtRearPath);
    fields("smokeFrontPath", smokeFrontPath);
    fields("smokeRearPath", smokeRearPath);
    fields("landingFrontPath", landingFrontPath);
    fields("landingRearPath", landingRearPath);
    fields("bumperFrontPath", bumperFrontPath);
    fields("bumperRearPath", bumperRearPath);
    fields("startTexturePath", startTexturePath);
    fields("carCubemapPath", carCubemapPath);
    fields("MinAirTime", MinAirTime);
    fields("DirtSpeedThreshold", DirtSpeedThreshold);
    fields("ExhauseSpeedThreshold", ExhauseSpeedThreshold);
    fields("trackZones", trackZones);
}

void LocationDataContainer::Describe(Fields& fields) { fields("locationDataEntries", locationDataEntries); }

// Chapters 1 to 10 pick entries 0 to 9, so 3 gives "NewYork"; a number outside them is spelled
// out, so 11 gives "Chapter11".
std::string LocationDataContainer::GetChapterName(int chapter) {
    static constexpr const char* names[] = {"AliceSprings", "Sydney", "NewYork", "Miami",     "London",
                                            "England",      "Tokyo",  "Japan",   "Wasteland", "Winterland"};
    return chapter >= 1 && chapter <= 10 ? names[chapter - 1] : "Chapter" + ToText(chapter);
}

// Searches from the back, so the last of several entries with the same type is found. The pointer
// leads into the container's own list and holds only while that list is unchanged; it is null if
// no entry fits.
const LocationDataEntry* LocationDataContainer::GetLocationDataByType(int type) const {
    auto found = std::find_if(locationDataEntries.rbegin(), locationDataEntries.rend(),
                              [&](const auto& entry) { return entry.type == type; });
    return found == locationDataEntries.rend() ? nullptr : &*found;
}

// --- One location ---

Ref<Template> LocationRecord::DirtFront() const { return Resources::Load<Template>(data.dirtFrontPath); }
Ref<Template> LocationRecord::DirtRear() const { return Resources::Load<Template>(data.dirtRearPath); }
Ref<Template> LocationRecord::SmokeFront() const { return Resources::Load<Template>(data.smokeFrontPath); }
Ref<Template> LocationRecord::SmokeRear() const { return Resources::Load<Template>(data.smokeRearPath); }
Ref<Template> LocationRecord::LandingFront() const {
    return Resources::Load<Template>(data.landingFrontPath);
}
Ref<Template> LocationRecord::LandingRear() const { return Resources::Load<Template>(data.landingRearPath); }
Ref<Template> LocationRecord::BumperDirtFront() const {
    return Resources::Load<Template>(data.bumperFrontPath);
}
Ref<Template> LocationRecord::BumperDirtRear() const {
    return Resources::Load<Template>(data.bumperRearPath);
}
Ref<Sprite> LocationRecord::StartTexture() const { return Resources::Load<Sprite>(data.startTexturePath); }
Ref<Texture> LocationRecord::CarCubemap() const { return Resources::Load<Texture>(data.carCubemapPath); }

// --- All of them ---

const LocationData::Records& LocationManager::DefineLocations() {
    return locationData.DefineLocations("Data/LocationDataContainer", "Data/LocationZoneParticleSettings");
}

// The new locations are gathered in a local map, so an unreadable container or a repeated type
// throws before the present ones are touched. The particle table is applied after the exchange: a
// mistake there throws with the new locations in place and the rows before it applied.
const LocationData::Records& LocationData::DefineLocations(const std::string& locationDataContainerPath,
                                                           const std::string& locationParticleSettings) {
    LocationDataContainer container;
    if (!qvt::core::persistance::LoadSettings(locationDataContainerPath, container))
        throw std::runtime_error("the settings " + locationDataContainerPath + " can't be read");
    Records locations;
    // emplace refuses a type that is already there, which is how a repeated one is noticed.
    for (const LocationDataEntry& entry : container.locationDataEntries)
        if (!locations.emplace(entry.type, std::make_shared<LocationRecord>(entry)).second)
            throw std::runtime_error("there are two locations " + ToText(entry.type));
    Locations = std::move(locations);
    LoadStyleData(Locations, locationParticleSettings);
    return Locations;
}

// Throws instead of falling back to a default, so a mistyped field stops the loading and is
// reported with its line.
static int ReadNumber(const std::string& field) {
    auto number = ParseInt(field);
    if (!number) throw std::runtime_error("\"" + field + "\" is no whole number");
    return *number;
}

// Reads 12 fields in a row: a flag, four colors, six numbers and a last flag. From 3 on these are
// field 3, fields 4 to 7, 8 to 13, and 14. A row that is too short makes at() throw.
static DirtSettings ReadSettings(const std::vector<std::string>& fields, std::size_t first) {
    DirtSettings settings;
    settings.disabled = ReadNumber(fields.at(first)) != 0;
    // The order of these pointers is the order of the columns, as is that of the numbers below.
    Color* colors[] = {&settings.colorFrontStart, &settings.colorFrontEnd, &settings.colorRearStart,
                       &settings.colorRearEnd};
    for (std::size_t i = 0; i < 4; ++i) *colors[i] = Utils::HexToColor(fields.at(first + 1 + i));
    float* numbers[] = {&settings.sizeStart, &settings.sizeEnd,      &settings.speedStart,
                        &settings.speedEnd,  &settings.emissionRate, &settings.lifetime};
    for (std::size_t i = 0; i < 6; ++i) {
        auto number = ParseFloat(fields.at(first + 5 + i));
        if (!number) throw std::runtime_error("\"" + fields[first + 5 + i] + "\" is no number");
        *numbers[i] = *number;
    }
    settings.sizeOverLifetimeDisabled = ReadNumber(fields.at(first + 11)) != 0;
    return settings;
}

void LocationData::LoadStyleData(Records& locations, const std::string& locationParticleSettings) {
    std::vector<std::string> lines = Split(
        ReplaceAll(ReplaceAll(Resources::Text(locationParticleSettings), "\r\n", "\n"), "\r", "\n"), "\n");
    // Starts at 1 to skip the heading. Empty lines are passed over here rather than removed
    // earlier, so that i still gives the right line for the error message.
    for (std::size_t i = 1; i < lines.size(); ++i) {
        if (lines[i].empty()) continue;
        try {
            std::vector<std::string> fields = Split(lines[i], ",");
            auto location = locations.find(ReadNumber(fields.at(0)));
            auto type = EnumParser::GetEnumElementFromName<TrackZoneType>(fields.at(1));
            // A row for a location that the container doesn't have is skipped without an error,
            // though its number must still be readable.
            if (location == locations.end()) continue;
            // The zone type's value serves as the index, so TrackZones has to be in the order of
            // the enum; at() throws if there is no such zone.
            auto& zone = location->second->TrackZones().at(static_cast<std::size_t>(type));
            // Both blocks are read before either is stored, so a mistake in the smoke fields
            // leaves the zone's dirt unchanged too. The smoke block covers fields 16 to 27, so a
            // row needs at least 28; fields 2 and 15 aren't read.
            DirtSettings dirt = ReadSettings(fields, 3), smoke = ReadSettings(fields, 16);
            zone.dirtSettings = dirt;
            zone.smokeSettings = smoke;
        } catch (const std::exception& error) {
            throw std::runtime_error(locationParticleSettings + ", line " + ToText(static_cast<int>(i) + 1) +
                                     ": " + error.what());
        }
    }
}

// An unknown type gets location 1. That one has to exist: if it doesn't, as before
// DefineLocations, at() throws.
std::shared_ptr<LocationRecord> LocationData::GetLocationRecordByType(int locationType) const {
    auto found = Locations.find(locationType);
    return found == Locations.end() ? Locations.at(1) : found->second;
}
