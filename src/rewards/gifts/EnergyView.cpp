/*
 * Shows the energy state and handles the buttons of two components. EnergyView reads the fill, the
 * amount left and the time to the next energy from EnergyService in every late frame, and is a
 * listener of that service from OnEnable to OnDisable. OutOfEnergyBehaviour only ties its button
 * to the closing of its popup.
 */
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "engine/scene/Fields.h"
#include "rewards/gifts/EnergyService.h"
#include "ui/UIButtonSimpleDelegate.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

// How much energy there is, and when more comes. No template has it yet.
class EnergyView : public Component, public IEnergyDataCallback {
public:
    // The callbacks have nothing to do, since OnLateFrame reads the current values anyway.
    void AddedEnergy(int) override {}
    void RemovedEnergy(int) override {}
    void AddedOverTime(int) override {}

    void Describe(Fields& fields) override {
        fields("_buyButton", _buyButton);
        fields("_fillImage", _fillImage);
        fields("_amountText", _amountText);
        fields("_timeText", _timeText);
    }
    void OnEnable() override {
        if (_buyButton) _buyButton->buttonDelegate = Action<>(this, &EnergyView::PressedBuy);
        EnergyService::Instance().AddListener(this);
    }
    // Undoes the AddListener of OnEnable; without it the service would go on holding a disabled
    // view.
    void OnDisable() override { EnergyService::Instance().RemoveListener(this); }
    void OnLateFrame() override {
        using qvt::core::extensions::DateTimeExtensions::ToPrettyTimeString;
        IEnergyData& energy = EnergyService::Instance();
        // The image is checked here, while the two texts go through TrySetText with their labels
        // as they are.
        if (_fillImage) _fillImage->FillAmount = energy.FillAmount();
        TrySetText(_amountText, energy.EnergyLeft());
        TrySetText(_timeText, ToPrettyTimeString(energy.TimeTillNextEnergy(0), false));
    }

private:
    void PressedBuy() {}

    Ref<UIButtonSimpleDelegate> _buyButton;
    Ref<Image> _fillImage;
    Ref<Label> _amountText;
    Ref<Label> _timeText;
};

class OutOfEnergyBehaviour : public Component {
public:
    void Describe(Fields& fields) override {
        fields("_title", _title);
        fields("_subTitle", _subTitle);
        fields("_buyButton", _buyButton);
    }
    void OnEnable() override {
        // Used without a check, unlike in EnergyView, so the button field must be filled in before
        // the component is enabled.
        _buyButton->buttonDelegate = Action<>(this, &OutOfEnergyBehaviour::PressedBuy);
    }

private:
    void PressedBuy() { UIManager::ToggleScreen(GameScreenType::PopupOutOfEnergy, false); }

    Ref<Label> _title;
    Ref<Label> _subTitle;
    Ref<UIButtonSimpleDelegate> _buyButton;
};

template struct Registered<EnergyView>;
template struct Registered<OutOfEnergyBehaviour>;
