#pragma once

#include <array>
#include <deque>
#include <optional>
#include <string>

#include "ui/GameScreenType.h"

// What a line of news is about.
enum class NewsListItemType { prize, mpFriends, mpLeague, promo, achievement, boost };

struct NewsListItem {
    std::string Text;  // as the player reads it
    NewsListItemType Type = NewsListItemType::prize;
    GameScreenType GotoScreen = GameScreenType::Levels;
    std::string GotoTab;
    std::string GotoSubTab;
};

// The news that wait for the player on the home screen. They are gone with the game.
class NewsListManager {
public:
    static void Push(const std::string& text, NewsListItemType type, GameScreenType gotoScreen,
                     const std::string& gotoTab, const std::string& gotoSubTab);
    // The oldest one of the last kind that has any; each is shown once. The panels of friends and of the
    // league take their own kind away first.
    static std::optional<NewsListItem> Pop(NewsListItemType toBeDisplayedIn);
    static void EmptyCategory(NewsListItemType type) { Of(type).clear(); }

private:
    static std::deque<NewsListItem>& Of(NewsListItemType type) { return list.at(static_cast<int>(type)); }

    static inline std::array<std::deque<NewsListItem>, 6> list;  // by kind
};
