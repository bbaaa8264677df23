/*
 * Runs the lobby of ranked races: the season's clock, the player's rank, the list of chests and
 * the panel of an opened one. The season lies between RankRewardManager::lastSunday and Endtime;
 * TakeEnd brings the two into line with the server's time, and RefreshTime, called every frame,
 * begins the next season when the end has passed. Opening a chest shows the panel and halts the
 * coin counter, which runs only after the panel has closed.
 */
#include "screens/online/RankRewardBehaviour.h"

#include "core/ServerTime.h"
#include "core/Utils.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "online/RankItemManager.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "screens/CoinDisplays.h"
#include "screens/online/RankChestView.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

template struct Registered<RankRewardBehaviour>;
template struct Registered<RankRewardTabBehaviour>;

static const TimeSpan Week = TimeSpan::Days(7);

void RankRewardBehaviour::Describe(Fields& fields) {
    fields("_player", _player);
    fields("_cups", _cups);
    fields("_score", _score);
    fields("_time", _time);
    fields("_season", _season);
    fields("_level", _level);
    fields("_rewardPanel", _rewardPanel);
    fields("_coins", _coins);
    fields("_clock", _clock);
    fields("_startBtn", _startBtn);
    fields("_backBtn", _backBtn);
    fields("rankRewardTab", rankRewardTab);
}

void RankRewardBehaviour::OnCreate() {
    RankRewardManager::PopupReward.Add(Action<int>(this, &RankRewardBehaviour::PopupReward));
    _startBtn->Clicked.Add(Action<>(this, &RankRewardBehaviour::GoToGarage));
    _backBtn->Clicked.Add(Action<>(this, &RankRewardBehaviour::GoHome));
}

void RankRewardBehaviour::OnEnable() {
    RankRewardManager::RefreshTime = RankRewardManager::GetRefreshMinutes();
    TrySetActive(_rewardPanel, false);
    ShowCoins(false);
    TakeEnd();
    // Asked again if no end is known, or if TakeEnd had to move the server's end on by weeks.
    if (Endtime != ServerTime::ServerSundayTime || Endtime == DateTime()) AskForEnd();
    RankManager::hasRefresh = RankRewardManager::LastRefreshTime < Endtime;
    if (Endtime != DateTime())
        Log::Info("ranked season from " + RankRewardManager::lastSunday.Format() + " to " + Endtime.Format());
    RefreshTime(Endtime, RankManager::hasRefresh);
    ShowRank();
    ShowSeason();
}

void RankRewardBehaviour::OnFrame() {
    ShowCountdown();
    RefreshTime(Endtime, true);
    // Comes before the look at the panel, so that the coins start counting in the same frame in
    // which it closes.
    CloseWithParts();
    if (!_rewardPanel->Active()) CountCoins();
}

// --- The season ---

void RankRewardBehaviour::AskForEnd() {
    RankManager::GetSundayTime(Action<>(this, &RankRewardBehaviour::TakeEnd));
}

// As long as the server only knows an end that has passed, the new season lasts a week from there.
void RankRewardBehaviour::TakeEnd() {
    Endtime = ServerTime::ServerSundayTime;
    if (Endtime != DateTime()) {
        DateTime& began = RankRewardManager::lastSunday;
        // With an end on the 14th and today the 10th, a beginning on the 20th can't be right and
        // becomes the 7th. Left alone, it would push the end to the 21st in the loop below.
        bool isWrong = began > std::max(Endtime, ServerTime::Now());  // noted by a clock that was ahead
        if (isWrong) began = Endtime - Week;
        while (Endtime <= began) Endtime = Endtime + Week;
        // Keeps the beginning at least a week before the end. An older one stays as it is: by that
        // RefreshTime recognizes a season that was missed.
        began = std::min(began, Endtime - Week);  // also for who came in the middle of the season
    }
    ShowSeason();
}

void RankRewardBehaviour::RefreshTime(DateTime endtime, bool hasRefresh) {
    if (endtime == DateTime()) return;
    const DateTime& began = RankRewardManager::lastSunday;
    // An ordinary season spans 7 days and stays below this. Whoever was last here three weeks
    // before the end has 21 and gets the current season, which began a week before its end. This
    // is checked whatever hasRefresh says.
    if ((endtime - began).Days() >= 8) {
        Log::Info("a season has passed unseen: the new one begins");
        Endtime = endtime;
        BeginSeason(endtime - Week);
    } else if (hasRefresh && began < endtime && endtime < ServerTime::Now()) {
        Log::Info("the season is over: the new one begins");
        // Set before BeginSeason, which redraws the dates from it.
        Endtime = endtime + Week;
        BeginSeason(endtime);
        // Only now, as TakeEnd measures against lastSunday. If the server still names the 14th and
        // the season began on the 14th, the end becomes the 21st; with the old beginning it would
        // fall back to the 14th and the season would end once more.
        AskForEnd();
    }
}

// Resets score and rewards before UpdateImage, so that badge, list and dates are drawn from the
// new state. An open chest is closed by it.
void RankRewardBehaviour::BeginSeason(DateTime begin) {
    RankManager::hasRefresh = false;
    RankRewardManager::lastSunday = begin;
    MultiplayerManager::SetRankScore(0);  // on the leaderboard, too
    RankRewardManager::ResetReward();
    UpdateImage();
}

std::string RankRewardBehaviour::GetCountDownTime(TimeSpan span) {
    using qvt::core::extensions::DateTimeExtensions::ToShortTimeStringWithDays;
    // Whole days in front, the rest below a day behind: 53 hours give 2 and five hours.
    return ToText(span.Days()) + " " +
           ToShortTimeStringWithDays(TimeSpan{span.Ticks % TimeSpan::Days(1).Ticks});
}

void RankRewardBehaviour::ShowCountdown() const {
    TimeSpan left = Endtime - ServerTime::Now();
    // Once the end has passed, the last text stays until a new end is set. An unknown end gets
    // here as well and shows nothing.
    if (left > TimeSpan()) TrySetText(_time, "D-" + GetCountDownTime(left));
}

void RankRewardBehaviour::ShowSeason() const {
    bool isKnown = Endtime != DateTime();
    auto day = [](const DateTime& date) { return ToText(date.Month()) + "." + ToText(date.Day()); };
    // An end on June 14 reads "6.7-6.14".
    TrySetText(_season, isKnown ? day(Endtime - Week) + "-" + day(Endtime) : "");
    if (!isKnown) TrySetText(_time, "");
    // The parents are switched, so that whatever surrounds the texts goes with them.
    for (const auto& text : {_season, _time})
        if (text) TrySetActive(text->Object().Parent(), isKnown);
    ShowCountdown();
}

// --- The player ---

void RankRewardBehaviour::ShowRank() const {
    int level = RankManager::getCurrenLevelByIntegral();
    TrySetSprite(_cups, Resources::Load<Sprite>("visuals/Sprites/RankReward/rank_level" + ToText(level)));
    TrySetText(_score, NumberExtensions::PrettyString(RankManager::Integral));
    TrySetText(_level, Translated(std::string(Utils::GetEnumElementName(RankManager::currentRankType))));
    auto bike = BikeLineupManager::data().GetSelected();
    // Without a selected bike the picture is emptied rather than left with the former one.
    if (_player)
        _player->Sprite = bike ? BikeLineupManager::data().GetBikeImageByID(bike->ID()) : Ref<Sprite>();
}

void RankRewardBehaviour::UpdateImage() {
    ShowRank();
    TrySetActive(_rewardPanel, false);
    ShowSeason();
    rankRewardTab->ReRender();
}

// --- Ways out ---

// The back key first closes the chest that is open.
void RankRewardBehaviour::GoHome() {
    if (_rewardPanel->Active()) return;
    UIManager::ToggleScreen(GameScreenType::RankReward, false);
    UIManager::SwitchScreen(GameScreenType::Levels);
}

void RankRewardBehaviour::GoToGarage() {
    UIManager::SwitchScreen(GameScreenType::Garage);
    // Asks for a name only while the player still bears the translated default, has the stars for
    // ranked races and may play.
    if (DataManager::Stars() >= MultiplayerManager::StarsToUnlock && MultiplayerManager::CanPlay &&
        MultiplayerManager::PlayerName() == Translated("UI:Name"))
        UIManager::ToggleScreen(GameScreenType::PopupNameInput, true);
}

// --- A chest ---

void RankRewardBehaviour::PopupReward(int index) {
    const auto& rewards = RankRewardManager::RewardsOf(index);
    Log::Info("opens a ranked chest: " +
              (rewards.empty() ? "nothing" : std::string(Utils::GetEnumElementName(rewards[0].itemType))));
    if (auto chest = _rewardPanel->Get<RankChestView>()) chest->Show(index);
    TrySetActive(_rewardPanel, true);
    _coins->SetEnabled(true);
    ShowCoins(true);
    // Switched off last: a disabled counter is the sign for CountCoins that coins are still to be
    // counted.
    _coins->SetEnabled(false);
}

// What was in the chest is his as soon as he opens it. The counter waits until he has seen it.
void RankRewardBehaviour::CountCoins() {
    // Already enabled means that it has counted, or that no chest was opened since. This keeps the
    // frames that follow from starting it again.
    if (_coins->Enabled()) return;
    // The sum from before the chest, read before the counter is enabled and handed back to it, so
    // that it counts from there up to the present coins.
    int before = _coins->Coins;
    _coins->SetEnabled(true);
    _coins->InitData(before);
    _coins->HandleCoinsEarned(DataManager::Coins());
    CallLater(Action<>(this, &RankRewardBehaviour::HideCoins), 2.5);
}

void RankRewardBehaviour::HideCoins() {
    // Another chest may have been opened within the 2.5 seconds; its counter has to stay.
    if (!_rewardPanel->Active()) ShowCoins(false);
}

// Their counter lies over the season's clock, which is a little taller.
void RankRewardBehaviour::ShowCoins(bool shows) const {
    TrySetActive(_coins->Object(), shows);
    TrySetActive(_clock, !shows);
}

// Whoever has seen the list of his new parts is done with their chest.
void RankRewardBehaviour::CloseWithParts() {
    bool isShown = UIManager::IsScreenActive(GameScreenType::WheelPartReward);
    // True only in the one frame in which the list goes from shown to hidden: exchange gives the
    // former state and keeps the new one.
    if (std::exchange(_showsParts, isShown) && !isShown) TrySetActive(_rewardPanel, false);
}

// --- The list ---

void RankRewardTabBehaviour::Describe(Fields& fields) {
    fields("loopVerticalScrollRect", loopVerticalScrollRect);
}

// The player's own rank comes last, below those that he can reach next; a chest that waits is in sight, too.
void RankRewardTabBehaviour::ReRender() {
    constexpr int lastInSight = 4;
    // Level 5 starts the list at row 0, level 3 at row 2. A chest waiting in row 5 needs a start
    // of at least 1, so that it is the fifth row in sight. The start is only ever moved further
    // down.
    int start = 5 - RankManager::currentLevel;
    for (int key = 0; key < RankRewardManager::ChestCount; ++key)
        if (RankRewardManager::IsUnlocked(key) && RankRewardManager::hasReceive(key))
            start = std::max(start, key - lastInSight);
    loopVerticalScrollRect->RefillCellsWithStartIndexAndItemCount(start, RankItemManager::Count());
}
