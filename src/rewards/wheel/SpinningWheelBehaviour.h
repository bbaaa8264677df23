#pragma once

#include "rewards/wheel/WheelOfFortuneBehaviour.h"
#include "rewards/wheel/WheelScrollView.h"
#include "ui/GameScreenType.h"

// What both screens of the prize wheel have in common: a regular wheel and a golden one, the way to spin
// them, and the panel that shows what was won.
class SpinningWheelScreen : public Component {
public:
    enum class WheelWindowState { RegularReady, PremiumNeedsPurchase, PremiumAvailable, PremiumTimeout };

    static WheelWindowState GetState();
    void OnSpinClicked(bool automatic);
    void OnClaimClicked();
    void OnBackClicked();
    void OnSpinningComplete();
    void SetClaiming(bool claim);

    void Describe(Fields& fields) override;
    void OnDisable() override;

protected:
    bool IsFree() const { return !_spinning && !_claiming; }
    void Open();
    void ListenToWheels();
    void ShowTimeAndTickets() const;
    virtual void StartWheel(bool isPremium);
    virtual GameScreenType ScreenType() const = 0;
    virtual void OnMoreClicked() = 0;
    virtual void OnGetPremium() = 0;
    static void PopupOutOfItem();

    Ref<Button> _spinButton;
    Ref<Button> _backButton;
    Ref<Button> _claimButton;
    Ref<Button> _moreTicketsButton;
    Ref<Button> _getPremiumButton;
    Ref<Button> _dropTableButton;
    Ref<SceneObject> _claimPanel;
    Ref<WheelOfFortuneBehaviour> _regularWheel;
    Ref<WheelOfFortuneBehaviour> _premiumWheel;
    Ref<Label> _timeoutText;
    Ref<Label> _title;
    Ref<Label> _ticketCost;
    Ref<SceneObject> _getPremiumContainer;
    Ref<SceneObject> _dropTable;
    bool _addedListener = false;
    WheelWindowState State = WheelWindowState::RegularReady;
    bool _spinning = false;
    bool _claiming = false;

private:
    void ShowDropTable();
};

// The prize wheels side by side.
class NewSpinningWheelBehaviour : public SpinningWheelScreen {
public:
    void EnableSpinButton();
    void SetWheel(int index);
    void OnSpinClickedButton();
    void SetPremiumWheel(bool premium);
    bool spinEnabled() const { return IsFree(); }
    bool IsRegularChosen() const { return wheelScroll->IsChosen(0); }

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

protected:
    void StartWheel(bool isPremium) override;
    GameScreenType ScreenType() const override { return GameScreenType::PopupNewSpinWheel; }
    void OnMoreClicked() override;
    void OnGetPremium() override;

private:
    void OfferTickets() {
        if (IsFree()) PopupOutOfItem();
    }
    void ShowChoice() const;
    void LockWheels() const;

    Ref<Label> _ticketNum;
    Ref<Label> _freeticketNum;
    Ref<SceneObject> _nextSpin;  // the line with the time
    Ref<WheelScrollViewBehaviour> wheelScroll;
    std::vector<Ref<Toggle>> _choices;  // another way to choose a wheel
    Ref<SceneObject> _mask;             // while one turns
    Ref<SceneObject> _gray;             // on the regular wheel, while it can't be spun
};

// An older form, with one wheel at a time. No template has it yet.
class PopupSpinningWheelBehaviour : public SpinningWheelScreen {
public:
    void EnableSpinButton(bool canSpin);
    void OnSpinClickedButton() { OnSpinClicked(false); }
    void SetPremiumWheel(bool premium);

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

protected:
    GameScreenType ScreenType() const override { return GameScreenType::PopupSpinningWheel; }
    void OnMoreClicked() override { PopupOutOfItem(); }
    void OnGetPremium() override;
};

// How likely each prize is.
class DailySpinDropTableBehaviour : public Component {
public:
    void OkPressed();

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<Label> _title;
    std::vector<Ref<Label>> _dropTexts;
    Ref<Button> _ok;
};
