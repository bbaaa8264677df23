/*
 * Keeps the single record that the tutorial overlay shows and the list of those who follow it,
 * both shared by the whole program. A change replaces the record and then tells the listeners, who
 * fetch it with GetViewData. Apart from that, it decides when the brakes are explained and
 * remembers per level that they were.
 */
#include "ui/TutorialService.h"

#include <algorithm>
#include <set>
#include <vector>

#include "data/LevelData.h"
#include "data/LevelRecord.h"
#include "data/RaceState.h"
#include "engine/storage/Preferences.h"

static TutorialViewData viewData;
static std::vector<Ref<ITutorialViewData>> viewListeners;

// --- Brakes ---

static std::string BrakesKey(const LevelRecord& level) { return "BrakesSeen" + level.ButtonID(); }

// Before the second try on some early levels, once on each.
bool TutorialService::CheckIfBrakesTutorial() {
    static const std::set<std::string> levels = {"2", "4", "7"};
    const auto& level = LevelLineupManager::data().SelectedRecord();
    // Exactly one restart counts: at 0 or 2 the answer is no. A level already completed or marked
    // as seen is left out too.
    return level && levels.contains(level->ButtonID()) && RaceState::TotalTimesRestarted == 1 &&
           Preferences::GetInt(BrakesKey(*level)) == 0 && !level->CompletionRequirementsMet();
}

void TutorialService::SetBrakesSeen() {
    if (const auto& level = LevelLineupManager::data().SelectedRecord())
        Preferences::SetInt(BrakesKey(*level), 1);
}

// --- The overlay ---

void TutorialService::ChangeViewData(TutorialViewData data) {
    // Stored before anyone is told, so that listeners read the new record.
    viewData = std::move(data);
    const auto told = viewListeners;  // who hears of it may take himself or others off the list
    for (const Ref<ITutorialViewData>& listener : told)
        if (listener) listener->Changed();
}

const TutorialViewData& TutorialService::GetViewData() { return viewData; }

void TutorialService::AddListener(Ref<ITutorialViewData> listener) {
    // Drops listeners that no longer exist, then adds the new one only if it is not yet listed.
    std::erase_if(viewListeners, [](const auto& known) { return !known; });
    if (std::ranges::find(viewListeners, listener) == viewListeners.end()) viewListeners.push_back(listener);
}

void TutorialService::RemoveListener(Ref<ITutorialViewData> listener) { std::erase(viewListeners, listener); }
