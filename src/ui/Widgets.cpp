/*
 * Gives templates small behaviours that each do one job on the components beside them or on those
 * in their fields. Most work is done in OnCreate() or OnEnable(), with the settings that
 * Describe() has bound by name. The bike hint and the goal rows are also driven from outside,
 * through CheckIfShouldShow() and Init(). The picture loaders take a sprite when enabled and can
 * let it go when disabled.
 */
#include "ui/Widgets.h"

#include "core/Logging.h"
#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/scene/Fields.h"
#include "level/LevelManager.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

static const Registered<TranslatedText> translated("TranslatedText");
static const Registered<AppendToTextBehaviour> append("AppendToTextBehaviour");
static const Registered<RecommendedBikeBehaviour> recommendedBike("RecommendedBikeBehaviour");
static const Registered<RequirementRowBehaviour> requirementRow("RequirementRowBehaviour");
static const Registered<ImageVisibilityToggle> imageVisibility("ImageVisibilityToggle");
static const Registered<RuntimeImageLoader> runtimeImage("RuntimeImageLoader");
static const Registered<UILoadImageLater> imageLater("UILoadImageLater");
static const Registered<HeaderBehaviour> header("HeaderBehaviour");
static const Registered<PixelPerfectCam> pixelPerfectCam("PixelPerfectCam");
static const Registered<RndColCam> randomColourCam("RndColCam");

// --- Texts ---

void TranslatedText::OnCreate() {
    Ref<Label> label = Get<Label>();
    // The label's own text is the key and is overwritten by the result, so a second run would look
    // up the translation instead.
    if (!label->Text().empty()) label->SetText(Translated(label->Text()));
}

void AppendToTextBehaviour::Describe(Fields& fields) {
    fields("Append", Append);
    fields("BeforePunctuation", BeforePunctuation);
}

void AppendToTextBehaviour::OnEnable() {
    Ref<Label> label = Get<Label>();
    std::string text = label->Text();
    // An empty text has no last character, so that is ruled out before back() is called.
    bool hasMark = !text.empty() && std::string_view("!.?").find(text.back()) != std::string::npos;
    // With Append " 5", "Done!" becomes "Done 5!", or "Done! 5" if BeforePunctuation is false; a
    // text without a mark gets it at the end either way.
    text.insert(text.size() - (hasMark && BeforePunctuation ? 1 : 0), Append);
    label->SetText(text);
}

// --- The hint before a race ---

void RecommendedBikeBehaviour::Describe(Fields& fields) {
    fields("_container", _container);
    fields("_bikeImage", _bikeImage);
    fields("_button", _button);
}

void RecommendedBikeBehaviour::OnCreate() {
    _button->Clicked.Add(Action<>(this, &RecommendedBikeBehaviour::SetRecommendedBike));
}

// Without a selected level the hint stays as it was. Otherwise it is shown or hidden anew: it
// needs a preferred bike, the caller's condition and more than 2 restarts, so the third is the
// first to count.
void RecommendedBikeBehaviour::CheckIfShouldShow(bool withCondition) {
    if (!LevelLineupManager::data().SelectedRecord()) return;
    constexpr int PatientRestarts = 2;
    bool isOnAnother = BikeLineupManager::data().GetPreferedBikeByLevel() != nullptr;
    SetState(isOnAnother && GameManager::TotalTimesRestarted > PatientRestarts && withCondition);
}

// Showing the hint also looks up the bike that a click will select; hiding it leaves _bike as it
// was. A bike without a garage record keeps the picture already there.
void RecommendedBikeBehaviour::SetState(bool active) {
    EngineUiExtensions::TrySetActive(_container, active);
    if (!active) return;
    _bike = BikeLineupManager::data().GetPreferedBikeByLevel();
    if (_bike && _bike->BikeGarageRecord)
        _bikeImage->Sprite = _bike->BikeGarageRecord->GetIconSprite(nullptr);
}

void RecommendedBikeBehaviour::SetRecommendedBike() {
    // Until SetState(true) has found a bike there is nothing to select, and the level goes on.
    if (!_bike) return;
    BikeLineupManager::data().SetSelectedByBike(_bike);
    GameManager::ExecuteCommand(GameCommand::KillLevel);
    UIManager::SwitchScreen(GameScreenType::Garage);
    LevelManager::CleanUp();
}

// --- Goals ---

void RequirementRowBehaviour::Describe(Fields& fields) {
    fields("_enabledImage", _enabledImage);
    fields("_disabledImage", _disabledImage);
    fields("_label", _label);
}

// Fills the row at once. OnEnable() calls Setup() too, so the status is read afresh whenever the
// row is shown.
void RequirementRowBehaviour::Init(std::shared_ptr<BikeRequirementInfo> req) {
    _requirement = std::move(req);
    Setup();
}

void RequirementRowBehaviour::Setup() {
    // A row can be enabled before Init() has given it a goal.
    if (!_requirement) return;
    _label->SetText(_requirement->GetStatusInfo());
    bool isDone = _requirement->IsDone();
    EngineUiExtensions::TrySetSceneObjectActive(_enabledImage, isDone);
    EngineUiExtensions::TrySetSceneObjectActive(_disabledImage, !isDone);
}

// --- Pictures ---

void ImageVisibilityToggle::Describe(Fields& fields) {
    fields.Operation("Hide", this, &ImageVisibilityToggle::Hide);
    fields.Operation("Show", this, &ImageVisibilityToggle::Show);
}

// Switches the image alone and leaves its object active.
void ImageVisibilityToggle::Show(bool show) { Get<Image>()->SetEnabled(show); }

void RuntimeImageLoader::Describe(Fields& fields) {
    fields("spriteName", spriteName);
    fields("spritePath", spritePath);
    fields("DeleteAfterClosing", DeleteAfterClosing);
    fields("DontWaitForInitialize", DontWaitForInitialize);
}

void RuntimeImageLoader::OnEnable() {
    // Enabled before startup is over, it loads nothing, and nothing here tries again until the
    // next OnEnable(). DontWaitForInitialize lifts that wait.
    bool isTime = StartupState::Initialized || DontWaitForInitialize;
    if (isTime && !spritePath.empty() && !spriteName.empty())
        Get<Image>()->Sprite = LevelManager::GetSprite(spritePath, spriteName);
}

void RuntimeImageLoader::OnDisable() {
    // Drops this image's hold on the sprite. Without a path OnEnable() set no picture, so the one
    // from the template is left alone.
    if (DeleteAfterClosing && !spritePath.empty()) Get<Image>()->Sprite = nullptr;
}

void UILoadImageLater::Describe(Fields& fields) {
    fields("spriteName", spriteName);
    fields("DeleteAfterClosing", DeleteAfterClosing);
    fields("DontWaitForInitialize", DontWaitForInitialize);
}

void UILoadImageLater::OnEnable() {
    // The name serves for both the sheet and the sprite: "arrow" is looked up as "arrow" in
    // "Visuals/Sprites/GUI_sprites/arrow".
    if ((StartupState::Initialized || DontWaitForInitialize) && !spriteName.empty())
        Get<Image>()->Sprite =
            LevelManager::GetSprite("Visuals/Sprites/GUI_sprites/" + spriteName, spriteName);
}

// Unlike RuntimeImageLoader, it clears the image even if no name was set.
void UILoadImageLater::OnDisable() {
    if (DeleteAfterClosing) Get<Image>()->Sprite = nullptr;
}

// --- For testers ---

void HeaderBehaviour::Describe(Fields& fields) { fields("_firebase", _firebase); }

void HeaderBehaviour::OnCreate() {
    _firebase->buttonDelegate = Action<>(this, &HeaderBehaviour::OnFirebaseClick);
}

void HeaderBehaviour::OnFirebaseClick() { Logging::LogMethod("PRessed firebase bruh"); }

// --- Cameras ---

void PixelPerfectCam::OnCreate() { Get<Camera>()->HalfHeight = Display::Size().y / 2; }

// Picks red, green and blue independently, once per camera; the alpha of 1 keeps the background
// opaque.
void RndColCam::OnCreate() {
    Get<Camera>()->Background = {Random::Value(), Random::Value(), Random::Value(), 1};
}
