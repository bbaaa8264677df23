#pragma once

#include <atomic>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "support/LocalServer.h"

// A game server on this device, to which the game's requests go while it lives. It knows players, their
// rides, cups, points and seasons; and it behaves as badly as it is told.
class GameServerDouble {
public:
    struct Request {
        std::string Action, Body, ContentType;
        std::vector<std::string> Marks;  // of a form, which has a new one after each error of the server
    };
    struct Player {
        std::string Name, Account;  // of the social network
        int Cups = 0, WeekCups = 0;
        int Points = 0, AllPoints = 0;  // of the season, and of all time
        int Races = 0;                  // for which he has asked
        int Invited = 0, Paid = 0;      // friends
    };
    struct Ride {
        std::string Name, Bytes, Rider;  // none: it ships with the game
        std::string Track;               // "3_MP", "1001_RP"
        int BikeID = 0;
        double Time = 0;
    };

    explicit GameServerDouble(int port = 0);  // 0: any that is free
    ~GameServerDouble();
    const std::string& Address() const { return _address; }

    std::atomic<long long> Time = 1'709'622'489;  // in seconds since 1970; 0: as it is
    std::atomic<int> Status = 200;                // what it answers with
    std::atomic<int> Milliseconds = 0;            // how long it takes; 0 also frees whoever waits
    // What it says in place of what it should, to one action or to all; "": it comes to its senses.
    void Say(const std::string& body, const std::string& action = "");

    std::vector<Request> Requests();
    std::vector<Request> Requests(const std::string& action);
    Player PlayerOf(const std::string& uid);
    void Change(const std::string& uid, const Player& player);
    std::vector<Ride> Rides();  // that players have sent

private:
    struct Match {
        int Win, Lose;
        bool IsOver;
    };
    using Fields = std::map<std::string, std::string>;

    void Answer(const httplib::Request& request, httplib::Response& response);
    std::string Reply(const std::string& action, const httplib::Request& request, int& status);
    bool IsSigned(const Fields& fields);
    long long Now() const;
    long long SeasonEnd() const;  // the next Sunday's midnight
    void BeginSeason();           // if one has ended

    const Ride& Choose(Player& player, const std::string& uid, bool isRanked);
    std::string Offer(Player& player, const std::string& uid, bool isRanked);
    std::string CountRace(Player& player, const Fields& fields, bool isRanked);
    std::string Leaderboard(const Player& player, const std::string& action, const std::string& type);
    void Keep(const httplib::Request& request, const Fields& fields, const std::string& uid, bool isRanked);

    LocalServer _server;
    std::string _address;
    std::string _key;

    std::mutex _lock;  // of all below
    std::map<std::string, std::string> _said;
    std::vector<Request> _requests;
    std::map<std::string, Player> _players;
    std::vector<Ride> _shipped;
    std::vector<Ride> _sent;
    std::map<int, Match> _matches;
    long long _seasonEnd = 0;
};
