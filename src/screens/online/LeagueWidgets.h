#pragma once

#include "engine/animation/Ease.h"
#include "engine/ui/Button.h"

class FadeOutBehaviour;

// What leagues and results against others show besides. Except for the rider no screen has them yet.

// The rider of the result: the player's, or his opponent's.
class MPPostCharacterBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    bool Opponent = false;
    Ref<Image> character;
};

// A new league, and the coins for it.
class MultiplayerLevelUpBehaviour : public Component {
public:
    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<Image> iconImage;
    Ref<Image> numberImage;
    Ref<Label> coinText;
};

class MultiplayerLeagueWonBehaviour : public Component {
public:
    void SetTeam(int team);
    void SetCoins(int coins);
    void SetCups(int cups);

    void OnCreate() override;

private:
    Ref<Image> iconImage;
    Ref<Label> coinText;
    Ref<Label> cupText;
};

class MPWinBonusBarBehaviour : public Component {
public:
    void SetImage(const Ref<Sprite>& sprite);

private:
    Ref<Image> _image;
};

// A bar for each win in a row.
class MPWinBonusPanelBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    std::vector<Ref<Sprite>> levelType;  // of a bar to be won, and of one that is
    Ref<SceneObject> _content;
    std::vector<Ref<MPWinBonusBarBehaviour>> _bars;
};

// Pops up with the power that was gained, and fades.
class GainedPowerPanelBehaviour : public Component {
public:
    void InitData(int value);
    void SetRank(int newRank);

    int rank = -1;
    int rankTo = -1;  // when it differs, the badge appears

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    std::string TweenName() const { return "scale_" + Object().Name(); }
    void FadeOut();

    bool tweening = false;
    float time = 1;
    Ease easeType = Ease::ElasticInOut;
    bool ignoreTimescale = true;
    Ref<Label> powerText;
    std::vector<Ref<FadeOutBehaviour>> fadeOuts;
};

// Points on a bar, and how many came or went.
class TeamSliderBehaviour : public Component {
public:
    void ShowGlow(bool show);
    void SetPoints(int points);
    void SetDelta(int delta);
    void SetSliderValue(float normalizedValue);

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Color positiveChangeColor = Color::Bytes(252, 252, 252);
    Color negativeChangeColor = Color::Bytes(130, 130, 130);
    Ref<Image> glowImage;
    Ref<Label> pointText;
    Ref<Label> deltaText;
    Ref<Slider> slider;
};

// The time for one of the three stars, and whether it was met.
class TierPanelBehaviour : public Component {
public:
    void SetData(double time, double timeTier);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    int _tier = 0;
    Ref<Image> timeImage;
    Ref<Label> timeText;
    Color passColor = Color::Bytes(139, 147, 151, 160);
    Color lockColor = Color::Bytes(255, 35, 35, 185);
};

// Screens of leagues, which are laid out in their templates only.
class MultiplayerLeagueDifficultyBehaviour : public Component {};
class MultiplayerLeagueResultsBehaviour : public Component {};
class MultiplayerLeagueSelectionBehaviour : public Component {};
class MultiplayerLevelInfoBehaviour : public Component {};
