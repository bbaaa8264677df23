/*
 * Builds, signs and sends the game's requests to its server. Send posts them as JSON, and both
 * HttpRequest and Ask go through it: the first passes the answer to a callback, the second into a
 * shared ServerReply. MPRequest posts a form instead and tries again after an error. Either way
 * the fields of device, profile and version are added here, so callers bring only what belongs to
 * their method.
 */
#include "online/GameServer.h"

#include <cstdlib>
#include <nlohmann/json.hpp>

#include "core/FromOutside.h"
#include "core/GameVersionManager.h"
#include "core/ServerTime.h"
#include "core/persistance/Settings.h"
#include "data/DataManager.h"
#include "data/OnlineProfile.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "native/CoreNative.h"
#include "native/SocialNetwork.h"
#include "online/RequestSignature.h"

namespace {

struct ServerSettings {
    std::string Address;  // ends in a slash
    std::string Key;
    std::string Pictures;

    void Describe(Fields& fields) {
        fields("Address", Address);
        fields("Key", Key);
        fields("Pictures", Pictures);
    }

    // The shipped settings are read once, at the first call. DIRTWING_SERVER replaces the address
    // and the pictures' address made from it, while the key stays the shipped one. Its value must
    // end in a slash as well, because method names and "pictures" are appended directly.
    static ServerSettings Get() {
        static const ServerSettings shipped = [] {
            ServerSettings read;
            qvt::core::persistance::LoadSettings("GameServer", read);
            return read;
        }();
        const char* address = std::getenv("DIRTWING_SERVER");
        return address ? ServerSettings{address, shipped.Key, std::string(address) + "pictures"} : shipped;
    }
};

// The current time goes into the signature, so it is made anew for each request and not kept.
RequestSignature Sign() {
    return RequestSignature(ServerTime::Now(), Device::UniqueId(), OnlineProfile::FBID,
                            ServerSettings::Get().Key);
}

// Whoever is logged in with the social network shows it by this.
std::string Token() { return OnlineProfile::HasFB ? SocialNetwork::Current().Token() : ""; }

}  // namespace

std::string GameServer::Address(const std::string& method) { return ServerSettings::Get().Address + method; }
std::string GameServer::PictureAddress() { return ServerSettings::Get().Pictures; }
const char* GameServer::UnlockType() { return DataManager::MPTypeUlock() != 0 ? "B" : "A"; }

// --- Fields ---

void RequestFields::SetRaw(const std::string& name, std::string json) { _fields.Set(name, std::move(json)); }
// Turns the text into a quoted and escaped JSON string. Bytes that are not valid UTF-8 are
// replaced; by default the library would throw on them.
void RequestFields::Set(const std::string& name, const std::string& text) {
    SetRaw(name, nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace));
}
void RequestFields::Set(const std::string& name, int number) { SetRaw(name, ToText(number)); }
void RequestFields::Set(const std::string& name, bool value) { SetRaw(name, ToText(value)); }

// The values are JSON already and go in as they are; only the names are still quoted. A field n
// with the number 1 gives {"n":1}. Whatever SetRaw is given must therefore be valid JSON, or the
// whole body is broken.
std::string RequestFields::ToJson() const {
    std::vector<std::string> members;
    for (const auto& [name, json] : _fields) members.push_back(nlohmann::json(name).dump() + ":" + json);
    return "{" + Join(members, ",") + "}";
}

// --- Requests ---

void GameServer::W7SignRequest(RequestFields& data) {
    RequestSignature signature = Sign();
    data.Set("Mark", signature.Mark);
    data.Set("MarkIV", signature.MarkIV);
}

void GameServer::SignRequest(WebForm& form) {
    RequestSignature signature = Sign();
    form.Add("Mark", signature.Mark);
    form.Add("MarkIV", signature.MarkIV);
}

// Takes the fields by value, so the ones added here do not show up in the caller's own. Without
// tellsAccount, FBID and Token are left out.
void GameServer::Send(const std::string& method, RequestFields data, const std::string& playerName,
                      W7::HttpNative::HttpCallbackDelegate callback, bool tellsAccount) {
    data.Set("UID", Device::UniqueId());
    data.Set("MPID", OnlineProfile::MPID);
    data.Set("device_id", OnlineProfile::ThirdMPID);
    if (tellsAccount) {
        data.Set("FBID", OnlineProfile::FBID);
        data.Set("Token", Token());
    }
    data.Set("Version", GameVersionManager::V);
    data.Set("name", playerName);
    data.Set("Method", method);
    data.Set("MPTypeUlock", UnlockType());
    data.Set("MPVersion", "4");
    data.Set("api_version", 1);
    data.Set("OSType", 0);
    W7SignRequest(data);
    W7::HttpNative::w7http_httpPost(Address(method), data.ToJson(), std::move(callback),
                                    W7::CoreNative::w7core_getMainRecvQueue(), 0);
}

// Ends one second after sending, whether or not the answer has come; only the callback tells of
// that.
Routine GameServer::HttpRequest(std::string method, RequestFields data,
                                W7::HttpNative::HttpCallbackDelegate callback) {
    Send(method, data, OnlineProfile::PlayerName(), callback);
    co_await Seconds(1);
}

// Returns at once with a reply that is still blank; the callback fills it in later. Both share
// ownership, so the answer has a place to go even if the caller has dropped the reply. After a
// failure the first member is true as well, but the body stays empty.
std::shared_ptr<ServerReply> GameServer::Ask(const std::string& method, const RequestFields& data) {
    auto reply = std::make_shared<ServerReply>();
    Send(method, data, OnlineProfile::PlayerName(),
         [reply, method](bool isSuccess, const std::string&, int code, const std::string& body, int) {
             *reply = {true, code, isSuccess ? body : ""};
             if (!isSuccess) Log::Error("\"" + method + "\" failed: " + FromOutside::Failure(code, body));
         });
    return reply;
}

// Calls one of the two callbacks, once, when it is through; either may be empty. The arguments are
// taken by value because the routine goes on after its caller has returned, when references could
// dangle.
Routine GameServer::MPRequest(std::string method, WebForm form, WebAction SuccessCallback,
                              WebAction FailureCallback) {
    form.Add("UID", Device::UniqueId());
    form.Add("MPID", OnlineProfile::MPID);
    form.Add("FBID", OnlineProfile::FBID);
    form.Add("Token", Token());
    form.Add("Version", GameVersionManager::V);
    form.Add("name", OnlineProfile::PlayerName());
    form.Add("Method", method);
    form.Add("MPTypeUlock", UnlockType());
    form.Add("MPVersion", "3");
    form.Add("OSType", "0");
    SignRequest(form);
    std::string address = Address(method);
    WebRequest request;
    // Counts all attempts, not just the repeated ones: 7 for post_a_game, 5 for other methods.
    for (int left = method == "post_a_game" ? 7 : 5; left > 0; --left) {
        request = WebRequest::Post(address, form);
        co_await request.Finished();
        if (request.Error().empty()) {
            if (SuccessCallback) SuccessCallback(request);
            co_return;
        }
        // After this error the form is signed again with the current time, and the pause grows to
        // 0.7 + 0.5 = 1.2 seconds. Other errors repeat the same form after 0.5.
        if (request.Error().find("Internal Server Error") != std::string::npos) {
            SignRequest(form);
            co_await RealSeconds(0.7);
        }
        if (Device::IsDevelopmentBuild)
            Log::Info("retry: \"" + method + "\" " + request.Error() +
                      " data: " + ToText(static_cast<int>(form.Fields().size())) + " fields");
        // Also waited after the last attempt, before the failure is reported.
        co_await RealSeconds(0.5);
    }
    // Gets the request of the last attempt, so the error is the latest one.
    if (FailureCallback) FailureCallback(request);
}
