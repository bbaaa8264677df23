/*
 * Loads the configuration tables and finds their rows by key. Init creates each table and lets it
 * read its settings; the table then copies its rows into the dictionary that GetRecord searches. A
 * record type is tied to its table only once that table has loaded, so lookups by type find
 * nothing in one that failed.
 */
#include "core/TableManager.h"

#include <stdexcept>

#include "core/persistance/Settings.h"
#include "engine/base/Log.h"

std::shared_ptr<RecordBase> TableBase::GetRecord(const std::string& key) const {
    auto found = m_Dic.find(key);
    return found == m_Dic.end() ? nullptr : found->second;
}

void Record_Task::Describe(Fields& fields) {
    fields("ID", ID);
    fields("Task_Key", Task_Key);
    fields("Task_Value", Task_Value);
    fields("Award", Award);
    fields("Count", Count);
    fields("Description", Description);
    fields("Title", Title);
    fields("Type", Type);
}

void Table_Task::Describe(Fields& fields) { fields("m_DataList", m_DataList); }

bool Table_Task::Init() {
    if (!qvt::core::persistance::LoadSettings("Confige/Table_Task", *this)) {
        Log::Error("the table Confige/Table_Task can't be read");
        return false;
    }
    ToDictionary();
    return true;
}

void Table_Task::FillData(const std::string& data) {
    if (data.empty()) return;
    Fields fields;
    Describe(fields);
    // Wraps the bare list in an object, because Describe expects a named field: "[]" becomes
    // {"m_DataList": []}. The dictionary keeps its old rows until ToDictionary runs.
    qvt::core::persistance::ParseSettings(mTableName(), "{\"m_DataList\": " + data + "}", fields);
}

void Table_Task::ToDictionary() {
    // Without this, loading again would take the table's own earlier rows for duplicates.
    m_Dic.clear();
    for (const Record_Task& row : m_DataList)
        if (!m_Dic.emplace(row.ID, std::make_shared<Record_Task>(row)).second)
            throw std::invalid_argument("Table_Task has two rows with the ID " + row.ID);
}

bool TableManager::Init() {
    auto tasks = std::make_shared<Table_Task>();
    m_TableDic = {{tasks->mTableName(), tasks}};
    m_RecordNameDic.clear();
    for (const auto& [name, table] : m_TableDic)
        if (table->Init()) AddRecordName(table->RecordName(), name);
    // True even if a table couldn't be read, so that alone doesn't hold up the start.
    return true;
}

std::shared_ptr<TableBase> TableManager::FindTable(const std::string& name) const {
    auto found = m_TableDic.find(name);
    return found == m_TableDic.end() ? nullptr : found->second;
}
