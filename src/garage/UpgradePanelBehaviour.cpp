/*
 * Shows the performance and the upgrades of one bike and reacts to purchases. Set hands the bike
 * to the row window together with two callbacks, Upgrade and UpdateNotifications, through which
 * the window's controller reports back. Upgrade then refreshes marks and text, plays the effects
 * and counts achievements. A separate bar component paints a level over its child images.
 */
#include "garage/UpgradePanelBehaviour.h"

#include <algorithm>

#include "core/extensions/EngineUiExtensions.h"
#include "data/AchievementData.h"
#include "data/BikeData.h"
#include "engine/scene/Fields.h"
#include "garage/BikeVisualUpgradeData.h"
#include "garage/StylePanelBehaviour2.h"
#include "garage/UpgradeRowController.h"
#include "ui/AudioController.h"
#include "ui/animations/UnlockEffectBehaviour.h"

template struct Registered<TotalUpgradeInfoBehaviour>;
template struct Registered<TotalUpgradeBarBehaviour>;
template struct Registered<UpgradePanelBehaviour>;

void TotalUpgradeInfoBehaviour::Describe(Fields& fields) {
    fields("_title", _title);
    fields("_infoTitle", _infoTitle);
}

void TotalUpgradeInfoBehaviour::SetValue(const BikeUpgrades& upgrades, bool isLocked) {
    std::string text = BikeVisualUpgradeData::Instance().Performance(upgrades, isLocked);
    EngineUiExtensions::TrySetText(_title, text);
    EngineUiExtensions::TrySetText(_infoTitle, text);
}

void TotalUpgradeBarBehaviour::Describe(Fields& fields) { fields("levelType", levelType); }
void TotalUpgradeBarBehaviour::OnCreate() {
    for (int i = 0; i < Object().ChildCount(); ++i)
        if (Ref<Image> image = Object().Child(i).Get<Image>()) _bars.push_back(image);
}
// Level 3 on five bars gives three reached and two empty ones; every bar is repainted, so
// SetClosedLevels must come afterwards.
void TotalUpgradeBarBehaviour::Set(int level) {
    for (int i = 0; i < static_cast<int>(_bars.size()); ++i)
        _bars[static_cast<std::size_t>(i)]->Sprite = levelType.at(i < level ? 1 : 0);
}
void TotalUpgradeBarBehaviour::SetClosedLevels(int level) {
    // A negative level is raised to 0, or the cast would turn it into a huge index and no bar
    // would be closed.
    for (auto i = static_cast<std::size_t>(std::max(level, 0)); i < _bars.size(); ++i)
        _bars[i]->Sprite = levelType.at(2);
}

void UpgradePanelBehaviour::Describe(Fields& fields) {
    fields("_upgradeRowWindow", _upgradeRowWindow);
    fields("_performanceInfo", _performanceInfo);
    fields("_buyEffect", _buyEffect);
    fields("_stylePanel", _stylePanel);
}

void UpgradePanelBehaviour::Set(std::shared_ptr<BikeRecord> bike) {
    _bikeRecord = std::move(bike);
    Object().SetActive(true);
    _upgradeRowWindow->UpdateController({_bikeRecord, Action<>(this, &UpgradePanelBehaviour::Upgrade),
                                         Action<bool>(this, &UpgradePanelBehaviour::UpdateNotifications)});
    SetPerformaceText();
}

void UpgradePanelBehaviour::SetPerformaceText() {
    if (_bikeRecord && _bikeRecord->Upgrades)
        _performanceInfo->SetValue(*_bikeRecord->Upgrades, _bikeRecord->IsLocked());
}

void UpgradePanelBehaviour::UpdateNotifications(bool show) {
    // The mark belongs to the active entry, which may be of another bike than the one whose
    // upgrades are shown.
    if (_stylePanel->ActiveStyle() && _bikeRecord &&
        _stylePanel->ActiveStyle()->StyleID() == _bikeRecord->ID())
        _stylePanel->ActiveStyle()->UpdateNotification(show);
}

// Called when the level has already risen and the cost is paid, so everything read here is the new
// state.
void UpgradePanelBehaviour::Upgrade() {
    _stylePanel->UpdateAllNotifications();
    _buyEffect->Upgrade();
    SetPerformaceText();
    AudioController::PlaySound("BikeUpgrade", 0);
    // Maxed upgrades can't be bought again, so a bike gets past this line only with its last
    // purchase.
    if (!_bikeRecord->Upgrades->AllUpgradesMaxed()) return;
    AchievementData::Instance().Increment(AchievementType::OneBikeUpgradedToMax, 1);
    if (std::ranges::all_of(BikeLineupManager::data().GetBikeArray(),
                            [](const auto& bike) { return bike->Upgrades->AllUpgradesMaxed(); }))
        AchievementData::Instance().Increment(AchievementType::AllBikesUpgradedToMax, 1);
}
