#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace W7 {

enum class EHttpType { HTTP_GET, HTTP_POST, HTTP_HEAD, HTTP_PUT, HTTP_DELETE, HTTP_UNKNOWN };

// Requests whose replies come on the main thread, each exactly once, in a later tick of the core.
class HttpNative {
public:
    using HttpCallbackDelegate = std::function<void(bool bSuc, const std::string& szUrl, int nResultCode,
                                                    const std::string& szBody, int other)>;

    static void w7http_install() { _isInstalled = true; }
    static void w7http_uninstalls();  // no reply comes any more
    static void w7http_addHeader(EHttpType type, const std::string& header, const std::string& value);
    static void w7http_clearHeader(EHttpType type) { _headers.erase(type); }
    static void w7http_setTimeout(double connectSeconds, double readSeconds);

    static void w7http_httpPost(const std::string& url, const std::string& content,
                                HttpCallbackDelegate callback, const std::string& replyLoop, int other);
    static void w7http_httpGet(const std::string& url, HttpCallbackDelegate callback,
                               const std::string& replyLoop, int other);

private:
    static void Send(EHttpType type, const std::string& url, const std::string& content,
                     HttpCallbackDelegate callback, int other);
    static void OnHttpCallback(int handle, bool bSuc, const std::string& url, int nResultCode,
                               const std::string& body, int other);

    static bool _isInstalled;
    static std::map<EHttpType, std::vector<std::pair<std::string, std::string>>> _headers;
    static double _connectSeconds;
    static double _readSeconds;
};

}  // namespace W7
