#include "core/HttpRequestBase.h"

#include "engine/net/WebRequest.h"

Routine HttpRequestBase::Send(std::string url, int other) {
    WebRequest request = WebRequest::Get(url);
    std::function<bool()> isDone = [request] { return request.IsDone(); };
    co_await Until(isDone);
    bool success = request.Error().empty();
    RequestCallback(success, url, request.Text(), other);
    callback(success, request.Text(), other);
}
