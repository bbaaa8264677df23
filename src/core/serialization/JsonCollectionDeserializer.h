/*
 * Turns lists of records into JSON texts and back, leaving the single entry to a serializer that
 * is handed in. Both collection classes write through WriteEntries and read through ReadDocument,
 * whose callback appends to the caller's list. They differ in reading: one takes a record from
 * each entry, the other lets an entry add as many as it likes.
 */
#pragma once

#include <functional>
#include <memory>

#include "core/serialization/JsonDataExtensions.h"

namespace qvt::core::serialization::universal {

// Throws if the text is no JSON.
void ReadDocument(std::string_view text, const std::function<void(const DocumentValue&)>& take);
// Only a record { .. } will do; an empty one isn't handed on.
void ReadRecord(std::string_view text, const std::function<void(const DocumentValue&)>& take);
std::string WriteDocument(const std::function<void(DocumentValue&)>& fill);

// The serializer's type is a parameter because ISerializer and ISmartSerializer have no common
// base. Each record becomes a document of its own, and these are joined by commas; an empty list
// gives {"entries":[]}.
template <class T, class EntrySerializer>
std::string WriteEntries(const std::vector<T>& records, const EntrySerializer& serializer) {
    std::string entries;
    for (const T& record : records)
        entries += (entries.empty() ? "" : ",") +
                   WriteDocument([&](DocumentValue& entry) { serializer.Serialize(record, entry); });
    return "{\"entries\":[" + entries + "]}";
}

// Lists of records in JSON: {"entries":[..]}, or just the list.
template <class T>
class JsonCollectionDeserializer : public ICollectionSerializer<T> {
public:
    explicit JsonCollectionDeserializer(std::shared_ptr<ISerializer<T>> serializer)
        : Serializer(std::move(serializer)) {}

    // Used without a check, so it must be set before the first call.
    std::shared_ptr<ISerializer<T>> Serializer;

    std::string Serialize(const std::vector<T>& input) const override {
        return WriteEntries(input, *Serializer);
    }
    void Deserialize(std::vector<T>& output, std::string_view text) const override {
        // The root itself is tried as a list first, and "entries" is looked up only if that fails.
        ReadDocument(text, [&](const DocumentValue& root) {
            if (!JsonDataExtensions::GetList(root, *Serializer, output) &&
                !JsonDataExtensions::GetList(JsonDataExtensions::GetByKey(root, "entries"), *Serializer,
                                             output))
                throw std::runtime_error("there is no list of entries");
        });
    }
};

// Reads entries that hold any number of records each.
template <class T>
class ISmartSerializer {
public:
    virtual ~ISmartSerializer() = default;
    virtual void Serialize(const T& value, DocumentValue& target) const = 0;
    virtual bool Deserialize(const DocumentValue& source, std::vector<T>& buffer) const = 0;
};

// For such lists: only {"entries":[..]} will do.
template <class T>
class JsonCollectionSmartDeserializer : public ICollectionSerializer<T> {
public:
    explicit JsonCollectionSmartDeserializer(std::shared_ptr<ISmartSerializer<T>> serializer)
        : Serializer(std::move(serializer)) {}

    std::shared_ptr<ISmartSerializer<T>> Serializer;

    // Writes one entry for each record, so an entry that was read as three records goes out as
    // three entries.
    std::string Serialize(const std::vector<T>& input) const override {
        return WriteEntries(input, *Serializer);
    }
    void Deserialize(std::vector<T>& output, std::string_view text) const override {
        ReadDocument(text, [&](const DocumentValue& root) {
            // What the serializer returns for an entry isn't looked at: the reading goes on with
            // the next one, and only a missing list throws here.
            bool isList = JsonDataExtensions::ForEachItem(
                JsonDataExtensions::GetByKey(root, "entries"),
                [&](const DocumentValue& entry) { Serializer->Deserialize(entry, output); });
            if (!isList) throw std::runtime_error("there is no list of entries");
        });
    }
};

}  // namespace qvt::core::serialization::universal
