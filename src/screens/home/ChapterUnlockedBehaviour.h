#pragma once

#include "engine/ui/Button.h"

// Shows the chapter that has just been opened.
class ChapterUnlockedBehaviour : public Component {
public:
    static int UnlockedLevel();  // its number
    void OnClick();              // goes on there

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<Label> _chapterName;
    Ref<Button> _okButton;
    Ref<Image> _titleImage;
    Ref<Image> _backdrop;
};
