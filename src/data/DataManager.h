#pragma once

#include <memory>
#include <string>

#include "data/PlayerState.h"
#include "engine/base/Action.h"

struct GameReplay;
struct ReplayData;
class RecordKeys;
enum class RaceType;

// Everything that the player has and has reached, and the file in which it is kept.
class DataManager : public PlayerState {
public:
    // --- Loading, saving, starting over ---
    static void Init() { LoadData(); }
    static void LoadData();
    static void SetDefaults();
    static void LoadJSON();  // throws if the file is damaged beyond its copy
    static void Flush();     // saves everything, once the game has started up and read what there was
    // At the end of this frame: what was given is then saved together with the mark that it was.
    static void FlushSoon() { _isFlushDue = true; }
    static void FlushIfDue();
    static void ResetAllPlayerInfo();

    // `app/PlayerFiles` answers with what all parts of the game keep, so that the data needn't know them.
    static inline Signal<RecordKeys&> Listing;  // the values of the save file
    static inline Signal<> SettingDefaults;
    static inline Signal<> Loading;  // what has files of its own
    static inline Signal<> Saving;
    static inline Signal<> Clearing;

    // --- Coins and stars ---
    static int Coins() { return _coins; }
    static void SetCoins(int coins);  // what is earned counts for the achievement
    static int CoinsWOAchievement() { return _coins; }
    static void SetCoinsWOAchievement(int coins);
    static inline Signal<int> CoinEarnedEvent;  // with the new balance, just before it holds
    static int Stars() { return _stars; }
    static void SetStars(int stars);
    static int StarsToAnimate() { return _starsToAnimate; }
    static void SetStarsToAnimate(int stars) { _starsToAnimate = stars < 0 ? 0 : stars; }
    static void CompareStars();  // the levels' stars are what counts
    static int MPTypeUlock() { return _MPTypeUlock; }
    static void SetMPTypeUlock(int type) { _MPTypeUlock = type; }
    static bool ShowLanding() { return true; }

    // --- Rides ---
    static std::string AssemblePath(const std::string& fileName, bool singlePlayer);
    static std::string AssemblePath(const std::string& fileName, RaceType type);
    // `bytes` gets the ride as it is also sent to the server. A ride with a second life isn't kept.
    static bool SaveLevelBikeGhost(const std::string& gameName, const GameReplay& replay, float time,
                                   std::string& bytes, RaceType gameType);
    static bool SaveRankBikeGhost(const std::string& gameName, const GameReplay& replay, float time,
                                  std::string& bytes);
    static std::shared_ptr<ReplayData> LoadLevelBikeGhost();  // an empty ride if its file is damaged

    // --- Where things are kept ---
    static std::string GameDataFilePath();
    static std::string LevelCacheFilePath();
    static std::string BikeCacheFilePath();
    static std::string BikeUpgradesCacheFilePath();
    static std::string SettingsCacheFilePath();
    static std::string MultiEventCacheFilePath();
    static std::string PopupCacheFilePath();
    static std::string GiftBoxCacheFilePath();
    static std::string PromoCacheFilePath();
    static std::string BikePartFilePath();
    static constexpr const char* LevelFolder = "LevelsTarvo/";  // among the packed resources

private:
    friend struct PlayerFiles;
    static void _Flush();

    static inline bool _hasLoaded = false;
    static inline bool _isFlushDue = false;
    static inline int _coins = 0;
    static inline int _stars = 0;
    static inline int _starsToAnimate = 0;
    static inline int _MPTypeUlock = 0;
};
