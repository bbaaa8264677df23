/*
 * Fills the pictures and texts of an opened ranked chest from the tables of ranks and rewards.
 * RankChestView::Show dresses the chest for the key it is given, while RankPrizesView fills its
 * two lists on being enabled, for one fixed key.
 */
#include "screens/online/RankChestView.h"

#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/Localization.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "online/RankItemManager.h"
#include "online/RankRewardManager.h"

using namespace EngineUiExtensions;

template struct Registered<RankPrizesView>;
template struct Registered<RankChestView>;

void RankPrizesView::Describe(Fields& fields) {
    fields("Pictures", Pictures);
    fields("Amounts", Amounts);
}

// Types without a case of their own get the picture of the ticket.
static const char* PictureOf(RankRewardType type) {
    switch (type) {
        case RankRewardType::Coins: return "ui/prizes/coins";
        case RankRewardType::BikeRecord: return "ui/chests/parts";
        case RankRewardType::Shield: return "ui/prizes/shield";
        case RankRewardType::Nitro: return "ui/prizes/nitro";
        default: return "ui/prizes/ticket";
    }
}

void RankPrizesView::OnEnable() {
    constexpr int platinum = 4;
    const auto& rewards = RankRewardManager::RewardsOf(platinum);
    // The shortest of the three lists sets the end, so a reward without a picture or a label is
    // left out.
    for (std::size_t i = 0; i < std::min({rewards.size(), Pictures.size(), Amounts.size()}); ++i) {
        TrySetSprite(Pictures[i], Resources::Load<Sprite>(PictureOf(rewards[i].itemType)));
        TrySetText(Amounts[i], NumberExtensions::PrettyString(rewards[i].Amount));
    }
}

void RankChestView::Describe(Fields& fields) {
    fields("Closed", Closed);
    fields("Open", Open);
    fields("Title", Title);
    fields("Single", Single);
}

void RankChestView::Show(int key) {
    // Hidden for two prizes, and for none.
    TrySetActive(Single, RankRewardManager::RewardsOf(key).size() == 1);
    for (const ItemConfig& row : RankItemManager::configs) {
        // If no row fits, the chest keeps the pictures and the title it had.
        if (row.index != key || row.boxName.empty()) continue;
        std::string picture = "visuals/Sprites/RankReward/" + row.boxName;
        TrySetSprite(Closed, Resources::Load<Sprite>(picture));
        TrySetSprite(Open, Resources::Load<Sprite>(picture + "open"));
        TrySetText(Title, Translated(row.boxName));
    }
}
