#pragma once

#include <algorithm>
#include <memory>
#include <ranges>
#include <sstream>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/repositories/ICrudRepository.h"

// Operations on everything that can be walked. `Select`, `SelectIndexed`, `Flatten` and `Concat` are lazy:
// they look at their source only when they are walked, each time afresh.
namespace CollectionExtensions {

template <std::ranges::viewable_range Source, class Block>
auto Select(Source&& source, Block block) {
    return std::views::transform(std::forward<Source>(source), std::move(block));
}

// The block gets each element and its index.
template <class T, class Block>
auto SelectIndexed(const std::vector<T>& source, Block block) {
    return std::views::iota(std::size_t(0)) |
           std::views::take_while([&source](std::size_t i) { return i < source.size(); }) |
           std::views::transform(
               [&source, block](std::size_t i) { return block(source[i], static_cast<int>(i)); });
}
template <class T, class Block>
auto SelectIndexed(std::vector<T>&& source, Block block) {  // keeps a list that nobody else does
    auto list = std::make_shared<const std::vector<T>>(std::move(source));
    return SelectIndexed(*list, [list, block](const T& element, int index) { return block(element, index); });
}

template <std::ranges::viewable_range Source>
auto Flatten(Source&& source) {
    return std::views::join(std::forward<Source>(source));
}

// The list, and one more element behind it.
template <class T>
auto Concat(const std::vector<T>& source, std::type_identity_t<T> element) {
    return std::views::iota(std::size_t(0)) |
           std::views::take_while([&source](std::size_t i) { return i <= source.size(); }) |
           std::views::transform([&source, element = std::move(element)](std::size_t i) {
               return i < source.size() ? source[i] : element;
           });
}

template <std::ranges::input_range Source>
auto AsList(Source&& source) {
    std::vector<std::ranges::range_value_t<Source>> list;
    std::ranges::copy(source, std::back_inserter(list));
    return list;
}

template <std::ranges::input_range Source, class ToString>
std::string JoinToString(Source&& source, std::string_view separator, ToString toString) {
    std::string text;
    bool isFirst = true;
    for (const auto& element : source) {
        if (!std::exchange(isFirst, false)) text += separator;
        text += toString(element);
    }
    return text;
}
template <std::ranges::input_range Source>
std::string JoinToString(Source&& source, std::string_view separator) {
    return JoinToString(source, separator, [](const auto& element) {
        std::ostringstream text;
        text.imbue(std::locale::classic());
        text << element;
        return text.str();
    });
}

template <std::ranges::input_range Source, class Predicate>
int IndexOf(const Source& source, Predicate predicate) {  // -1 if there is none
    int index = 0;
    for (const auto& element : source) {
        if (predicate(element)) return index;
        ++index;
    }
    return -1;
}

template <std::ranges::input_range Source, class Test>
bool All(const Source& source, Test test) {  // the test gets each element and its index
    int index = 0;
    return std::ranges::all_of(source, [&](const auto& element) { return test(element, index++); });
}
template <std::ranges::input_range Source, class Test>
bool Any(const Source& source, Test test) {
    return std::ranges::any_of(source, test);
}
template <std::ranges::input_range Source, class Test>
bool None(const Source& source, Test test) {
    return std::ranges::none_of(source, test);
}

// Pieces of that size. What is left over is dropped, or filled up with defaults.
template <std::ranges::input_range Source>
auto Chunked(const Source& source, int size, bool includeIncomplete) {
    using T = std::ranges::range_value_t<Source>;
    std::vector<std::vector<T>> chunks;
    if (size <= 0) return chunks;
    auto length = static_cast<std::size_t>(size);
    for (const T& element : source) {
        if (chunks.empty() || chunks.back().size() == length) chunks.emplace_back().reserve(length);
        chunks.back().push_back(element);
    }
    bool isIncomplete = !chunks.empty() && chunks.back().size() < length;
    if (isIncomplete && includeIncomplete) chunks.back().resize(length);
    if (isIncomplete && !includeIncomplete) chunks.pop_back();
    return chunks;
}

template <class Dictionary>
void AddAll(Dictionary& dictionary, const Dictionary& other) {  // the other's values win
    for (const auto& [key, value] : other) dictionary.insert_or_assign(key, value);
}

// Counts on from the front again after the last element.
template <class T>
T GetAtModulo(const std::vector<T>& list, int index, T fallback = {}) {
    if (index < 0 || list.empty()) return fallback;
    return list[static_cast<std::size_t>(index) % list.size()];
}
template <class T>
std::shared_ptr<T> GetAtModulo(const qvt::core::repositories::ICrudRepository<T>& repository, int index,
                               std::shared_ptr<T> fallback = {}) {
    if (index < 0 || repository.Count() == 0) return fallback;
    return repository[index % repository.Count()];
}

}  // namespace CollectionExtensions
