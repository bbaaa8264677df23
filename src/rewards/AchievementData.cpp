#include "rewards/AchievementData.h"

#include <algorithm>

#include "engine/base/Text.h"

void AchievementData::Increment(AchievementType type, double amount) {
    Amounts[static_cast<std::size_t>(type)] += amount;
    for (std::size_t i = _listeners.size(); i-- > 0;)
        if (i < _listeners.size() && _listeners[i]) _listeners[i]->Incremented(type);
}

void AchievementData::ClearCache() {
    Stages.fill(0);
    Amounts.fill(0);
}

void AchievementData::AddListener(Ref<IAchievementDataCallback> listener) {
    if (std::find(_listeners.begin(), _listeners.end(), listener) == _listeners.end())
        _listeners.push_back(listener);
}

void AchievementData::RemoveListener(Ref<IAchievementDataCallback> listener) {
    std::erase(_listeners, listener);
}

JsonNode AchievementService::Serialize() {
    std::vector<std::string> stages, amounts;
    for (int stage : AchievementData::Instance().Stages) stages.push_back(ToText(stage));
    for (double amount : AchievementData::Instance().Amounts) amounts.push_back(ToText(amount));
    JsonNode section = JsonNode::Object();
    section.Set("Stage", Join(stages, ","));
    section.Set("Amount", Join(amounts, ","));
    return section;
}

void AchievementService::Load(const JsonNode& section) {
    if (!section.Has("Stage") || !section.Has("Amount")) return;
    AchievementData& data = AchievementData::Instance();
    data.ClearCache();
    std::vector<std::string> stages = Split(section["Stage"].AsText(), ","),
                             amounts = Split(section["Amount"].AsText(), ",");
    for (std::size_t i = 0; i < AchievementTypeCount; ++i) {
        if (i < stages.size()) data.Stages[i] = ParseInt(stages[i]).value_or(0);
        if (i < amounts.size()) data.Amounts[i] = ParseDouble(amounts[i]).value_or(0);
    }
}
