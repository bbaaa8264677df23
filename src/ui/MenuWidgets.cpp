/*
 * Moves and turns small parts of menus, and answers the back key. The cloud and the tongue work
 * out their next state in each frame from unscaled time. The arrow and the panel hand their motion
 * to a sequence that they own, and kill it before they start another and when they are disabled.
 */
#include "ui/MenuWidgets.h"

#include <cmath>
#include <utility>

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "ui/BackKey.h"

static const Registered<UICloudMove> cloud("UICloudMove");
static const Registered<MoveAnimation> moveAnimation("MoveAnimation");
static const Registered<MoveInAnimation> moveInAnimation("MoveInAnimation");
static const Registered<WheelTongue> wheelTongue("WheelTongue");
static const Registered<BackButtonListener> backButtonListener("BackButtonListener");

// --- Clouds ---

void UICloudMove::Describe(Fields& fields) { fields("speed", speed); }

void UICloudMove::OnStart() { x = Get<RectTransform>()->Position.x; }

void UICloudMove::OnFrame() {
    constexpr float ScreenWidth = 1024;
    x += speed * Time::UnscaledDelta;
    // Shown before it wraps: a cloud at 1030 is seen there for one frame and then goes on from 6.
    Get<RectTransform>()->Position.x = x;
    if (x > ScreenWidth) x -= ScreenWidth;
}

// --- Arrows ---

void MoveAnimation::Describe(Fields& fields) {
    fields("ArrowDirection", ArrowDirection);
    fields("animationRange", animationRange);
}

void MoveAnimation::Move() {
    // In the order of Directions, whose value is the index.
    static constexpr vec3 directions[] = {{0, 1, 0}, {0, -1, 0}, {-1, 0, 0}, {1, 0, 0}};
    vec3 direction = directions[static_cast<std::size_t>(ArrowDirection)];
    if (sequence) sequence->Kill();
    sequence.emplace(Object());
    sequence->MoveTo(Object(), direction * -animationRange, 1, Ease::QuadOut)
        .MoveTo(Object(), vec3(0), 1, Ease::QuadIn)
        .Loops(-1)
        .Start();
}

// The arrow rests at its parent's origin, so its offset on the screen has to come from the parent.
void MoveAnimation::OnDisable() {
    if (sequence) sequence->Kill();
    Object().SetLocalPosition(vec3(0));
}

// --- Panels ---

void MoveInAnimation::Describe(Fields& fields) {
    fields("duration", duration);
    fields("startLocation", startLocation);
    fields("endLocation", endLocation);
    fields("delay", delay);
    fields("EaseType", EaseType);
    fields("AnchorImportance", AnchorImportance);
    fields("moveOnEnable", moveOnEnable);
}

// Must choose between anchors and local position just as SetPlace does, since Move reads its start
// here and writes each step there.
vec3 MoveInAnimation::Place() const {
    Ref<RectTransform> rectangle = Get<RectTransform>();
    bool isAnchored = AnchorImportance == AnchorImportant::yes && rectangle;
    return isAnchored ? vec3(rectangle->Position, rectangle->Depth) : Object().LocalPosition();
}

void MoveInAnimation::SetPlace(vec3 place) const {
    Ref<RectTransform> rectangle = Get<RectTransform>();
    if (AnchorImportance == AnchorImportant::no || !rectangle) return Object().SetLocalPosition(place);
    rectangle->Position = place;
    rectangle->Depth = place.z;
}

void MoveInAnimation::OnEnable() {
    // Also without moveOnEnable: the panel then waits at its start until Move is called.
    SetPlace(startLocation);
    if (moveOnEnable) Move();
}

void MoveInAnimation::Move(bool reverse, Action<> completed) {
    if (sequence) sequence->Kill();
    sequence.emplace(Object());
    if (!reverse) sequence->Wait(delay);
    // Starts from where the panel is now, so turning back halfway makes no jump. Only the way in
    // waits for the delay.
    vec3 from = Place(), to = reverse ? startLocation : endLocation;
    Ease ease = EaseType == EaseTypes::OutAndBack ? Ease::BackOut : Ease::Linear;
    sequence->Value(vec4(from, 0), vec4(to, 0), duration, ease, [this](vec4 place) { SetPlace(place); })
        .Call([completed] { completed(); })
        .Start();
}

void MoveInAnimation::OnDisable() {
    if (sequence) sequence->Kill();
}

// --- The wheel's tongue ---

void WheelTongue::Describe(Fields& fields) {
    fields("Wheel", Wheel);
    fields("Pegs", Pegs);
    fields("Width", Width);
    fields("Bend", Bend);
}

void WheelTongue::OnEnable() {
    // What the wheel turned while this was disabled mustn't count as the first frame's turn.
    if (Wheel) _seen = Wheel->Euler().z;
    _bend = 0;
}

void WheelTongue::OnFrame() {
    if (!Wheel || Pegs <= 0) return;
    auto within = [](float angle, float range) { return angle - range * std::floor(angle / range); };
    // Exponential, so the result doesn't hang on the frame rate: about half the bend is left after
    // 0.05 seconds.
    auto springBack = [](float bend, float seconds) { return bend * std::exp(-14 * seconds); };
    float gap = 360 / static_cast<float>(Pegs), angle = Wheel->Euler().z, seconds = Time::UnscaledDelta;
    // Brought into 0 to 360, so that going from 350 to 10 counts as 20.
    float turned = within(angle - std::exchange(_seen, angle), 360);
    // With 8 pegs and a width of 8 the gap is 45: a peg touches at 18.5 degrees and slips off at
    // 26.5.
    float passed = within(angle - gap / 2 + Width / 2, gap);  // degrees since a peg touched it
    _bend = springBack(_bend, seconds);
    if (passed < Width) {
        // Halfway across, the peg asks for half of Bend, but a tongue still bent further from the
        // last peg stays so.
        _bend = std::max(_bend, Bend * passed / Width);
    } else if (passed - Width < turned) {  // it slipped off within this frame
        // It sprang back only since the peg let go: if that was 4 of the 10 degrees turned, for
        // 0.4 of the frame. This also catches a peg that came and went between two frames.
        _bend = springBack(Bend, seconds * (passed - Width) / turned);
    }
    Object().SetLocalEuler({0, 0, -_bend});
}

// --- The back key ---

void BackButtonListener::Describe(Fields& fields) { fields("Callback", Callback); }

void BackButtonListener::OnFrame() {
    if (!BackKey::WasPressedOn(Object())) return;
    // Runs over a copy, so that a call may change the list or destroy this component.
    auto calls = Callback;
    for (const BoundCall& call : calls) call();
}
