#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/SingletonInstance.h"

// Masks forbidden words in the names that players see of each other.
class FilterSensitiveWordsTools : public SingletonInstance<FilterSensitiveWordsTools> {
public:
    FilterSensitiveWordsTools();

    enum class MatchType { Shortest = 1, Longest = 2 };

    std::string OutputFilterName(std::string_view beforeName) const {
        return GetBadWord(beforeName, MatchType::Longest);
    }
    // With an asterisk for each sign. The shortest match ends with the first word that is found.
    std::string GetBadWord(std::string_view text, MatchType matchType) const;

private:
    // All words that begin alike share their first nodes.
    struct Node {
        std::map<char32_t, Node> next;
        bool isEnd = false;  // of a word
    };

    std::size_t CheckBadWord(std::u32string_view text, MatchType matchType) const;

    Node _words;
};
