#pragma once

#include <atomic>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>
#include <utility>

// What a Ref can name: scene objects, components, assets, and whatever else must be forgotten once it is
// gone.
class Linkable {
public:
    Linkable() = default;
    Linkable(const Linkable&) {}
    Linkable& operator=(const Linkable&) { return *this; }
    virtual ~Linkable() { Unlink(); }

    // Makes every reference to this read as none from now on.
    void Unlink();
    bool IsLinked() const;  // does anybody hold a reference?

private:
    friend class LinkCount;
    // Shared by all references to one thing, and outlives it.
    struct Link {
        std::atomic<int> holders = 0;
        bool alive = true;
    };
    Link* GetLink() const;

    mutable Link* _link = nullptr;
    bool _unlinked = false;
};

// The counting half of a Ref: says whether the thing is still there.
class LinkCount {
public:
    LinkCount() = default;
    explicit LinkCount(const Linkable* thing) : _link(thing ? thing->GetLink() : nullptr) { Hold(); }
    LinkCount(const LinkCount& other) : _link(other._link) { Hold(); }
    LinkCount(LinkCount&& other) noexcept : _link(std::exchange(other._link, nullptr)) {}
    LinkCount& operator=(LinkCount other) noexcept {
        std::swap(_link, other._link);
        return *this;
    }
    ~LinkCount() { Release(); }

    bool IsAlive() const { return _link && _link->alive; }

private:
    void Hold() {
        if (_link) ++_link->holders;
    }
    void Release();

    Linkable::Link* _link = nullptr;
};

// Thrown when something is asked of a reference that names nothing.
class NoneError : public std::runtime_error {
public:
    explicit NoneError(const std::type_info& type);
};

// Names something without owning it, and reads as none once that is destroyed. T may also be an interface.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) : _count(AsLinkable(thing)), _thing(thing) {}
    Ref(T& thing) : Ref(&thing) {}
    template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
        : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const { return _count.IsAlive() ? _thing : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T& operator*() const {
        T* thing = Get();
        if (!thing) throw NoneError(typeid(T));
        return *thing;
    }
    T* operator->() const { return &**this; }

    // None if the thing is of another type.
    template <class U>
    Ref<U> As() const {
        return Ref<U>(dynamic_cast<U*>(Get()));
    }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return a.Get() == nullptr; }

private:
    static const Linkable* AsLinkable(T* thing) {
        if constexpr (std::is_base_of_v<Linkable, T>) {
            return thing;
        } else {
            return dynamic_cast<const Linkable*>(thing);
        }
    }

    LinkCount _count;
    T* _thing = nullptr;
};

template <class T>
struct std::hash<Ref<T>> {
    std::size_t operator()(const Ref<T>& ref) const { return std::hash<T*>()(ref.Get()); }
};
