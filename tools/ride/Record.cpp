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
static std::string Keep(Journey& game, const std::string& levelFile, const std::string& level,
                        const std::string& name, Style style) {
    int wanted = style == Style::Brisk ? 2 : 1;
    for (unsigned seed = 1; seed <= Tries; ++seed) {
        game.OpenLevel(level);
        TestRider::Result ride = TestRider(levelFile, style, seed).Ride();
        game.Wait(1);
        if (!ride.finished || !ride.falls.empty() || GameManager::playerState->starsEarned != wanted)
            continue;
        std::string bytes;
        if (!DataManager::SaveLevelBikeGhost(name, GameManager::playerInput->GetReplay(), bytes,
                                             RaceType::Regular) ||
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
    std::vector<std::string> files = Compose(levelFile)["files"], kept;
    if (files.size() < 2) return {};
    Journey game("record-" + files[0]);
    game.Start();
    for (std::size_t i = 1; i < files.size(); ++i) {
        auto keep = [&](Style style) { return Keep(game, levelFile, files[0], files[i], style); };
        bool isEasy = std::stoi(files[i]) % 1000 <= 3;
        std::string line = keep(isEasy ? Style::Easy : Style::Brisk);
        if (isEasy && line.empty()) line = keep(Style::Steady);  // some roads don't hold a slow one
        kept.push_back(line.empty() ? files[i] + ": no ride was good enough" : line);
    }
    return kept;
}
