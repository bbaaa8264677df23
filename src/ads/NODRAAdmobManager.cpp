#include "ads/NODRAAdmobManager.h"

#include "ads/NODRAAdmobManagerNewApiImpl.h"
#include "ads/NODRAAdmobManagerOldApiImpl.h"
#include "ads/NodraSDKTest.h"
#include "ads/SdkIntegrateManager.h"
#include "engine/scene/Scene.h"

// That of the chosen implementation. Consent is given before the choice, and goes to the newer one.
static AdSetup& Setup() {
    return NODRAAdmobManager::mIsUseNewApi ? NODRAAdmobManagerNewApiImpl::Setup
                                           : NODRAAdmobManagerOldApiImpl::Setup;
}

void NODRAAdmobManager::Initialize(const std::string& appid, const std::string& interstitialAdUnitId,
                                   const std::string& rewardvideoAdUnitId, const std::string& bannerAdUnitId,
                                   bool isAgreedGDPRPolicy, float timerInterval, bool IsUseNewApi) {
    mIsUseNewApi = IsUseNewApi;
    AdSetup& setup = Setup();
    setup.s_timerInterval = timerInterval;
    AdImplementation::PassConsentToNetworks(isAgreedGDPRPolicy);
    AdImplementation::SetGDPRAgreedStaus(setup, isAgreedGDPRPolicy);
    if (appid.empty())
        return SdkIntegrateManager::Log("there are no advertisements without an application id");
    setup.s_AdmobAppid = appid;
    setup.s_ISAdUnitId = interstitialAdUnitId;
    setup.s_RVAdUnitId = rewardvideoAdUnitId;
    setup.s_BannerAdUnitId = bannerAdUnitId;
    AdAutoTestHelper::Post("Init execute");
    AdLibrary::Current().Initialize(appid);
    AdAutoTestHelper::Post("Init execute success");
    if (mAdmobAdImpl) return;
    Ref<SceneObject> object = Scene::FindOrCreate("AdmobUtil");
    if (IsUseNewApi) {
        object->Add<NODRAAdmobManagerNewApiImpl>();
    } else {
        object->Add<NODRAAdmobManagerOldApiImpl>();
    }
}

void NODRAAdmobManager::SetGDPRAgreedStaus(bool isAgreed) {
    AdImplementation::SetGDPRAgreedStaus(Setup(), isAgreed);
}
bool NODRAAdmobManager::GetGDPRAgreedStaus() { return Setup().isAgreeGDPR; }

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
        NODRAAdmobRewardVideoOnAdRewarded(reward ? *reward : AdNews{AdNews::Rewarded});
    }
    if (NODRAAdmobRewardVideoOnAdClosed.Count() == 0) return;
    NODRAAdmobRewardVideoOnAdClosed({hasCome});
    if (hasCome) implementation.setHasRewarded(false);
}
