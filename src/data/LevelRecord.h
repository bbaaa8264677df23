#pragma once

#include <memory>
#include <string>
#include <vector>

class LevelRecord;
class RecordKeys;

enum class RaceType { Regular, Multiplayer, Bonus, Multiplayer_Test, Test, Rank };
enum class RaceDifficultyLevel { Easy, Medium, Hard, Extreme };

// The times that earn stars, in seconds. A par below 0 is met by every time.
class LevelStars {
public:
    float TimePar() const { return _timePar; }    // one star
    float TimePar2() const { return _timePar2; }  // two
    float TimePar3() const { return _timePar3; }  // three

    void SetTime(int tier, const std::string& timeStr);
    static float TimeFromString(const std::string& timeStr);  // "00:12:50" is 12.5; minutes don't count

private:
    float _timePar = -1;
    float _timePar2 = -1;
    float _timePar3 = -1;
};

// What the player has reached in a level.
struct LevelCollected {
    bool Shared = false;  // a bonus level has been opened
    bool Finished = false;
    int BestStars = 0;
    int PrevBestStars = 0;  // before the last finish
    float BestTime = 0;     // 0: none yet
    bool FirstTimeFinished = false;
    int BestCoins = 0;
    bool DiamondEggCollected = false;
    bool BoostIceCrateCollected = false;
    bool BoostMagnetCrateCollected = false;
    bool BoostInvincibilityCrateCollected = false;
    bool BoostFuelCrateCollected = false;
    bool CoinCrateCollected = false;
    bool IsNewRecord = false;  // the last time was the best
};

// How a level's button looks.
class LevelButtonRecord {
public:
    enum class state { play, locked, finished };

    void SetUp(LevelRecord& level);
    void SetMode();
    void SetButtonName();
    void SetDisplayName();
    void CheckAnimation();
    void Reset();

    state Mode = state::locked;
    std::string ButtonName;
    std::string DisplayName;
    bool HasToAnimateStars = false;
    bool HasToAnimateUnlock = false;

private:
    LevelRecord* _level = nullptr;
};

// One level: its row of the levels table, the player's progress, and the look of its button. The progress is
// kept in a file for each level.
class LevelRecord {
public:
    // The columns of the levels table.
    enum Hdr {
        HdrName,
        HdrPrefix,
        HdrDisplayName,
        HdrLocation,
        HdrDirtType,
        HdrButtonID,
        HdrRaceType,
        HdrCoinsInLevel,
        HdrDifficulty,
        HdrPrefferedBikeID,
        HdrTimePar1,
        HdrCoinPar1,
        HdrTimePar2,
        HdrCoinPar2,
        HdrTimePar3,
        HdrCoinPar3,
        HdrParticles,
        HdrLocked,
        HdrWillUnlock,
        HdrRecommendedPerformance,
        HdrRecommendedBoosters,
        HdrCount,
    };

    LevelRecord() = default;
    LevelRecord(const LevelRecord&) = delete;
    LevelRecord& operator=(const LevelRecord&) = delete;

    // False if the row lacks a name or a button. Throws if it has a mistake.
    bool CreateLevelRecord(const std::vector<std::string>& data);

    std::string DisplayName() const;
    void SetDisplayName(std::string key) { _displayName = std::move(key); }
    const std::string& ButtonID() const { return _buttonID; }
    std::vector<std::string> GetUnlockableLevels() const;
    std::string GetLocationPrefix() const;

    bool IsBonus() const { return RaceType == ::RaceType::Bonus; }
    bool IsMultiplayer() const {
        return RaceType == ::RaceType::Multiplayer || RaceType == ::RaceType::Multiplayer_Test;
    }
    bool IsRankPlayer() const { return RaceType == ::RaceType::Rank; }
    bool IsAgainstOthers() const { return IsMultiplayer() || IsRankPlayer(); }
    bool IsLocked() const { return _locked; }
    void Unlock();  // isn't saved

    bool CompletionRequirementsMet() const { return LevelCollected.Finished && LevelCollected.BestStars > 0; }
    bool IsMultiplayerLevelCompleted() const { return LevelCollected.Finished; }
    bool IfPassNewLevel() const { return LevelCollected.BestTime == 0; }

    // Times count to the hundredth.
    int StarsEarned(int coinsEarned, float timeElapsed) const;
    static bool CompareTimes(float timeElapsed, float timePar);
    bool GetIfNewRecord(float newTime) const;
    void SetNewBestTime(float newTime);  // isn't saved
    void SetWinState();                  // as if the player had won everything here

    bool HasShownStarsAnimation() const { return _hadStarsAnimation; }
    bool HasShownUnlockAnimation() const { return _hadUnlockAnimation; }
    void ShowStarsAnimation();
    void ShowUnlockAnimation();
    void ShowAgainStarsAnim();

    void Save();
    void Load();        // leaves everything as it is if nothing was saved; throws if the file is damaged
    void ClearCache();  // back to the start, but for the lock

    std::string Name;
    std::string Prefix;
    int Location = 0;  // its chapter
    int DirtType = 0;  // the location whose dust and mud it has
    ::RaceType RaceType = ::RaceType::Regular;
    int CoinsInLevel = 0;
    RaceDifficultyLevel Difficulty = RaceDifficultyLevel::Easy;
    int PreferredBikeID = 0;
    int Particles = 0;
    int IndexInChapter = 0;
    bool FirstTry = true;
    ::LevelStars LevelStars;
    ::LevelCollected LevelCollected;
    LevelButtonRecord Button;
    int RecomPerformance = 0;
    std::vector<int> RecomBoosters{0, 0, 0};

private:
    void ListKeys(RecordKeys& keys);
    std::string CacheFile() const;

    std::string _displayName;
    std::string _buttonID;
    std::string _willUnlock;
    bool _locked = true;
    bool _hadStarsAnimation = false;
    bool _hadUnlockAnimation = false;
};
