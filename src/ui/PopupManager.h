/*
 * Declares popups that are held back until the screen they belong to is there, and the queues they
 * wait in. IPopup is what the queues hold, and Popup is a plain implementation made of values.
 * PopupManager keeps a queue for each screen type, calls Load as it is constructed, and hands a
 * popup out through PopFirst.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/serialization/RecordKeys.h"
#include "ui/GameScreenType.h"

// The numbers are set by hand and have gaps. An entry written without one takes the number before
// it plus one: put right after PopupSpinningWheel it would become 17, the same as
// PopupUnlockBonusLevels.
enum class PopupType {
    None = 0,
    PopupBikeUnlocked = 1,
    PopupDownloadLatestVersion = 3,
    PopupFastestBike = 4,
    PopupFreeCoins = 5,
    PopupGenericError = 6,
    PopupInviteFriends = 7,
    PopupLevelUp = 8,
    PopupLoading = 9,
    PopupLongLevel = 10,
    PopupPreGameLoading = 11,
    PopupRateUs = 13,
    PopupShop = 15,
    PopupSpinningWheel = 16,
    PopupUnlockBonusLevels = 17,
    PopupUnlockLevels = 18,
    PopupMultiplayerAllWins = 19,
    PopupMultiplayerLevelUp = 20,
    PopupNameInput = 21,
    PopupEndgame = 22,
    PopupOutOfEnergy = 23,
    PopupChestClaim = 24,
    PopupSubscriptionRewards = 26,
    PopupDailyCheckIn = 27,
    Mission = 28,
};

// A higher number matters more. The lowest is 1, so a zeroed value is none of these.
enum class PopupPriority { NONE = 1, MEDIUM = 2, IMPORTANT = 3 };

// A popup that waits for its screen.
class IPopup {
public:
    virtual ~IPopup() = default;
    virtual void Init() = 0;
    virtual std::string GetPrefab() const = 0;
    virtual PopupType GetPopupType() const = 0;
    virtual GameScreenType GetPopupScreenType() const = 0;  // what it opens
    virtual GameScreenType GetScreenType() const = 0;       // where it waits
    virtual PopupPriority GetPriority() const = 0;
    virtual std::string GetParam() const = 0;
    virtual void DestroySelf() = 0;
    virtual void ListKeys(RecordKeys& keys) = 0;  // what is kept until then
};

class Popup : public IPopup {
public:
    std::string Prefab;
    PopupType Type = PopupType::None;
    GameScreenType ScreenType = GameScreenType::Game;
    PopupPriority priority = PopupPriority::NONE;
    std::string Param;

    static std::shared_ptr<Popup> AtHome(PopupType type, PopupPriority priority);

    void Init() override {}
    std::string GetPrefab() const override { return Prefab; }
    PopupType GetPopupType() const override { return Type; }
    // Unlike the other getters here, it has no field to return.
    GameScreenType GetPopupScreenType() const override;
    GameScreenType GetScreenType() const override { return ScreenType; }
    PopupPriority GetPriority() const override { return priority; }
    std::string GetParam() const override { return Param; }
    void DestroySelf() override {}
    void ListKeys(RecordKeys& keys) override;
};

// The popups that wait, the most important of each screen first.
class PopupManager {
public:
    PopupManager() { Load(); }

    void AddPopToDict(std::shared_ptr<IPopup> popUp, bool shouldSave);
    // The popup comes back through iPop, so look at the result before using it.
    bool PopFirst(GameScreenType type, std::shared_ptr<IPopup>& iPop, bool shouldSave);
    bool IsPopupAlreadyInTheList(GameScreenType typeOfScreenToShowAt, PopupType popupType) const;
    void RemovePopupFromList(GameScreenType typeOfScreenToShowAt, PopupType popupType);
    void Save() const;
    void Load();
    void ClearCache();

private:
    using Queue = std::vector<std::shared_ptr<IPopup>>;
    Queue* Find(GameScreenType type);

    // Adding a screen may move the queues in memory, so a pointer from Find mustn't be kept across
    // it.
    std::vector<std::pair<GameScreenType, Queue>> _popups;  // screens in the order of their first popup
};
