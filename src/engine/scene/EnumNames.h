#pragma once

#include <string_view>

// The names of an enumeration's values from 0 on, for those that stand in templates:
//   template <> inline constexpr std::string_view EnumNames<BodyKind>[] = {"static", "kinematic", "dynamic"};
template <class E>
inline constexpr std::string_view EnumNames[] = {""};
