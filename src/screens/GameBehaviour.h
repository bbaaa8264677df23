#pragma once

#include "bike/TrickNotification.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Graphic.h"
#include "race/IGameCallback.h"

class CoinCollectAnimationBehavior;
class TrickAnimationManager;

// The screen of a running race. It tells what the bike does, counts coins, and goes on to the crash or the
// result.
class GameBehaviour : public Component, public ITrickNotificationPlayer {
public:
    // The bike calls a turn with its nose up a front flip; here it gets its real name.
    void SetFrontFlips(int flips) override { _backFlips = flips; }
    void SetBackFlips(int flips) override { _frontFlips = flips; }
    void ShowLandingNotification(float angleDelta) override;

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnFocus(bool focused) override;
    void OnDisable() override;

private:
    void TakePanels();
    void ShowPanels(bool shows) const;
    void ShowButtons() const;
    void ShowCoins();
    void AwardFlips();
    void FollowRace();
    void ShowResult();

    Ref<TrickAnimationManager> TrickNotificationHolder;
    Ref<CoinCollectAnimationBehavior> coinCollectAnimator;
    Ref<SceneObject> coinDisplayPanel;  // these two lie on a canvas that all race screens share
    Ref<SceneObject> timeDisplayPanel;
    Ref<Label> coinText;
    Ref<SceneObject> pauseButton;
    Ref<SceneObject> restartButton;
    float secondsSinceFinish = 0;
    int coins = -1;
    int _frontFlips = 0;
    int _backFlips = 0;
    int frame = 0;  // since it was shown; nothing happens in the first three
};

// Announces checkpoints and the finish.
class GameAnnouncmentNotificationsBehaviour : public Component, public IGameCallback {
public:
    void CheckpointReached(int current, int total) override;
    void JustFinished() override;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Announce(const Ref<Label>& text, const Ref<Label>& other, const std::string& line,
                  const std::string& trigger);

    Ref<Label> _checkPoint;
    Ref<Label> _finish;
    Ref<SceneObject> _container;
    Ref<SceneObject> _particles;
    Ref<Animator> _animator;
};

// The race's coin counter blinks when a coin arrives.
class LevelCoinPanelBehavior : public Component {
public:
    void Blink() { SetBlinking(true); }

    void Describe(Fields& fields) override;

private:
    void CoinBlinkFinished() { SetBlinking(false); }
    void SetBlinking(bool isBlinking);
};
