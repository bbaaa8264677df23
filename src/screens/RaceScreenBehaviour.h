#pragma once

#include "bike/TrickNotification.h"
#include "engine/ui/Graphic.h"

class CoinCollectAnimationBehavior;
class TrickAnimationManager;

// What all screens of a running race share: they tell what the bike does, count its coins, and end a pause.
// Where a crash or the finish leads to is up to the kind of race.
class RaceScreenBehaviour : public Component, public ITrickNotificationPlayer {
public:
    // The bike calls a turn with its nose up a front flip; here it gets its real name.
    void SetFrontFlips(int flips) override { _backFlips = flips; }
    void SetBackFlips(int flips) override { _frontFlips = flips; }
    void ShowLandingNotification(float angleDelta) override;
    virtual void Reset();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

protected:
    // Makes a panel come and go with this screen, under a name with the ending of this kind of race.
    void TakePanel(const Ref<SceneObject>& panel, const std::string& ending);
    // The same for those that stay in view when another screen comes: they move to a canvas of their own. What
    // an earlier screen has left there goes.
    void TakeToCanvas(const std::vector<Ref<SceneObject>>& panels, const std::string& ending);
    virtual void CountFlips(int) {}
    virtual void FollowRace() = 0;  // each frame, while there is a player
    bool HasWaited(float seconds);  // since the race was decided; asked each frame

    Ref<SceneObject> timeDisplay;
    Ref<SceneObject> coinDisplay;
    Ref<SceneObject> pauseButton;

private:
    void ShowPanels(bool shows) const;
    void ShowButtons() const;
    void ShowCoins();
    void AwardFlips();

    Ref<TrickAnimationManager> TrickNotificationHolder;
    Ref<CoinCollectAnimationBehavior> coinCollectAnimator;
    Ref<SceneObject> restartButton;
    std::vector<Ref<SceneObject>> _panels;
    int _frontFlips = 0;
    int _backFlips = 0;
    int coins = -1;  // as they are shown
    int frame = 0;   // since the last reset; nothing happens in the first three
    float secondsSinceFinish = 0;
};
