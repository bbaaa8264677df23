/*
 * Sets a bike on an edge collider laid far from the level's own track, so that a test can ride a
 * shape it has chosen. Lay builds the road, Put or Tilt poses the bike, Ride lets time pass, and
 * the getters read the state of the player's bike. Heights given and returned are relative to
 * High.
 */
#include "support/ProvingGround.h"

#include "bike/BikeControl.h"
#include "bike/BikeWheelTrigger.h"
#include "data/BikeData.h"
#include "engine/base/Math.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

constexpr float High = 300;

ProvingGround::ProvingGround(const std::string& name, int bike) : _game(name) {
    _game.Start();
    BikeLineupManager::data().Lend(BikeLineupManager::data().GetBike(bike));  // it may be locked
    _game.OpenLevel("1");
    GameManager::playerControl->Unfreeze();
    GameManager::ExecuteCommand(GameCommand::PauseOff);
    UIManager::GetScreen(GameScreenType::PreGame)->SetActive(false);  // its keys are those of the bike
    Lay();
}

void ProvingGround::Lay(const std::vector<vec2>& shape) {
    if (Ref<SceneObject> old = Scene::Find("ProvingGround")) old->DestroyNow();
    // The shape {10, 0}, {20, 3} becomes a road through (-60, 300), (0, 300), (10, 300), (20, 303)
    // and (900, 303): level before it, and level on from its last point.
    std::vector<vec2> points = {{-60, High}, {0, High}};
    for (vec2 point : shape) points.push_back(point + vec2(0, High));
    points.push_back({900, points.back().y});
    SceneObject& road = SceneObject::Create("ProvingGround");
    road.SetLayer(Layers::Find("Track"));
    auto& line = road.Add<EdgeCollider>();
    line.Material = Resources::Load<PhysicsMaterial>("PhysicsMaterials/Track");
    line.SetPoints(points);
}

void ProvingGround::Put(vec2 place, float speed, float angle) {
    Input::ReleaseAll();
    BikeControl& bike = *GameManager::playerControl;
    bike.Reset();
    GameManager::player->SetPose(vec3(place + vec2(0, High + 0.85f), GameManager::player->Position().z),
                                 FromEuler({0, 0, angle}));
    // The wheels are bodies of their own, so they have to follow the new pose before they get
    // their speed.
    bike.PutWheelsInPlace();
    bike.BodyRbody->SetSpin(0);
    for (const Ref<RigidBody>& body : {bike.BodyRbody, bike.WheelARbody, bike.WheelBRbody}) {
        body->SetConstraints(false, false, false);  // the brake may have locked them
        body->SetVelocity({speed, 0});
    }
    // Rolls without slipping, with 0.4 as the radius: 8 forward gives -20 radians or about -1146
    // degrees per second, negative being clockwise.
    for (const Ref<RigidBody>& wheel : {bike.WheelARbody, bike.WheelBRbody})
        wheel->SetSpin(-speed / 0.4f * RadiansToDegrees);
}

void ProvingGround::Tilt(float angle) {
    GameManager::player->SetRotation(FromEuler({0, 0, angle}));
    GameManager::playerControl->PutWheelsInPlace();
    GameManager::playerControl->BodyRbody->SetSpin(0);
}

void ProvingGround::Ride(float seconds) { _game.Wait(seconds); }

// Takes off High but not the 0.85 that Put adds: right after a Put at (0, 0) the height is about
// 0.85.
vec2 ProvingGround::Place() const { return vec2(GameManager::player->Position()) - vec2(0, High); }
float ProvingGround::Speed() const { return GameManager::playerControl->BodyRbody->Velocity().x; }
float ProvingGround::Angle() const { return GameManager::playerControl->BodyRbody->Angle(); }
bool ProvingGround::Crashed() const { return GameManager::playerControl->DeathBrake; }
bool ProvingGround::FrontTouches() const { return GameManager::playerControl->WheelCollisionA->colliding; }
bool ProvingGround::BackTouches() const { return GameManager::playerControl->WheelCollisionB->colliding; }
