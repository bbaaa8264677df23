#pragma once

#include <algorithm>
#include <iterator>
#include <map>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/persistance/SaveLoadPipeline.h"
#include "core/repositories/ComponentRepository.h"

namespace qvt::core::persistance {

class IGameConfigEntry {
public:
    virtual ~IGameConfigEntry() = default;
    virtual void Load() {}
};

// One table of the registry below. Without a loader it holds what its owner puts in.
template <class TValue, class TKey>
class GameConfigEntry : public IGameConfigEntry {
public:
    explicit GameConfigEntry(std::function<TKey(const TValue&)> keyGetter)
        : Repository(std::move(keyGetter)) {}

    repositories::ComponentRepository<TValue, TKey> Repository;
    std::shared_ptr<ILoader<TValue>> Loader;

    void Load() override {
        for (const auto& record : Fetch()) Repository.Add(record);
    }

protected:
    std::vector<std::shared_ptr<TValue>> Fetch() {
        std::vector<std::shared_ptr<TValue>> records;
        if (!Loader) return records;
        Loader->Load();
        for (TValue& record : std::exchange(Loader->Results, {}))
            records.push_back(std::make_shared<TValue>(std::move(record)));
        return records;
    }
};

// Also hands what it loads to a map and a list of its owner. A key that the map has already is an error.
template <class TValue, class TKey>
class GameCondfigDictEntry : public GameConfigEntry<TValue, TKey> {
public:
    using Record = std::shared_ptr<TValue>;

    explicit GameCondfigDictEntry(std::function<TKey(const TValue&)> keyGetter)
        : GameConfigEntry<TValue, TKey>(keyGetter), _func(std::move(keyGetter)) {}

    std::function<std::map<TKey, Record>&()> DictionaryGetter;
    std::function<std::vector<Record>&()> ListGetter;

    void Load() override {
        std::vector<Record> records = this->Fetch();
        if (ListGetter) std::ranges::copy(records, std::back_inserter(ListGetter()));
        for (const Record& record : records) {
            this->Repository.Add(record);
            if (DictionaryGetter && !DictionaryGetter().emplace(_func(*record), record).second)
                throw std::invalid_argument("the key is there already");
        }
    }

private:
    std::function<TKey(const TValue&)> _func;
};

// Configuration tables by the type of their records.
class GameConfigs {
public:
    // The first one of a type stays.
    template <class TValue, class TKey>
    void AddRepository(std::shared_ptr<GameConfigEntry<TValue, TKey>> entry) {
        if (_entriesByType.emplace(typeid(TValue), entry).second) _entries.push_back(entry);
    }

    void Load() {
        for (const auto& entry : _entries) entry->Load();
    }

    template <class TValue, class TKey>
    std::shared_ptr<TValue> Get(const TKey& key) const {
        auto found = _entriesByType.find(typeid(TValue));
        if (found == _entriesByType.end()) return nullptr;
        auto entry = std::dynamic_pointer_cast<GameConfigEntry<TValue, TKey>>(found->second);
        return entry ? entry->Repository.GetByOwner(key) : nullptr;
    }

private:
    std::vector<std::shared_ptr<IGameConfigEntry>> _entries;  // in the order of their registration
    std::unordered_map<std::type_index, std::shared_ptr<IGameConfigEntry>> _entriesByType;
};

}  // namespace qvt::core::persistance
