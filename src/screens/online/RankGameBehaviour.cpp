/*
 * Adds to the versus race what a ranked one needs: its own way out after a crash or the finish,
 * and a button for development that skips the track. Each overridden set-up step runs the base
 * class first.
 */
#include "screens/online/RankGameBehaviour.h"

#include "bike/BikeInputDevice.h"
#include "bike/BikeStateData.h"
#include "core/extensions/EngineUiExtensions.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

template struct Registered<RankGameBehaviour>;

void RankGameBehaviour::Describe(Fields& fields) {
    VersusGameBehaviour::Describe(fields);
    fields("skipBtn", skipBtn);
}

void RankGameBehaviour::OnCreate() {
    VersusGameBehaviour::OnCreate();
    if (skipBtn) skipBtn->Clicked.Add(Action<>(this, &RankGameBehaviour::SkipLevel));
}

void RankGameBehaviour::OnEnable() {
    VersusGameBehaviour::OnEnable();
    EngineUiExtensions::TrySetSceneObjectActive(skipBtn, MultiplayerManager::useDebug);
}

void RankGameBehaviour::SkipLevel() {
    Ref<SceneObject> finish = Scene::FindWithTag("Finish");
    if (!finish || !GameManager::playerInput) return;
    SceneObject& bike = GameManager::playerInput->Object();
    // Five before the finish and three above it, at the bike's own depth: a finish at (100, 10)
    // puts it at (95, 13).
    bike.SetPosition(vec3(vec2(finish->Position()) + vec2(-5, 3), bike.Position().z));
}

void RankGameBehaviour::FollowRace() {
    const BikeStateData& state = *GameManager::playerState;
    if (!state.dead && !state.finished) return;
    // A crash with restarts left goes to its screen at once, without the wait below.
    if (!state.finished && GameManager::multiPlayerRestarts > 0)
        return UIManager::SwitchScreen(GameScreenType::RankCrash);
    if (!HasWaited(1.6f)) return;
    if (!state.finished) Reset();
    UIManager::SwitchScreen(GameScreenType::RankPostGame);
}
