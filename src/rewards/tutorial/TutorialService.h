#pragma once

#include <string>

// The tutorial as the rest of the game sees it.
class ITutorial {
public:
    virtual ~ITutorial() = default;
    virtual void PressedButton(const std::string& type) = 0;
    virtual bool IsTaskCompleted(const std::string& type) const = 0;
    virtual void Initialize() = 0;
    virtual bool HidePreGame() const = 0;
    virtual bool IsTaskActive(const std::string& type) const = 0;
    virtual void ForceDone() = 0;
};

class TutorialService {
public:
    static ITutorial& Tutorial();  // one that shows nothing, until there is another
    static void SetTutorial(ITutorial* tutorial);
    static void Start() { Tutorial().Initialize(); }
    static void ForceFinish() { Tutorial().ForceDone(); }
};
