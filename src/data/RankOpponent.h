#pragma once

#include <memory>
#include <string>

class LevelRecord;

// Whom a ranked race is ridden against.
struct RankOpponent : std::enable_shared_from_this<RankOpponent> {
    void Play();  // selects his track, loads it and shows both riders; not before he is `Done`
    std::shared_ptr<LevelRecord> Level() const;  // none if there is no such track

    std::string Name;
    std::string Picture;
    int Integral = 0;
    std::string file_url;
    float Time = 0;
    std::string Ride;
    int BikeID = -1;
    std::string Track;
    int IntegralWin = 0;
    int IntegralLose = 0;
    int PK_id = 0;
    bool Done = false;      // the race against him has begun
    bool Fallback = false;  // the ride is one that ships with the game
};
