#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Keeps a group of things hidden until the rider comes near.
class PSPreloadObject : public Component {
public:
    bool IsRiderClose() const;
    void Active(bool show);
    void Reset();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void HideIfFar();

    Ref<SceneObject> ObjToShow;
    std::vector<Ref<SceneObject>> ObjsToShow;
    bool _checkMe = false;  // waits for the rider
};
