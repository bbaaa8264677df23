#pragma once

#include "engine/ui/Button.h"
#include "ui/UIButtons.h"

// Shows the chapter that has just been opened.
class ChapterUnlockedBehaviour : public Component {
public:
    static int UnlockedLevel();  // its number
    void OnClick();              // goes on there
    static int NotYetShown();    // open, but neither shown nor ridden; 0 if there is none

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<Label> _chapterName;
    Ref<Button> _okButton;
    Ref<Image> _titleImage;
    Ref<Image> _backdrop;
    static inline int _lastShown = 0;
};

// Leads from home to the chapters, and first to a new one.
class ChaptersButtonBehaviour : public UIButtonSwitchScreen {
protected:
    void Act() override;
};
