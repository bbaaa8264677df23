/*
 * Reads loosely typed JSON values as numbers, flags, texts, vectors and dates. A value of the
 * fitting JSON kind is taken directly; otherwise TryString hands its text to a parser, and as
 * other kinds give an empty text, the parse fails and the caller's default comes out. Lists go
 * item by item through ForEachItem and TryLong. The second namespace does the same for JsonNode,
 * going by the node's text alone.
 */
#include "core/serialization/JsonDataExtensions.h"

#include <nlohmann/json.hpp>
#include <utility>

#include "engine/base/Text.h"

namespace {

// Case and outer spaces don't count, so " TRUE " is true, while "1" or "yes" gives no value and
// leaves the choice to the caller.
std::optional<bool> ParseBool(std::string_view text) {
    std::string word = ToLower(Trim(text));
    if (word != "true" && word != "false") return {};
    return word == "true";
}

}  // namespace

namespace qvt::core::serialization::universal::JsonDataExtensions {

namespace {

template <class T>
bool Fits(const DocumentValue& value) {
    // Unsigned values come first because is_number_integer holds for them as well: read as a
    // signed number, 18446744073709551615 would turn into -1 and seem to fit an int.
    if (value.is_number_unsigned()) return std::in_range<T>(value.get<std::uint64_t>());
    return value.is_number_integer() && std::in_range<T>(value.get<std::int64_t>());
}

}  // namespace

const DocumentValue& GetByKey(const DocumentValue& value, std::string_view key) {
    // The shared null lets a reference be returned when the key is absent or the value is no
    // object. Otherwise the reference points into the given value and lives no longer than it
    // does.
    static const DocumentValue missing;
    auto found = value.find(key);
    return found == value.end() ? missing : *found;
}

int TryInt(const DocumentValue& value, int defaultValue) {
    // 3000000000 doesn't fit an int and 2.5 is no whole number; neither is a text, so both end at
    // the default instead of being cut.
    return Fits<int>(value) ? value.get<int>() : ParseInt(TryString(value)).value_or(defaultValue);
}

long long TryLong(const DocumentValue& value, long long defaultValue) {
    return Fits<long long>(value) ? value.get<long long>()
                                  : ParseLong(TryString(value)).value_or(defaultValue);
}

float TryFloat(const DocumentValue& value, float defaultValue) {
    return Fits<int>(value) ? value.get<float>() : ToFloat(value).value_or(defaultValue);
}

std::optional<float> ToFloat(const DocumentValue& value) {
    return value.is_number_float() ? value.get<float>() : ParseFloat(TryString(value));
}

bool TryBool(const DocumentValue& value, bool defaultValue) {
    return value.is_boolean() ? value.get<bool>() : ParseBool(TryString(value)).value_or(defaultValue);
}

std::string TryString(const DocumentValue& value, std::string_view defaultValue) {
    std::string text = value.is_string() ? value.get<std::string>() : "";
    return text.empty() ? std::string(defaultValue) : text;
}

std::string PlainText(const DocumentValue& value) {
    if (value.is_boolean()) return value.get<bool>() ? "True" : "False";
    return value.is_number() ? value.dump() : TryString(value);
}

std::optional<vec2> Vector2FromString(std::string_view text, char delimiter) {
    std::vector<std::string> parts = Split(text, std::string_view(&delimiter, 1));
    if (parts.size() != 2) return {};
    auto x = ParseFloat(parts[0]), y = ParseFloat(parts[1]);
    if (!x || !y) return {};
    return vec2(*x, *y);
}

vec2 TryVector2(const DocumentValue& value, char delimiter, vec2 defaultValue) {
    return Vector2FromString(TryString(value), delimiter).value_or(defaultValue);
}

std::optional<vec2> ToVector2(const DocumentValue& value) {
    vec2 vector = TryVector2(value);
    if (vector == vec2(0)) return {};
    return vector;
}

std::vector<long long> TryLongArray(const DocumentValue& value, char delimiter) {
    std::vector<long long> numbers;
    if (value.is_null()) return numbers;
    auto add = [&](const DocumentValue& item) { numbers.push_back(TryLong(item, 0)); };
    // PlainText lets a lone number 5 become a list of one. The parts turn into JSON texts and take
    // the same way as list items, so "3;x;7" split at ';' gives 3, 0, 7.
    if (!ForEachItem(value, add))
        for (const std::string& part : Split(PlainText(value), std::string_view(&delimiter, 1))) add(part);
    return numbers;
}

std::vector<int> TryIntArray(const DocumentValue& value, char delimiter) {
    std::vector<int> numbers;
    for (long long number : TryLongArray(value, delimiter)) numbers.push_back(static_cast<int>(number));
    return numbers;
}

DateTime TryDateTime(const DocumentValue& value) {
    return DateTime::Parse(TryString(value)).value_or(DateTime());
}

DateTime TryDateTimeFromTicks(const DocumentValue& value) {
    DateTime date(TryLong(value, 0));
    // Throws for a count below DateTime() or from the start of the year 10000 on, so callers have
    // to be ready for it.
    if (date < DateTime() || date >= DateTime(10000, 1, 1))
        throw std::out_of_range("no date has so many ticks");
    return date;
}

DateTime TryDateTimeFromUnixTimestamp(const DocumentValue& value, const DateTime& fallback) {
    if (value.is_null()) return fallback;
    // A fraction, flag or list gives DateTime(), not the fallback. A text that is no number passes
    // and counts as 0 seconds, the start of 1970.
    if (!value.is_number_integer() && !value.is_string()) return {};
    return DateTime::FromUnix(TryLong(value, 0));
}

bool ForEachItem(const DocumentValue& list, const std::function<void(const DocumentValue&)>& visit) {
    if (!list.is_array()) return false;
    for (const DocumentValue& item : list) visit(item);
    return true;
}

DocumentValue ToJsonArray(const std::vector<DocumentValue>& items) {
    return items.empty() ? DocumentValue() : DocumentValue(items);
}

}  // namespace qvt::core::serialization::universal::JsonDataExtensions

namespace Extensions::JsonDataExtensions {

// What is missing has no text, and no text is no number either.
int TryInt(const JsonNode& node, int defaultValue) { return ParseInt(node.AsText()).value_or(defaultValue); }
long long TryLong(const JsonNode& node, long long defaultValue) {
    return ParseLong(node.AsText()).value_or(defaultValue);
}
float TryFloat(const JsonNode& node, float defaultValue) {
    return ParseFloat(node.AsText()).value_or(defaultValue);
}
double TryDouble(const JsonNode& node, double defaultValue) {
    return ParseDouble(node.AsText()).value_or(defaultValue);
}
bool TryBool(const JsonNode& node, bool defaultValue) {
    return ParseBool(node.AsText()).value_or(defaultValue);
}

DateTime TryDateTimeFromUnixTimestamp(const JsonNode& node, const DateTime& fallback) {
    return node ? DateTime::FromUnix(TryLong(node, 0)) : fallback;
}

}  // namespace Extensions::JsonDataExtensions
