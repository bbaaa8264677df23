#pragma once

#include "engine/ui/Button.h"

// The ways out of a paused race.
class PauseBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;

private:
    void OnHomePressed();
    void OnLevelSelect();
    void OnRetryPressed();

    Ref<Button> _home;
    Ref<Button> _levels;
    Ref<Button> _retry;
};
