#pragma once

#include "engine/ui/Graphic.h"

// How much memory the game uses.
class StatsMan : public Component {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    bool IsWanted() const;

    Ref<SceneObject> ObjectPanel;
    Ref<Label> TotalAllocatedMemory;
    Ref<Label> TotalReservedMemory;
    Ref<Label> TotalUnusedReservedMemory;
    float updateInterval = 1;  // seconds
    double lastInterval = 0;
};

// Frames a second, in red, yellow or green.
class FPSOMeter : public Component {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    float updateInterval = 0.5f;  // seconds
    float accum = 0;
    int frames = 0;
    float timeleft = 0;
    Ref<Label> text;
};
