#pragma once

#include "engine/base/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

class CoinDisplayBehaviour;
class RankRewardTabBehaviour;

// The lobby of ranked races: the player's rank, and the chests of the season. Here the new season begins, as
// soon as he sees that the old one is over.
class RankRewardBehaviour : public Component {
public:
    DateTime Endtime;  // of the season; none while it isn't known
    Ref<RankRewardTabBehaviour> rankRewardTab;

    void RefreshTime(DateTime endtime, bool hasRefresh);
    void UpdateImage();
    static std::string GetCountDownTime(TimeSpan span);  // 2 05:03:09
    void GoHome();
    void GoToGarage();
    void PopupReward(int index);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void BeginSeason(DateTime begin);
    void AskForEnd();
    void TakeEnd();
    void ShowRank() const;
    void ShowSeason() const;
    void ShowCountdown() const;
    void CloseWithParts();
    void CountCoins();
    void HideCoins();
    void ShowCoins(bool shows) const;

    Ref<Image> _player;
    Ref<Image> _cups;  // his badge
    Ref<Label> _score;
    Ref<Label> _time;
    Ref<Label> _season;
    Ref<Label> _level;
    Ref<SceneObject> _rewardPanel;
    Ref<CoinDisplayBehaviour> _coins;  // shown while a chest is opened
    Ref<SceneObject> _clock;
    Ref<Button> _startBtn;
    Ref<Button> _backBtn;
    bool _showsParts = false;
};

// The list of the chests.
class RankRewardTabBehaviour : public Component {
public:
    void ReRender();

    void Describe(Fields& fields) override;
    void OnEnable() override { ReRender(); }

private:
    Ref<RecyclingList> loopVerticalScrollRect;
};
