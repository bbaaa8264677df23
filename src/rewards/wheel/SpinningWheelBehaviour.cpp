/*
 * Runs the screens of the prize wheel and the table of chances. In each frame a screen asks
 * SpinManager how things stand, then locks wheels and shows or hides buttons to match. A spin goes
 * through OnSpinClicked to StartWheel, which releases one WheelOfFortuneBehaviour; when that rests
 * it calls OnSpinningComplete, and the claim panel stays until OnClaimClicked. _spinning and
 * _claiming mark these two stretches, and IsFree holds outside both. The two wheels have to be
 * known before ListenToWheels connects them.
 */
#include "rewards/wheel/SpinningWheelBehaviour.h"

#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "rewards/RollOverDay.h"
#include "rewards/shop/PopupOutOfItems.h"
#include "rewards/wheel/SpinManager.h"
#include "ui/AlertManager.h"
#include "ui/AudioController.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;
using qvt::core::extensions::DateTimeExtensions::ToShortTimeString;

template struct Registered<NewSpinningWheelBehaviour>;
template struct Registered<PopupSpinningWheelBehaviour>;
template struct Registered<DailySpinDropTableBehaviour>;

// --- What both screens do ---

void SpinningWheelScreen::Describe(Fields& fields) {
    fields("_spinButton", _spinButton);
    fields("_backButton", _backButton);
    fields("_claimButton", _claimButton);
    fields("_moreTicketsButton", _moreTicketsButton);
    fields("_getPremiumButton", _getPremiumButton);
    fields("_dropTableButton", _dropTableButton);
    fields("_claimPanel", _claimPanel);
    fields("_timeoutText", _timeoutText);
    fields("_title", _title);
    fields("_ticketCost", _ticketCost);
    fields("_getPremiumContainer", _getPremiumContainer);
    fields("_dropTable", _dropTable);
}

// The regular spin comes first: as long as one is to be had, the golden wheel isn't considered.
// After that a golden spin counts as available when it was purchased and not yet consumed;
// purchased and consumed leads back to PremiumNeedsPurchase. PremiumTimeout is not among the
// results.
SpinningWheelScreen::WheelWindowState SpinningWheelScreen::GetState() {
    SpinManager& spins = SpinManager::Instance();
    if (spins.CanSpinRegular()) return WheelWindowState::RegularReady;
    return spins.PremiumConsumed || !spins.PurchasedPremium ? WheelWindowState::PremiumNeedsPurchase
                                                            : WheelWindowState::PremiumAvailable;
}

// The common start of both screens, called from their OnEnable. RollOverDay goes before GetState,
// so that State already reflects what it changed. Both flags are cleared because the component may
// have been disabled in the middle of a spin or with a prize unclaimed.
void SpinningWheelScreen::Open() {
    RollOverDay();
    SpinManager::Instance().LastSeenTime = ServerTime::Now();
    DataManager::ShowedWoFPointers = true;
    TrySetActive(_dropTable, false);
    State = GetState();
    _spinning = _claiming = false;
    TrySetActive(_claimPanel, false);
    using Screen = SpinningWheelScreen;
    _dropTableButton->Clicked.AddOnce(Action<>(this, &Screen::ShowDropTable));
    _claimButton->Clicked.AddOnce(Action<>(this, &Screen::OnClaimClicked));
    _backButton->Clicked.AddOnce(Action<>(this, &Screen::OnBackClicked));
    _moreTicketsButton->Clicked.AddOnce(Action<>(this, &Screen::OnMoreClicked));
    _getPremiumButton->Clicked.AddOnce(Action<>(this, &Screen::OnGetPremium));
}

// Assigns the callback instead of adding to it, so calling this at each OnEnable doesn't pile up
// handlers. Both wheels must be set by then: the side-by-side screen takes them from its scroll
// view first, the other one has them from its fields.
void SpinningWheelScreen::ListenToWheels() {
    for (const auto& wheel : {_regularWheel, _premiumWheel})
        wheel->onSpinningComplete = Action<>(this, &SpinningWheelScreen::OnSpinningComplete);
}

// A delayed OfferTickets may still be due from OnMoreClicked, and it has no place on a closed
// screen. The waiting mark that OnSpinClicked set is taken back here too, in case nobody pressed
// claim.
void SpinningWheelScreen::OnDisable() {
    CancelCalls();
    SpinManager::Instance().SetPrizeWaiting(false);
}

// Held back while a wheel turns, but not while a prize waits to be claimed.
void SpinningWheelScreen::ShowDropTable() {
    if (!_spinning) TrySetActive(_dropTable, true);
}

void SpinningWheelScreen::ShowTimeAndTickets() const {
    TrySetText(_timeoutText, ToShortTimeString(SpinManager::Instance().GetTimeTillSpin()));
    TrySetText(_ticketCost, " " + ToText(DataManager::TicketsOwned));
}

// _spinning has to be set before StartWheel, because the side-by-side screen overrides that and
// its SetWheel asks IsFree. DrawPart also comes before the wheel is released, since the wheel
// later reads the reward index to find where to stop. The golden wheel is taken either on demand,
// with automatic true after a purchase, or because State says that a golden spin is available.
void SpinningWheelScreen::OnSpinClicked(bool automatic) {
    TAManager::Instance().SpinEvents.IncreaseSpinClickedAmount();
    _spinning = true;
    SpinManager::Instance().SetPrizeWaiting(true);
    SpinManager::Instance().DrawPart();
    StartWheel(automatic || State == WheelWindowState::PremiumAvailable);
}

// It may still rest on its last prize; locked, it is ready again in the next frame.
void SpinningWheelScreen::StartWheel(bool isPremium) {
    SpinManager::Instance().RegularToggleIsOn = !isPremium;
    WheelOfFortuneBehaviour& wheel = isPremium ? *_premiumWheel : *_regularWheel;
    wheel.SetLocked(true);
    // Only a request: the wheel takes it up in its own OnFrame, once it is in PreStart and its
    // toggle, if it has one, is on. Until then the request stays.
    wheel.AllowSpin = true;
}

// Claiming begins before _spinning ends, so IsFree doesn't become true in between and no new spin
// can slip in.
void SpinningWheelScreen::OnSpinningComplete() {
    SetClaiming(true);
    AudioController::PlaySound("WoFReward", 0);
    _spinning = false;
}

void SpinningWheelScreen::SetClaiming(bool claim) {
    _claiming = claim;
    TrySetActive(_claimPanel, claim);
}

// With _spinning already false, this makes IsFree true again and opens the way to the next spin.
void SpinningWheelScreen::OnClaimClicked() {
    SetClaiming(false);
    SpinManager::Instance().SetPrizeWaiting(false);
}

// An open table of chances takes the first press, which closes just the table; the next press
// leaves the screen. The outcome is added before TrackSpinEvents, so that it is part of what is
// reported.
void SpinningWheelScreen::OnBackClicked() {
    if (_dropTable && _dropTable->Active()) return TrySetActive(_dropTable, false);
    TASpinEvents& visit = TAManager::Instance().SpinEvents;
    visit.AddUserOutcome(TASpinEvents::Left);
    visit.TrackSpinEvents();
    ThinkingAnalyticsManager::Instance().useItemEvents.TrackUseItemEvent(
        TAItemEvents::Tickets, 1, TAUseItemEvents::Spin_lottery, TAUseItemEvents::NotUpgrade);
    UIManager::ToggleScreen(ScreenType());
}

void SpinningWheelScreen::PopupOutOfItem() {
    // Set before the popup is toggled, so that it finds the product in place when it opens.
    PopupOutOfItems::ProductType = ProductType::DailySpin;
    UIManager::ToggleScreen(GameScreenType::PopupOutOfItems, true);
}

// --- The wheels side by side ---

void NewSpinningWheelBehaviour::Describe(Fields& fields) {
    SpinningWheelScreen::Describe(fields);
    fields("_ticketNum", _ticketNum);
    fields("_freeticketNum", _freeticketNum);
    fields("_nextSpin", _nextSpin);
    fields("wheelScroll", wheelScroll);
    fields("_choices", _choices);
    fields("_mask", _mask);
}

// The place of a toggle in _choices is the number of its wheel, 0 for the regular and 1 for the
// golden one. Switching off is ignored: when the choice moves from one toggle to another, only the
// new one should move the row.
void NewSpinningWheelBehaviour::OnCreate() {
    for (std::size_t i = 0; i < _choices.size(); ++i)
        _choices[i]->Changed.Add(Action<bool>(this, [this, i](bool isOn) {
            if (isOn) SetWheel(static_cast<int>(i));
        }));
}

// Init and Load go before the calls of Wheel, which fetch what is in the row. OnFrame at the end
// sets texts, locks and buttons at once, so that the screen doesn't first appear with old ones.
void NewSpinningWheelBehaviour::OnEnable() {
    Open();
    wheelScroll->panelDelegate = Action<int>(this, &NewSpinningWheelBehaviour::SetWheel);
    wheelScroll->Init();
    wheelScroll->Load();
    _regularWheel = wheelScroll->Wheel(0).Get<WheelOfFortuneBehaviour>();
    _premiumWheel = wheelScroll->Wheel(1).Get<WheelOfFortuneBehaviour>();
    _gray = wheelScroll->Wheel(0).Find("Wheel/Closed");
    ListenToWheels();
    OnFrame();
}

void NewSpinningWheelBehaviour::EnableSpinButton() {
    TrySetSceneObjectActive(_spinButton, IsFree() && IsRegularChosen());
    // This method runs in every frame, so the flag makes sure that the handler is added once in
    // the life of the screen. With a second one, a single click would be handled twice.
    if (!std::exchange(_addedListener, true))
        _spinButton->Clicked.Add(Action<>(this, &NewSpinningWheelBehaviour::OnSpinClickedButton));
    // It still answers, but with the reason.
    if (Ref<Image> face = _spinButton->Get<Image>())
        face->Look = SpinManager::Instance().CanSpinRegular() ? Look::Plain : Look::Grey;
}

// The one that turns stays in view, also if the row was still gliding.
void NewSpinningWheelBehaviour::SetWheel(int index) {
    // While a wheel turns or its prize waits, the requested index is replaced. With the regular
    // wheel in use, a request for 1 becomes 0.
    if (!IsFree()) index = SpinManager::Instance().RegularToggleIsOn ? 0 : 1;
    wheelScroll->CenterOnSelectedItemSmooth(index, -1);
    ShowChoice();
}

void NewSpinningWheelBehaviour::ShowChoice() const {
    for (std::size_t i = 0; i < _choices.size(); ++i) {
        bool isChosen = wheelScroll->IsChosen(static_cast<int>(i));
        // Setting a toggle in a way that raises Changed would call SetWheel from the handler in
        // OnCreate, and that calls ShowChoice again. Hence the quiet form, and only where the
        // toggle differs.
        if (_choices[i]->IsOn() != isChosen) _choices[i]->SetQuietly(isChosen);
    }
}

// A wheel starts only while its own Toggle is on, so this decides which of the two may take up a
// spin.
void NewSpinningWheelBehaviour::SetPremiumWheel(bool premium) {
    _regularWheel->Get<Toggle>()->SetIsOn(!premium);
    _premiumWheel->Get<Toggle>()->SetIsOn(premium);
}

// RollOverDay waits until the screen is free, so that a new day doesn't change the numbers under a
// turning wheel. State is read next, because LockWheels depends on it. EnableSpinButton sets
// visibility and look; the loop at the end then keeps the buttons from answering while the row is
// dragged.
void NewSpinningWheelBehaviour::OnFrame() {
    if (IsFree()) RollOverDay();
    State = GetState();
    LockWheels();
    ShowTimeAndTickets();
    ShowChoice();
    TrySetActive(_mask, _spinning);
    int freeSpins = DataManager::FreeTicketsOwned + SpinManager::Instance().FreeTickesDaily;
    TrySetText(_ticketNum, ToText(DataManager::TicketsOwned));
    TrySetText(_freeticketNum, ToText(freeSpins));
    // While a golden spin waits for its prize, no time counts down.
    TrySetActive(_nextSpin,
                 SpinManager::Instance().FreeTickesDaily < 1 && !SpinManager::Instance().CanSpinPremium());
    TrySetText(_title, Translated(IsRegularChosen() ? "DailySpin" : "PremiumSpin"));
    TrySetSceneObjectActive(_backButton, IsFree());
    TrySetActive(_getPremiumContainer, IsFree() && !IsRegularChosen());
    EnableSpinButton();
    TrySetActive(_claimPanel, _claiming);
    for (const auto& button : {_spinButton, _getPremiumButton, _backButton})
        TrySetInteractable(button, !wheelScroll->IsDragging());
}

// RegularReady opens the regular wheel and locks the golden one. PremiumNeedsPurchase locks both.
// PremiumAvailable locks neither, but the regular wheel is shown closed through _gray. Unlocking
// in each frame does no harm, since SetLocked(false) changes a wheel only if it was locked.
void NewSpinningWheelBehaviour::LockWheels() const {
    bool isRegular = State == WheelWindowState::RegularReady;
    TrySetActive(_gray, !isRegular);
    _premiumWheel->SetLocked(State != WheelWindowState::PremiumAvailable);
    _regularWheel->SetLocked(State == WheelWindowState::PremiumNeedsPurchase);
}

void NewSpinningWheelBehaviour::OnSpinClickedButton() {
    if (!IsFree()) return;
    if (IsRegularChosen() && SpinManager::Instance().CanSpinRegular()) return OnSpinClicked(false);
    // The game ended while the golden wheel turned. That spin is still to come, before any other.
    if (SpinManager::Instance().CanSpinPremium()) return SetWheel(1);
    AlertManager::Instance().Call(Translated("RegularTicketsNotEnough"), AlertType::Normal);
}

// The base goes first because it sets RegularToggleIsOn. By now _spinning is true, so SetWheel
// ignores its argument and goes by that value; the other way round it would centre the wheel of
// the spin before.
void NewSpinningWheelBehaviour::StartWheel(bool isPremium) {
    SpinningWheelScreen::StartWheel(isPremium);
    SetWheel(isPremium ? 1 : 0);
}

void NewSpinningWheelBehaviour::OnGetPremium() {
    // IsFree is asked before PurchasePremium, so a press during a spin or an unclaimed prize buys
    // nothing. A refused purchase ends here too.
    if (!IsFree() || !SpinManager::Instance().PurchasePremium()) return;
    State = WheelWindowState::PremiumAvailable;
    OnSpinClicked(true);
}

// With the golden wheel in view the popup opens at once. From the regular wheel the row first
// glides over, and the popup follows after the delay. OfferTickets asks IsFree again, as a spin
// may have begun meanwhile.
void NewSpinningWheelBehaviour::OnMoreClicked() {
    if (!IsRegularChosen()) return PopupOutOfItem();
    SetWheel(1);
    CallLater(Action<>(this, &NewSpinningWheelBehaviour::OfferTickets), 0.7);
}

// --- One wheel at a time ---

void PopupSpinningWheelBehaviour::Describe(Fields& fields) {
    SpinningWheelScreen::Describe(fields);
    fields("_regularWheel", _regularWheel);
    fields("_premiumWheel", _premiumWheel);
}

void PopupSpinningWheelBehaviour::OnEnable() {
    Open();
    ListenToWheels();
    EnableSpinButton(State == WheelWindowState::RegularReady);
}

// Called in each frame, so the listener changes only when canSpin does. From false to true it is
// added, a second true returns early, and the next false removes it. _addedListener outlives a
// closing of the screen and so keeps matching the button.
void PopupSpinningWheelBehaviour::EnableSpinButton(bool canSpin) {
    TrySetSceneObjectActive(_spinButton, canSpin);
    if (canSpin == std::exchange(_addedListener, canSpin)) return;
    Action<> spin(this, &PopupSpinningWheelBehaviour::OnSpinClickedButton);
    if (canSpin) {
        _spinButton->Clicked.Add(spin);
    } else {
        _spinButton->Clicked.Remove(spin);
    }
}

void PopupSpinningWheelBehaviour::SetPremiumWheel(bool premium) {
    TrySetSceneObjectActive(_regularWheel, !premium);
    TrySetSceneObjectActive(_premiumWheel, premium);
}

// Only one wheel shows, the golden one as soon as no regular spin is left, and both get the same
// lock. State is read first because the rest follows from it.
void PopupSpinningWheelBehaviour::OnFrame() {
    State = GetState();
    SetPremiumWheel(State != WheelWindowState::RegularReady);
    bool isLocked = State == WheelWindowState::PremiumNeedsPurchase;
    ShowTimeAndTickets();
    TrySetSceneObjectActive(_backButton, IsFree());
    TrySetText(_title, Translated(SpinManager::Instance().CanSpinRegular() ? "DailySpin" : "PremiumSpin"));
    TrySetActive(_getPremiumContainer, isLocked);
    EnableSpinButton(IsFree() && !isLocked);
    _regularWheel->SetLocked(isLocked);
    _premiumWheel->SetLocked(isLocked);
    TrySetActive(_claimPanel, _claiming);
}

void PopupSpinningWheelBehaviour::OnGetPremium() {
    // State is checked first, so that PurchasePremium isn't called while a regular spin is left or
    // a golden one is already paid for.
    if (State != WheelWindowState::PremiumNeedsPurchase || !SpinManager::Instance().PurchasePremium()) return;
    State = WheelWindowState::PremiumAvailable;
    OnSpinClicked(true);
}

// --- Chances ---

void DailySpinDropTableBehaviour::Describe(Fields& fields) {
    fields("_title", _title);
    fields("_dropTexts", _dropTexts);
    fields("_ok", _ok);
}

void DailySpinDropTableBehaviour::OkPressed() { Object().SetActive(false); }

// The table hangs under the screen it belongs to and looks there for the chosen wheel. Under a
// parent without a NewSpinningWheelBehaviour it shows the regular prizes. It is filled anew at
// each opening, so a change of wheel in between is noticed.
void DailySpinDropTableBehaviour::OnEnable() {
    _ok->Clicked.AddOnce(Action<>(this, &DailySpinDropTableBehaviour::OkPressed));
    Ref<NewSpinningWheelBehaviour> wheels = Object().Parent()->Get<NewSpinningWheelBehaviour>();
    bool isPremium = wheels && !wheels->IsRegularChosen();
    _title->SetText(Translated(isPremium ? "PremiumSpinChanceTable" : "DailySpinChanceTable"));
    const DailySpinRewardObject& rewards = GameSettings::Instance().DailySpinRewards;
    const auto& prizes = rewards.Prizes(isPremium);
    // Stops at the shorter of the two lists: with 8 prizes and 6 labels the last 2 prizes aren't
    // shown, and with more labels than prizes the rest keep their text.
    for (std::size_t i = 0; i < std::min(prizes.size(), _dropTexts.size()); ++i) {
        const DailySpinReward& prize = prizes[i];
        // The name of the enum value serves twice, as the name of the sprite and as the key of the
        // translation, so both have to exist under it. An amount of 5 with a chance of 12.5 ends
        // as "x5 - 12.50%".
        std::string name(EnumNames<WoFRewardTypes::Reward>[static_cast<std::size_t>(prize.Type)]);
        float chance = rewards.GetChancePercentage(prize.Chance, isPremium);
        _dropTexts[i]->SetText("<sprite name=" + name + "> " + Translated(name.c_str()) + " x" +
                               ToText(prize.Amount) + " - " + ToFixed(chance, 2) + "%");
    }
}
