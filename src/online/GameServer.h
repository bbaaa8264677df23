#pragma once

#include <functional>
#include <string>

#include "core/collections/OrderedList.h"
#include "engine/net/WebRequest.h"
#include "engine/scene/Routine.h"
#include "native/HttpNative.h"
#include "online/ServerReply.h"

// A request's fields, in the order in which they are sent.
class RequestFields {
public:
    void Set(const std::string& name, const std::string& text);  // a known name keeps its place
    void Set(const std::string& name, const char* text) { Set(name, std::string(text)); }
    void Set(const std::string& name, int number);
    void Set(const std::string& name, bool value);
    std::string ToJson() const;

private:
    void SetRaw(const std::string& name, std::string json);
    Data::OrderedList<std::string, std::string> _fields;  // each already as JSON
};

// The signed way to the game server. Where it is, and the key of the signature, stand in the settings
// `GameServer`, and where the social network keeps its members' pictures; the environment's DIRTWING_SERVER
// goes before them. Without an address every request fails.
class GameServer {
public:
    using WebAction = std::function<void(const WebRequest&)>;

    static Routine HttpRequest(std::string method, RequestFields data,
                               W7::HttpNative::HttpCallbackDelegate callback);
    static Routine MPRequest(std::string method, WebForm form, WebAction SuccessCallback,
                             WebAction FailureCallback);

    // JSON requests without a routine.
    static void Send(const std::string& method, RequestFields data, const std::string& playerName,
                     W7::HttpNative::HttpCallbackDelegate callback, bool tellsAccount = true);
    static std::shared_ptr<ServerReply> Ask(const std::string& method, const RequestFields& data);

    static std::string Address(const std::string& method);
    static std::string PictureAddress();  // without a slash at its end; empty: there are none
    static const char* UnlockType();      // "A" or "B"

    static void W7SignRequest(RequestFields& data);
    static void SignRequest(WebForm& form);
};
