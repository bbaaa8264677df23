/*
 * Runs a tutorial task as a list of steps read from JSON, with at most one step current at a time.
 * Candidates are tried in order until one says it can complete; that one gets the task as its
 * listener and starts. Its report decides the next search: a step that is done leads forward only,
 * one that can no longer run leads to a look in both directions.
 */
#include "screens/tutorial/TutorialTasks.h"

#include "data/DataManager.h"
#include "data/LevelData.h"
#include "screens/tutorial/TutorialSteps.h"

void Task::Load(const JsonNode& data) {
    _subtasks = data["subtasks"];
    _subtask = nullptr;
    _subtaskId = 0;
}

void Task::End() {
    EndSubtask();
    _subtasks = {};
}

void Task::EndSubtask() {
    // The member is emptied before End runs, so a call that comes back here from End finds no step
    // to end twice.
    if (auto ended = std::exchange(_subtask, nullptr)) ended->End();
}

// --- Choosing a step ---

std::shared_ptr<SubTask> Task::LoadSubtask(int id) {
    return SubTaskService::LoadSubtask(*this, _subtasks[id]);
}

bool Task::TryStart(int id) {
    std::shared_ptr<SubTask> step = LoadSubtask(id);
    if (!step || !step->CanComplete()) return false;
    // Step, number and listener are set before Start, so a step that reports back from within
    // Start finds the task ready for it.
    _subtask = step;
    _subtaskId = id;
    step->Listener = this;
    step->Start();
    return true;
}

// The latest that can run.
void Task::FindSubtask() {
    auto self = shared_from_this();  // the tutorial may go on to the next task meanwhile
    for (int id = _subtasks.Count() - 1; id >= 0; --id)
        if (TryStart(id)) return;
    if (IsCompleted() && Listener) Listener->OnDone(*this);
}

// If nothing follows a step that has ended, it looks on at once, so that what stands on the next screen is
// known when that opens.
void Task::StateUpdated() {
    auto self = shared_from_this();
    // The local copy keeps the step alive even if its handling ends it and empties the member.
    if (std::shared_ptr<SubTask> step = _subtask) step->HandleTutorialStateChange();
    if (!_subtask) FindSubtask();
}

void Task::OnCheckNext() {
    EndSubtask();
    int count = _subtasks.Count(), next = _subtaskId + 1;
    // Of four steps, when number 1 gives up, the order is 2, 0, 2 again, then 3.
    if (next < count && TryStart(next)) return;
    for (int id = _subtaskId - 1; id >= 0; --id)
        if (TryStart(id)) return;
    for (int id = next; id < count; ++id)
        if (TryStart(id)) return;
    TutorialService::ClearViewData();
}

void Task::OnDone() {
    EndSubtask();
    // A step that cannot start is passed over, so Finished also runs when the remaining ones
    // refuse.
    while (++_subtaskId < _subtasks.Count())
        if (TryStart(_subtaskId)) return;
    Finished();
}

std::shared_ptr<SubTask> Task::StepOn(const std::string& screen) {
    for (int id = _subtasks.Count() - 1; id >= 0; --id)
        if (auto step = LoadSubtask(id); step && step->Screen() == screen && step->Fits()) return step;
    return nullptr;
}

// --- The tasks ---

void IntroTask::PressedButton(const std::string& type) {
    if (type == ITutorial::RESTARTED) ++Restarted;
}

void IntroTask::Finished() {
    if (Listener) Listener->OnDone(*this);
}

bool IntroTask::IsCompleted() const {
    auto level = LevelLineupManager::data().GetLevelFromButtonID("1");
    return level && level->CompletionRequirementsMet();
}

bool BoosterTask::IsCompleted() const {
    return DataManager::ReviveTutorialSeen >= 2 && DataManager::ShieldTutorialSeen >= 2 &&
           DataManager::NitroTutorialSeen >= 2;
}

std::shared_ptr<Task> TaskService::Create(const std::string& type) {
    if (type == "Intro") return std::make_shared<IntroTask>();
    if (type == "Boosters") return std::make_shared<BoosterTask>();
    return nullptr;
}

std::shared_ptr<Task> TaskService::Create(const JsonNode& data) {
    auto task = Create(data["type"].AsText());
    if (task) task->Load(data);
    return task;
}
