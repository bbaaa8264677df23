/*
 * Stands in for the advertisement library, with ads that answer at once as the test has set it.
 * Create keeps a share of each ad, so that Say and Come can later reach the newest of a kind. Load
 * and Show write down what was asked before any news goes out.
 */
#include "support/AdsDouble.h"

#include <algorithm>
#include <utility>

class AdsDouble::Ad : public Advertisement {
public:
    Ad(AdsDouble& library, AdKind kind) : Kind(kind), _library(library) {}

    void Load(const std::string& unitId, const AdRequest& request) override {
        _library.Requests.push_back({Kind, unitId, request});
        // Neither news nor a change: the load hangs until Come ends it.
        if (_library.Loads == Answer::Never) return;
        IsHere = _library.Loads == Answer::Comes;
        Heard(IsHere ? AdNews{AdNews::Loaded} : AdNews{AdNews::FailedToLoad, "nothing to show"});
    }
    bool IsLoaded() const override { return IsHere; }
    void Show() override {
        // A load is good for one show. An ad that is not here is neither shown nor written down.
        if (!std::exchange(IsHere, false)) return;
        _library.Shows.push_back(Kind);
        if (!_library.PlaysAlone) return;
        Heard({AdNews::Opening});
        if (Kind == AdKind::Rewarded) {
            Heard({AdNews::Started});
            if (_library.IsWatched) Heard({AdNews::Rewarded, "coins", 1});
        }
        Heard({AdNews::Closed});
    }
    void Destroy() override { IsHere = false; }
    std::string MediationAdapterClassName() const override { return "com.nodra.ad.mediation.VungleAdapter"; }

    const AdKind Kind;
    bool IsHere = false;

private:
    AdsDouble& _library;
};

std::shared_ptr<Advertisement> AdsDouble::Create(AdKind kind, const BannerPlace&) {
    _ads.push_back(std::make_shared<Ad>(*this, kind));
    return _ads.back();
}

static auto IsOf(AdKind kind) {
    return [kind](const auto& ad) { return ad->Kind == kind; };
}

void AdsDouble::Say(AdKind kind, const AdNews& news) {
    auto newest = std::find_if(_ads.rbegin(), _ads.rend(), IsOf(kind));
    if (newest != _ads.rend()) (*newest)->Heard(news);
}

// The ad is here before the news goes out, so a listener may show it at once.
void AdsDouble::Come(AdKind kind) {
    auto newest = std::find_if(_ads.rbegin(), _ads.rend(), IsOf(kind));
    if (newest == _ads.rend()) return;
    (*newest)->IsHere = true;
    (*newest)->Heard({AdNews::Loaded});
}

bool AdsDouble::IsReady(AdKind kind) const {
    return std::any_of(_ads.begin(), _ads.end(),
                       [&](const auto& ad) { return IsOf(kind)(ad) && ad->IsHere; });
}
