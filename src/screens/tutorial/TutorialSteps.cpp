/*
 * Turns entries of the script into steps, and decides when each fits and which view it publishes.
 * LoadSubtask picks the class by the entry's "type" and loads it; Start normally schedules Show
 * after the scripted delay, and End cancels a pending Show and clears the view. Conditions are
 * read afresh from the race count, the selected level and other shared game state, so they can
 * change while a step is running.
 */
#include "screens/tutorial/TutorialSteps.h"

#include <algorithm>
#include <map>

#include "analytics/ThinkingAnalyticsManager.h"
#include "core/StartupState.h"
#include "core/serialization/JsonDataExtensions.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "data/RaceState.h"
#include "engine/base/Text.h"
#include "race/BoostManager.h"
#include "screens/PreGameBehaviour.h"
#include "ui/UIManager.h"

// --- What all steps do ---

void SubTask::Load(Task& task, const JsonNode& data) {
    _task = &task;
    _data = data;
    // The one screen on which ValidUI accepts the step.
    _screen = data.Has("ui") ? data["ui"].AsText() : _defaultScreen;
    if (data["subdata"].Count() > 0) _subData = data["subdata"];
    _active = true;
    _started = false;
    // Comes last, as overrides read _data and _subData.
    OnSetup();
}

void SubTask::Start() {
    // The test also marks the step as started, so a second call does nothing until Load resets it.
    // A step that has ended can't be started either.
    if (!_active || std::exchange(_started, true)) return;
    OnStart();
}

void SubTask::OnStart() {
    float delay = Extensions::JsonDataExtensions::TryFloat(_subData["timeDelay"], 0);
    StartupState::MB->Delay(TimeSpan::Seconds(delay), Action<>(this, &SubTask::Show));
}

void SubTask::End() {
    OnEnd();
    _active = false;
}

void SubTask::OnEnd() {
    // A Show that is still waiting would publish its view after the step is over. The same object
    // and method as in OnStart name the call to cancel.
    if (StartupState::MB) StartupState::MB->CancelCallback(Action<>(this, &SubTask::Show));
    TutorialService::ClearViewData();
    Hide();
}

bool SubTask::ValidUI() const { return UIManager::CurrentScreen() == _screen; }

void SubTask::HandleTutorialStateChange() {
    // Reports as soon as either the condition or the screen no longer fits.
    if (!CanComplete()) Listener->OnCheckNext();
}

void SubTask::Publish(TutorialType type) const { TutorialService::ChangeViewData({type, _screen, _subData}); }

void ListeningSubTask::OnStart() {
    SubTask::OnStart();
    Listen();
}

void ListeningSubTask::PressedButton(const std::string& type) {
    if (type == _listenToButton) OnPress();
}

// --- On the way to the first race ---

static bool IsInTime(const JsonNode& subData) {
    // Only the presence of "untilRace" counts, not its value: with it, the step fits until a race
    // has been counted; without it, at any time.
    return !subData.Has("untilRace") || DataManager::RaceCount <= 0;
}

bool PopupPointerSubTask::Fits() const { return IsInTime(_subData); }
bool PointerSubTask::Fits() const { return IsInTime(_subData); }
bool LevelPointerSubTask::Fits() const { return IsInTime(_subData); }
// This step and the one after the race still fit at a count of 1, while buying a bike fits only at
// 0.
bool PreGameSubTask::Fits() const { return DataManager::RaceCount <= 1; }
bool PostGameSubTask::Fits() const { return DataManager::RaceCount <= 1; }
bool BuyBikeSubTask::Fits() const { return DataManager::RaceCount <= 0; }

void LevelPointerSubTask::OnStart() {
    // In other chapters no view is scheduled, but the step still follows its button.
    if (LevelState::CurrentChapter == 1) SubTask::OnStart();
    Listen();
}

// Whoever has restarted that often knows it.
bool PreGameSubTask::Explains() const {
    const auto* intro = dynamic_cast<const IntroTask*>(_task);
    // Tasks other than an IntroTask always explain; an IntroTask does so up to 2 restarts and
    // stops at the third.
    return !intro || intro->Restarted <= 2;
}

void PreGameSubTask::OnStart() {
    if (Explains()) ListeningSubTask::OnStart();
}

void BuyBikeSubTask::OnStart() {
    Listen();
    const auto& bikes = BikeLineupManager::data().GetBikeArray();
    // The view is scheduled only if at least one bike is unlocked. The button is followed either
    // way, and pressing it publishes the view at once.
    if (std::ranges::any_of(bikes, [](const auto& bike) { return !bike->IsLocked(); })) SubTask::OnStart();
}

// --- Boosters ---

struct Lesson {
    TutorialType View;
    BoostManager::BoostType Boost;
    TAItemEvents::ItemName Item;
    // Points at the counter itself, so the table, though built only once, gives the present value.
    int* Seen;
};

static const Lesson* LessonOn(const std::string& booster) {
    using Boost = BoostManager::BoostType;
    static const std::map<std::string, Lesson> lessons = {
        {"Revive",
         {TutorialType::REVIVE, Boost::Revive, TAItemEvents::Revival, &DataManager::ReviveTutorialSeen}},
        {"Shield",
         {TutorialType::SHIELD, Boost::Invincibility, TAItemEvents::Invincibility,
          &DataManager::ShieldTutorialSeen}},
        {"Nitro", {TutorialType::NITRO, Boost::Nitro, TAItemEvents::Nitro, &DataManager::NitroTutorialSeen}}};
    auto lesson = lessons.find(booster);
    return lesson == lessons.end() ? nullptr : &lesson->second;
}

static bool IsSelected(const std::string& levelId) {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    return level && level->ButtonID() == levelId;
}

// Needs no test for null: the kinds table below makes this class just for "Revive", "Shield" and
// "Nitro", which all have a lesson.
void BoosterSubTask::OnSetup() { _type = LessonOn(_data["type"].AsText())->View; }

bool BoosterSubTask::Fits() const {
    // Nitro is due on the first try, the other two only after a restart.
    bool isDue = _type == TutorialType::NITRO || RaceState::TotalTimesRestarted > 0;
    // IsSelected must stay ahead of the last condition: it is false without a selected level,
    // which that condition dereferences.
    return IsSelected(_subData["levelId"].AsText()) && isDue && *LessonOn(_data["type"].AsText())->Seen < 1 &&
           RaceState::Timecheckpoints.empty() &&
           !LevelLineupManager::data().SelectedRecord()->CompletionRequirementsMet();
}

void BoosterSubTask::OnStart() {
    if (IsSelected(_subData["levelId"].AsText())) SubTask::OnStart();
}

// Whoever has used up all that he had won needn't buy one to go on.
bool BoosterSelectSubtask::Fits() const {
    const Lesson* lesson = LessonOn(_type);
    // Exactly 1 is wanted: at 0 the explaining step is still due, and from 2 on this one is over.
    // The name comes from the subdata and may be unknown, so the lesson is tested before it is
    // used.
    return lesson && *lesson->Seen == 1 && BoostManager::CheckIfBoostAvailable(lesson->Boost) &&
           RaceState::Timecheckpoints.empty() && IsSelected(_subData["levelId"].AsText()) &&
           !LevelLineupManager::data().SelectedRecord()->CompletionRequirementsMet();
}

void BoosterSelectSubtask::Show() {
    // Each showing starts with nothing selected, so "BoosterPlay" has no effect until the booster
    // has been pressed.
    RaceState::CorrectBoosterSelected = false;
    Publish(TutorialType::SELECT_BOOST);
}

void BoosterSelectSubtask::PressedButton(const std::string& type) {
    if (type == "BoosterPlay") {
        if (RaceState::CorrectBoosterSelected) Play();
    } else if (type == _type) {
        // A second press takes the choice back. The view is published again after each, since the
        // selection has changed.
        RaceState::CorrectBoosterSelected = !RaceState::CorrectBoosterSelected;
        Publish(TutorialType::SELECT_BOOST);
    }
}

void BoosterSelectSubtask::Play() const {
    const Lesson& lesson = *LessonOn(_type);
    // Activated before the switch, so the boost is already set when the game screen opens.
    BoostManager::ActivateBoost(lesson.Boost);
    PreGameBehaviour::ReleaseBike();
    UIManager::SwitchScreen(GameScreenType::Game);
    ThinkingAnalyticsManager::Instance().useItemEvents.TrackUseItemEvent(
        lesson.Item, 1, TAUseItemEvents::Single_Consume, TAUseItemEvents::NotUpgrade);
}

// --- Kinds of steps ---

template <class T>
static std::shared_ptr<SubTask> Make() {
    return std::make_shared<T>();
}

std::shared_ptr<SubTask> SubTaskService::LoadSubtask(Task& task, const JsonNode& data) {
    // Holds functions, not steps, so each call gets a fresh object with no state from an earlier
    // one. Three names share BoosterSubTask, which tells them apart by its "type".
    static const std::map<std::string, std::shared_ptr<SubTask> (*)()> kinds = {
        {"PopupPointer", Make<PopupPointerSubTask>},
        {"Pointer", Make<PointerSubTask>},
        {"LevelPointer", Make<LevelPointerSubTask>},
        {"PreGame", Make<PreGameSubTask>},
        {"PostGame", Make<PostGameSubTask>},
        {"BuyBike", Make<BuyBikeSubTask>},
        {"Brakes", Make<BrakesSubtask>},
        {"Revive", Make<BoosterSubTask>},
        {"Shield", Make<BoosterSubTask>},
        {"Nitro", Make<BoosterSubTask>},
        {"BoosterSelect", Make<BoosterSelectSubtask>}};
    auto kind = kinds.find(data["type"].AsText());
    if (kind == kinds.end()) return nullptr;
    std::shared_ptr<SubTask> step = kind->second();
    step->Load(task, data);
    return step;
}
