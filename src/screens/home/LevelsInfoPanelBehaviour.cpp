/*
 * Compares the player's stars and title with what the card shows in each frame, and writes a text
 * only when its value has changed.
 */
#include "screens/home/LevelsInfoPanelBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/base/Text.h"

template struct Registered<LevelsInfoPanelBehaviour>;
template struct Registered<MenuLeaguePanelBehaviour>;

void LevelsInfoPanelBehaviour::OnCreate() {
    titleText = Object().Find("TitleText")->Get<Label>();
    starProgressText = Object().Find("ProgressText")->Get<Label>();
}

void LevelsInfoPanelBehaviour::OnFrame() {
    using EngineUiExtensions::TrySetText;
    // The exchange stores the new count and returns the old one. Each level gives up to 3 stars,
    // so 20 levels show as "/60".
    if (std::exchange(stars, DataManager::Stars()) != DataManager::Stars())
        TrySetText(starProgressText,
                   ToText(stars) + "/" + ToText(3 * LevelLineupManager::data().GetLevelCount()));
    PlayerXPLevelRecord level;
    DataManager::PlayerXPLevels.TryGetValue(DataManager::PlayerXPLevel, level);
    if (std::exchange(title, level.Title) != level.Title) TrySetText(titleText, "'" + title + "'");
}
