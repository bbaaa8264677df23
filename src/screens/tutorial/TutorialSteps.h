#pragma once

#include "screens/tutorial/TutorialTasks.h"

// One step: when it can run, what it shows, and which buttons it follows. Each time a step is considered, a
// new one is made.
class SubTask : public Linkable {
public:
    ISubTask* Listener = nullptr;

    void Load(Task& task, const JsonNode& data);
    void Start();
    void End();
    const std::string& Screen() const { return _screen; }

    virtual bool Fits() const = 0;                   // whatever the screen
    virtual bool Explains() const { return false; }  // with a view that stands alone before the race
    virtual bool CanComplete() const { return Fits() && ValidUI(); }
    virtual bool ValidUI() const;
    virtual void HandleTutorialStateChange();
    virtual void PressedButton(const std::string& /*type*/) {}
    virtual void OnSetup() {}
    virtual void OnStart();
    virtual void Hide() {}
    virtual void OnEnd();
    virtual void Show() = 0;

protected:
    void Publish(TutorialType type) const;

    static constexpr const char* _defaultScreen = "Levels";
    Task* _task = nullptr;
    JsonNode _data;
    JsonNode _subData;
    std::string _screen;

private:
    bool _active = false;
    bool _started = false;
};

// A step that follows one button of its script.
class ListeningSubTask : public SubTask {
public:
    void PressedButton(const std::string& type) override;
    void OnStart() override;
    void Show() override { Publish(TutorialType::NONE); }

protected:
    virtual void OnPress() { Hide(); }
    void Listen() { _listenToButton = _subData["button"]["callback"].AsText(); }

private:
    std::string _listenToButton;
};

class PopupPointerSubTask : public SubTask {
public:
    bool Fits() const override;
    void Show() override { Publish(TutorialType::POPUP); }
};

class PointerSubTask : public ListeningSubTask {
public:
    bool Fits() const override;
};

class LevelPointerSubTask : public ListeningSubTask {
public:
    bool Fits() const override;
    void OnStart() override;
};

class PreGameSubTask : public ListeningSubTask {
public:
    bool Fits() const override;
    bool Explains() const override;
    void OnStart() override;
    void Show() override { Publish(TutorialType::PRE_GAME); }
};

class PostGameSubTask : public ListeningSubTask {
public:
    bool Fits() const override;
};

class BuyBikeSubTask : public ListeningSubTask {
public:
    bool Fits() const override;
    void OnStart() override;

protected:
    void OnPress() override { Show(); }
};

class BrakesSubtask : public SubTask {
public:
    bool Fits() const override { return TutorialService::CheckIfBrakesTutorial(); }
    bool Explains() const override { return true; }
    void Show() override { Publish(TutorialType::BRAKES); }
};

// Explains a booster on the level that teaches it.
class BoosterSubTask : public SubTask {
public:
    bool Fits() const override;
    bool Explains() const override { return true; }
    void OnSetup() override;
    void OnStart() override;
    void Show() override { Publish(_type); }

private:
    TutorialType _type = TutorialType::NONE;
};

// Then the player takes it along.
class BoosterSelectSubtask : public SubTask {
public:
    bool Fits() const override;
    void PressedButton(const std::string& type) override;
    void OnSetup() override { _type = _subData["type"].AsText(); }
    void Show() override;

private:
    void Play() const;

    std::string _type;
};

class SubTaskService {
public:
    // None if there is no such kind of step.
    static std::shared_ptr<SubTask> LoadSubtask(Task& task, const JsonNode& data);
};
