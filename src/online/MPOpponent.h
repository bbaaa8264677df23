#pragma once

#include <string>

// Another player whose ride one races against.
struct MPOpponent {
    void Play() {}  // selects his track, loads it and shows both riders

    std::string Name;
    std::string FBID;
    std::string Picture;
    int Cups = 0;
    std::string ride_url;
    float Time = 0;
    std::string Ride;
    int BikeID = -1;
    std::string Track;
    int CupsTrackWin = 0;
    int CupsTrackLose = 0;
    int PK_id = 0;
    bool Done = false;      // the race against him has begun
    bool Fallback = false;  // the ride is one that ships with the game
    bool achiCounted = false;
};
