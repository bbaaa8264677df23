/*
 * Builds the buttons for the current chapter inside places that the page already has, and lets a
 * developer's button win a level without a race. The page remembers the chapter it has built and
 * does nothing when enabled again for the same one. The developer's button takes its level from a
 * LevelButtonBehaviour and writes coins, win and stars itself.
 */
#include "screens/home/LevelSelectBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "data/LevelState.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"
#include "screens/home/Chapters.h"
#include "screens/home/LevelButtonBehaviour.h"

template struct Registered<LevelSelectBehaviour>;
template struct Registered<LevelSelectDevWinLevel>;

void LevelSelectBehaviour::Describe(Fields& fields) {
    fields("ContainerContainer", ContainerContainer);
    fields("Title", Title);
    fields("StarProgressTitle", StarProgressTitle);
}

void LevelSelectBehaviour::OnEnable() {
    using EngineUiExtensions::TrySetText;
    int chapter = LevelState::CurrentChapter;
    if (_lastLoadedLocationType == chapter) return;
    const auto& chapters = LevelLineupManager::data().GetChapters();
    auto levels = chapters.find(chapter);
    _levels = levels == chapters.end() ? LevelData::Records() : levels->second;
    const ChapterDefinition* definition = Chapters::Find(chapter);
    // Leaving here, or below without a template, keeps _lastLoadedLocationType as it was, so the
    // next OnEnable tries again.
    if (_levels.empty() || !definition) return;
    TrySetText(Title, Chapters::Title(*definition, " ", ""));
    auto button = Resources::Load<Template>(definition->ButtonPrefab);
    if (!button) return;
    // Neither side may run out: 12 places and 10 levels make 10 buttons, 12 places and 15 levels
    // make 12.
    int count = std::min(ContainerContainer->ChildCount(), static_cast<int>(_levels.size()));
    for (int i = 0; i < count; ++i) {
        SceneObject& place = ContainerContainer->Child(i);
        // Counting upward relies on Destroy leaving the child in the list for now: if it went at
        // once, the second of two would be skipped.
        for (int old = 0; old < place.ChildCount(); ++old) place.Child(old).Destroy();
        button->Create(&place).SetActive(true);
    }
    _lastLoadedLocationType = chapter;
    TrySetText(StarProgressTitle, Chapters::Stars(_levels));
}

void LevelSelectDevWinLevel::Describe(Fields& fields) {
    fields("_button", _button);
    fields("_behaviour", _behaviour);
}

void LevelSelectDevWinLevel::OnStart() {
    if (_button) _button->Clicked.AddOnce(Action<>(this, &LevelSelectDevWinLevel::OnClick));
}

void LevelSelectDevWinLevel::OnClick() {
    std::shared_ptr<LevelRecord> level = _behaviour ? _behaviour->Level() : nullptr;
    // A level that already meets its requirements pays no second time.
    if (!level || level->CompletionRequirementsMet()) return;
    LevelLineupManager::data().SetSelectedRecord(level);
    DataManager::SetCoins(DataManager::Coins() + level->CoinsInLevel);
    level->SetWinState();
    // Stars are added to the total: 7 become 10. Flush follows once coins, win and stars are all
    // set.
    DataManager::SetStars(DataManager::Stars() + 3);
    DataManager::Flush();
}
