/*
 * Shows the time left, the progress of the day and the reward box above the list of missions. The
 * clock and the bar are renewed every frame; the change of day, the box and the rows about once a
 * second in real time. What has been done and taken is kept in DailyMissionData, and this screen
 * remembers only when it last looked and which day its list belongs to.
 */
#include "screens/DailyMission.h"

#include "core/ServerTime.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/Localization.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "rewards/DailyMissionData.h"
#include "rewards/Prizes.h"
#include "rewards/RollOverDay.h"
#include "screens/DailyMissionBehaviour.h"

using namespace EngineUiExtensions;

template struct Registered<DailyMission>;

void DailyMission::Describe(Fields& fields) {
    InfoTip::Describe(fields);
    fields("_timeSpan", _timeSpan);
    fields("_fillImage", _fillImage);
    fields("_fillHead", _fillHead);
    fields("_parts", _parts);
    fields("RewardBox", RewardBox);
    fields("RewardBoxOpen", RewardBoxOpen);
    fields("RewardEffect", RewardEffect);
    fields("_infoTitle", _infoTitle);
    fields("_description", _description);
    fields("ClaimButton", ClaimButton);
    fields("_claimPanel", _claimPanel);
    fields("tab", tab);
}

void DailyMission::OnCreate() {
    RewardBox->Clicked.Add(Action<>(this, &DailyMission::ClickRewardBox));
    ClaimButton->Clicked.Add(Action<>(this, &DailyMission::ClickClaimButton));
}

void DailyMission::OnEnable() {
    InfoTip::OnEnable();
    TrySetActive(_claimPanel, false);
    RollOver();
    ShowBox();
    ShowProgress();
}

void DailyMission::RollOver() {
    RollOverDay();
    // The home screen below may have noticed the new day first.
    DateTime end = DailyMissionData::Instance()._nextRefreshTime;
    // The new end is stored and compared in one go, so the list is rebuilt once for each new day,
    // and also the first time, when _endOfDay is still unset.
    if (std::exchange(_endOfDay, end) != end) tab->RefreshAllScorll();
}

void DailyMission::ShowBox() const {
    DailyMissionData& missions = DailyMissionData::Instance();
    TrySetSceneObjectActive(RewardBox, !missions.getDailyReward);
    // Locked shows the closed box, unlocked adds the effect, and taken leaves only the open box.
    TrySetActive(RewardEffect, !missions.getDailyReward && missions.DailyRewardUnLocked());
    TrySetActive(RewardBoxOpen, missions.getDailyReward);
}

void DailyMission::ShowProgress() const {
    constexpr float Length = 550;
    const DailyMissionData& missions = DailyMissionData::Instance();
    // At least 1, so that the share below never divides by zero.
    int needed = std::max(missions.NeededCount(), 1);
    float share =
        std::min(static_cast<float>(missions.currentFinishCount) / static_cast<float>(needed), 1.0f);
    _fillImage->FillAmount = share;
    // The bar is centred on 0 and runs from -275 to 275: a share of 0.4 puts the head at 220 - 275
    // = -55.
    _fillHead->Position = {share * Length - Length / 2, 0};
    // Shows as many parts as missions are needed, from the end: with seven parts and 5 needed,
    // those from index 2 to 6.
    for (std::size_t i = 0; i < _parts.size(); ++i)
        TrySetActive(_parts[i], i + static_cast<std::size_t>(needed) >= _parts.size());
}

void DailyMission::OnFrame() {
    using namespace qvt::core::extensions;
    TimeSpan left = DailyMissionData::Instance()._nextRefreshTime - ServerTime::Now();
    TrySetText(_timeSpan, DateTimeExtensions::ToShortTimeString(DateTimeExtensions::ZeroOrMore(left)));
    ShowProgress();
    if (Time::RealNow - offset < 1) return;
    offset = Time::RealNow;
    RollOver();
    ShowBox();
    tab->RefreshRows();  // the wheel may have been spun meanwhile, over this screen
}

// --- The box ---

void DailyMission::ClickRewardBox() {
    DailyMissionData& missions = DailyMissionData::Instance();
    if (!missions.DailyRewardUnLocked()) {
        TrySetText(_infoTitle, Translated("Locked"));
        TrySetText(_description, Translated("DailyMissionRewardUnlock"));
        return PressedInfo();
    }
    // If the box doesn't open, neither the picture nor the claim panel changes.
    if (!missions.OpenBox()) return;
    ShowBox();
    TrySetActive(_claimPanel, true);
}

void DailyMission::ClickClaimButton() {
    TrySetActive(_claimPanel, false);
    Prizes::Show({}, {{UIAnimationType::FreeTickets, DailyMissionData::TicketsInBox}});
}
