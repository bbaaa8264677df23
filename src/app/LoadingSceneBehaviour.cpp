/*
 * Runs the wait in the first scene and the loading picture. One component counts frames and then
 * loads the next scene; the other listens to a static progress signal while it is enabled and
 * turns each value into bar fill, rider position and text. Whoever reports progress therefore
 * needs no reference to the picture.
 */
#include "app/LoadingSceneBehaviour.h"

#include <algorithm>

#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"

template struct Registered<FakeSplashScreen>;
template struct Registered<LoadingSceneBehaviour>;

void FakeSplashScreen::Describe(Fields& fields) {
    fields("timeToWasteWithFakeSplashScreen", timeToWasteWithFakeSplashScreen);
    fields("nextScene", nextScene);
}

void FakeSplashScreen::OnFrame() {
    // The flag lets the scene be loaded once, though frames keep coming. With the default of 1,
    // the load falls in the first frame whose count is 2 or more.
    if (go || Time::FrameCount <= timeToWasteWithFakeSplashScreen) return;
    go = true;
    Scene::Load(nextScene);
}

void LoadingSceneBehaviour::Describe(Fields& fields) {
    fields("_loadingBar", _loadingBar);
    fields("_loadingText", _loadingText);
    fields("_rider", _rider);
}

void LoadingSceneBehaviour::OnCreate() { Default = this; }

void LoadingSceneBehaviour::OnEnable() {
    MainSceneLoadingProgress::AddListener({this, &LoadingSceneBehaviour::OnLoadProgress});
    OnLoadProgress(0);
}

void LoadingSceneBehaviour::OnDisable() {
    MainSceneLoadingProgress::RemoveListener({this, &LoadingSceneBehaviour::OnLoadProgress});
}

void LoadingSceneBehaviour::OnLoadProgress(float progress) {
    if (_loadingBar) _loadingBar->FillAmount = Clamp01(progress);
    if (_rider) _rider->AnchorMin.x = _rider->AnchorMax.x = Clamp01(progress);
    // Cut down, not rounded: 0.999 shows as 99. The clamp keeps a progress outside 0 to 1 from
    // showing as less than 0 or more than 100.
    int percent = std::clamp(static_cast<int>(progress * 100), 0, 100);
    std::string format = Localization::Instance().Get("LoadingProgress", "Loading {0}%");
    if (_loadingText) _loadingText->SetText(Fill(format, {ToText(percent)}));
}

void LoadingSceneBehaviour::Hide() {
    // The parent is destroyed, so that the whole picture goes and not just this component's
    // object. Without a parent nothing happens.
    if (SceneObject* holder = Object().Parent()) holder->Destroy();
}
