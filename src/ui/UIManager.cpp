/*
 * Keeps the canvas, the waiting popups and the listeners as state shared by static methods, so
 * `Init` has to run before screens can change. A change goes to the canvas first, then to the
 * listeners, and ends by asking for the next popup. That popup is opened through `ToggleScreen`,
 * which asks again in turn, so closing one popup by toggling its screen brings up the next. Most
 * calls quietly do nothing while there is no canvas or popup store.
 */
#include "ui/UIManager.h"

#include <algorithm>
#include <vector>

#include "core/TelemetryManager.h"
#include "engine/scene/Scene.h"
#include "ui/CanvasOneAtATimeBehaviour.h"
#include "ui/IGarageScreen.h"
#include "ui/IHomeScreen.h"
#include "ui/PopupManager.h"
#include "ui/TabSwitchBehaviour.h"

static Ref<CanvasOneAtATimeBehaviour> canvas;
static std::unique_ptr<PopupManager> popups;
static std::vector<Ref<IUIManager>> listeners;
static GameScreenType lastScreenType = GameScreenType::Game;

static std::string Name(GameScreenType type) { return std::string(NameOf(type)); }

// Those that stood in the list when the screens changed: some of them join or leave as they are told.
static void TellListeners(GameScreenType type) {
    auto told = listeners;
    // The copy may hold a listener that was destroyed earlier in this round, hence the check. One
    // removed meanwhile but still alive is told all the same.
    for (const Ref<IUIManager>& listener : told)
        if (listener) listener->Changed(type);
}

template <class T>
static Ref<T> OnScreen(GameScreenType type) {
    // Finds the screen whether it is shown or not, unlike `GetScreen`.
    Ref<SceneObject> screen = canvas ? canvas->GetScreenByName(Name(type)) : Ref<SceneObject>();
    return ComponentOf<T>(screen);
}

void UIManager::Init() {
    popups = std::make_unique<PopupManager>();
    canvas = Scene::FindComponent<CanvasOneAtATimeBehaviour>();
}

void UIManager::Reinit() {
    if (auto home = OnScreen<IHomeScreen>(GameScreenType::Levels)) home->Reinit();
}

void UIManager::AddListener(Ref<IUIManager> listener) {
    // Joining is also when dead references are swept out. The search after it keeps a listener
    // from being told twice.
    std::erase_if(listeners, [](const auto& known) { return !known; });
    if (std::ranges::find(listeners, listener) == listeners.end()) listeners.push_back(listener);
}

void UIManager::RemoveListener(Ref<IUIManager> listener) { std::erase(listeners, listener); }

// --- Changing screens ---

void UIManager::SwitchScreen(GameScreenType screenType) {
    GameScreenType previous = currentScreenType;
    // Runs before `currentScreenType` changes, so handlers still read the old screen there. They
    // get the type as it was asked for, so `Last` arrives as `Last`.
    Leaving(screenType);
    currentScreenType = screenType == GameScreenType::Last ? lastScreenType : screenType;
    // A type that the canvas doesn't have falls back to `Levels`, also when it came from `Last`.
    if (canvas && !canvas->HasScreen(Name(currentScreenType))) currentScreenType = GameScreenType::Levels;
    // Must follow the lookup of `Last` above, which needs the old value. From Garage with Levels
    // remembered, `Last` goes to Levels and remembers Garage, so a second `Last` returns to
    // Garage.
    lastScreenType = previous;
    if (canvas) canvas->SwitchScreenByName(Name(currentScreenType));
    TellListeners(screenType);
    ShowNextPopup();
}

void UIManager::ToggleScreen(GameScreenType screenType, std::optional<bool> forceToggle,
                             Action<> onComplete) {
    if (canvas) {
        if (!forceToggle) {
            canvas->ToggleScreenByName(Name(screenType));
        } else if (*forceToggle) {
            canvas->ShowScreenByName(Name(screenType));
        } else {
            canvas->HideScreenByName(Name(screenType));
        }
    }
    TellListeners(screenType);
    // Runs after the listeners and before a waiting popup can open, with or without a canvas.
    onComplete();
    TelemetryManager::Event("screen_change", Name(screenType));
    ShowNextPopup();
}

void UIManager::SwitchScreenTab(GameScreenType screenType, const std::string& tabName,
                                const std::string& subTabName) {
    if (auto tabs = OnScreen<TabSwitchBehaviour>(screenType)) tabs->Switch(tabName, subTabName);
}

// --- Popups ---

void UIManager::ShowNextPopup() {
    if (!canvas || !popups) return;
    // One popup at a time: an active child whose name starts with "Popup" holds back the rest.
    // This check also ends the nested call that `ToggleScreen` makes below, once the new popup
    // stands here.
    for (int i = 0; i < canvas->CanvasSafeArea->ChildCount(); ++i) {
        const SceneObject& screen = canvas->CanvasSafeArea->Child(i);
        if (screen.Active() && screen.Name().starts_with("Popup")) return;
    }
    std::shared_ptr<IPopup> popup;
    // Popups wait per screen, so only those meant for the current one are considered.
    while (popups->PopFirst(currentScreenType, popup, false)) {
        GameScreenType type = popup->GetPopupScreenType();
        if (type == GameScreenType::Levels) continue;  // of an unknown kind, from an older file
        ToggleScreen(type);
        Ref<SceneObject> screen = GetScreen(type);
        if (screen && type == GameScreenType::PopupMultiplayerAllWins)
            screen->Send("AddExtraCoint", popup->GetParam());
        return;
    }
}

void UIManager::AddPopup(std::shared_ptr<IPopup> popup, bool shouldSave) {
    // A second popup of the same type for the same screen is dropped, even if its parameter
    // differs.
    if (popups && !CheckIfPopupInTheList(popup->GetScreenType(), popup->GetPopupType()))
        popups->AddPopToDict(std::move(popup), shouldSave);
}

bool UIManager::CheckIfPopupInTheList(GameScreenType typeOfScreenToShowAt, PopupType popupType) {
    return popups && popups->IsPopupAlreadyInTheList(typeOfScreenToShowAt, popupType);
}

void UIManager::ClearPopups(GameScreenType typeOfScreenToShowAt, PopupType popupType) {
    if (popups) popups->RemovePopupFromList(typeOfScreenToShowAt, popupType);
}

void UIManager::SavePopups() {
    if (popups) popups->Save();
}

void UIManager::ClearPopupCache() {
    if (popups) popups->ClearCache();
}

// --- Looking screens up ---

bool UIManager::IsScreenActive(GameScreenType screenType) {
    return canvas && canvas->IsScreenActiveByName(Name(screenType));
}

Ref<SceneObject> UIManager::TopScreen() { return canvas ? canvas->TopActiveScreen() : Ref<SceneObject>(); }

bool UIManager::IsTopScreen(const SceneObject& object) {
    Ref<SceneObject> top = TopScreen();
    // Climbs from the object itself through its parents until it meets the top screen. Without a
    // top screen the climb runs out at the root and the answer is false.
    const SceneObject* screen = &object;
    while (screen && top != screen) screen = screen->Parent();
    return screen != nullptr;
}

Ref<SceneObject> UIManager::GetScreen(GameScreenType type) {
    // An active screen implies a canvas, so it needs no check of its own here.
    return IsScreenActive(type) ? canvas->GetScreenByName(Name(type)) : Ref<SceneObject>();
}

// Goes by `currentScreenType`, whereas `CurrentScreen` asks the canvas for its own answer.
Ref<SceneObject> UIManager::GetCurrentScreen() { return GetScreen(currentScreenType); }
std::string UIManager::CurrentScreen() { return canvas ? canvas->CurrentScreen() : ""; }

void UIManager::ForcePreloadLevelScreens(bool singlePlayer) {
    if (canvas) canvas->ForcePreloadLevelScreens(singlePlayer);
}

void UIManager::ForcePreloadLevelScreens(int raceType) {
    if (canvas) canvas->ForcePreloadLevelScreens(raceType);
}

void UIManager::CollectGarbage() {
    if (canvas) canvas->CollectGarbage();
}

void UIManager::ShowClaimPopup(RewardType rewardType, int rewardCount,
                               std::shared_ptr<GiftBoxUsageRecord> usageRecord, Action<> onClaimed) {
    if (auto home = OnScreen<IHomeScreen>(GameScreenType::Levels))
        home->ShowClaimPopup(rewardType, rewardCount, std::move(usageRecord), std::move(onClaimed));
}

void UIManager::ShowGarageWithSelectedBike(const std::shared_ptr<BikeRecord>& bike, bool blastIt) {
    // The switch comes first and finishes completely, so a waiting popup may already be open when
    // the garage gets the bike.
    SwitchScreen(GameScreenType::Garage);
    if (auto garage = OnScreen<IGarageScreen>(GameScreenType::Garage)) garage->ShowBike(bike, blastIt);
}
