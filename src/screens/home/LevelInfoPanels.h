#pragma once

#include <memory>

#include "data/LevelRecord.h"
#include "engine/ui/Button.h"

class BikeRecord;
class BikeRequirementInfo;

// How hard a level is, and what it pays. No template has it yet.
class LevelInfoPanelBehaviour : public Component {
public:
    void SetDifficulty(RaceDifficultyLevel difficulty);
    void SetCoint(int coins);

    void OnCreate() override { FindParts(); }

private:
    void FindParts();

    Ref<SceneObject> _difficultyPanel;
    Ref<Label> _difficultyText;
    Ref<SceneObject> _coinPanel;
    Ref<Label> _coinText;
    vec3 _regularPosition{0};  // of the coins, where no difficulty is shown
    vec3 _defaultPosition{0};
};

// What a bike asks for before it can be ridden. No template has it yet.
class LevelsBikeInfoPanelBehaviour : public Component {
public:
    void Init(std::shared_ptr<BikeRecord> reqData);
    void Show();
    void HideAll();
    void ShowRequirements();
    void ShowUnlocked();
    void Reload();
    void Clear();
    void Load();

    void OnCreate() override;
    void OnEnable() override { Show(); }

private:
    Ref<SceneObject> _container;  // of the rows
    Ref<SceneObject> _requirements;
    Ref<SceneObject> _unlocked;
    std::shared_ptr<BikeRecord> _bikeRecord;
    bool _initialized = false;
};

class LevelsBikeRequirementRowBehaviour : public Component {
public:
    void Init(std::shared_ptr<BikeRequirementInfo> req);
    void SetUp();

    void OnCreate() override { FindParts(); }
    void OnEnable() override { SetUp(); }

private:
    void FindParts();

    std::shared_ptr<BikeRequirementInfo> _requirement;
    Ref<Label> _label;
    Ref<Toggle> _toggle;
    bool _awakeDone = false;
    bool _initialized = false;
};
