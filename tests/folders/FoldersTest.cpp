/*
 * Reads the quoted includes below src and checks that a folder uses only its own floor or a lower
 * one. The paths are relative, so it must run from the project's root.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

// From the ground up, as in the README.
static const char* const Floors[] = {
    "engine", "core",    "data",   "ui",      "native", "bike level objects race", "analytics", "ads",
    "online", "rewards", "garage", "screens", "app"};

TEST(Folders, UseOnlyWhatLiesBelow) {
    std::map<std::string, int> floorOf;
    for (int floor = 0; floor < static_cast<int>(std::size(Floors)); ++floor) {
        // Folders named in one entry share a floor and may use each other.
        std::istringstream names(Floors[floor]);
        for (std::string name; names >> name;) floorOf[name] = floor;
    }
    int includes = 0;
    for (const auto& [folder, floor] : floorOf) {
        for (const auto& file : std::filesystem::recursive_directory_iterator("src/" + folder)) {
            std::ifstream text(file.path());
            for (std::string line; std::getline(text, line);) {
                if (!line.starts_with("#include \"")) continue;
                // The prefix has 10 characters, so "data/BikeData.h" gives "data". Without a slash
                // the rest of the line is taken, which is no folder, and the test stops.
                std::string used = line.substr(10, line.find('/') - 10);
                ASSERT_TRUE(floorOf.contains(used)) << file.path() << ": " << line;
                EXPECT_LE(floorOf[used], floor) << file.path() << " uses a higher folder: " << line;
                ++includes;
            }
        }
    }
    // If the prefix stopped matching, nothing would be compared and the loop would pass.
    EXPECT_GT(includes, 1000);
}
