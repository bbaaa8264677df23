/*
 * Draws one level of a chapter page from the record in its state, and turns a press or the level's
 * key into the choice of that level. Render copies the record into Record, which the click and the
 * key check then use, so nothing can be chosen before a Render has found one.
 */
#include "screens/home/LevelButtonBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"
#include "screens/home/Chapters.h"
#include "ui/AlertManager.h"
#include "ui/UIManager.h"

template struct Registered<LevelButtonBehaviour>;

void LevelButtonBehaviour::Describe(Fields& fields) {
    fields("LockedPanel", LockedPanel);
    fields("UnlockedPanel", UnlockedPanel);
    fields("LockedTitle", LockedTitle);
    fields("UnlockedTitle", UnlockedTitle);
    fields("Button", Button);
    fields("Stars", Stars);
}

void LevelButtonBehaviour::OnCreate() {
    if (Button) Button->buttonDelegate = Action<>(this, &LevelButtonBehaviour::OnClick);
}

// The level is the same as before, but the player may have won it meanwhile.
void LevelButtonBehaviour::OnEnable() {
    // The state holds a pointer to the same record, so comparing states can't reveal a win.
    // Marking the view dirty does.
    SetDirty();
    UIView::OnEnable();
}

void LevelButtonBehaviour::Render() {
    using namespace EngineUiExtensions;
    Record = State().LevelRecord;
    if (!Record) return;
    TrySetText(LockedTitle, Record->Prefix);
    TrySetText(UnlockedTitle, Record->Prefix);
    TrySetActive(LockedPanel, Record->IsLocked());
    TrySetActive(UnlockedPanel, !Record->IsLocked());
    // With BestStars at 2 and three objects, those at 0 and 1 are lit and the one at 2 is dark.
    for (std::size_t i = 0; i < Stars.size(); ++i)
        TrySetActive(Stars[i], static_cast<int>(i) < Record->LevelCollected.BestStars);
}

void LevelButtonBehaviour::OnFrame() {
    UIView::OnFrame();
    // Without the check of Record, a lookup that finds no level would equal an empty button and
    // count as a press.
    if (Record && Chapters::LevelByKey(Object()) == Record) OnClick();
}

void LevelButtonBehaviour::OnClick() {
    if (!Record) return;
    if (Record->IsLocked())
        return AlertManager::Instance().Call(Translated("CompletePreviousChapter"), AlertType::Normal);
    // The choice is stored before the screens part ways, so it stands for the popup as well as for
    // the garage. A locked level has returned above and leaves the earlier choice alone.
    LevelLineupManager::data().SetSelectedRecord(Record);
    RaceState::SelectedLevelNameNew = Record->ButtonID();
    if (Record->IsBonus() && !Record->LevelCollected.Shared) {
        UIManager::ToggleScreen(GameScreenType::PopupUnlockBonusLevels);
    } else {
        UIManager::SwitchScreen(GameScreenType::Garage);
    }
}
