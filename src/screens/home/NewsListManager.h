#pragma once

#include <string>

#include "ui/GameScreenType.h"

// What a line of news is about.
enum class NewsListItemType { prize, mpFriends, mpLeague, promo, achievement, boost };

// The news that wait for the player on the home screen.
class NewsListManager {
public:
    static void Push(const std::string& /*text*/, NewsListItemType, GameScreenType /*gotoScreen*/,
                     const std::string& /*gotoTab*/, const std::string& /*gotoSubTab*/) {}
    static void EmptyCategory(NewsListItemType) {}
};
