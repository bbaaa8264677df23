#pragma once

#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "online/LeaderboardList.h"

// The list of riders of a leaderboard.
class LeaderboardTabBehaviour : public Component {
public:
    void ShowGlobal() { Show(LeaderboardTypes::GLOBAL); }
    void ShowLocal() { Show(LeaderboardTypes::LOCAL); }
    void Show(LeaderboardTypes type);
    void Clear();

    void Describe(Fields& fields) override;

private:
    Ref<RecyclingList> loopVerticalScrollRect;
};

// The leaderboards: for cups or ranked points, of all time or of the week, of friends or of the whole world.
class MultiplayerLeaderboardsBehaviour : public Component {
public:
    std::array<std::string, 2> leaderboard{"leaderboard", ""};  // what counts, and since when
    bool firstOpen = true;                                      // it is opening, and asks only once
    Ref<LeaderboardTabBehaviour> Leaderboard;

    void ToggleMultiplayer(bool isOn);
    void ToggleIntegral(bool isOn);
    void ToggleGeneral(bool isOn);
    void ToggleWeekly(bool isOn);
    void ToggleLocal(bool isOn);
    void ToggleGlobal(bool isOn);
    static std::string ShowRankInterval(int rank);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    void AskAgain();
    void Ask(LeaderboardTypes type);
    void ShowLocalReply() { ShowReply(LeaderboardTypes::LOCAL); }
    void ShowGlobalReply() { ShowReply(LeaderboardTypes::GLOBAL); }
    void ShowReply(LeaderboardTypes type);
    void ShowYou(LeaderboardTypes type);
    void ShowCountdown() const;
    void NamePeriods(bool isRanked) const;
    bool IsWanted(const LeaderboardRecordList& board) const;

    Ref<Toggle> _globalToggle;
    Ref<Toggle> _localToggle;
    Ref<Toggle> _mulitiplayerToggle;
    Ref<Toggle> _integralToggle;
    Ref<Toggle> _generalToggle;
    Ref<Toggle> _weeklyToggle;
    Ref<Image> _leagueIcon;
    Ref<Image> _leagueNumber;
    Ref<Label> _countdownText;
    std::vector<Ref<Label>> _seasonText;  // on both faces of the toggles for a period: these for ranked races
    std::vector<Ref<Label>> _honorText;
    std::vector<Ref<Label>> _weeklyText;  // and these for multiplayer
    std::vector<Ref<Label>> _generalText;

    Ref<SceneObject> _yourPosition;
    Ref<Label> _yourRank;
    Ref<Label> _yourName;
    Ref<Label> _yourCups;
    Ref<Image> _yourCupsImg;
    Ref<Image> _yourIntegralImg;
    bool _isOutdated = false;  // the list came too soon after another one, and still shows that
};
