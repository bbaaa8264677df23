#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "engine/base/JsonNode.h"

// What servers and other players send, before it touches the disk or the screen.
namespace FromOutside {

// May this name a file? Letters, digits, dots, dashes and underscores, not hidden, 128 at most.
bool IsFileName(std::string_view name);

// Cups, points and the like: not negative, and small enough to be added up.
inline constexpr int MostAmount = 1'000'000'000;
bool IsAmount(int number);

// A moment as seconds since 1970, if it lies within the game's lifetime.
std::optional<DateTime> Moment(const JsonNode& seconds);

// A player's name as it can be shown anywhere: on one line, without tags, and not without end.
std::string PlayerName(std::string_view name);

// What logs say of a reply. Its text may hold the player's keys: only developers see some of it.
std::string Excerpt(std::string_view reply);
// The same of a request that has failed, with its status. 0: nobody has answered.
std::string Failure(int status, std::string_view reply);

}  // namespace FromOutside
