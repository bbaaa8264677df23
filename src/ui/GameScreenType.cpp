/*
 * Turns screen types into names and back; a name is looked up first, and an undefined one gives
 * None.
 */
#include "ui/GameScreenType.h"

#include "core/extensions/EnumParser.h"

std::string_view NameOf(GameScreenType type) { return EnumParser::GetEnumElementName(type); }

GameScreenType ScreenNamed(std::string_view name) {
    return EnumParser::IsEnumElementDefined<GameScreenType>(name)
               ? EnumParser::GetEnumElementFromName<GameScreenType>(name)
               : GameScreenType::None;
}
