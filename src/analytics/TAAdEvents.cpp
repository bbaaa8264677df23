/*
 * Sends one report for each call, with every field taken straight from the caller's record and
 * nothing kept between calls.
 */
#include "analytics/TAAdEvents.h"

void TAAdEvents::TrackAd(const AdEventsStruct& data) {
    Send("ad", {{"ad_type", data.adType},
                {"ad_net", data.adNet},
                {"ad_click", data.adClick},
                {"ad_result", data.AdResult},
                {"ad_reward_first", data.RewardAdFirst},
                {"ad_inter_first", data.interAdFirst},
                {"ad_location_re", data.rewardAdScene},
                {"ad_location_in", data.InterstitialAdScene}});
}
