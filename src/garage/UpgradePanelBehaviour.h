#pragma once

#include <memory>

#include "engine/ui/Graphic.h"

class BikeRecord;
class BikeUpgrades;
class StylePanelBehaviour2;
class UnlockEffectBehaviour;
class UpgradeRowWindow;

// The power of a bike, in words.
class TotalUpgradeInfoBehaviour : public Component {
public:
    void SetValue(const BikeUpgrades& upgrades, bool isLocked);
    void Describe(Fields& fields) override;

private:
    Ref<Label> _title;
    Ref<Label> _infoTitle;
};

// A level as a row of pictures. No template has it yet.
class TotalUpgradeBarBehaviour : public Component {
public:
    std::vector<Ref<Sprite>> levelType;  // empty, reached, closed

    void Set(int level);
    void SetClosedLevels(int level);
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    std::vector<Ref<Image>> _bars;
};

// The upgrades of the bike on display.
class UpgradePanelBehaviour : public Component {
public:
    void Set(std::shared_ptr<BikeRecord> bike);
    void SetPerformaceText();
    void UpdateNotifications(bool show);
    void Upgrade();  // after each purchase

    void Describe(Fields& fields) override;

private:
    Ref<UpgradeRowWindow> _upgradeRowWindow;
    std::shared_ptr<BikeRecord> _bikeRecord;
    Ref<TotalUpgradeInfoBehaviour> _performanceInfo;
    Ref<UnlockEffectBehaviour> _buyEffect;
    Ref<StylePanelBehaviour2> _stylePanel;
};
