#pragma once

#include "core/pools/EasyObjectPool.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Graphic.h"
#include "screens/PostGameCoinBehaviour.h"

// The player's coins. It counts to every new balance, also while time stands still.
class CoinDisplayBehaviour : public Component {
public:
    int Coins = -1;        // as it shows them
    int CoinsBefore = -1;  // to begin with when it is shown next; -1: with the balance
    Action<> OnTweenStarted;
    Action<> OnTweenFinished;

    void HandleCoinsEarned(int value);
    void ForceCoinsEarned(int value);  // whatever the balance is
    void TweenTo(int from, int to, float time, float delay);
    void InitData(int value);
    void SetData(int value);

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnTweenStep(int value);
    void OnTweenEnd();

    Ref<Label> coinText;
    bool tweening = false;
    bool isCountingPlaying = false;
    bool _forced = false;
};

// --- After a race ---

// One line of the coins that a race has brought.
class CoinTypeBehaviour : public Component {
public:
    enum class CoinType { Collected, CharacterBonus, Crate, DoubleRewards };
    using SplashAnimationCallback = Action<CoinType>;
    SplashAnimationCallback OnSplashNearEnd;
    SplashAnimationCallback OnSplashCompleted;

    CoinType Type() const { return _type; }
    void Refresh();
    void Play();  // at once if it has brought nothing

    static int GetCoinCount(CoinType type);
    static std::string GetCoinTypeKey(CoinType type);
    static std::string GetCoinTypeKeyValString(CoinType type);
    static int GetCharacterBonus();

    void Describe(Fields& fields) override;

private:
    void SplashNearEnd() { OnSplashNearEnd(_type); }
    void SplashCompleted() { OnSplashCompleted(_type); }

    CoinType _type = CoinType::Collected;
    Ref<Label> _valueText;
};

class TotalCoinsBehaviour : public Component {
public:
    int CurrentValue = 0;

    void UpdateText();
    void AddCoins(CoinTypeBehaviour::CoinType coinType);
    void FloatUp();
    void TweenTo(int from, int to, float time, float delay);

    void Describe(Fields& fields) override;
    void OnCreate() override { UpdateText(); }

private:
    void ShowText(int value);

    Ref<Label> _totalText;
};

// Plays the lines one after another, each into the total.
class CoinCountingBehaviour : public PostGameCoinBehaviour {
public:
    Action<> OnSetupDone;
    Action<> DoubleRewardsDone;

    void PlayDoubleRewards();
    Ref<TotalCoinsBehaviour> Total() const { return _coinTotal; }

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Routine Begin();
    void PlayLine(std::size_t index);
    void ShowNone();

    float Delay = 0;  // seconds until the first line
    std::vector<Ref<CoinTypeBehaviour>> _coinTypes;
    Ref<CoinTypeBehaviour> _doubleRewards;
    Ref<TotalCoinsBehaviour> _coinTotal;
};

// --- In a race ---

// A coin that flies to the counter. Its animation tells when it has arrived.
class CoinCollectBehavior : public Component {
public:
    void Collect(vec2 from, Action<Ref<SceneObject>> doOnAnimationFinished);

    void Describe(Fields& fields) override;

private:
    void AnimationCompleted();

    Action<Ref<SceneObject>> onFinished;
};

class CoinCollectAnimationBehavior : public Component {
public:
    void SpawnCoinRandomly(Action<> onFlightCompleted);  // from the bike

    void Describe(Fields& fields) override;
    void OnDisable() override;

private:
    vec2 BikePlace() const;
    int coinTypeCount = 1;  // looks of coins: the pools "0", "1" ..
};
