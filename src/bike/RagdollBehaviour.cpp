/*
 * Replaces the seated rider with loose bodies when he is thrown off, and seats him again on a
 * reset. Spawn sets them at the bike, lifts them out of the road, switches them on and gives RBody
 * its speed. Further calls do nothing until Reset has put the parts back and cleared _spawnOnce.
 * The other component asks for a restart when a dead rider who hasn't finished enters a DeathZone.
 */
#include "bike/RagdollBehaviour.h"

#include "bike/BikeCamera.h"
#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "race/GameManager.h"

template struct Registered<RagdollBehaviour>;
template struct Registered<RagdollEntityTrigger>;

void RagdollBehaviour::Describe(Fields& fields) {
    fields("RBody", RBody);
    fields("_bike", _bike);
    fields("_xVelocityMultiplier", _xVelocityMultiplier);
    fields("_lowLimit", _lowLimit);
    fields("_highLimit", _highLimit);
}

// He starts as he sat, and a fast helmet may already have come down beyond the road. What begins there stays
// there, and nails him to it.
void RagdollBehaviour::RiseFromRoad() {
    vec2 bike(_bike->Object().Position()), way(0);
    for (const Ref<CircleCollider>& part : Object().GetAllInChildren<CircleCollider>(true)) {
        vec2 place(part->Object().ToWorld(vec3(part->Offset, 0)));
        // The ray runs on by the radius, so that a part whose centre is still above the road but
        // whose edge is through it is found as well.
        auto road = Physics::RayCast(bike, place - bike, glm::distance(bike, place) + part->Radius,
                                     Layers::Mask({"Track"}));
        if (!road) continue;
        // Measured along the road's normal: a radius of 0.2 with the centre 0.3 below the surface
        // gives 0.2 + 0.3 = 0.5.
        float depth = part->Radius - glm::dot(place - road->Point, road->Normal);
        // The rider is moved as a whole, so only the deepest part decides how far.
        if (depth > glm::length(way)) way = road->Normal * depth;
    }
    Object().SetPosition(Object().Position() + vec3(way, 0));
}

void RagdollBehaviour::Spawn() {
    // The flag is set only if both references exist, because || stops before the exchange
    // otherwise; a call without them doesn't use up the one spawn.
    if (!_bike || !RBody || std::exchange(_spawnOnce, true)) return;
    SceneObject& bike = _bike->Object();
    Object().SetPose(bike.Position(), FromEuler({0, 0, bike.Euler().z}));
    RiseFromRoad();
    _bike->ToggleBody(false);
    Object().SetActive(true);
    if (_bike == GameManager::playerControl)
        if (auto camera = Scene::FindComponent<BikeCamera>()) camera->SetTarget(RBody->Object(), false);
    float speed = _bike->BodyVelocityX * _xVelocityMultiplier;
    RBody->SetVelocity(vec2(0));
    RBody->AddForce(vec2(bike.Up()) * vec2(speed, Random::Range(_lowLimit, _highLimit)));
    RBody->SetVelocity({speed, Random::Range(_lowLimit, _highLimit)});
}

void RagdollBehaviour::Reset() {
    Object().SetActive(false);
    if (_bike) _bike->ToggleBody(true);
    // The seats are noted at the first Reset alone, so that one has to come before the parts have
    // moved.
    if (_seats.empty())
        for (const Ref<RigidBody>& body : Object().GetAllInChildren<RigidBody>(true))
            _seats.push_back({body->Object(), body->Object().LocalPosition(), body->Object().LocalEuler()});
    for (const Seat& seat : _seats) {
        seat.Part->SetLocalPosition(seat.Place);
        seat.Part->SetLocalEuler(seat.Turn);
    }
    // Follows the loop so that this place wins over a noted one for the same object.
    if (RBody) RBody->Object().SetLocalPosition(vec3(0));
    _spawnOnce = false;
}

void RagdollEntityTrigger::OnTriggerEnter(Collider& other) {
    collName = other.Object().Name();
    collTag = other.Object().Tag();
    Ref<BikeStateData> state = GameManager::playerState;
    if (collTag == "DeathZone" && GameManager::initialized && state && state->dead && !state->finished)
        GameManager::ExecuteCommand(GameCommand::Reset);
}

void RagdollEntityTrigger::Reset() {
    collName.clear();
    collTag.clear();
}
