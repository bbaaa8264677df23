/*
 * Declares what a race for cups fills in on the common result screen: its pay, its report, its
 * next opponent and its ways out.
 */
#pragma once

#include "screens/online/VersusPostGame.h"

class PartBonusBehaviour;

// The result of a race for cups.
class MultiplayerPostGameBehaviour : public VersusPostGame {
public:
    void GoHome() override;
    void GoGarage() override;
    void SendButton() override;

    void Describe(Fields& fields) override;
    void OnEnable() override;

protected:
    void Pay() override;
    void Report() override;
    void RaceOpponent() override;

private:
    void PayCoins() const;
    Routine AskForRating();

    Ref<PartBonusBehaviour> _partBonusBehaviour;
    // Kept so that OnEnable can stop a pending question.
    RoutineHandle _rating;
};
