#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/net/HttpClient.h"
#include "engine/scene/Routine.h"

// The fields of a form, in their order; a name may come again.
class WebForm {
public:
    void Add(const std::string& name, const std::string& value) { _fields.emplace_back(name, value); }
    void AddFile(const std::string& name, const std::string& bytes, const std::string& fileName);
    const std::vector<std::pair<std::string, std::string>>& Fields() const { return _fields; }

private:
    friend class WebRequest;
    struct File {
        std::string name, bytes, fileName;
    };
    std::vector<std::pair<std::string, std::string>> _fields;
    std::vector<File> _files;
};

// A web request that is looked at once per frame. A routine waits for it: `co_await request.Finished();`.
class WebRequest {
public:
    static WebRequest Get(const std::string& url, double seconds = 15, std::size_t mostBytes = 64u << 20);
    static WebRequest Download(const std::string& url, const std::string& file, double seconds = 15,
                               std::size_t mostBytes = 64u << 20);
    static WebRequest Post(const std::string& url, const WebForm& form, double seconds = 30,
                           std::vector<std::pair<std::string, std::string>> headers = {});

    WebRequest() = default;  // none: nothing was sent

    bool IsDone() const { return !_exchange || _exchange->IsDone(); }
    RoutineWait Finished() const;
    float Progress() const;  // from 0 to 1; 0 for as long as the server doesn't say how much will come
    const std::string& Error() const;  // empty if all went well
    const std::string& Text() const { return _exchange->Body; }
    void Cancel() { _exchange->Cancel(); }

private:
    explicit WebRequest(HttpRequest request) : _exchange(HttpClient::Send(std::move(request))) {}
    std::shared_ptr<HttpExchange> _exchange;
};
