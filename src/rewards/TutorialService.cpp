/*
 * Forwards to the tutorial that is set, or to one that ignores everything, so Tutorial() needs no
 * null check.
 */
#include "rewards/TutorialService.h"

namespace {

class NoTutorial : public ITutorial {
    void PressedButton(const std::string&) override {}
    bool HidePreGame() const override { return false; }
};

NoTutorial none;
ITutorial* current = &none;

}  // namespace

ITutorial& TutorialService::Tutorial() { return *current; }

// Doesn't take ownership: pass null before the tutorial is destroyed.
void TutorialService::SetTutorial(ITutorial* tutorial) { current = tutorial ? tutorial : &none; }
