#pragma once

#include "engine/ui/Button.h"

// Asks whoever leaves a race against another player, and tells what it costs. Both kinds of races have a
// popup of their own with it.
class PopupAreYouSureBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void Quit();
    static void Close();

    Ref<Label> _cups;
    Ref<Button> _quit;
};
