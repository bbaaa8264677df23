#pragma once

#include <string>
#include <vector>

#include "engine/ui/Graphic.h"

// Waits a moment in the first scene, then opens the game's own.
class FakeSplashScreen : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    int timeToWasteWithFakeSplashScreen = 1;  // in frames
    std::string nextScene = "MainOneAtATime";
    bool go = false;
};

// How far the start has come, from 0 to 1.
class MainSceneLoadingProgress {
public:
    static void AddListener(Action<float> callback) { _callback.Add(std::move(callback)); }
    static void RemoveListener(const Action<float>& callback) { _callback.Remove(callback); }
    static void OnProgressChanged(float progress) { _callback(progress); }

private:
    static inline Signal<float> _callback;
};

// The picture with the bar that is shown until the first screen is ready.
class LoadingSceneBehaviour : public Component {
public:
    static inline Ref<LoadingSceneBehaviour> Default;

    void OnLoadProgress(float progress);
    void Hide();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Image> _loadingBar;
    Ref<Label> _loadingText;
    Ref<RectTransform> _rider;  // on the bar
};
