#pragma once

#include <nlohmann/json.hpp>
#include <string>

using Recipe = nlohmann::ordered_json;

// Writes a table under its path in the packed resources.
void WriteTable(const std::string& path, const std::string& text);

void MakeBikeTables(const Recipe& recipe);
// `hasResource` tells whether a location has a template or picture of its own.
void MakeLocationTables(const Recipe& recipe, bool (*hasResource)(const std::string& path));
