/*
 * Loads the rows of the rank list from the settings and hands out copies of them by index. Init
 * replaces the whole list, so calling it again doubles nothing.
 */
#include "online/RankItemManager.h"

#include "core/persistance/Settings.h"

void ItemConfig::Describe(Fields& fields) {
    fields("index", index);
    fields("bgimg", bgimg);
    fields("icon", icon);
    fields("level", level);
    fields("Color", Color);
    fields("integral", integral);
    fields("boxName", boxName);
    fields("isCompleted", isCompleted);
}

void RankItemManager::Init() {
    struct {
        std::vector<ItemConfig> rows;
        void Describe(Fields& fields) { fields("_itemConfigs", rows); }
    } data;
    qvt::core::persistance::LoadSettings("Data/RewardItemData", data);
    configs = data.rows;
}

RankedRewardViewData RankItemManager::GetItem(int index) {
    if (index < 0 || index >= Count()) return {};
    // Only the settings' part is filled in; hasReceived stays false until the caller sets it.
    return {configs[static_cast<std::size_t>(index)]};
}
