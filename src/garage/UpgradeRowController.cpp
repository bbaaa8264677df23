/*
 * Runs the purchase of bike upgrades: it shows a row per upgrade, lets the player pick parts and
 * takes coins and parts for the next level. Open sets the bike, presses in the window come back as
 * events, and the handlers change the counts or _state and call Dirtied on the data so that the
 * views redraw. Two counts, for generic parts and parts of this bike, hold the selection; nothing
 * is taken until BuyPressed has checked them and TryBuy pays. While RaceState::LockButtons is set,
 * the press handlers do nothing.
 */
#include "garage/UpgradeRowController.h"

#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "data/RaceState.h"
#include "garage/PurchaseManager.h"
#include "garage/StylePanelBehaviour2.h"
#include "ui/AlertManager.h"

static void Alert(const char* key, AlertType type = AlertType::Error) {
    AlertManager::Instance().Call(Translated(key), type);
}

static int CountOf(const std::shared_ptr<BikePartRecord>& part) { return part ? part->Count : 0; }

void UpgradeRowController::OnWindowBound() {
    using qvt::core::ui::EventDispatcherExtensions::Subscribe;
    auto& events = Window->EventDispatcher();
    Subscribe(events, UpgradeRowInfoItem::EventItemPressed,
              Action<Item>(this, &UpgradeRowController::PartPressed));
    Subscribe(events, UpgradeRowInfoPanel::EventClosePressed,
              Action<>(this, &UpgradeRowController::CloseInfo));
    Subscribe(events, UpgradeRowInfoPanel::EventResetPressed,
              Action<>(this, &UpgradeRowController::ResetInfo));
    Subscribe(events, UpgradeRowBehaviour::EventLockedPressed,
              Action<>(this, &UpgradeRowController::LockedPressed));
    // Opens the parts panel only; the purchase itself waits for EventBuyPressed.
    Subscribe(events, UpgradeRowBehaviour::EventFakePressed,
              Action<Row>(this, &UpgradeRowController::UpgradePressed));
    Subscribe(events, UpgradeRowBehaviour::EventBuyPressed,
              Action<Row>(this, &UpgradeRowController::BuyPressed));
}

void UpgradeRowController::Open(const std::any& parameters) {
    // A bool, true or false alike, means refresh the bike that is already open.
    if (std::any_cast<bool>(&parameters)) return SetBasicView();
    auto* asked = std::any_cast<UpgradeRowWindow::UpgradeControllerParameters>(&parameters);
    // The same bike again is ignored, which keeps the selection and the open panel.
    if (!asked || asked->record == _record) return;
    _record = asked->record;
    _callback = asked->callback;
    _notification = asked->notification;
    _genericsSelected = _specificsSelected = 0;
    // Has to come first: it creates UpgradeRowInfoData, which SetBasicView uses without a check
    // through ShowSelection.
    SetInfoView(true);
    SetBasicView();
    TrelController::Open(parameters);
}

// --- What is shown ---

void UpgradeRowController::SetBasicView() {
    if (!_record) return;
    if (_state.UpgradeRowData.empty())
        for (int type = 0; type < BikeUpgradeTypeCount; ++type)
            _state.UpgradeRowData.push_back(std::make_shared<UpgradeRowData>());
    for (int type = 0; type < BikeUpgradeTypeCount; ++type) {
        UpgradeRowData& row = *_state.UpgradeRowData[static_cast<std::size_t>(type)];
        row.Record = _record;
        row.Type = type;
        row.HasEnoughParts = StylePanelBehaviour2::HasEnoughParts(*_record, type);
    }
    Window->SetState(_state);
    _notification(StylePanelBehaviour2::CanUseParts(*_record));
    for (const Row& row : _state.UpgradeRowData) row->Dirtied();
    ShowSelection();
}

void UpgradeRowController::FetchParts(int type) {
    // Bike 0 stands for the generic parts; either record may be missing, which CountOf reads as 0.
    _genericPart = BikePartManager::data().GetPartRecord(type, 0);
    _specificPart = BikePartManager::data().GetPartRecord(type, _record->ID());
}

void UpgradeRowController::SetInfoView(bool disabled, int type) {
    if (!_state.UpgradeRowInfoData) _state.UpgradeRowInfoData = std::make_shared<UpgradeRowInfoData>();
    UpgradeRowInfoData& info = *_state.UpgradeRowInfoData;
    info.Disabled = disabled;
    if (!disabled) {
        if (info.Type != type) _genericsSelected = _specificsSelected = 0;  // parts are for one upgrade only
        FetchParts(type);
        const BikeUpgrade* track = _record->Upgrades->GetUpgrade(type);
        info.Type = type;
        info.MaxAmount = track->HasMaxReached() ? 0 : track->GetPartPrice();
        info.RowData =
            std::make_shared<UpgradeRowData>(*_state.UpgradeRowData[static_cast<std::size_t>(type)]);
        // The copy brings the row's listener along; it is dropped before the window gets the
        // state, or the call below would reach the row as well.
        info.RowData->Dirtied = nullptr;
        info.GenericData->BikePart = _genericPart;
        info.SpecificData->BikePart = _specificPart;
        info.GenericData->Type = info.SpecificData->Type = type;
        Window->SetState(_state);
        info.RowData->Dirtied();
    }
    ShowSelection();
}

void UpgradeRowController::ShowSelection() {
    UpgradeRowInfoData& info = *_state.UpgradeRowInfoData;
    info.SelectedAmount = _genericsSelected + _specificsSelected;
    info.GenericData->PartsSelected = _genericsSelected;
    info.SpecificData->PartsSelected = _specificsSelected;
    info.GenericData->Dirtied();
    info.SpecificData->Dirtied();
    info.Dirtied();
}

// --- Presses ---

void UpgradeRowController::LockedPressed() {
    if (!RaceState::LockButtons) Alert("Alert:CantUpgrade");
}

void UpgradeRowController::UpgradePressed(Row row) {
    const BikeUpgrade* track = _record->Upgrades->GetUpgrade(row->Type);
    if (!RaceState::LockButtons && track && !track->HasMaxReached()) SetInfoView(false, row->Type);
}

void UpgradeRowController::PartPressed(Item item) {
    if (RaceState::LockButtons || !item->BikePart) return;
    const BikeUpgrade* track = _record->Upgrades->GetUpgrade(item->Type);
    if (!track || track->HasMaxReached()) return;
    // A level that needs no parts ends here at once, as 0 >= 0; with a price of 5, two generic and
    // three own parts do too.
    if (_genericsSelected + _specificsSelected >= track->GetPartPrice()) return Alert("Alert:ConfirmUpgrade");
    int& selected = item->BikePart->Part.BikeId == 0 ? _genericsSelected : _specificsSelected;
    // Owning none and having selected all that are owned get different alerts.
    if (item->BikePart->Count == 0) return Alert("Alert:NotEnoughPartsMPorSpin");
    if (selected >= item->BikePart->Count) return Alert("Alert:NotEnoughParts");
    ++selected;
    ShowSelection();
}

void UpgradeRowController::CloseInfo() {
    if (RaceState::LockButtons || !_state.UpgradeRowInfoData) return;
    // Set before ResetInfo, whose ShowSelection makes the panel redraw.
    _state.UpgradeRowInfoData->Disabled = true;
    ResetInfo();
}

void UpgradeRowController::ResetInfo() {
    if (RaceState::LockButtons || !_state.UpgradeRowInfoData) return;
    _genericsSelected = _specificsSelected = 0;
    ShowSelection();
}

void UpgradeRowController::BuyPressed(Row row) {
    BikeUpgrade* track = _record->Upgrades->GetUpgrade(row->Type);
    if (RaceState::LockButtons || !track || track->HasMaxReached() || _record->IsLocked()) return;
    bool withPart = track->DoesLevelHavePartRequirement();
    if (withPart) {
        // The records held may be those of another upgrade, so the ones for this row are fetched.
        FetchParts(row->Type);
        int needed = track->GetPartPrice();
        // The sum must match exactly. With 5 needed, a stock of 2 and 2 says there aren't enough,
        // while 4 and 3 with only three selected asks to select more.
        if (_genericsSelected + _specificsSelected != needed)
            return Alert(CountOf(_genericPart) + CountOf(_specificPart) < needed ? "Alert:NotEnoughParts"
                                                                                 : "Alert:SelectMoreParts");
        // The total may fit while one kind is short, so each is compared with its own stock.
        if (CountOf(_genericPart) < _genericsSelected || CountOf(_specificPart) < _specificsSelected)
            return Alert("Alert:NotEnoughParts");
    }
    TryBuy(*track, withPart);
}

void UpgradeRowController::TryBuy(BikeUpgrade& track, bool withPart) {
    // The price is read before BuyUpgrade raises the level, since it is that of the next one.
    int price = track.GetNextLevelPriceInt(), type = static_cast<int>(track.Type());
    // Coins go first: if they don't suffice, the shop opens, the failure is reported and neither
    // parts nor level change.
    if (!PurchaseManager::CoinPurchase(price)) return ReportCoins(false, price, type);
    if (withPart) {
        TakeParts(type, true, _genericsSelected);
        TakeParts(type, false, _specificsSelected);
    }
    ReportCoins(true, price, type);
    track.BuyUpgrade();
    // Comes after coins, parts and level have all changed, so that they are flushed together.
    DataManager::Flush();
    TABikeEvents& events = TAManager::Instance().BikeEvents;
    events.UpdateUpgradeEvent(_record->ID(), type, track.CurrentLevel(), track.CurrentLevel() == 1);
    events.TrackBikeUpgradeEvents();
    Alert("UpgradeCompleted", AlertType::Normal);
    _callback();
    // Cleared before SetBasicView, which ends by showing the selection; SetBasicView in turn
    // refreshes the rows that SetInfoView copies.
    _genericsSelected = _specificsSelected = 0;
    SetBasicView();
    // withPart speaks of the level just bought; after one paid in coins alone the panel is left as
    // it is, unless the upgrade is now maxed.
    if (track.HasMaxReached()) {
        CloseInfo();
    } else if (withPart) {
        SetInfoView(false, type);
    }
}

void UpgradeRowController::TakeParts(int type, bool generic, int count) const {
    int bike = generic ? 0 : _record->ID();
    // Nothing selected or nothing removed means no use to report.
    if (count < 1 || !BikePartManager::data().RemovePart(type, bike, count)) return;
    TAManager::Instance().ItemEvents.TrackItemUseEvent(_record->ID(), type, count, generic);
    ThinkingAnalyticsManager::Instance().useItemEvents.TrackBikeItemUseEvent(
        _record->ID(), type, count, TAUseItemEvents::UpgradeBike, generic);
}

void UpgradeRowController::ReportCoins(bool success, int price, int type) const {
    TACoinEvents& events = TAManager::Instance().CoinEvents;
    // Types count from 0 here but are reported from 1, so type 0 goes out as 1.
    events.UpdateConsumeEvent(TACoinEvents::UpgradeBike, success ? TACoinEvents::Success : TACoinEvents::Fail,
                              _record->ID(), type + 1);
    events.TrackCoinUseEvents(TACoinEvents::UpgradeBike, price);
    ThinkingAnalyticsManager::Instance().useItemEvents.TrackUseItemEvent(
        TAItemEvents::Coins, price, TAUseItemEvents::UpgradeBike,
        static_cast<TAUseItemEvents::UpgradeBikeType>(_record->ID()));
}
