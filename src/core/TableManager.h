#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/IModule.h"

class Fields;

// A row of a configuration table.
struct RecordBase {
    virtual ~RecordBase() = default;
};

// A configuration table that ships with the game.
class TableBase {
public:
    virtual ~TableBase() = default;
    virtual std::string mTableName() const = 0;
    virtual bool Init() = 0;  // loads it
    std::shared_ptr<RecordBase> GetRecord(const std::string& key) const;

protected:
    std::map<std::string, std::shared_ptr<RecordBase>> m_Dic;
};

// A daily mission.
struct Record_Task : RecordBase {
    std::string ID;  // "0", "1", ..
    std::string Task_Key;
    int Task_Value = 0;
    std::string Award;
    std::string Count;
    std::string Description;
    std::string Title;
    std::string Type;

    void Describe(Fields& fields);
};

class Table_Task : public TableBase {
public:
    std::string mTableName() const override { return "Table_Task"; }
    bool Init() override;
    const std::vector<Record_Task>& GetAllTask() const { return m_DataList; }

    void Describe(Fields& fields);

private:
    void ToDictionary();

    std::vector<Record_Task> m_DataList;
};

// Holds the configuration tables from the start-up on.
class TableManager : public FrameWork::SubModule<TableManager> {
public:
    bool Init() override;
    bool IsInited() const override { return !_tables.empty(); }

    // None if there is no such table or record.
    template <class T>
    std::shared_ptr<T> GetTable() const {
        for (const auto& table : _tables)
            if (auto found = std::dynamic_pointer_cast<T>(table)) return found;
        return nullptr;
    }
    template <class T>
    std::shared_ptr<T> GetRecord(const std::string& key) const {
        for (const auto& table : _tables)
            if (auto found = std::dynamic_pointer_cast<T>(table->GetRecord(key))) return found;
        return nullptr;
    }

private:
    std::vector<std::shared_ptr<TableBase>> _tables;
};
