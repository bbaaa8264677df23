#pragma once

#include <memory>

#include "ui/UIManager.h"
#include "ui/UIView.h"

namespace qvt::core::ui {

// The root of a screen that is made of views. It hands the parts of a state to them.
template <class T>
class UIWindowSimple : public Component, public IUIWindow {
public:
    bool Active = false;  // as `SetActive` left it; the screens' own showing and hiding doesn't change it

    virtual void SetState(const T&) {}
    UIEventDispatcher<UIEventArgs>& EventDispatcher() override { return _eventDispatcher; }
    bool IsActive() const { return Active; }
    void SetActive(bool state) {
        Active = state;
        if (Object().Active() != state) Object().SetActive(state);
    }

private:
    UIEventDispatcher<UIEventArgs> _eventDispatcher;
};

template <class T>
class TrelController;

// A window with a controller, which holds the logic of the screen. A window that overrides one of the moments
// below keeps it from its controller.
template <class T>
class TrelWindow : public UIWindowSimple<T> {
public:
    virtual GameScreenType ScreenType() const = 0;

    void OnCreate() override {
        this->Active = this->Object().Active();
        _controllerInst = MakeController();
        _controllerInst->BindWindow(*this);
    }
    void OnEnable() override { _controllerInst->OnOpen(); }
    void OnStart() override { _controllerInst->OnUpdate(); }
    void OnFrame() override { _controllerInst->OnUpdate(); }
    void OnDisable() override { _controllerInst->OnClose(); }

protected:
    using NewController = std::unique_ptr<TrelController<T>>;
    virtual NewController MakeController() const = 0;
    TrelController<T>& Controller() const { return *_controllerInst; }  // there from `OnCreate` on

private:
    NewController _controllerInst;
};

class ITrelController {
public:
    virtual ~ITrelController() = default;
    virtual void Open(const std::any& parameters) = 0;
    virtual void Close(bool throughUiManager) = 0;
    virtual void OnUpdate() = 0;
    virtual bool IsOpen() const = 0;
};

// Listens to the events of its window, works out what the screen shows and pushes that as one state.
template <class T>
class TrelController : public Linkable, public ITrelController {
public:
    Ref<TrelWindow<T>> Window;

    bool IsOpen() const override { return Window && Window->IsActive(); }
    void Open(const std::any&) override { Window->SetActive(true); }
    // Through the screen manager, those who follow the screens hear of it.
    void Close(bool throughUiManager) override {
        if (!Window->IsActive()) return;
        if (throughUiManager) {
            UIManager::ToggleScreen(Window->ScreenType(), false);
        } else {
            Window->Object().SetActive(false);
        }
    }
    void OnUpdate() override {}
    virtual void OnOpen() {}
    virtual void OnClose() {}

    void BindWindow(TrelWindow<T>& window) {
        Window = window;
        OnWindowBound();
    }

protected:
    virtual void OnWindowBound() {}  // the place to subscribe to its events
};

}  // namespace qvt::core::ui
