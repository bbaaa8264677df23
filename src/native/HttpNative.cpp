/*
 * Sends requests through the C library and leads each reply to its listener. The listener is
 * parked in ObjectStore, its handle goes out with the request, and OnHttpCallback uses the
 * returned handle to find, call and release it. A request that finds no place in the store is
 * answered as a failure through the same queue, so callers have one path to handle.
 */
#include "native/HttpNative.h"

#include "engine/base/Log.h"
#include "native/ObjectStore.h"
#include "native/library/RecvQueue.h"
#include "native/library/w7http.h"

namespace W7 {

int HttpNative::w7http_install() {
    // Has to be filled before the library gets the address on the next line.
    memory.Set(0, OnHttpCallback);
    return ::w7http_install(memory.Address(), CallbackBlock::MemorySize);
}

int HttpNative::w7http_uninstalls() { return ::w7http_uninstall(); }

int HttpNative::w7http_addHeader(EHttpType type, const std::string& header, const std::string& value) {
    // The library gets the bare number, HTTP_GET as 0 up to HTTP_UNKNOWN as 5, so the order of the
    // enum matters.
    return ::w7http_addHeader(static_cast<int>(type), header.c_str(), value.c_str());
}

int HttpNative::w7http_clearHeader(EHttpType type) { return ::w7http_clearHeader(static_cast<int>(type)); }

int HttpNative::w7http_setTimeout(int connectSeconds, int readSeconds) {
    return ::w7http_setTimeout(connectSeconds, readSeconds);
}

int HttpNative::w7http_createRecvQueue(const std::string& name) {
    return ::w7http_createRecvQueue(name.c_str());
}
int HttpNative::w7http_tickRecvQueue(const std::string& name) { return ::w7http_tickRecvQueue(name.c_str()); }
int HttpNative::w7http_destroyRecvQueue(const std::string& name) {
    return ::w7http_destroyRecvQueue(name.c_str());
}

// 0 if too many requests are open. Such a one is never sent, and its caller hears so in his queue's next
// turn.
static int Park(const HttpNative::HttpCallbackDelegate& callback, const std::string& url,
                const std::string& replyLoop, int other) {
    try {
        return ObjectStore::Store(callback);
    } catch (const std::exception& error) {
        Log::Error(error.what());
        // Captures copies, as the caller's strings may be gone when the queue turns. The listener
        // gets false, code 0, an empty body and its own `other`.
        RecvQueue::Watch(replyLoop, [=] {
            callback(false, url, 0, "", other);
            return true;
        });
        return 0;
    }
}

void HttpNative::w7http_httpPost(const std::string& url, const std::string& content,
                                 HttpCallbackDelegate callback, const std::string& replyLoop, int other) {
    // With 0 the failure is already on its way, so nothing must be sent, or the listener would be
    // answered twice.
    if (int handle = Park(callback, url, replyLoop, other))
        ::w7http_httpPost(url.c_str(), content.c_str(), replyLoop.c_str(), other, handle);
}

void HttpNative::w7http_httpGet(const std::string& url, HttpCallbackDelegate callback,
                                const std::string& replyLoop, int other) {
    if (int handle = Park(callback, url, replyLoop, other))
        ::w7http_httpGet(url.c_str(), replyLoop.c_str(), other, handle);
}

void HttpNative::OnHttpCallback(int handle, bool bSuc, const char* url, int nResultCode, const char* body,
                                int other) {
    std::any object = ObjectStore::Get(handle);
    if (!object.has_value()) return;
    // An error of the listener is logged here, so that it doesn't reach the library and the handle
    // is still released below.
    try {
        std::any_cast<HttpCallbackDelegate>(object)(bSuc, url, nResultCode, body, other);
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
    // One reply uses up the handle, which makes room for another request.
    ObjectStore::Remove(handle);
}

}  // namespace W7
