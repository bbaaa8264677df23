#pragma once

#include <memory>

#include "data/RaceOpponent.h"

class LevelRecord;

// Whom a race for cups is ridden against.
struct MPOpponent : RaceOpponent, std::enable_shared_from_this<MPOpponent> {
    void Play();  // selects his track, loads it and shows both riders; not before he is `Done`

    // Where his ride was ridden. Servers know more tracks than there are: those from the eleventh on stand
    // for the first ten again. None if there is no such level.
    std::shared_ptr<LevelRecord> Level() const;
    static int TrackNumber(const std::string& track);  // of "3" and "3_MP"; 0 if there is none
    static int FoldedNumber(int track) { return (track - 1) % 10 + 1; }

    std::string FBID;
    std::string ride_url;
    int Cups = 0;
    int CupsTrackWin = 0;
    int CupsTrackLose = 0;
};
