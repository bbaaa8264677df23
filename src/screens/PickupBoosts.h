#pragma once

#include "engine/ui/Button.h"
#include "ui/UIDelegates.h"

// The boosts that once lay on the track. Players who still own some see them as toggles.

struct BoostRecord;

// No template has it yet.
class BoostToggleBehaviour : public Component {
public:
    std::string key;  // as `DataManager::Boosts` knows it
    void SetCount(int value);

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Label> countText;
    Ref<Toggle> toggle;
    Ref<UIClickIndexDelegate> cid;
};

// In the race: fades away once it has begun, and shows that one is spent. No template has it yet.
class GameBoostToggleBehaviour : public Component {
public:
    std::string key;
    void Init();
    void ShowRecord();
    void FadeOut() { fadeOut = true; }

    void Describe(Fields& fields) override;
    void OnCreate() override { Init(); }
    void OnEnable() override;
    void OnFrame() override;

private:
    const BoostRecord* Record() const;
    void SetCount(int value);
    void SetAlpha(float alpha);

    Ref<Label> minusText;
    Ref<Label> countText;
    Ref<Toggle> toggle;
    std::vector<Ref<Image>> pictures;
    bool fadeOut = false;
};

// No template has it yet.
class GameBoostPanelBehaviour : public Component {
public:
    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<SceneObject> content;
    std::vector<Ref<GameBoostToggleBehaviour>> boostToggleBehaviours;
};
