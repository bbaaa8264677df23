/*
 * Starts the game's services one after another in a single call, marks the start-up as done, and
 * hands loading progress on to the listeners of the loading picture. Init returns true once it
 * gets to its end, so the manager that runs it can go on with its next step.
 */
#include "app/GameStartManager.h"

#include "ads/SDKManager.h"
#include "analytics/NODRAAnalyticsManager.h"
#include "analytics/TAManager.h"
#include "app/LoadingSceneBehaviour.h"
#include "core/StartupState.h"
#include "core/TelemetryManager.h"
#include "data/Localization.h"
#include "native/BuglyManager.h"

bool GameStartManager::Init() {
    BuglyManager::Init();
    Localization::Instance().Initialize();
    TelemetryManager::Init();
    SDKManager::Instance().InitTAModule();
    SDKManager::Instance().InitAdModule();
    TAManager::Instance().ItemEvents.Initialize();
    TAManager::Instance().LoginEvents.SetupLogin();
    NODRAAnalyticsManager::Initialize();
    NODRAAnalyticsManager::track();
    StartupState::Initialized = true;
    return true;
}

void GameStartManager::Progress(float progress) const {
    MainSceneLoadingProgress::OnProgressChanged(progress);
}
