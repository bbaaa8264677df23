#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "ui/UIButtonSimpleDelegate.h"

// Over the game, for its developers: one panel (F1) starts any level, the other (F2) changes what the player
// has.
class DebugBehaviour : public Component {
public:
    static inline bool StuffBeingDebugged = false;  // one of the panels is open
    static inline Ref<DebugBehaviour> instance;

    void OnClick();
    void OnClickOther();
    static void Minimize();

    void OnCreate() override;
    void OnFrame() override;

private:
    void Toggle(Ref<SceneObject> panel, Ref<SceneObject> other);

    Ref<UIButtonSimpleDelegate> fpsDisplayAlsoButton;
    Ref<UIButtonSimpleDelegate> otherDisplayAlsoButton;
    Ref<SceneObject> panelLevelsDebug;
    Ref<SceneObject> panelOtherDebug;
};

class DebugOtherPanelBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    void AddPart();
    void RemovePart();
    void AddRandomPart();
    using Change = bool (*)(int type, int bikeId, int count);
    void ChangePart(Change change, const char* done, const char* failed) const;

    Ref<Button> _achievements;
    Ref<Button> _tutorial;
    Ref<Button> _resetSpins;
    Ref<Button> _bikePartAdd;
    Ref<Button> _bikePartRemove;
    Ref<Button> _bikePartRandomAdd;
    Ref<Button> _bikePartClearAll;
    Ref<InputField> _bikePartInput;  // "type,bike,count"
};

// Changes coins, cups, stars and locks while the game runs in development mode.
class DevelopmentBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;

private:
    Ref<SceneObject> ObjectPanel;
    Ref<SceneObject> ButtonObject;
    Ref<Button> AddCoins;
    Ref<Button> RemoveCoins;
    Ref<Button> AddCups;
    Ref<Button> RemoveCups;
    Ref<Button> AddStars;
    Ref<Button> RemoveStars;
    Ref<Button> UnlockLevels;
    Ref<Button> UnlockBikes;
    Ref<Button> ResetAll;
    Ref<Button> ShowInfo;
};

// Shows whether development mode is on.
class DevToggleBehaviour : public Component {
public:
    void OnCreate() override { toggle = Get<::Toggle>(); }
    void OnFrame() override;

private:
    Ref<::Toggle> toggle;
};

enum class DebugModeRestrictionType { Whatevs, OnlyIfDebug, OnlyIfNotDebug };

// Hides its object in the wrong kind of build.
class ShowOnlyInDebugMode : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    DebugModeRestrictionType Restriction = DebugModeRestrictionType::Whatevs;
};
