#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/SingletonInstance.h"

// Masks forbidden words in the names that players see of each other.
class FilterSensitiveWordsTools : public SingletonInstance<FilterSensitiveWordsTools> {
public:
    FilterSensitiveWordsTools();

    std::string OutputFilterName(std::string_view beforeName) const;  // an asterisk for each sign

private:
    // All words that begin alike share their first nodes.
    struct Node {
        std::map<char32_t, Node> next;
        bool isEnd = false;  // of a word
    };

    std::size_t CheckBadWord(std::u32string_view text) const;

    Node _words;
};
