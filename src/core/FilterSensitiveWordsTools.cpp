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
        node->isEnd = node != &_words;
    }
}

// How many signs the text shares with a forbidden word, if it begins with one: also those of a longer word
// that it then leaves.
std::size_t FilterSensitiveWordsTools::CheckBadWord(std::u32string_view text) const {
    const Node* node = &_words;
    bool hasWord = false;
    std::size_t count = 0;
    for (; count < text.size(); ++count) {
        auto next = node->next.find(text[count]);
        if (next == node->next.end()) break;
        node = &next->second;
        hasWord |= node->isEnd;
    }
    return hasWord ? count : 0;
}

std::string FilterSensitiveWordsTools::OutputFilterName(std::string_view beforeName) const {
    std::u32string name = ToSigns(beforeName);
    for (std::size_t i = 0; i < name.size();) {
        std::size_t length = CheckBadWord(std::u32string_view(name).substr(i));
        name.replace(i, length, length, U'*');
        i += std::max<std::size_t>(length, 1);
    }
    return FromSigns(name);
}
