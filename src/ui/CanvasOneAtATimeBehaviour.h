/*
 * Keeps track of one displayed screen and of whatever else is open beside it, all addressed by
 * name. SwitchScreenByName replaces the displayed one; showing, hiding and toggling leave that
 * record alone. CanvasSafeArea must be set before OnCreate, which takes over its children as the
 * first screens, and OnFrame has to keep running for background loads to become screens.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "ui/ScreenInfo.h"

// Makes the screens from their templates, shows them, and keeps them in the order in which they lie above
// each other: permanent ones, then screens, then popups.
class CanvasOneAtATimeBehaviour : public Component {
public:
    void LoadScreenByName(const std::string& screenName);
    void SwitchScreenByName(const std::string& screenName);
    void ShowScreenByName(const std::string& screenName);
    void HideScreenByName(const std::string& screenName);
    void ToggleScreenByName(const std::string& screenName);

    bool IsScreenActiveByName(const std::string& screenName) const;
    // Not const, because the answer may put a template into the cache.
    bool HasScreen(const std::string& screenName);
    Ref<SceneObject> GetScreenByName(const std::string& screenName) const;  // "": the displayed one
    Ref<SceneObject> TopActiveScreen() const;
    std::string CurrentScreen() const;
    int GetActivePopupCount() const;
    bool IsAnyPopupActive() const { return GetActivePopupCount() > 0; }

    void ForcePreloadLevelScreens(bool sp);
    // A plain number picks this overload and a bool the other one, so the type of the argument
    // matters.
    void ForcePreloadLevelScreens(int raceType);
    void CollectGarbage();  // destroys hidden screens that nothing needs soon
    bool ShouldCollectGarbageAfterScreen(const std::string& screenName) const;
    // Ignores the flag for permanent screens, which stay active.
    void SetScreenActive(SceneObject& screen, bool active);
    void SetAsSiblingAfterMusts(SceneObject& object);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

    Ref<SceneObject> CanvasSafeArea;  // the screens' parent

private:
    Ref<Template> GetCachedPrefab(const std::string& screenName);
    Ref<SceneObject> InstantiatePrefabResource(const Ref<Template>& prefab, const std::string& title);
    void CheckPreloads(const std::string& screenName);
    void InstantiateAsyncIsh(const std::string& title);
    void KeepPreloaded(const std::string& title, const Ref<Template>& prefab);
    void LoadMustHave();
    // Not const: it rewrites _preloadedScreens on the way.
    std::vector<std::string> FindNeededScreens();
    bool IsPermanent(const std::string& name) const;
    bool IsScreen(const SceneObject& child) const;
    int SortKey(const SceneObject& screen, const SceneObject& shown) const;
    void HideScreens();  // but for popups
    void KeepShade(const SceneObject& screen, bool active);
    static void ShowNotices();

    std::map<std::string, Ref<SceneObject>> _screens;  // by their names
    // May hold null for names without a template. CollectGarbage leaves it alone.
    std::map<std::string, Ref<Template>> _cachedScreens;
    Ref<SceneObject> displayedScreen;
    // Set by SwitchScreenByName, so it is empty until the first switch, though OnCreate already
    // sets displayedScreen.
    std::string displayedScreenName;
    ScreenInfo _screenInfo;
    // Overrides the usual order by name; a higher number lies further up.
    std::map<std::string, int> _popupPriority{{"PopupSpinningWheel", 2},
                                              {"PopupOutOfItems", 3},
                                              {"PopupShop", 2},
                                              {"PopupFirstPurchase", 3},
                                              {"WheelPartReward", 3}};
    int _shadeLeft = 0;  // the frame in which a popup was last hidden
    std::vector<std::string> _preloadedScreens;
    // Requests under way, by screen name; OnFrame removes them when they are done.
    std::map<std::string, std::shared_ptr<ResourceRequest>> _loading;
};
