/*
 * Declares the scene component whose overrides the engine calls from creation to destruction.
 * DoInAJiffy stretches over many frames while OnFrame is already being called, so the private
 * flags tell the frame and focus code how far the start has come.
 */
#pragma once

#include "core/StartupState.h"
#include "ui/GameScreenType.h"

// The root of the game's scene: brings everything up, and passes on the frames, the focus and the end.
class Startup : public Component, public StartupState {
public:
    static constexpr int FrameOrder = -2;  // before everything else

    static inline Ref<Startup> instance;

    static void SetCamerasEnabled(bool setEnabled);
    static void RegSubModule();
    Routine DoInAJiffy();
    static Routine Progress(float progress);
    void CheckIfOnline();
    static Routine checkInternetConnection(Action<bool> callback);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnQuit() override;
    void OnDestroy() override;

private:
    void ReissueCommand();
    void TellIfNothingIsSaved();
    void MakeRideFolders() const;
    static void AnimateHome(bool plays);
    static void ShowScreens(bool shows);

    GameScreenType defaultScreenType = GameScreenType::Levels;
    bool mStarted = false;
    bool _isLoaded = false;
    bool _hasToldOfSaving = false;
    // Frames to let pass before the next queued command; counted down only while one is waiting.
    int wait = 1;
};
