/*
 * Carries each advertisement from the call that shows it to the callback that hears its result.
 * The Show methods store the callback and a fresh adEvents, pause the sound and hand over to the
 * mediation, whose events reach the Handle methods once RegisterCallBack has run. These count and
 * report at once, and leave the callback, the reward and the sound to Later. The stored fields
 * belong to a single show, so a second one mustn't begin before the first has ended.
 */
#include "ads/ADManager.h"

#include "ads/GDPRManager.h"
#include "ads/NODRAAdmobManager.h"
#include "ads/SDKManager.h"
#include "ads/SdkIntegrateManager.h"
#include "core/StartupState.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "engine/Engine.h"
#include "engine/storage/Preferences.h"
#include "ui/AlertManager.h"
#include "ui/AudioController.h"

static NODRAAdmobManager& Mediation() { return NODRAAdmobManager::Instance(); }

// Moves the action to the main thread. While the engine is quitting, it runs at once on the
// caller's thread; without StartupState::MB it isn't run.
static void Later(std::function<void()> action) {
    if (Engine::IsQuitting()) return action();  // there will be no later
    if (StartupState::MB) StartupState::MB->MoveToMainThread(std::move(action));
}

static void SayThereIsNoVideo() {
    AlertManager::Instance().Call(Translated("AdsNotLoaded"), AlertType::Error);
}

// Counts on this device. Is it the first one?
static bool IsFirst(const char* key) {
    int count = Preferences::GetInt(key);
    // The count rises with each call: the first finds 0, stores 1 and answers true, the second
    // finds 1 and answers false. It is saved at once, so the answer outlasts a restart.
    Preferences::SetInt(key, count + 1);
    Preferences::Save();
    return count == 0;
}

void ADManager::InitAD() {
    bool isAgreed = NODRAAdmobManager::GetGDPRAgreedStaus();
    bool staysInformed = GDPRManager::Instance().CheckIfGDPRAgreedAdStayInformed();
    // Both are needed: the consent itself, and the choice to stay informed.
    SdkIntegrateManager::Initialize(isAgreed && staysInformed);
    RegisterCallBack();
}

void ADManager::RegisterCallBack() {
    Mediation().NODRAAdmobInterstitialOnAdClosed.Add({this, &ADManager::HandleInterstitialClosed});
    Mediation().NODRAAdmobInterstitialOnAdFailedToShow.Add({this, &ADManager::HandleInterstitialFailed});
    Mediation().NODRAAdmobRewardVideoOnAdClosed.Add({this, &ADManager::HandleRewardedVideoClosed});
    Mediation().NODRAAdmobRewardVideoOnAdFailedToShow.Add({this, &ADManager::HandleRewardedVideoFailed});
}

void ADManager::UnRegisterCallBack() {
    // Remove is given the same pair of object and method as Add. A handler that is added in
    // RegisterCallBack needs its counterpart here, or it stays registered after Finish.
    Mediation().NODRAAdmobInterstitialOnAdClosed.Remove({this, &ADManager::HandleInterstitialClosed});
    Mediation().NODRAAdmobInterstitialOnAdFailedToShow.Remove({this, &ADManager::HandleInterstitialFailed});
    Mediation().NODRAAdmobRewardVideoOnAdClosed.Remove({this, &ADManager::HandleRewardedVideoClosed});
    Mediation().NODRAAdmobRewardVideoOnAdFailedToShow.Remove({this, &ADManager::HandleRewardedVideoFailed});
}

bool ADManager::IsInterstitialReady() const { return Mediation().IsInterstitialReady(); }
bool ADManager::IsRewardedVideoReady() const { return Mediation().IsRewardedVideoReady(); }

// --- Between two screens ---

void ADManager::ShowInterstitialAd(Action<bool> callback, InterAdSource type, const AdShowValues& values) {
    // A whole new record, so that the result and the first-time mark of the last advertisement
    // don't get into this one.
    adEvents = {.adType = 2, .adNet = 4, .adClick = true, .InterstitialAdScene = static_cast<int>(type)};
    mInterstitialCallBack = std::move(callback);
    ++SDKManager::Instance().InterstitialAdCount;
    if (!mInterstitialCallBack) return;
    // The member is emptied before the call, so a callback that asks for the next advertisement
    // stores its own without having it wiped out afterwards.
    if (!IsInterstitialReady()) return std::exchange(mInterstitialCallBack, {})(false);
    // Paused only once something is sure to be asked for; EndInterstitial undoes it, whether the
    // advertisement closes or fails.
    AudioController::PauseSoundState(true);
    Mediation().ShowInterstitialAd(values);
}

void ADManager::HandleInterstitialClosed() {
    adEvents.AdResult = true;
    adEvents.interAdFirst = IsFirst("InterCount");
    SDKManager::Instance().CheckDayCount();
    SDKManager::Instance().InterAdCount = 0;
    // Sent after the result and the first-time mark have been filled in.
    SDKManager::Instance().taManager.adEvents.TrackAd(adEvents);
    Later([this] { EndInterstitial(true); });
}

void ADManager::HandleInterstitialFailed(const AdNews&) {
    Later([this] { EndInterstitial(false); });
}

void ADManager::EndInterstitial(bool wasShown) {
    if (wasShown) ++SDKManager::Instance().InterstitialAdCount;
    std::exchange(mInterstitialCallBack, {})(wasShown);
    AudioController::PauseSoundState(false);
}

// --- Videos that pay ---

void ADManager::ShowRewardedVideoAd(RewardAdSource type, int amount, Action<bool> call_back, vec3 position,
                                    TACoinEvents::ItemSource source, const AdShowValues& values) {
    adEvents = {.adType = 1, .adNet = 4, .adClick = true, .rewardAdScene = static_cast<int>(type)};
    // Kept in members because the reward is due only when the video closes, and that news tells no
    // more than whether it was earned.
    _incentiveType = type;
    _incentiveSource = source;
    _incentiveAmount = amount;
    mRewardCallBack = std::move(call_back);
    _position = position;
    // HandleRewardedVideoFailed doesn't set this, so without the reset its callback would hear the
    // result of the video before.
    _completedRes = false;
    if (source == TACoinEvents::Single_levelx2)
        SDKManager::Instance().taManager.itemEvents.TrackSourceItem(TAItemEvents::Coins,
                                                                    TAItemEvents::Single_modeX2, amount);
    if (!IsRewardedVideoReady()) return SayThereIsNoVideo();
    AudioController::PauseSoundState(true);
    Mediation().ShowRewardedVideoAd(values);
}

void ADManager::HandleRewardedVideoClosed(const NODRAAdsCustomEvent& event) {
    _completedRes = event.needRewarded;
    // Counting and reporting are for videos that have earned their reward; a skipped one goes
    // straight on to its message.
    if (_completedRes) {
        SDKManager& sdk = SDKManager::Instance();
        sdk.CheckDayCount();
        ++sdk.RewardedAdCount;
        sdk.InterAdCount = 0;
        adEvents.RewardAdFirst = IsFirst("RewardCount");
        adEvents.AdResult = true;
        sdk.taManager.adEvents.TrackAd(adEvents);
    }
    Later([this] {
        // The reward is granted before EndRewardedVideo, whose Flush then saves it together with
        // whatever the callback has changed.
        if (_completedRes) {
            GrantReward();
        } else {
            AlertManager::Instance().Call(Translated("Video skipped: no reward this time"),
                                          AlertType::Normal);
        }
        EndRewardedVideo();
    });
}

void ADManager::HandleRewardedVideoFailed(const AdNews&) {
    Later([this] {
        SayThereIsNoVideo();
        EndRewardedVideo();
    });
}

void ADManager::EndRewardedVideo() {
    std::exchange(mRewardCallBack, {})(_completedRes);
    if (_completedRes) DataManager::Flush();  // a video that was watched to its end isn't asked for twice
    AudioController::PauseSoundState(false);
}
