#pragma once

#include "engine/base/DateTime.h"
#include "engine/ui/Button.h"

class DailyMissionTabBehaviour;

// The head of the mission screen: the time that is left, how far the day has come, and the box for all
// missions.
class DailyMission : public Component {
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
    void PressedInfo();
    void ScaleInfo(float scale) const;
    void ClickClaimButton();

    Ref<Label> _timeSpan;
    Ref<Image> _fillImage;
    Ref<RectTransform> _fillHead;
    std::vector<Ref<SceneObject>> _parts;  // the seven parts of the bar
    Ref<Button> RewardBox;
    Ref<SceneObject> RewardBoxOpen;
    Ref<SceneObject> RewardEffect;
    float _secondsUntilClose = 2;
    Ref<Label> _infoTitle;
    Ref<Label> _description;
    Ref<SceneObject> _info;
    Ref<Button> ClaimButton;
    Ref<SceneObject> _claimPanel;
    Ref<DailyMissionTabBehaviour> tab;
    bool _closed = true;  // the note is
    float _timer = 0;
    double offset = 0;  // when the day was looked at last
    DateTime _endOfDay;  // of the missions that are listed
};
