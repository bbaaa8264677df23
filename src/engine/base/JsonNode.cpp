/*
 * Reads lenient JSON text into a tree of nodes, prints such a tree back, and looks up or changes
 * its members. Parse turns away damaged bytes and hands the rest to JsonParser, a recursive
 * descent over one text with a single read position. Numbers and bare words stay trimmed text and
 * are converted only when asked, by the Parse functions of Text. Lookups that find nothing return
 * one shared empty node, so a chain of [] needs no checks in between.
 */
#include "engine/base/JsonNode.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/Text.h"

static const JsonNode none;
// Value and Members call each other, so depth costs stack. The outermost value has depth 0, and
// one at depth 201 fails the whole parse.
constexpr int DeepestNesting = 200;
// Below this count Set searches all members for a repeated key. From here on they are appended
// unchecked, and MergeRepeated sorts out the repeats once at the end.
constexpr int FewMembers = 32;

// --- Reading ---

class JsonParser {
public:
    explicit JsonParser(std::string_view text) : _text(text) {}

    std::optional<JsonNode> Run() {
        JsonNode node;
        SkipBlanks();
        if (!Value(node, 0)) return {};
        SkipBlanks();
        if (_at != _text.size() ||
            (node.Type() != JsonNode::Kind::Object && node.Type() != JsonNode::Kind::List))
            return {};
        return node;
    }

private:
    // Expects blanks to be skipped already, and on success leaves the position just behind the
    // value.
    bool Value(JsonNode& node, int depth) {
        if (_at >= _text.size() || depth > DeepestNesting) return false;
        char first = _text[_at];
        if (first == '{') return Members(node, '}', depth);
        if (first == '[') return Members(node, ']', depth);
        node._kind = JsonNode::Kind::Text;
        if (first == '"') return Quoted(node._text);
        // A number, a word, or a text that somebody left without quotes.
        std::size_t end = _text.find_first_of(",]}", _at);
        // A bare value must be followed by a comma or a closing bracket; otherwise the text was
        // cut off.
        if (end == std::string_view::npos) return false;
        // Blanks inside stay: [ a b, c ] gives "a b" and "c". With nothing before the comma or
        // bracket the text is "".
        node._text = Trim(_text.substr(_at, end - _at));
        // Only the bare word becomes None; a quoted "null" has returned above and stays a text.
        if (node._text == "null") node = JsonNode();
        _at = end;
        return true;
    }

    // Reads lists and objects alike, starting on the opening bracket. After a comma the loop looks
    // for the closing bracket again, so a trailing comma is accepted.
    bool Members(JsonNode& node, char end, int depth) {
        bool isObject = end == '}';
        node._kind = isObject ? JsonNode::Kind::Object : JsonNode::Kind::List;
        ++_at;
        for (;;) {
            SkipBlanks();
            if (_at >= _text.size()) return false;
            if (_text[_at] == end) {
                // With exactly FewMembers all of them went through Set, so there is nothing to
                // merge.
                if (isObject && node.Count() > FewMembers) MergeRepeated(node._members);
                return ++_at, true;
            }
            std::string key;
            if (isObject) {
                if (_text[_at] != '"' || !Quoted(key)) return false;
                SkipBlanks();
                if (_at >= _text.size() || _text[_at++] != ':') return false;
                SkipBlanks();
            }
            JsonNode value;
            if (!Value(value, depth + 1)) return false;
            if (isObject && node.Count() < FewMembers) {
                node.Set(key, std::move(value));
            } else {
                node._members.push_back({std::move(key), std::move(value)});
            }
            SkipBlanks();
            if (_at >= _text.size()) return false;
            if (_text[_at] == ',') {
                ++_at;
            } else if (_text[_at] != end) {
                return false;
            }
        }
    }

    // What comes again counts, in the place where it came first. `Set` does the same for a few members; this
    // is for the thousands that a stranger's file may hold.
    static void MergeRepeated(std::vector<JsonNode::Member>& members) {
        std::unordered_map<std::string, std::size_t> places;
        std::size_t kept = 0;
        for (JsonNode::Member& member : members) {
            // A known key keeps its first place. For the keys a, b, a the third member finds place
            // 0 and moves there, kept stays 2, and the resize drops the leftover slot.
            auto [place, isNew] = places.emplace(member.first, kept);
            JsonNode::Member& target = members[place->second];
            // A place is never behind the member being read, so nothing unread is overwritten. The
            // test avoids moving a member onto itself, which could lose its text.
            if (&target != &member) target = std::move(member);
            kept += isNew;
        }
        members.resize(kept);
    }

    // Starts on the opening quote, appends to the text and ends behind the closing quote. It fails
    // if the input ends first.
    bool Quoted(std::string& text) {
        for (++_at; _at < _text.size(); ++_at) {
            char c = _text[_at];
            if (c == '"') return ++_at, true;
            if (c != '\\') {
                text += c;
                continue;
            }
            if (++_at >= _text.size()) return false;
            switch (_text[_at]) {
                case 'b': text += '\b'; break;
                case 't': text += '\t'; break;
                case 'n': text += '\n'; break;
                case 'f': text += '\f'; break;
                case 'r': text += '\r'; break;
                case 'u': {
                    // Hex stops on the last digit, not behind it, because the loop's own step
                    // moves on from there.
                    char32_t code = Hex();
                    // Signs beyond the first 65536 come in two halves.
                    if (code >= 0xD800 && code < 0xDC00 && _text.substr(_at + 1, 2) == "\\u") {
                        // Moves onto the u, where Hex expects to start. D83D and DE00 give 0x10000
                        // + (0x3D << 10) + 0x200 = 0x1F600.
                        _at += 2;
                        code = 0x10000 + ((code - 0xD800) << 10) + (Hex() & 0x3FF);
                    }
                    // Half of a pair left alone is no valid sign, and FromSigns writes U+FFFD for
                    // it.
                    text += FromSigns(std::u32string(1, code));
                    break;
                }
                // Quote, backslash and slash stand for themselves, as does any other escaped byte.
                default: text += _text[_at];
            }
        }
        return false;
    }

    char32_t Hex() {
        char32_t code = 0;
        for (int i = 0; i < 4 && _at + 1 < _text.size(); ++i) {
            char c = ToLower(_text.substr(++_at, 1))[0];
            code = code * 16 + static_cast<char32_t>(c >= 'a' && c <= 'f'   ? c - 'a' + 10
                                                     : c >= '0' && c <= '9' ? c - '0'
                                                                            : 0);
        }
        return code;
    }

    void SkipBlanks() {
        while (_at < _text.size() &&
               (_text[_at] == ' ' || _text[_at] == '\n' || _text[_at] == '\r' || _text[_at] == '\t'))
            ++_at;
    }

    std::string_view _text;
    std::size_t _at = 0;
};

std::optional<JsonNode> JsonNode::Parse(std::string_view text) {
    // Left in place, the byte order mark would be taken for the start of a bare text, and the
    // parse would fail.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    // A crash of the device may leave a hole of zero bytes in a file, or other rubbish.
    auto isDamage = [](unsigned char c) { return c < ' ' && c != '\n' && c != '\r' && c != '\t'; };
    if (std::ranges::any_of(text, isDamage)) return {};
    return JsonParser(text).Run();
}

// --- Writing ---

static void PrintQuoted(const std::string& text, std::string& out) {
    out += '"';
    for (char c : text) {
        switch (c) {
            case '"': out += "\\\""; break;
            case '\\': out += "\\\\"; break;
            case '\b': out += "\\b"; break;
            case '\t': out += "\\t"; break;
            case '\n': out += "\\n"; break;
            case '\f': out += "\\f"; break;
            case '\r': out += "\\r"; break;
            default:
                if (static_cast<unsigned char>(c) >= ' ') {
                    out += c;
                } else {
                    out += c < 16 ? "\\u000" : "\\u001";
                    out += "0123456789abcdef"[c & 15];
                }
        }
    }
    out += '"';
}

// Appends to the one string passed down the tree. Every text is quoted, numbers too, so a text
// "null" reads back as a text and only None prints the bare word.
void JsonNode::PrintTo(std::string& out) const {
    if (_kind == Kind::Text) return PrintQuoted(_text, out);
    if (_kind == Kind::None) {
        out += "null";
        return;
    }
    bool isObject = _kind == Kind::Object;
    out += isObject ? "{" : "[ ";
    for (std::size_t i = 0; i < _members.size(); ++i) {
        if (i > 0) out += ", ";
        if (isObject) {
            PrintQuoted(_members[i].first, out);
            out += ':';
        }
        _members[i].second.PrintTo(out);
    }
    out += isObject ? "}" : " ]";
}

std::string JsonNode::Print() const {
    std::string out;
    PrintTo(out);
    return out;
}

// --- Values ---

int JsonNode::AsInt() const {
    // Text that is no whole number in range, such as "1.5", gives 0, as do lists and objects,
    // whose text is empty.
    if (auto value = ParseInt(_text)) return *value;
    return 0;
}

long long JsonNode::AsLong() const { return ParseLong(_text).value_or(0); }
float JsonNode::AsFloat() const { return ParseFloat(_text).value_or(0.0f); }

bool JsonNode::AsBool() const { return !_text.empty() && !EqualsIgnoringCase(_text, "false"); }

// --- Members ---

const JsonNode& JsonNode::operator[](std::string_view key) const {
    if (_kind != Kind::Object) return none;
    auto found = std::find_if(_members.begin(), _members.end(),
                              [&](const Member& member) { return member.first == key; });
    return found == _members.end() ? none : found->second;
}

const JsonNode& JsonNode::operator[](int index) const {
    // The kind is not asked, so on an object this gives the value of the member at that place.
    return index >= 0 && index < Count() ? _members[static_cast<std::size_t>(index)].second : none;
}

std::vector<std::string> JsonNode::Keys() const {
    std::vector<std::string> keys;
    if (_kind == Kind::Object)
        for (const auto& [key, value] : _members) keys.push_back(key);
    return keys;
}

void JsonNode::Set(std::string_view key, JsonNode value) {
    // A text or a list loses its content here. The value is a parameter of its own, so it survives
    // even if it was copied from this node.
    if (_kind != Kind::Object) *this = Object();
    for (auto& [name, old] : _members) {
        if (name != key) continue;
        old = std::move(value);
        return;
    }
    _members.push_back({std::string(key), std::move(value)});
}

void JsonNode::Set(std::string_view key, int value) { Set(key, ToText(value)); }
void JsonNode::Set(std::string_view key, long long value) { Set(key, ToText(value)); }
void JsonNode::Set(std::string_view key, float value) { Set(key, ToText(value)); }
void JsonNode::Set(std::string_view key, double value) { Set(key, ToText(value)); }
void JsonNode::Set(std::string_view key, bool value) { Set(key, ToText(value)); }

JsonNode& JsonNode::Child(std::string_view key) {
    // Has is also false for a member that holds None, so such a member is replaced by an object in
    // its old place. The returned reference lasts only until members are added or removed.
    if (!Has(key)) Set(key, Object());
    for (auto& [name, value] : _members)
        if (name == key) return value;
    return _members.back().second;
}

void JsonNode::Add(JsonNode value) {
    if (_kind != Kind::List) *this = List();
    _members.push_back({"", std::move(value)});
}

void JsonNode::Remove(std::string_view key) {
    std::erase_if(_members, [&](const Member& member) { return member.first == key; });
}

const std::string& JsonNode::KeyAt(int index) const {
    // A negative index turns into a huge one, so at() throws for it just as for one past the end.
    return _members.at(static_cast<std::size_t>(index)).first;
}
