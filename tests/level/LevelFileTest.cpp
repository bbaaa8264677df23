/*
 * Feeds level files to the game that are broken in one way or another. Files that are damaged as a
 * whole must lead back to the level screen with a message, while a readable file with faulty
 * records must still give a level with everything that can be built. Ship puts bytes where the
 * game looks for its levels, and Open then starts a level by that name. A separate test covers the
 * clearing of old backups by their age.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <array>

#include "bike/BikeControl.h"
#include "data/LevelData.h"
#include "engine/Device.h"
#include "engine/base/Time.h"
#include "engine/physics/Collider.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/ui/Graphic.h"
#include "level/LevelFile.h"
#include "level/LevelManager.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

static void Ship(const std::string& name, std::string bytes) {
    auto file = std::make_unique<DataAsset>();
    file->Bytes = std::move(bytes);
    Resources::Add("LevelsTarvo/" + name, std::move(file));
}

// The first level, but with another file.
static void Open(const std::string& name) {
    // Renames the shared record itself, so the first level goes on pointing to the last name given
    // until the next call.
    auto levels = LevelLineupManager::data().GetLevels().Values();
    std::shared_ptr<LevelRecord> level = *levels.begin();
    level->Name = name;
    LevelLineupManager::data().SetSelectedRecord(level);
    LevelManager::LoadLevel();
}

// Searches the labels of the whole scene for the exact text, wherever they stand.
static bool Shows(const std::string& text) {
    for (const Ref<Label>& label : Scene::FindComponents<Label>())
        if (label->Text() == text) return true;
    return false;
}

TEST(LevelFile, OfAStrangerLeadsBackToTheLevels) {
    Journey game("level-file");
    game.Start();
    Device::IsDevelopmentBuild = false;
    std::string good = Resources::Text("LevelsTarvo/1");
    std::string forged = Unzip(good)->back().Bytes;
    // Swaps a single character behind the last "c2", so the file is still a proper archive with
    // readable content of the same length.
    forged.replace(forged.rfind("c2") + 6, 1, "x");
    // One kind of damage each. "cut" loses the directory that a zip file keeps at its end, and
    // "empty" is nothing but the 22 bytes that close a zip without entries. "unreadable" unpacks
    // well but holds half a JSON text, and "unsigned" holds valid JSON with an empty level.
    const std::pair<const char*, std::string> files[] = {{"missing", ""},
                                                         {"garbage", "not an archive"},
                                                         {"cut", good.substr(0, good.size() / 2)},
                                                         {"empty", "PK\5\6" + std::string(18, '\0')},
                                                         {"unreadable", Zip({{"level", "{\"level\":"}})},
                                                         {"unsigned", Zip({{"level", "{\"level\":{}}"}})},
                                                         {"forged", Zip({{"level", forged}})}};
    for (const auto& [name, bytes] : files) {
        SCOPED_TRACE(name);
        // "missing" has no bytes and is never added, so the game looks for a name that doesn't
        // exist.
        if (!bytes.empty()) Ship(name, bytes);
        Open(name);
        // The refusal doesn't come at once: right after Open the game counts as being in the level
        // and gets two seconds to leave it.
        EXPECT_TRUE(LevelManager::IsInLevel);
        EXPECT_TRUE(game.Until([] { return !LevelManager::IsInLevel; }, 2));
        game.Wait(0.1f);
        EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Levels);
        EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupPreGameLoading));
        EXPECT_TRUE(Shows("This level can't be opened"));
        EXPECT_EQ(Time::Scale, 1);
        EXPECT_FALSE(GameManager::initialized);
        // Sets the rounds apart, since Shows can't tell a new message from one left by the round
        // before.
        game.Wait(3);
    }
    // The same route with good bytes. It shows that the refusals were due to the content, and that
    // the game can still open a level after all of them.
    Ship("whole", good);
    Open("whole");
    EXPECT_TRUE(game.Until([] { return LevelManager::loadedLevel && GameManager::AllReady; }, 5));
}

TEST(LevelBackups, AreDeletedAfterADay) {
    std::string folder = "build/journeys/backups";
    Files::SetFolder(folder);
    // One hour to either side of the limit, so a day has to mean 24 hours.
    for (auto [name, hours] : {std::pair("new", 23), {"old", 25}}) {
        std::string path = folder + "/mine/" + name;
        Files::Write(path, "level");
        // Given twice below, as utimensat takes the time of last access and the time of last
        // change.
        timespec time{::time(nullptr) - hours * 3600, 0};
        ASSERT_EQ(utimensat(AT_FDCWD, path.c_str(), std::array{time, time}.data(), 0), 0);
    }
    LevelManager::DeleteDayOldSavegameBackups(folder + "/mine");
    EXPECT_EQ(Files::List(folder + "/mine"), std::vector<std::string>{"new"});
    EXPECT_TRUE(Files::Exists(folder + "/Level-autosaves"));
}

// One road and a start; everything else is wrong somehow, and must not keep the rest from standing.
TEST(LevelFile, BuildsWhatItCan) {
    Journey game("level-records");
    game.Start();
    const std::string pose = R"("a":true,"p":"0,0,0","r":"0,0,0,1","s":"1,1,1")";
    // The result ends in a comma, so another record has to follow. That is why "Last" is written
    // out by hand.
    auto with = [&](const std::string& name, const std::string& component) {
        return R"({"name":")" + name + R"(",)" + pose + R"(,"components":[)" + component + "]},";
    };
    // The faults, in order: a switched-off parent whose child is active, a prefab that doesn't
    // exist, a pose with parts missing and a rotation of two numbers, an unknown component, a
    // track with numbers out of range and one curve point for eight key points, and components
    // with no points or with unreadable values.
    std::string objects =
        R"({"name":"Start","prefabName":"__TARVO/Prefabs/InteractiveObject/Start","a":true,"p":"0,1,5",
            "r":"0,0,0,1","s":"1,1,1"},
           {"name":"Road","l":10,)" +
        pose + R"(,"components":[{"componentName":"StageCore.EdgeCollider2D","verts":["-20,0","200,0"]}]},
           {"name":"Absent","a":false,"children":{"gameobjects":[{"name":"Child",)" +
        pose + R"(}]}},
           {"name":"Unknown","prefabName":"Prefabs/None/Such","a":true},
           {"name":"Parent",)" +
        pose + R"(,"t":"Glass","children":{"gameobjects":[{"name":"Child of parent",)" + pose + "}]}}," +
        R"({"name":"Unposed","a":true,"r":"1,2"},)" + with("No such part", R"({"componentName":"Wings"})") +
        with("Endless", R"({"componentName":"PolyMesh2","trackType":999,"isFirstFoliage":77,
            "keyPoints":["0,0,0","1,0,0","2,0,0","3,0,0","3,-1,0","2,-1,0","1,-1,0","0,-1,0"],
            "curvePoints":["0,1,0"],"isCurve":[true,true,true,true,true,true,true,true],"trackDepth":3})") +
        with("Pointless", R"({"componentName":"PolyMesh2"},{"componentName":"PolyMesh"},
            {"componentName":"StageCore.PolygonCollider2D"},{"componentName":"StageCore.EdgeCollider2D"},
            {"componentName":"StageCore.MeshFilter","verts":["1","x,y,z"],"colors32":["9"]},
            {"componentName":"StageCore.SpriteRenderer","sprite":"none","color":"1"})")
            .substr(0) +
        R"({"name":"Last","a":true,"p":"0,0,0","r":"0,0,0.71,0.71","s":"1,1,1"})";
    auto level = JsonNode::Parse(R"({"level":{"sky":{},"geo":{"gameobjects":[)" + objects + "]}}}");
    ASSERT_TRUE(level);
    game.OpenLevelFile(LevelFile::Pack(*level));
    for (const char* name : {"Start", "Road", "Parent/Child of parent", "Endless", "Last"})
        EXPECT_TRUE(Scene::Find(name)) << name;
    // "Child" is active itself but goes with its switched-off parent.
    for (const char* name : {"Absent", "Child", "Unknown"}) EXPECT_FALSE(Scene::Find(name)) << name;
    // The rotation is a quarter turn about z, which leaves the x axis with no x of its own. As
    // 0.71 is rounded, the usual 1 - 2z² would give about -0.008, well outside the tolerance, so
    // the quaternion has to be brought to length 1 first.
    EXPECT_NEAR(Scene::Find("Last")->World()[0].x, 0, 1e-5) << "it stands upright";
    EXPECT_EQ(Scene::Find("Road")->Layer(), 10);
    EXPECT_TRUE(Scene::Find("Parent")->HasTag("Glass"));
    // The file says z = 5, so the depth of the start is set by the game and not by the record.
    EXPECT_EQ(GameManager::start->Position().z, 1);
    EXPECT_NEAR(GameManager::player->Position().y, 0.85f, 0.1f);
}
