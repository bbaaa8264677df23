#pragma once

#include "screens/online/VersusGameBehaviour.h"

enum class GameScreenType;
class UIButtonGameCommand;
class UIButtonSwitchScreen;

// The screen of a race for cups. The race clock ends it at the finish.
class MultiplayerGameBehaviour : public VersusGameBehaviour {
public:
    static GameScreenType GetCorrectFinishScreen();
    void SwitchToCorrectMPPostGameScreen();

private:
    void FollowRace() override;
};

// The screen after a crash in such a race.
class MultiplayerCrashBehaviour : public Component {
public:
    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<UIButtonSwitchScreen> switchScreenComponent;
    Ref<UIButtonGameCommand> gameCommandComponent;
};

// After a crash, puts back whoever goes on falling below the track.
class FallenRiderBehaviour : public Component {
public:
    void OnFrame() override;
};

// A mark for each restart that is left, and one for the ride itself. No template has it yet.
class MultiplayerLivesPanelBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override { ShowLives(); }
    void OnFrame() override { ShowLives(); }

private:
    void ShowLives() const;

    std::vector<Ref<SceneObject>> liveVisuals;
};

// What a race is about: cups and coins.
class MultiplayerDifficultyInfoPanelBehaviour : public Component {
public:
    void SetCups(int value) const { Show(cupText, value); }
    void SetCoins(int value) const { Show(coinText, value); }

    void OnCreate() override;

private:
    void Show(const Ref<Label>& text, int value) const;

    Ref<Label> cupText;
    Ref<Label> coinText;
    bool initialized = false;
};

// Marks the bubbles of an information panel. No template has it yet.
class MultiplayerInfoPanelBubblesBehaviour : public Component {};
