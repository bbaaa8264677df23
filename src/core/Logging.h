#pragma once

#include <string_view>

// Places where a developer can hook in to follow the game; they do nothing by themselves.
namespace Logging {

inline void LogMethod(std::string_view /*tag*/) {}
template <class Accessor>
void LogFields(const Accessor&) {}
template <class Accessor>
void LogWithName(const Accessor&, std::string_view /*tag*/) {}

}  // namespace Logging
