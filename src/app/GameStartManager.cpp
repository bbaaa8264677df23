#include "app/GameStartManager.h"

#include "analytics/NODRAAnalyticsManager.h"
#include "analytics/TAManager.h"
#include "analytics/TelemetryManager.h"
#include "app/LoadingSceneBehaviour.h"
#include "core/StartupState.h"
#include "data/Localization.h"
#include "native/BuglyManager.h"
#include "native/SDKManager.h"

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
