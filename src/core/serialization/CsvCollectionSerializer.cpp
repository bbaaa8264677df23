/*
 * Reads and writes tables as plain text with one delimiter. Reading cuts the text line by line,
 * makes a document of texts from each row and hands it to a callback, which may use ReadFields to
 * turn the cells into typed fields. Writing lets a callback fill a document for each row and takes
 * the columns from the first one.
 */
#include "core/serialization/CsvCollectionSerializer.h"

#include <nlohmann/json.hpp>

#include "core/serialization/JsonDataExtensions.h"
#include "engine/base/Text.h"

namespace qvt::core::serialization::universal {

namespace {

// Whatever ends it; the end of the text ends the last one.
std::string_view TakeLine(std::string_view& text) {
    // "a\r\nb" gives "a" and leaves "b". The result points into the caller's text, which has to
    // outlive it.
    std::string_view line = text.substr(0, text.find_first_of("\r\n"));
    text.remove_prefix(line.size());
    text.remove_prefix(text.starts_with("\r\n") ? 2 : text.empty() ? 0 : 1);
    return line;
}

// Tables don't link to objects, so all there is to do is to complain.
class RowContext : public FieldContext {
public:
    SceneObject* FindObject(std::string_view) override { return nullptr; }
    void Report(std::string_view problem) override { throw std::runtime_error(std::string(problem)); }
};

}  // namespace

void ReadCsv(std::string_view text, char delimiter,
             const std::function<void(const DocumentValue& row)>& take) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());
    std::string_view separator(&delimiter, 1);
    std::vector<std::string> columns = Split(TakeLine(text), separator);
    for (int line = 2; !text.empty(); ++line) {
        std::vector<std::string> cells = Split(TakeLine(text), separator);
        try {
            if (cells.size() < columns.size())
                throw std::runtime_error(ToText(static_cast<int>(cells.size())) + " of " +
                                         ToText(static_cast<int>(columns.size())) + " columns");
            DocumentValue row = DocumentValue::object();
            for (std::size_t i = 0; i < columns.size(); ++i) row[columns[i]] = std::move(cells[i]);
            // Called inside the try, so that mistakes found by the callback get their line number
            // too.
            take(row);
        } catch (const std::exception& error) {
            throw std::runtime_error("line " + ToText(line) + ": " + error.what());
        }
    }
}

std::string WriteCsv(char delimiter, std::size_t count,
                     const std::function<void(std::size_t index, DocumentValue& row)>& fill) {
    std::string_view separator(&delimiter, 1);
    std::string text;
    std::vector<std::string> columns;
    for (std::size_t i = 0; i < count; ++i) {
        DocumentValue row = DocumentValue::object();
        fill(i, row);
        if (i == 0) {
            // No rows means no header either: the text stays empty.
            for (const auto& [name, value] : row.items()) columns.push_back(name);
            text += Join(columns, separator) + "\n";
        }
        std::vector<std::string> cells;
        for (const std::string& column : columns)
            cells.push_back(JsonDataExtensions::PlainText(row.at(column)));
        text += Join(cells, separator) + "\n";
    }
    return text;
}

void ReadFields(const Fields& fields, const DocumentValue& row) {
    RowContext context;
    for (const Field& field : fields.All()) {
        auto cell = row.find(field.name);
        // A field without a column keeps the value it had.
        if (cell == row.end()) continue;
        // Text goes in as it stands, so the cell 12 stays "12" for a string field, while other
        // fields get the parsed number 12. An empty cell is no JSON and fails for those.
        bool isText = field.type == &FieldTypeOf<std::string>();
        try {
            // A cell holds the bare value: 12, true, [1, 2].
            field.type->read(field.value, isText ? *cell : DocumentValue::parse(cell->get<std::string>()),
                             context);
        } catch (const std::exception&) {
            throw std::runtime_error(std::string(field.name) + " can't be " + cell->dump());
        }
    }
}

}  // namespace qvt::core::serialization::universal
