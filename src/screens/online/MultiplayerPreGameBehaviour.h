#pragma once

#include "engine/ui/Graphic.h"

class MultiplayerDifficultyInfoPanelBehaviour;
class SlideInBehaviour;

// What the screen before a race for cups adds to the common one: the two riders' cards come in once the
// track stands.
class MultiplayerPreGameBehaviour : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override { updated = false; }

private:
    Ref<SlideInBehaviour> _infoPanel;
    Ref<SceneObject> _startButton;           // for who steers by tilting
    Ref<SceneObject> _onScreenControlPanel;  // for everybody else
    bool updated = false;                    // the cards have come
};

// A card of one of the two: name, picture, league, and what he has won so far.
class VersusCard : public Component {
public:
    void Describe(Fields& fields) override;

protected:
    void Show(const std::string& name, int won, int league);
    void Offer(int cups) const;  // to whoever beats him

    bool _player = false;  // else it is his opponent's
    Ref<Image> _picture;

private:
    Ref<Label> _nameText;
    Ref<Image> _leagueIcon;
    Ref<Image> _leagueNumber;
    Ref<Label> _cupText;
    Ref<MultiplayerDifficultyInfoPanelBehaviour> _stake;
};

class MultiplayerPreGameInfo : public VersusCard {
public:
    void OnEnable() override;

private:
    void WhitenPicture(bool);
};

class RankPreGameInfo : public VersusCard {
public:
    void OnEnable() override;
};

// Leads into the replay of a race.
class MultiplayerPreGameReplayBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override { secondsSinceFinish = 0; }
    void OnFrame() override;

private:
    float waitAfterFinish = 1;
    float secondsSinceFinish = 0;
};
