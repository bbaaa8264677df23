#pragma once

#include <string>

// The tutorial as the rest of the game sees it.
class ITutorial {
public:
    virtual ~ITutorial() = default;
    virtual void PressedButton(const std::string& name) = 0;
    virtual bool HidePreGame() const = 0;
};

class TutorialService {
public:
    static ITutorial& Tutorial();  // one that shows nothing, until there is another
    static void SetTutorial(ITutorial* tutorial);
    static void Start() {}
    static void ForceFinish() {}
};
