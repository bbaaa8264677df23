/*
 * Keeps the start of a timed star offer, the star count at that start and the time of its next
 * announcement, in static fields backed by Preferences. LoadOfferData fills the first two, and the
 * questions about time left and stars collected are answered from them. Refresh plans a new
 * announcement once the offer is over and the last planned time has passed.
 */
#include "rewards/gifts/BikeForStarsOfferManager.h"

#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "engine/storage/Preferences.h"

void BikeForStarsOfferManager::LoadOfferData() {
    // Text that doesn't parse leaves the start time as it was.
    if (auto start = DateTime::Parse(Preferences::GetText(OFFER_START_TIMESTAMP_KEY)))
        offerStartTimestamp = *start;
    // -1 stands for a missing count, since 0 is a real one. The present stars then serve as the
    // start, so that 0 count as collected.
    int stars = Preferences::GetInt(STAR_COUNT_KEY, -1);
    starCountAtOfferStart = stars < 0 ? DataManager::Stars() : stars;
}

void BikeForStarsOfferManager::SaveOfferData() {
    Preferences::SetText(OFFER_START_TIMESTAMP_KEY, ServerTime::Now().Format());
    Preferences::SetInt(STAR_COUNT_KEY, starCountAtOfferStart);
    Preferences::Save();
}

void BikeForStarsOfferManager::Reset() {
    for (const char* key : {OFFER_DISPLAY_TIMESTAMP_KEY, OFFER_START_TIMESTAMP_KEY, STAR_COUNT_KEY})
        Preferences::Delete(key);
    Preferences::Save();
}

int BikeForStarsOfferManager::StarsCollectedSinceOfferStart() {
    return DataManager::Stars() - starCountAtOfferStart;
}

bool BikeForStarsOfferManager::OfferExpired() { return ServerTime::Now() > End(); }

bool BikeForStarsOfferManager::OfferAvailable() {
    DateTime now = ServerTime::Now();
    return now > offerStartTimestamp && now < End();
}

TimeSpan BikeForStarsOfferManager::TimeTillOfferEnd() {
    // Stops at zero instead of going negative after the end.
    return std::max(End() - ServerTime::Now(), TimeSpan());
}

void BikeForStarsOfferManager::Refresh() {
    StartOffer();
    CompleteOffer();
    // A planned time that is still ahead is left alone, or each Refresh would push it further
    // away.
    if (OfferExpired() && offerNotificationTimestamp < ServerTime::Now()) CalculateNotificationTimestamp();
}

// In the evening after next, if it is late already.
void BikeForStarsOfferManager::CalculateNotificationTimestamp() {
    // Monday 10:00 plus 28 hours is Tuesday 14:00, so it becomes Tuesday 19:00. Monday 16:00 leads
    // to Tuesday 20:00, past the hour, and so to Wednesday 19:00.
    DateTime time = ServerTime::Now() + TimeSpan::Hours(OFFER_DELAY_IN_HOURS);
    if (static_cast<float>(time.Hour()) >= OFFER_DISPLAY_HOUR) time = time + TimeSpan::Days(1);
    offerNotificationTimestamp =
        time.Date() + TimeSpan::Seconds(OFFER_DISPLAY_HOUR * 3600 + OFFER_DISPLAY_MINUTE * 60);
    Preferences::SetText(OFFER_DISPLAY_TIMESTAMP_KEY, offerNotificationTimestamp.Format());
    Preferences::Save();
}
