#pragma once

#include <memory>

#include "engine/scene/SceneObject.h"
#include "ui/UIEventDispatcher.h"

// A view shows one record, its state. Windows, groups and controllers hand it new ones; it draws itself once
// in the next frame, however many came in between.
//   struct ViewData : IViewData { int Stars = 0; bool operator==(const ViewData&) const = default; };
//   class StarsView : public UIView<StarsView::ViewData> { void Render() override; };
namespace qvt::core::ui {

// Base of the records that decide whether their view is seen.
struct IViewData {
    bool Disabled = false;
    bool operator==(const IViewData&) const = default;
};

// Base of the records that are changed in place: whoever does so calls this afterwards.
struct IDirty {
    Action<> Dirtied;
};

// What a view and a group ask of those that hold states of a type.
template <class T>
class IUIView {
public:
    virtual ~IUIView() = default;
    virtual void SetState(T state) = 0;
    virtual const T& State() const = 0;
};

template <class T = void>
class UIView;

template <>
class UIView<void> : public Component {
public:
    virtual void Render() = 0;  // draws the state

    bool IsActive() const { return _active; }  // as `SetActive` left it
    void SetActive(bool state);
    bool IsDirty() const { return _isDirty; }
    Ref<IUIWindow> FindWindow() const;  // the nearest above, inactive ones too

    void OnEnable() override { RenderIfDirty(); }
    void OnStart() override { RenderIfDirty(); }
    void OnFrame() override { RenderIfDirty(); }

protected:
    void SetDirty() { _isDirty = true; }

private:
    void RenderIfDirty();

    bool _active = false;
    bool _isDirty = false;
};

// The part of a state that decides whether the view is seen; none if it doesn't.
template <class T>
const IViewData* ViewDataOf(const T& state) {
    if constexpr (std::is_base_of_v<IViewData, T>) return &state;
    return nullptr;
}
template <class T>
const IViewData* ViewDataOf(const std::shared_ptr<T>& state) {
    return state ? ViewDataOf(*state) : nullptr;
}

// Keeps its own copy of the state. One that equals it changes nothing, unless it is still the default.
template <class T>
class UIView : public UIView<>, public IUIView<T> {
public:
    const T& State() const override { return _state; }

    void SetState(T state) override {
        if (!(_state == T()) && _state == state) return;
        _state = std::move(state);
        SetDirty();
        const IViewData* data = ViewDataOf(_state);
        if (data && Object().Active() == data->Disabled) Object().SetActive(!data->Disabled);
    }

private:
    T _state{};
};

// Shares the state with those who fill it. They call its `Dirtied` after a change; it drives one view at a
// time.
template <class T>
class ObjectUIView : public UIView<>, public IUIView<std::shared_ptr<T>> {
public:
    const std::shared_ptr<T>& State() const override { return _state; }

    void SetState(std::shared_ptr<T> state) override {
        if (state == _state) return;
        if constexpr (std::is_base_of_v<IDirty, T>) {
            Action<> handler(this, &ObjectUIView::Dirtied);
            if (_state && _state->Dirtied == handler) _state->Dirtied = nullptr;
            if (state) state->Dirtied = handler;
        }
        _state = std::move(state);
        SetDirty();
    }

private:
    void Dirtied() {
        SetDirty();
        if (const IViewData* data = ViewDataOf(_state)) SetActive(!data->Disabled);
    }

    std::shared_ptr<T> _state;
};

}  // namespace qvt::core::ui
