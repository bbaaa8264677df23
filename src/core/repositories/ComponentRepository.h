/*
 * Finds records by key in two steps: the key gives an ID, and the base class turns that into the
 * record. Add, Remove and Clear change both indexes together. A record's key and ID must therefore
 * stay the same while it is stored.
 */
#pragma once

#include <functional>

#include "core/repositories/CrudCompositeRepository.h"

namespace qvt::core::repositories {

// Its records are also found by a key, which is theirs alone.
template <class T, class TKey>
class ComponentRepository : public CrudCompositeRepository<T> {
    using Base = CrudCompositeRepository<T>;

public:
    explicit ComponentRepository(std::function<TKey(const T&)> keyGetter)
        : _keyGetter(std::move(keyGetter)) {}

    std::shared_ptr<T> GetByOwner(const TKey& key) const {
        auto id = _idsByKey.find(key);
        return id == _idsByKey.end() ? nullptr : Base::GetByID(id->second);
    }
    bool ExistsByOwner(const TKey& key) const { return _idsByKey.contains(key); }

    bool Add(std::shared_ptr<T> entry) override {
        if (!entry || ExistsByOwner(_keyGetter(*entry)) || !Base::Add(entry)) return false;
        // The ID is read only now, because Base::Add may have just assigned it.
        _idsByKey[_keyGetter(*entry)] = entry->ID;
        return true;
    }

    using Base::Remove;
    bool Remove(int ID) override {
        std::shared_ptr<T> entry = Base::GetByID(ID);
        if (!entry) return false;
        // The key is computed from the record, so this happens while the record is still at hand.
        _idsByKey.erase(_keyGetter(*entry));
        return Base::Remove(ID);
    }

    void Clear() override {
        Base::Clear();
        _idsByKey.clear();
    }

private:
    std::function<TKey(const T&)> _keyGetter;
    std::unordered_map<TKey, int> _idsByKey;
};

}  // namespace qvt::core::repositories
