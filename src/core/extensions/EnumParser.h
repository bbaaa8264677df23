#pragma once

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/EnumNames.h"

// Enumerations by the names of their values, which `EnumNames` lists by number.
namespace EnumParser {

template <class T>
std::vector<T> GetElementsOfEnum() {
    std::vector<T> elements;
    for (std::size_t i = 0; i < std::size(EnumNames<T>); ++i)
        if (!EnumNames<T>[i].empty()) elements.push_back(static_cast<T>(i));
    return elements;
}

template <class T>
std::string_view GetEnumElementName(T element) {  // empty if it has none
    auto number = static_cast<std::size_t>(element);
    return number < std::size(EnumNames<T>) ? EnumNames<T>[number] : "";
}

template <class T>
std::vector<std::string_view> GetElementNamesOfEnum() {
    std::vector<std::string_view> names;
    for (T element : GetElementsOfEnum<T>()) names.push_back(GetEnumElementName(element));
    return names;
}

template <class T>
bool IsEnumElementDefined(std::string_view name) {
    return !name.empty() && std::ranges::find(EnumNames<T>, name) != std::end(EnumNames<T>);
}

// A name, a number, or several of them with commas between, whose bits are joined. Blanks and quotes don't
// count. Throws if there is no such value.
template <class T>
T GetEnumElementFromName(std::string_view text) {
    std::string names(text);
    std::erase_if(names, [](char c) { return c == '"' || c == ' '; });
    int value = 0;
    for (const std::string& name : Split(names, ",")) {
        if (IsEnumElementDefined<T>(name)) {
            value |= static_cast<int>(std::ranges::find(EnumNames<T>, name) - std::begin(EnumNames<T>));
        } else if (auto number = ParseInt(name)) {
            value |= *number;
        } else {
            throw std::invalid_argument("there is no value named \"" + std::string(text) + "\"");
        }
    }
    return static_cast<T>(value);
}

// Any other than the excluded one; the first and the last come half as often as the rest.
template <class T>
T GetRandomEnumElement(T excludeElement) {
    std::vector<T> elements = GetElementsOfEnum<T>();
    std::erase(elements, excludeElement);
    auto last = static_cast<float>(elements.size()) - 1;
    return elements.at(static_cast<std::size_t>(std::nearbyint(Random::Value() * last)));
}

// The values whose bits are all set in the given one.
template <class T>
std::vector<T> GetValues(T flags) {
    std::vector<T> values = GetElementsOfEnum<T>();
    std::erase_if(values, [&](T value) { return (static_cast<int>(value) & ~static_cast<int>(flags)) != 0; });
    return values;
}

}  // namespace EnumParser
