#pragma once

#include "engine/base/DateTime.h"

// An offer that would give a bike for 20 stars in two hours. It never begins; only the hour of its next
// announcement is kept.
class BikeForStarsOfferManager {
public:
    static constexpr int STARS_TO_COLLECT = 20;

    static void Init() { LoadOfferData(); }
    static void LoadOfferData();
    static void SaveOfferData();
    static void Reset();
    static void Refresh();

    static int StarsCollectedSinceOfferStart();
    static bool OfferExpired();
    static bool OfferAvailable();
    static bool OfferCompleted() { return true; }
    static TimeSpan TimeTillOfferEnd();
    static bool StartOffer() { return false; }
    static bool CompleteOffer() { return false; }
    static void CalculateNotificationTimestamp();

    static inline DateTime offerNotificationTimestamp;  // when it is announced next
    static inline DateTime offerStartTimestamp;
    static inline int starCountAtOfferStart = 0;

private:
    static constexpr float OFFER_DURATION_IN_MINUTES = 120;
    static constexpr float OFFER_DELAY_IN_HOURS = 28;
    static constexpr float OFFER_DISPLAY_HOUR = 19;
    static constexpr float OFFER_DISPLAY_MINUTE = 0;
    static constexpr const char* OFFER_DISPLAY_TIMESTAMP_KEY = "OfferDisplayTimestamp";
    static constexpr const char* OFFER_START_TIMESTAMP_KEY = "OfferStartTimestamp";
    static constexpr const char* STAR_COUNT_KEY = "OfferStarCount";
    static DateTime End() { return offerStartTimestamp + TimeSpan::Seconds(OFFER_DURATION_IN_MINUTES * 60); }
};
