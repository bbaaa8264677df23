/*
 * Finds a table's columns by pattern in the first row and reads their cells into a list ordered by
 * column number.
 */
#include "core/serialization/RowParsers.h"

#include <nlohmann/json.hpp>

#include "engine/base/Text.h"

namespace qvt::core::serialization::universal {

const std::vector<ColumnFinder::Column>& ColumnFinder::In(const DocumentValue& row) {
    // Later rows aren't searched; a column they lack reads as null.
    if (_columns) return *_columns;
    _columns.emplace();
    for (const auto& [name, cell] : row.items()) {
        std::smatch match;
        if (std::regex_search(name, match, _regex)) _columns->push_back({name, match[1]});
    }
    return *_columns;
}

template <class T, class Read>
std::vector<T> RowCollectionCsvParser::ParseList(const DocumentValue& row, Read read) {
    const auto& columns = _columns.In(row);
    std::vector<T> numbers(columns.size());
    // With Level0, Level1 and Level3 there are three slots, so at(3) throws. A key that is no
    // number counts as 0.
    for (const auto& column : columns)
        numbers.at(static_cast<std::size_t>(ParseInt(column.key).value_or(0))) =
            read(JsonDataExtensions::GetByKey(row, column.name), 0);
    return numbers;
}

std::vector<int> RowCollectionCsvParser::ParseIntList(const DocumentValue& row) {
    return ParseList<int>(row, JsonDataExtensions::TryInt);
}

std::vector<float> RowCollectionCsvParser::ParseFloatList(const DocumentValue& row) {
    return ParseList<float>(row, JsonDataExtensions::TryFloat);
}

}  // namespace qvt::core::serialization::universal
