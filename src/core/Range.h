#pragma once

#include <ranges>
#include <vector>

// Whole numbers in a row:  for (int level : Range(3, 4)) ..  goes from 3 to 6.
struct Range {
    int First = 0;
    int Length = 0;

    Range() = default;
    explicit Range(int length) : Length(length) {}
    Range(int first, int length) : First(first), Length(length) {}
    static Range From(int start) { return Range(start, 0); }

    int Last() const { return First + Length - 1; }
    auto begin() const { return std::views::iota(First, std::max(First, First + Length)).begin(); }
    auto end() const { return std::views::iota(First, std::max(First, First + Length)).end(); }
};

// Places in a list that don't lie in a row.
struct ArrayIndexes {
    std::vector<int> indexes;
};
