/*
 * Turns pointer events and typed text into state, looks and calls for the controls of the
 * interface. Each control keeps its state in private fields, brings its graphics in line with it,
 * and then tells its listeners: buttons and toggles first run their bound calls, then their
 * signal. Toggles of a group switch each other off through it, and text fields share one `focused`
 * reference, so that only one of them takes typing.
 */
#include "engine/ui/Button.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"

template struct Registered<Button>;
template struct Registered<Toggle>;
template struct Registered<ToggleGroup>;
template struct Registered<Slider>;
template struct Registered<InputField>;

constexpr double LeastPress = 0.08;  // seconds that a pressed button stays down, so that a short tap is seen

void BoundCall::Describe(Fields& fields) {
    fields("Target", Target);
    fields("Operation", Operation);
    fields("Argument", Argument);
}

void BoundCall::operator()() const {
    if (!Target) return;
    // Any argument but "true" switches the object off.
    if (Operation == "SetActive") return Target->SetActive(Argument == "true");
    Target->Send(Operation, Argument);
}

// --- Button ---

void Button::Describe(Fields& fields) {
    fields("Interactable", Interactable);
    fields("Calls", Calls);
    fields("Face", Face);
    fields("PressedFace", PressedFace);
    fields("DisabledFace", DisabledFace);
    fields("Content", Content);
    fields("ContentDrop", ContentDrop);
    fields.Operation("Press", this, &Button::Press);
}

void Button::OnCreate() {
    if (Face) _normalFace = _shownFace = Face->Sprite;
}

void Button::Show() {
    if (Face && PressedFace) {
        // A face that code has given it stays until code brings the normal one back.
        if (Face->Sprite != _shownFace) _hasGivenFace = Face->Sprite != _normalFace;
        // `_shownFace` is what was set here last, so a different sprite now means that other code
        // changed it. If that is not the normal face, it stays, even while pressed; once the
        // normal one is back, pressing changes the face again.
        if (!_hasGivenFace)
            Face->Sprite = !Interactable && DisabledFace ? DisabledFace : _isDown ? PressedFace : _normalFace;
        _shownFace = Face->Sprite;
    }
    // The content is moved relative to its place, so only a change of state may move it: with a
    // drop of 3 it goes from 10 to 7 and later back to 10.
    if (!Content || _isDropped == _isDown) return;
    _isDropped = _isDown;
    vec3 place = Content->LocalPosition();
    place.y += _isDropped ? -ContentDrop : ContentDrop;
    Content->SetLocalPosition(place);
}

void Button::OnFrame() {
    // `_downUntil` is 0 while the pointer still holds the button, which then stays down for any
    // length of time.
    if (_isDown && _downUntil > 0 && Time::RealNow >= _downUntil) {
        _isDown = false;
        _downUntil = 0;
    }
    Show();
}

void Button::OnDisable() {
    _isDown = false;
    Show();
}

void Button::OnPointerDown(PointerEvent&) {
    if (!Interactable) return;
    _isDown = true;
    _downUntil = 0;
    Show();
}

void Button::OnPointerUp(PointerEvent&) {
    // The time counts from the release: let go at 1.02, the button comes up in the first frame at
    // or after 1.10.
    if (_isDown) _downUntil = Time::RealNow + LeastPress;
}

void Button::OnPointerClick(PointerEvent&) { Press(); }

void Button::Press() {
    if (!Interactable) return;
    // A copy, because a call may change `Calls` while the loop runs.
    auto calls = Calls;
    for (const BoundCall& call : calls) call();
    Clicked();
}

// --- Toggles ---

void Toggle::Describe(Fields& fields) {
    fields("Interactable", Interactable);
    fields("IsOn", _isOn);
    fields("Group", Group);
    fields("Calls", Calls);
    fields("OnMark", OnMark);
    fields("OffMark", OffMark);
}

void Toggle::OnEnable() {
    // Only enabled toggles are in the group's list, so a disabled one isn't switched off by the
    // others.
    if (Group) Group->_toggles.push_back(this);
    SetQuietly(_isOn);
}

void Toggle::OnDisable() {
    if (Group) std::erase(Group->_toggles, Ref<Toggle>(this));
}

void Toggle::SetQuietly(bool isOn) {
    _isOn = isOn;
    if (OnMark) OnMark->SetActive(isOn);
    if (OffMark) OffMark->SetActive(!isOn);
}

void Toggle::SetIsOn(bool isOn) {
    // Without a change nobody is told. The new state is set before the group and the calls run, so
    // listeners that ask already see it. In a group, the toggle switched off runs its calls before
    // those of the chosen one.
    if (isOn == _isOn) return;
    SetQuietly(isOn);
    if (isOn && Group) Group->SwitchOffOthers(*this);
    // Copies both the list and each call, so that "value" stays in `Calls` for the next change.
    for (BoundCall call : std::vector(Calls)) {
        if (call.Argument == "value") call.Argument = isOn ? "true" : "false";
        call();
    }
    Changed(isOn);
}

void Toggle::OnPointerClick(PointerEvent&) {
    // Only a touch is held back from switching off the last one; `SetIsOn(false)` from code still
    // does it.
    if (!Interactable || (_isOn && Group && !Group->AllowsNone)) return;
    SetIsOn(!_isOn);
}

void ToggleGroup::Describe(Fields& fields) { fields("AllowsNone", AllowsNone); }

void ToggleGroup::SwitchOffOthers(const Toggle& chosen) {
    // A copy, since listeners may enable or disable toggles, which changes the list. Switching off
    // doesn't come back here, because `SetIsOn` asks the group only when switching on.
    for (const Ref<Toggle>& toggle : std::vector(_toggles))
        if (toggle && toggle != &chosen) toggle->SetIsOn(false);
}

// --- Slider ---

void Slider::Describe(Fields& fields) {
    fields("Least", Least);
    fields("Most", Most);
    fields("Value", _value);
    fields("Fill", Fill);
    fields("Handle", Handle);
}

void Slider::OnEnable() { SetValue(_value); }

void Slider::SetValue(float value) {
    // `std::clamp` needs its limits in order, even if `Least` is above `Most`.
    value = std::clamp(value, std::min(Least, Most), std::max(Least, Most));
    bool isNew = value != _value;
    _value = value;
    // For a range from 10 to 20, the value 12.5 gives 0.25. An empty range gives 0 instead of a
    // division by zero.
    float share = Most > Least ? (value - Least) / (Most - Least) : 0;
    if (Fill) Fill->FillAmount = share;
    if (Handle) Handle->AnchorMin.x = Handle->AnchorMax.x = share;
    if (isNew) Changed(value);
}

void Slider::Follow(vec2 position) {
    Ref<RectTransform> rectangle = Get<RectTransform>();
    if (!rectangle) return;
    Rect rect = rectangle->Rect();
    float x = Object().ToLocal({position, 0}).x;
    // In a rectangle from -100 that is 200 wide, x = 50 lies at 0.75 of the range. A drag beyond
    // an end stays at that end.
    SetValue(Least + (Most - Least) * Clamp01((x - rect.min.x) / rect.size.x));
}

void Slider::OnPointerDown(PointerEvent& event) { Follow(event.Position); }
void Slider::OnDrag(PointerEvent& event) { Follow(event.Position); }

// --- Text ---

static Ref<InputField> focused;

void InputField::Describe(Fields& fields) {
    fields("Display", Display);
    fields("Placeholder", Placeholder);
    fields("MostSigns", MostSigns);
    fields("Text", _text);
}

void InputField::OnEnable() { Show(); }

void InputField::OnDisable() {
    if (HasFocus()) focused = nullptr;
}

bool InputField::HasFocus() const { return focused == this; }

void InputField::Focus() {
    // The focus moves before either field is shown, so the former one draws itself without its
    // cursor.
    Ref<InputField> before = std::exchange(focused, this);
    if (before) before->Show();
    Show();
}

void InputField::OnPointerClick(PointerEvent&) { Focus(); }

void InputField::Show() {
    if (Display) {
        Display->Style.HasTags = false;
        Display->SetText(_text + (HasFocus() ? "|" : ""));
    }
    if (Placeholder) Placeholder->Object().SetActive(_text.empty() && !HasFocus());
}

// Removes a whole UTF-8 sign: first the continuation bytes, which begin with the bits 10, then the
// byte that leads them. For "é", C3 A9, the loop takes A9 and the last line C3.
static void DropLastSign(std::string& text) {
    while (!text.empty() && (text.back() & 0xC0) == 0x80) text.pop_back();
    if (!text.empty()) text.pop_back();
}

// What is too long loses signs from its end before it is compared, so typing into a full field
// changes nothing and tells nobody.
void InputField::SetText(std::string text) {
    while (MostSigns > 0 && SignCount(text) > static_cast<std::size_t>(MostSigns)) DropLastSign(text);
    if (text == _text) return;
    _text = std::move(text);
    Show();
    Changed(_text);
}

void InputField::OnFrame() {
    if (!HasFocus()) return;
    // All typing of a frame is gathered in a copy and set once, so `Changed` comes at most once
    // for it, and a sign of several bytes is whole before it is counted.
    std::string text = _text;
    for (char part : Input::Typed()) {
        if (part == '\b') {
            DropLastSign(text);
        } else {
            text += part;
        }
    }
    SetText(text);
    if (Input::WasPressed(Key::Enter)) {
        // The focus is given up before `Submitted`, so a listener may give it to a field again.
        focused = nullptr;
        Show();
        Submitted(_text);
    }
}
