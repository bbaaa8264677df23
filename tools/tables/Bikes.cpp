/*
 * Turns the recipe of the bikes into text tables: one of upgrades for each bike, one that compares
 * their performance, and one of the coloured parts. MakeBikeTables goes through the bikes once and
 * adds to the two shared tables on the way, which are written last.
 */
#include <stdexcept>

#include "Recipe.h"
#include "engine/base/Text.h"

// The four kinds of upgrades, in the order of their numbers.
static constexpr const char* Values[] = {"top speed", "force", "brakes", "gravity"};
static constexpr int Levels = 11;  // the bike as it comes, and ten upgrades

static std::string Number(double value) { return ToText(RoundEven(value, 4)); }

static std::string Upgrades(const Recipe& recipe, const Recipe& bike) {
    std::string table = "TYPE|LEVEL|PRICE|PART_PRICE|VALUE\n";
    for (int type = 0; type < 4; ++type) {
        table += "||||/new\n";
        for (int level = 0; level < Levels; ++level) {
            const auto i = static_cast<std::size_t>(level);
            // The common price of the level times the factor of the bike, rounded to tens below:
            // 1234 at a factor of 1.5 is 1851 and becomes 1850.
            double price = recipe.at("prices").at(i).get<double>() * bike.at("prices").get<double>();
            // Level 0 holds the bike's own value; all others hold the same step, not a sum.
            const Recipe& value = level == 0 ? bike.at(Values[type]) : recipe.at("steps").at(Values[type]);
            table += ToText(type) + "|" + ToText(level) + "|" + Number(RoundEven(price / 10, 0) * 10) + "|" +
                     ToText(recipe.at("parts").at(i).get<int>()) + "|" + Number(value.get<double>()) + "\n";
        }
    }
    return table;
}

static std::string PartsOf(int bike, const Recipe& color) {
    std::string rows;
    for (int type = 0; type < 4; ++type)
        rows += ToText(type) + "|" + ToText(bike) + "|" + color.get<std::string>() + "\n";
    return rows;
}

void MakeBikeTables(const Recipe& recipe) {
    std::string performance = "Id|StartingValue";
    for (int level = 1; level < Levels; ++level) performance += "|U" + ToText(level);
    std::string parts = "UpgradeType|BikeId|Color\nkind of upgrade|bike, 0: all|of its picture\n" +
                        PartsOf(0, recipe.at("part for all"));

    // Bikes are numbered from 1 in the order of the recipe, as 0 stands for all bikes.
    int id = 0;
    for (const Recipe& bike : recipe.at("bikes")) {
        ++id;
        WriteTable("Bikes/" + ToText(id) + "_bikeUpgrades.txt", Upgrades(recipe, bike));
        parts += PartsOf(id, bike.at("part"));
        performance += "\n" + ToText(id) + "|" + ToText(bike.at("performance").get<int>());
        for (const Recipe& step : recipe.at("performance")) performance += "|" + ToText(step.get<int>());
    }
    WriteTable("Bikes/bikesPerformanceVisual.txt", performance);
    WriteTable("bikeparts.txt", parts);
}
