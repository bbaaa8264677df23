/*
 * Plays the game from a test by letting engine frames of 0.02 s pass and simulating touches. A
 * journey gets an emptied folder, loads the first scene, accepts the consent and can then open
 * levels; its waits for a state go through Until. A failed ASSERT leaves just the helper it stands
 * in, so the test itself runs on unless it checks.
 */
#include "support/Journey.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

#include "app/LoadingSceneBehaviour.h"
#include "app/Startup.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "engine/ui/RectTransform.h"
#include "level/LevelManager.h"
#include "race/GameManager.h"
#include "ui/TutorialService.h"
#include "ui/UIManager.h"

constexpr float Step = 0.02f;

// Needs a running test, since outside one there is no test info to read. Parameterized tests have
// slashes in their names, which would make subfolders: "All/Ride" and "Goes/3" become
// "All-Ride-Goes-3".
std::string Journey::TestName() {
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    std::string name = std::string(test.test_suite_name()) + "-" + test.name();
    std::ranges::replace(name, '/', '-');
    return name;
}

Journey::Journey(const std::string& name) : _name(name) {
    std::string folder = "build/journeys/" + name;
    // Emptied first, so that no saved progress of an earlier run is found.
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    Files::SetFolder(folder);
    if (!Display::IsOpen()) Display::Open(1280, 720, name);
}

void Journey::Open() {
    Localization::Instance().Initialize();  // as `main` does
    Scene::Load("MainOneAtATime");
    ASSERT_TRUE(Until([] { return bool(Scene::Find("Consent")); }));
}

void Journey::Start() {
    if (!Scene::Find("Consent")) Open();
    bool done = false;
    // Listens before the tap, so that no progress is missed; 1 itself isn't enough, it takes a
    // value above it.
    MainSceneLoadingProgress::AddListener(Action<float>::Free([&done](float progress) {
        if (progress > 1) done = true;
    }));
    Tap("Consent/Panel/Accept");
    ASSERT_TRUE(Until([&] { return done; })) << "the game didn't start";
    Wait(0.2f);
    if (HasTutorial) return;
    TutorialService::Start();
    EXPECT_TRUE(Until([] {
        TutorialService::ForceFinish();
        return TutorialService::Tutorial().IsTaskCompleted("Boosters");
    }));
}

// Checks before each frame and once more after the last, so a state that already holds costs no
// frame: 0.04 s make two frames and up to three checks.
bool Journey::Until(const std::function<bool()>& holds, float seconds) {
    for (float time = 0; time < seconds; time += Step) {
        if (holds()) return true;
        Engine::Frame(Step, false);
    }
    return holds();
}

void Journey::Wait(float seconds) {
    Until([] { return false; }, seconds);
}

void Journey::OpenLevel(const std::string& name) {
    std::shared_ptr<LevelRecord> level = LevelLineupManager::data().GetMPLevelByName(name);
    // An ordinary level of the same name takes precedence over the multiplayer one found above.
    for (const auto& record : LevelLineupManager::data().GetLevels().Values())
        if (record->Name == name) level = record;
    ASSERT_TRUE(level) << name;
    LevelLineupManager::data().SetSelectedRecord(level);
    LevelManager::CurrentChapter = level->Location;
    LevelManager::LoadLevel();
    ASSERT_TRUE(Until([] { return LevelManager::loadedLevel && GameManager::AllReady; }))
        << "the level didn't load";
}

// It takes the place of the first level.
void Journey::OpenLevelFile(const std::string& bytes) {
    auto file = std::make_unique<DataAsset>();
    file->Bytes = bytes;
    Resources::Add("LevelsTarvo/of a journey", std::move(file));
    // Renamed in the shared table, before OpenLevel looks for the name there.
    LevelLineupManager::data().GetLevelFromList(0)->Name = "of a journey";
    OpenLevel("of a journey");
}

void Journey::Tap(const std::string& objectPath, int times) {
    Ref<SceneObject> target = Scene::Find(objectPath);
    ASSERT_TRUE(target) << objectPath << " isn't there, but " << UIManager::CurrentScreen();
    Tap(*target, times);
}

void Journey::Tap(const SceneObject& target, int times) {
    Ref<RectTransform> rectangle = target.Get<RectTransform>();
    vec2 place = vec2(target.ToWorld(rectangle ? vec3(rectangle->Rect().Middle(), 0) : vec3(0)));
    // Press and release get a frame each, so that the game sees both; three taps take 0.12 s.
    for (int i = 0; i < times; ++i) {
        Input::SimulateTouch(1, place, true);
        Engine::Frame(Step, false);
        Input::SimulateTouch(1, place, false);
        Engine::Frame(Step, false);
    }
}

void Journey::Picture(const std::string& name) {
    Engine::Frame(Step);
    std::filesystem::create_directories("build/shots");
    Display::SavePicture("build/shots/" + _name + "-" + name + ".png");
}
