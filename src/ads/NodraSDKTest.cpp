/*
 * Puts up a screen with buttons that load and show advertisements, and a label that tells what
 * came of it. Initialize stores the unit ids and creates the component; OpenAdmobTestUI then
 * listens to the advertisement manager and builds the screen. The buttons read the stored ids when
 * they are pressed, so Initialize has to come first.
 */
#include "ads/NodraSDKTest.h"

#include "ads/NODRAAdmobManager.h"
#include "ads/SdkIntegrateManager.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"

template struct Registered<NodraSDKTest>;

void NodraSDKTest::Initialize(const std::string& admobAppId, const std::string& interstitialAdUnitId,
                              const std::string& rewardedVideoAdUnitId, const std::string& bannerAdUnitId,
                              const std::string& nativeAdUnitId) {
    s_admobAppId = admobAppId;
    s_interstitialAdUnitId = interstitialAdUnitId;
    s_rewardedVideoAdUnitId = rewardedVideoAdUnitId;
    s_bannerAdUnitId = bannerAdUnitId;
    s_nativeAdUnitId = nativeAdUnitId;
    SdkIntegrateManager::Log("advertisements can be tried out: " + admobAppId + ", " + interstitialAdUnitId +
                             ", " + rewardedVideoAdUnitId + ", " + bannerAdUnitId + ", " + nativeAdUnitId);
    Scene::FindOrCreate("NodraSDKTest")->GetOrAdd<NodraSDKTest>();
}

void NodraSDKTest::OnCreate() {
    // A second component leaves the first one in place and isn't kept across scenes by this
    // method.
    if (instance) return;
    instance = this;
    Scene::Keep(Object());
}

void NodraSDKTest::Say(const char* news) const {
    // News can arrive while there is no label, for the listeners are added before the screen is
    // created.
    if (_news) _news->SetText(news);
}

void NodraSDKTest::OpenAdmobTestUI() {
    NODRAAdmobManager& ads = NODRAAdmobManager::Instance();
    // Keeps only the pointer to the text, so it must be given literals or other text that outlives
    // the listener.
    auto tell = [this](const char* news) { return Action<>(this, [this, news] { Say(news); }); };
    ads.NODRAAdmobRewardVideoOnAdLoaded.Add(tell("A video has loaded"));
    ads.NODRAAdmobRewardVideoOnAdOpening.Add(tell("The video opens"));
    ads.NODRAAdmobInterstitialOnAdLoaded.Add(tell("An interstitial has loaded"));
    ads.NODRAAdmobInterstitialOnAdClosed.Add(tell("The interstitial has closed"));
    ads.NODRAAdmobRewardVideoOnAdClosed.Add({this, [this](const NODRAAdsCustomEvent& event) {
                                                 Say(event.needRewarded ? "The video has paid"
                                                                        : "The video was skipped");
                                             }});

    Ref<SceneObject> screen = Resources::Load<Template>("scenes/AdTest")->Create();
    Scene::Keep(*screen);
    _news = screen->Find("Panel/News")->Get<Label>();
    auto bind = [&](const std::string& name, std::function<void()> act) {
        // The name is both the button's and the path's end: "LoadVideo" is looked up as
        // "Panel/LoadVideo".
        Ref<Button> button = screen->Find("Panel/" + name)->Get<Button>();
        button->Clicked.Add({button.Get(), std::move(act)});
    };
    bind("LoadVideo", [&ads] { ads.RequestRewardedVideoAd(s_rewardedVideoAdUnitId, false); });
    bind("ShowVideo", [&ads, this] {
        if (!ads.ShowRewardedVideoAd({})) Say("There is no video yet");
    });
    bind("LoadInterstitial", [&ads] { ads.RequestInterstitialAd(s_interstitialAdUnitId, false); });
    bind("ShowInterstitial", [&ads, this] {
        if (!ads.ShowInterstitialAd({})) Say("There is no interstitial yet");
    });
    // Holds the screen by value, since the click comes long after this function has returned and
    // its locals are gone.
    bind("Close", [screen] { screen->Destroy(); });
}
