#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace qvt::core::persistance {

// Where something is stored: in the packed resources, or in the player's folder.
struct EnginePath {
    enum class ResourceType { None, Resources, PersistantDataPath };

    ResourceType Type = ResourceType::None;
    std::string Path;

    static EnginePath Resources(std::string path) { return {ResourceType::Resources, std::move(path)}; }
    static EnginePath PersistantDataPath(std::string_view path);
    static EnginePath Empty() { return {}; }

    bool IsEmpty() const { return Type == ResourceType::None; }
    std::optional<std::string> Read() const;    // nothing if there is no such thing
    void Write(const std::string& text) const;  // throws if it can't
};

}  // namespace qvt::core::persistance
