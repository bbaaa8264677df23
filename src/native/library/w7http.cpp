/*
 * Sends requests and downloads through HttpClient and hands the outcomes to the callbacks given at
 * installation. Each exchange leaves a question in a RecvQueue, and the callback runs in the tick
 * that finds it done, so without ticks no reply arrives. The questions hold the installed service
 * weakly: once it is uninstalled or replaced, its pending replies are dropped. Requests and
 * downloads are installed separately and share only the queues.
 */
#include "native/library/w7http.h"

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/net/HttpClient.h"
#include "native/library/RecvQueue.h"

namespace {

// Reads the block as an array of addresses: slot 0 is the first, slot 1 the one after it. The
// caller has to name the type that really stands there, as nothing checks it.
template <class Function>
Function CallbackAt(void* callbacks, int slot) {
    return reinterpret_cast<Function>(static_cast<void**>(callbacks)[slot]);
}

// What an installed service knows. Its replies end with it.
struct Requests {
    using Reply = void (*)(int handle, bool success, const char* url, int status, const char* body,
                           int other);
    Reply reply;
    std::map<int, std::vector<std::pair<std::string, std::string>>> headers;  // of each method
    double connectSeconds = 10;
    double readSeconds = 30;
};

struct Downloads {
    using Reply = void (*)(int handle, const char* url, const char* file, int status);
    using Progress = void (*)(int handle, const char* url, unsigned downloaded, unsigned total);
    Reply reply;
    Progress progress;
    // Kept until the reply, so that w7dl_stop and w7dl_deleteDownload can reach them.
    std::vector<std::shared_ptr<HttpExchange>> running;
};

std::shared_ptr<Requests> requests;
std::shared_ptr<Downloads> downloads;

int Send(int method, const char* methodName, const char* url, const char* body, const char* queue, int other,
         int handle) {
    // 4 * 1,048,576 = 4,194,304 bytes.
    constexpr std::size_t largestReply = 4u << 20;  // of which the game makes objects, all in one frame
    if (!requests) return -1;
    auto exchange = HttpClient::Send({.Method = methodName,
                                      .Url = url,
                                      .Headers = requests->headers[method],
                                      .Body = body,
                                      .ConnectSeconds = requests->connectSeconds,
                                      .TotalSeconds = requests->readSeconds,
                                      .MostBytes = largestReply});
    RecvQueue::Watch(queue, [=, service = std::weak_ptr(requests)] {
        auto installed = service.lock();
        // The service has gone since: the request is cancelled at this tick, and the true after
        // the comma takes the question out of the queue.
        if (!installed) return exchange->Cancel(), true;
        if (!exchange->IsDone()) return false;
        constexpr int tookTooLong = 408;
        // A timeout is known by its error text alone and is passed on as 408, though no server has
        // sent that. `success` depends on the error text too, not on the status.
        int status = exchange->Error == "Request timeout" ? tookTooLong : exchange->Status;
        installed->reply(handle, exchange->Error.empty(), exchange->Url.c_str(), status,
                         exchange->Body.c_str(), other);
        return true;
    });
    return 0;
}

}  // namespace

// --- Requests ---

int w7http_install(void* callbacks, int) {
    // Installing again starts with no headers and the default times; requests still under way
    // belong to the old service and get no reply.
    requests = std::make_shared<Requests>(Requests{CallbackAt<Requests::Reply>(callbacks, 0), {}});
    return 0;
}

int w7http_uninstall() {
    requests.reset();
    return 0;
}

int w7http_httpGet(const char* url, const char* queue, int other, int handle) {
    return Send(0, "GET", url, "", queue, other, handle);
}

int w7http_httpPost(const char* url, const char* body, const char* queue, int other, int handle) {
    return Send(1, "POST", url, body, queue, other, handle);
}

int w7http_addHeader(int method, const char* name, const char* value) {
    if (!requests) return -1;
    // Adds without looking for the same name, so a header set twice is there twice until the
    // method's headers are cleared.
    requests->headers[method].emplace_back(name, value);
    return 0;
}

int w7http_clearHeader(int method) {
    if (!requests) return -1;
    requests->headers.erase(method);
    return 0;
}

int w7http_setTimeout(int connectSeconds, int readSeconds) {
    if (!requests) return -1;
    requests->connectSeconds = connectSeconds;
    // Limits the whole exchange, not just the reading. Requests already sent keep the times they
    // started with.
    requests->readSeconds = readSeconds;
    return 0;
}

int w7http_createRecvQueue(const char*) { return 0; }

int w7http_tickRecvQueue(const char* name) {
    RecvQueue::Tick(name);
    return 0;
}

int w7http_destroyRecvQueue(const char* name) {
    RecvQueue::Destroy(name);
    return 0;
}

// --- Downloads ---

int w7dl_install(void* callbacks, int) {
    downloads = std::make_shared<Downloads>(Downloads{
        CallbackAt<Downloads::Reply>(callbacks, 0), CallbackAt<Downloads::Progress>(callbacks, 1), {}});
    return 0;
}

int w7dl_uninstall() {
    // Has to come before the reset, since it finds the running downloads through the service.
    w7dl_stop();
    downloads.reset();
    return 0;
}

int w7dl_start() { return downloads ? 0 : -1; }

// Only cancels. Each download stays in the list until its own question in the queue finds it done,
// takes it out and replies.
int w7dl_stop() {
    if (!downloads) return -1;
    for (const auto& exchange : downloads->running) exchange->Cancel();
    return 0;
}

int w7dl_httpDownload(const char* url, const char* file, bool /*supportResume*/, const char* queue,
                      int handle, const char* progressQueue, int progressHandle) {
    if (!downloads) return -1;
    auto exchange = HttpClient::Send({.Url = url, .File = file});
    downloads->running.push_back(exchange);
    std::weak_ptr service(downloads);
    // A negative handle means that nobody wants the progress. This question goes in before the one
    // for the reply, so if both use the same queue, the last progress is told first.
    if (progressHandle >= 0)
        RecvQueue::Watch(progressQueue, [=, told = 0LL]() mutable {
            auto installed = service.lock();
            long long received = exchange->Received();
            // `told` lives on in the lambda from tick to tick, so there is at most one call for
            // each tick and none while the number stands still: 0, 500, 500, 900 makes two calls.
            if (installed && received != std::exchange(told, received))
                installed->progress(progressHandle, exchange->Url.c_str(), static_cast<unsigned>(received),
                                    static_cast<unsigned>(exchange->Total()));
            return !installed || exchange->IsDone();
        });
    // The path is copied, as the caller's `file` may be gone when the reply comes.
    RecvQueue::Watch(queue, [=, path = std::string(file)] {
        auto installed = service.lock();
        if (!installed) return true;
        if (!exchange->IsDone()) return false;
        // Out of the list before the reply, so that a callback which calls w7dl_stop meets only
        // the others.
        std::erase(installed->running, exchange);
        installed->reply(handle, exchange->Url.c_str(), path.c_str(), exchange->Status);
        return true;
    });
    return 0;
}

int w7dl_deleteDownload(const char* url) {
    if (!downloads) return -1;
    // Cancels all downloads of this address, if the same one was asked for more than once. An
    // address that isn't running still answers 0.
    for (const auto& exchange : downloads->running)
        if (exchange->Url == url) exchange->Cancel();
    return 0;
}
