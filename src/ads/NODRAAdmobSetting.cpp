/*
 * Ties each advertisement setting to its key in the settings file and keeps one loaded copy for
 * the whole program. The first call of Get reads "Ads"; later calls return the same object without
 * reading again.
 */
#include "ads/NODRAAdmobSetting.h"

#include "core/persistance/Settings.h"

void NODRAAdmobSetting::Describe(Fields& fields) {
    fields("OPEN_DEBUG_LOG", OPEN_DEBUG_LOG);
    fields("OPEN_AD_TEST_VIEW", OPEN_AD_TEST_VIEW);
    fields("AD_AUTO_TEST_HELPER_OPEN", AD_AUTO_TEST_HELPER_OPEN);
    fields("AD_TEST_ADDRESS", AD_TEST_ADDRESS);
    fields("USE_RV_NEW_API_ANDROID", USE_RV_NEW_API_ANDROID);
    fields("USE_RV_NEW_API_IOS", USE_RV_NEW_API_IOS);
    fields("ADMOB_APP_ID_ANDROID", ADMOB_APP_ID_ANDROID);
    fields("ADMOB_APP_ID_IOS", ADMOB_APP_ID_IOS);
    fields("ADMOB_INTERSTITIAL_AD_UNIT_ID_ANDROID", ADMOB_INTERSTITIAL_AD_UNIT_ID_ANDROID);
    fields("ADMOB_INTERSTITIAL_AD_UNIT_ID_IOS", ADMOB_INTERSTITIAL_AD_UNIT_ID_IOS);
    fields("ADMOB_REWARDED_VIDEO_AD_UNIT_ID_ANDROID", ADMOB_REWARDED_VIDEO_AD_UNIT_ID_ANDROID);
    fields("ADMOB_REWARDED_VIDEO_AD_UNIT_ID_IOS", ADMOB_REWARDED_VIDEO_AD_UNIT_ID_IOS);
    fields("ADMOB_BANNER_AD_UNIT_ID_ANDROID", ADMOB_BANNER_AD_UNIT_ID_ANDROID);
    fields("ADMOB_BANNER_AD_UNIT_ID_IOS", ADMOB_BANNER_AD_UNIT_ID_IOS);
    fields("ADMOB_TEST_AD_UNIT_ID_ANDROID", ADMOB_TEST_AD_UNIT_ID_ANDROID);
}

NODRAAdmobSetting& NODRAAdmobSetting::Get() {
    // The language runs this initialiser once, even if several threads arrive together. Callers
    // get a reference that isn't const, so a change made by one is seen by all.
    static NODRAAdmobSetting settings = [] {
        NODRAAdmobSetting read;
        qvt::core::persistance::LoadSettings("Ads", read);
        return read;
    }();
    return settings;
}
