#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeinfo>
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
    virtual std::string RecordName() const = 0;  // the type of its rows
    virtual bool Init() = 0;                     // loads it
    virtual void FillData(const std::string& /*data*/) {}
    virtual void ToDictionary() {}  // makes its rows known by their keys

    std::shared_ptr<RecordBase> GetRecord(const std::string& key) const;
    bool IsInit() const { return !m_Dic.empty(); }
    void ClearData() { m_Dic.clear(); }

protected:
    std::map<std::string, std::shared_ptr<RecordBase>> m_Dic;
};

// A daily mission.
struct Record_Task : RecordBase {
    static constexpr const char* RecordName = "Record_Task";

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
    std::string RecordName() const override { return Record_Task::RecordName; }
    bool Init() override;
    void FillData(const std::string& data) override;  // with a JSON list of rows
    void ToDictionary() override;
    const std::vector<Record_Task>& GetAllTask() const { return m_DataList; }

    void Describe(Fields& fields);

private:
    std::vector<Record_Task> m_DataList;
};

// Holds the configuration tables from the start-up on.
class TableManager : public FrameWork::SubModule<TableManager> {
public:
    bool Init() override;
    bool IsInited() const override { return !m_TableDic.empty(); }

    // From now on records of that type come from that table.
    void AddRecordName(const std::string& recordName, const std::string& tableName) {
        m_RecordNameDic[recordName] = tableName;
    }

    // None if there is no such table or record.
    template <class T>
    std::shared_ptr<T> GetTable() const {
        for (const auto& [name, table] : m_TableDic)
            if (auto found = std::dynamic_pointer_cast<T>(table)) return found;
        return nullptr;
    }
    template <class T>
    std::shared_ptr<T> GetRecord(const std::string& key) const {
        auto tableName = m_RecordNameDic.find(T::RecordName);
        auto table = tableName == m_RecordNameDic.end() ? nullptr : FindTable(tableName->second);
        return table ? std::dynamic_pointer_cast<T>(table->GetRecord(key)) : nullptr;
    }
    const std::type_info* GetTableType(const std::string& className) const {
        const TableBase* table = FindTable(className).get();
        return table ? &typeid(*table) : nullptr;
    }

private:
    std::shared_ptr<TableBase> FindTable(const std::string& name) const;

    std::map<std::string, std::shared_ptr<TableBase>> m_TableDic;
    std::map<std::string, std::string> m_RecordNameDic;  // from the type of a record to its table
};
