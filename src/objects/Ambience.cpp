/*
 * Drives the small effects around the track. Bursts answer to trigger contacts and the speed of
 * the player's bike, while the level's own particles are chosen from the selected level record
 * when their component is enabled. Puddle sizes come from a record and reach the child picture at
 * start. Snow checks the time scale each frame, and spotlights get their pictures once.
 */
#include "objects/Ambience.h"

#include <cmath>

#include "bike/BikeControl.h"
#include "data/LevelData.h"
#include "data/RaceState.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<PuddleBehaviour>;
template struct Registered<LeafPileBehaviour>;
template struct Registered<PSPuddle>;
template struct Registered<SnowFallingBehaviour>;
template struct Registered<DynamicParticlesBehaviour>;
template struct Registered<TextureSwapper>;

// --- Puddles and piles of leaves ---

void BurstBehaviour::Reset() {
    triggered = false;
    if (Ref<SceneObject> particles = Object().Find("Particles")) particles->Get<ParticleSystem>()->Stop();
}

void BurstBehaviour::OnTriggerEnter(Collider& other) {
    Ref<BikeControl> bike = RaceState::playerControl;
    // The speed is that of the player's bike, whatever collider came in, and direction does not
    // matter. With a threshold of 2, a speed of -2.5 sets it off and exactly 2 does not.
    if (triggered || !bike || std::abs(bike->BodyVelocityX) <= velocityThreshold) return;
    triggered = true;
    // Remembered so that other parts of the bike can leave without arming the burst again.
    triggeringObjectName = other.Object().Name();
    if (Ref<SceneObject> particles = Object().Find("Particles")) particles->Get<ParticleSystem>()->Play();
}

void BurstBehaviour::OnTriggerExit(Collider& other) {
    if (other.Object().Name() == triggeringObjectName) triggered = false;
}

void PSPuddle::ListKeys(RecordKeys& keys) {
    float x = scaleX, y = scaleY;
    // Writing folds the object's current stretch into the stored size: scaleX 2 on an object
    // stretched by 1.5 is written as 3. The fields themselves change just on reading.
    if (!keys.IsReading()) {
        x *= Object().LocalScale().x;
        y *= Object().LocalScale().y;
    }
    keys("scaleX", x);
    keys("scaleY", y);
    if (!keys.IsReading()) return;
    scaleX = x;
    scaleY = y;
}

void PSPuddle::OnStart() {
    // The size moves from the object to its child "Puddle", so the other children are not
    // stretched. It multiplies the child's scale, so a second run would enlarge it again.
    Object().SetLocalScale(vec3(1));
    if (Ref<SceneObject> puddle = Object().Find("Puddle"))
        puddle->SetLocalScale(puddle->LocalScale() * vec3(scaleX, scaleY, 1));
}

// --- In the air ---

void SnowFallingBehaviour::OnFrame() {
    // Checked each frame, so snow returns to game time as soon as the pause ends.
    for (const Ref<ParticleSystem>& snow : Object().GetAllInChildren<ParticleSystem>())
        snow->IsUnscaled = Time::Scale < 0.01f;
}

void DynamicParticlesBehaviour::ParticleType::Describe(Fields& fields) {
    fields("Key", Key);
    fields("Particles", Particles);
}

void DynamicParticlesBehaviour::Describe(Fields& fields) { fields("_particleTypes", _particleTypes); }

void DynamicParticlesBehaviour::OnEnable() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (!level) return;
    for (const ParticleType& type : _particleTypes) {
        // The first entry with the level's key and a template wins; without one there are no
        // particles.
        if (type.Key != level->Particles || !type.Particles) continue;
        _particles = type.Particles->Create(&Object());
        return;
    }
}

void DynamicParticlesBehaviour::OnDisable() {
    // Destroyed here because OnEnable creates a new one each time.
    if (_particles) _particles->Destroy();
    _particles = nullptr;
}

void TextureSwapper::Describe(Fields& fields) {
    fields("spotlightBeam", spotlightBeam);
    fields("spotlightTex", spotlightTex);
}

void TextureSwapper::OnStart() {
    for (std::size_t i = 0; i < spotlightBeam.size(); ++i) {
        Ref<SpriteRenderer> beam =
            spotlightBeam[i] ? spotlightBeam[i]->Get<SpriteRenderer>() : Ref<SpriteRenderer>();
        if (!beam) {
            Log::Info("Missing assets for slot #" + ToText(static_cast<int>(i)) + "!");
        } else if (i < spotlightTex.size() && spotlightTex[i]) {
            // A beam without a picture in the same slot keeps the one it has.
            beam->Sprite = spotlightTex[i];
        }
    }
}
