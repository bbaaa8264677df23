#pragma once

#include "engine/ui/Graphic.h"

// Small parts of the garage.

class GarageStarsBehaviour : public Component {
public:
    void Init() {}
    void SetStars();

    void OnCreate() override;
    void OnEnable() override { SetStars(); }

private:
    Ref<Label> _starsCount;
};

// A switch that says the same in both states. No template has it yet.
class GarageToggleBehaviour : public Component {
public:
    void SetLabels(const std::string& text);

    void OnCreate() override;

private:
    Ref<Label> _on;
    Ref<Label> _off;
};
