#pragma once

#include <string>

class Fields;

// What the advertisements need to know of the publisher's account. All of it stands in settings/Ads.json:
// without an id of the application there are none, without one of a unit nothing is loaded for it.
struct NODRAAdmobSetting {
    bool OPEN_DEBUG_LOG = true;             // every step is written to the log
    bool OPEN_AD_TEST_VIEW = false;         // a screen for trying them out
    bool AD_AUTO_TEST_HELPER_OPEN = false;  // every step is sent to a test server
    std::string AD_TEST_ADDRESS;            // that server
    bool USE_RV_NEW_API_ANDROID = false;
    bool USE_RV_NEW_API_IOS = true;
    std::string ADMOB_APP_ID_ANDROID, ADMOB_APP_ID_IOS;
    std::string ADMOB_INTERSTITIAL_AD_UNIT_ID_ANDROID, ADMOB_INTERSTITIAL_AD_UNIT_ID_IOS;
    std::string ADMOB_REWARDED_VIDEO_AD_UNIT_ID_ANDROID, ADMOB_REWARDED_VIDEO_AD_UNIT_ID_IOS;
    std::string ADMOB_BANNER_AD_UNIT_ID_ANDROID, ADMOB_BANNER_AD_UNIT_ID_IOS;
    std::string ADMOB_TEST_AD_UNIT_ID_ANDROID;  // of videos that nobody pays for

    // Those of this platform, which counts as the first of the two.
    const std::string& appId() const { return ADMOB_APP_ID_ANDROID; }
    const std::string& interstitialAdUnitId() const { return ADMOB_INTERSTITIAL_AD_UNIT_ID_ANDROID; }
    const std::string& rewardedVideoAdUnitId() const { return ADMOB_REWARDED_VIDEO_AD_UNIT_ID_ANDROID; }
    const std::string& bannerAdUnitId() const { return ADMOB_BANNER_AD_UNIT_ID_ANDROID; }
    bool isUseNewApi() const { return USE_RV_NEW_API_ANDROID; }

    void Describe(Fields& fields);
    static NODRAAdmobSetting& Get();
};
