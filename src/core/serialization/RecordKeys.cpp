/*
 * Moves values between an object and a JSON record, under keys the caller names. The direction is
 * fixed when a RecordKeys is made: with _source set, a call assigns the value from the record,
 * otherwise it writes the value into _target. The other pointer is null, so a method has to branch
 * on _source before it touches either. Vectors and tables are kept as texts, so their reading and
 * writing conversions must match. Both pointers are borrowed, and the record has to outlive the
 * RecordKeys.
 */
#include "core/serialization/RecordKeys.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "core/serialization/JSONHelper.h"
#include "core/serialization/JsonDataExtensions.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

static constexpr float Most = 1e6f;  // more than anything in a level can weigh, last or push

void RecordKeys::operator()(const char* key, bool& value) {
    if (_source) {
        value = (*_source)[key].AsBool();
    } else {
        _target->Set(key, value);
    }
}

void RecordKeys::operator()(const char* key, int& value) {
    if (_source) {
        value = (*_source)[key].AsInt();
    } else {
        _target->Set(key, value);
    }
}

void RecordKeys::operator()(const char* key, long long& value) {
    if (_source) {
        value = (*_source)[key].AsLong();
    } else {
        _target->Set(key, value);
    }
}

void RecordKeys::operator()(const char* key, std::string& value) {
    if (_source) {
        value = (*_source)[key].AsText();
    } else {
        _target->Set(key, value);
    }
}

void RecordKeys::operator()(const char* key, float& value) {
    if (_source) {
        value = (*_source)[key].AsFloat();
        // The negated test also catches NaN, which fails the comparison. An overlarge value such
        // as 2e6 becomes 0 rather than the limit, while exactly 1e6 stays.
        if (!(std::fabs(value) <= Most)) value = 0;
    } else {
        _target->Set(key, value);
    }
}

void RecordKeys::operator()(const char* key, vec2& value, vec2 missing) {
    if (_source) {
        // The helper takes its default as a vec3, so the vec2 is padded with a z of 0.
        value = JSONHelper::Vector2FromJSONString((*_source)[key].AsText(), vec3(missing, 0));
    } else {
        _target->Set(key, JSONHelper::Vector2ToJSONString(value));
    }
}

void RecordKeys::operator()(const char* key, vec3& value, vec3 missing) {
    if (_source) {
        value = JSONHelper::Vector3FromJSONString((*_source)[key].AsText(), missing);
    } else {
        _target->Set(key, JSONHelper::Vector3ToJSONString(value));
    }
}

namespace {

template <class Vector, class Read, class Write>
void List(const JsonNode* source, JsonNode* target, const char* key, std::vector<Vector>& values, Read read,
          Write write) {
    if (source) {
        const JsonNode& texts = (*source)[key];
        // Reading replaces what the list held. Each entry adds one vector, with zero passed as its
        // default, so the others keep their places.
        values.clear();
        for (int i = 0; i < texts.Count(); ++i) values.push_back(read(texts[i].AsText(), vec3(0)));
        return;
    }
    JsonNode texts = JsonNode::List();
    for (Vector value : values) texts.Add(write(value));
    target->Set(key, std::move(texts));
}

}  // namespace

void RecordKeys::operator()(const char* key, std::vector<bool>& value) {
    if (_source) {
        const JsonNode& flags = (*_source)[key];
        value.clear();
        for (int i = 0; i < flags.Count(); ++i) value.push_back(flags[i].AsBool());
        return;
    }
    JsonNode flags = JsonNode::List();
    for (bool flag : value) flags.Add(ToText(flag));
    _target->Set(key, std::move(flags));
}

void RecordKeys::operator()(const char* key, std::vector<vec2>& value) {
    List(_source, _target, key, value, JSONHelper::Vector2FromJSONString, JSONHelper::Vector2ToJSONString);
}

void RecordKeys::operator()(const char* key, std::vector<vec3>& value) {
    List(_source, _target, key, value, JSONHelper::Vector3FromJSONString, JSONHelper::Vector3ToJSONString);
}

void RecordKeys::WithDefault(const char* key, bool& value, bool missing) {
    if (!_source) return (*this)(key, value);
    // TryBool knows just true and false; another text gives the default, as does a missing key.
    value = Extensions::JsonDataExtensions::TryBool((*_source)[key], missing);
}

void RecordKeys::WithDefault(const char* key, float& value, float missing) {
    if (!_source) return (*this)(key, value);
    value = Extensions::JsonDataExtensions::TryFloat((*_source)[key], missing);
}

// --- Dates ---

void RecordKeys::Date(const char* key, DateTime& value, const DateTime& missing, const DateTime& damaged) {
    if (!_source) return _target->Set(key, value.Format());
    // The kind comes from `damaged` even when the text is fine; a kind other than Local counts as
    // UTC.
    DateKind kind = damaged.Kind() == DateKind::Local ? DateKind::Local : DateKind::Utc;
    auto date = DateTime::Parse((*_source)[key].AsText());
    // A readable text wins; a key with an unreadable one gives `damaged`, and an absent key gives
    // `missing`.
    value = date ? date->As(kind) : Has(key) ? damaged : missing;
}

void RecordKeys::UnixDate(const char* key, DateTime& value, const DateTime& missing) {
    if (!_source) return _target->Set(key, static_cast<long long>(value.ToUnix()));
    // The caller's default is for an absent key alone; what is there goes through AsLong.
    value = Has(key) ? DateTime::FromUnix((*_source)[key].AsLong()) : missing;
}

// --- Lists and tables ---

template <class T, class Write, class Parse>
static void ListNumbers(const JsonNode* source, JsonNode* target, const char* key, std::vector<T>& values,
                        Write write, Parse parse) {
    if (!source) return target->Set(key, write(values));
    values.clear();
    // Empty pieces are dropped, but an unreadable one becomes 0 so that the numbers after it don't
    // move up: "3,,x,5" reads as 3, 0, 5.
    for (const std::string& text : Split((*source)[key].AsText(), ","))
        if (!Trim(text).empty()) values.push_back(parse(text).value_or(0));
}

void RecordKeys::Numbers(const char* key, std::vector<int>& values) {
    ListNumbers(_source, _target, key, values, JSONHelper::IntArrayToCSVString, ParseInt);
}
void RecordKeys::Numbers(const char* key, std::vector<double>& values) {
    ListNumbers(_source, _target, key, values, JSONHelper::DoubleArrayToCSVString, ParseDouble);
}

template <class T>
static void ListTable(const JsonNode* source, JsonNode* target, const char* key,
                      std::map<std::string, T>& table) {
    // The table is dumped to a text and stored as one string within the record, so reading has to
    // parse it a second time.
    if (!source) return target->Set(key, nlohmann::json(table).dump());
    if (!source->Has(key)) return;
    try {
        // Parsed and converted in full before the assignment, so damaged text or a value of the
        // wrong kind throws first and leaves the old table whole.
        table = nlohmann::json::parse((*source)[key].AsText()).get<std::map<std::string, T>>();
    } catch (const nlohmann::json::exception& error) {
        // All that comes after it still counts.
        Log::Error(std::string("the table \"") + key + "\" is damaged: " + error.what());
    }
}

void RecordKeys::Table(const char* key, std::map<std::string, std::string>& table) {
    ListTable(_source, _target, key, table);
}
void RecordKeys::Table(const char* key, std::map<std::string, int>& table) {
    ListTable(_source, _target, key, table);
}
void RecordKeys::Table(const char* key, std::map<std::string, bool>& table) {
    ListTable(_source, _target, key, table);
}
