#pragma once

#include <string>

#include "engine/ui/Graphic.h"

// Tells the player when a race takes too long to load, and lets him go.
class MultiplayerLoadingBehaviour : public Component {
public:
    static inline std::string ErrorMessage;  // of the last request that has failed
    static inline bool HasError = false;

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    static void Leave();

    float timeout = 1;  // seconds; below 0 it waits for ever
    double start = 0;
    bool timeouted = false;
    Ref<SceneObject> errorPanel;
    Ref<SceneObject> progressTextBottom;
};
