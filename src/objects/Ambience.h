#pragma once

#include "engine/render/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "objects/ParameterSet.h"

// Things along the track that liven it up. No restart touches them.

// Bursts into its child "Particles" when the bike rushes through.
class BurstBehaviour : public Component {
public:
    void Reset();  // quiet

    void OnCreate() override { Reset(); }
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

protected:
    float velocityThreshold = 0;

private:
    bool triggered = false;
    std::string triggeringObjectName;  // until it is out again
};

class PuddleBehaviour : public BurstBehaviour {
public:
    PuddleBehaviour() { velocityThreshold = 2; }
};

class LeafPileBehaviour : public BurstBehaviour {
public:
    LeafPileBehaviour() { velocityThreshold = 10; }
};

class PSPuddle : public ParameterSet {
public:
    void OnStart() override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    float scaleX = 1;
    float scaleY = 1;
};

// Snow goes on falling while the game is paused.
class SnowFallingBehaviour : public Component {
public:
    void OnFrame() override;
};

// Snow, leaves or dust all over the level, as its table asks for.
class DynamicParticlesBehaviour : public Component {
public:
    struct ParticleType {
        int Key = 0;
        Ref<Template> Particles;
        void Describe(Fields& fields);
    };

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    std::vector<ParticleType> _particleTypes;
    Ref<SceneObject> _particles;
};

// Gives each beam of a row of spotlights its own picture.
class TextureSwapper : public Component {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;

private:
    std::vector<Ref<SceneObject>> spotlightBeam;
    std::vector<Ref<Sprite>> spotlightTex;
};
