#include "native/HttpNative.h"

#include <any>

#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "native/CoreNative.h"
#include "native/ObjectStore.h"

namespace W7 {

bool HttpNative::_isInstalled = false;
std::map<EHttpType, std::vector<std::pair<std::string, std::string>>> HttpNative::_headers;
double HttpNative::_connectSeconds = 10;
double HttpNative::_readSeconds = 30;

void HttpNative::w7http_uninstalls() {
    _isInstalled = false;
    _headers.clear();
}

void HttpNative::w7http_addHeader(EHttpType type, const std::string& header, const std::string& value) {
    _headers[type].emplace_back(header, value);
}

void HttpNative::w7http_setTimeout(double connectSeconds, double readSeconds) {
    _connectSeconds = connectSeconds;
    _readSeconds = readSeconds;
}

void HttpNative::w7http_httpPost(const std::string& url, const std::string& content,
                                 HttpCallbackDelegate callback, const std::string& /*replyLoop*/, int other) {
    Send(EHttpType::HTTP_POST, url, content, std::move(callback), other);
}

void HttpNative::w7http_httpGet(const std::string& url, HttpCallbackDelegate callback,
                                const std::string& /*replyLoop*/, int other) {
    Send(EHttpType::HTTP_GET, url, "", std::move(callback), other);
}

void HttpNative::Send(EHttpType type, const std::string& url, const std::string& content,
                      HttpCallbackDelegate callback, int other) {
    if (!_isInstalled) return;
    int handle = 0;
    try {
        handle = ObjectStore::Store(callback);
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return callback(false, url, 0, "", other);
    }
    auto exchange = HttpClient::Send({.Method = type == EHttpType::HTTP_POST ? "POST" : "GET",
                                      .Url = url,
                                      .Headers = _headers[type],
                                      .Body = content,
                                      .ConnectSeconds = _connectSeconds,
                                      .TotalSeconds = _readSeconds});
    CoreNative::Watch([=] {
        if (!exchange->IsDone()) return false;
        if (_isInstalled)
            OnHttpCallback(handle, exchange->Error.empty(), url, exchange->Status, exchange->Body, other);
        return true;
    });
}

void HttpNative::OnHttpCallback(int handle, bool bSuc, const std::string& url, int nResultCode,
                                const std::string& body, int other) {
    std::any object = ObjectStore::Get(handle);
    auto* callback = std::any_cast<HttpCallbackDelegate>(&object);
    if (!callback) return;
    try {
        (*callback)(bSuc, url, nResultCode, body, other);
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
    ObjectStore::Remove(handle);
}

}  // namespace W7
