#pragma once

#include "engine/ui/Graphic.h"

// A rank that counts to its new value. No template has it yet.
class RankPanelBehaviour : public Component {
public:
    void InitData(int value);
    void SetRank(int rank) const;
    void UpdateRating(int) {}

    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void TweenOnUpdateCallBack(int newValue);
    void TweenOnCompleteCallBack() { tweening = false; }

    Ref<Label> text;
    int rank = -1;
    int rankTo = -1;
    bool tweening = false;
};
