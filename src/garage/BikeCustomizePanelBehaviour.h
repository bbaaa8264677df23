#pragma once

#include "engine/base/Action.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "ui/IUIManager.h"

class BikeInfoPanelBehaviour;
class BikeRecord;
class Garage_CharacterScrollView;
class StylePanelBehaviour2;
class UnlockEffectBehaviour;
class UpgradeRowWindow;

// Keeps carousel, helmets and facts on the same bike. Looking at one doesn't choose it yet.
class BikeCustomizePanelBehaviour : public Component, public IUIManager {
public:
    Action<> LoadLevelDelegate;  // starts the race

    void Init();
    void Load();
    void SetRider(int index);
    void ToggleSelected();
    void ConfirmPanelVisibility(int index);
    void Save();
    void LoadLevel() { LoadLevelDelegate(); }
    void UnlockStyle();  // buys the bike on display
    void AdWatched();
    void Changed(GameScreenType screen) override;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;  // keys browse, too

private:
    void Refresh();  // the player has other bikes, coins or parts now
    void Report(const BikeRecord& bike, bool success) const;

    Ref<StylePanelBehaviour2> _stylePanelBehaviour;
    Ref<Garage_CharacterScrollView> _garage_CharacterScrollView;
    Ref<BikeInfoPanelBehaviour> _bikeInfo;
    Ref<SceneObject> _newBikeSparkles;
    Ref<UpgradeRowWindow> _upgradeRowWindow;
    int _bikeIndex = 0;
    int _heardIndex = -1;  // whose sound was played last
    Ref<UnlockEffectBehaviour> _buyEffect;
};
