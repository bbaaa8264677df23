/*
 * Presents a chapter that has just opened and decides when that is due. The button on the home
 * screen asks whether a new chapter is open and sets the current chapter to the one before it. The
 * screen then shows the chapter after the current one, and its own button makes that the current
 * one. The number last shown is shared by all instances and keeps a chapter from being presented
 * again.
 */
#include "screens/home/ChapterUnlockedBehaviour.h"

#include <algorithm>

#include "core/extensions/EngineUiExtensions.h"
#include "data/GameSettings.h"
#include "data/LevelState.h"
#include "data/Localization.h"
#include "data/LocationData.h"
#include "data/PlayerState.h"
#include "engine/scene/Fields.h"
#include "screens/home/Chapters.h"
#include "ui/AudioController.h"

using namespace EngineUiExtensions;

template struct Registered<ChapterUnlockedBehaviour>;
template struct Registered<ChaptersButtonBehaviour>;

void ChapterUnlockedBehaviour::Describe(Fields& fields) {
    fields("_chapterName", _chapterName);
    fields("_okButton", _okButton);
    fields("_titleImage", _titleImage);
    fields("_backdrop", _backdrop);
    fields.Operation("OnClick", this, &ChapterUnlockedBehaviour::OnClick);
}

int ChapterUnlockedBehaviour::UnlockedLevel() {
    // After chapter 3 this is 4. After the last chapter it stays at the last.
    return std::clamp(LevelState::CurrentChapter + 1, 1, LocationData::LocationCount);
}

int ChapterUnlockedBehaviour::NotYetShown() {
    const auto& chapters = LevelLineupManager::data().GetChapters();
    auto next = chapters.find(PlayerState::LastUnlockedChapter + 1);
    // The end must be ruled out first, since the other two conditions read the entry. Chapter 1 is
    // never news.
    bool isOpen = next != chapters.end() && next->first > 1 && !next->second.front()->IsLocked();
    // If chapter 3 was the last unlocked and 4 is open, the answer is 4 until it has been shown,
    // then 0. The number isn't stored here, so that can come up again after a restart.
    return isOpen && next->first > _lastShown ? next->first : 0;
}

void ChapterUnlockedBehaviour::OnEnable() {
    _lastShown = UnlockedLevel();
    if (const ChapterDefinition* chapter = Chapters::Find(UnlockedLevel())) {
        TrySetText(_chapterName, Translated(chapter->Name));
        TrySetColor(_chapterName, chapter->TitleColor);
        TrySetSprite(_titleImage, chapter->Background);
        TrySetSprite(_backdrop, chapter->LevelSelectBackground);
    }
    if (_okButton) _okButton->Clicked.AddOnce(Action<>(this, &ChapterUnlockedBehaviour::OnClick));
    AudioController::StopThemeSound();
    AudioController::PlaySound("ChapterDone", 0);
}

// UnlockedLevel counts from CurrentChapter, so after this line it names the chapter that follows.
void ChapterUnlockedBehaviour::OnClick() { LevelState::CurrentChapter = UnlockedLevel(); }

void ChaptersButtonBehaviour::Act() {
    int chapter = ChapterUnlockedBehaviour::NotYetShown();
    // The screen adds one again: for chapter 4 this stores 3, and UnlockedLevel returns 4.
    if (chapter > 0) LevelState::CurrentChapter = chapter - 1;
    screen = chapter > 0 ? GameScreenType::ChapterUnlocked : GameScreenType::ChapterSelect;
    UIButtonSwitchScreen::Act();
}
