/*
 * Draws one achievement in a scrolling list and passes on the claim of its reward. The list hands
 * a cell its row number, and the cell fetches the view of that row from AchievementData, makes
 * itself the callback and renders. A press on the button runs back through Collect and ClaimReward
 * to AchievementData::CollectReward. While it is enabled the cell also listens to the data, and
 * draws itself anew when the counter of its own row changes.
 */
#include "rewards/AchievementBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/GameSettings.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "ui/lists/ScrollWidgets.h"

using namespace EngineUiExtensions;

template struct Registered<AchievementBehaviour>;
template struct Registered<AchievementsScrollIndexCallback>;

void AchievementBehaviour::Describe(Fields& fields) {
    fields("_title", _title);
    fields("_subTitle", _subTitle);
    fields("_count", _count);
    fields("_rewardTitle", _rewardTitle);
    fields("_fillImage", _fillImage);
    fields("_fillObject", _fillObject);
    fields("_stages1", _stages1);
    fields("_stages3", _stages3);
    fields("_stages5", _stages5);
    fields("_stagePanel1", _stagePanel1);
    fields("_stagePanel3", _stagePanel3);
    fields("_stagePanel5", _stagePanel5);
    fields("_rewardsPanel", _rewardsPanel);
    fields("_rewardItems", _rewardItems);
    fields("_rewardImages", _rewardImages);
    fields("_rewardAmounts", _rewardAmounts);
    fields("_collectButton", _collectButton);
    fields("_collectPanel", _collectPanel);
    fields("_done", _done);
}

// Switches marks off as well as on, since a cell may have shown another row before: a count of 2
// with three marks gives on, on, off. A count above the number of marks lights them all.
static void SetStage(const std::vector<Ref<SceneObject>>& marks, int count) {
    for (std::size_t i = 0; i < marks.size(); ++i) TrySetActive(marks[i], static_cast<int>(i) < count);
}

void AchievementBehaviour::Render(const ViewData& state) {
    _type = state.Type;
    TrySetText(_title, state.Title);
    TrySetText(_subTitle, state.SubTitle);
    // No further goal means that all of them are done.
    bool achieved = !state.TargetStage;
    // Called for unfinished achievements too, because it also takes back the finished look that
    // the cell may have from an earlier row. It must come before the lines below, which correct
    // the stars, the fill and the collect panel.
    AllAchieved(achieved, state);
    if (achieved) return;
    bool isReached = state.Collected >= static_cast<double>(state.NeedToCollect);
    TrySetText(_count, FormattedProgress(state));
    TrySetActive(_fillObject, !isReached);
    // Both are cast before dividing, so 3 of 4 gives 0.75. Past the goal the value exceeds 1, but
    // the fill object is hidden then.
    _fillImage->FillAmount = static_cast<float>(state.Collected) / static_cast<float>(state.NeedToCollect);
    // A goal that is reached but not yet claimed already has its star: the bool adds one, so Stage
    // 1 lights two. All three lists are set, as the panels were chosen in AllAchieved.
    for (const auto* marks : {&_stages1, &_stages3, &_stages5}) SetStage(*marks, state.Stage + isReached);
    ShowRewards(*state.TargetStage);
    TrySetActive(_collectPanel, isReached);
    _collectButton->buttonDelegate = Action<>(this, &AchievementBehaviour::Collect);
}

void AchievementBehaviour::AllAchieved(bool achieved, const ViewData& state) const {
    constexpr int All = 100;
    SetStarPanelsActive(state.Stage, state.MaxStage);
    // The count just has to be no smaller than the longest list. For an unfinished achievement
    // Render sets the stars again right after.
    for (const auto* marks : {&_stages1, &_stages3, &_stages5}) SetStage(*marks, All);
    for (const auto& object : {_fillObject, _collectPanel, _rewardTitle, _rewardsPanel})
        TrySetActive(object, !achieved);
    TrySetActive(_done, achieved);
}

// One with five goals looks as if it had three, until two of them are reached.
void AchievementBehaviour::SetStarPanelsActive(int cur, int max) const {
    // Just one of the panels is on for any values: max 1 takes the first, max 5 with cur 1 the
    // second, and max 5 with cur 2 the third.
    bool hasFive = max >= 4 && cur >= 2;
    TrySetActive(_stagePanel1, max < 2);
    TrySetActive(_stagePanel3, max >= 2 && !hasFive);
    TrySetActive(_stagePanel5, hasFive);
}

// Slot i takes its object, amount and picture from three lists by the same index. The amount and
// picture lists must reach as far as the rewards shown, or at() throws; rewards beyond the last
// slot aren't shown.
void AchievementBehaviour::ShowRewards(const AchievementStage& stage) const {
    std::vector<AchievementStage::Reward> rewards = stage.AsIterable();
    for (std::size_t i = 0; i < _rewardItems.size(); ++i) {
        TrySetActive(_rewardItems[i], i < rewards.size());
        // Goes on instead of stopping, so that the spare slots after the last reward are hidden
        // too.
        if (i >= rewards.size()) continue;
        TrySetText(_rewardAmounts.at(i), ToText(rewards[i].Amount) + "x");
        TrySetSprite(_rewardImages.at(i), RewardSprite(rewards[i].Type));
    }
}

void AchievementBehaviour::Collect() {
    // The type is the one from the last Render, so a reused cell claims for the row it shows now.
    if (Callback) Callback->ClaimReward(_type, _rewardTitle->Position());
}

std::string AchievementBehaviour::FormattedProgress(const ViewData& state) {
    // Minutes keep two decimals, since they grow by fractions; the other counts are rounded to
    // whole numbers.
    std::string collected =
        state.Type == AchievementType::FliedMinutes
            ? ToFixed(state.Collected, 2)
            : NumberExtensions::PrettyString(static_cast<long long>(RoundEven(state.Collected)));
    return collected + " / " + NumberExtensions::PrettyString(state.NeedToCollect);
}

Ref<Sprite> AchievementBehaviour::RewardSprite(AchievementStage::RewardType type) {
    const AchievementVisuals& visuals = GameSettings::Instance().AchievementVisuals;
    switch (type) {
        case AchievementStage::RewardType::Coins: return visuals.CoinSprite;
        case AchievementStage::RewardType::Shields: return visuals.ShieldSprite;
        case AchievementStage::RewardType::Revives: return visuals.ReviveSprite;
        // Any kind not named above gets the nitro picture.
        default: return visuals.NitroSprite;
    }
}

// --- The cell of the list ---

void AchievementsScrollIndexCallback::Describe(Fields& fields) {
    fields("_entryBehaviour", _entryBehaviour);
    fields.Operation("ScrollCellIndex", this, &AchievementsScrollIndexCallback::ScrollCellIndex);
    fields.Operation("OnClaimClicked", this, &AchievementsScrollIndexCallback::OnClaimClicked);
}

// Paired with OnDisable: a cell left in the listeners would still be told, and would redraw, while
// switched off.
void AchievementsScrollIndexCallback::OnEnable() { AchievementData::Instance().AddListener(this); }
void AchievementsScrollIndexCallback::OnDisable() { AchievementData::Instance().RemoveListener(this); }

void AchievementsScrollIndexCallback::ScrollCellIndex(int idx) {
    _index = idx;
    // Set at each call and before Render, so that a press on the button always finds someone to
    // take the claim.
    _entryBehaviour->Callback = this;
    _entryBehaviour->Render(AchievementData::Instance().GetView(idx));
}

void AchievementsScrollIndexCallback::Incremented(AchievementType type) {
    // A cell that hasn't been given a row has index -1 and must not ask for a view.
    if (_index >= 0 && AchievementData::Instance().IndexOfType(type) == _index) ScrollCellIndex(_index);
}

void AchievementsScrollIndexCallback::ClaimReward(AchievementType type, vec3 position) {
    // Nothing is redrawn here, because CollectReward tells the listeners once the claim is
    // counted.
    AchievementData::Instance().CollectReward(type, position);
}

void AchievementsScrollIndexCallback::OnClaimClicked() {
    // The hint is looked for in the whole scene and may be absent; its entire object is switched
    // off.
    if (auto hint = Scene::FindComponent<StickToScrollViewBehaviour>()) hint->Object().SetActive(false);
}
