#pragma once

#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/JsonNode.h"
#include "engine/base/Math.h"

// The values of a level object, each listed once by its key: they are read from the record of a level file,
// or written into one.
class RecordKeys {
public:
    static RecordKeys Reading(const JsonNode& record) { return {&record, nullptr}; }
    static RecordKeys Writing(JsonNode& record) { return {nullptr, &record}; }
    bool IsReading() const { return _source; }

    // What is missing reads as 0, false, "" or empty.
    void operator()(const char* key, bool& value);
    void operator()(const char* key, int& value);
    void operator()(const char* key, float& value);
    void operator()(const char* key, vec2& value, vec2 missing = vec2(0));
    void operator()(const char* key, vec3& value, vec3 missing = vec3(0));
    void operator()(const char* key, std::vector<bool>& value);
    void operator()(const char* key, std::vector<vec2>& value);
    void operator()(const char* key, std::vector<vec3>& value);
    template <class E>
    requires std::is_enum_v<E>
    void operator()(const char* key, E& value) {
        int number = static_cast<int>(value);
        (*this)(key, number);
        value = static_cast<E>(number);
    }

    // What is missing or damaged reads as the default.
    void WithDefault(const char* key, bool& value, bool missing);
    void WithDefault(const char* key, float& value, float missing);

    // What is missing stays as it is.
    template <class T>
    void IfPresent(const char* key, T& value) {
        if (!_source || _source->Has(key)) (*this)(key, value);
    }

private:
    RecordKeys(const JsonNode* source, JsonNode* target) : _source(source), _target(target) {}

    const JsonNode* _source;
    JsonNode* _target;
};
