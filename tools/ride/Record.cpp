/*
 * Lets the test rider ride a level again and again and stores the replay of a ride that fits. The
 * first file of the course is the one ridden; each further one is the name of a race that needs a
 * ride. Record starts one game for all of them, and Keep opens the level anew for each try and
 * gives back a line for the report.
 */
#include "Record.h"

#include <sstream>

#include "bike/BikeControl.h"
#include "bike/BikeInputDevice.h"
#include "bike/BikeStateData.h"
#include "data/DataManager.h"
#include "data/LevelRecord.h"
#include "engine/storage/Files.h"
#include "levels/Composer.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "support/TestRider.h"

using Style = TestRider::Style;

static constexpr unsigned Tries = 20;

// Rides until one ride is as it should be. What to say about it; nothing if none was.
static std::string Keep(Journey& game, const Course& level, const std::string& name, Style style) {
    // The stars must match exactly, so too good a ride is turned down as well.
    int wanted = style == Style::Brisk ? 2 : 1;
    // Another seed makes another attempt; the first that fits is kept.
    for (unsigned seed = 1; seed <= Tries; ++seed) {
        game.OpenLevel(level.files[0]);
        TestRider::Result ride = TestRider(level, style, seed).Ride();
        game.Wait(1);
        if (!ride.finished || !ride.falls.empty() || GameManager::playerState->starsEarned != wanted)
            continue;
        std::string bytes;
        if (!DataManager::SaveLevelBikeGhost(name, GameManager::playerInput->GetReplay(),
                                             GameManager::TimeElapsed(), bytes, RaceType::Regular) ||
            !Files::Write("assets/streaming/" + name + ".bytes", bytes))
            return {};
        std::ostringstream line;
        line.precision(1);
        line << std::fixed << name << ": " << ride.score << " s, " << bytes.size() << " bytes";
        return line.str();
    }
    return {};
}

std::vector<std::string> Record(const std::string& levelFile) {
    Course level = Compose(levelFile);
    std::vector<std::string> kept;
    // Without a second file there is no race to record.
    if (level.files.size() < 2) return kept;
    Journey game("record-" + level.files[0]);
    game.Start();
    for (std::size_t i = 1; i < level.files.size(); ++i) {
        const std::string& name = level.files[i];
        auto keep = [&](Style style) { return Keep(game, level, name, style); };
        // The name has to begin with a number: 2003 leaves 3 and is easy, 2004 isn't.
        bool isEasy = std::stoi(name) % 1000 <= 3;
        std::string line = keep(isEasy ? Style::Easy : Style::Brisk);
        if (isEasy && line.empty()) line = keep(Style::Steady);  // some roads don't hold a slow one
        kept.push_back(line.empty() ? name + ": no ride was good enough" : line);
    }
    return kept;
}
