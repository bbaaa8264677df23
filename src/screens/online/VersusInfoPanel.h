#pragma once

#include "engine/ui/Graphic.h"

class BoostersUsedBehaviour;

// What the rider's bike adds to coins that are won against others.
int VersusBonus(int coins);

// One of the two riders on the result of a race: how he did, and what it brought him.
class VersusInfoPanel : public Component {
public:
    // The outcome is the player's: 1 won, 0 draw, -1 lost.
    void SetUp(bool isPlayer, int outcome, const std::string& timeText);
    void SetExtraCoins(int outcome);
    // Both panels leave room for boosters if one needs it, so that their times stand side by side.
    static void Align(const VersusInfoPanel& one, const VersusInfoPanel& other);

    void Describe(Fields& fields) override;

protected:
    struct Opponent {
        std::string Name;
        std::string FBID;  // none: his picture isn't asked for
        int BikeID = -1;
        int Win = 0;  // what the player gains of him, and loses to him
        int Lose = 0;
    };
    virtual Opponent CurrentOpponent() const = 0;
    virtual int CoinsWithBonus(int outcome) const = 0;  // of which the bike gives a share

private:
    void ShowPlayer(int outcome);
    void ShowOpponent(const Opponent& opponent);
    void ShowRider(const std::string& name, int bikeID, int league);
    void ShowPicture(const std::string& fbid, bool isPlayer);

    Ref<Label> _nameText;
    Ref<Image> _picture;
    Ref<Image> _leagueIcon;
    Ref<Image> _leagueNumber;
    Ref<Label> _coinText;
    Ref<Label> _timeText;
    Ref<Label> _cupText;
    Ref<Label> _extraCoins;
    Ref<SceneObject> _cupImage;  // with its text
    Ref<SceneObject> _coinImage;
    Ref<SceneObject> _winnerText;
    Ref<SceneObject> _loserText;
    Ref<SceneObject> _drawText;
    Ref<BoostersUsedBehaviour> BoostersUsed;
    Ref<SceneObject> _boosterRoom;
    Ref<SceneObject> _boosterSlot;  // shown if he has used some
    Ref<Image> character;
};

class MPInfoPanelPlayer : public VersusInfoPanel {
protected:
    Opponent CurrentOpponent() const override;
    int CoinsWithBonus(int outcome) const override;
};

class RankInfoPanelPlayer : public VersusInfoPanel {
protected:
    Opponent CurrentOpponent() const override;
    int CoinsWithBonus(int outcome) const override;
};
