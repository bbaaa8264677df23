#pragma once

#include "garage/BoosterButtonBehaviour.h"
#include "screens/RecommendedBikeBehaviour.h"
#include "ui/UIButtonSimpleDelegate.h"
#include "ui/UIDelegates.h"

// The moment before the ride: the player picks boosters, and a tap lets the bike go. Against other riders it
// goes by itself after a countdown.
class PreGameBehaviour : public Component {
public:
    static void ReleaseBike();  // lets it go
    void BackgroundPressed();
    void PlayPressed();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;
    void OnBeforeDraw() override;

private:
    void CheckReset();  // once for each showing, when the race is ready
    void FindPictures();
    void SetCoinText();
    void StepCountdown();
    void ActivateBoosters() const;

    Ref<UIButtonSimpleDelegate> _playButton;
    Ref<UIButtonPressDelegate> _regularButton;  // all of the screen
    Ref<Label> _levelName;
    std::vector<Ref<BoosterButtonBehaviour>> _boosterButtons;
    Ref<SceneObject> _gameContainer;   // after a start from the line
    Ref<SceneObject> _regularPreGame;  // after a restart from a checkpoint
    Ref<Label> _coinText;
    Ref<SceneObject> _checkpointBoosterPanel;
    Ref<RecommendedBikeBehaviour> _gameRecommended;
    Ref<RecommendedBikeBehaviour> _regularRecommended;
    Ref<Label> _countdownText;
    Ref<SceneObject> _countdownBlocker;
    Ref<SceneObject> _generic;  // shown when nothing counts down
    bool _checkOnce = false;
    bool _countdown = false;
    float _countdownTime = 0;
    std::vector<Ref<Texture>> _unseen;  // what the race will show, until it has been sent
};

// How far a level has been loaded.
class PreGameLoadingBehaviour : public Component {
public:
    static inline bool MultiplayerReady = false;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void ShowLocation() const;

    Ref<Label> progressText;
    Ref<Image> progressBar;
    Ref<Image> rider;     // rides on the bar
    Ref<Image> backdrop;  // the level's location
};

// A pause before the ride.
class PreGamePauseBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    void OnHomePressed();
    void OnLevelPressed();
    void OnRetryPressed();
    void OnResumePressed();

    Ref<Button> _retry;
    Ref<Button> _levels;
    Ref<Button> _home;
    Ref<Button> _resume;
};
