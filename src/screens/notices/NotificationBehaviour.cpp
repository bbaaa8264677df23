/*
 * Shows achievement notices one at a time and holds them back while a race screen is current.
 * Progress goes through ShowIfCanClaim, which shows a notice at once or, in a race, just remembers
 * that one is due; ShowStoredPopups later makes up for it. The view reports taps, elapsed time and
 * the end of its leaving, and that end starts the search for the next notice. _achievementData is
 * what the view was last given, and its ShowNotification tells whether a notice is up.
 */
#include <optional>

#include "data/AchievementData.h"
#include "data/Localization.h"
#include "data/NotificationCache.h"
#include "engine/scene/Fields.h"
#include "screens/notices/FreeRoom.h"
#include "screens/notices/NotificationPopupView.h"
#include "ui/UIManager.h"

// Announces each goal of an achievement once. During a race there are no notices: they wait for its result.
class NotificationBehaviour : public Component,
                              public IAchievementDataCallback,
                              public IUIManager,
                              public INotificationPopupView {
public:
    void Describe(Fields& fields) override { fields("_achievement", _achievement); }

    void OnEnable() override {
        AchievementData& achievements = AchievementData::Instance();
        achievements.CheckForStoredNotifications = {this, &NotificationBehaviour::ShowStoredPopups};
        achievements.AddListener(this);
        UIManager::AddListener(this);
        _achievement->Callback = this;
        HideView();
    }
    // Takes back all four registrations of OnEnable, so that nobody calls a component that is
    // disabled.
    void OnDisable() override {
        AchievementData& achievements = AchievementData::Instance();
        achievements.CheckForStoredNotifications = {};
        achievements.RemoveListener(this);
        UIManager::RemoveListener(this);
        _achievement->Callback = {};
    }

    void Incremented(AchievementType type) override { ShowIfCanClaim(type); }

    void Changed(GameScreenType) override {
        if (!_achievementData.ShowNotification) return;
        // Another screen has other things along its upper edge, so a notice that stays up needs a
        // new place.
        if (!IsRacing()) return FindRoom();
        // Copied before HideView clears ShowNotification: the copy still says "show" and can later
        // be given to Show as it is.
        _interrupted = _achievementData;
        HideView();
    }

    void EventPressed(PopupNotificationType type) override {
        if (type == PopupNotificationType::None || IsRacing()) return;
        HideView();
        // HideView changes flags only, so the row of the notice can still be read here.
        AchievementService::SetOpenAt(_achievementData.AchieIndex);
        // Open already, it begins anew at that row.
        if (UIManager::IsScreenActive(GameScreenType::Achievements))
            UIManager::ToggleScreen(GameScreenType::Achievements, false);
        UIManager::ToggleScreen(GameScreenType::Achievements);
        if (Ref<SceneObject> achievements = UIManager::GetScreen(GameScreenType::Achievements))
            achievements->MoveToLast();  // over popups, too: it is what he asked for
    }
    void EventHide(PopupNotificationType type) override {
        if (type == PopupNotificationType::None) return;
        // Disabled stays false, so the object remains active and can play its leaving.
        // EventHideDone switches it off afterwards.
        _achievementData.ShowNotification = false;
        _achievement->Render(_achievementData);
    }
    void EventHideDone(PopupNotificationType type) override {
        // This has to come before the search, or it would take away the notice that the search has
        // just put up.
        if (type == PopupNotificationType::Achievement) HideView();
        CheckForAdditionalPopups();
    }

private:
    void FindRoom() const {
        constexpr float TopBar = 70;  // what begins lower is hardly covered
        StandInFreeRoom(*_achievement->Get<RectTransform>(), TopBar);
    }

    void Show(AchievementNotificationData notice) {
        _achievementData = std::move(notice);
        _achievement->Render(_achievementData);
        FindRoom();
    }

    void HideView() {
        _achievementData.ShowNotification = false;
        _achievementData.Disabled = true;
        _achievement->Render(_achievementData);
    }

    bool ShowIfCanClaim(AchievementType type) {
        const AchievementData& achievements = AchievementData::Instance();
        if (!achievements.CanClaim(type)) return false;
        // CurrentStage counts from 0 and the notice from 1: a current stage of 0 is announced as
        // stage 1, with one star.
        int stage = achievements.CurrentStage(type) + 1;
        if (!NotificationCache::ShouldNotifyAboutStage(type, stage)) return false;
        if (IsRacing() || _achievementData.ShowNotification) {  // one after the other
            // A flag is needed for races only. When another notice is in the way, EventHideDone
            // looks through the unclaimed achievements anyway. Both cases return before the cache
            // is touched, so the stage isn't put down as announced.
            _storedNotification = _storedNotification || IsRacing();
            return false;
        }
        // The first value is ShowNotification, the last of the inner braces is Disabled.
        Show({{true, ConstAchievementDataExtensions::LocalizedTitle(type), Translated("AchievementMastered"),
               PopupNotificationType::Achievement, false},
              stage,
              achievements.IndexOfType(type)});
        NotificationCache::SetAchievementStage(type, stage - 1);
        NotificationCache::BumpAchievementStage(type);
        return true;
    }

    static bool IsRacing() {
        GameScreenType screen = UIManager::currentScreenType;
        return screen == GameScreenType::Game || screen == GameScreenType::MultiplayerGame ||
               screen == GameScreenType::RankGame;
    }

    void CheckForAdditionalPopups() {
        // Stops at the first one shown; the others get their turn when that notice has gone.
        for (AchievementType type : AchievementData::Instance().UnclaimedAchievements())
            if (ShowIfCanClaim(type)) return;
    }

    void ShowStoredPopups() {
        // This one goes past ShowIfCanClaim, because its stage was put down in the cache when it
        // was first shown. _storedNotification is left as it is for a later call.
        if (_interrupted) return Show(*std::exchange(_interrupted, {}));  // the others follow it
        if (std::exchange(_storedNotification, false)) CheckForAdditionalPopups();
    }

    Ref<AchievementNotificationView> _achievement;
    AchievementNotificationData _achievementData;
    std::optional<AchievementNotificationData> _interrupted;  // by the start of a race
    bool _storedNotification = false;
};

template struct Registered<NotificationBehaviour>;
