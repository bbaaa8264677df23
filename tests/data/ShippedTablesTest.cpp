// Reads every table and settings file that ships with the game, first cell by cell, then as the game does.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <sstream>

#include "core/TableManager.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/LocationData.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "garage/BikeVisualUpgradeData.h"
#include "ui/GameScreenType.h"

namespace {

// One shipped file and the shape its rows must have. The kinds in columns are those that Fits
// knows, parted by exactly one space, since Check splits at each. With "int int color", a sixth
// cell is still held to "color", because the last kind goes on to the end of the row.
struct Table {
    const char* path;
    const char* separator;
    // With 0 the first line is already a row, so there are no column names to compare with or to
    // show in a message.
    std::size_t heads;    // lines before the first row
    const char* columns;  // a kind for each; the last one also for those behind it
};

// A literal that goes on in the next line must end with a space; otherwise "int?" and "number?"
// would join into one kind that Fits doesn't know.
constexpr Table Tables[] = {
    {"LevelsTarvo/levels", "|", 2,
     "text text key int int text int int int int time any time any time any int int ids int ints"},
    {"Bikes/bikes", "|", 2,
     "int int int int text key text text text number? int? int? number? int? number? number? int? int? "
     "number?"},
    {"bikeparts", "|", 2, "int int color"},
    {"Bikes/bikesPerformanceVisual", "|", 1, "int"},
    {"achievement_records", ";", 1, "int int text text int"},
    {"daily_spin_sequence", ";", 1, "int"},
    {"daily_spin_not_seen", ";", 1, "int"},
    {"returning_rewards", "|", 1, "int number int"},
    {"Data/LocationZoneParticleSettings", ",", 1,
     "int text text int color color color color number number number number number number int "
     "text int color color color color number number number number number number int"},
    {"Sounds/SoundData", "|", 1, "text sound number number number flag flag flag"},
    {"Sounds/ThemeSelector", "|", 1, "screen text"},
    {"Localization/LanguageTypePathMap", "|", 0, "text text"},
    {"Localization/Languages/en", "|", 0, "text text"},
};

// Decides whether one cell is of a kind. The first three kinds ask the game itself, so a key must
// lead to a text and a sound to a clip that loads; the rest are patterns. Localization has to be
// initialized before, which the fixture does.
bool Fits(const std::string& cell, const std::string& kind) {
    if (kind == "key") return Localization::Instance().Get(cell, "") != "";
    if (kind == "sound") return bool(Resources::Load<AudioClip>(cell));
    if (kind == "screen") return ScreenNamed(cell) != GameScreenType::None;
    // Static, so that the patterns are compiled once and not for each cell. A question mark in a
    // kind's name means that the cell may be empty. A carriage return left at the end of a line
    // fits none of the patterns, not even "any".
    static const std::map<std::string, std::regex> forms = {
        {"any", std::regex(".*")},
        {"text", std::regex(".+")},
        {"int", std::regex("-?\\d+")},
        {"int?", std::regex("(-?\\d+)?")},
        {"number", std::regex("-?\\d+(\\.\\d+)?")},
        {"number?", std::regex("(-?\\d+(\\.\\d+)?)?")},
        {"ints", std::regex("\\d+(,\\d+)*")},
        {"ids", std::regex("(\\w+(;\\w+)*)?")},
        {"flag", std::regex("true|false")},
        {"time", std::regex("\\d\\d:\\d\\d:\\d\\d")},
        {"color", std::regex("[0-9A-F]{6}")},
    };
    // The whole cell has to match, so "12x" is no "int" although it begins like one. A misspelt
    // kind makes at() throw, and the test fails instead of passing over the column.
    return std::regex_match(cell, forms.at(kind));
}

// Holds each row against the kinds and against the width of the first line. Its ASSERT leaves only
// this function, so the caller goes on with the next table.
void Check(const Table& table) {
    std::vector<std::string> lines = Split(Resources::Text(table.path), "\n");
    // A line break at the end of the file leaves an empty last piece, which isn't a row.
    if (lines.back().empty()) lines.pop_back();
    ASSERT_GT(lines.size(), table.heads) << table.path << " is missing or empty";
    std::vector<std::string> kinds = Split(table.columns, " ");
    std::vector<std::string> names = Split(lines[0], table.separator);
    for (std::size_t line = table.heads; line < lines.size(); ++line) {
        std::vector<std::string> cells = Split(lines[line], table.separator);
        // Too few cells would leave kinds untested without a word. More cells than kinds are fine
        // here; for tables with a head, the next check compares the exact width.
        EXPECT_GE(cells.size(), kinds.size()) << table.path << ", line " << line + 1 << " lacks columns";
        EXPECT_TRUE(table.heads == 0 || cells.size() == names.size())
            << table.path << ", line " << line + 1 << " has other columns than its head";
        for (std::size_t i = 0; i < cells.size(); ++i) {
            // Cells behind the last kind take that kind: with three kinds, cell 5 gets min(5, 2) =
            // 2.
            const std::string& kind = kinds[std::min(i, kinds.size() - 1)];
            EXPECT_TRUE(Fits(cells[i], kind))
                << table.path << ", line " << line + 1 << ", column "
                << (table.heads > 0 && i < names.size() ? names[i] : ToText(static_cast<int>(i) + 1))
                << ": \"" << cells[i] << "\" isn't of the kind \"" << kind << "\"";
        }
    }
}

// Loads the texts for each test and lets the test fail if anything logs an error meanwhile, so
// loaders that only log a bad row are caught too.
class ShippedTables : public testing::Test {
protected:
    void SetUp() override {
        // Set before the texts are loaded, so that errors from loading them count as well.
        Log::SetListener([this](Log::Level level, const std::string& line) {
            if (level == Log::Level::Error) _errors += line + "\n";
        });
        Localization::Instance().Initialize();
    }
    void TearDown() override {
        // The listener holds a pointer to this fixture, which is gone after the test, so it must
        // be taken off here. TearDown runs even when an ASSERT has ended the test early.
        Log::SetListener({});
        EXPECT_EQ(_errors, "");
    }

private:
    std::string _errors;
};

TEST_F(ShippedTables, HaveNoMistakeInAnyCell) {
    for (const Table& table : Tables) Check(table);
}

// What the code asks for by a whole key; keys that are put together are checked with their tables.
TEST_F(ShippedTables, HaveEveryTextThatTheCodeShows) {
    // Finds only calls whose bracket closes right after the literal; those with a default or a
    // joined key don't match. The \s* parts let a call run over several lines, which works because
    // the file is searched as one text.
    static const std::regex request(
        "(?:Localization::Instance\\(\\)|texts)\\s*\\.Get\\(\\s*\"([^\"]+)\"\\s*\\)");
    int count = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        if (entry.path().extension() != ".cpp") continue;
        std::stringstream code;
        code << std::ifstream(entry.path()).rdbuf();
        // Needs a name of its own: the iterator and its matches point into this string until the
        // loop ends.
        std::string text = code.str();
        for (std::sregex_iterator found(text.begin(), text.end(), request), end; found != end;
             ++found, ++count)
            EXPECT_TRUE(Fits((*found)[1], "key"))
                << entry.path().string() << ": there is no text \"" << (*found)[1] << "\"";
    }
    // Without a lower limit the test would pass if the pattern no longer matched anything.
    EXPECT_GT(count, 5);
}

// Walks the chain of buttons from "7", one step fewer than there are levels: with 10 levels, nine
// are checked and the ninth step must arrive at LastLevelButtonId. A chain that ends early or runs
// in a circle thus fails.
TEST_F(ShippedTables, LevelsLeadFromTheFirstToTheLast) {
    LevelData& levels = LevelLineupManager::data();
    levels.LoadAllLevels();
    std::string button = "7";
    for (int i = 1; i < levels.GetLevelCount(); ++i) {
        auto level = levels.GetLevelFromButtonID(button);
        ASSERT_TRUE(level) << "no level has the button " << button;
        // Only the level at the start of the chain is open from the beginning.
        EXPECT_EQ(level->IsLocked(), i > 1) << level->Name;
        // Three stars need a shorter time than two, and two a shorter one than the first par;
        // equal times fail as well.
        EXPECT_LT(level->LevelStars.TimePar3(), level->LevelStars.TimePar2()) << level->Name;
        EXPECT_LT(level->LevelStars.TimePar2(), level->LevelStars.TimePar()) << level->Name;
        EXPECT_EQ(level->DirtType, level->Location) << level->Name;
        button = levels.GetNextLevelButtonID(button);
    }
    EXPECT_EQ(button, DataManager::LastLevelButtonId);
    EXPECT_TRUE(levels.GetRankLevelByName("1001_RP"));
    EXPECT_EQ(levels.GetMPLevels().size(), 1u);
}

TEST_F(ShippedTables, EveryBikeIsComplete) {
    LevelLineupManager::data().LoadAllLevels();
    BikeData& bikes = BikeLineupManager::data();
    bikes.LoadBikes();
    BikePartManager::data().Init();
    // With no bikes the loop below would check nothing and still pass.
    ASSERT_GE(bikes.Length(), 2);
    for (int i = 0; i < bikes.Length(); ++i) {
        auto bike = bikes.GetBike(i);
        SCOPED_TRACE(bike->BikeGarageRecord->Icon);
        // IDs count from 1 without gaps while the index counts from 0; the part records below are
        // looked up by this ID.
        EXPECT_EQ(bike->ID(), i + 1);
        EXPECT_FALSE(bike->Features->HasExtraSpin());
        EXPECT_TRUE(bike->BikeGarageRecord->GetIconSprite(bike));
        // An icon must also be found when no bike is given.
        EXPECT_TRUE(bike->BikeGarageRecord->GetIconSprite(nullptr));
        EXPECT_TRUE(bike->BikeGarageRecord->GetGarageImageSprite());
        EXPECT_TRUE(bike->BikeGarageRecord->GetMapImageSprite());
        EXPECT_GE(bike->Upgrades->GetTopSpeed(), 45);
        EXPECT_GE(bike->Upgrades->GetAcceleration(), 1000);
        EXPECT_GE(bike->Upgrades->GetBrakes(), 1);
        EXPECT_GE(bike->Upgrades->GetJumps(), 1.4f);
        for (int type = 0; type < BikeUpgradeTypeCount; ++type) {
            EXPECT_TRUE(BikePartManager::data().GetPartRecord(type, bike->ID()));
            EXPECT_TRUE(BikePartManager::data().GetPartSprite(type));
        }
        // Position 0 means that the text begins with these words; if they are absent, find gives
        // npos, which fails too.
        EXPECT_EQ(BikeVisualUpgradeData::Instance().Performance(*bike->Upgrades, true).find("Power: 1"), 0u);
    }
}

// Checks the rules that tie entries to their places: a wheel's Id equals its index, a chapter's
// LocationId is its index plus one, and the check-in has one reward for each of its MaxDays.
TEST_F(ShippedTables, SettingsAreSound) {
    GameSettings& settings = GameSettings::Instance();
    for (const auto* wheel : {&settings.DailySpinRewards.Regular, &settings.DailySpinRewards.Premium}) {
        EXPECT_EQ(wheel->size(), 8u);
        for (std::size_t i = 0; i < wheel->size(); ++i) EXPECT_EQ((*wheel)[i].Id, static_cast<int>(i));
    }
    for (std::size_t i = 0; i < settings.ChapterDefinitions.Chapters.size(); ++i)
        EXPECT_EQ(settings.ChapterDefinitions.Chapters[i].LocationId, static_cast<int>(i) + 1);
    // An ASSERT, since front() of an empty list is undefined.
    ASSERT_FALSE(settings.BikePartRandomizer.RandomBikeParts.empty());
    EXPECT_EQ(settings.BikePartRandomizer.RandomBikeParts.front().BikeId, 0);
    EXPECT_EQ(settings.DailyCheckInRewards.RewardList.size(),
              static_cast<std::size_t>(settings.DailyCheckInRewards.MaxDays));

    EXPECT_EQ(LocationManager::DefineLocations().size(),
              static_cast<std::size_t>(LocationData::LocationCount));
    const auto& sand = LocationManager::locationData.GetLocationRecordByType(1)->TrackZones();
    EXPECT_EQ(sand.size(), 5u);
    EXPECT_EQ(sand[1].dirtSettings.colorFrontStart, Color::Hex("AE402D"));
    EXPECT_TRUE(sand[3].smokeSettings.disabled);  // mud doesn't smoke

    Table_Task missions;
    EXPECT_TRUE(missions.Init());
    EXPECT_EQ(missions.GetAllTask().size(), 9u);
    EXPECT_TRUE(BikeRequirementService::Instance().GetRecord(3)->HasRequirements());
}

}  // namespace
