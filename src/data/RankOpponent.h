#pragma once

#include <memory>

#include "data/RaceOpponent.h"

class LevelRecord;

// Whom a ranked race is ridden against.
struct RankOpponent : RaceOpponent, std::enable_shared_from_this<RankOpponent> {
    void Play();  // selects his track, loads it and shows both riders; not before he is `Done`
    std::shared_ptr<LevelRecord> Level() const;  // none if there is no such track

    std::string file_url;
    int Integral = 0;
    int IntegralWin = 0;
    int IntegralLose = 0;
};
