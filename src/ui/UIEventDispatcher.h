#pragma once

#include <any>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Action.h"

// How the controls of a screen talk to its window: every window has one dispatcher, and whoever listens picks
// the events that he wants from it.
namespace qvt::core::ui {

struct UIEventArgs {
    std::any Data;                            // the sending view's state, or the text of an input field
    std::optional<std::string> EventType;     // what was done, such as CLICK
    std::optional<std::string> EventSubtype;  // to which control
};

namespace UIEvents {
constexpr const char* CLICK = "CLICK";
constexpr const char* EDIT_INPUT = "EDIT_INPUT";
}  // namespace UIEvents

template <class T>
class IEventDispatcher {
public:
    using Handler = Action<const T&>;

    virtual ~IEventDispatcher() = default;
    virtual void AddListener(Handler handler) = 0;
    virtual void RemoveListener(const Handler& handler) = 0;
    virtual void ClearListeners() = 0;
};

template <class T>
class UIEventDispatcher : public IEventDispatcher<T> {
public:
    using typename IEventDispatcher<T>::Handler;

    void AddListener(Handler handler) override { Subscriptions.push_back(std::move(handler)); }
    void RemoveListener(const Handler& handler) override {
        auto found = std::find(Subscriptions.begin(), Subscriptions.end(), handler);
        if (found != Subscriptions.end()) Subscriptions.erase(found);
    }
    void ClearListeners() override { Subscriptions.clear(); }

    // Those who are added meanwhile hear of it too.
    void Dispatch(const T& eventData) {
        for (std::size_t i = 0; i < Subscriptions.size();) {
            Handler handler = Subscriptions[i++];
            handler(eventData);
        }
    }

    std::vector<Handler> Subscriptions;
};

// Several dispatchers as one.
template <class T>
class UIEventDispatcherProxy : public IEventDispatcher<T> {
public:
    using typename IEventDispatcher<T>::Handler;

    void AddListener(Handler handler) override {
        for (auto* dispatcher : Dispatchers) dispatcher->AddListener(handler);
    }
    void RemoveListener(const Handler& handler) override {
        for (auto* dispatcher : Dispatchers) dispatcher->RemoveListener(handler);
    }
    void ClearListeners() override {
        for (auto* dispatcher : Dispatchers) dispatcher->ClearListeners();
    }

    std::vector<IEventDispatcher<T>*> Dispatchers;
};

class IUIWindow {
public:
    virtual ~IUIWindow() = default;
    virtual UIEventDispatcher<UIEventArgs>& EventDispatcher() = 0;
};

// Listening to a window. A listener with a parameter hears only events whose data is of that type:
//   Subscribe(Window->EventDispatcher(), "CLOSE", Action<>(this, &ShopController::OnClose));
//   Subscribe(Window->EventDispatcher(), "BUY", Action<ShopItemData>(this, &ShopController::OnBuy));
namespace EventDispatcherExtensions {

using Filter = std::function<bool(const UIEventArgs&)>;

template <class... T>
requires(sizeof...(T) <= 1) void SubscribeWhere(IEventDispatcher<UIEventArgs>& dispatcher, Filter fits,
                                                Action<T...> listener) {
    dispatcher.AddListener(
        Action<const UIEventArgs&>::Free([fits = std::move(fits), listener](const UIEventArgs& event) {
            if constexpr (sizeof...(T) == 0) {
                if (fits(event)) listener();
            } else {
                const auto* data = std::any_cast<std::decay_t<T>...>(&event.Data);
                if (data && fits(event)) listener(*data);
            }
        }));
}

template <class... T>
void Subscribe(IEventDispatcher<UIEventArgs>& dispatcher, std::string eventSubtype, Action<T...> listener) {
    SubscribeWhere(
        dispatcher, [=](const UIEventArgs& event) { return event.EventSubtype == eventSubtype; }, listener);
}
template <class... T>
void Subscribe(IEventDispatcher<UIEventArgs>& dispatcher, std::string eventSubtype, std::string eventType,
               Action<T...> listener) {
    SubscribeWhere(
        dispatcher,
        [=](const UIEventArgs& event) {
            return event.EventSubtype == eventSubtype && event.EventType == eventType;
        },
        listener);
}
template <class... T>
void Subscribe(IEventDispatcher<UIEventArgs>& dispatcher, Action<T...> listener) {
    SubscribeWhere(
        dispatcher, [](const UIEventArgs&) { return true; }, listener);
}

}  // namespace EventDispatcherExtensions
}  // namespace qvt::core::ui
