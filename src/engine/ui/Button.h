#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/UiEvents.h"

// A call that a template binds to an event: an operation of the target's components, by its name.
struct BoundCall {
    Ref<SceneObject> Target;
    std::string Operation;  // "SetActive" is every object's own
    std::string Argument;

    void operator()() const;
    void Describe(Fields& fields);
};

// Something to press. Those who listen are called in this order: the calls of its template, then code as it
// was added.
class Button : public Component {
public:
    bool Interactable = true;
    std::vector<BoundCall> Calls;
    Signal<> Clicked;

    Ref<Image> Face;
    Ref<Sprite> PressedFace;
    Ref<Sprite> DisabledFace;
    Ref<SceneObject> Content;  // goes down with the face
    float ContentDrop = 0;

    void Press();  // as if it were clicked

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;

private:
    void Show();

    Ref<Sprite> _normalFace;
    Ref<Sprite> _shownFace;
    bool _hasGivenFace = false;
    bool _isDown = false;
    bool _isDropped = false;
    double _downUntil = 0;
};

class ToggleGroup;

// Something that is on or off.
class Toggle : public Component {
public:
    bool Interactable = true;
    Ref<ToggleGroup> Group;
    std::vector<BoundCall> Calls;  // when it changes; an argument "value" stands for its new state
    Signal<bool> Changed;
    Ref<SceneObject> OnMark;  // shown while it is on
    Ref<SceneObject> OffMark;

    bool IsOn() const { return _isOn; }
    void SetIsOn(bool isOn);  // tells those who listen
    void SetQuietly(bool isOn);

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    friend class ToggleGroup;
    bool _isOn = false;
};

// Keeps at most one of its toggles on.
class ToggleGroup : public Component {
public:
    bool AllowsNone = false;  // may the last one be switched off by a touch?
    void SwitchOffOthers(const Toggle& chosen);
    void Describe(Fields& fields) override;

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> _toggles;
};

class Slider : public Component {
public:
    float Least = 0;
    float Most = 1;
    Ref<Image> Fill;
    Ref<RectTransform> Handle;
    Signal<float> Changed;

    float Value() const { return _value; }
    void SetValue(float value);

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    void Follow(vec2 position);
    float _value = 0;
};

// A line of text to type into.
class InputField : public Component {
public:
    Ref<Label> Display;
    Ref<Label> Placeholder;
    int MostSigns = 0;                   // 0: any
    Signal<const std::string&> Changed;  // after every edit
    Signal<const std::string&> Submitted;

    const std::string& Text() const { return _text; }
    void SetText(std::string text);
    bool HasFocus() const;
    void Focus();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    void Show();
    std::string _text;
};
