/*
 * Turns one step of an advertisement into the text of its report, a row of key=value pairs. Text
 * translates the adapter's class name to a network number through NetworkOf and also sends the
 * name itself as reserve3, so that an adapter unknown to the table can still be told from the
 * report.
 */
#include "ads/AdReport.h"

#include "engine/base/Text.h"

// Compares the whole name, case included, so a part of one or an empty name gives 0. Several
// adapters may share a number: both Vungle classes give 5.
int AdReport::NetworkOf(const std::string& adapterName) {
    static constexpr std::pair<std::string_view, int> networks[] = {
        {"com.nodra.ad.OwnAdapter", 1},
        {"com.nodra.ad.AdxAds", 2},
        {"com.nodra.ad.AdxAdsNew", 2},
        {"com.nodra.ad.CustomEventAdapter", 2},
        {"com.nodra.ad.mediation.EngineAdapter", 3},
        {"com.nodra.ad.mediation.IronSourceAdapter", 4},
        {"com.nodra.ad.mediation.IronSourceRewardedAdapter", 4},
        {"com.nodra.ad.mediation.VungleAdapter", 5},
        {"com.nodra.ad.mediation.VungleInterstitialAdapter", 5},
        {"com.nodra.ad.mediation.AppLovinAdapter", 6},
        {"com.nodra.ad.mediation.FacebookAdapter", 7},
        {"com.nodra.ad.mediation.MoPubAdapter", 8},
        {"com.nodra.ad.mediation.ChartboostAdapter", 9},
        {"com.nodra.ad.custom.FirstRewardedVideo", 10},
        {"com.nodra.ad.custom.FirstInterstitial", 10},
        {"com.nodra.ad.custom.SecondFullScreenVideo", 10},
        {"com.nodra.ad.custom.SecondRewardedVideo", 10},
        {"com.nodra.ad.mediation.AdColonyAdapter", 11},
        {"com.nodra.ad.mediation.TapjoyAdapter", 12},
        {"com.nodra.ad.custom.MintegralInterstitialVideoNative", 14},
        {"com.nodra.ad.custom.MintegralRewardVideo", 14},
        {"com.nodra.ad.platform.InterstitialAdapter", 15},
        {"com.nodra.ad.platform.VideoAdapter", 15},
    };
    for (auto [name, code] : networks)
        if (name == adapterName) return code;
    return 0;
}

std::string AdReport::Text(long long now) const {
    std::string time = ToText(now);
    // The moment of sending goes in twice, and enums go in as their numbers, so renumbering
    // AdScene or AdAction changes what is reported.
    const std::pair<const char*, std::string> pairs[] = {
        {"uptime2", time},
        {"player_time", time},
        {"scene", ToText(static_cast<int>(scene))},
        {"action", ToText(static_cast<int>(action))},
        {"ad_source", ToText(NetworkOf(adapterName))},
        {"commercial", "1"},
        {"failure", ToText(failure)},
        {"remove_ads", "0"},
        {"reserve1", ToText(static_cast<int>(seconds))},
        {"reserve2", ToText(reserve2)},
        {"reserve3", adapterName},
        {"reserve4", "2.0.0"},
        {"scene1", ToText(values.scene1)},
        {"cid", ToText(values.cid)},
        {"completion", ToText(values.completion)},
        {"retry_show", ToText(values.retry_show)},
        {"mediation_type", "1"},
    };
    std::string text;
    // Only the first pair finds the text empty and gets no separator: an interstitial at time 5
    // begins with uptime2=5&player_time=5&scene=1.
    for (const auto& [key, value] : pairs) text += (text.empty() ? "" : "&") + std::string(key) + "=" + value;
    return text;
}
