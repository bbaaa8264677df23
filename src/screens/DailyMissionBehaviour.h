#pragma once

#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"
#include "rewards/DailyMissionData.h"
#include "ui/UIButtonSimpleDelegate.h"

class IDailyMissionCallback {
public:
    virtual ~IDailyMissionCallback() = default;
    virtual void ClaimReward(int taskID, vec3 position) = 0;
    virtual void GotoFinishMission(const std::string& type) = 0;
};

// One mission in the list.
class DailyMissionBehaviour : public Component {
public:
    using ViewData = DailyMissionViewData;

    Ref<IDailyMissionCallback> Callback;

    void Render(const ViewData& state);
    static std::string FormattedPress(const ViewData& state);
    static Ref<Sprite> ShowSprite(const std::string& name);  // of a prize, or of where a mission is played

    void Describe(Fields& fields) override;

private:
    void Claim();
    void Go();

    Ref<Label> _title;
    Ref<Label> _count;
    Ref<Image> _missionSprite;
    Ref<SceneObject> _finish;
    std::vector<Ref<SceneObject>> _rewardItems;  // each with its picture and its amount
    std::vector<Ref<Image>> _rewardImages;
    std::vector<Ref<Label>> _rewardAmounts;
    Ref<Image> _fillImage;
    Ref<SceneObject> _fillObject;
    Ref<SceneObject> _receivePanel;
    Ref<UIButtonSimpleDelegate> _receiveButton;
    Ref<SceneObject> _gotoPanel;
    Ref<UIButtonSimpleDelegate> _gotoButton;
    int _taskId = 0;
    std::string _type;
};

// The list of missions. Those that can't be done any more leave no gap.
class DailyMissionTabBehaviour : public Component {
public:
    void RefreshAllScorll();  // the missions are others now
    void RefreshRows() { loopVerticalScrollRect->RefreshCells(); }
    int MissionAt(int index) const { return _shown.at(static_cast<std::size_t>(index)); }

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<RecyclingList> loopVerticalScrollRect;
    std::vector<int> _shown;
};

// The list calls it by the number of the row that its cell is to show.
class DailyMissionScrollIndexCallback : public Component, public IDailyMissionCallback {
public:
    void ScrollCellIndex(int index);
    void ClaimReward(int taskID, vec3 position) override;
    void GotoFinishMission(const std::string& type) override;  // to the place where it is played

    void Describe(Fields& fields) override;

private:
    Ref<DailyMissionBehaviour> _entryBehaviour;
};
