#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The lenient JSON of saved data, level files and server replies. Every value is a text; what is missing
// reads as 0, false or "", and members stay in the order in which they were first set.
class JsonNode {
public:
    enum class Kind { None, Text, List, Object };

    JsonNode() = default;
    explicit JsonNode(std::string text) : _kind(Kind::Text), _text(std::move(text)) {}
    static JsonNode Object() { return JsonNode(Kind::Object); }
    static JsonNode List() { return JsonNode(Kind::List); }

    // Nothing if the text is damaged or ends too early.
    static std::optional<JsonNode> Parse(std::string_view text);
    std::string Print() const;  // {"a":"1", "b":[ x, y ]}

    Kind Type() const { return _kind; }
    bool IsNone() const { return _kind == Kind::None; }
    explicit operator bool() const { return !IsNone(); }

    int AsInt() const;
    long long AsLong() const;
    float AsFloat() const;
    bool AsBool() const;                                 // any text but "" and "false"
    const std::string& AsText() const { return _text; }  // "" for lists and objects

    // Members of an object, and elements of a list.
    const JsonNode& operator[](std::string_view key) const;
    const JsonNode& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    const JsonNode& operator[](int index) const;
    bool Has(std::string_view key) const { return !(*this)[key].IsNone(); }
    int Count() const { return static_cast<int>(_members.size()); }
    const std::string& KeyAt(int index) const;
    std::vector<std::string> Keys() const;

    // Makes this an object, if it is nothing yet.
    void Set(std::string_view key, JsonNode value);
    void Set(std::string_view key, std::string value) { Set(key, JsonNode(std::move(value))); }
    void Set(std::string_view key, const char* value) { Set(key, JsonNode(std::string(value))); }
    void Set(std::string_view key, int value);
    void Set(std::string_view key, long long value);
    void Set(std::string_view key, float value);
    void Set(std::string_view key, double value);
    void Set(std::string_view key, bool value);
    JsonNode& Child(std::string_view key);  // made as an object if it is missing
    void Add(JsonNode value);               // to a list
    void Add(std::string value) { Add(JsonNode(std::move(value))); }
    void Remove(std::string_view key);

private:
    using Member = std::pair<std::string, JsonNode>;  // elements of a list have no key
    friend class JsonParser;
    explicit JsonNode(Kind kind) : _kind(kind) {}
    void PrintTo(std::string& out) const;

    Kind _kind = Kind::None;
    std::string _text;
    std::vector<Member> _members;
};
