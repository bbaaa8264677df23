/*
 * Lets the player pick boosters before a race and shows why one can't be picked. When the
 * container is enabled, it works out for each button whether it is unlocked, held back by a
 * tutorial, barred or advised, and hands that over through ChangeState. A tap then toggles
 * ActiveBoost, shows a message or opens the popup for an empty stock. Picking spends nothing here;
 * the button just shows the stock as if one were gone.
 */
#include "garage/BoosterButtonBehaviour.h"

#include <algorithm>

#include "core/extensions/EngineUiExtensions.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "data/Localization.h"
#include "data/PlayerState.h"
#include "data/RaceState.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "race/BoostManager.h"
#include "rewards/shop/PopupOutOfItems.h"
#include "ui/AlertManager.h"
#include "ui/UIManager.h"

using BoostType = BoostManager::BoostType;
using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

template struct Registered<BoosterButtonBehaviour>;
template struct Registered<BoosterContainerBehaviour>;

void BoosterButtonBehaviour::Describe(Fields& fields) {
    fields("_target", _target);
    fields("_face", _face);
    fields("_activeImage", _activeImage);
    fields("_recommendedBooster", _recommendedBooster);
    fields("_remaining", _remaining);
    fields("_boosterType", _boosterType);
    fields("_icon", _icon);
    fields("_lock", _lock);
}

// --- How it looks ---

void BoosterButtonBehaviour::OnEnable() {
    if (BoostManager::IsTutorial()) BoostManager::DeactivateBoosts();
    // A pick doesn't outlive the screen; it has to be made anew each time.
    ActiveBoost = false;
    Refresh();
}

// The message hangs under SafeArea and not under this button, so it wouldn't vanish with it.
void BoosterButtonBehaviour::OnDisable() { ShowWarning(false); }

void BoosterButtonBehaviour::Refresh() {
    // With 3 in stock a picked booster shows x2, but x3 in a tutorial, where it costs nothing.
    bool isPaid = ActiveBoost && !BoostManager::IsTutorial();
    _remaining->SetText("x" + ToText(BoostManager::GetBoost(_boosterType).Count - (isPaid ? 1 : 0)));
    SetImageSelected();
}

void BoosterButtonBehaviour::SetImageSelected() {
    bool isAtWork = BoostManager::CheckIfBoostActive(_boosterType);
    // The mark goes away only when the booster is both picked and at work.
    TrySetActive(_target, !(ActiveBoost && isAtWork));
    TrySetActive(_activeImage, ActiveBoost || isAtWork);
    ShowWarning(_boosterType == BoostType::Revive && (ActiveBoost || isAtWork));
}

// It is there until the race begins: its time stands still before.
void BoosterButtonBehaviour::ShowWarning(bool shows) {
    // Nothing to do if the message is already as wanted, so repeated refreshes don't stack copies.
    if (shows == static_cast<bool>(_warning)) return;
    if (!shows) {
        _warning->Destroy();
        _warning = nullptr;
        return;
    }
    Ref<Template> message = Resources::Load<Template>("Prefabs/UI/Alerts/Message");
    Ref<SceneObject> screens = Scene::Find("SafeArea");
    if (!message || !screens) return;
    _warning = message->Create(screens.Get());
    _warning->MoveToLast();
    _warning->Get<AlertView>()->SetMessage(
        Translated("The race won't be recorded as best after using Revive"));
    _warning->DestroyAfter(0.1);
}

void BoosterButtonBehaviour::ChangeState(bool unlocked, bool tempLock, bool showRecommend, bool disableInMp) {
    if (BoostManager::IsTutorial()) BoostManager::DeactivateBoosts();
    _tempLocked = tempLock;
    _disableInMp = disableInMp;
    // Being barred counts as locked too, which is why _disableInMp is kept apart for the tap to
    // tell the two cases.
    _locked = !unlocked || disableInMp;
    bool isUsable = !_locked && !tempLock;
    _icon->Look = isUsable ? Look::Plain : Look::Grey;
    _icon->Tint.a = isUsable ? 1 : 0.75f;
    TrySetActive(_face, isUsable);
    TrySetSceneObjectActive(_remaining, isUsable);
    // The padlock stands for a chapter not yet reached; a barred or held back booster is merely
    // greyed.
    TrySetSceneObjectActive(_lock, !unlocked && !tempLock);
    TrySetActive(_recommendedBooster,
                 !_locked && showRecommend && !BoostManager::CheckIfBoostActive(_boosterType));
}

// --- A tap ---

void BoosterButtonBehaviour::OnPointerClick(PointerEvent&) {
    auto tell = [](const std::string& text) { AlertManager::Instance().Call(text, AlertType::Normal); };
    if (ActiveBoost) {
        ActiveBoost = false;
    } else if (BoostManager::CheckIfBoostActive(_boosterType) && !_disableInMp) {
        // It is at work already.
    } else if (_disableInMp) {
        return tell(Translated("BoostLockedInMp"));
    } else if (_locked) {
        return tell(Fill(Translated("UnlockAtChapter"), {ToText(UnlockaAt)}));
    } else if (_tempLocked) {
        return tell(Translated("BoosterSelect"));
    } else if (BoostManager::CheckIfBoostAvailable(_boosterType)) {
        ActiveBoost = true;
    } else {
        // Product numbers lie one above those of the boosters.
        PopupOutOfItems::ProductType = static_cast<ProductType>(static_cast<int>(_boosterType) + 1);
        UIManager::ToggleScreen(GameScreenType::PopupOutOfItems);
    }
    Refresh();
}

// --- All of them ---

void BoosterContainerBehaviour::Describe(Fields& fields) {
    fields("_boosters", _boosters);
    fields("_selectBooster", _selectBooster);
    fields("_boosterLocked", _boosterLocked);
}

// Each is taught in the chapter that unlocks it.
static int ChapterOf(BoostType type) { return BoostManager::GetBoost(type).UnlocksAfter + 1; }

bool BoosterContainerBehaviour::CorrectBooster(BoostType type) {
    // In chapter 2, while its tutorial runs, revive gives false and the other two give true.
    return ChapterOf(type) != LevelState::CurrentChapter && BoostManager::IsTutorial();
}

void BoosterContainerBehaviour::OnEnable() {
    constexpr int RestartsBeforeAdvice = 3;
    const auto& level = LevelLineupManager::data().SelectedRecord();
    std::size_t lockedCount = 0;
    for (const Ref<BoosterButtonBehaviour>& booster : _boosters) {
        BoostType type = booster->BoosterType();
        booster->UnlockaAt = ChapterOf(type);
        // Still locked ones skip the rest: neither advice nor a bar applies to them.
        if (!BoostManager::CheckIfBoostUnlocked(type)) {
            ++lockedCount;
            booster->ChangeState(false, false, false, false);
            continue;
        }
        bool isBarred = type == BoostType::Revive && LevelLineupManager::data().IsSelectedAgainstOthers();
        // Advice needs a selected level that lists this booster, and at least three restarts.
        bool isAdvised = level && RaceState::TotalTimesRestarted >= RestartsBeforeAdvice &&
                         std::ranges::count(level->RecomBoosters, static_cast<int>(type)) > 0;
        booster->ChangeState(true, CorrectBooster(type), isAdvised && !isBarred, isBarred);
    }
    // Exactly one of the two is shown: the invitation to pick if at least one booster is unlocked,
    // else the locked notice.
    TrySetActive(_selectBooster, lockedCount < _boosters.size());
    TrySetActive(_boosterLocked, lockedCount == _boosters.size());
}
