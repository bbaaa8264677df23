/*
 * Turns the steps of advertisements into lines of text, logs them and, if switched on, posts each
 * as JSON to the test server. The static Post methods reach the single instance that Initialize
 * creates. PosLogInfo logs first and then has CreateRequest start CreateBaseRequest, a routine
 * that waits for the exchange beside the running game. Read turns the body of a good answer into
 * the message that the callback gets.
 */
#include "ads/AdAutoTestHelper.h"

#include <nlohmann/json.hpp>

#include "ads/NODRAAdmobSetting.h"
#include "ads/SdkIntegrateManager.h"
#include "engine/Device.h"
#include "engine/base/Text.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"

using Json = nlohmann::ordered_json;

template struct Registered<AdAutoTestHelper>;

void AdAutoTestHelper::Initialize(bool adAutoTestHelperOpen) {
    // Set before the check, so a later call can switch the sending on or off while the first
    // helper stays.
    AD_AUTO_TEST_HELPER_OPEN = adAutoTestHelperOpen;
    if (!instance) Scene::FindOrCreate("AdAutoTestHelper")->GetOrAdd<AdAutoTestHelper>();
}

void AdAutoTestHelper::OnCreate() {
    // OnCreate claims the instance for the first helper; a second one changes nothing and isn't
    // kept.
    if (instance) return;
    instance = this;
    Scene::Keep(Object());
    Standstill::Spare(*this);
}

void AdAutoTestHelper::Post(const std::string& msg) {
    // Before Initialize there is no instance, and the text is dropped without even being logged.
    if (instance) instance->PosLogInfo(msg);
}

// {0} is the kind of advertisement. Most end with a text of their own.
static const char* TextOf(AdStep step) {
    switch (step) {
        case AdStep::Request: return "Request{0}Ad    adUnitId:";
        case AdStep::NoAdUnitId: return "Request{0}Ad execute fail    adUnitId is empty";
        case AdStep::HasLoaded: return "Request{0}Ad execute fail    ad has loaded";
        case AdStep::IsOccupied: return "Request{0}Ad execute fail    ad is occupied";
        case AdStep::IsLoading: return "Request{0}Ad execute fail    ad is loading";
        case AdStep::LoadBegins: return "Request{0}Ad execute success";
        case AdStep::Loaded: return "On{0}AdLoaded    adapterName:";
        case AdStep::FailedToLoad: return "On{0}AdFailedToLoad    message:";
        case AdStep::Show: return "Show{0}Ad";
        case AdStep::ShowSuccess: return "Show{0}Ad execute success";
        case AdStep::ShowFail: return "Show{0}Ad execute fail";
        case AdStep::FailedToShow: return "On{0}AdFailedToShow    message:";
        case AdStep::Opened: return "On{0}AdOpening    adapterName:";
        case AdStep::Started: return "On{0}AdStarted    adapterName:";
        // The kind stands here twice: a banner gives "OnBannerAdLeftApplication onBannerAdClick",
        // followed by the adapter's name.
        case AdStep::LeftApplication: return "On{0}AdLeftApplication on{0}AdClick    adapterName:";
        case AdStep::Rewarded: return "On{0}AdRewarded    adapterName:";
        case AdStep::Closed: return "On{0}AdClosed    adapterName:";
    }
    // Reached only by a value outside the enum. With no default in the switch, a compiler can warn
    // when a new step has no text.
    return "";
}

void AdAutoTestHelper::Post(AdKind kind, AdStep step, const std::string& text) {
    // Indexed by the value of AdKind, so the order has to follow that enum. Index 1 with
    // AdStep::Show gives "ShowRewardedVideoAd".
    static constexpr const char* names[] = {"Interstitial", "RewardedVideo", "Banner"};
    Post(Fill(TextOf(step), {names[static_cast<int>(kind)]}) + text);
}

void AdAutoTestHelper::PosLogInfo(const std::string& msg) {
    SdkIntegrateManager::Log("ads: " + msg);
    if (!AD_AUTO_TEST_HELPER_OPEN) return;
    // dump throws on text that isn't valid UTF-8, and the text may come from an advertising
    // library. A message that can't be sent mustn't stop the advertisement it tells of.
    try {
        auto tell = [](const HttpResponseMessage& response) {
            SdkIntegrateManager::Log(response.code == 0 ? "the test server has been told"
                                                        : "the test server can't be told");
        };
        CreateRequest(NODRAAdmobSetting::Get().AD_TEST_ADDRESS, Json{{"log_info", msg}}.dump(), tell, "POST");
    } catch (const std::exception& error) {
        SdkIntegrateManager::LogWarning("the test server can't be told: " + std::string(error.what()));
    }
}

void AdAutoTestHelper::CreateRequest(const std::string& url, const std::string& data,
                                     ResponseCallback responseCallback, const std::string& method) {
    if (version.empty()) version = Device::AppVersion;
    Json facts{{"platform", 2}, {"protocol", Protocol_Version}, {"version", version}};
    // The facts about the app travel as JSON inside a header named data, while the body holds just
    // the message.
    Headers headers{{"Content-Type", "application/json"}, {"platform", "android"}, {"data", facts.dump()}};
    StartRoutine(CreateBaseRequest(url, data, headers, std::move(responseCallback), method));
}

// What the server says in its answer.
static AdAutoTestHelper::HttpResponseMessage Read(const std::string& body) {
    Json answer = Json::parse(body);
    // A missing key gives an empty text and a string loses its quotes, so 0 and "0" read the same;
    // another value is written out as JSON.
    auto text = [&](const char* key) {
        if (!answer.contains(key)) return std::string();
        const Json& value = answer[key];
        return value.is_string() ? value.get<std::string>() : value.dump();
    };
    std::string code = text("code");
    // An answer without a code counts as success; a code that isn't a number throws.
    std::optional<int> number = code.empty() ? 0 : ParseInt(code);
    if (!number) throw std::runtime_error("the test server answers with a strange code: " + code);
    return {body, *number, text("data"), text("msg")};
}

// The parameters are taken by value, since the routine goes on after its caller has returned. They
// live in the routine's frame, which is why the lambda below may refer to them.
Routine AdAutoTestHelper::CreateBaseRequest(std::string url, std::string data, Headers headKeyValues,
                                            ResponseCallback responseCallback, std::string method) {
    auto answer = [&](const HttpResponseMessage& response) {
        if (responseCallback) responseCallback(response);
    };
    if (Device::Network() == Reachability::None) {
        // Without a network nothing is sent, and the callback hears -1 at once.
        answer({"", -1});
        co_return;
    }
    auto exchange = HttpClient::Send(
        {.Method = method, .Url = url, .Headers = headKeyValues, .Body = data, .TotalSeconds = timeOut});
    // Holds a copy of the exchange and stays in the routine's frame, so both last through the
    // wait.
    std::function<bool()> isDone = [exchange] { return exchange->IsDone(); };
    co_await Until(isDone);
    // An error is dealt with before the status, which counts only if an answer came. Both bad
    // cases give -1 and pass on whatever body there is, but only this one is logged.
    if (!exchange->Error.empty()) {
        SdkIntegrateManager::LogError("http error: " + exchange->Error + ", request: " + url);
        answer({exchange->Body, -1, "", "http error"});
    } else if (exchange->Status != 200) {
        answer({exchange->Body, -1});
    } else {
        answer(Read(exchange->Body));
    }
}
