/*
 * Loads and shows advertisements straight through the library, with one wrapper for videos that
 * pay and one for those between screens. AdManager::Init comes first, as it creates both
 * advertisements and starts their first loads. Their news is brought to the main thread and ends
 * up in Hear. A show keeps its callback and pauses the sound; once the advertisement closes or
 * fails to show, the callback is answered, the sound returns and the next load begins.
 */
#include "ads/DirectAds.h"

#include "ads/ADManager.h"
#include "ads/NODRAAdmobSetting.h"
#include "ads/NODRAEngineThreadDispatcher.h"
#include "ads/SDKManager.h"
#include "analytics/TAManager.h"
#include "core/ServerTime.h"
#include "core/StartupState.h"
#include "data/Localization.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "ui/AlertManager.h"
#include "ui/AudioController.h"

void AdManager::Init() {
    const NODRAAdmobSetting& settings = NODRAAdmobSetting::Get();
    // Comes before the wrappers, whose news passes through the dispatcher as soon as they load.
    NODRAEngineThreadDispatcher::Initialize();
    AdLibrary::Current().Initialize(settings.appId());
    Rewarded.Initialize(Device::IsDevelopmentBuild ? settings.ADMOB_TEST_AD_UNIT_ID_ANDROID
                                                   : settings.rewardedVideoAdUnitId());
    Interstitial.Initialize(settings.interstitialAdUnitId());
}

void AdManager::CheckDayCount() {
    if (!ServerTime::IsNewDaySince(LastDay)) return;
    InterstitialAdCount = RewardedAdCount = 0;
    LastDay = ServerTime::Now();
}

// --- One advertisement ---

void DirectAd::Initialize(const std::string& adUnitId) {
    _adUnitId = adUnitId;
    _ad = AdLibrary::Current().Create(_kind);
    // Set before the first load, so that its answer isn't missed. The news is copied because the
    // inner function may run later, and the wrapper must outlive whatever is still waiting to call
    // it.
    _ad->Heard = [this](const AdNews& news) {
        NODRAEngineThreadDispatcher::RunOnMainThread([this, news] { Hear(news); });
    };
    RequestNewAd();
}

void DirectAd::RequestNewAd() const { _ad->Load(_adUnitId, {}); }

void DirectAd::RefreshReadiness() {
    AdManager::CheckDayCount();
    TAManager::Instance().AdEvents.TrackEvent({});
    // IsReady gives this stored answer and doesn't ask the library, so it is only as fresh as the
    // last refresh.
    _isAvailable = _ad->IsLoaded();
    if (!_isAvailable && StartupState::MB) StartupState::MB->StartRoutine(AskUntilReady());
}

Routine DirectAd::AskUntilReady() {
    constexpr int MostAnswers = 10;
    // Asks at once and then after each wait: ten questions with nine waits between them, about 1.8
    // seconds in all. The answer is stored before the count is checked, so the last one counts
    // too.
    for (int answers = 1; !(_isAvailable = _ad->IsLoaded()) && answers < MostAnswers; ++answers)
        co_await Seconds(0.2);
}

// --- Videos that pay ---

void Rewarded::Show(IncentiveType type, int amount, Action<bool> callback, vec3 position,
                    TACoinEvents::ItemSource source) {
    _incentiveType = type;
    _incentiveSource = source;
    _incentiveCallback = std::move(callback);
    _incentiveAmount = amount;
    _position = position;
    // Cleared for each show, or a reward earned earlier would pay for a video that was broken off.
    _completedRes = false;
    if (!_ad) return;
    if (!_ad->IsLoaded()) return AlertManager::Instance().Call(Translated("AdsNotLoaded"), AlertType::Error);
    AudioController::PauseSoundState(true);
    _ad->Show();
}

// A reward is only noted here and paid in End, so it has to be heard before the video closes. A
// video that fails to show ends the same way, with nothing earned.
void Rewarded::Hear(const AdNews& news) {
    switch (news.What) {
        case AdNews::Rewarded:
            ++SDKManager::Instance().RewardedAdCount;
            _completedRes = true;
            return;
        case AdNews::FailedToShow:
        case AdNews::Closed: return End();
        case AdNews::FailedToLoad: Log::Error("no video could be loaded: " + news.Text); [[fallthrough]];
        case AdNews::Loaded: return RefreshReadiness();
        default: return;
    }
}

void Rewarded::End() {
    if (_completedRes) Grant();
    RefreshReadiness();
    // The callback is taken out before it runs, so it can't be called twice, and one set during
    // the call isn't lost.
    std::exchange(_incentiveCallback, {})(_completedRes);
    AudioController::PauseSoundState(false);
    RequestNewAd();
}

// --- Between two screens ---

void Interstitial::Show(Action<bool> callback) {
    ++SDKManager::Instance().InterstitialAdCount;
    // An advertisement that exists but hasn't loaded answers false.
    if (!_ad || !_ad->IsLoaded()) return callback(!_ad);  // nobody waits for what was never begun
    _incentiveCallback = std::move(callback);
    AudioController::PauseSoundState(true);
    _ad->Show();
}

void Interstitial::Hear(const AdNews& news) {
    switch (news.What) {
        case AdNews::FailedToShow:
        case AdNews::Closed:
            ++SDKManager::Instance().InterstitialAdCount;
            RefreshReadiness();
            // True after a failed show as well, since the way is free either way.
            std::exchange(_incentiveCallback, {})(true);
            AudioController::PauseSoundState(false);
            return RequestNewAd();
        case AdNews::FailedToLoad:
            Log::Error("no advertisement could be loaded: " + news.Text);
            [[fallthrough]];
        case AdNews::Loaded: return RefreshReadiness();
        default: return;
    }
}
