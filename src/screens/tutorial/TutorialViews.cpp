/*
 * Puts the state of the tutorial's overlay into scene objects: words, shade, highlight, pointer,
 * play picture and films. Data comes in through State() and is applied in Render, while Describe
 * ties the members to their names. Control goes back out in the film view: the animator's report
 * of a finished state brings up its button, and a press on that records the film as seen and
 * switches the screen.
 */
#include "screens/tutorial/TutorialViews.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"
#include "screens/PreGameBehaviour.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

template struct Registered<TutorialPopupView>;
template struct Registered<TutorialGrayView>;
template struct Registered<TutorialHighlightView>;
template struct Registered<TutorialPointerView>;
template struct Registered<TutorialPlayButtonView>;
template struct Registered<TutorialStateBehaviour>;
template struct Registered<TutorialGenericView>;

// --- Words ---

void TutorialPopupView::Describe(Fields& fields) {
    fields("_text", _text);
    fields("_button", _button);
    fields("_background", _background);
    fields("_popup", _popup);
    fields("_unitPositioner", _unitPositioner);
    fields.Operation("PressedButton", this, &TutorialPopupView::PressedButton);
}

void TutorialPopupView::Render() {
    const TutorialPopupData& state = State();
    // The popup is hidden first and shown again only at the end, so a state without a title shows
    // no words, yet its button and background are still set.
    TrySetActive(_popup, false);
    TrySetSceneObjectActive(_button, state.Button);
    _background->SetEnabled(state.Button);
    // The background takes touches only together with a button; a popup of words alone leaves them
    // to others.
    _background->TakesTouches = state.Button;
    if (state.Title.empty()) return;
    _text->SetText(state.Title);
    // Without a position of its own the popup stays where it was last put.
    if (state.HasPosition) _unitPositioner->UpdateRect(state.Position);
    TrySetActive(_popup, true);
}

// Only the scene objects change here. The state keeps its title, so another Render would show the
// popup again.
void TutorialPopupView::PressedButton() {
    TrySetActive(_popup, false);
    TrySetSceneObjectActive(_button, false);
    _background->TakesTouches = false;
}

// --- Light and shade ---

static void SetOrder(const Ref<Canvas>& canvas, const TutorialGrayData& state) {
    canvas->HasOwnOrder = state.OverrideSorting;
    canvas->Order = state.Order;
}

void TutorialGrayView::Describe(Fields& fields) { fields("_canvas", _canvas); }

void TutorialGrayView::Render() { SetOrder(_canvas, State()); }

void TutorialHighlightView::Describe(Fields& fields) {
    fields("_canvas", _canvas);
    fields("_unitPositioner", _unitPositioner);
}

void TutorialHighlightView::Render() {
    _unitPositioner->UpdateRect(State().Position);
    SetOrder(_canvas, State());
}

// --- The glove ---

void TutorialPointerView::Describe(Fields& fields) {
    fields("_pointer", _pointer);
    fields("_pointerImage", _pointerImage);
    fields("_canvas", _canvas);
    fields("_animator", _animator);
    fields("_unitPositioner", _unitPositioner);
    fields.Operation("Spin", this, &TutorialPointerView::Spin);
    fields.Operation("ShowPointer", this, &TutorialPointerView::ShowPointer);
}

void TutorialPointerView::Spin() { _pointerImage->SetEnabled(false); }

void TutorialPointerView::ShowPointer() {
    // Spin also runs when the view is disabled; this check keeps a late call from bringing the
    // image back after that.
    if (Enabled()) _pointerImage->SetEnabled(true);
}

void TutorialPointerView::Render() {
    _pointer->Object().SetEuler(State().Position.Rotation);
    _unitPositioner->UpdateRect(State().Position);
    _pointerImage->SetEnabled(true);
}

// --- Play ---

void TutorialPlayButtonView::Describe(Fields& fields) {
    fields("_playImage", _playImage);
    fields("_active", _active);
    fields("_inactive", _inactive);
}

void TutorialPlayButtonView::Render() { _playImage->Sprite = State().Active ? _active : _inactive; }

// --- Films ---

void TutorialStateBehaviour::Describe(Fields& fields) { fields("_state", _state); }

void TutorialStateBehaviour::OnCreate() {
    Get<Animator>()->Left.Add(Action<const std::string&>(this, &TutorialStateBehaviour::Left));
}

void TutorialStateBehaviour::Left(const std::string& state) {
    // The animator reports whichever state it leaves, so those other than the configured one are
    // dropped here.
    if (state == _state) OnAnimationFinished(state);
}

void TutorialGenericView::Describe(Fields& fields) {
    fields("_play", _play);
    fields("_animator", _animator);
}

void TutorialGenericView::OnCreate() {
    _play->buttonDelegate = Action<>(this, &TutorialGenericView::PressedPlay);
}

void TutorialGenericView::OnEnable() {
    UIView::OnEnable();
    Render();  // the film has begun anew, which also counts as leaving a state
    // Assigned, not added, so enabling the view again does not pile up handlers.
    _animator->Get<TutorialStateBehaviour>()->OnAnimationFinished =
        Action<const std::string&>(this, &TutorialGenericView::AnimationDone);
}

void TutorialGenericView::AnimationDone(const std::string&) { TrySetSceneObjectActive(_play, true); }

// A film already seen offers its button at once; otherwise the button stays hidden until
// AnimationDone.
void TutorialGenericView::Render() { TrySetSceneObjectActive(_play, State().Seen); }

void TutorialGenericView::PressedPlay() {
    // A press before everything is ready is dropped, not kept for later, so the player has to
    // press again.
    if (!RaceState::AllReady) return;
    // The booster films lead back to the screen before the race; only the two cases that set
    // another screen go straight into it.
    GameScreenType next = GameScreenType::PreGame;
    switch (State().Type) {
        case TutorialType::PRE_GAME:
            RaceState::PreGameTutorialSeen = true;
            next = GameScreenType::Game;
            break;
        case TutorialType::BRAKES:
            TutorialService::SetBrakesSeen();
            next = GameScreenType::Game;
            break;
        // Each press adds one, and BoosterTask asks for at least 2 of each kind, so one showing (0
        // to 1) does not complete it.
        case TutorialType::REVIVE: ++DataManager::ReviveTutorialSeen; break;
        case TutorialType::SHIELD: ++DataManager::ShieldTutorialSeen; break;
        case TutorialType::NITRO: ++DataManager::NitroTutorialSeen; break;
        default: break;
    }
    // Done before the switch, and only on the way into the race.
    if (next == GameScreenType::Game) PreGameBehaviour::ReleaseBike();
    UIManager::SwitchScreen(next);
}
