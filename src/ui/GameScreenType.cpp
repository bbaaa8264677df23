#include "ui/GameScreenType.h"

#include <algorithm>

#include "core/extensions/EnumParser.h"

std::string_view NameOf(GameScreenType type) { return EnumParser::GetEnumElementName(type); }

GameScreenType ScreenNamed(std::string_view name) {
    return EnumParser::IsEnumElementDefined<GameScreenType>(name)
               ? EnumParser::GetEnumElementFromName<GameScreenType>(name)
               : GameScreenType::None;
}

const std::vector<GameScreenType>& AllScreenTypes() {
    static const std::vector<GameScreenType> all = EnumParser::GetElementsOfEnum<GameScreenType>();
    return all;
}
