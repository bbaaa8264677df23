#include "support/GameServerDouble.h"

#include <cstdlib>

#include "engine/net/HttpClient.h"

GameServerDouble::GameServerDouble() {
    auto answer = [this](const httplib::Request& request, httplib::Response& response) {
        Answer(request, response);
    };
    _server.Post("/kva/.*", answer).Get("/kva/.*", answer);
    int port = _server.bind_to_any_port("127.0.0.1");
    _thread = std::thread([this] { _server.listen_after_bind(); });
    while (!_server.is_running()) std::this_thread::yield();
    setenv("DIRTWING_SERVER", ("http://127.0.0.1:" + std::to_string(port) + "/kva/").c_str(), 1);
}

GameServerDouble::~GameServerDouble() {
    HttpClient::Shutdown();  // first, since the server waits for open connections
    _server.stop();
    _thread.join();
    unsetenv("DIRTWING_SERVER");
}

void GameServerDouble::Say(const std::string& body) {
    std::lock_guard lock(_lock);
    _body = body;
}

std::vector<GameServerDouble::Request> GameServerDouble::Requests() {
    std::lock_guard lock(_lock);
    return _requests;
}

void GameServerDouble::Answer(const httplib::Request& request, httplib::Response& response) {
    std::this_thread::sleep_for(std::chrono::milliseconds(Milliseconds));
    std::lock_guard lock(_lock);
    Request noted{request.path.substr(5), request.body, request.get_header_value("Content-Type"), {}};
    for (std::size_t i = 0; i < request.get_param_value_count("Mark"); ++i)
        noted.Marks.push_back(request.get_param_value("Mark", i));
    _requests.push_back(noted);
    response.status = Status;
    response.set_content(_body.empty() ? "{\"ServerTime\":" + std::to_string(Time) + "}" : _body,
                         "application/json");
}
