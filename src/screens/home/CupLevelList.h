#pragma once

#include "engine/ui/Graphic.h"

class RecyclingList;

// The list of all leagues, from the one below the player's on. No template has it yet.
class LevelInfoTabBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<RecyclingList> loopVerticalScrollRect;
};

// A league: the cups that it takes, and how far the player is. Bars grow with the leagues.
// No template has it yet.
class LevelSliderBehaviour : public Component {
public:
    void ChangeState(int lvl);
    void SetLevel(int value, int state);
    void SetCups(int value);
    void SetLength();
    void ShowHighlight(bool show);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnDisable() override;

private:
    float Progress() const;

    int level = 0;  // from 1 on
    Ref<Label> cupText;
    Ref<Image> highlightImage;
    Ref<SceneObject> highlightImageContainer;
    Ref<SceneObject> lockedPanelContainer;
    Ref<Image> iconImage;
    Ref<Image> numberImage;
    float maxBarLength = 1.02f;
    float minBarLength = 0.5f;
};

// Tells the row of the list which league it shows. No template has it yet.
class LevelInfoScrollIndexCallback : public Component {
public:
    void ScrollCellIndex(int idx);
    void Describe(Fields& fields) override;

private:
    Ref<LevelSliderBehaviour> _levelSlide;
};
