#pragma once

#include <memory>
#include <string>

#include "ads/AdReport.h"
#include "native/library/AdLibrary.h"

// A place for one advertisement, and how its loading stands. Times are in seconds since 1970; 0: never.
struct AdSlot {
    AdKind kind;
    AdScene scene;
    std::shared_ptr<Advertisement> ad = nullptr;
    std::string adUnitId = "";
    int retryCount = 0;         // loads in a row that followed a failed one at once
    bool isAdLoading = false;   // a load is on its way
    int adLoadingCount = 0;     // requests that were refused for it
    long long requestTime = 0;  // when it began
    long long lastCallRequestTime = 0;
    long long lastCallShowTime = 0;
    bool isOccupied = false;   // on the screen
    AdShowValues values = {};  // of the last show

    bool IsReady() const { return ad && ad->IsLoaded(); }
    std::string AdapterName() const { return ad ? ad->MediationAdapterClassName() : ""; }
    // Does a new request have to wait for the load? One that never answers is given up after five of them.
    bool CheckAdLoading();
    void SetAdLoading(bool isLoading);
};
