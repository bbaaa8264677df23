/*
 * Holds the tutorial that the game talks to and falls back to one that does nothing, so callers
 * need no null check.
 */
#include "rewards/tutorial/TutorialService.h"

namespace {

class NoTutorial : public ITutorial {
    void PressedButton(const std::string&) override {}
    // Each task counts as done, so code that waits for one is not held up.
    bool IsTaskCompleted(const std::string&) const override { return true; }
    void Initialize() override {}
    bool HidePreGame() const override { return false; }
    bool IsTaskActive(const std::string&) const override { return false; }
    void ForceDone() override {}
};

NoTutorial none;
ITutorial* current = &none;

}  // namespace

ITutorial& TutorialService::Tutorial() { return *current; }

// The pointer is not owned: its object must outlive its use here, or be replaced first, for
// example by null.
void TutorialService::SetTutorial(ITutorial* tutorial) { current = tutorial ? tutorial : &none; }
