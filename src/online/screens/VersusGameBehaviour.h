#pragma once

#include "bike/TrickNotification.h"
#include "engine/ui/Graphic.h"

class CoinCollectAnimationBehavior;
class TrickAnimationManager;

// The screen of a running race against another rider: it tells what the bike does, and counts coins. Where a
// crash or the finish leads to is up to the kind of race.
class VersusGameBehaviour : public Component, public ITrickNotificationPlayer {
public:
    // The bike calls a turn with its nose up a front flip; here it gets its real name.
    void SetFrontFlips(int flips) override { _backFlips = flips; }
    void SetBackFlips(int flips) override { _frontFlips = flips; }
    void ShowLandingNotification(float angleDelta) override;
    void Reset();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

protected:
    virtual void FollowRace() = 0;  // each frame, while there is a player
    bool HasWaited(float seconds);  // since the race was decided; asked each frame

    Ref<SceneObject> skipButton;

private:
    void TakePanels();
    void AwardFlips();
    void ShowCoins();
    void ShowButtons() const;

    Ref<TrickAnimationManager> TrickNotificationHolder;
    Ref<CoinCollectAnimationBehavior> coinCollectAnimator;
    Ref<SceneObject> canvasDynamicTr;
    Ref<SceneObject> timeDisplayTr;  // lies on the canvas above
    Ref<SceneObject> racemeterTr;
    Ref<SceneObject> coinDisplayTr;
    Ref<SceneObject> pauseButton;
    Ref<SceneObject> restartButton;
    int _frontFlips = 0;
    int _backFlips = 0;
    int _coins = -1;  // as they are shown
    int frame = 0;    // since the last reset; nothing happens in the first three
    float secondsSinceFinish = 0;
};
