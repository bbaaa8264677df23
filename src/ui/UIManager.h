#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/Action.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "ui/GameScreenType.h"
#include "ui/IUIManager.h"

class BikeRecord;
class CanvasOneAtATimeBehaviour;
class GiftBoxUsageRecord;
class IPopup;
enum class PopupType;
enum class RewardType;

// Shows and hides the screens by their type, and knows which one the player is on.
class UIManager {
public:
    static void Init();
    static void Reinit();

    // Makes a screen the current one. `Last` goes back to the one before.
    static void SwitchScreen(GameScreenType screenType);
    // Shows (true), hides (false) or flips (no value) a screen; the current one stays the current one.
    static void ToggleScreen(GameScreenType screenType, std::optional<bool> forceToggle = {},
                             Action<> onComplete = {});
    static void SwitchScreenTab(GameScreenType screenType, const std::string& tabName,
                                const std::string& subTabName);

    static void AddPopup(std::shared_ptr<IPopup> popup, bool shouldSave);
    static void ShowNextPopup();
    static bool CheckIfPopupInTheList(GameScreenType typeOfScreenToShowAt, PopupType popupType);
    static void ClearPopups(GameScreenType typeOfScreenToShowAt, PopupType popupType);
    static void SavePopups();
    static void ClearPopupCache();

    static bool IsScreenActive(GameScreenType screenType);
    static Ref<SceneObject> TopScreen();
    static bool IsTopScreen(const SceneObject& object);      // is the screen that holds it the topmost one?
    static Ref<SceneObject> GetScreen(GameScreenType type);  // none unless it is shown
    static Ref<SceneObject> GetCurrentScreen();
    static std::string CurrentScreen();

    static void ForcePreloadLevelScreens(bool singlePlayer);
    static void ForcePreloadLevelScreens(int raceType);
    static void CollectGarbage();

    static void ShowClaimPopup(RewardType rewardType, int rewardCount,
                               std::shared_ptr<GiftBoxUsageRecord> usageRecord, Action<> onClaimed);
    // Puts it on display. The player's own choice stays as it is.
    static void ShowGarageWithSelectedBike(const std::shared_ptr<BikeRecord>& bike, bool blastIt);

    // Leagues have no pictures: none, always.
    static Ref<Sprite> GetLevelBadgeSprite(int /*level*/, bool /*grey*/) { return {}; }
    static Ref<Sprite> GetLevelNumberSprite(int /*level*/, bool /*grey*/) { return {}; }

    static void AddListener(Ref<IUIManager> listener);
    static void RemoveListener(Ref<IUIManager> listener);

    static inline GameScreenType currentScreenType = GameScreenType::Game;
    static inline Signal<GameScreenType> Leaving;  // with the next screen, while this one still stands
};
