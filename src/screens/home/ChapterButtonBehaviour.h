#pragma once

#include "data/LevelData.h"
#include "ui/UIButtonSimpleDelegate.h"

class Image;
class Label;

// A chapter in the list of them. A press opens its levels.
class ChapterButtonBehaviour : public Component {
public:
    void OnClick();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void ShowProgress(const LevelData::Records& levels);
    void SetVisuals();

    int _groupType = 0;  // the chapter
    Ref<Label> _title;
    Ref<Label> _stars;
    Ref<Image> _chapterImage;
    Ref<UIButtonSimpleDelegate> _button;
    Ref<SceneObject> _inactivePanel;  // shown once all its levels are won
    Ref<SceneObject> _lock;           // until its first one is open
};
