/*
 * Loads the script once and walks through its tasks in order. StartTask ends the current task,
 * passes over those that are completed or unknown, and starts the next; that one reports through
 * OnDone, which leads back to StartTask until the list is used up. Screen changes and button
 * presses are passed on to the current task.
 */
#include "screens/tutorial/Tutorial.h"

#include "core/StartupState.h"
#include "data/LevelData.h"
#include "engine/base/Log.h"
#include "engine/resources/Resources.h"
#include "screens/tutorial/TutorialSteps.h"
#include "ui/UIManager.h"

ITutorial& TutorialService::Tutorial() {
    // Made on first use and never deleted, so references to it hold until the program ends.
    static auto* const tutorial = new ::Tutorial;
    return *tutorial;
}

// --- The script ---

void Tutorial::Initialize() {
    if (_started) return;
    // Active is true before the script has arrived, so other methods also check for tasks.
    Active = _started = true;
    UIManager::AddListener(Ref<IUIManager>(this));
    StartupState::MB->StartRoutine(LoadScript());
}

Routine Tutorial::LoadScript() {
    auto request = Resources::LoadAsync<DataAsset>(_location);
    auto isDone = [request] { return request->IsDone(); };
    co_await Until(isDone);  // without a name of its own, g++ 12 would destroy what it holds twice
    Ref<DataAsset> file = request->Result<DataAsset>();
    _tasks = JsonNode::Parse(file ? file->Bytes : "").value_or(JsonNode())["data"];
    if (_tasks.Type() == JsonNode::Kind::List && _tasks.Count() > 0) {
        StartTask(0);
    } else {
        _tasks = {};
        Log::Error(std::string("the tutorial ") + _location + " can't be read");
    }
}

// --- Tasks ---

void Tutorial::StartTask(int id) {
    for (;; ++id) {
        // The member is emptied before End runs, so whatever End sets off finds no current task.
        if (auto ended = std::exchange(_currentTask, nullptr)) ended->End();
        if (id >= _tasks.Count()) return Finished();
        _currentTaskId = id;
        _currentTask = TaskService::Create(_tasks[id]);
        if (!_currentTask) continue;  // nobody knows this kind: there is nothing to teach
        _currentTask->Listener = this;
        if (!_currentTask->IsCompleted()) break;
    }
    // Start may complete the task at once and so replace _currentTask; this copy keeps the object
    // alive until Start returns.
    std::shared_ptr<Task> task = _currentTask;
    task->Start();
}

void Tutorial::Finished() {
    Active = false;
    TutorialService::ClearViewData();
}

void Tutorial::OnDone(Task&) { StartTask(_currentTaskId + 1); }

void Tutorial::ForceDone() {
    if (Active && _tasks) StartTask(_currentTaskId + 1);
}

void Tutorial::Changed(GameScreenType) {
    if (std::shared_ptr<Task> task = _currentTask) task->StateUpdated();
}

void Tutorial::PressedButton(const std::string& type) {
    if (!Active || !_currentTask) return;
    std::shared_ptr<Task> task = _currentTask;
    // Fetched first, because the task may move on to another step when it hears of the press,
    // which was meant for this one.
    std::shared_ptr<SubTask> subtask = task->GetSubtask();
    task->PressedButton(type);
    if (subtask) subtask->PressedButton(type);
}

// --- What others ask ---

int Tutorial::TaskNamed(const std::string& type) const {
    for (int i = 0; i < _tasks.Count(); ++i)
        if (_tasks[i]["type"].AsText() == type) return i;
    return -1;
}

bool Tutorial::IsTaskCompleted(const std::string& type) const {
    // While no tutorial runs, every name counts as completed, even one that isn't in the script.
    // While one runs, an unknown name gives -1 and thus false.
    if (!Active) return true;
    int id = TaskNamed(type);
    return id >= 0 && id < _currentTaskId;
}

bool Tutorial::IsTaskActive(const std::string& type) const {
    return Active && _tasks && TaskNamed(type) == _currentTaskId;
}

// The steps are chosen after the screen has been shown, so this asks what they will find there. The task that
// comes next counts, too, if this one has nothing left to do.
bool Tutorial::HidePreGame() const {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (!_currentTask || !level || level->IsAgainstOthers()) return false;
    std::shared_ptr<Task> task = _currentTask;
    // Later tasks are made here only to be asked and are dropped without being started. An unknown
    // kind gives null and ends the search.
    for (int id = _currentTaskId; task; task = TaskService::Create(_tasks[id])) {
        if (std::shared_ptr<SubTask> step = task->StepOn("PreGame")) return step->Explains();
        if (!task->IsCompleted() || ++id >= _tasks.Count()) return false;
    }
    return false;
}
