#pragma once

#include "ads/AdSlot.h"

// Tells the publisher each step of an implementation's advertisements.
class AdReporter {
public:
    // An empty name stands for the usual table. The newer implementation tells more of what goes wrong.
    AdReporter(const std::string& tableName, bool isNewer) : _tableName(tableName), _isNewer(isNewer) {}

    void Tell(const AdSlot& slot, AdAction action) const;
    void TellRequest(AdSlot& slot) const;
    void TellLoaded(const AdSlot& slot) const;
    void TellLoadFailed(const AdSlot& slot) const;
    void TellShowCalled(AdSlot& slot) const;
    void TellNothingToShow(const AdSlot& slot, bool isLoading) const;
    // With its network, and what its show was told.
    void TellShown(const AdSlot& slot, AdAction action) const;
    void ReportAdmobAd(AdReport report) const;

private:
    const std::string& _tableName;
    bool _isNewer;
};
