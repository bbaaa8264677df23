/*
 * Gives birth to particles, moves them and draws each as a turned picture. `OnLateFrame` hands the
 * time of the frame to `Advance`, which cuts it into short calls of `Step`; a step first moves and
 * removes the old particles, then adds new ones by rate, distance and bursts. Stopping ends only
 * the births, so `IsAlive` stays true until the last particle is gone. With `InWorld`, particles
 * are stored in world space and stay behind when the object moves; otherwise they are stored in
 * its own space and follow it.
 */
#include "engine/render/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"

template struct Registered<ParticleSystem>;

namespace {

// In seconds. Keeps the motion much the same at low frame rates, where one long step would be too
// coarse.
constexpr float LongestStep = 1.0f / 30;

// Points (age, value), joined by straight lines.
float ValueAt(const std::vector<vec2>& points, float age) {
    // No points mean a factor of 1, which changes nothing. The points must be sorted by age;
    // before the first and after the last the value stays level. From (0, 1) to (1, 0), an age of
    // 0.25 gives 0.75.
    if (points.empty()) return 1;
    if (age <= points.front().x) return points.front().y;
    for (std::size_t i = 1; i < points.size(); ++i) {
        if (age > points[i].x) continue;
        float width = points[i].x - points[i - 1].x;
        return Lerp(points[i - 1].y, points[i].y, width > 0 ? (age - points[i - 1].x) / width : 1);
    }
    return points.back().y;
}

Color ColourAt(const std::vector<Color>& colours, float age) {
    if (colours.size() < 2) return colours.empty() ? Color() : colours[0];
    // Colours are spread evenly over the life: with three of them, an age of 0.75 is place 1.5,
    // halfway between the second and the third.
    float place = Clamp01(age) * static_cast<float>(colours.size() - 1);
    // At age 1 the place is that of the last colour, which has no successor. So the last pair is
    // taken, with a share of 1.
    std::size_t before = std::min(static_cast<std::size_t>(place), colours.size() - 2);
    return Lerp(colours[before], colours[before + 1], place - static_cast<float>(before));
}

// Leaves out the system itself. The callers pass `false` on, so that a child doesn't go through
// its own children in turn.
template <class Call>
void ForEachChild(const ParticleSystem& system, Call call) {
    for (const Ref<ParticleSystem>& child : system.Object().GetAllInChildren<ParticleSystem>(true))
        if (child && child != &system) call(*child);
}

}  // namespace

float Span::Draw() const { return Least == Most ? Least : Random::Range(Least, Most); }

void Span::Describe(Fields& fields) {
    fields("Least", Least);
    fields("Most", Most);
}

void Burst::Describe(Fields& fields) {
    fields("Time", Time);
    fields("Count", Count);
}

void ParticleSystem::Describe(Fields& fields) {
    Renderer::Describe(fields);
    fields("Duration", Duration);
    fields("Loops", Loops);
    fields("PlaysAtStart", PlaysAtStart);
    fields("InWorld", InWorld);
    fields("IsUnscaled", IsUnscaled);
    fields("MostParticles", MostParticles);
    fields("Rate", Rate);
    fields("RateOverDistance", RateOverDistance);
    fields("Bursts", Bursts);
    fields("StartLifetime", StartLifetime);
    fields("StartSpeed", StartSpeed);
    fields("StartSize", StartSize);
    fields("StartTurn", StartTurn);
    fields("StartSpin", StartSpin);
    fields("StartColour", StartColour);
    fields("StartColourTo", StartColourTo);
    fields("LifetimeMultiplier", LifetimeMultiplier);
    fields("Direction", Direction);
    fields("SpreadAngle", SpreadAngle);
    fields("Area", Area);
    fields("Gravity", Gravity);
    fields("Drag", Drag);
    fields("SizeOverLife", SizeOverLife);
    fields("ColourOverLife", ColourOverLife);
    fields("Pictures", Pictures);
    fields("Look", Look);
}

void ParticleSystem::OnEnable() {
    // What the object covered while it was disabled mustn't count for `RateOverDistance`.
    _lastPosition = Object().Position();
    if (PlaysAtStart) Play(false);
}

// Shown again, it begins anew instead of going on with what was in the air.
void ParticleSystem::OnDisable() {
    Stop(false);
    Clear(false);
}

void ParticleSystem::Play(bool withChildren) {
    // A system that is already playing goes on undisturbed; only one that stood still starts over.
    // Particles still in the air remain in both cases.
    if (!std::exchange(_isPlaying, true)) {
        _time = 0;
        _owed = 0;
        _lastPosition = Object().Position();
    }
    if (withChildren) ForEachChild(*this, [](ParticleSystem& child) { child.Play(false); });
}

void ParticleSystem::Stop(bool withChildren) {
    // `Step` goes on moving what is in the air; `Clear` is what removes it.
    _isPlaying = false;
    if (withChildren) ForEachChild(*this, [](ParticleSystem& child) { child.Stop(false); });
}

void ParticleSystem::Clear(bool withChildren) {
    _particles.clear();
    if (withChildren) ForEachChild(*this, [](ParticleSystem& child) { child.Clear(false); });
}

bool ParticleSystem::IsAlive(bool withChildren) const {
    bool isAlive = _isPlaying || !_particles.empty();
    if (withChildren) ForEachChild(*this, [&](ParticleSystem& child) { isAlive |= child.IsAlive(false); });
    return isAlive;
}

// Works on a stopped system too. Without a way, the particles begin where the object is now.
void ParticleSystem::Emit(int count) { Emit(count, vec3(0)); }

void ParticleSystem::Emit(int count, vec3 way) {
    for (int i = 0; i < count; ++i) Add(way);
}

// `way`: what the object has covered since the last step. They begin all along it.
void ParticleSystem::Add(vec3 way) {
    // At the limit, births are dropped, not put off: `Step` counts them as done.
    if (static_cast<int>(_particles.size()) >= MostParticles) return;
    Particle particle;
    // Spread evenly to both sides of `Direction`: a `SpreadAngle` of 30 turns it by -15 to 15.
    float angle = Random::Range(-SpreadAngle / 2, SpreadAngle / 2);
    vec3 direction = Direction;
    particle.Position = {Random::Range(-0.5f, 0.5f) * Area.x, Random::Range(-0.5f, 0.5f) * Area.y, 0};
    float speed = StartSpeed.Draw();
    if (InWorld) {
        // A random share of the way back, so a fast object leaves an even trail and not one clump
        // per step.
        particle.Position = Object().ToWorld(particle.Position) - way * Random::Value();
        direction = Object().DirectionToWorld(direction);
        // Particles in the object's space are scaled when they are drawn; these have left it, so
        // the scale has to go into their speed.
        speed *= Scale();
    }
    particle.Velocity = FromEuler({0, 0, angle}) * direction * speed;
    particle.Turn = StartTurn.Draw();
    particle.Spin = StartSpin.Draw();
    // The lower bound keeps the division by `StartLifetime` in `Draw` away from zero.
    particle.StartLifetime = particle.Lifetime = std::max(StartLifetime.Draw() * LifetimeMultiplier, 0.01f);
    particle.Size = StartSize.Draw();
    particle.Tint = Lerp(StartColour, StartColourTo, Random::Value());
    particle.Picture = Pictures.empty() ? 0 : Random::Range(0, static_cast<int>(Pictures.size()));
    _particles.push_back(particle);
}

void ParticleSystem::Advance(float seconds, bool withChildren) {
    // Keeps `OnLateFrame` from moving the system a second time in a frame in which someone
    // advanced it by hand.
    _isAdvanced = true;
    // At most 60 seconds are made up for, which is about 1800 steps. 0.05 seconds become one step
    // of 0.033 and one of 0.017.
    for (float left = std::min(seconds, 60.0f); left > 0; left -= LongestStep)
        Step(std::min(left, LongestStep));
    if (withChildren) ForEachChild(*this, [=](ParticleSystem& child) { child.Advance(seconds, false); });
}

void ParticleSystem::OnLateFrame() {
    if (!_isAdvanced) Advance(IsUnscaled ? Time::UnscaledDelta : Time::Delta, false);
    _isAdvanced = false;
}

void ParticleSystem::Step(float seconds) {
    // Gravity is meant in the object's units, so in world space it is scaled as the speed is.
    float fall = Gravity * seconds * (InWorld ? Scale() : 1);
    for (Particle& particle : _particles) {
        particle.Lifetime -= seconds;
        particle.Velocity.y -= fall;
        // Strong drag stops a particle but can't turn it back: a `Drag` of 60 in a step of 1/30
        // would give a factor of -1, which becomes 0.
        particle.Velocity *= std::max(0.0f, 1 - Drag * seconds);
        particle.Position += particle.Velocity * seconds;
        particle.Turn += particle.Spin * seconds;
    }
    // Keeps the order of the others, so younger particles go on being drawn over older ones.
    std::erase_if(_particles, [](const Particle& particle) { return particle.Lifetime <= 0; });

    vec3 position = Object().Position();
    // When `Advance` makes several steps, the first one gets the whole way and the others none, so
    // distance is counted once.
    vec3 way = position - std::exchange(_lastPosition, position);
    if (!_isPlaying) return;
    float before = _time;
    _time += seconds;
    if (_emits) {
        // Carries fractions of particles over: a rate of 20 owes 0.67 after one step of 1/30, too
        // little for a birth, and 1.33 after the second, which gives one and leaves 0.33.
        _owed += Rate * seconds + RateOverDistance * glm::length(way);
        for (; _owed >= 1; --_owed) Add(way);
        // The beginning of the step belongs to it and its end to the next one, so a burst between
        // two steps comes once, and one at time 0 comes in the first step.
        for (const Burst& burst : Bursts)
            if (burst.Time >= before && burst.Time < _time) Emit(burst.Count, way);
    }
    if (_time < Duration) return;
    // Begins at 0 again, not at what was left over. Otherwise the next round would start after the
    // bursts at time 0 and miss them.
    _time = 0;
    _isPlaying = Loops;
}

Bounds ParticleSystem::WorldBounds() const {
    vec3 position = Object().Position();
    // Begins with the object's own place, so a system without particles still has bounds there.
    Bounds bounds{position, position};
    float scale = Scale();
    for (const Particle& particle : _particles) {
        vec3 place = InWorld ? particle.Position : Object().ToWorld(particle.Position);
        bounds.Include(place - vec3(particle.Size * scale));
        bounds.Include(place + vec3(particle.Size * scale));
    }
    return bounds;
}

void ParticleSystem::Draw(DrawList& list, const Camera&) const {
    if (Pictures.empty()) return;
    // Halved because the corners are measured from the middle. Particles in the world don't turn
    // with the object.
    float scale = Scale() / 2, turn = InWorld ? 0 : Object().Euler().z;
    for (const Particle& particle : _particles) {
        const Sprite* picture = Pictures[static_cast<std::size_t>(particle.Picture)].Get();
        if (!picture) continue;
        // Runs from 0 at birth to 1 at the end: with 0.5 of 2 seconds left it is 0.75.
        float age = 1 - particle.Lifetime / particle.StartLifetime;
        Color tint = particle.Tint * ColourAt(ColourOverLife, age);
        if (tint.a <= 0) continue;
        vec3 middle = InWorld ? particle.Position : Object().ToWorld(particle.Position);
        // A picture 2 units wide, with a particle size of 0.5 and both the curve and the object's
        // scale at 1, reaches 0.5 to each side.
        vec2 half = picture->Size * (particle.Size * ValueAt(SizeOverLife, age) * scale);
        float cos = std::cos((particle.Turn + turn) * DegreesToRadians),
              sin = std::sin((particle.Turn + turn) * DegreesToRadians);
        // Turns a corner about the middle, within the plane of x and y only.
        auto corner = [&](float x, float y) {
            return middle + vec3(x * cos - y * sin, x * sin + y * cos, 0);
        };
        const vec3 corners[] = {corner(-half.x, -half.y), corner(half.x, -half.y), corner(half.x, half.y),
                                corner(-half.x, half.y)};
        list.Quad(*picture->Texture, corners, picture->Area, tint, Look);
    }
}
