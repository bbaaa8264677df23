#include "screens/home/Chapters.h"

#include <algorithm>

#include "data/GameSettings.h"
#include "data/Localization.h"
#include "engine/base/Text.h"

const ChapterDefinition* Chapters::Find(int chapter) {
    const auto& chapters = GameSettings::Instance().ChapterDefinitions.Chapters;
    auto found = std::ranges::find(chapters, chapter, &ChapterDefinition::LocationId);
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
    return Fill("{0}/<#676767>{1}</color>", {ToText(stars), ToText(3 * static_cast<int>(levels.size()))});
}
