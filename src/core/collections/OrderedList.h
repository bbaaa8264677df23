#pragma once

#include <map>
#include <mutex>
#include <ranges>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Data {

// A dictionary that remembers in which order its keys came, for tables that are shown in the order of their
// definition:  for (const auto& [key, value] : boosts) ..
// Changes lock each other out; reading beside a change on another thread isn't safe.
template <class TKey, class TValue>
class OrderedList {
public:
    OrderedList() = default;
    OrderedList(const OrderedList& other)
        : _lastOrder(other._lastOrder), _order(other._order), _entries(other._entries) {}
    OrderedList& operator=(const OrderedList& other) {
        std::lock_guard guard(_lock);
        _lastOrder = other._lastOrder;
        _order = other._order;
        _entries = other._entries;
        return *this;
    }

    auto begin() const { return std::views::values(_entries).begin(); }
    auto end() const { return std::views::values(_entries).end(); }
    auto Keys() const { return std::views::keys(std::views::values(_entries)); }
    auto Values() const { return std::views::values(std::views::values(_entries)); }
    int Count() const { return static_cast<int>(_entries.size()); }

    bool ContainsKey(const TKey& key) const { return _order.contains(key); }
    // Throws if there is no such key.
    TValue& operator[](const TKey& key) { return _entries.at(_order.at(key)).second; }
    const TValue& operator[](const TKey& key) const { return _entries.at(_order.at(key)).second; }
    bool TryGetValue(const TKey& key, TValue& value) const {
        value = ContainsKey(key) ? (*this)[key] : TValue{};
        return ContainsKey(key);
    }

    // A new key comes last; a known one keeps its place and gets the new value.
    void Set(const TKey& key, TValue value) {
        if (ContainsKey(key)) {
            (*this)[key] = std::move(value);
        } else {
            Add(key, std::move(value));
        }
    }
    void Add(const TKey& key, TValue value) {
        std::lock_guard guard(_lock);
        if (!_order.emplace(key, _lastOrder).second) throw std::invalid_argument("the key is there already");
        _entries.emplace(_lastOrder, std::pair(key, std::move(value)));
        if (_lastOrder++ == HighestOrder) Renumber();
    }

    bool Remove(const TKey& key) {
        std::lock_guard guard(_lock);
        return Erase(key);
    }
    // Only if the key has that value.
    bool Remove(const TKey& key, const TValue& value) {
        std::lock_guard guard(_lock);
        return ContainsKey(key) && (*this)[key] == value && Erase(key);
    }
    void Clear() {
        std::lock_guard guard(_lock);
        _entries.clear();
        _order.clear();
    }

protected:
    static constexpr int HighestOrder = 0x7FFFFFFE;
    int _lastOrder = 0;  // for the next new key

private:
    bool Erase(const TKey& key) {
        auto order = _order.find(key);
        if (order == _order.end()) return false;
        _entries.erase(order->second);
        _order.erase(order);
        return true;
    }

    void Renumber() {
        auto entries = std::exchange(_entries, {});
        _lastOrder = 0;
        for (auto& [order, entry] : entries) {
            _order[entry.first] = _lastOrder;
            _entries.emplace(_lastOrder++, std::move(entry));
        }
    }

    std::mutex _lock;
    std::unordered_map<TKey, int> _order;
    std::map<int, std::pair<TKey, TValue>> _entries;  // by order
};

}  // namespace Data
