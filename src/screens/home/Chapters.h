#pragma once

#include <string>

#include "data/LevelData.h"

struct ChapterDefinition;
class SceneObject;

// What several screens tell of a chapter.
namespace Chapters {

const ChapterDefinition* Find(int chapter);  // none if it isn't described
std::string Title(const ChapterDefinition& chapter, const std::string& between, const std::string& after);
std::string Stars(const LevelData::Records& levels);  // "17/24", the second number grey

// For those who play with the keyboard: the next level, if a key asks for it on the object's screen.
std::shared_ptr<LevelRecord> LevelByKey(const SceneObject& object);

}  // namespace Chapters
