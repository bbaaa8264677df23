#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/JsonNode.h"
#include "engine/base/Ref.h"
#include "ui/TutorialService.h"

class SubTask;
class Task;

class ITask {
public:
    virtual ~ITask() = default;
    virtual void OnDone(Task& task) = 0;
};

class ISubTask {
public:
    virtual ~ISubTask() = default;
    virtual void OnDone() = 0;
    virtual void OnCheckNext() = 0;  // the step can no longer run
};

// One thing to teach, in steps. Which step runs follows from the screen and from the state of the game; it is
// chosen anew at each change of screens.
class Task : public ISubTask, public std::enable_shared_from_this<Task> {
public:
    ITask* Listener = nullptr;

    void Load(const JsonNode& data);
    void End();
    std::shared_ptr<SubTask> GetSubtask() const { return _subtask; }
    // The one that would run there; none if none can.
    std::shared_ptr<SubTask> StepOn(const std::string& screen);

    void OnDone() override;
    void OnCheckNext() override;
    void Start() { FindSubtask(); }
    void StateUpdated();
    virtual void PressedButton(const std::string& /*type*/) {}
    virtual void Finished() {}
    virtual bool IsCompleted() const = 0;

private:
    void FindSubtask();
    bool TryStart(int id);
    void EndSubtask();
    std::shared_ptr<SubTask> LoadSubtask(int id);

    JsonNode _subtasks;
    std::shared_ptr<SubTask> _subtask;
    int _subtaskId = 0;
};

// The way to the first race, and to its result.
class IntroTask : public Task {
public:
    int Restarted = 0;  // the first placement at the start line counts

    void PressedButton(const std::string& type) override;
    void Finished() override;
    bool IsCompleted() const override;
};

// Brakes, and each booster where it is first met.
class BoosterTask : public Task {
public:
    bool IsCompleted() const override;
};

class TaskService {
public:
    static std::shared_ptr<Task> Create(const std::string& type);  // none if there is no such kind
    static std::shared_ptr<Task> Create(const JsonNode& data);     // loaded
};
