/*
 * Turns a row of the levels table into a level, rates finish times in stars and keeps the player's
 * progress in a file named after the level. CreateLevelRecord has to come first, since it sets the
 * name that the file needs and ties the button to its level. The button holds no progress of its
 * own: Reset works its look out again from the lock, the best time and the choice in LevelData.
 * Saving and loading share ListKeys, and loading also adds to the star count in DataManager.
 */
#include "data/LevelRecord.h"

#include <algorithm>
#include <cmath>

#include "core/Utils.h"
#include "core/serialization/RecordKeys.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/RecordFile.h"
#include "engine/base/Text.h"

// --- Stars ---

void LevelStars::SetTime(int tier, const std::string& timeStr) {
    // Tiers 1 to 3 pick entries 0 to 2; another tier changes nothing.
    float* pars[] = {&_timePar, &_timePar2, &_timePar3};
    if (tier >= 1 && tier <= 3) *pars[tier - 1] = TimeFromString(timeStr);
}

// The first field is skipped, so "01:05:07" gives 5 + 7 / 100 = 5.07. Text without exactly three
// fields gives -1, which CompareTimes treats as met by every time.
float LevelStars::TimeFromString(const std::string& timeStr) {
    std::vector<std::string> fields = Split(timeStr, ":");
    if (fields.size() != 3) return -1;
    return Utils::ParseFloat(fields[1], 0) + Utils::ParseFloat(fields[2], 0) / 100;
}

// --- Its button ---

void LevelButtonRecord::SetUp(LevelRecord& level) {
    // The button is a member of the level it points to. The pointer stays right because a
    // LevelRecord can't be copied.
    _level = &level;
    SetMode();
    SetButtonName();
    SetDisplayName();
    CheckAnimation();
}

// The lock comes first: a locked level shows as locked even if it has a best time. Otherwise a
// best time or the finished flag is enough by itself.
void LevelButtonRecord::SetMode() {
    const LevelCollected& collected = _level->LevelCollected;
    Mode = _level->IsLocked()                             ? state::locked
           : collected.BestTime > 0 || collected.Finished ? state::finished
                                                          : state::play;
}

void LevelButtonRecord::SetButtonName() { ButtonName = "LevelButton_" + _level->ButtonID(); }

// A bonus level shows only the translated text of its "Level" key. Others put the part of the
// translated display name before the first "_" in front: "Sydney_A" and "4" make "Sydney 4".
void LevelButtonRecord::SetDisplayName() {
    std::string number = Translated("Level" + _level->Name);
    DisplayName = _level->IsBonus() ? number : Split(_level->DisplayName(), "_").front() + " " + number;
}

// Stars are due only on the button selected last, an unlock only on the levels that NextLevels
// lists, and neither once its animation has been shown. The result depends on LevelData, so it has
// to be worked out again when the choice changes.
void LevelButtonRecord::CheckAnimation() {
    LevelData& levels = LevelLineupManager::data();
    const std::vector<std::string>& next = levels.NextLevels();
    HasToAnimateStars =
        !_level->HasShownStarsAnimation() && _level->ButtonID() == levels.LastSelectedButtonID();
    HasToAnimateUnlock =
        !_level->HasShownUnlockAnimation() && std::ranges::find(next, _level->ButtonID()) != next.end();
}

// Before SetUp there is no level to read, so nothing happens. The names are left alone, as they
// don't depend on progress.
void LevelButtonRecord::Reset() {
    if (!_level) return;
    SetMode();
    CheckAnimation();
}

// --- The level ---

bool LevelRecord::CreateLevelRecord(const std::vector<std::string>& data) {
    // Checked before the other columns are read, because the indexes up to HdrRecommendedBoosters
    // aren't checked again.
    if (data.size() < HdrCount) throw std::runtime_error("the level \"" + data[HdrName] + "\" lacks columns");
    Name = data[HdrName];
    Prefix = data[HdrPrefix];
    _displayName = data[HdrDisplayName];
    Location = Utils::ParseInt(data[HdrLocation], 0);
    DirtType = Utils::ParseInt(data[HdrDirtType], 0);
    _buttonID = data[HdrButtonID];
    RaceType = static_cast<::RaceType>(Utils::ParseInt(data[HdrRaceType], 0));
    CoinsInLevel = Utils::ParseInt(data[HdrCoinsInLevel], 0);
    Difficulty = static_cast<RaceDifficultyLevel>(Utils::ParseInt(data[HdrDifficulty], 0));
    PreferredBikeID = Utils::ParseInt(data[HdrPrefferedBikeID], 0);
    // The columns run the other way from the tiers: the first par column is the time for three
    // stars, the third the time for one.
    LevelStars.SetTime(3, data[HdrTimePar1]);
    LevelStars.SetTime(2, data[HdrTimePar2]);
    LevelStars.SetTime(1, data[HdrTimePar3]);
    Particles = Utils::ParseInt(data[HdrParticles], 0);
    // Only a 1 locks the level.
    _locked = Utils::ParseInt(data[HdrLocked], 0) == 1;
    _willUnlock = data[HdrWillUnlock];
    RecomPerformance = Utils::ParseInt(data[HdrRecommendedPerformance], 0);
    if (data[HdrRecommendedBoosters].empty())
        throw std::runtime_error("the level \"" + Name + "\" recommends no boosters; 0,0,0 stands for none");
    RecomBoosters = Utils::ParseIntArray(data[HdrRecommendedBoosters]);
    // Has to follow the fields above, since the button reads the lock, the button id, the display
    // name and the race type.
    Button.SetUp(*this);
    return !Name.empty() && !DisplayName().empty() && !_buttonID.empty();
}

std::string LevelRecord::DisplayName() const { return Translated(_displayName); }

std::vector<std::string> LevelRecord::GetUnlockableLevels() const { return Split(_willUnlock, ";"); }

// Locations 1 to 10 pick entries 0 to 9, so 3 gives "NYC". A number outside that range, such as 0
// or 11, gets the first prefix.
std::string LevelRecord::GetLocationPrefix() const {
    static constexpr const char* prefixes[] = {"AS", "SY", "NYC", "MI", "LO", "EN", "TO", "JP", "WS", "WI"};
    return prefixes[Location >= 1 && Location <= 10 ? Location - 1 : 0];
}

void LevelRecord::Unlock() {
    _locked = false;
    Button.Reset();
}

// The pars are tried from the easiest on, and the first one missed ends the count. With pars of
// 20, 15 and 12.5 seconds, 12.504 earns 3 stars, 12.51 earns 2 and 21 earns none. The coins play
// no part.
int LevelRecord::StarsEarned(int /*coinsEarned*/, float timeElapsed) const {
    if (!CompareTimes(timeElapsed, LevelStars.TimePar())) return 0;
    if (!CompareTimes(timeElapsed, LevelStars.TimePar2())) return 1;
    if (!CompareTimes(timeElapsed, LevelStars.TimePar3())) return 2;
    return 3;
}

// The time is rounded to hundredths before it is compared, so 12.504 still meets a par of 12.5. A
// par of 0 or less is met by every time.
bool LevelRecord::CompareTimes(float timeElapsed, float timePar) {
    return timePar <= 0 || std::nearbyint(timeElapsed * 100) / 100 <= timePar;
}

// A best time of 0 means none yet, so the first time above 0 is a record. An equal time is not.
bool LevelRecord::GetIfNewRecord(float newTime) const {
    return newTime > 0 && (LevelCollected.BestTime == 0 || newTime < LevelCollected.BestTime);
}

// The flag is set first because the comparison needs the old best time. A slower time clears the
// flag and leaves the best time alone.
void LevelRecord::SetNewBestTime(float newTime) {
    LevelCollected.IsNewRecord = GetIfNewRecord(newTime);
    if (LevelCollected.IsNewRecord) LevelCollected.BestTime = static_cast<float>(RoundEven(newTime, 3));
}

// The time of 2 seconds goes through the usual comparison, so a faster best time stays. Save comes
// last, to write all of it and renew the button.
void LevelRecord::SetWinState() {
    _locked = false;
    LevelCollected.BestCoins = CoinsInLevel;
    LevelCollected.BestStars = 3;
    LevelCollected.Finished = true;
    SetNewBestTime(2);
    LevelLineupManager::data().UnlockLevels();
    Save();
}

// The flag has to be set before CheckAnimation, which reads it to turn the pending animation off.
void LevelRecord::ShowStarsAnimation() {
    _hadStarsAnimation = true;
    Button.CheckAnimation();
    Save();
}

void LevelRecord::ShowUnlockAnimation() {
    _hadUnlockAnimation = true;
    Button.CheckAnimation();
    Save();
}

// Only changes memory; the cleared flag reaches the file with the next Save.
void LevelRecord::ShowAgainStarsAnim() {
    _hadStarsAnimation = false;
    Button.CheckAnimation();
}

// --- Its file ---

std::string LevelRecord::CacheFile() const { return DataManager::LevelCacheFilePath() + Name + ".qelo"; }

// FirstTimeFinished and IsNewRecord have no key, so they are false again after a Load. The limits
// are 0 to 3 stars, a time of up to one day (86400 seconds) and 100000 coins.
void LevelRecord::ListKeys(RecordKeys& keys) {
    constexpr float LongestTime = 24 * 60 * 60;
    constexpr int MostCoins = 100000;
    // A copy, so an id read from a file can't rename the level and thereby change its path.
    std::string id = Name;
    keys("ID", id);
    keys.Within("BestStars", LevelCollected.BestStars, 0, 3);
    keys.Within("PrevBestStars", LevelCollected.PrevBestStars, 0, 3);
    keys.Within("BestTime", LevelCollected.BestTime, 0.0f, LongestTime);
    keys.Within("BestCoins", LevelCollected.BestCoins, 0, MostCoins);
    keys.Bit("DiamondEggCollected", LevelCollected.DiamondEggCollected);
    keys.Bit("BoostIceCrateCollected", LevelCollected.BoostIceCrateCollected);
    keys.Bit("BoostMagnetCrateCollected", LevelCollected.BoostMagnetCrateCollected);
    keys.Bit("BoostInvincibilityCrateCollected", LevelCollected.BoostInvincibilityCrateCollected);
    keys.Bit("BoostFuelCrateCollected", LevelCollected.BoostFuelCrateCollected);
    keys.Bit("CoinCrateCollected", LevelCollected.CoinCrateCollected);
    keys.Bit("Shared", LevelCollected.Shared);
    // The flag is stored under another name than the member's; a changed key would no longer match
    // the files already saved.
    keys.Bit("Tried", LevelCollected.Finished);
    keys("FirstTry", FirstTry);
    keys.Bit("Locked", _locked);
    keys("HadStarsAnimation", _hadStarsAnimation);
    keys("HadUnlockAnimation", _hadUnlockAnimation);
}

void LevelRecord::Save() {
    if (Name.empty()) return;
    JsonNode node;
    RecordKeys keys = RecordKeys::Writing(node);
    ListKeys(keys);
    RecordFile::Write(CacheFile(), node);
    Button.Reset();
}

// The old progress is cleared only after the file has been read, so a missing or unreadable one
// leaves it alone. Each call adds the level's stars to RecountStars, so that has to be reset
// before the levels are loaded anew, or they count twice.
void LevelRecord::Load() {
    JsonNode node = RecordFile::Read(CacheFile());
    if (!node) return;
    LevelCollected = {};
    RecordKeys keys = RecordKeys::Reading(node);
    ListKeys(keys);
    DataManager::RecountStars += LevelCollected.BestStars;
    Button.Reset();
}

// Writes the emptied progress over the file instead of deleting it, which also keeps the lock's
// present state. RecountStars is not lowered here.
void LevelRecord::ClearCache() {
    LevelCollected = {};
    _hadStarsAnimation = _hadUnlockAnimation = false;
    FirstTry = true;
    Save();
}
