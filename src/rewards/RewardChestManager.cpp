/*
 * Reads one table of chests for stars and one for levels, and keeps how many of each the player
 * has claimed. That count is also the index of the next chest: it picks the record, whose
 * Requirement is then held against the player's stars or against a level. ClaimReward pays the
 * record, raises the count and tells the listeners, so the next question is already about the
 * following chest. ListKeys passes both counts to the serializer.
 */
#include "rewards/RewardChestManager.h"

#include <algorithm>

#include "analytics/TAManager.h"
#include "core/TelemetryManager.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "rewards/Prizes.h"

// --- The tables ---

std::vector<RewardChestRecord> RewardChestRecordList::LoadRewards(const std::string& fileName) {
    constexpr int HeaderLines = 2;
    std::string text = Resources::Text(fileName);
    // Loading goes on with no records. HasMore is then false from the start and the buttons of
    // this type hide.
    if (text.empty()) Log::Error("there is no table " + fileName);
    std::vector<RewardChestRecord> records;
    int line = 0;
    for (const std::string& row : Split(ReplaceAll(text, "\r", "\n"), "\n")) {
        // Only rows with text are counted. A "\r\n" ending turns into two breaks and leaves an
        // empty row between, which must not use up one of the two header lines.
        if (row.empty() || ++line <= HeaderLines) continue;
        try {
            records.push_back(LineToReward(row));
        } catch (const std::exception& error) {
            // One bad row doesn't cost the table: it is left out, and the chests behind it each
            // move up a stage.
            Log::Error("the table " + fileName + " has a damaged row, \"" + row + "\": " + error.what());
        }
    }
    return records;
}

RewardChestRecord RewardChestRecordList::LineToReward(std::string_view csvLine) {
    std::vector<std::string> columns = Split(csvLine, "|");
    // A field that is no number counts as 0, but a missing column makes at() throw, which
    // LoadRewards catches. Column 0 isn't read: "3|40|500|1|0|2|" asks for 40 and pays 500 coins,
    // one shield, no nitro and two revives.
    auto number = [&](std::size_t column) { return ParseInt(columns.at(column)).value_or(0); };
    RewardChestRecord record{number(1), number(2), number(3), number(4), number(5), {}};
    for (const std::string& entry : Split(columns.at(6), "&"))
        record.PartReward.push_back(Utils::ParseIntArray(entry));
    return record;
}

RewardChestRecord RewardChestRecordList::GetRewardData(int stage) const {
    return HasMore(stage) ? _records[static_cast<std::size_t>(stage)] : RewardChestRecord();
}

bool RewardChestRecordList::CanClaim(int stage, long long amount) const {
    return HasMore(stage) && amount >= GetRewardData(stage).Requirement;
}

bool RewardChestRecordList::CanClaim(int stage) const {
    if (!HasMore(stage)) return false;
    // Requirement counts levels from 1 and the list from 0, so 10 looks up index 9. If there is no
    // such level, the chest can't be claimed.
    auto level = LevelLineupManager::data().GetLevelFromList(GetRewardData(stage).Requirement - 1);
    return level && level->CompletionRequirementsMet();
}

// --- What is in them ---

int RewardChestRecord::RewardItemCount() const {
    int count = static_cast<int>(PartReward.size());
    // Each kind counts once, however much there is of it: 500 coins and 3 nitros add two.
    for (int amount : {CoinReward, ShieldReward, NitroReward, ReviveReward}) count += amount > 0;
    return count;
}

int RewardChestRecord::PartCount() const {
    // A lone entry may be no part at all; it then gives 0, and the bubble hides its line.
    if (PartReward.size() == 1) return IsPart(PartReward.front());
    return static_cast<int>(PartReward.size());
}

void RewardChestRecord::Claim(RewardChestType type) const {
    bool isStar = type == RewardChestType::Star;
    PrizeSource source{isStar ? TACoinEvents::Star_chest : TACoinEvents::Level_chest,
                       isStar ? TAItemEvents::Star_chest : TAItemEvents::Level_chest};
    for (const Prize& prize :
         {Prize{UIAnimationType::Coins, CoinReward}, Prize{UIAnimationType::Shield, ShieldReward},
          Prize{UIAnimationType::Nitro, NitroReward}, Prize{UIAnimationType::Revive, ReviveReward}}) {
        Prizes::Report(prize.Kind, prize.Amount, source);
        Prizes::Give(prize.Kind, prize.Amount, true);
    }
    // Three numbers are read from each entry, so the length is checked first.
    for (const auto& part : PartReward)
        if (IsPart(part)) {
            Prizes::GivePart(part[0], part[1], part[2], source.Items);
            TelemetryManager::EventPartFromChest(part[0], part[1], part[2]);
        }
}

// --- Where the player is ---

int RewardChestManager::GetChestTypeTier(RewardChestType type) const {
    switch (type) {
        case RewardChestType::Star: return _currentStarChest;
        case RewardChestType::Level: return _currentLevelChest;
        default: return 0;
    }
}

bool RewardChestManager::HasMore(RewardChestType type) const {
    // None must be ruled out before Track, which takes everything but Star for the level table.
    return type != RewardChestType::None && Track(type).HasMore(GetChestTypeTier(type));
}

bool RewardChestManager::CanClaim(RewardChestType type) const {
    switch (type) {
        // No stars are taken off for a claim here, so requirements are totals: 25 stars open
        // chests that ask for 10 and 20, one after the other, but not one that asks for 30.
        case RewardChestType::Star: return _starRewards.CanClaim(_currentStarChest, DataManager::Stars());
        case RewardChestType::Level: return _levelRewards.CanClaim(_currentLevelChest);
        default: return false;
    }
}

int RewardChestManager::CurrentAmount(RewardChestType type) const {
    switch (type) {
        case RewardChestType::Star: return DataManager::Stars();
        case RewardChestType::Level: return LevelLineupManager::data().CompletedLevelCount();
        default: return 0;
    }
}

RewardChestRecord RewardChestManager::GetRewardData(RewardChestType type) const {
    return type == RewardChestType::None ? RewardChestRecord()
                                         : Track(type).GetRewardData(GetChestTypeTier(type));
}

// --- Claiming ---

void RewardChestManager::ClaimReward(RewardChestType type) {
    if (!CanClaim(type)) return;
    TAManager::Instance().ItemEvents.SetItemEarnSource(
        type == RewardChestType::Star ? TAItemEvents::Star_chest : TAItemEvents::Level_chest);
    // Pay before the count goes up, since GetRewardData would otherwise return the next chest. The
    // listeners come after it, so that they draw that next chest.
    GetRewardData(type).Claim(type);
    ++(type == RewardChestType::Star ? _currentStarChest : _currentLevelChest);
    TellListeners();
    NulifyClaim();
}

void RewardChestManager::SetClaimPanel(RewardChestType type, Action<> callback) {
    _openRewardType = type;
    _callback = std::move(callback);
}

// It may ask for the next chest, with a callback of its own.
void RewardChestManager::InvokeCallback() { std::exchange(_callback, {})(); }

void RewardChestManager::AddListener(Ref<IRewardChestCallback> listener) {
    if (std::ranges::find(_callbacks, listener) == _callbacks.end()) _callbacks.push_back(listener);
}

void RewardChestManager::RemoveListener(Ref<IRewardChestCallback> listener) {
    std::erase(_callbacks, listener);
}

void RewardChestManager::TellListeners() {
    // Dead listeners are dropped first. The loop then walks a copy, because ChestChanged may add
    // or remove listeners, and tests each again, because an earlier one may have destroyed it.
    std::erase_if(_callbacks, [](const auto& listener) { return !listener; });
    for (const auto& listener : std::vector(_callbacks))
        if (listener) listener->ChestChanged();
}

void RewardChestManager::ListKeys(RecordKeys& keys) {
    keys(KeyStars, _currentStarChest);
    keys(KeyLevel, _currentLevelChest);
    // A negative count would pass HasMore, being less than the size, and then index in front of
    // the first record.
    _currentStarChest = std::max(_currentStarChest, 0);
    _currentLevelChest = std::max(_currentLevelChest, 0);
}
