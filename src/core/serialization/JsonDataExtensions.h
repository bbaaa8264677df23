#pragma once

#include <functional>
#include <optional>

#include "core/extensions/EnumParser.h"
#include "core/serialization/ISerializer.h"
#include "engine/base/DateTime.h"
#include "engine/base/JsonNode.h"
#include "engine/base/Math.h"

// Readers that give the caller's default for what is missing, of another kind or damaged. Numbers and
// booleans may also be written as texts.

namespace qvt::core::serialization::universal::JsonDataExtensions {

const DocumentValue& GetByKey(const DocumentValue& value, std::string_view key);  // null if it isn't there

int TryInt(const DocumentValue& value, int defaultValue);
long long TryLong(const DocumentValue& value, long long defaultValue);
float TryFloat(const DocumentValue& value, float defaultValue);
std::optional<float> ToFloat(const DocumentValue& value);     // whole numbers only as texts
bool TryBool(const DocumentValue& value, bool defaultValue);  // 0 and 1 are no booleans
std::string TryString(const DocumentValue& value, std::string_view defaultValue = "");
std::string PlainText(const DocumentValue& value);  // numbers and booleans, too

std::optional<vec2> Vector2FromString(std::string_view text, char delimiter);
vec2 TryVector2(const DocumentValue& value, char delimiter = ';', vec2 defaultValue = vec2(0));
std::optional<vec2> ToVector2(const DocumentValue& value);  // 0;0 counts as nothing, too
// From a list, or from a text with delimiters; what is no number reads as 0.
std::vector<long long> TryLongArray(const DocumentValue& value, char delimiter);
std::vector<int> TryIntArray(const DocumentValue& value, char delimiter);

DateTime TryDateTime(const DocumentValue& value);
DateTime TryDateTimeFromTicks(const DocumentValue& value);
DateTime TryDateTimeFromUnixTimestamp(const DocumentValue& value, const DateTime& fallback);

// False if it is no list.
bool ForEachItem(const DocumentValue& list, const std::function<void(const DocumentValue&)>& visit);

DocumentValue ToJsonArray(const std::vector<DocumentValue>& items);  // null if there are none

template <class T>
bool GetList(const DocumentValue& value, const ISerializer<T>& serializer, std::vector<T>& buffer) {
    return ForEachItem(value,
                       [&](const DocumentValue& item) { buffer.push_back(serializer.Deserialize(item)); });
}

// These two throw at a name that the enumeration doesn't have.
template <class T>
T StringtoEnum(const DocumentValue& value, std::string_view fieldName) {
    std::string name = PlainText(GetByKey(value, fieldName));
    return name.empty() ? T{} : EnumParser::GetEnumElementFromName<T>(name);
}
template <class T>
bool StringToEnums(const DocumentValue& value, std::vector<T>& buffer) {
    return ForEachItem(value, [&](const DocumentValue& item) {
        std::string name = TryString(item);
        if (!name.empty()) buffer.push_back(EnumParser::GetEnumElementFromName<T>(name));
    });
}

}  // namespace qvt::core::serialization::universal::JsonDataExtensions

// The same for saved data, level files and server replies.
namespace Extensions::JsonDataExtensions {

inline const JsonNode& GetByKey(const JsonNode& node, std::string_view key) { return node[key]; }

int TryInt(const JsonNode& node, int defaultValue);
long long TryLong(const JsonNode& node, long long defaultValue);
float TryFloat(const JsonNode& node, float defaultValue);
double TryDouble(const JsonNode& node, double defaultValue);
bool TryBool(const JsonNode& node, bool defaultValue);
DateTime TryDateTimeFromUnixTimestamp(const JsonNode& node, const DateTime& fallback);

}  // namespace Extensions::JsonDataExtensions
