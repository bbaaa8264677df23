/*
 * Sends a GET request as a routine and takes an empty error text as success.
 */
#include "core/HttpRequestBase.h"

#include "engine/net/WebRequest.h"

Routine HttpRequestBase::Send(std::string url, int other) {
    WebRequest request = WebRequest::Get(url);
    co_await request.Finished();
    bool success = request.Error().empty();
    RequestCallback(success, url, request.Text(), other);
    callback(success, request.Text(), other);
}
