#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

// The library that fetches advertisements and shows them. Where the publisher ships one of his own, that one
// takes the place of ours, which advertises the game itself.

enum class AdKind { Interstitial, Rewarded, Banner };

struct AdRequest {
    std::map<std::string, std::string> Extras;  // "npa" with "1": none that are chosen for this player
    std::vector<std::string> TestDevices;
};

// Something that happened to an advertisement. Every show ends with `Closed` or `FailedToShow`.
struct AdNews {
    enum Kind { Loaded, FailedToLoad, Opening, FailedToShow, Started, Rewarded, Closed, LeavingApplication };

    Kind What = Loaded;
    std::string Text;   // why it failed, or the kind of reward
    double Amount = 0;  // of the reward
};

// Where a banner lies, and how large it is. A width of 0 is that of the screen.
struct BannerPlace {
    int Width = 320, Height = 50;
    int Position = 0;  // a `BannerViewPostion`
};

class Advertisement {
public:
    std::function<void(const AdNews&)> Heard;  // on a thread of the library; set before the first load

    virtual ~Advertisement() = default;
    virtual void Load(const std::string& unitId, const AdRequest& request) = 0;
    virtual bool IsLoaded() const = 0;
    virtual void Show() = 0;
    virtual void Hide() {}
    virtual void Destroy() = 0;  // it counts as not loaded from now on
    virtual std::string MediationAdapterClassName() const = 0;
};

class AdLibrary {
public:
    virtual ~AdLibrary() = default;
    virtual void Initialize(const std::string& appId) = 0;
    virtual std::shared_ptr<Advertisement> Create(AdKind kind, const BannerPlace& place = {}) = 0;

    static AdLibrary& Current();
    static void Use(AdLibrary* library);  // none: the usual one
};
