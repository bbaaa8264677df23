#pragma once

#include <istream>
#include <iterator>
#include <nlohmann/json_fwd.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace qvt::core::serialization::universal {

// JSON with its kinds: a number is a number and no text. (Saved data and level files are `JsonNode`s.)
using DocumentValue = nlohmann::ordered_json;

// Turns one record into a document and back. Those that are only ever read leave out the writing.
template <class T>
class ISerializer {
public:
    virtual ~ISerializer() = default;
    virtual void Serialize(const T& /*value*/, DocumentValue& /*target*/) const {
        throw std::logic_error("these records are only read");
    }
    virtual T Deserialize(const DocumentValue& source) const = 0;
};

// Turns a whole list of records into a text and back.
template <class T>
class ICollectionSerializer {
public:
    virtual ~ICollectionSerializer() = default;
    virtual std::string Serialize(const std::vector<T>& input) const = 0;
    // Appends to the list. What came before a mistake stays in it.
    virtual void Deserialize(std::vector<T>& output, std::string_view text) const = 0;
};

// The same for tables that stand in a stream.
template <class T>
void Serialize(const ICollectionSerializer<T>& serializer, const std::vector<T>& input,
               std::ostream& stream) {
    if (!(stream << serializer.Serialize(input))) throw std::runtime_error("the table can't be written");
}
template <class T>
void Deserialize(const ICollectionSerializer<T>& serializer, std::vector<T>& output, std::istream& stream) {
    std::string text(std::istreambuf_iterator<char>(stream), {});
    if (!stream) throw std::runtime_error("the table can't be read");
    serializer.Deserialize(output, text);
}

}  // namespace qvt::core::serialization::universal
