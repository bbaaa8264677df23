#pragma once

#include "engine/animation/Animator.h"

// A gift box that can be opened. Only one opens at a time. No template has it yet.
class GiftBoxAnimationBehaviour : public Component {
public:
    Action<> OnUnlockingCompleted;
    Action<> OnOpeningShown;

    void SetAvailable(bool value) { _animator->SetBool("Available", value); }
    void Open();
    void Hide() { _animator->SetTrigger("Hide"); }

    void Describe(Fields& fields) override;
    void OnCreate() override { _animator = Get<Animator>(); }

private:
    void UnlockingShown() { OnUnlockingCompleted(); }
    void OpeningShown();

    static inline bool _openingPlaying = false;  // on any of them
    Ref<Animator> _animator;
};

// No template has it yet.
class GiftBoxAvailableBehaviour : public Component {
public:
    Action<> OnOpenClicked;
    void OnPointerClick(PointerEvent&) override { OnOpenClicked(); }
};
