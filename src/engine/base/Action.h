#pragma once

#include <algorithm>
#include <array>
#include <cstring>
#include <functional>
#include <vector>

#include "engine/base/Ref.h"

// A callable with an identity. Two of the same method on the same target are equal, so one can be found again
// in a list of listeners; and one whose target is gone does nothing.
//   Action<>(this, &Door::Open)            equal to every other Action<>(door, &Door::Open)
//   Action<int>(&Score::Add)               a static function
//   Action<>(this, [this] { ... })         a closure: lives as long as its owner, equal only to its copies
template <class... Args>
class Action {
public:
    Action() = default;
    Action(std::nullptr_t) {}

    template <class Target, class Class, class Result, class... Params>
    Action(Target* target, Result (Class::*method)(Params...)) {
        Class* owner = target;
        Bind(owner, method);
        _call = [owner, method](Args... args) { (owner->*method)(static_cast<Params>(args)...); };
    }
    template <class Target, class Class, class Result, class... Params>
    Action(Target* target, Result (Class::*method)(Params...) const) {
        const Class* owner = target;
        Bind(const_cast<Class*>(owner), method);
        _call = [owner, method](Args... args) { (owner->*method)(static_cast<Params>(args)...); };
    }
    template <class Result>
    Action(Result (*function)(Args...)) {
        if (!function) return;
        std::memcpy(_method.data(), &function, sizeof function);
        _call = [function](Args... args) { function(static_cast<Args>(args)...); };
    }
    Action(const Linkable* owner, std::function<void(Args...)> closure)
        : _call(std::move(closure)), _owner(owner), _owned(true), _target(NextClosure()) {}

    // A closure without an owner, for what lives as long as the program.
    static Action Free(std::function<void(Args...)> closure) {
        Action action;
        action._call = std::move(closure);
        action._target = NextClosure();
        return action;
    }

    void operator()(Args... args) const {
        if (!IsAlive()) return;
        auto call = _call;  // the call may replace this very action
        call(static_cast<Args>(args)...);
    }

    bool IsAlive() const { return _call && (!_owned || _owner.IsAlive()); }
    explicit operator bool() const { return static_cast<bool>(_call); }

    friend bool operator==(const Action& a, const Action& b) {
        return a._target == b._target && a._method == b._method &&
               static_cast<bool>(a._call) == static_cast<bool>(b._call);
    }

private:
    template <class Class, class Method>
    void Bind(Class* owner, Method method) {
        static_assert(sizeof method <= sizeof _method);
        if constexpr (std::is_base_of_v<Linkable, Class>) {
            _owner = LinkCount(owner);
            _owned = true;
            _target = static_cast<Linkable*>(owner);
            // As a method of the root class, it is the same whichever class it was named by.
            auto rooted = ToRoot(method);
            std::memcpy(_method.data(), &rooted, sizeof rooted);
        } else {
            _target = owner;
            std::memcpy(_method.data(), &method, sizeof method);
        }
    }
    template <class Class, class Result, class... Params>
    static auto ToRoot(Result (Class::*method)(Params...)) {
        return static_cast<Result (Linkable::*)(Params...)>(method);
    }
    template <class Class, class Result, class... Params>
    static auto ToRoot(Result (Class::*method)(Params...) const) {
        return static_cast<Result (Linkable::*)(Params...) const>(method);
    }
    static const void* NextClosure() {
        static std::atomic<std::uintptr_t> count = 0;
        return reinterpret_cast<const void*>(++count * 2 + 1);  // odd, so never the address of a target
    }

    std::function<void(Args...)> _call;
    LinkCount _owner;
    bool _owned = false;
    const void* _target = nullptr;
    std::array<std::byte, 16> _method{};
};

// An ordered list of listeners. A call reaches those that stood in it when it began.
template <class... Args>
class Signal {
public:
    void Add(Action<Args...> listener) {
        if (listener) _listeners.push_back(std::move(listener));
    }
    // Takes the newest equal entry out, if there is one.
    bool Remove(const Action<Args...>& listener) {
        auto found = std::find(_listeners.rbegin(), _listeners.rend(), listener);
        if (found == _listeners.rend()) return false;
        _listeners.erase(std::next(found).base());
        return true;
    }
    // "Remove, then add": one entry, however often it is asked for.
    void AddOnce(const Action<Args...>& listener) {
        Remove(listener);
        Add(listener);
    }
    void Clear() { _listeners.clear(); }
    std::size_t Count() const { return _listeners.size(); }

    void operator()(Args... args) {
        std::erase_if(_listeners, [](const auto& listener) { return !listener.IsAlive(); });
        auto listeners = _listeners;
        for (const auto& listener : listeners) listener(args...);
    }

private:
    std::vector<Action<Args...>> _listeners;
};
