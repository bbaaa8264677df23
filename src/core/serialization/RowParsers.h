#pragma once

#include <optional>
#include <regex>
#include <string>
#include <vector>

#include "core/serialization/JsonDataExtensions.h"

// Tables with a varying number of columns, such as Level0, Level1, ..: the columns are found by a regular
// expression whose first group is their key or number. The first row decides which there are.
namespace qvt::core::serialization::universal {

class ColumnFinder {
public:
    struct Column {
        std::string name;
        std::string key;
    };

    explicit ColumnFinder(const std::string& regex) : _regex(regex) {}
    const std::vector<Column>& In(const DocumentValue& row);

private:
    std::regex _regex;
    std::optional<std::vector<Column>> _columns;
};

class KeyValueCsvParser {
public:
    explicit KeyValueCsvParser(const std::string& regex) : _columns(regex) {}

    // Collects the pairs whose key and value can be read; a reader gives a `std::optional`. False if no
    // column fits.
    template <class TKey, class TValue, class KeyParser, class ValueParser>
    bool Parse(const DocumentValue& row, KeyParser parseKey, ValueParser parseValue,
               std::vector<std::pair<TKey, TValue>>& pairs) {
        const auto& columns = _columns.In(row);
        for (const auto& column : columns) {
            std::optional<TKey> key = parseKey(column.key);
            const DocumentValue& cell = JsonDataExtensions::GetByKey(row, column.name);
            std::optional<TValue> value;
            if (key) value = parseValue(cell);
            if (value) pairs.emplace_back(std::move(*key), std::move(*value));
        }
        return !columns.empty();
    }

private:
    ColumnFinder _columns;
};

class RowCollectionCsvParser {
public:
    explicit RowCollectionCsvParser(const std::string& levelRegex) : _columns(levelRegex) {}

    // By the columns' numbers, which run from 0 on; throws if one is left out.
    std::vector<int> ParseIntList(const DocumentValue& row);
    std::vector<float> ParseFloatList(const DocumentValue& row);

    // Each cell that isn't empty, converted from its text. A converter may refuse one with a `std::optional`.
    template <class T, class Converter>
    void ParseAndConvert(const DocumentValue& row, Converter convert, std::vector<T>& buffer) {
        for (const auto& column : _columns.In(row)) {
            std::string text = JsonDataExtensions::PlainText(JsonDataExtensions::GetByKey(row, column.name));
            std::optional<T> value;
            if (!text.empty()) value = convert(text);
            if (value) buffer.push_back(std::move(*value));
        }
    }

private:
    template <class T, class Read>
    std::vector<T> ParseList(const DocumentValue& row, Read read);

    ColumnFinder _columns;
};

namespace JsonDataExtensions {

template <class T>
std::vector<T> GetEnums(const DocumentValue& row, RowCollectionCsvParser& parser) {
    std::vector<T> values;
    parser.ParseAndConvert(row, EnumParser::GetEnumElementFromName<T>, values);
    return values;
}

// All of them in one value.
template <class T>
T FillFlags(const DocumentValue& row, RowCollectionCsvParser& parser) {
    int flags = 0;
    for (T value : GetEnums<T>(row, parser)) flags |= static_cast<int>(value);
    return static_cast<T>(flags);
}

}  // namespace JsonDataExtensions
}  // namespace qvt::core::serialization::universal
