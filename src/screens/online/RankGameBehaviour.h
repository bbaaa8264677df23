#pragma once

#include "engine/ui/Button.h"
#include "screens/online/VersusGameBehaviour.h"

// The screen of a ranked race.
class RankGameBehaviour : public VersusGameBehaviour {
public:
    void SkipLevel();  // to the finish, for development

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    void FollowRace() override;

    Ref<Button> skipBtn;
};
