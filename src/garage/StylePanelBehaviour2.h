#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"
#include "ui/UIDelegates.h"

class BikeRecord;
class Template;

// One rider in the row of helmets.
class StyleEntryBehaviour : public Component {
public:
    Ref<UIClickIndexDelegate> clickIndexDelegate;

    int StyleID() const { return styleID; }  // the id of his bike
    void SetStyleID(int id);
    void Actualize();
    void SetLockState(bool isLocked);
    void UpdateLockState();
    void UpdateToggle(bool on);
    void UpdateNotification(bool showNotif);
    void UpdateTestAdNotification(bool showNotif);

    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    int styleID = 0;
    bool initialized = false;
    bool locked = false;
    Ref<Image> _iconImageLocked;
    Ref<Image> _iconImageUnlocked;
    Ref<SceneObject> _locked;
    Ref<SceneObject> _unlocked;
    Ref<LayoutElement> _layout;
    float _lockedWidth = 90;
    float _unlockedWidth = 120;
    Ref<SceneObject> _markLocked;  // of the one on display
    Ref<SceneObject> _markUnlocked;
    Ref<SceneObject> _notification;        // an upgrade can be bought
    Ref<SceneObject> _testAdNotification;  // can be tried after a video
};

// The riders by their helmets, below the carousel. It carries the name "BikePanel".
class StylePanelBehaviour2 : public Component {
public:
    Action<int> PanelDelegate;  // told of the place of the bike that the player picks
    std::vector<Ref<StyleEntryBehaviour>> StyleEntryBehaviours;
    int ActiveStyleIndex = 0;

    void Init();
    void SetToggleByIndex(int index);
    void CenterOnActiveToggle() { CenterOnItem(); }
    void OnButtonClick(int id);
    void UpdateAllNotifications();
    void UnlockCurrentToggle();
    const Ref<StyleEntryBehaviour>& ActiveStyle() const { return _activeStyle; }

    // Can the player pay the next level of an upgrade, with parts of this bike if it asks for some?
    static bool HasEnoughParts(const BikeRecord& bike, int type);
    static bool CanUseParts(BikeRecord& bike);  // in any of its upgrades

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override { CenterOnItem(); }

private:
    void CenterOnItem();

    Ref<SceneObject> _container;
    Ref<Template> _prefab;
    Ref<ScrollView> _scrollRect;
    bool _initialized = false;
    Ref<StyleEntryBehaviour> _activeStyle;
};

// A list that follows the finger only after it has gone some way.
class StylePanelScroll : public ScrollView {
public:
    void Describe(Fields& fields) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    float _minDistance = 50;
    bool _allowScroll = false;
    vec2 _startPoint{0};
    float _direction = 0;
};
