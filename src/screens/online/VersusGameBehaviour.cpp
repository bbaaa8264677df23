/*
 * Adapts the common race screen to a race against another rider. Creation fetches the race meter
 * and hides the skip button, which Reset hides again; flips go to the total in GameManager.
 */
#include "screens/online/VersusGameBehaviour.h"

#include "core/StartupState.h"
#include "race/GameManager.h"

void VersusGameBehaviour::OnCreate() {
    RaceScreenBehaviour::OnCreate();
    TakeToCanvas({timeDisplay}, "_MP");
    TakePanel(coinDisplay, "");
    Ref<SceneObject> racemeter = Object().Find("Racemeter");
    TakePanel(racemeter, "_MP");
    racemeter->MoveToFirst();  // coins fly over it
    skipButton = Object().Find("SkipButton");
    skipButton->SetActive(false);
}

void VersusGameBehaviour::OnEnable() {
    // Set before the base class's OnEnable, so that whatever runs there already finds the race
    // started.
    if (StartupState::Initialized) GameManager::RaceStarted = true;
    RaceScreenBehaviour::OnEnable();
}

void VersusGameBehaviour::Reset() {
    RaceScreenBehaviour::Reset();
    skipButton->SetActive(false);
}

void VersusGameBehaviour::CountFlips(int flips) { GameManager::FlipCount += flips; }
