/*
 * Creates an effect from a template and steers it. Colour, playing and stopping go to the one
 * particle system on the object itself, while emission is switched for all the emitters gathered
 * at creation.
 */
#include "bike/ParticlePool.h"

#include "engine/base/Random.h"

ParticlePool::ParticlePool(const Ref<Template>& source, SceneObject& parent, vec3 localPosition) {
    currentObject = source->Create(&parent);
    currentParticles = currentObject->Get<ParticleSystem>();
    emitters = currentObject->GetAllInChildren<ParticleSystem>(true);
    // Comes before the position is set, because Reset moves the object back to its parent's
    // origin.
    Reset();
    currentObject->SetLocalPosition(localPosition);
}

void ParticlePool::ToggleEmission(bool toggle) {
    for (const Ref<ParticleSystem>& emitter : emitters) emitter->SetEmission(toggle);
}

void ParticlePool::SetCurrentToNext(const DirtSettings* settings, bool isFrontWheel,
                                    bool stopAndClearParticles, bool landing) {
    if (!currentParticles) return;
    if (settings) {
        // One share serves for the whole call. At 0.25 the colour lies a quarter of the way from
        // start to end, so the pure start colour isn't used.
        float shade = Random::Range(0.25f, 1.0f);
        currentParticles->StartColour = currentParticles->StartColourTo =
            isFrontWheel ? Lerp(settings->colorFrontStart, settings->colorFrontEnd, shade)
                         : Lerp(settings->colorRearStart, settings->colorRearEnd, shade);
    }
    if (stopAndClearParticles) currentParticles->Stop();
    // A landing or disabled settings prevent only the playing; the new colour and the stop above
    // still apply.
    if (!landing && !(settings && settings->disabled)) currentParticles->Play();
}

void ParticlePool::Reset() {
    if (currentParticles) {
        currentParticles->Stop();
        currentParticles->Clear();
    }
    currentObject->SetLocalPosition(vec3(0));
}

void ParticlePool::Play() {
    if (currentParticles) currentParticles->Play();
}
