/*
 * Sets a race up from a level record, keeps the list of those who are told about it, and switches
 * the pause. Init stores the record, finds the track, the player and the objects that a restart
 * puts back, pauses, and then lets ResetGame place the bike. ResetGame in turn starts the routine
 * that ends by opening the pre-race screen. What is found lands in the shared RaceState, so the
 * searches must come before ResetGame, and PauseGameSet does nothing until Init has set its flag.
 */
#include "race/GameManager.h"

#include <algorithm>

#include "bike/BikeControl.h"
#include "bike/BikeInputDevice.h"
#include "bike/BikeStateData.h"
#include "bike/ExhaustBehaviour.h"
#include "bike/RagdollBehaviour.h"
#include "core/StartupState.h"
#include "data/BikeData.h"
#include "data/BoostLevelTracker.h"
#include "data/LevelData.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "level/IResettable.h"
#include "objects/PickupManager.h"
#include "race/BoostManager.h"
#include "race/Timer.h"
#include "ui/UIManager.h"

static constexpr int ConfigMultplayerRestarts = 9999;
static std::vector<Ref<IGameCallback>> callbacks;

void GameManager::AddListener(Ref<IGameCallback> listener) {
    // A listener that is added twice is still told once.
    if (std::ranges::find(callbacks, listener) == callbacks.end()) callbacks.push_back(listener);
}
void GameManager::RemoveListener(Ref<IGameCallback> listener) { std::erase(callbacks, listener); }

void GameManager::TellListeners(std::function<void(IGameCallback&)> tell) {
    // The call runs a frame later, so whatever it reads from the race state is the value of that
    // later moment, not of the moment it was asked for.
    StartupState::MB->DelayToNextFrame(Action<>::Free([tell] {
        // A listener may add or remove one while it is told, which would break a loop over the
        // list itself. One that is removed during the round is therefore still told in it.
        auto listeners = callbacks;
        for (const Ref<IGameCallback>& listener : listeners)
            if (listener) tell(*listener);
    }));
}

bool GameManager::IsTimedRace() { return !LevelLineupManager::data().IsSelectedAgainstOthers(); }

float GameManager::TimeElapsed() { return timer ? timer->PlayerTimeElapsed() : 0; }
float GameManager::TimeFakeElapsed() { return timer ? timer->PlayerFakeTimeElapsed() : 0; }

// --- Setting a race up ---

// The box around all that can be seen or touched of the level.
static Bounds BoundsOf(const SceneObject& object) {
    // Stays empty until the first box is found; starting from a default box would stretch the
    // result to include that one too.
    std::optional<Bounds> all;
    std::function<void(const SceneObject&)> visit = [&](const SceneObject& parent) {
        for (int i = 0; i < parent.ChildCount(); ++i) {
            const SceneObject& child = parent.Child(i);
            std::optional<Bounds> own;
            // An object with children counts only through them, and a leaf with a renderer is
            // measured by it even if it has a collider as well.
            if (child.ChildCount() > 0) {
                visit(child);
            } else if (auto renderer = child.Get<Renderer>()) {
                own = renderer->WorldBounds();
            } else if (auto collider = child.Get<Collider>()) {
                own = collider->WorldBounds();
            }
            if (!own) continue;
            if (all) {
                all->Include(*own);
            } else {
                all = own;
            }
        }
    };
    visit(object);
    return all.value_or(Bounds{});
}

static void FindTrack() {
    if (Ref<SceneObject> container = Scene::Find("LevelContainer")) {
        RaceState::timer = container->Get<Timer>();
        if (Ref<SceneObject> geo = container->Find("GeoContainer")) RaceState::levelBounds = BoundsOf(*geo);
    }
    RaceState::start = Scene::FindWithTag("StartZone");
    if (!RaceState::start) return;
    // Keeps x and y but fixes the depth: a start at (12, 4, 7) moves to (12, 4, 1). PlaceAtStart
    // later copies this position to the bike's parent.
    RaceState::startPos = vec3(vec2(RaceState::start->Position()), 1);
    RaceState::start->SetPosition(RaceState::startPos);
}

static Ref<SceneObject> AddEffect(const std::string& name, SceneObject* parent) {
    Ref<Template> effect = Resources::Load<Template>("Prefabs/AnimatedObjects/" + name);
    return effect ? Ref<SceneObject>(effect->Create(parent)) : Ref<SceneObject>();
}

void GameManager::Init(std::shared_ptr<::LevelRecord> levelRecord) {
    UIManager::Leaving.AddOnce(&GameManager::PutOffCommands);
    initialized = true;
    Engine::KeepPace(true);
    // The record came in by value because ResetGame passes this very member; the extra owner keeps
    // it alive during the exchange.
    LevelRecord = std::move(levelRecord);
    lastLoadedLevelName = LevelRecord->Name;
    commandQueue.clear();
    multiPlayerRestarts = ConfigMultplayerRestarts;
    Timecheckpoints.clear();
    BoostManager::ResetAllBoosts();
    FirstMultiplayerPause = true;

    FindTrack();
    InitPlayer();
    ai = Scene::FindWithTag("AI");
    // Hung above the rider, so showing all that is below him in ResetRider does not light the
    // effect up.
    if (player && playerRider) crash = AddEffect("Crash", playerRider->Parent()->Parent());
    if (ai) crashAI = AddEffect("CrashAI", ai->Parent());
    GetAllObjects();
    PauseGameSet(true);

    // ResetGame below adds one, so the first placing counts as 0 restarts.
    TotalTimesRestarted = -1;
    TotalTimesCrashedOrDrowned = 0;
    // Holds until SettleBike has started the clock and set the camera for the first time.
    _resetOnLevelInit = true;
    PausedDuringMP = false;
    RaceStarted = false;
    FlipCount = 0;
    _checkpointReachTime = 0;
    _checkpointReachRestarts = 0;
    ResetGame(false, false);
    if (timer) timer->TimerStart(_resetTimer, true);
    BoostLevelTracker::Instance().Reset();
    PickupManager::ResetPickups(0);
    if (RaceBike && RaceBike->Features) multiPlayerRestarts += RaceBike->Features->GetExtraRestarts();
}

void GameManager::InitPlayer() {
    player = Scene::FindWithTag("Player");
    if (!player) return;
    playerState = player->Get<BikeStateData>();
    playerInput = player->Get<BikeInputDevice>();
    playerControl = player->Get<BikeControl>();
    playerControl->Player = true;
    if (playerControl->Ragdoll && playerControl->Ragdoll->RBody)
        ragdoll = playerControl->Ragdoll->RBody->Object();
    playerRider = player->Find("Player_parts");
    exhaustBehaviour = player->GetInChildren<ExhaustBehaviour>(true);
    if (exhaustBehaviour) {
        exhaustBehaviour->TurnOff();
    } else {
        Log::Info("the bike has no exhaust");
    }
}

void GameManager::GetAllObjects() {
    panes.clear();
    resettables.clear();
    Scene::ForEach([](SceneObject& object) {
        // An object is listed once, however many resettable behaviours it has; the restart goes
        // through all of them.
        if (object.Get<IResettable>()) (object.HasTag("Glass") ? panes : resettables).push_back(object);
        return true;
    });
    checkpointZones = Scene::FindAllWithTag("CheckpointZone", true);
}

void GameManager::ShowChildren(Ref<SceneObject> object, bool show) {
    if (!object) return;
    for (int i = 0; i < object->ChildCount(); ++i) {
        SceneObject& child = object->Child(i);
        for (const Ref<Collider>& collider : child.GetAll<Collider>()) collider->SetEnabled(show);
        for (const Ref<Renderer>& renderer : child.GetAll<Renderer>()) renderer->SetEnabled(show);
        ShowChildren(child, show);
    }
}

// --- Pause ---

void GameManager::PauseGameToggle() { PauseGameSet(!gamePaused); }

void GameManager::PauseGameSet(bool on) {
    if (!initialized) return;
    if (playerControl) playerControl->SetEnabled(!on);
    if (playerInput) playerInput->PausePass = on;
    if (on) {
        bool isTimed = LevelRecord && !LevelRecord->IsAgainstOthers();
        // Against others only the rider's control is taken away; the world and the clock run on.
        if (isTimed) Time::Scale = 0;
        if (isTimed && timer) timer->Pause();
    } else {
        Time::Scale = 1;
        // After the finish the clock stays stopped, or closing a pause would change the result.
        if (timer && playerState && !playerState->finished) timer->Unpause();
    }
    gamePaused = on;
}
