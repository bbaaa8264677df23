#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/JsonNode.h"
#include "engine/base/Math.h"

// What a level object or a part of the game keeps, each value listed once by its key: from one and the same
// list it is read from a record, or written into one.
class RecordKeys {
public:
    static RecordKeys Reading(const JsonNode& record) { return {&record, nullptr}; }
    static RecordKeys Writing(JsonNode& record) { return {nullptr, &record}; }
    bool IsReading() const { return _source; }

    // What is missing reads as 0, false, "" or empty.
    void operator()(const char* key, bool& value);
    void operator()(const char* key, int& value);
    void operator()(const char* key, long long& value);
    void operator()(const char* key, float& value);
    void operator()(const char* key, std::string& value);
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

    // A flag as 0 or 1.
    void Bit(const char* key, bool& value) {
        int number = value;
        (*this)(key, number);
        value = number == 1;
    }

    static constexpr int MostOwned = 1'000'000'000;  // of anything; more is damage

    // What lies outside is damage; the nearest possible value takes its place.
    template <class T>
    void Within(const char* key, T& value, T least, T most) {
        (*this)(key, value);
        if (_source) value = std::clamp(value, least, most);
    }

    // What is missing stays as it is.
    template <class T>
    void IfPresent(const char* key, T& value) {
        if (Has(key)) (*this)(key, value);
    }

    // A date as a text. Read back, it is local time if `damaged` is, else UTC.
    void Date(const char* key, DateTime& value, const DateTime& missing, const DateTime& damaged);
    void Date(const char* key, DateTime& value, const DateTime& missing) {
        Date(key, value, missing, missing);
    }
    // A date as the seconds since 1970.
    void UnixDate(const char* key, DateTime& value, const DateTime& missing);

    // Numbers as one text with commas. An array keeps its size.
    void Numbers(const char* key, std::vector<int>& values);
    void Numbers(const char* key, std::vector<double>& values);
    template <class List>
    void Numbers(const char* key, List& list) {
        std::vector<typename List::value_type> values(list.begin(), list.end());
        Numbers(key, values);
        if constexpr (requires { list.clear(); }) {
            list = List(values.begin(), values.end());
        } else {
            values.resize(list.size());
            std::ranges::copy(values, list.begin());
        }
    }

    // A table as a text of its own. What is missing or damaged stays as it is.
    void Table(const char* key, std::map<std::string, std::string>& table);
    void Table(const char* key, std::map<std::string, int>& table);
    void Table(const char* key, std::map<std::string, bool>& table);

    // The whole record as it is, for what nobody reads yet.
    void All(JsonNode& record) {
        if (!_source) {
            *_target = record;
        } else {
            record = *_source ? *_source : JsonNode::Object();
        }
    }

    // What has a getter and a setter.
    template <class Get, class Set>
    void Property(const char* key, Get get, Set set) {
        auto value = get();
        (*this)(key, value);
        if (_source) set(value);
    }

    // A record within this one. Its keys are listed by a function, or by the `ListKeys` of an object.
    template <class Owner>
    void Part(const char* key, Owner&& owner) {
        RecordKeys part = _source ? Reading((*_source)[key]) : Writing(_target->Child(key));
        if constexpr (requires { owner(part); }) {
            owner(part);
        } else {
            owner.ListKeys(part);
        }
    }
    template <class Owner>
    void PartIfPresent(const char* key, Owner&& owner) {
        if (Has(key)) Part(key, owner);
    }

    // A list of records, each by its place in it.
    template <class ListOne>
    void Records(const char* key, int count, ListOne list) {
        if (_source) {
            const JsonNode& records = (*_source)[key];
            for (int i = 0; i < records.Count(); ++i) {
                RecordKeys keys = Reading(records[i]);
                list(i, keys);
            }
            return;
        }
        JsonNode records = JsonNode::List();
        for (int i = 0; i < count; ++i) {
            JsonNode record;
            RecordKeys keys = Writing(record);
            list(i, keys);
            records.Add(std::move(record));
        }
        _target->Set(key, std::move(records));
    }

    bool Has(const char* key) const { return !_source || _source->Has(key); }  // always while writing

private:
    RecordKeys(const JsonNode* source, JsonNode* target) : _source(source), _target(target) {}

    const JsonNode* _source;
    JsonNode* _target;
};
