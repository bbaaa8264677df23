/*
 * Makes screens as children of CanvasSafeArea and decides which are active and which lie on top, a
 * later child being drawn over an earlier one. A name leads to a cached template, then to an
 * inactive copy in _screens, and SetScreenActive shows or hides that copy and puts the children in
 * order. Loading a screen also prepares those it may lead to: their templates load in the
 * background, and OnFrame turns them into hidden copies. CollectGarbage later destroys hidden
 * copies that the lists in _screenInfo don't call for.
 */
#include "ui/CanvasOneAtATimeBehaviour.h"

#include <algorithm>

#include "data/AchievementData.h"
#include "data/LevelState.h"
#include "data/RaceState.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/ui/RectTransform.h"
#include "ui/AudioController.h"

template struct Registered<CanvasOneAtATimeBehaviour>;

static bool Contains(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}

void CanvasOneAtATimeBehaviour::Describe(Fields& fields) { fields("CanvasSafeArea", CanvasSafeArea); }

void CanvasOneAtATimeBehaviour::OnCreate() {
    CanvasSafeArea->SetActive(true);
    // Collected before the loop, because SetScreenActive moves the children about and an index
    // would skip some or meet them twice.
    std::vector<SceneObject*> children;
    for (int i = 0; i < CanvasSafeArea->ChildCount(); ++i) children.push_back(&CanvasSafeArea->Child(i));
    for (SceneObject* child : children) {
        _screens[child->Name()] = child;
        SetScreenActive(*child, false);
    }
    if (!children.empty()) displayedScreen = children.front();
    LoadMustHave();
}

void CanvasOneAtATimeBehaviour::LoadMustHave() {
    for (const std::string& name : _screenInfo.MustHave) LoadScreenByName(name);
}

// --- Making screens ---

void CanvasOneAtATimeBehaviour::LoadScreenByName(const std::string& screenName) {
    // Once asked for by name, it no longer counts as a mere preload.
    std::erase(_preloadedScreens, screenName);
    // An empty name stands for the displayed screen in GetScreenByName, so it must not lead to
    // making a new one. A name without a template leaves no entry in _screens.
    if (!GetScreenByName(screenName) && !screenName.empty()) {
        if (Ref<SceneObject> screen = InstantiatePrefabResource(GetCachedPrefab(screenName), screenName)) {
            _screens[screenName] = screen;
            SetScreenActive(*screen, false);
        }
    }
    CheckPreloads(screenName);
}

// A load that finds nothing is cached as well, so an unknown name is looked for once.
Ref<Template> CanvasOneAtATimeBehaviour::GetCachedPrefab(const std::string& screenName) {
    auto known = _cachedScreens.find(screenName);
    if (known != _cachedScreens.end()) return known->second;
    return _cachedScreens[screenName] = Resources::Load<Template>("prefabs/ui/Screens/" + screenName);
}

// The copy doesn't show yet, so that its components begin when it is first shown.
Ref<SceneObject> CanvasOneAtATimeBehaviour::InstantiatePrefabResource(const Ref<Template>& prefab,
                                                                      const std::string& title) {
    if (!prefab) return {};
    SceneObject& screen = prefab->CreateInactive(CanvasSafeArea.Get());
    screen.SetName(title);
    return screen;
}

// A listed screen that exists already is hidden, even if it was open; one that doesn't is prepared
// for later.
void CanvasOneAtATimeBehaviour::CheckPreloads(const std::string& screenName) {
    auto preloads = _screenInfo.PreloadScreens.find(screenName);
    if (preloads == _screenInfo.PreloadScreens.end()) return;
    for (const std::string& name : preloads->second) {
        if (Ref<SceneObject> screen = GetScreenByName(name)) {
            SetScreenActive(*screen, false);
        } else {
            InstantiateAsyncIsh(name);
        }
    }
}

// With the template at hand, the copy is made at once. Otherwise the request waits in _loading
// until OnFrame finds it done.
void CanvasOneAtATimeBehaviour::InstantiateAsyncIsh(const std::string& title) {
    if (_cachedScreens.contains(title)) return KeepPreloaded(title, _cachedScreens[title]);
    _loading[title] = Resources::LoadAsync<Template>("prefabs/ui/Screens/" + title);
}

void CanvasOneAtATimeBehaviour::OnFrame() {
    for (auto request = _loading.begin(); request != _loading.end();) {
        if (!request->second->IsDone()) {
            ++request;
            continue;
        }
        // Copied before the erase, which destroys the key. The erase returns the next entry, so
        // the loop has no increment of its own here.
        std::string title = request->first;
        // Keeps a template that GetCachedPrefab may have stored while this request was under way.
        _cachedScreens.emplace(title, request->second->Result<Template>());
        request = _loading.erase(request);
        // LoadScreenByName may have made the screen in the meantime; a second copy would push the
        // first out of _screens but leave it on the canvas.
        if (!GetScreenByName(title)) KeepPreloaded(title, _cachedScreens[title]);
    }
}

void CanvasOneAtATimeBehaviour::KeepPreloaded(const std::string& title, const Ref<Template>& prefab) {
    Ref<SceneObject> screen = InstantiatePrefabResource(prefab, title);
    if (!screen) return;
    _screens[title] = screen;
    SetScreenActive(*screen, false);
    if (!Contains(_preloadedScreens, title)) _preloadedScreens.push_back(title);
}

void CanvasOneAtATimeBehaviour::ForcePreloadLevelScreens(bool sp) {
    for (const std::string& name : sp ? _screenInfo.SPPreloadScreens : _screenInfo.MPPreloadScreens)
        LoadScreenByName(name);
}

// 0 takes one list, 1 and 3 share another, and 5 has its own. Other values, such as 2 or 4, load
// nothing.
void CanvasOneAtATimeBehaviour::ForcePreloadLevelScreens(int raceType) {
    if (raceType == 0) ForcePreloadLevelScreens(true);
    if (raceType == 1 || raceType == 3) ForcePreloadLevelScreens(false);
    if (raceType != 5) return;
    for (const std::string& name : _screenInfo.RankPreloadScreens) LoadScreenByName(name);
}

// --- Showing them ---

// What lies open over the shown screen goes with it. Left behind, it would be out of sight, and the next
// press of its button would only close it.
void CanvasOneAtATimeBehaviour::HideScreens() {
    // Walks a copy, so the loop holds even if hiding a screen changes _screens.
    for (const auto& [name, screen] : std::map(_screens)) {
        // Goes by the start of the name: PopupShop stays open unless it is the displayed screen
        // itself, while WheelPartReward is hidden like an ordinary screen.
        bool stays = IsPermanent(name) || (name.starts_with("Popup") && screen != displayedScreen);
        if (screen && screen->Active() && !stays) SetScreenActive(*screen, false);
    }
}

void CanvasOneAtATimeBehaviour::SwitchScreenByName(const std::string& screenName) {
    // Loads before hiding, so the old screen stays until the new one is ready. displayedScreen
    // changes after HideScreens, which needs the old value to know which popup to take away.
    LoadScreenByName(screenName);
    HideScreens();
    if (Ref<SceneObject> screen = GetScreenByName(screenName)) {
        displayedScreen = screen;
        displayedScreenName = screenName;
        SetScreenActive(*screen, true);
    }
    AudioController::SwitchThemeBasedOnScreen();
    ShowNotices();
}

// Opens a screen over the others: unlike a switch, it hides none of them itself, keeps
// displayedScreen and doesn't ask for another theme.
void CanvasOneAtATimeBehaviour::ShowScreenByName(const std::string& screenName) {
    RaceState::LockButtons = false;
    LoadScreenByName(screenName);
    if (Ref<SceneObject> screen = GetScreenByName(screenName)) SetScreenActive(*screen, true);
    ShowNotices();
}

void CanvasOneAtATimeBehaviour::HideScreenByName(const std::string& screenName) {
    RaceState::LockButtons = false;
    if (Ref<SceneObject> screen = GetScreenByName(screenName)) SetScreenActive(*screen, false);
    AudioController::SwitchThemeBasedOnScreen();
    ShowNotices();
}

void CanvasOneAtATimeBehaviour::ToggleScreenByName(const std::string& screenName) {
    RaceState::LockButtons = false;
    LoadScreenByName(screenName);
    if (Ref<SceneObject> screen = GetScreenByName(screenName)) SetScreenActive(*screen, !screen->Active());
    AudioController::SwitchThemeBasedOnScreen();
    ShowNotices();
}

void CanvasOneAtATimeBehaviour::ShowNotices() { AchievementData::Instance().CheckStoredNotifications(); }

bool CanvasOneAtATimeBehaviour::IsPermanent(const std::string& name) const {
    return Contains(_screenInfo.MustHave, name);
}

// Lower keys lie further down. With a screen just shown (1), PopupShop (2) lies above it and
// PopupOutOfItems (3) above both. A listed priority holds while the popup is hidden, too; other
// popups drop from 2 to 1.
int CanvasOneAtATimeBehaviour::SortKey(const SceneObject& screen, const SceneObject& shown) const {
    const std::string& name = screen.Name();
    if (IsPermanent(name)) return -1;
    if (auto priority = _popupPriority.find(name); priority != _popupPriority.end()) return priority->second;
    if (!name.starts_with("Popup")) return name == shown.Name() ? 1 : 0;
    return screen.Active() ? 2 : 1;
}

void CanvasOneAtATimeBehaviour::SetScreenActive(SceneObject& screen, bool active) {
    // Permanent screens can't be hidden: whatever was asked, they are made active and moved to the
    // bottom.
    if (IsPermanent(screen.Name())) {
        screen.SetActive(true);
        screen.MoveToFirst();
        return;
    }
    // Has to come before SetActive, since it compares the wanted state with the present one.
    KeepShade(screen, active);
    screen.SetActive(active);
    if (!active) return SetAsSiblingAfterMusts(screen);
    std::vector<SceneObject*> children;
    for (int i = 0; i < CanvasSafeArea->ChildCount(); ++i) children.push_back(&CanvasSafeArea->Child(i));
    // The sort is stable, so screens with equal keys keep their present order. It works on a list
    // of its own, as setting an index shifts the real children.
    std::ranges::stable_sort(children, {}, [&](const SceneObject* child) { return SortKey(*child, screen); });
    for (std::size_t i = 0; i < children.size(); ++i) children[i]->SetSiblingIndex(static_cast<int>(i));
}

// A popup that takes the place of another one takes over its shade: if that began anew, what lies below would
// flash up between them.
void CanvasOneAtATimeBehaviour::KeepShade(const SceneObject& screen, bool active) {
    Ref<Animator> animator = screen.Get<Animator>();
    if (screen.Active() == active || !animator || !animator->HasState("Follows")) return;
    if (!active) {
        _shadeLeft = Time::FrameCount;
    } else if (_shadeLeft == Time::FrameCount) {
        animator->Play("Follows");
    }
}

void CanvasOneAtATimeBehaviour::SetAsSiblingAfterMusts(SceneObject& object) {
    // Counts on the permanent screens filling the lowest places: with two of them, a hidden screen
    // goes to index 2, right above.
    object.SetSiblingIndex(static_cast<int>(_screenInfo.MustHave.size()));
}

// --- Looking them up ---

bool CanvasOneAtATimeBehaviour::HasScreen(const std::string& screenName) {
    return GetScreenByName(screenName) || GetCachedPrefab(screenName);
}

Ref<SceneObject> CanvasOneAtATimeBehaviour::GetScreenByName(const std::string& screenName) const {
    auto screen = _screens.find(screenName.empty() ? displayedScreenName : screenName);
    return screen == _screens.end() ? Ref<SceneObject>() : screen->second;
}

bool CanvasOneAtATimeBehaviour::IsScreenActiveByName(const std::string& screenName) const {
    Ref<SceneObject> screen = GetScreenByName(screenName);
    return screen && screen->Active();
}

Ref<SceneObject> CanvasOneAtATimeBehaviour::TopActiveScreen() const {
    // From the end, because the last child lies on top. Permanent screens are passed over here,
    // while CurrentScreen may name one.
    for (int i = CanvasSafeArea->ChildCount() - 1; i >= 0; --i) {
        SceneObject& child = CanvasSafeArea->Child(i);
        if (child.Active() && !IsPermanent(child.Name()) && IsScreen(child)) return child;
    }
    return {};
}

// Notes lie among them, too.
bool CanvasOneAtATimeBehaviour::IsScreen(const SceneObject& child) const {
    return std::ranges::any_of(_screens, [&](const auto& entry) { return entry.second == &child; });
}

std::string CanvasOneAtATimeBehaviour::CurrentScreen() const {
    for (int i = CanvasSafeArea->ChildCount() - 1; i >= 0; --i)
        if (CanvasSafeArea->Child(i).Active() && IsScreen(CanvasSafeArea->Child(i)))
            return CanvasSafeArea->Child(i).Name();
    return "";
}

int CanvasOneAtATimeBehaviour::GetActivePopupCount() const {
    return static_cast<int>(std::ranges::count_if(_screens, [](const auto& entry) {
        // Looks for the word anywhere and in any case, which is wider than the test for a leading
        // Popup in HideScreens and SortKey.
        return ToLower(entry.first).find("popup") != std::string::npos && entry.second &&
               entry.second->Active();
    }));
}

// --- Clearing away ---

bool CanvasOneAtATimeBehaviour::ShouldCollectGarbageAfterScreen(const std::string& screenName) const {
    return !Contains(_screenInfo.GarbageCollectionExceptions, screenName);
}

// Besides those that are always there, a race's own, and what the shown ones lead to.
std::vector<std::string> CanvasOneAtATimeBehaviour::FindNeededScreens() {
    std::vector<std::string> needed = _screenInfo.MustHave;
    auto add = [](std::vector<std::string>& names, const std::vector<std::string>& more) {
        names.insert(names.end(), more.begin(), more.end());
    };
    if (LevelState::IsInLevel) {
        add(needed, _screenInfo.SPPreloadScreens);
        add(needed, _screenInfo.MPPreloadScreens);
    }
    _preloadedScreens.clear();
    for (const auto& [name, screen] : _screens) {
        auto preloads = _screenInfo.PreloadScreens.find(name);
        if (preloads == _screenInfo.PreloadScreens.end()) continue;
        if (name == displayedScreenName) add(needed, preloads->second);
        if (screen && screen->Active()) add(_preloadedScreens, preloads->second);
    }
    add(needed, _preloadedScreens);
    return needed;
}

void CanvasOneAtATimeBehaviour::CollectGarbage() {
    if (_screens.size() < 2) return;
    std::vector<std::string> needed = FindNeededScreens();
    std::vector<Ref<SceneObject>> unneeded;
    // Entries leave the map before their objects are destroyed, so nothing that runs during the
    // destruction can find them by name. Entries with a null screen go as well. Templates stay
    // cached, so a screen can be made again without another load.
    std::erase_if(_screens, [&](const auto& entry) {
        const auto& [name, screen] = entry;
        if (screen && (screen->Active() || Contains(needed, name))) return false;
        unneeded.push_back(screen);
        return true;
    });
    for (const Ref<SceneObject>& screen : unneeded)
        if (screen) screen->DestroyNow();
}
