/*
 * Holds waiting news in one queue per kind, first in first out; boosts and news of friends are
 * capped, and further ones are dropped without a word.
 */
#include "ui/NewsListManager.h"

void NewsListManager::Push(const std::string& text, NewsListItemType type, GameScreenType gotoScreen,
                           const std::string& gotoTab, const std::string& gotoSubTab) {
    std::size_t count = Of(type).size();
    if (type == NewsListItemType::boost && count >= 1) return;
    if (type == NewsListItemType::mpFriends && count >= 3) return;
    Of(type).push_back({text, type, gotoScreen, gotoTab, gotoSubTab});
}

std::optional<NewsListItem> NewsListManager::Pop(NewsListItemType toBeDisplayedIn) {
    if (toBeDisplayedIn == NewsListItemType::mpLeague || toBeDisplayedIn == NewsListItemType::mpFriends)
        EmptyCategory(toBeDisplayedIn);
    // Walks the enum's order backwards: a waiting boost goes first, then an achievement, and
    // prizes come last.
    for (auto items = list.rbegin(); items != list.rend(); ++items) {
        if (items->empty()) continue;
        NewsListItem first = std::move(items->front());
        items->pop_front();
        return first;
    }
    return {};
}
