/*
 * Keeps what the player has made of a bike: its lock, its state of use and the ads watched for it.
 * CreateBikeRecord has to come first, as it sets the id and creates the upgrades that loading,
 * backup and restore rely on. An unlock or a first use changes the state in memory and then writes
 * the bike's file. A restore takes two steps, first from JSON and then from another record.
 */
#include "data/BikeRecord.h"

#include <stdexcept>

#include "core/TelemetryManager.h"
#include "core/Utils.h"
#include "core/resources/AtlasHelper.h"
#include "core/serialization/RecordKeys.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/RecordFile.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/storage/Files.h"

// --- Its looks ---

static Ref<Sprite> FindSprite(const char* sheet, const std::string& icon) {
    return icon.empty()
               ? Ref<Sprite>()
               : AtlasHelper::GetSprite(std::string("visuals/Sprites/GUI_sprites/") + sheet, Trim(icon));
}

// Asking for the icon can itself unlock the bike, since IsLocked() does so once the goals are met.
// Without a record the unlocked icon is taken.
Ref<Sprite> BikeGarageRecord::GetIconSprite(const std::shared_ptr<BikeRecord>& record) const {
    return FindSprite(record && record->IsLocked() ? "GarageIconsLocked" : "GarageIconsUnlocked", Icon);
}
Ref<Sprite> BikeGarageRecord::GetGarageImageSprite() const { return FindSprite("GarageChars", Icon); }
Ref<Sprite> BikeGarageRecord::GetMapImageSprite() const { return FindSprite("MapCharacters", Icon); }

void BikeLocationRecord::Describe(Fields& fields) {
    fields("BikeId", BikeId);
    fields("Position", Position);
    fields("Scale", Scale);
}

std::vector<std::string> BikeFeatures::GetPowerUpsList() const {
    std::vector<std::string> names;
    if (_magnetTrigger) names.push_back("magnet");
    if (_invicibility) names.push_back("invincibility");
    return names;
}

// --- What the player makes of it ---

bool BikeRecord::CreateBikeRecord(int id, std::shared_ptr<::BikeGarageRecord> bikeGarageRecord,
                                  std::shared_ptr<::BikePrefabRecord> bikePrefabRecord, bool locked,
                                  int price, int ads) {
    // Tested before anything is assigned, so a failed call leaves the record as it was.
    if (!bikeGarageRecord || !bikePrefabRecord) return false;
    _id = id;
    BikeGarageRecord = std::move(bikeGarageRecord);
    BikePrefabRecord = std::move(bikePrefabRecord);
    Requirements = BikeRequirementService::Instance().GetRecord(id);
    BikeLocationRecord = BikeLocationService::Instance().GetRecord(id);
    if (Requirements) Requirements->SetUp();
    Price = price;
    _isLocked = locked;
    AdsToWatch = ads;
    Upgrades = std::make_shared<BikeUpgrades>(id);
    Features = std::make_shared<BikeFeatures>();
    return true;
}

bool BikeRecord::IsLocked() {
    // An empty list of goals counts as all done, so without HasRequirements() such a bike would
    // unlock at once.
    if (_isLocked && Requirements && Requirements->HasRequirements() && Requirements->IsAllDone())
        setLock(false, UnlockReason::RequirementDone);
    return _isLocked;
}

bool BikeRecord::setLock(bool locked, UnlockReason reason) {
    if (locked == _isLocked) {
        used = BikeUsage::NONE;
        return false;
    }
    if (_isLocked) {
        AchievementData::Instance().Increment(AchievementType::BikesOwned, 1);
        TelemetryManager::Event("unlocked_bike", ToText(_id));
        // Listeners run while _isLocked is still true. They should read IsLockedSimple(), because
        // IsLocked() would enter setLock again if the goals are met.
        Unlocking(*this, reason);
    }
    _isLocked = locked;
    if (_isLocked) return false;
    used = BikeUsage::JUST_UNLOCKED;
    SaveQuietly();
    return true;
}

void BikeRecord::JustUsed(UnlockReason reason) {
    // A bike lent for one race stays ONCE and isn't unlocked by being ridden.
    if (used == BikeUsage::USED || used == BikeUsage::ONCE) return;
    if (_isLocked) {
        Unlocking(*this, reason);
        AchievementData::Instance().Increment(AchievementType::BikesOwned, 1);
    }
    used = BikeUsage::USED;
    _isLocked = false;
    SaveQuietly();
}

void BikeRecord::AdWatched() {
    // With AdsToWatch at 3, the first two calls just count and the third unlocks.
    if (++AdsWatched >= AdsToWatch) setLock(false, UnlockReason::Ads);
}

// Sets the mark for the garage and saves it; _isLocked isn't touched.
void BikeRecord::Unlock() {
    used = BikeUsage::JUST_UNLOCKED;
    SaveQuietly();
}

void BikeRecord::SetBikesToActive() {
    for (const auto& bike : BikeLineupManager::data().GetBikeArray()) {
        if (!bike->IsJustUnlocked()) continue;
        bike->used = BikeUsage::AVAILABLE;
        bike->SaveQuietly();
    }
}

void BikeRecord::CheckIfHasExtraSpin() const {
    if (Features && Features->HasExtraSpin()) throw std::logic_error("This is not a thing anymore");
}

// --- Its file ---

std::string BikeRecord::CacheFile() const { return DataManager::BikeCacheFilePath() + ToText(_id) + ".qelo"; }

// An exception from the check or from Save() ends in the log, so an unlock goes on with its state
// held in memory. Load() and the restore call the check without this net, and there it reaches the
// caller.
void BikeRecord::SaveQuietly() const {
    try {
        CheckIfHasExtraSpin();
        Save();
    } catch (const std::exception& error) {
        Utils::LogError(CacheFile() + " can't be written: " + error.what());
    }
}

// One list serves both reading and writing, so the keys can't drift apart.
static void ListKeys(RecordKeys keys, bool& isLocked, BikeUsage& used, int& adsWatched) {
    keys.Bit(BikeRecord::KeyLocked, isLocked);
    keys(BikeRecord::KeyUsed, used);
    keys(BikeRecord::KeyAdsWatched, adsWatched);
}

static JsonNode Describe(bool isLocked, BikeUsage used, int adsWatched) {
    JsonNode node;
    ListKeys(RecordKeys::Writing(node), isLocked, used, adsWatched);
    return node;
}

void BikeRecord::Save() const {
    if (_id != -1) RecordFile::Write(CacheFile(), Describe(_isLocked, used, AdsWatched));
}

// Rewrites the file instead of deleting it, which keeps the lock while use and ads go back to
// their start. The object in memory stays unchanged.
void BikeRecord::ClearCache() const {
    if (_id != -1) RecordFile::Write(CacheFile(), Describe(_isLocked, BikeUsage::NONE, 0));
}

void BikeRecord::Load() {
    if (_id == -1) return;
    Upgrades->Load();
    JsonNode node = RecordFile::Read(CacheFile());
    if (!node) return Save();
    ListKeys(RecordKeys::Reading(node), _isLocked, used, AdsWatched);
    // A loan doesn't outlast a reload: a saved 4, ONCE, becomes NONE, as does a number outside the
    // enum, while 3, AVAILABLE, is kept.
    if (used < BikeUsage::NONE || used >= BikeUsage::ONCE) used = BikeUsage::NONE;
    if (!_isLocked) CheckIfHasExtraSpin();
}

JsonNode BikeRecord::BackupJSONString() const {
    JsonNode node;
    node.Set(KeyLocked, _isLocked ? 1 : 0);
    node.Set(KeyUsed, static_cast<int>(used));
    JsonNode upgrades = Upgrades->GetJSON();
    if (upgrades.Count() > 0) node.Set("Upgrades", std::move(upgrades));
    return node;
}

void BikeRecord::UpdateFromRestore(BikeRecord& bike) {
    _isLocked = bike.IsLocked();
    used = bike.used;
    // The other bike's levels aren't read. This applies the levels that the JSON overload has left
    // in this bike's own Upgrades, which a plain copy of the record shares.
    Upgrades->UpdateFromRestore(*bike.Upgrades);
    if (!_isLocked) CheckIfHasExtraSpin();
}

void BikeRecord::UpdateFromRestore(const JsonNode& N) {
    _isLocked = N[KeyLocked].AsInt() == 1;
    if (N.Has(KeyUsed)) used = static_cast<BikeUsage>(N[KeyUsed].AsInt());
    if (N.Has("Upgrades")) Upgrades->UpdateFromRestore(N["Upgrades"]);
}
