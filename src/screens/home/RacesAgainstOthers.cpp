/*
 * Selects a level and then switches to the screen that leads to its race. Both functions look for
 * the level first, so when there is none they log an error and return false with selection and
 * screen unchanged.
 */
#include "screens/home/RacesAgainstOthers.h"

#include "core/Utils.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "online/MultiplayerManager.h"
#include "screens/RaceHud.h"
#include "ui/UIManager.h"

bool RacesAgainstOthers::GoToMultiplayer() {
    std::shared_ptr<LevelRecord> level;
    if (!LevelLineupManager::data().GetRandomMPLevel(level)) {
        Utils::LogError("there is no track for races against others");
        return false;
    }
    MultiplayerManager::RandomLevelSelection();
    LevelLineupManager::data().SetSelectedRecord(level);
    CupDisplayBehaviour::ScheduleAnimationFromCups(MultiplayerManager::Cups());
    CupDisplayBehaviour::ScheduleAnimationFromWeekCups(MultiplayerManager::WeekCups());
    UIManager::SwitchScreen(GameScreenType::Garage);
    // A name equal to the translated placeholder counts as no name. The input is opened after the
    // switch to the garage, so the player gets there whether or not he enters one.
    if (MultiplayerManager::PlayerName() == Translated("UI:Name"))  // he hasn't got one yet
        UIManager::ToggleScreen(GameScreenType::PopupNameInput, true);
    return true;
}

bool RacesAgainstOthers::GoToRanked() {
    auto level = LevelLineupManager::data().GetRankLevelByName("1001_RP");
    if (!level) {
        Utils::LogError("there is no track for ranked races");
        return false;
    }
    LevelLineupManager::data().SetSelectedRecord(level);
    UIManager::SwitchScreen(GameScreenType::RankReward);
    return true;
}
