#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/Graphic.h"

// A screen for trying out the advertisements, for whoever has switched it on in the settings.
class NodraSDKTest : public Component {
public:
    static void Initialize(const std::string& admobAppId, const std::string& interstitialAdUnitId,
                           const std::string& rewardedVideoAdUnitId, const std::string& bannerAdUnitId,
                           const std::string& nativeAdUnitId);
    static Ref<NodraSDKTest> Instance() { return instance; }  // none before that
    void OpenAdmobTestUI();

    void OnCreate() override;

private:
    void Say(const char* news) const;

    static inline Ref<NodraSDKTest> instance;
    static inline std::string s_admobAppId, s_interstitialAdUnitId, s_rewardedVideoAdUnitId, s_bannerAdUnitId,
        s_nativeAdUnitId;
    Ref<Label> _news;
};
