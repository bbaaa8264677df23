#pragma once

#include "engine/ui/Button.h"

class CoinCountingBehaviour;
class CoinDisplayBehaviour;
class TotalCoinsBehaviour;

// A button that plays a video for the coins of the race.
class ShowVideoOnClickBehaviour : public Component {
public:
    Action<bool> OnAdShown;  // whether it was watched

    void ShowVideoAd();

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<TotalCoinsBehaviour> _totalCoins;
    Ref<SceneObject> _target;  // where the reward comes from; none: the button
};

// Offers to double the coins of a race, and only then the way on.
class PostGameCollectBehaviour : public Component {
public:
    static bool CanShowAd();

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    void HandleCoinCounterSetupDone();
    void OnAdShown(bool success);
    void AfterAdShown();
    Routine ShowInSequence();

    Ref<CoinCountingBehaviour> _coinCounting;
    Ref<CoinDisplayBehaviour> _coinDisplay;
    Ref<ShowVideoOnClickBehaviour> _adButton;
    Ref<SceneObject> _levelButton;  // leads on
    Ref<TotalCoinsBehaviour> _totalCoins;
    Ref<Label> _collectText;
    bool _setupDone = false;
};
