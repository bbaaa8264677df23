// make_tables ASSETS TARGET: writes the tables whose many rows follow from a few numbers, which stand in
// "recipes": the upgrades and parts of the bikes, and what the wheels stir up in each location.

#include <filesystem>
#include <iostream>

#include "Recipe.h"
#include "ToolFiles.h"

namespace fs = std::filesystem;

static fs::path assets, target;

void WriteTable(const std::string& path, const std::string& text) { WriteIfChanged(target / path, text); }

static bool HasResource(const std::string& path) {
    return fs::exists(assets / "templates" / (path + ".json")) ||
           fs::exists(assets / "pictures" / (path + ".svg"));
}

int main(int argc, char** argv) {
    if (argc != 3) return 2;
    assets = argv[1];
    target = argv[2];
    fs::path file;
    try {
        file = assets / "recipes/bikes.json";
        MakeBikeTables(Recipe::parse(ReadFile(file)));
        file = assets / "recipes/locations.json";
        MakeLocationTables(Recipe::parse(ReadFile(file)), HasResource);
    } catch (const std::exception& error) {
        std::cerr << file.string() << ": " << error.what() << '\n';
        return 1;
    }
    return 0;
}
