/*
 * Keeps the window state, the record of one bike and two running counts of selected parts, generic
 * and specific, each with a part record of its own.
 */
#pragma once

#include "garage/UpgradeRowWindow.h"

// Sells the upgrades of the bike on display, for coins and parts.
class UpgradeRowController : public qvt::core::ui::TrelController<UpgradeRowWindowData> {
public:
    // UpgradeRowWindow passes either its parameter struct or a plain bool, so the type held in the
    // std::any has to be checked before it is read.
    void Open(const std::any& parameters) override;

protected:
    void OnWindowBound() override;

private:
    using Row = std::shared_ptr<UpgradeRowData>;
    using Item = std::shared_ptr<UpgradeRowInfoItemData>;

    void SetBasicView();
    void SetInfoView(bool disabled, int type = 0);
    void ShowSelection();
    void FetchParts(int type);
    void PartPressed(Item item);
    void CloseInfo();
    void ResetInfo();
    void LockedPressed();
    void UpgradePressed(Row row);
    void BuyPressed(Row row);
    void TryBuy(BikeUpgrade& track, bool withPart);
    void TakeParts(int type, bool generic, int count) const;
    void ReportCoins(bool success, int price, int type) const;

    UpgradeRowWindowData _state;
    std::shared_ptr<BikeRecord> _record;
    int _genericsSelected = 0;
    int _specificsSelected = 0;
    std::shared_ptr<BikePartRecord> _genericPart;
    std::shared_ptr<BikePartRecord> _specificPart;
    Action<> _callback;
    Action<bool> _notification;
};
