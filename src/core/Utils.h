#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/extensions/EnumParser.h"
#include "engine/base/Color.h"
#include "engine/scene/SceneObject.h"

// The game's toolbox.
namespace Utils {

enum class LogType { DEBUG, ERROR, WARNING };

// Errors are always written, other lines only when forced, and warnings never.
void Log(std::string_view message, LogType type = LogType::DEBUG, bool force = false);
void LogError(std::string_view message);
void LogWarning(std::string_view message, bool force = false);

void Active(Ref<SceneObject> object, bool show);
void Active(Ref<Component> component, bool show);  // the object that carries it
// Of all graphics on the object and its active descendants.
void ShowChildrenGraphics(const SceneObject& uiObject, bool show);
void EnableChildrenWithGraphics(const SceneObject& uiObject, bool enable);

Color HexToColor(std::string_view hex);  // "RRGGBB"; throws if it is none
Color HexToColor(std::uint32_t hexARGB);

int ParseInt(std::string_view value, int fallback);
float ParseFloat(std::string_view value, float fallback);
std::vector<int> ParseIntArray(std::string_view value);  // "4,5"; throws at what is no number, "" is {0}

std::string EncryptString(std::string_view text);  // its SHA-256 in lower-case hexadecimal digits

using EnumParser::GetElementNamesOfEnum;
using EnumParser::GetElementsOfEnum;
using EnumParser::GetRandomEnumElement;
template <class T>
std::string_view GetEnumElementName(T item) {
    return EnumParser::GetEnumElementName(item);
}
// Only an exact name counts.
template <class T>
T GetEnumElementFromName(std::string_view name) {
    if (!EnumParser::IsEnumElementDefined<T>(name))
        throw std::invalid_argument("there is no value named \"" + std::string(name) + "\"");
    return EnumParser::GetEnumElementFromName<T>(name);
}

}  // namespace Utils
