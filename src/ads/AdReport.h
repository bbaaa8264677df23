#pragma once

#include <string>

#include "ads/AdSource.h"

enum class AdScene { Interstitial = 1, Rewarded = 5, Banner = 6 };

enum class AdAction {
    Opened = 1,
    Clicked = 2,  // the player left the game for what it showed
    Started = 3,
    Rewarded = 4,
    OfferUnavailable = 6,
    Closed = 7,
    LoadStarted = 8,
    NothingToShow = 10,
    OfferAvailable = 11,
    RequestCalled = 101,
    ShowCalled = 102,
    Loaded = 103,
    LoadFailed = 104,
    HasLoaded = 105,  // a request came to nothing, as there is one already
    IsLoading = 106,  // or on its way
};

// One step of an advertisement, as the publisher gets to know it.
struct AdReport {
    enum Failure { None = 0, WhileLoading = 1, NotLoading = 2, NoNetwork = 2, NotFilled = 4 };

    AdScene scene = AdScene::Interstitial;
    AdAction action = AdAction::Opened;
    std::string adapterName;
    int failure = None;
    long long seconds = 0;  // since the call before, or since the load began
    int reserve2 = 0;
    AdShowValues values;

    std::string Text(long long now) const;  // "uptime2=1709622489&player_time=.."

    // The number of the network that an advertisement came from, 0 for others.
    static int NetworkOf(const std::string& adapterName);
};
