#pragma once

#include "engine/ui/Button.h"
#include "screens/MultiplayerResultViews.h"
#include "screens/online/VersusInfoPanel.h"
#include "ui/GameScreenType.h"

class BikeStateData;

// The result of a race against another rider, and the ways on from there: what both modes have in common. A
// race is paid and reported once, whatever is pressed there, and however often.
class VersusPostGame : public Component {
public:
    static constexpr int Won = 1, Draw = 0, Lost = -1;
    // Of times in seconds; a rider who never arrived has none, or less.
    static int OutcomeOf(double player, double opponent);

    void ConfirmGame();  // pays the race
    void PostGame();     // reports it to the game server
    virtual void GoHome() = 0;
    virtual void GoGarage() = 0;
    virtual void SendButton() = 0;  // the next race

    int Outcome = 999;  // not known yet
    double opponentTime = 13;
    double playerTime = 13;

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;
    void OnFocus(bool focused) override;
    void OnDisable() override;

protected:
    virtual void Pay() = 0;
    virtual void Report() = 0;
    virtual void RaceOpponent() = 0;  // who was found

    bool ShowResult();  // false if it was shown before
    void ShowUpgrade(bool shows);
    static bool IsRideForOthers();  // nobody races against one that has stood still in a pause
    static std::string TimeForServer();
    static int TrackNumber(const std::string& ending);  // of the selected level, whose name ends so

    bool BeginReport() { return !std::exchange(_isReported, true); }
    bool BeginLeaving() { return !std::exchange(_isLeaving, true); }
    void FindOpponent();
    // To another screen, where an advertisement may come first. Whoever upgrades his bike leaves the race
    // standing behind it.
    static void EndRace(GameScreenType next);
    static void GoUpgrading(GameScreenType next);

    bool _dnf = false;  // the player never arrived

private:
    void ShowTimes();
    std::string PlayerTimeText() const;
    std::string OpponentTimeText() const;
    bool HasGhostArrived() const;
    void OnOpponent(bool found);
    void ShowWaiting(bool isWaiting);
    void CountWaiting();
    void GoToNextLevel();

    Ref<VersusInfoPanel> _playerInfo;
    Ref<VersusInfoPanel> _opponentInfo;
    Ref<PostMultiplayerTimeView> TimeTricks;
    Ref<SceneObject> _mpWaitButton;
    Ref<SceneObject> _raceButton;
    Ref<Button> _homeButton;
    Ref<Button> _upgradeButton;
    Ref<SceneObject> _dnfInfo;
    Ref<Label> timeText;

    Ref<BikeStateData> _race;  // that is shown
    bool _isPaid = true;
    bool _isReported = true;
    bool _isLeaving = false;
    bool _ghostFinished = false;  // his time may be shown

    bool startMatchTime = false;
    int matchTime = 0;  // whole seconds of waiting
    float offset = 0;   // when the last one was counted
};
