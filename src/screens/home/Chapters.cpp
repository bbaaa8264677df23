/*
 * Looks up and words what the chapter screens have in common, and finds the level that a key press
 * should lead to. It keeps no state: descriptions come from the game settings, levels and their
 * stars from the lineup.
 */
#include "screens/home/Chapters.h"

#include <algorithm>

#include "data/GameSettings.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "ui/BackKey.h"

const ChapterDefinition* Chapters::Find(int chapter) {
    const auto& chapters = GameSettings::Instance().ChapterDefinitions.Chapters;
    auto found = std::ranges::find(chapters, chapter, &ChapterDefinition::LocationId);
    // Points into the settings' own list, so the caller doesn't own it and must allow for null.
    return found == chapters.end() ? nullptr : &*found;
}

std::string Chapters::Title(const ChapterDefinition& chapter, const std::string& between,
                            const std::string& after) {
    return Fill(Translated("ChapterTitle"), {ToText(chapter.LocationId)}) + between +
           Translated(chapter.Name) + after;
}

std::string Chapters::Stars(const LevelData::Records& levels) {
    int stars = 0;
    for (const auto& level : levels) stars += level->LevelCollected.BestStars;
    // A level is worth up to 3 stars, so 8 levels make 24.
    return Fill("{0}/<#676767>{1}</color>", {ToText(stars), ToText(3 * static_cast<int>(levels.size()))});
}

// Once all are won, the last one that was ridden.
static std::shared_ptr<LevelRecord> NextLevel() {
    const LevelData& levels = LevelLineupManager::data();
    for (int i = 0; i < levels.RegularLevelCount; ++i) {
        auto level = levels.GetLevelFromList(i);
        // No stars means not yet won. Locked levels are passed over, so the first open one without
        // stars is taken.
        if (level && !level->IsLocked() && level->LevelCollected.BestStars == 0) return level;
    }
    return levels.GetLevelFromButtonID(levels.LastSelectedButtonID());
}

std::shared_ptr<LevelRecord> Chapters::LevelByKey(const SceneObject& object) {
    bool isPressed = Input::WasPressed(Key::Enter) || Input::WasPressed(Key::Space);
    // A screen that is covered by another doesn't react to the keys. Null means that no key was
    // pressed or that no level was found.
    return isPressed && BackKey::IsOnTop(object) ? NextLevel() : nullptr;
}
