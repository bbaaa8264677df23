/*
 * Runs the loading of a level as a chain of routines spread over frames. LoadLevel stops any older
 * chain and starts _LoadLevel, which renews the containers, waits for DeserializeScene to build
 * background and objects, and then brings in bikes and race. The state is static and shared:
 * _isBuilt carries the outcome from DeserializeScene back to _LoadLevel, and the stored handles
 * let StopLoading end the routines at any depth. ClearLevel has to run before DeserializeScene,
 * which looks up the containers by name.
 */
#include "level/LevelManager.h"

#include <cmath>

#include "bike/BikeManager.h"
#include "core/StartupState.h"
#include "core/TelemetryManager.h"
#include "core/Utils.h"
#include "core/resources/AtlasHelper.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/LocationData.h"
#include "data/MPOpponent.h"
#include "data/OnlineProfile.h"
#include "data/RankOpponent.h"
#include "data/RankState.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "level/LevelBuilder.h"
#include "level/LevelFile.h"
#include "level/LevelVisibilityTracker.h"
#include "level/ParallaxBehaviour.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "ui/AlertManager.h"
#include "ui/ScreenWipe.h"
#include "ui/UIManager.h"

// --- Loading ---

// The player may have looked at another chapter meanwhile. Races against others belong to none.
void LevelManager::LoadLevel() {
    auto level = LevelLineupManager::data().SelectedRecord();
    if (!level) return;
    if (!level->IsAgainstOthers()) {
        CurrentChapter = level->Location;
        // It only grows: replaying chapter 2 with 5 unlocked leaves it at 5.
        DataManager::LastUnlockedChapter = std::max(DataManager::LastUnlockedChapter, CurrentChapter);
    }
    LoadLevel(level, false);
}

void LevelManager::LoadLevel(std::shared_ptr<LevelRecord> levelRecord, bool bulk) {
    // This must come before the new start. The handles are overwritten below, and an older chain
    // that still ran would put its objects into the new level.
    StopLoading();
    GameManager::StopRestart();
    ++DataManager::RaceCount;
    DeleteParallax();
    Log::Info("race " + ToText(DataManager::RaceCount) + ": the level " + levelRecord->Name);
    // Time stands still while the level is put together. Refuse sets it back to 1 if that fails.
    Time::Scale = 0;
    _loadLevelRoutine = StartupState::MB->StartRoutine(_LoadLevel(levelRecord, bulk));
}

Routine LevelManager::_LoadLevel(std::shared_ptr<LevelRecord> levelRecord, bool bulk) {
    objectsLoadedTotal = objectsLoadPerFrame = loadedSinceLastFrame = resetAdNums = 0;
    IsShowResetAd = false;
    IsInLevel = true;
    UIManager::ToggleScreen(GameScreenType::PopupClearAd, false);
    UIManager::ToggleScreen(GameScreenType::Garage, false);
    UIManager::ForcePreloadLevelScreens(static_cast<int>(levelRecord->RaceType));
    loadedLevel = GameManager::initialized = false;
    BoostManager::ResetAllBoosts();
    if (!bulk) UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, true);
    loadingProgressPreObjects = 1;
    co_await NextFrame();

    // Counts the steps before the objects: 1 for the screens, 2 for clearing, 3 for the objects
    // themselves.
    ++loadingProgressPreObjects;
    ClearLevel();
    co_await NextFrame();

    ++loadingProgressPreObjects;
    objectsLoadedTotal = 0;
    _deserializeSceneRoutine = StartupState::MB->StartRoutine(DeserializeScene(levelRecord->Name));
    co_await _deserializeSceneRoutine;
    // DeserializeScene can end early for several reasons and returns nothing, so this flag is the
    // only sign of success.
    if (!_isBuilt) {
        Refuse();
        co_return;
    }
    if (Ref<ScreenWipe> wipe = Scene::FindComponent<ScreenWipe>()) wipe->LoadingEndsSoon();

    if (!bulk) LoadBikes(levelRecord);
    co_await NextFrame();
    if (!bulk) GameManager::Init(levelRecord);
    co_await NextFrame();
    StartTracker();
    co_await NextFrame();
    // Set last, so whoever sees it true finds objects, bikes and race in place.
    loadedLevel = true;
}

// Back to where the player came from, instead of a race on an empty level.
void LevelManager::Refuse() {
    IsInLevel = false;
    Time::Scale = 1;
    UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, false);
    UIManager::SwitchScreen(GameScreenType::Levels);
    StartupState::MB->DelayToNextFrame(Action<>::Free([] {  // notes don't outlive a change of screens
        AlertManager::Instance().Call(
            Localization::Instance().Get("Alert:LevelDamaged", "This level can't be opened"),
            AlertType::Error);
    }));
}

void LevelManager::LoadBikes(const std::shared_ptr<LevelRecord>& level) {
    CurrentLevelName = level->Name;
    TelemetryManager::Event(level->IsMultiplayer() ? "mp_level_started" : "sp_level_started", level->Name);
    LevelLineupManager::data().SetSelectedRecord(level);
    auto location = LocationManager::locationData.GetLocationRecordByType(level->DirtType);
    auto selected = BikeLineupManager::data().GetForRace();
    BikeManager::LoadBike(true, location, "", selected);

    // Takes the id by reference: if no bike has it, the random one is written back into the
    // opponent's own data and stays there. If that one is unknown too, the opponent rides the
    // player's bike, but the drawn id remains.
    auto loadOpponent = [&](int& bikeId) {
        std::shared_ptr<BikeRecord> bike;
        if (!BikeLineupManager::data().GetBikeByID(bikeId, bike)) {
            bikeId = Random::Range(1, 8);
            if (!BikeLineupManager::data().GetBikeByID(bikeId, bike)) bike = selected;
        }
        BikeManager::LoadBike(false, location, "", bike);
    };
    if (level->IsMultiplayer()) {
        if (OnlineProfile::CurrentOpponent) loadOpponent(OnlineProfile::CurrentOpponent->BikeID);
    } else if (level->IsRankPlayer()) {
        if (RankState::currentOpponent) loadOpponent(RankState::currentOpponent->BikeID);
    } else if (selected) {
        // Reached only in levels without an opponent; the best ride is loaded only if the player
        // has a bike.
        BikeManager::LoadBestRide(level->Name);
    }
}

void LevelManager::ClearLevel() {
    // The old object is destroyed at once, because a later Find by the same name could otherwise
    // return it instead of the new one.
    auto renew = [](const char* name, SceneObject* parent) -> SceneObject& {
        if (Ref<SceneObject> old = Scene::Find(name)) old->DestroyNow();
        return SceneObject::Create(name, parent);
    };
    SceneObject& container = renew("LevelContainer", nullptr);
    // The tracker goes with the old container, so the shared reference is renewed here together
    // with it.
    _tracker = container.Add<LevelVisibilityTracker>();
    container.Add<Timer>();
    for (const char* name : {"GeoContainer", "SkyContainer", "BikeContainer"}) renew(name, &container);
    GameManager::initialized = false;
}

// --- The level's objects ---

Routine LevelManager::DeserializeScene(std::string levelName) {
    // Cleared first, so each early exit below counts as a failure.
    _isBuilt = false;
    Ref<SceneObject> geo = Scene::Find("GeoContainer");
    if (!geo || !Scene::FindWithTag("ParallaxCanvas")) {
        Utils::LogError("the level " + levelName +
                        " can't be built: the scene lacks \"GeoContainer\" or \"ParallaxCanvas\"");
        co_return;
    }
    CurrentLevelName = levelName;
    co_await NextFrame();

    std::string problem;
    auto file = LevelFile::Read(levelName, problem, namedObjectCount);
    // Asked apart from `file`, since a development build may get both a problem and a level.
    if (!problem.empty()) Log::Error(problem);
    if (!file) co_return;
    // A tenth of the named things per frame: 250 names give 25 objects. With 4 names it rounds to
    // 0, and then each object ends its frame.
    objectsLoadPerFrame = static_cast<int>(std::nearbyint(static_cast<float>(namedObjectCount) / 10));
    co_await NextFrame();

    const JsonNode& level = (*file)["level"];
    InstantiateParallax(level["sky"]);
    co_await NextFrame();

    RoutineHandle tree = StartupState::MB->StartRoutine(DeserializeObjectTree(geo, level["geo"]));
    // The handle is kept because the tree runs as a routine of its own, and StopLoading stops each
    // one by itself.
    _deserializeObjectTrees.push_back(tree);
    co_await tree;
    _isBuilt = true;
    CleanUp();
}

void LevelManager::InstantiateParallax(const JsonNode& node) {
    Ref<SceneObject> canvas = Scene::FindWithTag("ParallaxCanvas");
    Ref<Template> source = Resources::Load<Template>("Prefabs/LevelObjects/Parallax");
    // Without canvas or template the level just gets no background; loading goes on.
    if (!canvas || !source) return;
    SceneObject& parallax = source->Create(canvas.Get());
    if (auto behaviour = parallax.Get<ParallaxBehaviour>()) behaviour->Load(node);
}

// Container and node are taken by value, since the routine lives on across frames and a reference
// to a caller's temporary would dangle. The container is tested on each turn because it may be
// destroyed during a wait. Depth comes first: an object's children are finished before its next
// sibling is built.
Routine LevelManager::DeserializeObjectTree(Ref<SceneObject> objectContainer, JsonNode N) {
    const JsonNode& records = N["gameobjects"];
    for (int i = 0; i < records.Count() && objectContainer; ++i) {
        Ref<SceneObject> object = LevelBuilder::Build(records[i], *objectContainer);
        if (!object) continue;
        ++objectsLoadedTotal;
        // The count is shared by all depths, so the limit holds for the level as a whole and not
        // for each branch.
        if (++loadedSinceLastFrame >= objectsLoadPerFrame) {
            loadedSinceLastFrame = 0;
            co_await NextFrame();
        }
        if (records[i]["children"].Count() == 0) continue;
        RoutineHandle children =
            StartupState::MB->StartRoutine(DeserializeObjectTree(object, records[i]["children"]));
        _deserializeObjectTrees.push_back(children);
        co_await children;
    }
}

// --- Leaving ---

void LevelManager::StopLoading() {
    // Stopping a handle that never started anything must be harmless here: LoadLevel calls this
    // before the very first level as well.
    _loadLevelRoutine.Stop();
    _deserializeSceneRoutine.Stop();
    for (RoutineHandle& tree : _deserializeObjectTrees) tree.Stop();
    _deserializeObjectTrees.clear();
}

void LevelManager::KillLevel() {
    IsInLevel = false;
    // A level killed before the race is initialized keeps its container and background for now;
    // the next LoadLevel removes them.
    if (GameManager::initialized) {
        if (Ref<SceneObject> container = Scene::Find("LevelContainer")) container->DestroyNow();
        DeleteParallax();
    }
    StopLoading();
    objectsLoadedTotal = loadingProgressPreObjects = 0;
}

// Its container stays as it is: the next level looks for it.
void LevelManager::RestLevel() {
    Ref<SceneObject> container = Scene::Find("LevelContainer");
    for (int i = 0; container && i < container->ChildCount(); ++i) container->Child(i).SetActive(false);
    // ClearLevel puts the Timer on the container itself, which stays active, so hiding the
    // children doesn't reach it.
    if (GameManager::timer) GameManager::timer->SetEnabled(false);
}

void LevelManager::DeleteParallax() {
    Ref<SceneObject> canvas = Scene::FindWithTag("ParallaxCanvas");
    // The loop counts upward and so relies on Destroy leaving the child list alone for the moment.
    // If children left it at once, every second one would be skipped.
    for (int i = 0; canvas && i < canvas->ChildCount(); ++i) canvas->Child(i).Destroy();
}

void LevelManager::CleanUp() {
    UIManager::CollectGarbage();
    AtlasHelper::CleanUp();
}

void LevelManager::StartTracker() {
    // There is no tracker until ClearLevel has run once.
    if (_tracker) _tracker->GetAllRBodies();
}
void LevelManager::ResetTracker() {
    if (_tracker) _tracker->ForceEveryoneActive();
}

void LevelManager::DeleteDayOldSavegameBackups(const std::string& sourceDirectoryPath) {
    Files::MakeFolder(Files::Folder() + "/Level-autosaves");
    for (const std::string& name : Files::List(sourceDirectoryPath)) {
        std::string path = sourceDirectoryPath + "/" + name;
        auto used = Files::LastUse(path);
        // A file whose last use can't be told is kept. One last used 25 hours ago goes, one of 23
        // hours stays.
        if (used && DateTime::UtcNow() - *used > TimeSpan::Days(1)) Files::Delete(path);
    }
}

// --- Sprites ---

Ref<Sprite> LevelManager::GetSprite(const std::string& atlasName, const std::string& spriteName) {
    return AtlasHelper::GetSprite(atlasName, spriteName);
}
