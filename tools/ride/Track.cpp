/*
 * Rides a level straight from its source. The constructor composes and packs it and starts a game;
 * each Ride then hands the packed bytes to the resources, points the first record of the level
 * table at them and loads that.
 */
#include "Track.h"

#include "data/LevelData.h"
#include "engine/resources/Resources.h"
#include "level/LevelManager.h"
#include "race/GameManager.h"

static std::string NameOf(const std::string& file) {
    std::string name = file.substr(file.rfind('/') + 1);
    return name.substr(0, name.rfind('.'));
}

Track::Track(const std::string& file) : Source(Compose(file)), _file(file), _game("ride-" + NameOf(file)) {
    _game.Start();
}

std::string Track::Name() const { return NameOf(_file); }

TestRider::Result Track::Ride(TestRider::Style style, unsigned seed, const std::function<void()>& watch) {
    auto asset = std::make_unique<DataAsset>();
    asset->Bytes = _packed;
    Resources::Add("LevelsTarvo/ridden", std::move(asset));
    auto levels = LevelLineupManager::data().GetLevels().Values();
    std::shared_ptr<LevelRecord> level = *levels.begin();
    level->Name = "ridden";
    LevelLineupManager::data().SetSelectedRecord(level);
    LevelManager::LoadLevel();
    // A level that doesn't get ready gives an empty result.
    if (!_game.Until([] { return LevelManager::loadedLevel && GameManager::AllReady; })) return {};
    TestRider::Result ride = TestRider(_file, style, seed).Ride(watch);
    _game.Wait(1);
    return ride;
}

const Json& Track::PieceAt(float x) const {
    // Takes the last piece that begins at or before x, so pieces must be sorted by x. With pieces
    // at 0, 10 and 20, 15 finds the second; anything before the first finds the first.
    const Json* found = &Source["pieces"][0];
    for (const Json& piece : Source["pieces"])
        if (piece["x"].get<float>() <= x) found = &piece;
    return *found;
}
