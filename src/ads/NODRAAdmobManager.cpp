/*
 * Stands between the game and two implementations of advertisements. Initialize chooses one, fills
 * its settings, passes the consent on, starts the library and adds the implementation to a scene
 * object; the instance methods then hand their calls to mAdmobAdImpl. The settings are static in
 * each implementation, so they can be written before its object exists. mIsUseNewApi decides which
 * of the two sets is read and written.
 */
#include "ads/NODRAAdmobManager.h"

#include "ads/NODRAAdmobManagerNewApiImpl.h"
#include "ads/NODRAAdmobManagerOldApiImpl.h"
#include "ads/NodraSDKTest.h"
#include "ads/SdkIntegrateManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Scene.h"

// That of the chosen implementation. Consent is given before the choice, and goes to the newer one.
static AdSetup& Setup() {
    return NODRAAdmobManager::mIsUseNewApi ? NODRAAdmobManagerNewApiImpl::Setup
                                           : NODRAAdmobManagerOldApiImpl::Setup;
}

// --- Consent ---

static void SetConsent(AdSetup& setup, bool isAgreed) {
    SdkIntegrateManager::Log("advertisements chosen for the player: " + ToText(isAgreed));
    // Kept in the settings first, so the choice is remembered even where the bridge class is not
    // found.
    setup.isAgreeGDPR = isAgreed;
    if (const JavaClass* bridge = LoadJavaClassHelper::getNativeBridgeClass())
        bridge->CallStatic("setAdmobConsentStatus", {ToText(isAgreed)});
}

// The networks behind the library are told once.
static void PassConsentToNetworks(bool isAgreed) {
    static bool isPassed = false;
    // The exchange gives back the old value: false for the first call, which goes on, and true for
    // later ones, which leave. A change of mind afterwards goes through SetConsent to the settings
    // and the bridge, but not to these networks.
    if (std::exchange(isPassed, true)) return;
    // Each network takes the answer in its own form. For a refusal Vungle gets "2" and Tapjoy "0",
    // while Chartboost gets the text of true, as its question is the reverse.
    const std::pair<std::string, JavaClass::Arguments> networks[] = {
        {"Engine", {ToText(isAgreed)}},
        {"Vungle", {isAgreed ? "1" : "2", "1.0.0"}},  // the version of what he was asked
        {"IronSource", {ToText(isAgreed)}},
        {"AppLovin", {ToText(isAgreed)}},
        {"Chartboost", {ToText(!isAgreed)}},  // does it have to hold back?
        {"Tapjoy", {isAgreed ? "1" : "0"}},
    };
    for (const auto& [name, arguments] : networks)
        if (const JavaClass* network =
                LoadJavaClassHelper::LoadJavaClass("com.nodra.ad.mediation." + name + "Consent"))
            network->CallStatic("setConsent", arguments);
}

void NODRAAdmobManager::SetGDPRAgreedStaus(bool isAgreed) { SetConsent(Setup(), isAgreed); }
bool NODRAAdmobManager::GetGDPRAgreedStaus() { return Setup().isAgreeGDPR; }

// --- The start ---

void NODRAAdmobManager::Initialize(const std::string& appid, const std::string& interstitialAdUnitId,
                                   const std::string& rewardvideoAdUnitId, const std::string& bannerAdUnitId,
                                   bool isAgreedGDPRPolicy, float timerInterval, bool IsUseNewApi) {
    // Has to be set before Setup() is called, which picks its reference by this flag.
    mIsUseNewApi = IsUseNewApi;
    AdSetup& setup = Setup();
    setup.s_timerInterval = timerInterval;
    PassConsentToNetworks(isAgreedGDPRPolicy);
    // Done before the library starts and before the check of appid, so the consent is recorded
    // even when there will be no advertisements.
    SetConsent(setup, isAgreedGDPRPolicy);
    if (appid.empty())
        return SdkIntegrateManager::Log("there are no advertisements without an application id");
    // Filled before an implementation is added below, since the newer one is constructed with this
    // setup.
    setup.s_AdmobAppid = appid;
    setup.s_ISAdUnitId = interstitialAdUnitId;
    setup.s_RVAdUnitId = rewardvideoAdUnitId;
    setup.s_BannerAdUnitId = bannerAdUnitId;
    AdAutoTestHelper::Post("Init execute");
    AdLibrary::Current().Initialize(appid);
    AdAutoTestHelper::Post("Init execute success");
    // A repeated call renews the settings, but must not add a second implementation beside the one
    // in use.
    if (mAdmobAdImpl) return;
    Ref<SceneObject> object = Scene::FindOrCreate("AdmobUtil");
    if (IsUseNewApi) {
        object->Add<NODRAAdmobManagerNewApiImpl>();
    } else {
        object->Add<NODRAAdmobManagerOldApiImpl>();
    }
}

// Until Initialize has chosen, Setup() is the newer one's, so values for the older one have to be
// set after it.
void NODRAAdmobManager::SetBannerInfo(BannerViewSize size, BannerViewPostion postion) {
    Setup().s_BannerViewSize = size;
    Setup().s_BannerViewPostion = postion;
}
void NODRAAdmobManager::SetnodraAdsTableName(const std::string& tableName) {
    Setup().s_adsTableName = tableName;
}

void NODRAAdmobManager::ShowMediationTestSuite(const std::string& appid) const {
    const AdSetup& setup = Setup();
    NodraSDKTest::Initialize(appid, setup.s_ISAdUnitId, setup.s_RVAdUnitId, setup.s_BannerAdUnitId, "");
    NodraSDKTest::Instance()->OpenAdmobTestUI();
}

// --- Passed on ---

static NODRAAdInterface& Implementation() {
    // Takes the calls while there is no implementation, so the methods below need no null check.
    static NODRAAdInterface none;
    NODRAAdInterface* implementation = NODRAAdmobManager::mAdmobAdImpl.Get();
    return implementation ? *implementation : none;
}

void NODRAAdmobManager::ResetInterstitialAdUnitId(const std::string& adUnitId) {
    Implementation().ResetInterstitialAdUnitId(adUnitId);
}
void NODRAAdmobManager::ResetRewardVideoAdUnitId(const std::string& adUnitId) {
    Implementation().ResetRewardVideoAdUnitId(adUnitId);
}
void NODRAAdmobManager::ResetBannerAdUnitId(const std::string& adUnitId) {
    Implementation().ResetBannerAdUnitId(adUnitId);
}
void NODRAAdmobManager::RequestBanner(const std::string& adUnitId, BannerViewSize size,
                                      BannerViewPostion postion) {
    Implementation().RequestBanner(adUnitId, size, postion);
}
bool NODRAAdmobManager::IsBannerReady() const { return Implementation().IsBannerReady(); }
void NODRAAdmobManager::ShowBannerView(const AdShowValues& values) {
    Implementation().ShowBannerView(values);
}
void NODRAAdmobManager::HiddenBannerView() { Implementation().HiddenBannerView(); }
void NODRAAdmobManager::RequestInterstitialAd(const std::string& adUnitId, bool isRetry) {
    Implementation().RequestInterstitialAd(adUnitId, isRetry);
}
bool NODRAAdmobManager::IsInterstitialReady() const { return Implementation().IsInterstitialReady(); }
bool NODRAAdmobManager::IsInterstitialAdLoading() const { return Implementation().IsInterstitialAdLoading(); }
bool NODRAAdmobManager::ShowInterstitialAd(const AdShowValues& values) {
    return Implementation().ShowInterstitialAd(values);
}
void NODRAAdmobManager::RequestRewardedVideoAd(const std::string& adUnitId, bool isRetry) {
    Implementation().RequestRewardedVideoAd(adUnitId, isRetry);
}
bool NODRAAdmobManager::IsRewardedVideoReady() const { return Implementation().IsRewardedVideoReady(); }
bool NODRAAdmobManager::IsRewardedVideoAdLoading() const {
    return Implementation().IsRewardedVideoAdLoading();
}
bool NODRAAdmobManager::ShowRewardedVideoAd(const AdShowValues& values) {
    return Implementation().ShowRewardedVideoAd(values);
}

// --- A late reward ---

void NODRAAdmobManager::DelayHandleRewardBasedVideoClosed() {
    NODRAAdInterface& implementation = Implementation();
    bool hasCome = implementation.IsHasRewarded();
    if (hasCome) {
        const AdNews* reward = implementation.getvideoRewardedEventArgs();
        // The details can be missing although the reward has come. The listeners are then told
        // with a bare Rewarded, so the reward is not lost.
        NODRAAdmobRewardVideoOnAdRewarded(reward ? *reward : AdNews{AdNews::Rewarded});
    }
    if (NODRAAdmobRewardVideoOnAdClosed.Count() == 0) return;
    // Told after the reward, so whoever hears of the closing has already heard of the reward, and
    // can see from needRewarded whether there was one.
    NODRAAdmobRewardVideoOnAdClosed({hasCome});
    // Cleared once the closing is told, so that the next video does not inherit this reward.
    if (hasCome) implementation.setHasRewarded(false);
}
