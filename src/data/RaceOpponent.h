#pragma once

#include <string>

// Another player whose ride one races against: what both kinds of races know of him.
struct RaceOpponent {
    std::string Name;
    std::string Picture;
    std::string Ride;  // names its file
    float Time = 0;    // that it took
    int BikeID = -1;
    std::string Track;
    int PK_id = 0;          // the server's number of this match
    bool Done = false;      // the race against him has begun
    bool Fallback = false;  // the ride is one that ships with the game
};
