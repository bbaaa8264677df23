#pragma once

#include <vector>

#include "data/LocationData.h"
#include "engine/render/ParticleSystem.h"

// One effect of a wheel, with all its emitters.
class ParticlePool {
public:
    ParticlePool(const Ref<Template>& source, SceneObject& parent, vec3 localPosition);

    void ToggleEmission(bool toggle);
    // A shade between the colours; without settings, only stopping and playing.
    void SetCurrentToNext(const DirtSettings* particleSettings, bool isFrontWheel, bool stopAndClearParticles,
                          bool landing);
    void Reset();
    void Play();
    Ref<SceneObject> Object() const { return currentObject; }

private:
    Ref<SceneObject> currentObject;
    Ref<ParticleSystem> currentParticles;
    std::vector<Ref<ParticleSystem>> emitters;
};
