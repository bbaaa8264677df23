/*
 * Keeps the state of two rewarded videos on top of what AdImplementation provides. Ready and
 * loading are true if either unit is, so both can be true at once, with one video waiting and the
 * other on its way. The library's news enters by HearRewardedVideo and goes on to the private
 * handlers, which change the unit concerned.
 */
#pragma once

#include "ads/AdImplementation.h"

// Has two rewarded videos, from units that pay more and less, and shows them in turn. Each is new for every
// load, and forgotten when it closes.
class NODRAAdmobManagerNewApiImpl : public AdImplementation {
public:
    // Static, so that NODRAAdmobManager can fill it before an object of this class is made.
    static inline AdSetup Setup;

    NODRAAdmobManagerNewApiImpl() : AdImplementation(Setup, true) {}

    // A unit's id, or those of both: "high|low".
    void RequestRewardedVideoAd(const std::string& adUnitId, bool isRetry) override;
    bool IsRewardedVideoReady() const override { return _high.slot.IsReady() || _low.slot.IsReady(); }
    bool IsRewardedVideoAdLoading() const override { return _high.slot.isAdLoading || _low.slot.isAdLoading; }
    bool ShowRewardedVideoAd(const AdShowValues& values) override;
    // Loads nothing by itself; the new ids count from the next request on.
    void ResetRewardVideoAdUnitId(const std::string& adUnitId) override { UpdateRvAdUnitId(adUnitId); }
    void setRewardedVideoHighAdLoading(bool value) { _high.slot.SetAdLoading(value); }
    void setRewardedVideoLowAdLoading(bool value) { _low.slot.SetAdLoading(value); }

    void OnStart() override;

protected:
    void HearRewardedVideo(const Sender& sender, const AdNews& news) override;
    void RefreshRewardedVideo() override;
    const std::string& RewardedVideoAdUnitId() const override { return RVAdUnitId; }

private:
    struct Unit {
        const char* tag;
        AdSlot slot{AdKind::Rewarded, AdScene::Rewarded};
        // Stopped when the video closes, and replaced at each opening.
        RoutineHandle showWatchdog = {};
    };

    void UpdateRvAdUnitId(const std::string& adUnitId);
    void Request(Unit& unit, bool isRetry);
    void Show(Unit& unit, Unit& other);
    Unit* UnitOf(const Sender& sender);

    void HandleRewardBasedVideoLoaded(Unit* unit, const Sender& sender);
    void HandleRewardBasedVideoFailedToLoad(Unit* unit, const Sender& sender, const AdNews& error);
    void HandleRewardBasedVideoOpened(Unit* unit, const Sender& sender);
    void HandleRewardBasedVideoRewarded(Unit* unit, const Sender& sender, const AdNews& reward);
    void HandleRewardBasedVideoClosed(Unit* unit, const Sender& sender);
    Routine WatchShow(Unit* unit);
    void Tell(AdStep step, const Unit* unit, const Sender& sender) const;
    AdSlot SlotOf(const Unit* unit, const Sender& sender) const;  // as it is reported

    // The text as it was given, with both ids if there were two; the slots hold the separate ones.
    std::string RVAdUnitId;
    Unit _high{"rewardedAdHigh"};
    Unit _low{"rewardedAdLow"};
    // False at the start, so the high unit goes first if it is ready.
    bool _showedHighLast = false;
};
