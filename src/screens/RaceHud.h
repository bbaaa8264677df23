#pragma once

#include "engine/ui/Graphic.h"

class BikeControl;
class UIButtonGameCommand;
class UIButtonSwitchScreen;

// What the race screens show of the boosters, the breath and the crash.

// The boosters at work.
class BoostersPanelBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override { OnFrame(); }
    void OnFrame() override;

private:
    Ref<SceneObject> _nitro;
    Ref<SceneObject> _revive;
    Ref<SceneObject> _invincibility;
};

// The boosters that a rider has used.
class BoostersUsedBehaviour : public Component {
public:
    void SetData(int player);  // 1: the player, else his opponent

    void Describe(Fields& fields) override;

private:
    Ref<SceneObject> _title;
    std::vector<Ref<SceneObject>> boosts;  // second life, shield, nitro
};

// The shield's charges, and a ring that empties after each hit.
class ShieldHealthBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void ShowAmount(int amount);

    std::vector<Ref<Image>> health;
    Ref<Image> _loader;
    int _amount = 0;
    Color _activeColor{1, 0.8627451f, 0, 1};
    bool _showRemaining = false;
};

// How much nitro is left.
class NitroButtonBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    Ref<Image> _nitroAmount;
    Ref<SceneObject> _container;
};

// The seconds of breath that are left under water.
class DrowningNotification : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

private:
    Ref<Label> _mainText;
    Ref<SceneObject> _container;
};

// The screen after a crash.
class CrashBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    Ref<UIButtonSwitchScreen> switchScreenComponent;
    Ref<UIButtonGameCommand> gameCommandComponent;
    Ref<SceneObject> _timeIsUp;  // why he fell
};

// Counts the player's cups and score of ranked races up to their new values, one after another, as soon as
// nothing covers them.
class CupDisplayBehaviour : public Component {
public:
    static inline bool ShouldAnimate = false;
    // From such a value on, when it is shown next.
    static void ScheduleAnimationFromCups(int cups);
    static void ScheduleAnimationFromWeekCups(int cups);
    static void ScheduleAnimationFromScore(int score);

    void UpdateText(int value) { Show(_cups, value); }
    void UpdateWeekText(int value) { Show(_weekCups, value); }
    void UpdateScoreText(int value) { Show(_rankScore, value); }

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    struct Counter {
        Ref<Label> text;
        int shown = -1;
    };
    static void Show(const Counter& counter, int value);
    bool Count(Counter& counter, int target, int& before);

    Counter _cups, _weekCups, _rankScore;
    Ref<SceneObject> _cupParticles;
    bool automatic = true;
    bool tweening = false;
};
