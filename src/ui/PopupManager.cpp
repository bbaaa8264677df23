/*
 * Keeps a queue of waiting popups for each screen, highest priority in front, and copies them to a
 * file so that they outlast the game. Adding and taking rewrite that file when the caller asks for
 * it. Save flattens the queues into one list of records, and Load sends each record through
 * AddPopToDict again, which restores both screen and order. One ListKeys call serves writing and
 * reading alike, so the two can't drift apart.
 */
#include "ui/PopupManager.h"

#include <algorithm>

#include "data/DataManager.h"
#include "data/RecordFile.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"

static std::string CacheFile() { return DataManager::PopupCacheFilePath() + "Popups.qelo"; }

// --- One popup ---

GameScreenType Popup::GetPopupScreenType() const {
    using Screen = GameScreenType;
    static constexpr std::pair<PopupType, Screen> screens[] = {
        {PopupType::PopupBikeUnlocked, Screen::PopupBikeUnlocked},
        {PopupType::PopupDownloadLatestVersion, Screen::PopupDownloadLatestVersion},
        {PopupType::PopupFastestBike, Screen::PopupFastestBike},
        {PopupType::PopupFreeCoins, Screen::PopupFreeCoins},
        {PopupType::PopupGenericError, Screen::PopupGenericError},
        {PopupType::PopupInviteFriends, Screen::PopupInviteFriends},
        {PopupType::PopupLevelUp, Screen::PopupLevelUp},
        {PopupType::PopupLoading, Screen::PopupLoading},
        {PopupType::PopupLongLevel, Screen::PopupLongLevel},
        {PopupType::PopupPreGameLoading, Screen::PopupPreGameLoading},
        {PopupType::PopupRateUs, Screen::PopupRateUs},
        {PopupType::PopupShop, Screen::PopupShop},
        {PopupType::PopupSpinningWheel, Screen::PopupSpinningWheel},
        {PopupType::PopupUnlockBonusLevels, Screen::PopupUnlockBonusLevels},
        {PopupType::PopupUnlockLevels, Screen::PopupUnlockLevels},
        {PopupType::PopupMultiplayerAllWins, Screen::PopupMultiplayerAllWins},
        {PopupType::PopupMultiplayerLevelUp, Screen::PopupMultiplayerLevelUp},
        {PopupType::PopupNameInput, Screen::PopupNameInput},
        {PopupType::PopupEndgame, Screen::PopupEndgame},
        {PopupType::PopupOutOfEnergy, Screen::PopupOutOfEnergy},
        {PopupType::PopupChestClaim, Screen::PopupChestClaim},
        {PopupType::PopupSubscriptionRewards, Screen::PopupSubscriptionRewards},
        {PopupType::PopupDailyCheckIn, Screen::PopupDailyCheckIn},
    };
    for (auto [type, screen] : screens)
        if (type == Type) return screen;
    // Types outside the table end here, and AtHome then names its prefab after Levels, too.
    return Screen::Levels;
}

std::shared_ptr<Popup> Popup::AtHome(PopupType type, PopupPriority priority) {
    auto popup = std::make_shared<Popup>();
    popup->Type = type;
    // Needs Type to be set already, since the screen is looked up by it.
    popup->Prefab = NameOf(popup->GetPopupScreenType());
    popup->ScreenType = GameScreenType::Levels;
    popup->priority = priority;
    return popup;
}

void Popup::ListKeys(RecordKeys& keys) {
    // The names are those in the file: after a renaming, what an earlier run saved is no longer
    // found under them.
    keys("Prefab", Prefab);
    keys("Type", Type);
    keys("ScreenType", ScreenType);
    keys("Priority", priority);
    keys("Param", Param);
}

// --- The queue ---

PopupManager::Queue* PopupManager::Find(GameScreenType type) {
    auto found = std::ranges::find(_popups, type, &std::pair<GameScreenType, Queue>::first);
    return found == _popups.end() ? nullptr : &found->second;
}

void PopupManager::AddPopToDict(std::shared_ptr<IPopup> popUp, bool shouldSave) {
    Queue* queue = Find(popUp->GetScreenType());
    if (!queue) queue = &_popups.emplace_back(popUp->GetScreenType(), Queue()).second;
    // Goes before the first popup of lower priority, so equal ones keep the order of arrival: into
    // 3, 2, 2, 1 a new 2 goes just before the 1.
    auto place = std::ranges::find_if(
        *queue, [&](const auto& waiting) { return waiting->GetPriority() < popUp->GetPriority(); });
    queue->insert(place, std::move(popUp));
    if (shouldSave) Save();
}

bool PopupManager::PopFirst(GameScreenType type, std::shared_ptr<IPopup>& iPop, bool shouldSave) {
    // Set before any test, so the caller holds a blank popup instead of null when nothing waits;
    // the result tells the two apart.
    iPop = std::make_shared<Popup>();
    Queue* queue = Find(type);
    if (!queue || queue->empty()) return false;
    iPop = queue->front();
    queue->erase(queue->begin());
    // After the removal, or the next start would bring the same popup back.
    if (shouldSave) Save();
    return true;
}

bool PopupManager::IsPopupAlreadyInTheList(GameScreenType typeOfScreenToShowAt, PopupType popupType) const {
    return std::ranges::any_of(_popups, [&](const auto& queue) {
        return queue.first == typeOfScreenToShowAt &&
               std::ranges::find(queue.second, popupType, &IPopup::GetPopupType) != queue.second.end();
    });
}

void PopupManager::RemovePopupFromList(GameScreenType typeOfScreenToShowAt, PopupType popupType) {
    if (Queue* queue = Find(typeOfScreenToShowAt))
        std::erase_if(*queue, [&](const auto& popup) { return popup->GetPopupType() == popupType; });
}

// --- Its file ---

void PopupManager::Save() const {
    JsonNode list = JsonNode::List();
    for (const auto& [screen, queue] : _popups)
        for (const auto& popup : queue) {
            JsonNode record;
            RecordKeys keys = RecordKeys::Writing(record);
            popup->ListKeys(keys);
            list.Add(std::move(record));
        }
    JsonNode node = JsonNode::Object();
    // With nothing waiting the file is still written, only without this key, which drops what it
    // held before.
    if (list.Count() > 0) node.Set("popup", std::move(list));
    RecordFile::Write(CacheFile(), node);
}

void PopupManager::Load() {
    try {
        JsonNode file = RecordFile::Read(CacheFile());
        const JsonNode& list = file["popup"];
        for (int i = 0; i < list.Count(); ++i) {
            auto popup = std::make_shared<Popup>();
            RecordKeys keys = RecordKeys::Reading(list[i]);
            popup->ListKeys(keys);
            // Saving here would rewrite the file after each record with just those read so far.
            AddPopToDict(popup, false);
        }
    } catch (const std::exception& error) {
        // Popups read before the bad record stay in their queues.
        Log::Error("the kept popups can't be used: " + std::string(error.what()));
    }
}

// The queues in memory stay as they are.
void PopupManager::ClearCache() { Files::DeleteFolder(DataManager::PopupCacheFilePath()); }
