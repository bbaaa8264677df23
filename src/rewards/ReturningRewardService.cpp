/*
 * Chooses a gift by how long the player was away. The table is loaded on first use, and Check
 * opens the popup only if GetReward finds a row.
 */
#include "rewards/ReturningRewardService.h"

#include "core/ServerTime.h"
#include "core/persistance/SaveLoadPipeline.h"
#include "core/serialization/CsvCollectionSerializer.h"
#include "data/PlayerState.h"
#include "engine/base/Log.h"
#include "ui/UIManager.h"

using namespace qvt::core;

void ReturningRewardData::Describe(Fields& fields) {
    fields("ID", ID);
    fields("MinAwayHours", MinAwayHours);
    fields("Coins", Coins);
}

void ReturningRewardService::LoadRewards() {
    // Rows present mean the table is loaded; while it is empty, every call tries again.
    if (_rewards->Count() > 0) return;
    persistance::SaveLoadPipeline<ReturningRewardData> pipeline;
    pipeline.Repository = _rewards;
    pipeline.CollectionSerializer =
        std::make_shared<serialization::universal::EngineCsvCollectionSerializer<ReturningRewardData>>('|');
    pipeline.IsDataFile = true;
    pipeline.DataPath = persistance::EnginePath::Resources("returning_rewards");
    try {
        pipeline.Load();
    } catch (const std::exception& error) {
        // A table that fails to load is logged and not passed on as an exception.
        Log::Error("the table returning_rewards can't be used: " + std::string(error.what()));
    }
}

const ReturningRewardService::Rewards& ReturningRewardService::AllRewards() {
    LoadRewards();
    return *_rewards;
}

std::shared_ptr<ReturningRewardData> ReturningRewardService::GetReward() {
    double hoursAway = (ServerTime::Now() - PlayerState::LastCloseTimestamp).TotalHours();
    const Rewards& rewards = AllRewards();
    // Searches from the end, so rows must be sorted by rising hours for the longest absence to
    // win. With rows of 24 and 72, 80 hours gives the second, 30 the first and exactly 24 none.
    for (int i = rewards.Count(); i-- > 0;)
        if (rewards[i]->MinAwayHours < hoursAway) return rewards[i];
    return nullptr;
}

void ReturningRewardService::Check() {
    if (GetReward()) UIManager::ToggleScreen(GameScreenType::PopupReturningReward);
}
