/*
 * Searches, picks from, reorders and edits vectors in place, with a few helpers for stacks and
 * maps. Lookups return copies and fall back to a default value instead of throwing, so a stored
 * default can't be told from a miss. GetMax and GetMin share one scan, and SetFirst and SetLast
 * both end in SetIndex.
 */
#pragma once

#include <algorithm>
#include <concepts>
#include <functional>
#include <optional>
#include <stack>
#include <vector>

#include "engine/base/Random.h"

// Operations on lists. What isn't found is the element type's own default: none for links and pointers.
namespace qvt::core::extensions {

namespace ListExtensions {

// Links and pointers can be none; plain values never are.
template <class T>
bool IsNone(const T& element) {
    // The test exists only for types that compare with nullptr; for others the function compiles
    // down to false.
    if constexpr (requires { element == nullptr; }) return element == nullptr;
    return false;
}

template <class T>
bool IsNullOrEmpty(const std::vector<T>& list) {
    return list.empty();
}

template <class T>
T GetLast(const std::vector<T>& list, T defVal = {}) {
    return list.empty() ? defVal : list.back();
}

// Takes the last element out.
template <class T>
T Pop(std::vector<T>& list, T def = {}) {
    if (list.empty()) return def;
    T last = std::move(list.back());
    list.pop_back();
    return last;
}

template <class T>
T GetRandom(const std::vector<T>& list) {
    if (list.empty()) return {};
    // Relies on Range leaving out its upper bound; otherwise the index could equal the size.
    return list[static_cast<std::size_t>(Random::Range(0, static_cast<int>(list.size())))];
}
template <class T, std::predicate<const T&> Selector>
T GetRandom(const std::vector<T>& list, Selector selector) {
    std::vector<T> selected;
    std::ranges::copy_if(list, std::back_inserter(selected), selector);
    // Drawing from the filtered copy gives each match the same standing and leaves the empty case
    // to the other overload.
    return GetRandom(selected);
}

// The earliest of those whose selected value comes before all others.
template <class T, class Selector, class Compare>
T GetFirstBy(const std::vector<T>& list, Selector selector, Compare comesBefore) {
    T first{};
    // Stays empty until the first element that isn't none, so that one is taken without a
    // comparison, whatever its value.
    std::optional<std::decay_t<std::invoke_result_t<Selector, const T&>>> least;
    for (const T& element : list) {
        if (IsNone(element)) continue;
        auto value = selector(element);
        // A tie doesn't come before, so the earlier element stays: with values 3, 7, 7 GetMax
        // returns the first 7.
        if (least && !comesBefore(value, *least)) continue;
        least = std::move(value);
        first = element;
    }
    return first;
}
template <class T, class Selector, class Less = std::less<>>
T GetMax(const std::vector<T>& list, Selector selector, Less less = {}) {
    // Swapping the arguments turns "less" into "greater", so the same scan finds the largest.
    return GetFirstBy(list, selector, [&](const auto& a, const auto& b) { return less(b, a); });
}
template <class T, class Selector, class Less = std::less<>>
T GetMin(const std::vector<T>& list, Selector selector, Less less = {}) {
    return GetFirstBy(list, selector, less);
}

template <class T, std::predicate<const T&> Predicate>
bool Remove(std::vector<T>& list, Predicate predicate) {
    // Takes out every match, not just the first; the result tells whether there was one.
    return std::erase_if(list, predicate) > 0;
}

template <class T, class Values>
void AddRange(std::vector<T>& list, const Values& values) {
    // The values must come from another container, since a vector can't insert a range of its own
    // elements.
    list.insert(list.end(), std::begin(values), std::end(values));
}

template <class T>
void Reverse(std::vector<T>& list) {
    std::ranges::reverse(list);
}

template <class T>
void Shuffle(std::vector<T>& list) {
    // Each round draws one of the first n elements and fixes it at position n - 1. The draw may
    // hit that position itself, which leaves the element where it is.
    for (std::size_t n = list.size(); n > 1; --n)
        std::swap(list[static_cast<std::size_t>(Random::Range(0, static_cast<int>(n)))], list[n - 1]);
}

// By one decimal of each element's value; those that agree in it keep their order.
template <class T, class GetValue>
void SmartSort(std::vector<T>& list, GetValue getValue, bool reverse = false) {
    // The key is ten times the value, cut towards zero: 1.23 and 1.27 both give 12 and count as
    // equal. Reversing negates the value rather than flipping the list, so ties keep their order
    // then too.
    std::ranges::stable_sort(list, std::less<>(), [&](const T& element) {
        float value = getValue(element);
        return static_cast<int>((reverse ? -value : value) * 10);
    });
}

// Moves an element to another place; the others keep their order. False where there is nothing to move.
template <class T>
bool SetIndex(std::vector<T>& list, int currentIndex, int desiredIndex) {
    // Only the source index is checked; desiredIndex has to be a position within the list.
    if (currentIndex < 0 || currentIndex >= static_cast<int>(list.size()) || list.size() < 2) return false;
    auto from = list.begin() + currentIndex;
    auto to = list.begin() + desiredIndex;
    if (from < to) {
        // Moving 1 to 3 in a, b, c, d rotates b, c, d by one and gives a, c, d, b.
        std::rotate(from, from + 1, to + 1);
    } else {
        // Moving 3 to 1 brings d to the front of b, c, d and gives a, d, b, c.
        std::rotate(to, from, from + 1);
    }
    return true;
}
template <class T>
bool SetFirst(std::vector<T>& list, const std::type_identity_t<T>& item) {
    // For a missing item the search ends at the list's size, which SetIndex turns down as out of
    // range.
    return SetIndex(list, static_cast<int>(std::ranges::find(list, item) - list.begin()), 0);
}
template <class T>
bool SetLast(std::vector<T>& list, const std::type_identity_t<T>& item) {
    return SetIndex(list, static_cast<int>(std::ranges::find(list, item) - list.begin()),
                    static_cast<int>(list.size()) - 1);
}

}  // namespace ListExtensions

namespace StackExtensions {

template <class T>
bool TryPop(std::stack<T>& stack, T& value) {
    // The output is overwritten even on failure, so no earlier value lingers in it.
    value = stack.empty() ? T{} : stack.top();
    if (stack.empty()) return false;
    stack.pop();
    return true;
}

}  // namespace StackExtensions

namespace DictionaryExtensions {

template <class Dictionary>
typename Dictionary::mapped_type TryGet(const Dictionary& dictionary,
                                        const typename Dictionary::key_type& key) {
    auto found = dictionary.find(key);
    return found == dictionary.end() ? typename Dictionary::mapped_type{} : found->second;
}

template <class Dictionary>
void AddOrUpdate(Dictionary& dictionary, const typename Dictionary::key_type& key,
                 typename Dictionary::mapped_type value) {
    dictionary.insert_or_assign(key, std::move(value));
}

}  // namespace DictionaryExtensions
}  // namespace qvt::core::extensions
