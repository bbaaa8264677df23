/*
 * Draws the missions as rows of a recycling list and carries out what their buttons ask for. The
 * tab keeps the numbers of the missions on show; the list hands a cell its row, the tab turns that
 * into a mission, and the cell renders its data. Presses go from the row through its Callback to
 * the component on the cell, which collects the reward or opens the place to play. The badge
 * stands apart and reads its count from DailyMissionData.
 */
#include "screens/DailyMissionBehaviour.h"

#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/GameSettings.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "screens/home/RacesAgainstOthers.h"
#include "ui/AlertManager.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

template struct Registered<DailyMissionBehaviour>;
template struct Registered<DailyMissionTabBehaviour>;
template struct Registered<DailyMissionScrollIndexCallback>;

// --- A row ---

void DailyMissionBehaviour::Describe(Fields& fields) {
    fields("_title", _title);
    fields("_count", _count);
    fields("_missionSprite", _missionSprite);
    fields("_finish", _finish);
    fields("_rewardItems", _rewardItems);
    fields("_rewardImages", _rewardImages);
    fields("_rewardAmounts", _rewardAmounts);
    fields("_fillImage", _fillImage);
    fields("_fillObject", _fillObject);
    fields("_receivePanel", _receivePanel);
    fields("_receiveButton", _receiveButton);
    fields("_gotoPanel", _gotoPanel);
    fields("_gotoButton", _gotoButton);
}

void DailyMissionBehaviour::Render(const ViewData& state) {
    // Kept for the buttons, which are pressed long after this call. As cells are used again for
    // other missions, each part has to be set on every call, also when it is to be hidden.
    _taskId = state.TaskID;
    _type = state.Type;
    bool isReached = state.Collected >= state.NeedToCollect;
    bool isTaken = DailyMissionData::Instance().IsTaken(state.TaskKey);
    TrySetText(_title, state.Title);
    TrySetSprite(_missionSprite, ShowSprite(state.Type));
    TrySetText(_count, FormattedPress(state));
    TrySetActive(_finish, isTaken);
    TrySetActive(_fillObject, !isReached);
    // NeedToCollect must be above 0. 30 of 120 fills a quarter; more than needed would exceed 1,
    // but then _fillObject is already hidden.
    _fillImage->FillAmount = static_cast<float>(state.Collected) / static_cast<float>(state.NeedToCollect);
    for (std::size_t i = 0; i < _rewardItems.size(); ++i) {
        // An item needs both a type and an amount: two types with one amount show one item. The
        // lists of pictures and amounts must reach as far as the items in use, or at() throws.
        bool isUsed = i < state.AwardType.size() && i < state.AwardCount.size();
        TrySetActive(_rewardItems[i], isUsed);
        if (!isUsed) continue;
        TrySetText(_rewardAmounts.at(i), ToText(state.AwardCount[i]));
        TrySetSprite(_rewardImages.at(i), ShowSprite(state.AwardType[i]));
    }
    // An open mission offers the way to it, a reached one its reward, and a reached one that has
    // been taken neither.
    TrySetActive(_receivePanel, isReached && !isTaken);
    TrySetActive(_gotoPanel, !isReached);
    // Assigned, not added, so rendering the row again doesn't make one press count twice.
    _receiveButton->buttonDelegate = Action<>(this, &DailyMissionBehaviour::Claim);
    _gotoButton->buttonDelegate = Action<>(this, &DailyMissionBehaviour::Go);
}

void DailyMissionBehaviour::Claim() {
    if (Callback) Callback->ClaimReward(_taskId, _receivePanel->Position());
}

void DailyMissionBehaviour::Go() {
    if (Callback) Callback->GotoFinishMission(_type);
}

std::string DailyMissionBehaviour::FormattedPress(const ViewData& state) {
    return NumberExtensions::PrettyString(state.Collected) + " / " +
           NumberExtensions::PrettyString(state.NeedToCollect);
}

Ref<Sprite> DailyMissionBehaviour::ShowSprite(const std::string& name) {
    const DailyMissionSprite& sprites = GameSettings::Instance().DailyMissionSprite;
    const std::pair<const char*, const Ref<Sprite>&> known[] = {
        {MissionSpriteType::Coins, sprites.CoinSprite},
        {MissionSpriteType::Shield, sprites.ShieldSprite},
        {MissionSpriteType::Nitro, sprites.NitroSprite},
        {MissionSpriteType::Ticket, sprites.PrimaryTicketSprite},
        {MissionSpriteType::SinglePlayer, sprites.SinglePlayerSprite},
        {MissionSpriteType::MultiPlayer, sprites.MultiPlayerSprite},
        {MissionSpriteType::RankPlayer, sprites.RankPlayerSprite},
        {MissionSpriteType::FreeSpin, sprites.FreeSpinSprite}};
    for (const auto& [key, sprite] : known)
        if (name == key) return sprite;
    // A name that isn't listed gets this picture too, so a new type needs its own entry above.
    return sprites.ReviveSprite;
}

// --- The list ---

void DailyMissionTabBehaviour::Describe(Fields& fields) {
    fields("loopVerticalScrollRect", loopVerticalScrollRect);
}

void DailyMissionTabBehaviour::OnEnable() {
    // Until startup is done the list is left alone; a later enabling or RefreshAllScorll fills it.
    if (StartupState::Initialized) RefreshAllScorll();
}

void DailyMissionTabBehaviour::RefreshAllScorll() {
    loopVerticalScrollRect->ClearCells();
    // Must come before the refill, since the cells ask MissionAt for their mission and at() throws
    // for a row beyond the list.
    _shown = DailyMissionData::Instance().ShownMissions();
    loopVerticalScrollRect->RefillCellsWithStartIndexAndItemCount(0, static_cast<int>(_shown.size()));
}

void DailyMissionScrollIndexCallback::Describe(Fields& fields) {
    fields("_entryBehaviour", _entryBehaviour);
    fields.Operation("ScrollCellIndex", this, &DailyMissionScrollIndexCallback::ScrollCellIndex);
}

void DailyMissionScrollIndexCallback::ScrollCellIndex(int index) {
    _entryBehaviour->Callback = this;
    // The row isn't the mission: if 0, 2 and 5 are on show, row 1 is mission 2.
    int mission = GetInParents<DailyMissionTabBehaviour>()->MissionAt(index);
    _entryBehaviour->Render(DailyMissionData::Instance().GetView(mission));
}

void DailyMissionScrollIndexCallback::ClaimReward(int taskID, vec3 position) {
    DailyMissionData::Instance().CollectReward(taskID, position);
    // Rendered after collecting, so the row can swap its claim button for the finished mark. The
    // other rows and their order stay as they are.
    _entryBehaviour->Render(DailyMissionData::Instance().GetView(taskID));
}

// --- The way to a mission ---

void DailyMissionScrollIndexCallback::GotoFinishMission(const std::string& type) {
    if (!DailyMissionData::IsOpen(type))
        return AlertManager::Instance().Call(Translated("UI:DailyMissionLocked"), AlertType::Error);
    if (type == MissionSpriteType::SinglePlayer) {
        UIManager::SwitchScreen(GameScreenType::ChapterSelect);
    } else if (type == MissionSpriteType::MultiPlayer) {
        // If the way to multiplayer is refused, the mission screen stays open. The ranked branch
        // has no such answer to wait for.
        if (!RacesAgainstOthers::GoToMultiplayer()) return;
    } else if (type == MissionSpriteType::RankPlayer) {
        RacesAgainstOthers::GoToRanked();
    } else if (type == MissionSpriteType::FreeSpin) {
        UIManager::ToggleScreen(GameScreenType::PopupNewSpinWheel);
    } else {
        // Types without a place of their own leave the player where he is.
        return;
    }
    // Reached only when one of the branches has led somewhere, so the missions close after their
    // successor was asked for.
    UIManager::ToggleScreen(GameScreenType::Mission, false);
}

// --- The badge ---

// Counts the missions that can be collected.
class DailyMissionBubble : public Component {
public:
    void Check() const {
        int count = DailyMissionData::Instance().missionBubbleCount;
        if (count > 0) TrySetText(_number, ToText(count));
        TrySetSceneObjectActive(_number, count > 0);
        TrySetActive(_bubble, count > 0);
    }
    void Describe(Fields& fields) override {
        fields("_number", _number);
        fields("_bubble", _bubble);
    }
    void OnEnable() override { Check(); }
    void OnFrame() override {
        // Looks about once a second in real time. OnEnable checks at once, so a badge that appears
        // doesn't wait for this.
        if (Time::RealNow - offset < 1) return;
        offset = Time::RealNow;
        Check();
    }

private:
    Ref<Label> _number;
    Ref<SceneObject> _bubble;
    double offset = 0;  // when it looked last
};

template struct Registered<DailyMissionBubble>;
