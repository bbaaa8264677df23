/*
 * Keeps shared pointers in a vector and, beside it, a map from each one's key to its index.
 * Lookups by key go through the map; walking and the Get methods follow the vector. Every change
 * has to leave the two in agreement. The getter is called afresh when a value is removed or the
 * row is sorted, so a value's key must not change while it is stored.
 */
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <stdexcept>
#include <unordered_map>
#include <vector>

#include "core/collections/Walk.h"

namespace qvt::core::repositories {

// Things in a row that need no number: each is found by a key of its own.
template <class T, class TKey>
class UnindexedComponentRepository {
public:
    explicit UnindexedComponentRepository(std::function<TKey(const T&)> keyGetter)
        : _keyGetter(std::move(keyGetter)) {}
    UnindexedComponentRepository(const std::vector<std::shared_ptr<T>>& initialValues,
                                 std::function<TKey(const T&)> keyGetter)
        : UnindexedComponentRepository(std::move(keyGetter)) {
        for (const auto& value : initialValues)
            if (!Add(value)) throw std::invalid_argument("two initial values have the same key");
    }

    // The reference points into the vector, so it is good only until the row next changes.
    const std::shared_ptr<T>& operator[](int index) const {
        if (index < 0 || index >= Count()) throw std::out_of_range("index");
        return _entries[static_cast<std::size_t>(index)];
    }
    std::shared_ptr<T> FindByKey(const TKey& key) const {
        auto place = _places.find(key);
        return place == _places.end() ? nullptr : _entries[place->second];
    }
    bool Exists(const TKey& key) const { return _places.contains(key); }
    int Count() const { return static_cast<int>(_entries.size()); }
    auto Items() const { return collections::Walk(*this); }
    // Append to the list, in the order of the row.
    void GetKeys(std::vector<TKey>& buffer) const {
        for (const auto& entry : _entries) buffer.push_back(_keyGetter(*entry));
    }
    void GetValues(std::vector<std::shared_ptr<T>>& buffer) const {
        buffer.insert(buffer.end(), _entries.begin(), _entries.end());
    }

    bool Add(std::shared_ptr<T> value) {
        // A taken key makes emplace fail and leaves everything as it was. Otherwise the old size
        // is the index of the value pushed next.
        if (!value || !_places.emplace(_keyGetter(*value), _entries.size()).second) return false;
        _entries.push_back(std::move(value));
        return true;
    }

    // The last one takes the place of the one that leaves.
    bool Remove(const TKey& key) {
        auto place = _places.find(key);
        if (place == _places.end()) return false;
        // From a, b, c, removing a gives c, b. If the last one leaves, it is assigned to itself,
        // and the erase must come after the index update or its key would return to the map.
        _entries[place->second] = _entries.back();
        _places[_keyGetter(*_entries.back())] = place->second;
        _places.erase(place);
        _entries.pop_back();
        return true;
    }
    bool Remove(const std::shared_ptr<T>& value) { return value && Remove(_keyGetter(*value)); }

    // Replaces what has the same key, and moves to the end. False if there was none.
    bool Update(std::shared_ptr<T> value) {
        // With a, b, c, a new a gives c, b, a. A null value is neither removed nor added, and the
        // result is false.
        bool replaced = Remove(value);
        Add(std::move(value));
        return replaced;
    }

    void Clear() {
        _entries.clear();
        _places.clear();
    }

    void Sort(const std::function<bool(const T&, const T&)>& comesBefore) {
        // Values of which neither comes before the other keep their present order. The indexes are
        // then rewritten, since the map still has the old ones.
        std::ranges::stable_sort(_entries, [&](const auto& a, const auto& b) { return comesBefore(*a, *b); });
        for (std::size_t i = 0; i < _entries.size(); ++i) _places[_keyGetter(*_entries[i])] = i;
    }

private:
    std::function<TKey(const T&)> _keyGetter;
    std::vector<std::shared_ptr<T>> _entries;
    std::unordered_map<TKey, std::size_t> _places;
};

}  // namespace qvt::core::repositories
