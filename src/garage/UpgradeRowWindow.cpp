/*
 * Draws a bike's upgrade rows and the panel in which parts are picked for one of them. State flows
 * downwards: the window hands it to the row group and the panel, the panel hands pieces of it to
 * its two part items and its own row, and each Render reads what it was given. Presses flow the
 * other way, as events that carry the view's state through the window's dispatcher. The window
 * itself reaches its controller only after it has been enabled once.
 */
#include "garage/UpgradeRowWindow.h"

#include <algorithm>

#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/Localization.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/scene/EnumNames.h"
#include "garage/UpgradeRowController.h"
#include "ui/BackKey.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;
using qvt::core::ui::UIEvents::CLICK;

template struct Registered<UpgradeLevelBarBehaviour>;
template struct Registered<UpgradeRowBehaviour>;
template struct Registered<UpgradeRowGroup>;
template struct Registered<UpgradeRowInfoItem>;
template struct Registered<UpgradeRowInfoPanel>;
template struct Registered<UpgradeRowWindow>;

// --- The bar ---

void UpgradeLevelBarBehaviour::Describe(Fields& fields) {
    fields("_potentialPower", _potentialPower);
    fields("_currentPower", _currentPower);
    fields("_nextPower", _nextPower);
}

// The power that the bike has when it is new counts as nothing, so that every level shows.
static float Share(float base, float power, float potentialMax, float max) {
    // Both divisors are guarded here. With base 50, power 75, potentialMax 100 and max 200 the
    // result is 25 / 50 * 100 / 200 = 0.25. At full power it is 100 / 200 = 0.5, exactly where the
    // potential bar ends.
    if (max <= 0 || potentialMax <= base) return 0;
    return (power - base) / (potentialMax - base) * potentialMax / max;
}

void UpgradeLevelBarBehaviour::Set(float base, float current, float potentialMax, float max) {
    _potentialPower->FillAmount = max > 0 ? potentialMax / max : 0;
    // The tween starts from the fill on display, so a new level or another bike slides on from
    // there and not from zero.
    Tween::Run(Object(), "fill",
               {.From = vec4(_currentPower->FillAmount),
                .To = vec4(Share(base, current, potentialMax, max)),
                .Seconds = 0.5f,
                .OnStep = [this](vec4 value) { _currentPower->FillAmount = value.x; }});
}

void UpgradeLevelBarBehaviour::SetNext(float base, float next, float potentialMax, float max) {
    // This image is optional, unlike the other two, and it jumps to its value without a tween.
    if (_nextPower) _nextPower->FillAmount = Share(base, next, potentialMax, max);
}

// --- A row ---

void UpgradeRowBehaviour::Describe(Fields& fields) {
    fields("_buyBtn", _buyBtn);
    fields("_fakeBtn", _fakeBtn);
    fields("_lockedBtn", _lockedBtn);
    fields("_upgradeBtn", _upgradeBtn);
    fields("_buttons", _buttons);
    fields("_btnTxt", _btnTxt);
    fields("_typeTxt", _typeTxt);
    fields("_levelTxt", _levelTxt);
    fields("_notification", _notification);
    fields("_barPanel", _barPanel);
}

void UpgradeRowBehaviour::OnCreate() {
    auto listen = [this](const Ref<Button>& button, const char* event) {
        // Layouts may leave out buttons, so a missing one is skipped. The lambda stores only the
        // pointer to the event name, which therefore has to outlive the button, as the static
        // constants below do.
        if (button) button->Clicked.Add(Action<>(this, [this, event] { Tell(event); }));
    };
    listen(_buyBtn, EventBuyPressed);
    listen(_upgradeBtn, EventFakePressed);
    listen(_lockedBtn, EventLockedPressed);
}

void UpgradeRowBehaviour::Tell(const char* event) {
    // The state goes along with the event, so that the receiver can tell which row was pressed.
    if (State()) FindWindow()->EventDispatcher().Dispatch({State(), CLICK, event});
}

void UpgradeRowBehaviour::Render() {
    // An incomplete state leaves the row as it was last drawn; it isn't hidden.
    if (!State() || !State()->Record || !State()->Record->Upgrades) return;
    _record = State()->Record;
    _upgrade = _record->Upgrades->GetUpgrade(State()->Type);
    Object().SetActive(_upgrade != nullptr);  // without a table there is nothing to buy
    if (!_upgrade) return;
    TrySetActive(_notification, State()->HasEnoughParts && !_record->IsLocked());
    // The upgrade's type number is the index, so the order here has to match that enum, and a new
    // type needs a name of its own.
    static constexpr const char* names[] = {"UI:TopSpeed", "UI:Acceleration", "UI:Brakes", "UI:Jumps"};
    EngineUiExtensions::TrySetText(_typeTxt, Translated(names[static_cast<int>(_upgrade->Type())]));
    EngineUiExtensions::TrySetText(_levelTxt, _upgrade->GetCurrentLevel() + "/10");
    ShowBar();
    ShowButtons();

    // The row pops only for a rise in level on the same bike. Going from 3 to 4 makes it swell by
    // 7 percent and shrink back, while switching from a bike at 3 to another at 7 leaves it still,
    // as does the first Render, when no record has been shown yet.
    if (_levelTxt && _shownRecord == _record && _upgrade->CurrentLevel() > _shownLevel)
        Sequence(Object()).Named("bought").Scale(Object(), 1.07f, 0.1f).Scale(Object(), 1, 0.1f).Start();
    // Remembered only after the comparison above, which needs the values of the previous Render.
    _shownRecord = _record;
    _shownLevel = _upgrade->CurrentLevel();
}

// Measures the bar against the best top-level power of this upgrade type among all bikes in the
// lineup, so that bars of different bikes can be compared. The lineup is searched again at each
// Render.
void UpgradeRowBehaviour::ShowBar() {
    constexpr int Highest = 10;
    float best = 0;
    for (const auto& bike : BikeLineupManager::data().GetBikeArray())
        if (const BikeUpgrade* upgrade = bike->Upgrades->GetUpgrade(State()->Type))
            best = std::max(best, upgrade->GetPowerAt(Highest));
    float base = _upgrade->GetPowerAt(0), most = _upgrade->GetPowerAt(Highest);
    int level = _upgrade->CurrentLevel();
    _barPanel->Set(base, _upgrade->GetPowerAt(level), most, best);
    // A locked bike gets its base power as the next one, which Share turns into 0, so no gain is
    // previewed.
    _barPanel->SetNext(base, _record->IsLocked() ? base : _upgrade->GetPowerAt(level + 1), most, best);
}

void UpgradeRowBehaviour::ShowButtons() {
    bool isAtEnd = _upgrade->HasMaxReached();
    EngineUiExtensions::TrySetText(
        _btnTxt, isAtEnd ? "" : NumberExtensions::PrettyString(_upgrade->GetNextLevelPriceInt()));
    // A row that has none of the other three buttons is a simpler layout: its buy button stays on,
    // and the choice below doesn't apply.
    if (!_upgradeBtn && !_fakeBtn && !_lockedBtn) return TrySetSceneObjectActive(_buyBtn, true);
    bool isLocked = _record->IsLocked(), needsParts = _upgrade->DoesLevelHavePartRequirement();
    TrySetSceneObjectActive(_levelTxt, !isLocked);
    TrySetActive(_buttons, !isLocked);
    TrySetSceneObjectActive(_lockedBtn, isLocked);
    // The conditions exclude each other, so exactly one of the four buttons is on: locked comes
    // first, then the highest level, then the need for parts, and plain buying is what remains. An
    // unlocked bike at level 4 whose next level asks for parts shows _upgradeBtn alone.
    TrySetSceneObjectActive(_buyBtn, !isLocked && !isAtEnd && !needsParts);
    TrySetSceneObjectActive(_upgradeBtn, !isLocked && !isAtEnd && needsParts);
    TrySetSceneObjectActive(_fakeBtn, !isLocked && isAtEnd);
}

// --- Parts ---

void UpgradeRowInfoItem::Describe(Fields& fields) {
    fields("_icon", _icon);
    fields("_amount", _amount);
    fields("_button", _button);
    fields("_background", _background);
    fields("_partType", _partType);
    fields("_partBike", _partBike);
}

void UpgradeRowInfoItem::OnCreate() { _button->Clicked.Add(Action<>(this, &UpgradeRowInfoItem::OnClick)); }

void UpgradeRowInfoItem::OnClick() {
    if (State()) FindWindow()->EventDispatcher().Dispatch({State(), CLICK, EventItemPressed});
}

void UpgradeRowInfoItem::Render() {
    if (!State() || !State()->BikePart) return;
    _part = State()->BikePart;
    // What is picked is taken off for display only. Owning 3 with 2 picked shows x1 in green, and
    // picking the third shows x0 in red.
    int left = _part->Count - State()->PartsSelected;
    _background->Tint = _part->Part.PartColor;
    _amount->SetText("x" + ToText(left));
    _amount->Style.Colour = left < 1 ? Color::Hex("FF0A00") : Color::Hex("10FF10");
    int type = static_cast<int>(_part->Part.UpgradeType);
    EngineUiExtensions::TrySetSprite(_icon, BikePartManager::data().GetPartSprite(type));
    _partType->SetText(BikePartData::GetPartTypeDisplayName(type));
    _partBike->SetText(BikePartData::GetPartBikeDisplayName(_part->Part.BikeId));
}

void UpgradeRowInfoPanel::Describe(Fields& fields) {
    fields("_genericInfo", _genericInfo);
    fields("_specificInfo", _specificInfo);
    fields("_closeButton", _closeButton);
    fields("_resetButton", _resetButton);
    fields("_partTitle", _partTitle);
    fields("_partCount", _partCount);
    fields("_fillAmount", _fillAmount);
    fields("_stateSprites", _stateSprites);
    fields("_checkmark", _checkmark);
    fields("_upgradeRow", _upgradeRow);
}

void UpgradeRowInfoPanel::OnCreate() {
    _closeButton->Clicked.Add(Action<>(this, [this] { Tell(EventClosePressed); }));
    _resetButton->Clicked.Add(Action<>(this, [this] { Tell(EventResetPressed); }));
}

void UpgradeRowInfoPanel::OnFrame() {
    ObjectUIView::OnFrame();
    // The back key sends the same event as the close button, so both take one path.
    if (BackKey::WasPressedOn(Object())) Tell(EventClosePressed);
}

void UpgradeRowInfoPanel::Tell(const char* event) {
    FindWindow()->EventDispatcher().Dispatch({State(), CLICK, event});
}

// Also hands the nested states to the child views, which wouldn't get them otherwise. A null state
// reaches the base class but leaves the children untouched, and without RowData the inner row
// keeps what it had.
void UpgradeRowInfoPanel::SetState(std::shared_ptr<UpgradeRowInfoData> state) {
    ObjectUIView::SetState(state);
    if (!state) return;
    _genericInfo->SetState(state->GenericData);
    _specificInfo->SetState(state->SpecificData);
    if (state->RowData) _upgradeRow->SetState(state->RowData);
}

void UpgradeRowInfoPanel::Render() {
    const auto& state = State();
    if (!state) return;
    _partTitle->SetText(BikePartData::GetPartTypeDisplayName(state->Type));
    _partCount->SetText(ToText(state->SelectedAmount) + "/" + ToText(state->MaxAmount));
    // Cast before dividing, as whole numbers would give 0 until everything is in: 2 of 4 fills
    // half. Without a maximum the bar stays empty.
    _fillAmount->FillAmount = state->MaxAmount > 0 ? static_cast<float>(state->SelectedAmount) /
                                                         static_cast<float>(state->MaxAmount)
                                                   : 0;
    // Only an exact match counts as complete, and at() throws if fewer than two sprites are set.
    _checkmark->Sprite = _stateSprites.at(state->SelectedAmount == state->MaxAmount ? 1 : 0);
}

// --- The window ---

void UpgradeRowWindow::Describe(Fields& fields) {
    fields("_upgradeRowGroup", _upgradeRowGroup);
    fields("_infoPanel", _infoPanel);
}

// Defined here because the controller's header includes this window's header, which can therefore
// only name the base type.
UpgradeRowWindow::NewController UpgradeRowWindow::MakeController() const {
    return std::make_unique<UpgradeRowController>();
}

void UpgradeRowWindow::OnEnable() {
    // Has to be set before ForceUpdateRows below, which does nothing without it.
    _opened = true;
    TrelWindow::OnEnable();
    ForceUpdateRows();  // parts may have been won meanwhile
}

void UpgradeRowWindow::SetState(const UpgradeRowWindowData& state) {
    _upgradeRowGroup->SetState(state.UpgradeRowData);
    _infoPanel->SetState(state.UpgradeRowInfoData);
}

void UpgradeRowWindow::UpdateController(const UpgradeControllerParameters& parameters) {
    // Parameters that come before the window was first enabled are dropped, not kept for later.
    if (_opened) Controller().Open(parameters);
}

void UpgradeRowWindow::ForceUpdateRows() {
    // The bool stands in the place of the parameters, so this call brings no new record or
    // callbacks.
    if (_opened) Controller().Open(true);
}
