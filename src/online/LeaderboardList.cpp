/*
 * Keeps a leaderboard as shared rows, the most points first, along with the player's place in it.
 * NewList replaces the rows by those of the server and adds one for the player if none is marked
 * as his. Sort then numbers the rows and finds his place again, which GetMe relies on. ReSort
 * renews his points between two fills, so a list that is already loaded can follow his progress.
 */
#include "online/LeaderboardList.h"

#include <algorithm>

#include "core/FilterSensitiveWordsTools.h"
#include "core/FromOutside.h"
#include "data/OnlineProfile.h"
#include "engine/base/Time.h"

// A longer reply is cut off here. The player's own row may still be added, so a list can reach
// 1001 rows.
static constexpr int MostRows = 1000;
static constexpr double FreshSeconds = 0.5;

static bool IsMine(const std::shared_ptr<LeaderboardRecord>& record) { return record->IsMe; }

int LeaderboardRecordList::OwnPoints(const std::string& model, const std::string& cupsType) {
    bool isWeekly = cupsType == "_weekly";
    if (model == "leaderboard") return isWeekly ? OnlineProfile::WeekCups() : OnlineProfile::Cups();
    return isWeekly ? OnlineProfile::RankScore() : OnlineProfile::WeekRankScore();
}

void LeaderboardRecordList::NewList(const JsonNode& newList, LeaderboardTypes type, const std::string& model,
                                    const std::string& cupsType) {
    Type = type;
    _lastTime = Time::RealNow;
    _model = model;
    _cupsType = cupsType;
    _list.clear();
    for (int i = 0; i < std::min(newList.Count(), MostRows); ++i) {
        const JsonNode& row = newList[i];
        std::string name = FromOutside::PlayerName(row["name"].AsText());
        _list.push_back(std::make_shared<LeaderboardRecord>(
            LeaderboardRecord{FilterSensitiveWordsTools::Instance().OutputFilterName(name),
                              row["cups"].AsInt(), row["rank"].AsInt(), row["picture"].AsText(),
                              row["fbid"].AsText(), row["me"].AsInt() == 1, model}));
    }
    auto me = std::ranges::find_if(_list, IsMine);
    if (me == _list.end()) {
        // He goes to the end, so with equal points the stable sort leaves him below the server's
        // rows.
        _list.push_back(std::make_shared<LeaderboardRecord>(
            LeaderboardRecord{OnlineProfile::PlayerName(), OwnPoints(model, cupsType), OnlineProfile::Rank,
                              "", OnlineProfile::FBID, true, model}));
    } else if (model != "leaderboard" && cupsType != "_weekly") {
        OnlineProfile::SetWeekRankScore((*me)->Cups);
    }
    Sort();
}

void LeaderboardRecordList::Sort() {
    std::ranges::stable_sort(_list, std::greater<>(), &LeaderboardRecord::Cups);
    // The server's ranks are overwritten by plain positions: 50, 50 and 30 points give the ranks
    // 1, 2 and 3.
    for (std::size_t i = 0; i < _list.size(); ++i) _list[i]->Rank = static_cast<int>(i) + 1;
    auto me = std::ranges::find_if(_list, IsMine);
    // For -1 GetItem returns null, and that is how GetMe learns that he has no row.
    _myPos = me == _list.end() ? -1 : static_cast<int>(me - _list.begin());
}

bool LeaderboardRecordList::IsTimeForNew() const {
    return !_lastTime || Time::RealNow - *_lastTime > FreshSeconds;
}

std::shared_ptr<LeaderboardRecord> LeaderboardRecordList::GetItem(int position) const {
    return position >= 0 && position < GetLength() ? _list[static_cast<std::size_t>(position)] : nullptr;
}

void LeaderboardRecordList::ReSort() {
    auto me = std::ranges::find_if(_list, IsMine);
    if (me == _list.end()) return;
    (*me)->Cups = OwnPoints(_model, _cupsType);
    Sort();
}

// Changes the row in the list itself, not a copy, and doesn't sort. The next Sort turns Rank back
// into his place in the list.
std::shared_ptr<LeaderboardRecord> LeaderboardRecordList::GetMe(const std::string& model,
                                                                const std::string& cupsType) {
    auto me = GetItem(_myPos);
    if (!me) return nullptr;
    me->Name = OnlineProfile::PlayerName();
    me->Cups = OwnPoints(model, cupsType);
    me->Rank = OnlineProfile::Rank;  // among all players, not only those of the list
    me->Model = model;
    return me;
}
