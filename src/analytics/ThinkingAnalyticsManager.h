/*
 * Offers one shared place for sending reports, either directly by name and properties or through
 * the trackers it owns. The trackers derive from their own base and hold no link back to this
 * object.
 */
#pragma once

#include "analytics/TAAdEvents.h"
#include "analytics/TABikeEvents.h"
#include "analytics/TAItemEvents.h"
#include "analytics/TALevelEvents.h"
#include "analytics/TALoginEvents.h"
#include "analytics/TAMultiplayerEvents.h"
#include "analytics/TARankModelEvents.h"
#include "analytics/TAUseItemEvents.h"
#include "core/ISDK.h"
#include "core/SingletonInstance.h"

// The reports of what players do, and the trackers that send them.
class ThinkingAnalyticsManager : public SingletonInstance<ThinkingAnalyticsManager>, public ISDK {
public:
    bool Init() override;
    void Finish() override;

    void Track(const std::string& eventName, const PropertySet& properties);
    void UserSet(const PropertySet& properties);  // over what was there
    // A property that already has a value keeps it.
    void UserSetOnce(const PropertySet& properties);
    // Adds to the stored number and doesn't replace it.
    void UserAdd(const std::string& name, double number);
    void UserAdd(const PropertySet& numbers);
    void SetSuperProperties(const PropertySet& properties);  // for every event from now on

    int GetTopLevelId() const { return ReportsTracker::GetTopLevelId(); }
    std::string GetDeviceId() const;

    // These are other objects than the trackers in TAManager: what is counted or flagged in one
    // set doesn't show in the other.
    TALoginEvents loginEvents;
    TALevelEvents levelEvents;
    TAMultiplayerEvents multiplayerEvents;
    TARankModelEvents rankModelEvents;
    TAAdEvents adEvents;
    TAItemEvents itemEvents;
    TAUseItemEvents useItemEvents;
    TABikeEvents bikeEvents;
};
