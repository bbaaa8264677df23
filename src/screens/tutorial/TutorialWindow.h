/*
 * Declares the overlay's window, the state it is drawn from and the controller that fills this
 * state. The controller hears of changes from the tutorial service, works out the whole state anew
 * and passes it down; the window holds the views and splits the state among them.
 */
#pragma once

#include "screens/tutorial/TutorialViews.h"
#include "ui/TrelWindow.h"

// All that the overlay shows, a part for each view.
struct TutorialWindowData {
    TutorialPopupData PopupData;
    TutorialGrayData GrayData;
    TutorialPlaceData PointerData;
    TutorialPlaceData HighlightData;
    // The films share one type of data and one class of view; at most one of them is enabled at a
    // time.
    TutorialGenericData PreGameData, ReviveData, ShieldData, NitroData, BrakesData;
    TutorialPlayButtonData PlayButtonData;
};

// Lies over all screens and shows what the tutorial's step wants.
class TutorialWindow : public qvt::core::ui::TrelWindow<TutorialWindowData> {
public:
    using ViewData = TutorialWindowData;

    GameScreenType ScreenType() const override { return GameScreenType::Tutorial; }
    void SetState(const TutorialWindowData& state) override;
    void Describe(Fields& fields) override;

protected:
    NewController MakeController() const override;

private:
    Ref<TutorialPopupView> _tutorialPopup;
    Ref<TutorialGrayView> _tutorialGray;
    Ref<TutorialPointerView> _tutorialPointer;
    Ref<TutorialHighlightView> _tutorialHighlight;
    Ref<TutorialGenericView> _tutorialPreGame;
    Ref<TutorialGenericView> _tutorialBrakes;
    Ref<TutorialGenericView> _tutorialRevive;
    Ref<TutorialGenericView> _tutorialShield;
    Ref<TutorialGenericView> _tutorialNitro;
    Ref<TutorialPlayButtonView> _tutorialPlayButtonView;
};

// Two roles in one object: it steers the window, and it is the listener whose Changed the tutorial
// service calls.
class TutorialController : public qvt::core::ui::TrelController<TutorialWindowData>,
                           public ITutorialViewData {
public:
    void OnOpen() override { Follow(); }
    // Closing takes the same path as opening, so the record is read and passed on then too.
    void OnClose() override { Follow(); }
    void Changed() override { UpdateState(); }

private:
    void Follow();
    void UpdateState();
    void SetGeneric();
    void SetPopup();
    void SetGrayout();
    void SetPointer();
    void SetHighlight();
    void SetPlayButton();

    // Kept between updates, so UpdateState has to disable the parts before it fills them.
    TutorialWindowData _state;
    TutorialViewData _data;
};
