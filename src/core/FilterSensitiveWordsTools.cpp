/*
 * Builds a tree of the forbidden words from a text resource, one sign per level, and walks it from
 * each position of a name. Texts are turned into whole signs first, so a masked sign becomes one
 * asterisk however many bytes it had.
 */
#include "core/FilterSensitiveWordsTools.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"

FilterSensitiveWordsTools::FilterSensitiveWordsTools() {
    std::string words = Resources::Text("Confige/SensitiveWords");
    if (words.empty()) Log::Error("Confige/SensitiveWords is missing: names stay as they are");
    for (const std::string& word : Split(ReplaceAll(words, "\r", "\n"), "\n")) {
        Node* node = &_words;
        for (char32_t sign : ToSigns(word)) node = &node->next[sign];
        // An empty line, such as "\r\n" leaves behind, ends at the root and marks nothing.
        node->isEnd = node != &_words;
    }
}

// How many signs the text shares with a forbidden word, if it begins with one. The longest match also counts
// those of a longer word that it then leaves.
std::size_t FilterSensitiveWordsTools::CheckBadWord(std::u32string_view text, MatchType matchType) const {
    const Node* node = &_words;
    bool hasWord = false;
    std::size_t count = 0;
    for (; count < text.size(); ++count) {
        auto next = node->next.find(text[count]);
        if (next == node->next.end()) break;
        node = &next->second;
        hasWord |= node->isEnd;
        if (hasWord && matchType == MatchType::Shortest) return count + 1;
    }
    // With the words "ab" and "abcde", the text "abcx" gives 3 for the longest match and 2 for the
    // shortest.
    return hasWord ? count : 0;
}

std::string FilterSensitiveWordsTools::GetBadWord(std::string_view text, MatchType matchType) const {
    std::u32string signs = ToSigns(text);
    for (std::size_t i = 0; i < signs.size();) {
        std::size_t length = CheckBadWord(std::u32string_view(signs).substr(i), matchType);
        signs.replace(i, length, length, U'*');
        // Moves on by one sign where nothing matched, or behind the asterisks, which aren't
        // searched again.
        i += std::max<std::size_t>(length, 1);
    }
    return FromSigns(signs);
}
