/*
 * Starts the advertisement services with the values from the settings and writes their log. The
 * three log methods differ only in level: all pass through Write, which adds the tag and asks the
 * setting.
 */
#include "ads/SdkIntegrateManager.h"

#include "ads/AdAutoTestHelper.h"
#include "ads/NODRAAdmobManager.h"
#include "ads/NODRAAdmobSetting.h"
#include "engine/base/Log.h"

void SdkIntegrateManager::Initialize(bool isAgreedGDPRPolicy) {
    constexpr float timerInterval = 15;  // seconds between tries for advertisements that don't come
    const NODRAAdmobSetting& settings = NODRAAdmobSetting::Get();
    Log("the publisher's services start");
    // Comes before the advertisement manager, so the helper has been initialised when the manager
    // starts.
    AdAutoTestHelper::Initialize(settings.AD_AUTO_TEST_HELPER_OPEN);
    NODRAAdmobManager::Initialize(settings.appId(), settings.interstitialAdUnitId(),
                                  settings.rewardedVideoAdUnitId(), settings.bannerAdUnitId(),
                                  isAgreedGDPRPolicy, timerInterval, settings.isUseNewApi());
    Log("the publisher's services have started");
}

static void Write(Log::Level level, const std::string& msg) {
    // Asked anew for each message, and it silences warnings and errors too. With it on, "x" is
    // written as "sdk_integrate  x".
    if (NODRAAdmobSetting::Get().OPEN_DEBUG_LOG)
        Log::Write(level, std::string(SdkIntegrateManager::TAG) + "  " + msg);
}

void SdkIntegrateManager::Log(const std::string& msg) { Write(Log::Level::Info, msg); }
void SdkIntegrateManager::LogWarning(const std::string& msg) { Write(Log::Level::Warning, msg); }
void SdkIntegrateManager::LogError(const std::string& msg) { Write(Log::Level::Error, msg); }
