#pragma once

#include "ui/lists/PooledList.h"

namespace qvt::core::ui {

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
    bool Move(float delta) override;

private:
    enum class Edge { Start, End, Middle };  // of the views that were filled anew: which one is placed

    void Recycle(float delta);
    bool TakeToEnd();
    bool TakeToStart();
    void Layout();
    void PlaceFilledViews();
    float EdgeOf(const Bounds& bounds, Edge edge) const;
    bool EdgesAllowMovement(float& delta) const;

    bool _isLayoutDue = false;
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

}  // namespace qvt::core::ui
