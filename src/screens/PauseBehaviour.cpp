/*
 * Connects the three buttons of the pause with their ways out. Home and level select end the race
 * from the callback of the advertisement, while retry resets the race first. All three raise
 * InterAdCount before they ask for the advertisement.
 */
#include "screens/PauseBehaviour.h"

#include "ads/SDKManager.h"
#include "engine/scene/Fields.h"
#include "race/GameManager.h"
#include "rewards/AdService.h"
#include "screens/LeavingGate.h"

template struct Registered<PauseBehaviour>;

void PauseBehaviour::Describe(Fields& fields) {
    fields("_home", _home);
    fields("_levels", _levels);
    fields("_retry", _retry);
}

void PauseBehaviour::OnStart() {
    _home->Clicked.Add(Action<>(this, &PauseBehaviour::OnHomePressed));
    _levels->Clicked.Add(Action<>(this, &PauseBehaviour::OnLevelSelect));
    _retry->Clicked.Add(Action<>(this, &PauseBehaviour::OnRetryPressed));
}

// The action holds just the screen and nothing of the PauseBehaviour, so it does not depend on
// that object when it runs.
static void LeaveTo(GameScreenType screen) {
    ++SDKManager::Instance().InterAdCount;
    AdService::Instance().LevelFinishedAd(Action<>::Free([screen] { LeavingGate::EndRace(screen, true); }),
                                          InterAdSource::FailedAndBackToHome);
}

void PauseBehaviour::OnHomePressed() { LeaveTo(GameScreenType::Levels); }
void PauseBehaviour::OnLevelSelect() { LeaveTo(GameScreenType::LevelSelect); }

// An advertisement plays over the new attempt.
void PauseBehaviour::OnRetryPressed() {
    ++SDKManager::Instance().InterAdCount;
    GameManager::ExecuteCommand(GameCommand::HardReset);
    // The action is empty because nothing is left to do afterwards: the reset has already been
    // ordered.
    AdService::Instance().LevelFinishedAd({}, InterAdSource::RestartLevel);
}
