#pragma once

#include <functional>
#include <memory>

#include "core/serialization/ISerializer.h"
#include "engine/scene/Fields.h"

namespace qvt::core::serialization::universal {

// A line of column names, then a line for each row. Nothing is quoted or trimmed. A row is a document with a
// text for each column; mistakes name their line.
void ReadCsv(std::string_view text, char delimiter,
             const std::function<void(const DocumentValue& row)>& take);
std::string WriteCsv(char delimiter, std::size_t count,
                     const std::function<void(std::size_t index, DocumentValue& row)>& fill);

// Fills a record's fields from the columns of their names; throws if a cell doesn't fit its field.
void ReadFields(const Fields& fields, const DocumentValue& row);

template <class T>
class CsvCollectionSerializer : public ICollectionSerializer<T> {
public:
    CsvCollectionSerializer() = default;
    CsvCollectionSerializer(char delimiter, std::shared_ptr<ISerializer<T>> serializer)
        : Delimiter(delimiter), Serializer(std::move(serializer)) {}

    char Delimiter = ',';
    std::shared_ptr<ISerializer<T>> Serializer;  // for one row

    std::string Serialize(const std::vector<T>& input) const override {
        return WriteCsv(Delimiter, input.size(), [&](std::size_t index, DocumentValue& row) {
            Serializer->Serialize(input[index], row);
        });
    }
    void Deserialize(std::vector<T>& output, std::string_view text) const override {
        ReadCsv(text, Delimiter,
                [&](const DocumentValue& row) { output.push_back(Serializer->Deserialize(row)); });
    }
};

// For records that list their fields in a `Describe`, as components do.
template <class T>
class EngineCsvCollectionSerializer : public ICollectionSerializer<T> {
public:
    explicit EngineCsvCollectionSerializer(char delimiter = ',') : Delimiter(delimiter) {}

    char Delimiter;

    std::string Serialize(const std::vector<T>&) const override {
        throw std::logic_error("these tables are only read");
    }
    void Deserialize(std::vector<T>& output, std::string_view text) const override {
        ReadCsv(text, Delimiter, [&](const DocumentValue& row) {
            T record;
            Fields fields;
            record.Describe(fields);
            ReadFields(fields, row);
            output.push_back(std::move(record));
        });
    }
};

}  // namespace qvt::core::serialization::universal
