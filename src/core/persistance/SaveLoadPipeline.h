#pragma once

#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "core/persistance/EnginePath.h"
#include "core/repositories/ICrudRepository.h"
#include "core/serialization/JsonCollectionDeserializer.h"

namespace qvt::core::persistance {

template <class T>
using TableSerializer = serialization::universal::ICollectionSerializer<T>;

// Appends the records of a stored table. False if there is none; throws if it has a mistake.
template <class T>
bool ReadTable(const EnginePath& path, const TableSerializer<T>& serializer, std::vector<T>& records) {
    auto text = path.Read();
    if (!text) return false;
    try {
        serializer.Deserialize(records, *text);
    } catch (const std::exception& error) {
        throw std::runtime_error("the table " + path.Path + ", " + error.what());
    }
    return true;
}

// Records that are no use later say so in `ShouldSave` and stay out of the file.
template <class T>
bool ShouldSave(const T& record) {
    if constexpr (requires { record.ShouldSave(); }) return record.ShouldSave();
    return true;
}

class ISaveLoadPipeline {
public:
    virtual ~ISaveLoadPipeline() = default;
    virtual void Load() = 0;
    virtual void Save() = 0;
};

// Fills a repository from a table, and writes it back unless the table ships with the game.
template <class T>
class SaveLoadPipeline : public ISaveLoadPipeline {
public:
    std::shared_ptr<repositories::ICrudRepository<T>> Repository;
    std::shared_ptr<TableSerializer<T>> CollectionSerializer;
    bool IsDataFile = false;
    EnginePath DataPath;
    EnginePath BackupPath;  // read when there is nothing at the other

    void Load() override {  // adds to what the repository holds
        std::vector<T> records;
        if (!ReadTable(DataPath, *CollectionSerializer, records))
            ReadTable(BackupPath, *CollectionSerializer, records);
        for (T& record : records) Repository->Add(std::make_shared<T>(std::move(record)));
    }
    void Save() override {
        if (IsDataFile) return;
        std::vector<T> records;
        for (const auto& record : Repository->Items())
            if (ShouldSave(*record)) records.push_back(*record);
        DataPath.Write(CollectionSerializer->Serialize(records));
    }
};

// The same for a dictionary: of two records with one key the later counts.
template <class TKey, class T>
class DictionarySaveLoadPipeline : public ISaveLoadPipeline {
public:
    explicit DictionarySaveLoadPipeline(std::function<TKey(const T&)> keyGetter)
        : _keyGetter(std::move(keyGetter)) {}

    std::shared_ptr<std::map<TKey, T>> Repository;
    std::shared_ptr<TableSerializer<T>> CollectionSerializer;
    bool IsDataFile = false;
    EnginePath DataPath;
    EnginePath BackupPath;  // only read when the other names a place that has nothing

    void Load() override {
        std::vector<T> records;
        if (!DataPath.IsEmpty() && !ReadTable(DataPath, *CollectionSerializer, records))
            ReadTable(BackupPath, *CollectionSerializer, records);
        for (T& record : records) {
            TKey key = _keyGetter(record);
            Repository->insert_or_assign(std::move(key), std::move(record));
        }
    }
    void Save() override {
        if (IsDataFile) return;
        std::vector<T> records;
        for (const auto& [key, record] : *Repository)
            if (ShouldSave(record)) records.push_back(record);
        DataPath.Write(CollectionSerializer->Serialize(records));
    }

private:
    std::function<TKey(const T&)> _keyGetter;
};

// Holds a value for several users.
template <class T>
struct Box {
    T Value{};
    std::function<T(const T& held, const T& next)> Filter;  // what becomes of a new value; none: it is taken

    void Set(T next) { Value = Filter ? Filter(Value, next) : std::move(next); }
};

// One value in a file of its own.
template <class T>
class SingleSaveLoadPipeline : public ISaveLoadPipeline {
public:
    std::shared_ptr<serialization::universal::ISerializer<T>> Serializer;
    bool ReadOnly = false;
    EnginePath DataPath;
    EnginePath BackupPath;
    std::function<T()> InitialValueFactory = [] { return T{}; };  // while nothing is stored
    std::shared_ptr<Box<T>> Value = std::make_shared<Box<T>>();

    void Load() override {
        if (!LoadFrom(DataPath)) LoadFrom(BackupPath);
    }
    void Save() override {
        if (ReadOnly || !ShouldSave(Value->Value)) return;
        DataPath.Write(serialization::universal::WriteDocument(
            [&](auto& document) { Serializer->Serialize(Value->Value, document); }));
    }

private:
    bool LoadFrom(const EnginePath& path) {
        auto text = path.Read();
        if (!text && path.Type != EnginePath::ResourceType::PersistantDataPath) return false;
        T value = InitialValueFactory();
        if (text)
            serialization::universal::ReadRecord(
                *text, [&](const auto& document) { value = Serializer->Deserialize(document); });
        Value->Set(std::move(value));
        return text.has_value();
    }
};

template <class T>
class ILoader {
public:
    virtual ~ILoader() = default;
    virtual void Load() = 0;
    virtual bool IsReady() const { return true; }

    std::vector<T> Results;  // a load appends to them
};

// Reads the first of several places that has the table.
template <class T>
class FileLoadPipeline : public ILoader<T> {
public:
    std::shared_ptr<TableSerializer<T>> CollectionSerializer;
    std::vector<EnginePath> DataPath;

    void Load() override {
        for (const EnginePath& path : DataPath)
            if (path.IsEmpty() || ReadTable(path, *CollectionSerializer, this->Results)) return;
    }
};

}  // namespace qvt::core::persistance
