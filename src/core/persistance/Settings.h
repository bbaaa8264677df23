#pragma once

#include <string>

#include "engine/scene/Fields.h"

namespace qvt::core::persistance {

// Reads a packed JSON record into the fields of its members' names. Every mistake is logged with file and
// member. False if there was one, or if there is no such file.
bool ReadSettings(const std::string& path, const Fields& fields);

// The same from a text; `name` stands in the log.
bool ParseSettings(const std::string& name, std::string_view text, const Fields& fields);

// For whatever lists its fields in a `Describe`, as components do.
template <class T>
bool LoadSettings(const std::string& path, T& settings) {
    Fields fields;
    settings.Describe(fields);
    return ReadSettings(path, fields);
}

}  // namespace qvt::core::persistance
