/*
 * Fills one chapter's button whenever it is enabled and leads from it to the level screen. The
 * number set in the template finds both the chapter's levels, which give the stars, the finished
 * panel and the lock, and its description, which gives title and picture. The button and the
 * keyboard end in the same method, which stores the chapter before it switches the screen.
 */
#include "screens/home/ChapterButtonBehaviour.h"

#include <algorithm>

#include "core/extensions/EngineUiExtensions.h"
#include "data/GameSettings.h"
#include "data/LevelState.h"
#include "data/PlayerState.h"
#include "engine/scene/Fields.h"
#include "screens/home/Chapters.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

template struct Registered<ChapterButtonBehaviour>;

void ChapterButtonBehaviour::Describe(Fields& fields) {
    fields("_groupType", _groupType);
    fields("_title", _title);
    fields("_stars", _stars);
    fields("_chapterImage", _chapterImage);
    fields("_button", _button);
    fields("_inactivePanel", _inactivePanel);
    fields("_lock", _lock);
}

void ChapterButtonBehaviour::OnEnable() {
    const auto& chapters = LevelLineupManager::data().GetChapters();
    auto levels = chapters.find(_groupType);
    // A number without an entry in the lineup hides the button before anything is read from its
    // levels.
    if (levels == chapters.end()) return Object().SetActive(false);
    _button->buttonDelegate = Action<>(this, &ChapterButtonBehaviour::OnClick);
    ShowProgress(levels->second);
    SetVisuals();
}

void ChapterButtonBehaviour::OnFrame() {
    auto level = Chapters::LevelByKey(Object());
    // The next level is the same whichever button asks, so just the button whose chapter holds
    // that level reacts to the key.
    if (level && level->Location == _groupType) OnClick();
}

void ChapterButtonBehaviour::ShowProgress(const LevelData::Records& levels) {
    TrySetText(_stars, Chapters::Stars(levels));
    TrySetActive(_inactivePanel, std::ranges::all_of(levels, [](const auto& level) {
                     return level->CompletionRequirementsMet();
                 }));
    TrySetActive(_lock, levels.front()->IsLocked());
}

void ChapterButtonBehaviour::SetVisuals() {
    const ChapterDefinition* chapter = Chapters::Find(_groupType);
    // Without a description, title and picture stay as they are in the template.
    if (!chapter) return;
    TrySetText(_title, Chapters::Title(*chapter, "<br><size=27>", "</size>"));
    TrySetSprite(_chapterImage, chapter->Background);
}

// A new player begins at the beginning.
void ChapterButtonBehaviour::OnClick() {
    // With no race ridden yet, a press on chapter 2 or later does nothing.
    if (PlayerState::RaceCount < 1 && _groupType != 1) return;
    LevelState::CurrentChapter = _groupType;
    UIManager::SwitchScreen(GameScreenType::LevelSelect);
}
