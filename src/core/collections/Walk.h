#pragma once

#include <ranges>

namespace qvt::core::collections {

// Goes through a store by position and asks for its length at every step, so what is added meanwhile is
// reached, too.
template <class Store>
auto Walk(const Store& store) {
    return std::views::iota(0) |
           std::views::take_while([&store](int index) { return index < store.Count(); }) |
           std::views::transform([&store](int index) -> decltype(auto) { return store[index]; });
}

}  // namespace qvt::core::collections
