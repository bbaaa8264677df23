#pragma once

#include "screens/home/LevelSelectWindow.h"

// Decides which page of levels is shown, and keeps the current chapter in step with it.
class LevelSelectController : public qvt::core::ui::TrelController<LevelSelectData> {
public:
    static constexpr const char* EventLeftPressed = "LEFT PRESSED";
    static constexpr const char* EventRightPressed = "RIGHT PRESSED";

    void OnOpen() override;

protected:
    void OnWindowBound() override;

private:
    enum class Side { Same = 0, Left = -1, Right = 1 };
    using PointerUpEventData = LevelSelectScrollView::PointerUpEventData;

    void BuildViews();
    void BuildHeader();
    void CheckIndex();
    void GoTo(Side side);
    void Turn(Side side);
    Side SideOf(const PointerUpEventData& pointer) const;

    void OnPointerUp(PointerUpEventData pointer) { Turn(SideOf(pointer)); }
    void OnDrag(PointerUpEventData pointer) { _position = pointer.NormalizedScrollOffset; }
    void OnPointerDown() { _state.LevelSelectScrollData.PointerDown = true; }
    void OnScrollFailed() { _state.LevelSelectScrollData.ForceScroll = true; }
    void OnLeftPressed();
    void OnRightPressed();

    float _pointerUpSensitivity = 0;    // any speed turns the page
    float _oneSectionWidth = 1.0f / 3;  // of the way from the first to the last page
    int _currentIndex = -1;             // the page whose chapter is the current one
    float _position = 0;                // as last heard
    int _positionIndex = 0;             // the page to go to
    int _chapterCount = 0;
    LevelSelectData _state;
};
