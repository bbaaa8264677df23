/*
 * Parses and writes JSON texts for callbacks that read or fill the document, which lives only as
 * long as the call, so they must copy what they keep.
 */
#include "core/serialization/JsonCollectionDeserializer.h"

#include <nlohmann/json.hpp>

namespace qvt::core::serialization::universal {

void ReadDocument(std::string_view text, const std::function<void(const DocumentValue&)>& take) {
    take(DocumentValue::parse(text));
}

void ReadRecord(std::string_view text, const std::function<void(const DocumentValue&)>& take) {
    auto record = DocumentValue::parse(text);
    if (!record.is_object()) throw std::runtime_error("this is no JSON record");
    if (!record.empty()) take(record);
}

std::string WriteDocument(const std::function<void(DocumentValue&)>& fill) {
    // Starting as an object makes an untouched document "{}" instead of "null".
    DocumentValue document = DocumentValue::object();
    fill(document);
    return document.dump();
}

}  // namespace qvt::core::serialization::universal
