#pragma once

#include <algorithm>
#include <array>
#include <string_view>
#include <utility>

namespace enum_names {

// What the compiler writes of values: "Kind::Static" for one with a name, "(Kind)7" for one without.
template <auto... Values>
constexpr std::string_view Spelled() {
    std::string_view text = __PRETTY_FUNCTION__;  // "... Values = {..}; ..", or "... Values = <..>]" of clang
    text.remove_prefix(text.find("Values = ") + std::string_view("Values = {").size());
    return text.substr(0, std::min(text.find('}'), text.rfind(">]")));
}

template <class E, int... Numbers>
constexpr auto Read(std::integer_sequence<int, Numbers...>) {
    std::array<std::string_view, sizeof...(Numbers)> names;
    std::string_view rest = Spelled<static_cast<E>(Numbers)...>();
    for (std::string_view& name : names) {
        std::string_view value = rest.substr(0, rest.find(", "));
        std::size_t before = value.find_last_of(":)");
        if (before == value.npos || value[before] == ':') name = value.substr(before + 1);
        rest.remove_prefix(std::min(rest.size(), value.size() + 2));
    }
    return names;
}

template <class E>
constexpr auto All() {
    constexpr auto names = Read<E>(std::make_integer_sequence<int, 128>());
    constexpr auto count = [&] {
        std::size_t last = names.size();
        while (last > 0 && names[last - 1].empty()) --last;
        return last;
    }();
    std::array<std::string_view, count> own;
    std::copy_n(names.begin(), count, own.begin());
    return own;
}

}  // namespace enum_names

// The names of an enumeration's values from 0 on, empty for those without one. Where templates write them
// in another way, that is told beside it:
//   template <> inline constexpr std::string_view EnumNames<BodyKind>[] = {"static", "kinematic", "dynamic"};
template <class E>
inline constexpr auto EnumNames = enum_names::All<E>();
