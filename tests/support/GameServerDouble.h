#pragma once

#include <httplib.h>

#include <atomic>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A game server on this device, to which the game's requests go while it lives. It knows the time, and
// behaves as badly as it is told.
class GameServerDouble {
public:
    struct Request {
        std::string Action, Body, ContentType;
        std::vector<std::string> Marks;  // of a form, which has a new one after each error of the server
    };

    GameServerDouble();
    ~GameServerDouble();

    long long Time = 1'709'622'489;     // in seconds since 1970
    std::atomic<int> Status = 200;      // what it answers with
    std::atomic<int> Milliseconds = 0;  // how long it takes
    void Say(const std::string& body);  // in place of the time

    std::vector<Request> Requests();

private:
    void Answer(const httplib::Request& request, httplib::Response& response);

    httplib::Server _server;
    std::thread _thread;
    std::mutex _lock;
    std::string _body;
    std::vector<Request> _requests;
};
