/*
 * Switches off the renderers under the bike container while its component is enabled, and switches
 * the same ones on again afterwards.
 */
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"

// While its screen is shown, the race behind it is without bikes.
class HidesBikes : public Component {
public:
    void OnEnable() override {
        Ref<SceneObject> bikes = Scene::Find("BikeContainer");
        if (!bikes) return;
        // Only renderers that are on now are remembered, so those that were already off stay off
        // after OnDisable.
        for (const Ref<Renderer>& picture : bikes->GetAllInChildren<Renderer>())
            if (picture->Enabled()) _hidden.push_back(picture);
        for (const Ref<Renderer>& picture : _hidden) picture->SetEnabled(false);
    }
    void OnDisable() override {
        // A renderer may have gone in the meantime, hence the check.
        for (const Ref<Renderer>& picture : _hidden)
            if (picture) picture->SetEnabled(true);
        _hidden.clear();
    }

private:
    std::vector<Ref<Renderer>> _hidden;
};

template struct Registered<HidesBikes>;
