/*
 * Shows how many of each part the player owns, grouped by bike. When the window opens, the
 * controller gathers the part records into one nested state and gives it to the window. From there
 * it goes to the scroll list, and each item passes its parts on to its group and draws the title
 * itself. Nothing is written back to the part data.
 */
#include "garage/UpgradeStorageWindow.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "ui/SimpleViews.h"

template struct Registered<UpgradeStorageItemPart>;
template struct Registered<UpgradeStorageItemGroup>;
template struct Registered<UpgradeStorageItem>;
template struct Registered<UpgradeStorageScroll>;
template struct Registered<UpgradeStorageWindow>;

void UpgradeStorageItemPart::Describe(Fields& fields) {
    fields("_icon", _icon);
    fields("_amount", _amount);
    fields("_background", _background);
}

void UpgradeStorageItemPart::Render() {
    EngineUiExtensions::TrySetSprite(_icon, State().Icon);
    _amount->SetText("x" + ToText(State().Amount));
    _background->Tint = State().Color;
}

void UpgradeStorageItem::Describe(Fields& fields) {
    fields("_title", _title);
    fields("_storageItemGroup", _storageItemGroup);
}

void UpgradeStorageItem::SetState(UpgradeStorageItemData state) {
    // Has to come before the next line, which moves the state away.
    _storageItemGroup->SetState(state.StorageItemPartData);
    UIView::SetState(std::move(state));
}

void UpgradeStorageItem::Render() { _title->SetText(State().Name); }

void UpgradeStorageWindow::Describe(Fields& fields) {
    fields("_upgradeStorageScroll", _upgradeStorageScroll);
}
void UpgradeStorageWindow::SetState(const UpgradeStorageData& state) {
    _upgradeStorageScroll->SetState(state.StorageItemData);
}
UpgradeStorageWindow::NewController UpgradeStorageWindow::MakeController() const {
    return std::make_unique<UpgradeStorageController>();
}

void UpgradeStorageController::OnWindowBound() {
    using qvt::core::ui::CloseButtonView;
    qvt::core::ui::EventDispatcherExtensions::Subscribe(
        Window->EventDispatcher(), CloseButtonView::EventCloseClicked, qvt::core::ui::UIEvents::CLICK,
        Action<>(this, &UpgradeStorageController::ClosePopup));
}

// Toggling closes the window because it is open when its button is pressed; called on a closed
// one, this would open it.
void UpgradeStorageController::ClosePopup() { UIManager::ToggleScreen(GameScreenType::UpgradeStorage); }

void UpgradeStorageController::SetViews() {
    BikePartData& parts = BikePartManager::data();
    UpgradeStorageData state;
    // Each group takes BikeUpgradeTypeCount parts. If that were 4, then 20 defined parts would
    // make 5 groups: the universal one and 4 bikes. Group 0 has no bike, which is why group n
    // takes its name from garage record n - 1.
    for (int bike = 0; bike < parts.GetDefinedPartCount() / BikeUpgradeTypeCount; ++bike) {
        UpgradeStorageItemData group;
        group.Name = bike == 0 ? Translated("Universal")
                               : BikeLineupManager::data().GetGarageRecord(bike - 1)->DisplayName;
        for (const auto& record : parts.GetAllPartRecords(bike))
            group.StorageItemPartData.push_back(
                {parts.GetPartSprite(static_cast<int>(record->Part.UpgradeType)), record->Count,
                 record->Part.PartColor});
        state.StorageItemData.push_back(std::move(group));
    }
    Window->SetState(state);
}
