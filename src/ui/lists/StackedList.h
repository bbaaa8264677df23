#pragma once

#include "ui/lists/PooledList.h"

namespace qvt::core::ui {

// A list that moves its views while it is dragged, and may leave drags across it to a list above.
class StackedList : public PooledList {
public:
    float Padding = 0;
    float SpeedClampFactor = 25;
    float PoolingOffset = 1.5f;  // how many views may stick out on each side
    float DecelerationTime = 0.25f;
    bool EnableScrollOverlay = false;
    float ScrollOverlayMinValue = 2;  // how much more such a drag goes across than along
    ScrollDirection Direction = ScrollDirection::Vertical;

    void SetOffset(int value);
    void SetPosition(int number);  // brings that state into the middle

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnLateFrame() override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

protected:
    ScrollDirection Way() const override { return Direction; }
    bool Move(float delta) override;  // false at an end of the list
    void ShowStates();

private:
    bool Recycle(float& forward);
    void TakeToEnd();
    void TakeToStart();
    float StackLength() const;
    int GetVisibleViewCount() const;
    void HandOn(PointerEvent& event, Callback callback) const;

    bool _routeToParent = false;
    int _elementsFitCount = 0;
};

template <class T>
class UIGroupViewPooled : public StackedList, public IGroupView<T> {
public:
    bool Inverse = false;  // the last state comes first

    void SetState(const std::vector<T>& states) override {
        _states = states;
        if (Inverse) std::reverse(_states.begin(), _states.end());
        ShowStates();
    }
    bool IsActive() const override { return _active; }
    void SetActive(bool state) override {
        _active = state;
        Object().SetActive(state);
    }
    void Describe(Fields& fields) override {
        StackedList::Describe(fields);
        fields("Inverse", Inverse);
    }

protected:
    int StateCount() const override { return static_cast<int>(_states.size()); }
    void HandStateTo(UIView<>& view, int number) override {
        HandState(*this, Ref<UIView<>>(view), _states[static_cast<std::size_t>(number)]);
    }

private:
    std::vector<T> _states;
    bool _active = false;
};

}  // namespace qvt::core::ui
