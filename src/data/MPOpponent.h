#pragma once

#include <memory>
#include <string>

class LevelRecord;

// Another player whose ride one races against.
struct MPOpponent : std::enable_shared_from_this<MPOpponent> {
    void Play();  // selects his track, loads it and shows both riders; not before it is `Done`

    // Where his ride was ridden. Servers know more tracks than there are: those from the eleventh on stand
    // for the first ten again. None if there is no such level.
    std::shared_ptr<LevelRecord> Level() const;
    static int TrackNumber(const std::string& track);  // of "3" and "3_MP"; 0 if there is none
    static int FoldedNumber(int track) { return (track - 1) % 10 + 1; }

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
};
