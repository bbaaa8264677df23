#pragma once

#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

namespace qvt::core::collections {

// A small dictionary in the order of its keys' arrival. What it lacks reads as the type's default.
template <class TKey, class TValue>
class ReadOnlyDictionary {
public:
    ReadOnlyDictionary() = default;
    ReadOnlyDictionary(std::vector<TKey> keys, std::vector<TValue> values)
        : _keys(std::move(keys)), _values(std::move(values)) {
        if (_keys.size() != _values.size())
            throw std::invalid_argument("Key and Value collection lengths are not equal.");
    }

    int Count() const { return static_cast<int>(_keys.size()); }
    const std::vector<TKey>& Keys() const { return _keys; }
    const std::vector<TValue>& Values() const { return _values; }

    int GetIndexByKey(const TKey& key) const {  // -1 if it isn't there
        auto found = std::ranges::find(_keys, key);
        return found == _keys.end() ? -1 : static_cast<int>(found - _keys.begin());
    }
    bool ContainsKey(const TKey& key) const { return GetIndexByKey(key) >= 0; }
    TValue operator[](const TKey& key) const { return GetValueByIndex(GetIndexByKey(key)); }
    TValue GetValueByIndex(int index) const {
        return index >= 0 && index < Count() ? _values[static_cast<std::size_t>(index)] : TValue{};
    }

    // Its key and its value; false if there is no such place.
    bool GetByIndex(int index, std::pair<TKey, TValue>& pair) const {
        bool exists = index >= 0 && index < Count();
        pair = exists ? std::pair(_keys[static_cast<std::size_t>(index)], GetValueByIndex(index))
                      : std::pair<TKey, TValue>();
        return exists;
    }

    TValue GetByMaxKey() const {
        auto greatest = std::ranges::max_element(_keys);
        return greatest == _keys.end() ? TValue{} : (*this)[*greatest];
    }
    // The value of the greatest key that isn't above the wanted one; where all are above, the first entry.
    // False if the dictionary is empty.
    bool GetByLessOrEqualKey(const TKey& key, std::pair<TKey, TValue>& pair) const {
        if (!GetByIndex(0, pair)) return false;
        const TKey* nearest = nullptr;
        for (const TKey& known : _keys)
            if (!(key < known) && (!nearest || *nearest < known)) nearest = &known;
        if (nearest) pair = {key, (*this)[*nearest]};
        return true;
    }

protected:
    std::vector<TKey> _keys;
    std::vector<TValue> _values;
};

template <class TKey, class TValue>
class ReadWriteDictionary : public ReadOnlyDictionary<TKey, TValue> {
public:
    void Set(const TKey& key, TValue value) {  // a known key keeps its place
        int index = this->GetIndexByKey(key);
        if (index >= 0) {
            this->_values[static_cast<std::size_t>(index)] = std::move(value);
        } else {
            this->_keys.push_back(key);
            this->_values.push_back(std::move(value));
        }
    }
};

// Its keys are made from the values.
template <class TValue, class Transformer>
auto MakeDictionary(const std::vector<TValue>& values, Transformer transformer) {
    std::vector<std::decay_t<std::invoke_result_t<Transformer, const TValue&>>> keys;
    for (const TValue& value : values) keys.push_back(transformer(value));
    return ReadOnlyDictionary(std::move(keys), values);
}

}  // namespace qvt::core::collections
