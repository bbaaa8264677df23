/*
 * Holds the achievement table together with the progress made in it, and answers what can be
 * claimed or shown. Progress is two parallel lists, stages and amounts, indexed by table row and
 * not by type, so a type goes through IndexOfType first. Increment adds to an amount, tells the
 * listeners and then reports a stage that can be claimed. ListKeys stores both lists as
 * comma-separated texts and rebuilds them on reading. The table has to be loaded before
 * ClearCache, which sizes the lists.
 */
#include "data/AchievementData.h"

#include <algorithm>
#include <charconv>
#include <nlohmann/json.hpp>

#include "core/TelemetryManager.h"
#include "core/extensions/NumberExtensions.h"
#include "core/persistance/SaveLoadPipeline.h"
#include "core/serialization/CsvCollectionSerializer.h"
#include "core/serialization/JsonDataExtensions.h"
#include "data/Localization.h"
#include "data/NotificationCache.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/EnumNames.h"

using namespace qvt::core;
using serialization::universal::DocumentValue;

static constexpr const char* TableName = "achievement_records";

std::vector<AchievementStage::Reward> AchievementStage::AsIterable() const {
    std::vector<Reward> rewards;
    // The order here is the order in which callers get the rewards. With 100 coins, 2 revives and
    // nothing else, the result has two entries.
    for (Reward reward : {Reward{RewardType::Coins, CoinReward}, Reward{RewardType::Shields, ShieldReward},
                          Reward{RewardType::Revives, ReviveReward}, Reward{RewardType::Nitros, NitroReward}})
        if (reward.Amount > 0) rewards.push_back(reward);
    return rewards;
}

// --- The table ---

class ConstAchievementData::Serializer : public serialization::universal::ISerializer<ConstAchievementData> {
public:
    static constexpr const char* KeyId = "Id";
    static constexpr const char* KeyType = "Objective";
    static constexpr const char* KeyTitle = "Title";
    static constexpr const char* KeyDescription = "Description";
    static constexpr const char* PrefixRequirement = "Req";
    static constexpr const char* PrefixRewardCoins = "RewCoins";
    static constexpr const char* PrefixRewardShield = "RewShield";
    static constexpr const char* PrefixRewardNitro = "RewNitro";
    static constexpr const char* PrefixRewardRevive = "RewRevive";

    ConstAchievementData Deserialize(const DocumentValue& row) const override {
        ConstAchievementData record;
        record.ID = Number(row, KeyId).value_or(0);
        record.Type = static_cast<AchievementType>(Number(row, KeyType).value_or(0));
        // Both texts are required, and `at` throws without them; a missing number just reads as 0.
        record.Title = row.at(KeyTitle).get<std::string>();
        record.Description = row.at(KeyDescription).get<std::string>();
        for (const auto& [column, cell] : row.items()) {
            if (!column.starts_with(PrefixRequirement)) continue;
            std::optional<int> requirement = Number(row, column);
            // An unreadable cell or -1 means that the row has no such stage.
            if (!requirement || *requirement == -1) continue;
            // Counted from the stages kept so far, not taken from the name of the requirement's
            // column: the first one kept looks for RewCoins1.
            std::string number = ToText(static_cast<int>(record.Stages.size()) + 1);
            auto reward = [&](const char* prefix) { return Number(row, prefix + number).value_or(0); };
            record.Stages.push_back({*requirement, reward(PrefixRewardCoins), reward(PrefixRewardShield),
                                     reward(PrefixRewardRevive), reward(PrefixRewardNitro)});
        }
        return record;
    }

private:
    static std::optional<int> Number(const DocumentValue& row, const std::string& column) {
        auto cell = row.find(column);
        // An absent column gives no value, but a cell that isn't a text throws.
        return cell == row.end() ? std::nullopt : ParseInt(cell->get<std::string>());
    }
};

AchievementData::AchievementData()
    : _constData(std::make_shared<repositories::CrudCompositeRepository<ConstAchievementData>>()) {
    // The table comes first, as ClearCache sizes the lists by its rows.
    LoadTable();
    ClearCache();
}

void AchievementData::LoadTable() {
    persistance::SaveLoadPipeline<ConstAchievementData> pipeline;
    pipeline.Repository = _constData;
    pipeline.CollectionSerializer =
        std::make_shared<serialization::universal::CsvCollectionSerializer<ConstAchievementData>>(
            ';', std::make_shared<ConstAchievementData::Serializer>());
    pipeline.IsDataFile = true;
    pipeline.DataPath = persistance::EnginePath::Resources(TableName);
    // A failed load is logged, not passed on, so the object still comes into being. Types without
    // a row then have index -1 and count nothing.
    try {
        pipeline.Load();
    } catch (const std::exception& error) {
        Log::Error(std::string(TableName) + " can't be used: " + error.what());
    }
    for (std::size_t type = 0; type < AchievementTypeCount; ++type)
        if (IndexOfType(static_cast<AchievementType>(type)) < 0)
            Log::Error(std::string(TableName) + " has no row for " +
                       std::string(EnumNames<AchievementType>[type]));
}

int AchievementData::IndexOfType(AchievementType type) const {
    int place = static_cast<int>(type);
    // If the row at the type's own number holds it, such as type 4 in row 4, no search is needed;
    // otherwise the first match in the table is taken.
    if (place >= 0 && place < _constData->Count() && (*_constData)[place]->Type == type) return place;
    for (int i = 0; i < _constData->Count(); ++i)
        if ((*_constData)[i]->Type == type) return i;
    return -1;
}

std::shared_ptr<ConstAchievementData> AchievementData::ConstDataForType(AchievementType type) const {
    int index = IndexOfType(type);
    return index < 0 ? nullptr : (*_constData)[index];
}

// --- Counting ---

template <class T>
static T ValueAt(const std::vector<T>& values, int index) {
    // -1 marks a type without a row, as a stage or amount of 0 is a real value. Callers check for
    // negatives.
    return index < 0 || index >= static_cast<int>(values.size()) ? T(-1)
                                                                 : values[static_cast<std::size_t>(index)];
}

int AchievementData::CurrentStage(AchievementType type) const {
    return ValueAt(_achieStages, IndexOfType(type));
}
double AchievementData::CurrentAmount(AchievementType type) const {
    return ValueAt(_achieAmounts, IndexOfType(type));
}

static std::string NameOf(AchievementType type) {
    return std::string(EnumNames<AchievementType>[static_cast<std::size_t>(type)]);
}

void AchievementData::Increment(AchievementType type, double amount) {
    int index = IndexOfType(type);
    if (index < 0 || index >= static_cast<int>(_achieAmounts.size())) return;
    _achieAmounts[static_cast<std::size_t>(index)] += amount;
    TellListeners(type);
    // Asked after the listeners, so a stage that one of them has changed is the one that decides.
    if (CanClaim(type)) TelemetryManager::Event("achievement_completed", NameOf(type));
}

void AchievementData::TellListeners(AchievementType type) {
    // Runs backwards and checks the size anew because a listener may remove itself or others while
    // it is called. If the last of three removes itself and the second, i = 1 is skipped and the
    // first is still told.
    for (std::size_t i = _callbacks.size(); i-- > 0;)
        if (i < _callbacks.size() && _callbacks[i]) _callbacks[i]->Incremented(type);
}

void AchievementData::AddListener(Ref<IAchievementDataCallback> listener) {
    if (std::ranges::find(_callbacks, listener) == _callbacks.end()) _callbacks.push_back(listener);
}

void AchievementData::RemoveListener(Ref<IAchievementDataCallback> listener) {
    std::erase(_callbacks, listener);
}

// --- Claiming ---

bool AchievementData::CanClaim(AchievementType type) const {
    std::shared_ptr<ConstAchievementData> record = ConstDataForType(type);
    return record && CanClaim(*record);
}

bool AchievementData::CanClaim(const ConstAchievementData& record) const {
    int stage = CurrentStage(record.Type);
    double amount = CurrentAmount(record.Type);
    // The stage is tested before it indexes Stages, and the -1 of a type without a row fails
    // there. Reaching the requirement exactly is enough: 50 of 50 can be claimed.
    return stage >= 0 && stage <= MaxStage(record) && amount >= 0 &&
           amount >= record.Stages[static_cast<std::size_t>(stage)].Requirement;
}

std::vector<AchievementType> AchievementData::UnclaimedAchievements() const {
    std::vector<AchievementType> types;
    for (const auto& record : _constData->Items())
        if (CanClaim(*record)) types.push_back(record->Type);
    return types;
}

// --- Showing ---

std::string ConstAchievementDataExtensions::LocalizedTitle(AchievementType type) {
    return Translated("Achievement" + ToText(static_cast<int>(type)) + "Title");
}

std::string ConstAchievementDataExtensions::LocalizedSubtitle(const ConstAchievementData& record,
                                                              int nextStage) {
    if (nextStage < 0 || nextStage >= static_cast<int>(record.Stages.size()))
        return Translated("AchievementCompleted");
    return Fill(Translated("Achievement" + ToText(TypeInt(record)) + "Subtitle"),
                {NumberExtensions::PrettyString(AtIndex(record.Stages, nextStage).Requirement)});
}

AchievementStage ConstAchievementDataExtensions::AtIndex(const std::vector<AchievementStage>& stages,
                                                         int index) {
    // Outside the list a default stage stands in, which GetView relies on once the last stage is
    // passed.
    return index < 0 || index >= static_cast<int>(stages.size()) ? AchievementStage()
                                                                 : stages[static_cast<std::size_t>(index)];
}

AchievementViewData AchievementData::GetView(int index) const {
    if (index < 0 || index >= _constData->Count()) return {};
    const ConstAchievementData& record = *(*_constData)[index];
    int last = MaxStage(record), stage = CurrentStage(record.Type);
    double amount = CurrentAmount(record.Type);
    if (last < 0 || stage < 0 || amount < 0) return {};
    AchievementStage target = ConstAchievementDataExtensions::AtIndex(record.Stages, stage);
    // Building a view also tells NotificationCache the stage, so a call to this method isn't free
    // of effects.
    NotificationCache::SetAchievementStage(record.Type, stage);
    return {record.Type,
            ConstAchievementDataExtensions::LocalizedTitle(record.Type),
            ConstAchievementDataExtensions::LocalizedSubtitle(record, stage),
            amount,
            target.Requirement,
            stage,
            stage > last ? nullptr : std::make_shared<const AchievementStage>(target),
            last};
}

// --- The save file ---

// At most 15 digits: more would only be the error of the sums.
static std::string AmountText(double amount) {
    // Enough for 15 digits with sign, point and exponent. to_chars adds no end mark, so the text
    // is built from the two pointers; 0.1 + 0.2 comes out as 0.3.
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, amount, std::chars_format::general, 15).ptr};
}

// A damaged entry counts as 0, and the others keep their places.
template <class T>
static void ReadList(const std::string& text, std::vector<T>& values,
                     std::optional<T> (*parse)(std::string_view)) {
    std::vector<std::string> entries = Split(text, ",");
    for (std::size_t i = 0; i < entries.size(); ++i) {
        T value = parse(entries[i]).value_or(0);
        // A text with more entries than the list makes it longer; with fewer, the rest stay 0 from
        // ClearCache.
        if (i >= values.size()) values.push_back(0);
        // Negative numbers and NaN count as 0, so "3,x,-2" reads as 3, 0, 0.
        values[i] = value > 0 ? value : 0;
    }
}

void AchievementData::ListKeys(RecordKeys& keys) {
    std::vector<std::string> stageTexts, amountTexts;
    for (int stage : _achieStages) stageTexts.push_back(ToText(stage));
    for (double amount : _achieAmounts) amountTexts.push_back(AmountText(amount));
    std::string stages = Join(stageTexts, ","), amounts = Join(amountTexts, ",");
    keys(KeyStage, stages);
    keys(KeyAmount, amounts);
    if (!keys.IsReading()) return;
    // Clearing comes first so that nothing of an earlier state is left when the record lacks the
    // keys or holds fewer entries.
    ClearCache();
    if (!keys.Has(KeyStage) || !keys.Has(KeyAmount)) return;  // one is worth nothing without the other
    ReadList(stages, _achieStages, ParseInt);
    ReadList(amounts, _achieAmounts, ParseDouble);
}

void AchievementData::ClearCache() {
    // The larger of both counts, so that each row has its place even if a type is listed twice,
    // and the lists aren't empty without a table.
    std::size_t count = std::max(AchievementTypeCount, static_cast<std::size_t>(_constData->Count()));
    _achieStages.assign(count, 0);
    _achieAmounts.assign(count, 0);
}

int AchievementService::GetOpenAt() {
    // The index is copied before ClearOpenAt, so that the reset can't change what is returned.
    int index = _openAchievementsAt;
    ClearOpenAt();
    return index;
}
