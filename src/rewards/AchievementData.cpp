/*
 * Adds up progress, tells the listeners of it and ties both arrays to the save file.
 */
#include "rewards/AchievementData.h"

#include <algorithm>

void AchievementData::Increment(AchievementType type, double amount) {
    Amounts[static_cast<std::size_t>(type)] += amount;
    // The bound is checked again at each turn because a listener may remove others besides itself,
    // leaving the list shorter than i.
    for (std::size_t i = _listeners.size(); i-- > 0;)
        if (i < _listeners.size() && _listeners[i]) _listeners[i]->Incremented(type);
}

void AchievementData::ClearCache() {
    Stages.fill(0);
    Amounts.fill(0);
}

void AchievementData::AddListener(Ref<IAchievementDataCallback> listener) {
    // Adding twice has no effect, so nobody is told twice.
    if (std::find(_listeners.begin(), _listeners.end(), listener) == _listeners.end())
        _listeners.push_back(listener);
}

void AchievementData::RemoveListener(Ref<IAchievementDataCallback> listener) {
    std::erase(_listeners, listener);
}

void AchievementService::ListKeys(RecordKeys& keys) {
    AchievementData& data = AchievementData::Instance();
    keys.Numbers("Stage", data.Stages);
    keys.Numbers("Amount", data.Amounts);
    // One is worth nothing without the other.
    if (!keys.Has("Stage") || !keys.Has("Amount")) data.ClearCache();
}
