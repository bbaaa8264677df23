/*
 * Holds a shared requirement and redraws it on every enabling, so progress made while the row was
 * hidden shows up when it returns.
 */
#pragma once

#include "data/BikeRequirements.h"
#include "engine/ui/Graphic.h"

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
