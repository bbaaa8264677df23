/*
 * Draws a beam between two emitters, blinks or switches it, and kills the rider it reaches.
 * OnFrame finds where the beam ends, redraws it and the sparks, and starts WaitAndFlip when a
 * blink is due. The collider events set _hasTarget for things in the way and test whether a bike
 * part is exposed. The line and the death trigger share an object, so switching that off ends both
 * the picture and the danger. Until the start trigger clears _waitForStart, OnFrame leaves the
 * beam as Reset drew it.
 */
#include "objects/Laser.h"

#include "core/Utils.h"
#include "data/RaceState.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"

template struct Registered<LaserBehaviour>;
template struct Registered<PSLaser>;

// The first thing that would stop light on its way.
static std::optional<RayHit> FindObstacle(vec2 from, vec2 to) {
    // Bike and Ragdoll are in the mask so that the rider can be the first thing hit, which
    // OnColliderEntered tests for.
    return Physics::RayCast(
        from, to - from, glm::distance(from, to),
        Layers::Mask({"Default", "Bike", "Interactables", "InteractablesSpecial", "Ragdoll"}));
}

void LaserBehaviour::Describe(Fields& fields) {
    fields("_emitterA", _emitterA);
    fields("_emitterB", _emitterB);
    fields("_trailA", _trailA);
    fields("_trailB", _trailB);
    fields("_laser", _laser);
    fields("_deathTrigger", _deathTrigger);
    fields("_sparks", _sparks);
}

void LaserBehaviour::UpdateItself() {
    vec2 a = _emitterA->LocalPosition(), b = _emitterB->LocalPosition(), half(Width / 2, 0);
    // The corners go round the outline in order, as the polygon would cross itself otherwise.
    // Width 0.25 puts them 0.125 to either side in x.
    _deathTrigger->SetPoints({a + half, a - half, b - half, b + half});
    _laser->Width = Width;
    Reset();
}

void LaserBehaviour::Reset() {
    // A WaitAndFlip left running would flip the beam just restored.
    StopRoutines();
    _inBlink = false;
    _on = On;
    _waitForStart = WaitForStart;
    ShowGlow();
    _laser->Object().SetActive(On);
    DrawBeam(_emitterB->LocalPosition());
}

void LaserBehaviour::ShowGlow() {
    Utils::Active(_trailA, _on);
    Utils::Active(_trailB, _on);
}

void LaserBehaviour::DrawBeam(vec3 end) { _laser->Points = {_emitterA->LocalPosition(), end}; }

void LaserBehaviour::AimSparks(vec2 from, vec2 to) {
    if (!_sparks) return;
    vec2 way = to - from;
    _sparks->Object().SetPosition(vec3(from, _emitterA->Position().z));
    // For a beam straight down the angle is -90, so the sparks are turned to -180; straight up
    // would give 0.
    _sparks->Object().SetEuler({0, 0, std::atan2(way.y, way.x) * RadiansToDegrees - 90});
    // The fastest sparks die where the beam ends: 6 units at a speed of 3 make a life of 2
    // seconds.
    if (_sparks->StartSpeed.Most > 0) _sparks->StartLifetime = glm::length(way) / _sparks->StartSpeed.Most;
}

void LaserBehaviour::OnFrame() {
    if (!RaceState::AllReady || _waitForStart) return;
    vec3 a = _emitterA->Position(), end = _emitterB->Position();
    // The ray is spared while nothing stands in the beam, which then runs on to emitter B.
    if (_hasTarget)
        if (auto hit = FindObstacle(a, end)) end = vec3(hit->Point, end.z);
    ShowGlow();
    // The ray works in world coordinates, but the line's points are local.
    DrawBeam(Object().ToLocal(end));
    AimSparks(a, end);
    if (!Blink || _inBlink) return;
    _inBlink = true;
    StartRoutine(WaitAndFlip());
}

Routine LaserBehaviour::WaitAndFlip() {
    co_await Seconds(_on ? TurnOffTime : TurnOnTime);
    Flip();
}

void LaserBehaviour::Flip() {
    _laser->Object().SetActive(!_laser->Object().Active());
    // Lets the next OnFrame start the wait for the following flip.
    _inBlink = false;
    _on = !_on;
}

void LaserBehaviour::OnStartEntered() {
    if (!std::exchange(_waitForStart, false)) return;
    if (Blink) {
        Flip();
    } else {
        _laser->Object().SetActive(!_laser->Object().Active());
    }
}

void LaserBehaviour::OnColliderEntered(Collider& other) {
    if (!IsBikePart(other.Object())) {
        _hasTarget = true;
        return;
    }
    // The ray stops at the part that came in. If a crate higher up is hit first, the rider is
    // shielded and lives.
    auto hit = FindObstacle(_emitterA->Position(), other.Object().Position());
    if (hit && IsBikePart(hit->Collider->Object())) KillRider();
}

void LaserBehaviour::OnColliderExited(Collider& other) {
    if (!IsBikePart(other.Object())) _hasTarget = false;
}

void PSLaser::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_laser", _laser);
    fields("_startTrigger", _startTrigger);
}

void PSLaser::ListKeys(RecordKeys& keys) {
    keys.WithDefault("width", _laser->Width, 0.25f);
    _laser->ListBlinking(keys);
}

void PSLaser::Configure() {
    if (_startTrigger) _startTrigger->SetEnabled(_laser->WaitForStart);
    _laser->UpdateItself();
}
