/*
 * Moves the values of a level object between its fields and a JSON record, one overload for each
 * type. Reading sets _source and Writing sets _target, never both, and that choice decides which
 * way each call goes. The same list of keys therefore serves loading and saving, and a caller's
 * value is overwritten when reading but left alone when writing.
 */
#include "objects/RecordKeys.h"

#include <cmath>

#include "core/serialization/JSONHelper.h"
#include "core/serialization/JsonDataExtensions.h"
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

void RecordKeys::operator()(const char* key, float& value) {
    if (_source) {
        value = (*_source)[key].AsFloat();
        // Written with a negation so that NaN, for which each comparison is false, becomes 0 as
        // well; so do infinity and a value such as 2000000.
        if (!(std::fabs(value) <= Most)) value = 0;
    } else {
        _target->Set(key, value);
    }
}

void RecordKeys::operator()(const char* key, vec2& value, vec2 missing) {
    if (_source) {
        // The fallback is widened to three parts because the helper takes a vec3 here too.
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

// Shared by the lists of vec2 and vec3, which differ only in the helpers passed in. Exactly one of
// source and target must be set.
template <class Vector, class Read, class Write>
void List(const JsonNode* source, JsonNode* target, const char* key, std::vector<Vector>& values, Read read,
          Write write) {
    if (source) {
        const JsonNode& texts = (*source)[key];
        // Old entries go first, so loading twice doesn't double the list, and a key without
        // entries leaves it empty.
        values.clear();
        for (int i = 0; i < texts.Count(); ++i) values.push_back(read(texts[i].AsText(), vec3(0)));
        return;
    }
    JsonNode texts = JsonNode::List();
    for (Vector value : values) texts.Add(write(value));
    // The whole list is set under the key at once, even if it is empty.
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
    // Flags in a list are stored as texts, while a single bool goes to Set as it is; both are read
    // back with AsBool.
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
    // The default matters for reading only: a value that equals it is still written.
    if (!_source) return (*this)(key, value);
    value = Extensions::JsonDataExtensions::TryBool((*_source)[key], missing);
}

void RecordKeys::WithDefault(const char* key, float& value, float missing) {
    if (!_source) return (*this)(key, value);
    value = Extensions::JsonDataExtensions::TryFloat((*_source)[key], missing);
}
