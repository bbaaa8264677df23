#pragma once

#include <vector>

#include "engine/render/Renderer.h"

struct Particle {
    vec3 Position{0};  // in the system's space: the world, or its object
    vec3 Velocity{0};
    float Turn = 0;  // degrees
    float Spin = 0;  // degrees a second
    float StartLifetime = 1;
    float Lifetime = 1;  // what is left of it
    float Size = 1;
    Color Tint;
    int Picture = 0;
};

// A value that is drawn for each particle anew, between two ends.
struct Span {
    float Least = 0;
    float Most = 0;

    Span() = default;
    Span(float value) : Least(value), Most(value) {}
    Span(float least, float most) : Least(least), Most(most) {}
    float Draw() const;
    void Describe(Fields& fields);
};

struct Burst {
    float Time = 0;
    int Count = 10;
    void Describe(Fields& fields);
};

// Dust, smoke, sparks and confetti. All lengths grow with the object's scale.
class ParticleSystem : public Renderer {
public:
    float Duration = 1;
    bool Loops = true;
    bool PlaysAtStart = true;
    bool InWorld = true;      // particles stay where they are when the object moves on
    bool IsUnscaled = false;  // also moves while time stands still
    int MostParticles = 200;

    float Rate = 10;             // particles a second
    float RateOverDistance = 0;  // particles for each unit that the object moves
    std::vector<Burst> Bursts;
    Span StartLifetime{1};
    Span StartSpeed{1};
    Span StartSize{1};
    Span StartTurn;
    Span StartSpin;
    Color StartColour;
    Color StartColourTo;  // each is somewhere between the two
    float LifetimeMultiplier = 1;

    vec3 Direction{0, 1, 0};  // in which they start, as the object has it
    float SpreadAngle = 30;   // around that, in degrees; 360: all around
    vec2 Area{0};             // where they begin, around the object
    float Gravity = 0;        // units a second squared, downwards
    float Drag = 0;
    std::vector<vec2> SizeOverLife;     // (age from 0 to 1, factor)
    std::vector<Color> ColourOverLife;  // evenly spread over it; multiplied with their own
    std::vector<Ref<Sprite>> Pictures;
    ::Look Look = ::Look::Plain;

    void Play(bool withChildren = true);  // from the start, unless it is playing
    void Stop(bool withChildren = true);  // live ones go on
    void Clear(bool withChildren = true);
    void Emit(int count);
    // By hand; in this frame it doesn't move on by itself.
    void Advance(float seconds, bool withChildren = true);
    void SetEmission(bool emits) { _emits = emits; }
    bool IsEmitting() const { return _isPlaying && _emits; }
    bool IsAlive(bool withChildren = true) const;

    std::vector<Particle>& Particles() { return _particles; }

    ::Bounds WorldBounds() const override;
    void Draw(DrawList& list, const Camera& camera) const override;
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;

private:
    void Step(float seconds);
    void Add(vec3 way);
    void Emit(int count, vec3 way);
    float Scale() const { return Object().WorldScale().x; }

    std::vector<Particle> _particles;
    bool _isPlaying = false;
    bool _emits = true;
    bool _isAdvanced = false;
    float _time = 0;
    float _owed = 0;
    vec3 _lastPosition{0};
};
