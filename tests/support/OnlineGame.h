#pragma once

#include <functional>
#include <string>

#include "support/GameServerDouble.h"
#include "support/Journey.h"

// A game with a player who is logged in to a game server on this device. Each test has a player of its own.
class OnlineGame {
public:
    explicit OnlineGame(AdsDouble::Answer ads = AdsDouble::Answer::Never);

    // Replies take real time, in which the game goes on.
    bool Until(const std::function<bool()>& holds, float seconds = 60);
    void OpenGarage(bool isRanked);    // to race against others
    void FindOpponent(bool isRanked);  // from the garage to the start line, by its race button
    void StartRace();                  // and on, until both ride
    void Finish(float opponentsTime);  // of the player's opponent; the screen after the race comes
    GameServerDouble::Player OnServer();

    GameServerDouble Server;
    std::string Name;
    Journey Game;
};
