/*
 * Turns the tutorial's current record into what the overlay shows. The controller fetches the
 * record from TutorialService, rebuilds its state from the type and the JSON beside it, and hands
 * the result to the window, which gives each view its part. Every pass begins with the parts
 * disabled, and each setter enables its own only if the record calls for it. A setter that does
 * nothing therefore means a hidden part.
 */
#include "screens/tutorial/TutorialWindow.h"

#include "core/serialization/JsonDataExtensions.h"
#include "data/Localization.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"

using Extensions::JsonDataExtensions::TryFloat;
using Extensions::JsonDataExtensions::TryInt;

template struct Registered<TutorialWindow>;

void TutorialWindow::Describe(Fields& fields) {
    fields("_tutorialPopup", _tutorialPopup);
    fields("_tutorialGray", _tutorialGray);
    fields("_tutorialPointer", _tutorialPointer);
    fields("_tutorialHighlight", _tutorialHighlight);
    fields("_tutorialPreGame", _tutorialPreGame);
    fields("_tutorialBrakes", _tutorialBrakes);
    fields("_tutorialRevive", _tutorialRevive);
    fields("_tutorialShield", _tutorialShield);
    fields("_tutorialNitro", _tutorialNitro);
    fields("_tutorialPlayButtonView", _tutorialPlayButtonView);
}

TutorialWindow::NewController TutorialWindow::MakeController() const {
    return std::make_unique<TutorialController>();
}

void TutorialWindow::SetState(const TutorialWindowData& state) {
    _tutorialPopup->SetState(state.PopupData);
    _tutorialGray->SetState(state.GrayData);
    _tutorialPointer->SetState(state.PointerData);
    _tutorialHighlight->SetState(state.HighlightData);
    _tutorialPreGame->SetState(state.PreGameData);
    _tutorialBrakes->SetState(state.BrakesData);
    _tutorialRevive->SetState(state.ReviveData);
    _tutorialShield->SetState(state.ShieldData);
    _tutorialNitro->SetState(state.NitroData);
    _tutorialPlayButtonView->SetState(state.PlayButtonData);
}

// --- From a step's record to the views ---

void TutorialController::Follow() {
    TutorialService::AddListener(Ref<ITutorialViewData>(this));
    // Listening alone would show nothing until the next change, so the present record is read at
    // once.
    UpdateState();
}

void TutorialController::UpdateState() {
    _data = TutorialService::GetViewData();
    // The state lives on between passes. Without this reset, parts of the last step would stay on
    // the screen beside those of the new one.
    _state.PopupData.Disabled = _state.GrayData.Disabled = _state.PointerData.Disabled =
        _state.HighlightData.Disabled = _state.PlayButtonData.Disabled = true;
    for (TutorialGenericData* view :
         {&_state.PreGameData, &_state.ReviveData, &_state.ShieldData, &_state.NitroData, &_state.BrakesData})
        view->Disabled = true;
    // A record without data leaves everything disabled, which empties the overlay.
    if (_data.SubData) {
        SetGeneric();
        SetPopup();
        SetGrayout();
        SetPointer();
        SetHighlight();
        SetPlayButton();
    }
    Window->SetState(_state);
}

// The type picks at most one film. Only the one before the race can come up as seen, with its
// button there from the start; for the others the button waits for the film.
void TutorialController::SetGeneric() {
    auto show = [this](TutorialGenericData& view, bool seen) {
        view.Disabled = false;
        view.Seen = seen;
        view.Type = _data.Type;
    };
    switch (_data.Type) {
        case TutorialType::PRE_GAME: return show(_state.PreGameData, RaceState::PreGameTutorialSeen);
        case TutorialType::REVIVE: return show(_state.ReviveData, false);
        case TutorialType::SHIELD: return show(_state.ShieldData, false);
        case TutorialType::NITRO: return show(_state.NitroData, false);
        case TutorialType::BRAKES: return show(_state.BrakesData, false);
        default: return;
    }
}

// What the node lacks gets a default: anchors in the middle, zero for the rest. A node with only x
// = 40 gives position (40, 0), both anchors (0.5, 0.5), no size and no rotation.
static ObjectPosition ReadPosition(const JsonNode& node) {
    ObjectPosition position;
    position.Position = {TryFloat(node["x"], 0), TryFloat(node["y"], 0)};
    position.AnchorMin = {TryFloat(node["anchorMinX"], 0.5f), TryFloat(node["anchorMinY"], 0.5f)};
    position.AnchorMax = {TryFloat(node["anchorMaxX"], 0.5f), TryFloat(node["anchorMaxY"], 0.5f)};
    position.Size = {TryFloat(node["width"], 0), TryFloat(node["height"], 0)};
    position.Rotation = {0, 0, TryFloat(node["rotation"], 0)};
    return position;
}

void TutorialController::SetPopup() {
    if (_data.Type != TutorialType::POPUP) return;
    TutorialPopupData& popup = _state.PopupData;
    const std::string& title = _data.SubData["title"].AsText();
    popup.Disabled = false;
    // An empty title is not looked up but passed on empty, which the popup view takes as having no
    // words.
    popup.Title = title.empty() ? "" : Translated(title);
    popup.HasPosition = _data.SubData.Has("info");
    if (popup.HasPosition) {
        popup.Position = ReadPosition(_data.SubData["info"]);
        // Pivot and scale are fixed for the popup and not read from the data; pointer and
        // highlight keep the defaults of ObjectPosition.
        popup.Position.Pivot = vec2(0);
        popup.Position.Scale = vec3(1);
    }
    popup.Button = _data.SubData.Has("button");
    if (popup.Button) popup.Callback = _data.SubData["button"]["callback"].AsText();
}

static void Order(TutorialGrayData& view, const JsonNode& node) {
    view.Disabled = false;
    // The presence of the key decides, not its value: an order of 0 still gives the canvas its own
    // order, while a missing one leaves it without.
    view.OverrideSorting = node.Has("order");
    view.Order = TryInt(node["order"], 0);
}

static void Place(TutorialPlaceData& view, const JsonNode& node) {
    // With no node the view stays disabled, as UpdateState has left it.
    if (!node) return;
    Order(view, node);
    view.Position = ReadPosition(node);
}

void TutorialController::SetGrayout() {
    if (const JsonNode& node = _data.SubData["grayout"]) Order(_state.GrayData, node);
}

void TutorialController::SetPointer() {
    const char* key = "pointer";
    // A plain "pointer" wins. Without it, a booster step points at the booster until the right one
    // is selected, then at the play button. Other types end up with a missing node and so with no
    // pointer.
    if (!_data.SubData.Has(key) && _data.Type == TutorialType::SELECT_BOOST)
        key = RaceState::CorrectBoosterSelected ? "pointerPlay" : "pointerSelect";
    Place(_state.PointerData, _data.SubData[key]);
}

void TutorialController::SetHighlight() { Place(_state.HighlightData, _data.SubData["highlight"]); }

void TutorialController::SetPlayButton() {
    // The picture of the button is drawn only while a booster is to be selected, and it turns
    // active once the right one is.
    if (_data.Type != TutorialType::SELECT_BOOST) return;
    _state.PlayButtonData.Disabled = false;
    _state.PlayButtonData.Active = RaceState::CorrectBoosterSelected;
}
