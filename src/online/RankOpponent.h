#pragma once

#include <string>

// Whom a ranked race is ridden against.
struct RankOpponent {
    void Play() {}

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
    bool Done = false;
};
