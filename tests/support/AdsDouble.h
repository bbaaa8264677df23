#pragma once

#include <string>
#include <vector>

#include "native/library/AdLibrary.h"

// An advertisement library that does what a test wants of it, at once and without a picture. While it lives,
// the game gets its advertisements from here. At first there are none.
class AdsDouble : public AdLibrary {
public:
    enum class Answer { Never, Fails, Comes };

    AdsDouble() { Use(this); }
    ~AdsDouble() override { Use(nullptr); }

    Answer Loads = Answer::Never;  // of loads that begin from now on
    bool IsWatched = true;         // to its end, so that a reward is earned
    bool PlaysAlone = true;        // each show runs to its end at once; else `Say` tells it

    struct Request {
        AdKind Kind;
        std::string UnitId;
        AdRequest With;
    };
    std::vector<Request> Requests;
    std::vector<AdKind> Shows;

    void Say(AdKind kind, const AdNews& news);  // by the newest one of its kind
    void Come(AdKind kind);                     // a load that hangs ends well after all
    bool IsReady(AdKind kind) const;

    void Initialize(const std::string&) override {}
    std::shared_ptr<Advertisement> Create(AdKind kind, const BannerPlace& place) override;

private:
    class Ad;
    std::vector<std::shared_ptr<Ad>> _ads;
};
