#pragma once

#include <functional>
#include <string>

#include "native/CallbackBlock.h"

namespace W7 {

enum class EHttpType { HTTP_GET, HTTP_POST, HTTP_HEAD, HTTP_PUT, HTTP_DELETE, HTTP_UNKNOWN };

// Requests whose replies come on the main thread, each exactly once, in a later tick of the core.
class HttpNative {
public:
    using HttpCallbackDelegate = std::function<void(bool bSuc, const std::string& szUrl, int nResultCode,
                                                    const std::string& szBody, int other)>;

    static int w7http_install();
    static int w7http_uninstalls();  // no reply comes any more
    static int w7http_addHeader(EHttpType type, const std::string& header, const std::string& value);
    static int w7http_clearHeader(EHttpType type);
    static int w7http_setTimeout(int connectSeconds, int readSeconds);  // of all later requests

    // For replies that shall not wait for the core's tick.
    static int w7http_createRecvQueue(const std::string& name);
    static int w7http_tickRecvQueue(const std::string& name);
    static int w7http_destroyRecvQueue(const std::string& name);

    static void w7http_httpPost(const std::string& url, const std::string& content,
                                HttpCallbackDelegate callback, const std::string& replyLoop, int other);
    static void w7http_httpGet(const std::string& url, HttpCallbackDelegate callback,
                               const std::string& replyLoop, int other);

private:
    static void OnHttpCallback(int handle, bool bSuc, const char* url, int nResultCode, const char* body,
                               int other);
    static inline CallbackBlock memory;
};

}  // namespace W7
