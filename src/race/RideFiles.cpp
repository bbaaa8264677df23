// Where rides are kept, and how they are saved and loaded.

#include "bike/GameReplay.h"
#include "core/FromOutside.h"
#include "core/SaveFileOperations.h"
#include "data/BikeData.h"
#include "data/BoostState.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/MPOpponent.h"
#include "data/OnlineProfile.h"
#include "data/RaceState.h"
#include "data/RankOpponent.h"
#include "data/RankState.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Files.h"

using qvt::core::saveio::SaveFileOperations;

// The flag picks one of two folders, and the ending is added here, so callers pass a bare name:
// "a" with false gives "/mp-cache/a.bytes" under Files::Folder().
std::string DataManager::AssemblePath(const std::string& fileName, bool singlePlayer) {
    return Files::Folder() + (singlePlayer ? "/sp-rides/" : "/mp-cache/") + fileName + ".bytes";
}

// Gives an empty path for any type but Rank. SaveLevelBikeGhost takes that as a sign that the ride
// has no place on disk.
std::string DataManager::AssemblePath(const std::string& fileName, RaceType type) {
    return type == RaceType::Rank ? Files::Folder() + "/rank-cache/" + fileName + ".bytes" : "";
}

// A regular race ignores gameName and goes by the level, so each level has one file that a later
// save aims at again: level "L1" gives "/sp-rides/L1_best.bytes". RideName builds the same "_best"
// name to find it, so the two must change together.
static std::string PathOf(const std::string& gameName, const LevelRecord& level, RaceType type) {
    switch (type) {
        case RaceType::Regular: return DataManager::AssemblePath(level.Name + "_best", true);
        case RaceType::Multiplayer:
        case RaceType::Multiplayer_Test: return DataManager::AssemblePath(gameName, false);
        default: return DataManager::AssemblePath(gameName, type);
    }
}

// A ride of this race, as its file and the server hold it.
static bool Pack(const GameReplay& replay, float time, std::string& bytes) {
    // Cleared first, so that every failure below leaves the caller with empty bytes and not with
    // those of an earlier ride.
    bytes.clear();
    const auto& bike = RaceState::RaceBike;
    if (!LevelLineupManager::data().SelectedRecord() || !bike) return false;
    ReplayData ride{replay, RoundEven(time, 2), bike->ID()};
    std::string packed;
    if (!SaveFileOperations::GetCompressedBytes(ride.ToJson(), packed)) return false;
    // The count and character form is needed to get one zero byte: a plain "\0" literal would end
    // at once and add nothing.
    bytes = std::string(1, '\0') + packed;
    return true;
}

// Packs before it looks for a path, so bytes can be filled even when the result is false. The
// result tells whether the ride had a path to be kept under, not whether there is something to
// send.
bool DataManager::SaveLevelBikeGhost(const std::string& gameName, const GameReplay& replay, float time,
                                     std::string& bytes, RaceType gameType) {
    if (!Pack(replay, time, bytes)) return false;
    for (const BoosterEventData& event : replay.BoostEvents)
        if (event.Type == BoostState::BoostType::Revive) return false;  // no ride to measure oneself against
    // The record is dereferenced without a check because Pack has already returned false when no
    // level is selected.
    std::string path = PathOf(gameName, *LevelLineupManager::data().SelectedRecord(), gameType);
    if (!path.empty()) Files::Keep(path, bytes);
    return !path.empty();
}

// Unlike SaveLevelBikeGhost, this keeps a ride with revives too. Its folder, rank-rides, is apart
// from the rank-cache folder that AssemblePath gives and that LoadLevelBikeGhost reads.
bool DataManager::SaveRankBikeGhost(const std::string& gameName, const GameReplay& replay, float time,
                                    std::string& bytes) {
    if (!Pack(replay, time, bytes)) return false;
    Files::Keep(Files::Folder() + "/rank-rides/" + gameName + ".bytes", bytes);
    return true;
}

// The name of the ride that the ghost of this level follows; none if it has no ghost.
static std::string RideName(const LevelRecord& level, const BikeRecord& bike) {
    if (level.IsMultiplayer())
        return OnlineProfile::CurrentOpponent ? OnlineProfile::CurrentOpponent->Ride : "";
    if (!level.IsRankPlayer()) return level.Name + "_best";
    if (!RankState::currentOpponent) return "";
    const std::string& ride = RankState::currentOpponent->Ride;
    // An opponent without a ride of his own gets a name made of the level and the selected bike:
    // level "L1" with bike 3 gives "L1_3".
    return ride.empty() ? level.Name + "_" + ToText(bike.ID()) : ride;
}

// A ride that ships with the game stands in for an opponent's that couldn't be read.
static bool IsShipped(const LevelRecord& level) {
    // Both opponents are dereferenced unchecked. This holds only after RideName has given a name,
    // since it gives none when the opponent is missing.
    if (level.IsMultiplayer()) return OnlineProfile::CurrentOpponent->Fallback;
    return level.IsRankPlayer() && RankState::currentOpponent->Fallback;
}

// The result has three forms: null when there is no ghost to follow, an empty ReplayData when the
// file couldn't be read, and otherwise the parsed ride. Callers can so tell a missing ghost from a
// failed read.
std::shared_ptr<ReplayData> DataManager::LoadLevelBikeGhost() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    auto bike = BikeLineupManager::data().GetSelected();
    if (!level || !bike) return nullptr;
    std::string name = RideName(*level, *bike);
    bool isStrangers = level->IsAgainstOthers();
    // Against others the name doesn't come from the level alone, so it must pass as a file name
    // before it becomes part of a path.
    if (name.empty() || (isStrangers && !FromOutside::IsFileName(name))) return nullptr;
    std::string path = level->IsRankPlayer() ? AssemblePath(name, level->RaceType)
                                             : AssemblePath(name, !level->IsMultiplayer());
    if (IsShipped(*level)) {
        // A shipped ride lies among the game's own resources, so the path built above is dropped
        // and the file isn't touched.
        path = Resources::StreamingPath(name + ".bytes");
    } else {
        Files::Touch(path);
    }
    std::string text;
    if (SaveFileOperations::ReadTextFile(path, 1, text) != 0) return std::make_shared<ReplayData>();
    return std::make_shared<ReplayData>(ReplayData::FromJson(text));
}
