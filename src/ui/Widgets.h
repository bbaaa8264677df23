#pragma once

#include "data/BikeRequirements.h"
#include "engine/ui/Button.h"
#include "ui/UIDelegates.h"

class BikeRecord;

// Small parts of several screens.

// Puts the text beside it, as its template has it, into the player's language.
class TranslatedText : public Component {
public:
    void OnCreate() override;
};

// Adds something to the text beside it whenever that is shown.
class AppendToTextBehaviour : public Component {
public:
    std::string Append;
    bool BeforePunctuation = true;

    void Describe(Fields& fields) override;
    void OnEnable() override;
};

// Tells a player who doesn't get on which bike this level likes.
class RecommendedBikeBehaviour : public Component {
public:
    void CheckIfShouldShow(bool withCondition);
    void SetState(bool active);
    void SetRecommendedBike();  // and goes to the garage with it

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<SceneObject> _container;
    Ref<Image> _bikeImage;
    Ref<Button> _button;
    std::shared_ptr<BikeRecord> _bike;
};

// One of the goals that unlock a bike.
class RequirementRowBehaviour : public Component {
public:
    void Init(std::shared_ptr<BikeRequirementInfo> req);
    void Setup();

    void Describe(Fields& fields) override;
    void OnEnable() override { Setup(); }

private:
    Ref<Image> _enabledImage;
    Ref<Image> _disabledImage;
    Ref<Label> _label;
    std::shared_ptr<BikeRequirementInfo> _requirement;
};

class ImageVisibilityToggle : public Component {
public:
    void Hide(bool hide) { Show(!hide); }
    void Show(bool show);

    void Describe(Fields& fields) override;
};

// Gives its image a picture only while it is shown.
class RuntimeImageLoader : public Component {
public:
    std::string spriteName;
    std::string spritePath;  // of its sheet
    bool DeleteAfterClosing = true;
    bool DontWaitForInitialize = false;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
};

// The same for pictures of the interface's own sheets.
class UILoadImageLater : public Component {
public:
    std::string spriteName;
    bool DeleteAfterClosing = true;
    bool DontWaitForInitialize = false;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
};

// The screens' header, with a button for testers.
class HeaderBehaviour : public Component {
public:
    void OnFirebaseClick();

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<UIButtonSimpleDelegate> _firebase;
};

// One unit of the world is one pixel.
class PixelPerfectCam : public Component {
public:
    void OnCreate() override;
};

// Begins with some colour or other.
class RndColCam : public Component {
public:
    void OnCreate() override;
};
