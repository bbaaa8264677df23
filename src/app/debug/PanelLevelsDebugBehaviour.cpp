/*
 * Fills a panel with a button for each level and starts the one that is clicked. OnCreate finds
 * the layout and a prototype button, OnEnable builds the copies when the level names differ from
 * the last time, and each copy hands its level's name back to ClickOnLevelButton.
 */
#include "app/debug/PanelLevelsDebugBehaviour.h"

#include <algorithm>

#include "app/debug/DebugBehaviour.h"
#include "core/StartupState.h"
#include "data/LevelData.h"
#include "data/PlayerState.h"
#include "engine/base/Text.h"
#include "engine/ui/Graphic.h"
#include "level/LevelManager.h"
#include "ui/AudioController.h"
#include "ui/UIDelegates.h"

template struct Registered<PanelLevelsDebugBehaviour>;

void PanelLevelsDebugBehaviour::OnCreate() {
    Object().Find("Scroll/Content/ButtonStory")->Get<UIButtonSimpleDelegate>()->buttonDelegate =
        Action<>(this, &PanelLevelsDebugBehaviour::ClickOnTogglePanels);
    layoutPanel = Object().Find("Scroll/Content/Panel");
    protoButton = Object().Find("ProtoButton");
    protoButton->SetActive(false);
}

void PanelLevelsDebugBehaviour::OnEnable() {
    if (!StartupState::Initialized) return;
    auto names = LevelLineupManager::data().GetLevels().Keys();
    std::string joined;
    for (const std::string& name : names) joined += name;
    // Stores the new names and compares the old ones in one step; if they are equal, the buttons
    // already there are kept.
    if (std::exchange(lastHash, joined) == joined) return;
    for (int i = 0; i < layoutPanel->ChildCount(); ++i) layoutPanel->Child(i).Destroy();
    int position = 0;
    for (const std::string& name : names) AddButton(name, position++);
}

void PanelLevelsDebugBehaviour::AddButton(const std::string& name, int position) {
    SceneObject& button = protoButton->Copy(layoutPanel.Get());
    button.SetName("lvl-" + name);
    button.SetActive(true);
    button.SetLocalScale(vec3(1));
    button.SetLocalPosition(vec3(0));
    // The label relies on the names and GetLevelFromList having the same order. The level that a
    // click starts doesn't, as it is found by name.
    auto level = LevelLineupManager::data().GetLevelFromList(position);
    // The label counts eight levels to a chapter, with chapters from 1. Position 10 in chapter 2
    // has place 2, and 2 + 16 - 7 gives "Level 11 (Ch:2:Lvl3)".
    int chapter = level ? level->Location : 1, place = position % 8;
    if (Ref<SceneObject> text = button.Find("Text"))
        text->Get<Label>()->SetText("Level " + ToText(place + 8 * chapter - 7) + " (Ch:" + ToText(chapter) +
                                    ":Lvl" + ToText(place + 1) + ")");
    Ref<UIClickKeyDelegate> click = button.Get<UIClickKeyDelegate>();
    click->key = name;
    click->keyDelegate = Action<const std::string&>(this, &PanelLevelsDebugBehaviour::ClickOnLevelButton);
}

void PanelLevelsDebugBehaviour::ClickOnTogglePanels() { Object().SetActive(false); }

void PanelLevelsDebugBehaviour::ClickOnLevelButton(const std::string& key) {
    DebugBehaviour::Minimize();
    std::shared_ptr<LevelRecord> level;
    if (!LevelLineupManager::data().GetLevels().TryGetValue(key, level)) return;
    LevelLineupManager::data().SetSelectedRecord(level);
    LevelManager::CurrentChapter = level->Location;
    // Only ever raised: with chapter 5 unlocked, a level of chapter 2 leaves it at 5 and one of
    // chapter 7 makes it 7.
    PlayerState::LastUnlockedChapter =
        std::max(PlayerState::LastUnlockedChapter, LevelManager::CurrentChapter);
    LevelManager::LoadLevel(level, false);
    AudioController::PlaySound("Play", 0);
}
