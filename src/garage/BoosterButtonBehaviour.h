#pragma once

#include "data/BoostState.h"
#include "engine/ui/Button.h"

// Picks a booster for the coming race, or tells why that can't be.
class BoosterButtonBehaviour : public Component {
public:
    bool ActiveBoost = false;  // picked
    int UnlockaAt = 0;         // a chapter

    BoostState::BoostType BoosterType() const { return _boosterType; }
    void Refresh();
    void ChangeState(bool unlocked, bool tempLock, bool showRecommend, bool disableInMp);

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    void SetImageSelected();
    void ShowWarning(bool shows);

    Ref<SceneObject> _face;         // while it can be picked
    Ref<SceneObject> _target;       // marks it as one to pick
    Ref<SceneObject> _activeImage;  // while it is picked or at work
    Ref<SceneObject> _recommendedBooster;
    Ref<Label> _remaining;
    BoostState::BoostType _boosterType = BoostState::BoostType::None;
    Ref<Image> _icon;
    Ref<Image> _lock;
    bool _locked = false;
    bool _tempLocked = false;  // the chapter teaches another one
    bool _disableInMp = false;
    Ref<SceneObject> _warning;  // a second life costs the record
};

// Sets all of them when their screen is shown.
class BoosterContainerBehaviour : public Component {
public:
    static bool CorrectBooster(BoostState::BoostType type);  // true if it waits for another one

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    std::vector<Ref<BoosterButtonBehaviour>> _boosters;
    Ref<SceneObject> _selectBooster;  // unless all are locked
    Ref<SceneObject> _boosterLocked;
};
