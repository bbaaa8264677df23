#pragma once

#include <memory>

#include "engine/scene/Routine.h"
#include "screens/tutorial/TutorialTasks.h"
#include "ui/IUIManager.h"
#include "ui/TutorialService.h"

// Runs the tasks of the script "Data/Tutorial" one after the other. It keeps no progress: whether a task is
// done follows from what the player has reached.
class Tutorial : public Linkable, public ITutorial, public ITask, public IUIManager {
public:
    void PressedButton(const std::string& type) override;
    bool IsTaskCompleted(const std::string& type) const override;
    void Initialize() override;
    bool HidePreGame() const override;
    bool IsTaskActive(const std::string& type) const override;
    void ForceDone() override;
    void OnDone(Task& task) override;
    void Changed(GameScreenType screen) override;

    bool Active = false;

private:
    static constexpr const char* _location = "Data/Tutorial";

    Routine LoadScript();
    void StartTask(int id);
    void Finished();
    int TaskNamed(const std::string& type) const;  // -1: none

    JsonNode _tasks;
    std::shared_ptr<Task> _currentTask;
    int _currentTaskId = 0;
    bool _started = false;
};
