#include "online/GameServer.h"

#include <cstdlib>
#include <nlohmann/json.hpp>

#include "app/GameVersionManager.h"
#include "app/ServerTime.h"
#include "core/Sha1.h"
#include "core/persistance/Settings.h"
#include "data/DataManager.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "native/CoreNative.h"
#include "online/MultiplayerManager.h"

namespace {

struct ServerSettings {
    std::string Address;  // ends in a slash
    std::string Key;

    void Describe(Fields& fields) {
        fields("Address", Address);
        fields("Key", Key);
    }

    static const ServerSettings& Get() {
        static const ServerSettings settings = [] {
            ServerSettings read;
            qvt::core::persistance::LoadSettings("GameServer", read);
            if (const char* address = std::getenv("DIRTWING_SERVER")) read.Address = address;
            bool isLocal =
                read.Address.starts_with("http://127.0.0.1") || read.Address.starts_with("http://localhost");
            if (!read.Address.empty() && !read.Address.starts_with("https://") && !isLocal) {
                Log::Error("the game server's address must begin with https");
                read.Address.clear();
            }
            return read;
        }();
        return settings;
    }
};

struct Signature {
    std::string Mark;
    std::string MarkIV;

    Signature() {
        std::int64_t ticks = (ServerTime::Now() - DateTime(1970, 1, 1, 8)).Ticks;
        char text[32];
        std::snprintf(text, sizeof text, "%.15g", static_cast<double>(ticks) * 0.0001 * 100.0);
        Mark = text;
        MarkIV =
            Sha1::Sha1Sum(Mark + Device::UniqueId() + MultiplayerManager::FBID + ServerSettings::Get().Key);
    }
};

const char* UnlockType() { return DataManager::MPTypeUlock() != 0 ? "B" : "A"; }

}  // namespace

// --- Fields ---

void RequestFields::SetRaw(const std::string& name, std::string json) { _fields.Set(name, std::move(json)); }
void RequestFields::Set(const std::string& name, const std::string& text) {
    SetRaw(name, nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace));
}
void RequestFields::Set(const std::string& name, int number) { SetRaw(name, ToText(number)); }
void RequestFields::Set(const std::string& name, bool value) { SetRaw(name, ToText(value)); }

std::string RequestFields::ToJson() const {
    std::vector<std::string> members;
    for (const auto& [name, json] : _fields) members.push_back(nlohmann::json(name).dump() + ":" + json);
    return "{" + Join(members, ",") + "}";
}

// --- Requests ---

bool GameServer::IsKnown() { return !ServerSettings::Get().Address.empty(); }

void GameServer::W7SignRequest(RequestFields& data) {
    Signature signature;
    data.Set("Mark", signature.Mark);
    data.Set("MarkIV", signature.MarkIV);
}

void GameServer::SignRequest(WebForm& form) {
    Signature signature;
    form.Add("Mark", signature.Mark);
    form.Add("MarkIV", signature.MarkIV);
}

Routine GameServer::HttpRequest(std::string method, RequestFields data,
                                W7::HttpNative::HttpCallbackDelegate callback) {
    std::string address = ServerSettings::Get().Address + method;
    data.Set("UID", Device::UniqueId());
    data.Set("MPID", MultiplayerManager::MPID);
    data.Set("device_id", MultiplayerManager::ThirdMPID);
    data.Set("FBID", MultiplayerManager::FBID);
    data.Set("Token", "");
    data.Set("Version", GameVersionManager::V);
    data.Set("name", MultiplayerManager::PlayerName());
    data.Set("Method", method);
    data.Set("MPTypeUlock", UnlockType());
    data.Set("MPVersion", "4");
    data.Set("api_version", 1);
    data.Set("OSType", 0);
    W7SignRequest(data);
    if (IsKnown()) {
        W7::HttpNative::w7http_httpPost(address, data.ToJson(), callback,
                                        W7::CoreNative::w7core_getMainRecvQueue(), 0);
    } else {
        callback(false, address, 0, "", 0);
    }
    co_await Seconds(1);
}

Routine GameServer::MPRequest(std::string method, WebForm form, WebAction SuccessCallback,
                              WebAction FailureCallback) {
    form.Add("UID", Device::UniqueId());
    form.Add("MPID", MultiplayerManager::MPID);
    form.Add("FBID", MultiplayerManager::FBID);
    form.Add("Token", "");
    form.Add("Version", GameVersionManager::V);
    form.Add("name", MultiplayerManager::PlayerName());
    form.Add("Method", method);
    form.Add("MPTypeUlock", UnlockType());
    form.Add("MPVersion", "3");
    form.Add("OSType", "0");
    SignRequest(form);
    std::string address = ServerSettings::Get().Address + method;
    for (int attempts = method == "post_a_game" ? 7 : 5;;) {
        WebRequest request = WebRequest::Post(address, form);
        co_await Until([=] { return request.IsDone(); });
        if (request.Error().empty()) {
            if (SuccessCallback) SuccessCallback(request);
            co_return;
        }
        if (request.Error().find("Internal Server Error") != std::string::npos) {
            SignRequest(form);
            co_await Seconds(0.7);
        }
        if (Device::IsDevelopmentBuild)
            Log::Info("retry: \"" + method + "\" " + request.Error() +
                      " data: " + ToText(static_cast<int>(form.Fields().size())) + " fields");
        co_await Seconds(0.5);
        if (--attempts > 0) continue;
        if (FailureCallback) FailureCallback(request);
        co_return;
    }
}
