/*
 * Builds the tables of steps that the player climbs by experience and by cups. Keys count from 0
 * and titles from 1, and both tables must stay sorted by what a step needs.
 */
#include "data/PlayerLevels.h"

#include "data/Localization.h"
#include "engine/base/Text.h"

Data::OrderedList<int, PlayerXPLevelRecord> PlayerXPLevelLineupManager::DefinePlayerXPLevels() {
    constexpr std::pair<int, int> steps[] = {{0, 250},    {15, 250},   {30, 500},   {50, 1000},  {90, 1250},
                                             {130, 1500}, {180, 2000}, {240, 2500}, {310, 3000}, {400, 5000}};
    Data::OrderedList<int, PlayerXPLevelRecord> levels;
    for (auto [experience, coins] : steps) {
        int key = levels.Count();
        // Translated while the table is built, so a title keeps the language of that moment.
        std::string title = Translated("PlayerXPLevel:Title:Level" + ToText(key + 1));
        levels.Add(key, {title, experience, std::make_shared<RewardRecord>(RewardRecord{coins})});
    }
    return levels;
}

Data::OrderedList<int, PlayerMultiplayerLevelRecord>
PlayerMultiplayerLevelLineupManager::DefinePlayerMultiplayerLevels() {
    constexpr int cups[] = {0,     300,   600,   900,   1200,  1500,  1800,  2100,  2400,  3000,
                            3600,  4200,  4800,  5400,  6000,  7000,  8000,  9000,  10000, 11000,
                            12500, 14000, 15500, 17000, 18500, 20000, 22000, 25000, 27500, 30000};
    Data::OrderedList<int, PlayerMultiplayerLevelRecord> levels;
    for (int needed : cups) {
        int key = levels.Count();
        // Grows by 500 a step, except for 1000 between keys 13 and 14: key 13 gives 1000 + 6500 =
        // 7500, key 14 gives 8500 and key 29 gives 16000.
        int forLevelUp = key < 14 ? 1000 + key * 500 : 8500 + (key - 14) * 500;
        levels.Add(key, {"Level" + ToText(key + 1), needed, 500 + key * 100, forLevelUp});
    }
    return levels;
}
