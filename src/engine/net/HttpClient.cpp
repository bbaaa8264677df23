/*
 * Runs web transfers with curl on one worker thread while the caller goes on. Send checks the
 * address, queues a Transfer and wakes Work; Work moves it from waiting to running, lets curl
 * drive it, and has Finish write the outcome into the exchange that the caller holds. The plain
 * fields of a queued exchange belong to the worker until _isDone is set, so that has to come after
 * them. Shutdown ends the thread, and a later Send starts a new one.
 */
#include "engine/net/HttpClient.h"

#include <curl/curl.h>

#include <cstdlib>
#include <deque>
#include <map>
#include <mutex>
#include <thread>

#include "engine/storage/Files.h"

namespace {

// Curl keeps pointers to this, to the request's body and to the exchange, so it must stay at its
// address until the handle is cleaned up.
struct Transfer {
    HttpRequest request;
    std::shared_ptr<HttpExchange> exchange;
    curl_slist* headers = nullptr;
    std::string body;
};

// Guards waiting, isStopping and the start of the thread. Work also uses multi without it, which
// holds because multi is made before the thread starts and cleaned up after it has ended.
std::mutex mutex;
std::deque<std::unique_ptr<Transfer>> waiting;
std::thread worker;
CURLM* multi = nullptr;
bool isStopping = false;

std::size_t Receive(char* data, std::size_t size, std::size_t count, void* target) {
    auto& transfer = *static_cast<Transfer*>(target);
    std::string& body = transfer.body;
    // Taking fewer bytes than offered makes curl break off with a write error; a body of exactly
    // MostBytes still passes.
    if (body.size() + size * count > transfer.request.MostBytes) return 0;
    body.append(data, size * count);
    return size * count;
}

// Servers of our time send no words beside the number.
std::string StatusText(long status) {
    static const std::map<long, const char*> names = {
        {400, "Bad Request"},         {401, "Unauthorized"},          {403, "Forbidden"},
        {404, "Not Found"},           {408, "Request Timeout"},       {413, "Payload Too Large"},
        {429, "Too Many Requests"},   {500, "Internal Server Error"}, {502, "Bad Gateway"},
        {503, "Service Unavailable"}, {504, "Gateway Timeout"}};
    auto found = names.find(status);
    // 404 gives "HTTP/1.1 404 Not Found"; a number that isn't listed stands without words.
    return "HTTP/1.1 " + std::to_string(status) +
           (found == names.end() ? "" : std::string(" ") + found->second);
}

enum class Place { Refused, Elsewhere, ThisDevice };

// What travels may hold the player's keys: only a server on this device is spoken to in the open.
Place FindPlace(const std::string& url) {
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return Place::Refused;
    auto get = [&](CURLUPart part) {
        char* text = nullptr;
        curl_url_get(parts.get(), part, &text, 0);
        std::string copy = text ? text : "";
        curl_free(text);
        return copy;
    };
    std::string scheme = get(CURLUPART_SCHEME), host = get(CURLUPART_HOST);
    // Asked before the scheme, so that a server on this device needs no https.
    if (host == "127.0.0.1" || host == "localhost" || host == "[::1]") return Place::ThisDevice;
    return scheme == "https" ? Place::Elsewhere : Place::Refused;
}

CURL* Begin(Transfer& transfer) {
    CURL* handle = curl_easy_init();
    const HttpRequest& request = transfer.request;
    curl_easy_setopt(handle, CURLOPT_PRIVATE, &transfer);
    curl_easy_setopt(handle, CURLOPT_URL, request.Url.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
    // FindPlace has only seen the first address; this keeps a redirect from leading to plain http.
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // the end doesn't wait for a name that is looked up
    if (FindPlace(request.Url) == Place::ThisDevice) curl_easy_setopt(handle, CURLOPT_PROXY, "");
    // Curl might otherwise use signals for timeouts, which don't go well with threads.
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    // Curl counts in milliseconds, so 2.5 seconds become 2500; a total of 0 would mean no limit.
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.ConnectSeconds * 1000));
    curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, static_cast<long>(request.TotalSeconds * 1000));
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer);
    // Turns the progress calls on. Work sets the function itself, since Progress is private to
    // HttpClient.
    curl_easy_setopt(handle, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(handle, CURLOPT_XFERINFODATA, transfer.exchange.get());
    if (request.Method == "POST") {
        curl_easy_setopt(handle, CURLOPT_POST, 1L);
        // The size is told because the body may hold zero bytes; curl doesn't copy the body but
        // reads it from the request.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.Body.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.Body.data());
    } else if (request.Method != "GET") {
        curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, request.Method.c_str());
    }
    transfer.headers = curl_slist_append(nullptr, "Expect:");  // no waiting for a leave to send
    for (const auto& [name, value] : request.Headers)
        transfer.headers = curl_slist_append(transfer.headers, (name + ": " + value).c_str());
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer.headers);
    return handle;
}

void Finish(Transfer& transfer, CURLcode result, long status) {
    HttpExchange& exchange = *transfer.exchange;
    // Set on errors too: a reply that breaks off halfway can have status 200 and an error.
    exchange.Status = static_cast<int>(status);
    exchange.Body = std::move(transfer.body);
    if (result == CURLE_OPERATION_TIMEDOUT) {
        exchange.Error = "Request timeout";
    } else if (result != CURLE_OK) {
        exchange.Error = curl_easy_strerror(result);
    } else if (status < 200 || status >= 300) {
        exchange.Error = StatusText(status);
    } else if (!transfer.request.File.empty()) {
        // Only a success reaches the file; the body of an error reply stays in memory for the
        // caller.
        if (!Files::Write(transfer.request.File, exchange.Body)) exchange.Error = NotStored;
        exchange.Body.clear();
    }
}

}  // namespace

int HttpClient::Progress(void* target, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
    auto& exchange = *static_cast<HttpExchange*>(target);
    exchange._total = total;
    exchange._received = received;
    return 0;
}

void HttpClient::Work() {
    std::map<CURL*, std::unique_ptr<Transfer>> running;
    // The order matters: the status is read while the handle lives, the handle leaves multi before
    // it is freed, its headers go after it, and erasing destroys the transfer, so nothing may use
    // it afterwards.
    auto end = [&](CURL* handle, CURLcode result) {
        auto found = running.find(handle);
        Transfer& transfer = *found->second;
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        Finish(transfer, result, status);
        curl_multi_remove_handle(multi, handle);
        curl_easy_cleanup(handle);
        curl_slist_free_all(transfer.headers);
        transfer.exchange->_isDone = true;
        running.erase(found);
    };
    for (;;) {
        {
            std::lock_guard lock(mutex);
            for (; !waiting.empty(); waiting.pop_front()) {
                CURL* handle = Begin(*waiting.front());
                curl_easy_setopt(handle, CURLOPT_XFERINFOFUNCTION, Progress);
                curl_multi_add_handle(multi, handle);
                running[handle] = std::move(waiting.front());
            }
            // Comes after the queue is emptied, so that requests still waiting are ended below and
            // their callers see them done.
            if (isStopping) break;
        }
        int active = 0;
        curl_multi_perform(multi, &active);
        int left = 0;
        while (CURLMsg* message = curl_multi_info_read(multi, &left))
            if (message->msg == CURLMSG_DONE) end(message->easy_handle, message->data.result);
        std::vector<CURL*> cancelled;
        // Collected first, because end erases from running.
        for (auto& [handle, transfer] : running)
            if (transfer->exchange->_isCancelled) cancelled.push_back(handle);
        for (CURL* handle : cancelled) end(handle, CURLE_ABORTED_BY_CALLBACK);
        // Sleeps until there is traffic or a wake-up, at most a second. A wake-up that comes just
        // before the sleep isn't lost: it ends it at once.
        curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
    }
    while (!running.empty()) end(running.begin()->first, CURLE_ABORTED_BY_CALLBACK);
}

void HttpExchange::Cancel() {
    // Only a mark: the worker ends the transfer, so IsDone turns true a little later.
    _isCancelled = true;
    std::lock_guard lock(mutex);
    if (multi) curl_multi_wakeup(multi);
}

std::shared_ptr<HttpExchange> HttpClient::Send(HttpRequest request) {
    auto transfer = std::make_unique<Transfer>();
    transfer->exchange = std::make_shared<HttpExchange>();
    transfer->exchange->Url = request.Url;
    transfer->request = std::move(request);
    std::shared_ptr<HttpExchange> exchange = transfer->exchange;
    if (FindPlace(exchange->Url) == Place::Refused) {
        exchange->Error = "the address must begin with https";
        exchange->_isDone = true;
        return exchange;
    }
    std::lock_guard lock(mutex);
    if (!worker.joinable()) {
        // Registered after the library's own clean-up, and so called before it.
        static const bool isReady =
            curl_global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK && std::atexit(Shutdown) == 0;
        (void)isReady;
        // May still be true from an earlier Shutdown, and the new thread would end at once.
        isStopping = false;
        multi = curl_multi_init();
        worker = std::thread(Work);
    }
    waiting.push_back(std::move(transfer));
    curl_multi_wakeup(multi);
    return exchange;
}

void HttpClient::Shutdown() {
    {
        std::lock_guard lock(mutex);
        if (!worker.joinable()) return;
        isStopping = true;
        curl_multi_wakeup(multi);
    }
    // Done without the lock, which Work takes in each round; holding it here would block both for
    // good.
    worker.join();
    std::lock_guard lock(mutex);
    curl_multi_cleanup(std::exchange(multi, nullptr));
}

std::string EncodeUrl(const std::string& text) {
    std::string encoded;
    // A space becomes %20, and a letter of two bytes such as C3 BC becomes %C3%BC. The byte must
    // be unsigned, or one above 127 could give a negative index below.
    for (unsigned char c : text) {
        bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
                       c == '-' || c == '_' || c == '.' || c == '~';
        if (isPlain) {
            encoded += static_cast<char>(c);
        } else {
            encoded += '%';
            encoded += "0123456789ABCDEF"[c >> 4];
            encoded += "0123456789ABCDEF"[c & 15];
        }
    }
    return encoded;
}
