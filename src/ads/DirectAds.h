#pragma once

#include <memory>

#include "analytics/TACoinEvents.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"
#include "engine/scene/Routine.h"
#include "native/library/AdLibrary.h"

// The short way to the advertisement library, past the publisher's rules. The game goes the long one.

// What both wrappers share: one advertisement, asked for anew whenever it is gone.
class DirectAd {
public:
    void Initialize(const std::string& adUnitId);
    void RequestNewAd() const;
    bool IsReady() const { return _isAvailable; }

protected:
    explicit DirectAd(AdKind kind) : _kind(kind) {}
    virtual ~DirectAd() = default;
    virtual void Hear(const AdNews& news) = 0;  // on the main thread

    void RefreshReadiness();

    std::shared_ptr<Advertisement> _ad;

private:
    Routine AskUntilReady();

    AdKind _kind;
    bool _isAvailable = false;
    std::string _adUnitId;
};

class Rewarded : public DirectAd {
public:
    enum class IncentiveType { None, Coin, Spin, Replay, DoubleSpinReward, BikeAd, BikeAdTest };

    Rewarded() : DirectAd(AdKind::Rewarded) {}
    void Show(IncentiveType type, int amount, Action<bool> callback, vec3 position,
              TACoinEvents::ItemSource source);

private:
    void Hear(const AdNews& news) override;
    void End();
    void Grant() const;

    IncentiveType _incentiveType = IncentiveType::None;
    TACoinEvents::ItemSource _incentiveSource = TACoinEvents::None;
    Action<bool> _incentiveCallback;
    int _incentiveAmount = 0;
    bool _completedRes = false;
    vec3 _position{0};
};

class Interstitial : public DirectAd {
public:
    Interstitial() : DirectAd(AdKind::Interstitial) {}
    void Show(Action<bool> callback);  // hears whether the way is free

private:
    void Hear(const AdNews& news) override;

    Action<bool> _incentiveCallback;
};

class AdManager {
public:
    static void Init();
    static void CheckDayCount();

    static inline int InterstitialAdCount = 0;
    static inline int RewardedAdCount = 0;
    static inline DateTime LastDay;
    static inline ::Rewarded Rewarded;
    static inline ::Interstitial Interstitial;
};
