#pragma once

#include <httplib.h>

#include <stdexcept>
#include <string>
#include <thread>

#include "engine/net/HttpClient.h"

// A web server on this machine, for as long as it lives. Declare it after whatever its answers read.
class LocalServer : public httplib::Server {
public:
    ~LocalServer() override { Stop(); }

    // Its address, without a closing slash. Port 0 stands for any free one.
    std::string Start(int port = 0) {
        // Only one may have a port: two that share it would each get some of the requests.
        set_socket_options([](socket_t socket) {
            int yes = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        });
        if (port == 0) {
            port = bind_to_any_port("127.0.0.1");
        } else if (!bind_to_port("127.0.0.1", port)) {
            throw std::runtime_error("another program has the port " + std::to_string(port));
        }
        _thread = std::thread([this] { listen_after_bind(); });
        while (!is_running()) std::this_thread::yield();  // one that doesn't listen yet can't be stopped
        return "http://127.0.0.1:" + std::to_string(port);
    }
    void Stop() {
        if (!_thread.joinable()) return;
        HttpClient::Shutdown();  // first, since the server waits for open connections
        stop();
        _thread.join();
    }

private:
    std::thread _thread;
};
