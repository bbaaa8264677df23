#pragma once

#include <string>
#include <utility>
#include <variant>
#include <vector>

using PropertyValue = std::variant<int, long long, float, double, bool, std::string>;

// What describes an event or a player, in the order in which it is reported.
class PropertySet : public std::vector<std::pair<std::string, PropertyValue>> {
public:
    using vector::vector;

    // Adds what the other one has; of two values for one key the other's holds.
    void Merge(const PropertySet& other) {
        for (const auto& property : other) Set(property.first, property.second);
    }
    void Set(const std::string& key, PropertyValue value) {
        for (auto& property : *this)
            if (property.first == key) {
                property.second = std::move(value);
                return;
            }
        emplace_back(key, std::move(value));
    }
    const PropertyValue* Find(const std::string& key) const {
        for (const auto& property : *this)
            if (property.first == key) return &property.second;
        return nullptr;
    }
};
