/*
 * Keeps records in a vector without gaps and maps each ID to its position, so that finding one by
 * ID needs no walk along the row. Add and Remove update the two together. An ID must not be
 * altered while its record is stored.
 */
#pragma once

#include <algorithm>
#include <stdexcept>
#include <unordered_map>
#include <vector>

#include "core/repositories/ICrudRepository.h"

namespace qvt::core::repositories {

template <class T>
class CrudCompositeRepository : public ICrudRepository<T> {
public:
    const std::shared_ptr<T>& operator[](int index) const override {
        if (index < 0 || index >= Count()) throw std::out_of_range("index");
        return _entries[static_cast<std::size_t>(index)];
    }
    std::shared_ptr<T> GetByID(int ID) const override {
        auto place = _places.find(ID);
        return place == _places.end() ? nullptr : _entries[place->second];
    }
    bool Exists(int ID) const override { return _places.contains(ID); }
    int Count() const override { return static_cast<int>(_entries.size()); }

    bool Add(std::shared_ptr<T> entry) override {
        if (!entry) return false;
        if (entry->ID < 1) entry->ID = GetNextID();
        // The size before the push is the index that the entry will get. A taken ID stops here,
        // with the row unchanged.
        if (!_places.emplace(entry->ID, _entries.size()).second) return false;
        _entries.push_back(std::move(entry));
        return true;
    }

    using ICrudRepository<T>::Remove;
    bool Remove(int ID) override {
        auto place = _places.find(ID);
        if (place == _places.end()) return false;
        // With the IDs 4, 7, 9, removing 4 moves 9 to index 0 and leaves 9, 7. The erase follows
        // the index update, or removing the last record would put its ID back into the map.
        _entries[place->second] = _entries.back();
        _places[_entries.back()->ID] = place->second;
        _places.erase(ID);
        _entries.pop_back();
        return true;
    }

    void Clear() override {
        _entries.clear();
        _places.clear();
    }

private:
    int GetNextID() const {
        // IDs 2 and 5 give 6, an empty row gives 1.
        int highest = 0;
        for (const auto& entry : _entries) highest = std::max(highest, entry->ID);
        return highest + 1;
    }

    std::vector<std::shared_ptr<T>> _entries;
    std::unordered_map<int, std::size_t> _places;  // by ID
};

}  // namespace qvt::core::repositories
