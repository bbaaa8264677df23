#pragma once

#include "screens/online/VersusPostGame.h"

// The result of a ranked race. Whoever has reached a new rank goes to its chest first.
class RankPostGameBehaviour : public VersusPostGame {
public:
    void GoHome() override;
    void GoGarage() override;
    void SendButton() override;

    void OnEnable() override;

protected:
    void Pay() override;
    void Report() override;
    void RaceOpponent() override;
};
