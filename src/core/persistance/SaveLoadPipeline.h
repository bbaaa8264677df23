#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "core/persistance/EnginePath.h"
#include "core/repositories/ICrudRepository.h"
#include "core/serialization/ISerializer.h"
#include "engine/storage/Files.h"

namespace qvt::core::persistance {

class ISaveLoadPipeline {
public:
    virtual ~ISaveLoadPipeline() = default;
    virtual void Load() = 0;
    virtual void Save() = 0;
};

// Records that are no use later say so in `ShouldSave` and stay out of the file.
template <class T>
bool ShouldSave(const T& record) {
    if constexpr (requires { record.ShouldSave(); }) return record.ShouldSave();
    return true;
}

// Fills a repository from a table, and writes it back unless the table ships with the game.
template <class T>
class SaveLoadPipeline : public ISaveLoadPipeline {
public:
    std::shared_ptr<repositories::ICrudRepository<T>> Repository;
    std::shared_ptr<serialization::universal::ICollectionSerializer<T>> CollectionSerializer;
    bool IsDataFile = false;
    EnginePath DataPath;
    EnginePath BackupPath;  // read when there is nothing at the other

    // Adds to what the repository holds. Throws if the table has a mistake.
    void Load() override {
        if (!LoadFrom(DataPath)) LoadFrom(BackupPath);
    }

    void Save() override {
        if (IsDataFile) return;
        std::vector<T> records;
        for (const auto& record : Repository->Items())
            if (ShouldSave(*record)) records.push_back(*record);
        Files::Write(DataPath.Path, CollectionSerializer->Serialize(records));
    }

private:
    bool LoadFrom(const EnginePath& path) {
        auto text = path.Read();
        if (!text) return false;
        std::vector<T> records;
        try {
            CollectionSerializer->Deserialize(records, *text);
        } catch (const std::exception& error) {
            throw std::runtime_error("the table " + path.Path + ", " + error.what());
        }
        for (T& record : records) Repository->Add(std::make_shared<T>(std::move(record)));
        return true;
    }
};

}  // namespace qvt::core::persistance
