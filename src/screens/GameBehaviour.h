#pragma once

#include "engine/animation/Animator.h"
#include "race/IGameCallback.h"
#include "screens/RaceScreenBehaviour.h"

// The screen of a race that one rides alone. It goes on to the crash or the result.
class GameBehaviour : public RaceScreenBehaviour {
public:
    void OnCreate() override;
    void OnFocus(bool focused) override;

private:
    void FollowRace() override;
    static void ShowResult();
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
