#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/JsonNode.h"

enum class LeaderboardTypes { GLOBAL, LOCAL };

// One row of a leaderboard.
struct LeaderboardRecord {
    std::string Name;
    int Cups = 0;  // or points
    int Rank = 0;  // from 1
    std::string Picture;
    std::string FBID;
    bool IsMe = false;
    std::string Model;  // "leaderboard" for cups, "integral" for points
};

// A leaderboard, the best first. The player is always on it.
class LeaderboardRecordList {
public:
    // `model` and `cupsType` ("" for all time, or "_weekly") say what it counts.
    void NewList(const JsonNode& newList, LeaderboardTypes type, const std::string& model,
                 const std::string& cupsType);
    bool IsTimeForNew() const;
    bool Counts(const std::string& model, const std::string& cupsType) const {
        return _model == model && _cupsType == cupsType;
    }
    std::shared_ptr<LeaderboardRecord> GetItem(int position) const;  // none beyond its end
    int GetLength() const { return static_cast<int>(_list.size()); }
    void ReSort();  // by the points that the player has now
    std::shared_ptr<LeaderboardRecord> GetMe(const std::string& model, const std::string& cupsType);

    LeaderboardTypes Type = LeaderboardTypes::GLOBAL;

private:
    static int OwnPoints(const std::string& model, const std::string& cupsType);
    void Sort();

    std::vector<std::shared_ptr<LeaderboardRecord>> _list;
    int _myPos = -1;
    std::optional<double> _lastTime;  // of the last fill
    std::string _cupsType;
    std::string _model;
};

// Both leaderboards as they came last.
class LeaderboardList {
public:
    LeaderboardRecordList& Of(LeaderboardTypes type) { return List[static_cast<std::size_t>(type)]; }
    LeaderboardRecordList& GetGlobal() { return Sorted(LeaderboardTypes::GLOBAL); }
    LeaderboardRecordList& GetLocal() { return Sorted(LeaderboardTypes::LOCAL); }

    std::array<LeaderboardRecordList, 2> List;
    LeaderboardTypes SelectedType = LeaderboardTypes::LOCAL;

private:
    LeaderboardRecordList& Sorted(LeaderboardTypes type) {
        Of(type).ReSort();
        return Of(type);
    }
};
