#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiEvents.h"
#include "ui/UIGroupView.h"

// Long lists on a few views: one that leaves at an end comes back at the other, with the next state.
namespace qvt::core::ui {

enum class ScrollDirection { Vertical, Horizontal };

// What both kinds of lists share. The views are the children of the content.
class PooledList : public Component {
public:
    Ref<RectTransform> Content;
    Ref<RectTransform> Viewport;
    std::vector<Ref<UIView<>>> Views;  // in the order of display
    int Offset = 0;                    // number of the state that the first one shows

    int GetActiveViewCount() const;

protected:
    virtual int StateCount() const = 0;
    virtual void HandStateTo(UIView<>& view, int number) = 0;
    virtual ScrollDirection Way() const = 0;

    int Axis() const { return Way() == ScrollDirection::Vertical ? 1 : 0; }
    // Later states lie below, or on the right.
    float Onwards() const { return Way() == ScrollDirection::Vertical ? -1.0f : 1.0f; }
    int ViewCount() const { return static_cast<int>(Views.size()); }
    Bounds BoundsOf(const UIView<>& view) const;  // in the space of the viewport
    Bounds ViewportBounds() const;
    float LengthOf(const UIView<>& view) const { return BoundsOf(view).Size()[Axis()]; }
    // How far the box lies inside the viewport, at the side of the first states and at that of the last.
    float InsetAtStart(const Bounds& bounds) const;
    float InsetAtEnd(const Bounds& bounds) const;
    void MoveBy(const UIView<>& view, float way) const;
    vec2 MovementOf(const PointerEvent& event) const;  // in units of the list
    void FindViews();

    float _coastingVelocity = 0;
};

struct PooledScrollSettings {
    float Padding = 0;            // between views
    float SpeedClampFactor = 25;  // the most that one drag event moves
    float DecelerationTime = 0.25f;
    int VisibleViewCountOnViewport = 0;  // 0: all
    ScrollDirection Direction = ScrollDirection::Vertical;
    bool Inverse = false;  // begins at the end

    void Describe(Fields& fields);
};

// Moves its views once per frame, after everything else has happened.
class FocusingList : public PooledList {
public:
    PooledScrollSettings Settings;

    bool Focus(int index);  // shows the states around that one

    void Describe(Fields& fields) override;
    void OnCreate() override {
        if (Views.empty()) FindViews();
    }
    void OnDisable() override { _delta = 0; }
    void OnLateFrame() override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

protected:
    ScrollDirection Way() const override { return Settings.Direction; }

private:
    enum class Edge { Start, End, Middle };  // of the views that were filled anew: which one is placed

    bool Move(float delta);
    void Recycle(float delta);
    bool TakeToEnd();
    bool TakeToStart();
    void Layout();
    void PlaceFilledViews();
    float EdgeOf(const Bounds& bounds, Edge edge) const;
    bool EdgesAllowMovement(float& delta) const;

    bool _isDragging = false;
    bool _isLayoutDue = false;
    float _delta = 0;  // of this frame, along the axis
    Edge _edge = Edge::Start;
    float _margin = 0;  // where that edge goes
    std::vector<Ref<UIView<>>> _filledViews;
};

template <class T>
class UIPooledGroupViewBase : public FocusingList, public IGroupView<T> {
public:
    std::vector<T> States;

    using FocusingList::Focus;
    bool Focus(const T& state) {
        auto found = std::find(States.begin(), States.end(), state);
        return found != States.end() && Focus(static_cast<int>(found - States.begin()));
    }
    bool IsActive() const override { return _active; }
    void SetActive(bool state) override {
        _active = state;
        Object().SetActive(state);
    }

protected:
    int StateCount() const override { return static_cast<int>(States.size()); }
    void HandStateTo(UIView<>& view, int number) override {
        const T& state = States[static_cast<std::size_t>(number)];
        if (HandState(*this, Ref<UIView<>>(view), state) && state != T()) view.Render();
    }

private:
    bool _active = false;
};

// Shows the list that it is given from its start, or from its end.
template <class T>
class UISimpleGroupPooled : public UIPooledGroupViewBase<T> {
public:
    void SetState(const std::vector<T>& states) override {
        this->States = states;
        if (!this->Settings.Inverse) {
            this->Focus(0);
        } else if (!states.empty()) {
            this->Focus(static_cast<int>(states.size()) - 1);
        }
    }
};

// A list that tells when it changes.
template <class T>
class ObservableList : public Linkable {
public:
    const std::vector<T>& Items() const { return _items; }
    void Add(T item) {
        _items.push_back(std::move(item));
        Added();
    }
    void Clear() {
        _items.clear();
        Cleared();
    }
    Signal<> Added;
    Signal<> Cleared;

private:
    std::vector<T> _items;
};

// Follows such a list; the first one that it gets.
template <class T>
class UIObservableGroupPooled : public UIPooledGroupViewBase<T> {
public:
    void SetState(const std::vector<T>& states) override {
        if (!_source) this->States = states;
    }
    void SetState(ObservableList<T>& list) {
        if (_source) return;
        _source = list;
        this->States = list.Items();
        list.Added.Add(Action<>(this, &UIObservableGroupPooled::OnAdded));
        list.Cleared.Add(Action<>(this, &UIObservableGroupPooled::OnCleared));
    }

private:
    void OnAdded() {
        this->States = _source->Items();
        this->Focus(this->Settings.Inverse ? static_cast<int>(this->States.size()) - 1 : 0);
    }
    void OnCleared() {
        this->States.clear();
        this->Offset = 0;
        for (const Ref<UIView<>>& view : this->Views)
            if (view) view->SetActive(false);
    }

    Ref<ObservableList<T>> _source;
};

// A list that moves its views while it is dragged, and may leave drags across it to a list above.
class StackedList : public PooledList {
public:
    float Padding = 0;
    float SpeedClampFactor = 25;
    float PoolingOffset = 1.5f;  // how many views may stick out on each side
    float DecelerationTime = 0.25f;
    bool EnableScrollOverlay = false;
    float ScrollOverlayMinValue =
        2;  // how much more a drag goes across than along, to be left to the list above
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
    void ShowStates();

private:
    bool Move(float delta);  // false at an end of the list
    bool Recycle(float& forward);
    void TakeToEnd();
    void TakeToStart();
    float StackLength() const;
    int GetVisibleViewCount() const;
    void HandOn(PointerEvent& event, Callback callback) const;

    bool _isDragging = false;
    bool _routeToParent = false;
    float _movementDelta = 0;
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
