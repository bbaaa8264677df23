/*
 * Times loading and saving a player's data for a career far longer than the packed tables allow.
 * MakeLongCareer prepares it once per process: it gives Files a folder of its own, puts longer
 * tables into Resources, loads them, and saves a record for each level. Both benchmarks call it
 * first, so either can run alone.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "app/Startup.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Files.h"

namespace {

void SetTable(const std::string& path, std::string text) {
    auto table = std::make_unique<DataAsset>();
    table->Bytes = std::move(text);
    Resources::Add(path, std::move(table));
}

// The game as it will be: 200 levels and 12 bikes, all of them ridden.
void MakeLongCareer() {
    static bool isMade = false;
    if (isMade) return;
    isMade = true;
    // The process id keeps two runs at the same time out of each other's files; the folder goes
    // when the process exits.
    Files::SetFolder("/tmp/dirtwing-bench-" + ToText(static_cast<int>(getpid())));
    std::atexit([] { Files::DeleteFolder(Files::Folder()); });
    Localization::Instance().Initialize();

    std::vector<std::string> lines = Split(Resources::Text("LevelsTarvo/levels"), "\n");
    // The first two lines are kept as they are. The third serves as the pattern for the levels,
    // cut from its first bar on so that a new number can stand in front.
    std::string levels = lines[0] + "\n" + lines[1] + "\n", row = lines[2].substr(lines[2].find('|'));
    // A field of 7 in the pattern becomes i + 6: level 1 keeps its 7, level 200 gets 206.
    for (int i = 1; i <= 200; ++i)
        levels += ToText(i) + ReplaceAll(row, "|7|", "|" + ToText(i + 6) + "|") + "\n";
    SetTable("LevelsTarvo/levels", levels);

    lines = Split(Resources::Text("Bikes/bikes"), "\n");
    std::string bikes = Resources::Text("Bikes/bikes"), parts = Resources::Text("bikeparts");
    for (int id = 8; id <= 12; ++id) {
        // substr(1) takes off the pattern's id, which must therefore have a single digit.
        bikes += ToText(id) + lines[2].substr(1) + "\n";
        for (int type = 0; type < 4; ++type) parts += ToText(type) + "|" + ToText(id) + "|FFFFFF\n";
        SetTable("Bikes/" + ToText(id) + "_bikeUpgrades", Resources::Text("Bikes/1_bikeUpgrades"));
    }
    SetTable("Bikes/bikes", bikes);
    SetTable("bikeparts", parts);

    // Loading comes after the last SetTable, since it is what reads the new tables.
    DataManager::LoadData();
    Startup::Initialized = true;
    for (const auto& level : LevelLineupManager::data().GetLevelsAsList()) {
        LevelLineupManager::data().SetSelectedRecord(level);
        level->Save();
    }
    // Writes the records out, so that LoadPlayer finds something to load.
    DataManager::Flush();
}

// All tables and everything that the player has.
void LoadPlayer(benchmark::State& state) {
    MakeLongCareer();
    for (auto _ : state) DataManager::LoadData();
    if (DataManager::FirstTimer) state.SkipWithError("nothing was loaded");
}
BENCHMARK(LoadPlayer)->Unit(benchmark::kMillisecond);

void SavePlayer(benchmark::State& state) {
    MakeLongCareer();
    for (auto _ : state) DataManager::Flush();
}
BENCHMARK(SavePlayer)->Unit(benchmark::kMillisecond);

}  // namespace
