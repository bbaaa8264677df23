#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <utility>
#include <vector>

struct HttpRequest {
    std::string Method = "GET";
    std::string Url;
    std::vector<std::pair<std::string, std::string>> Headers;
    std::string Body;
    std::string File;  // the reply goes there, not into memory
    double ConnectSeconds = 10;
    double TotalSeconds = 30;
    std::size_t MostBytes = 64u << 20;  // a longer reply is an error
};

// A request on its way.
class HttpExchange {
public:
    bool IsDone() const { return _isDone; }
    void Cancel();
    long long Received() const { return _received; }  // bytes of the reply so far
    long long Total() const { return _total; }        // 0 if the server doesn't say

    // Not to be read before it is done.
    int Status = 0;     // of the server; 0 if there was none
    std::string Error;  // none if the server answered with a success
    std::string Body;
    std::string Url;

private:
    friend class HttpClient;
    std::atomic<bool> _isDone = false;
    std::atomic<bool> _isCancelled = false;
    std::atomic<long long> _received = 0;
    std::atomic<long long> _total = 0;
};

// The error of a reply that came, but whose file can't be written.
inline constexpr const char* NotStored = "the file can't be written";

// Talks to servers on a thread of its own. Replies are fetched by whoever asked; nothing is called from
// there. Addresses begin with https, but for servers on this device.
class HttpClient {
public:
    static std::shared_ptr<HttpExchange> Send(HttpRequest request);
    static void Shutdown();  // cancels what is on its way; it starts again with the next request

private:
    static void Work();
    static int Progress(void* exchange, long total, long received, long, long);
};

// As browsers send it.
std::string EncodeUrl(const std::string& text);
