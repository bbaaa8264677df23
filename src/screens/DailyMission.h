#pragma once

#include "engine/base/DateTime.h"
#include "ui/InfoTip.h"

class DailyMissionTabBehaviour;

// The head of the mission screen: the time that is left, how far the day has come, and the box for all
// missions, whose tip says how to open it.
class DailyMission : public InfoTip {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void RollOver();
    void ShowBox() const;
    void ShowProgress() const;
    void ClickRewardBox();
    void ClickClaimButton();

    Ref<Label> _timeSpan;
    Ref<Image> _fillImage;
    Ref<RectTransform> _fillHead;
    std::vector<Ref<SceneObject>> _parts;  // the seven parts of the bar
    Ref<Button> RewardBox;
    Ref<SceneObject> RewardBoxOpen;
    Ref<SceneObject> RewardEffect;
    Ref<Label> _infoTitle;
    Ref<Label> _description;
    Ref<Button> ClaimButton;
    Ref<SceneObject> _claimPanel;
    Ref<DailyMissionTabBehaviour> tab;
    double offset = 0;   // when the day was looked at last
    DateTime _endOfDay;  // of the missions that are listed
};
