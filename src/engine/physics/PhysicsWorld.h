#pragma once

// What the files of this folder share; nobody else includes the physics library.

#include <box2d/box2d.h>

#include <optional>
#include <set>
#include <vector>

#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "engine/physics/RigidBody.h"

// The outlines of a collider in its own coordinates.
struct ColliderShapes {
    struct Circle {
        vec2 middle;
        float radius;
    };
    std::vector<Circle> circles;
    std::vector<std::vector<vec2>> areas;
    std::vector<std::vector<vec2>> lines;
};

// From an object's coordinates to those of a body.
struct PlanePose {
    PlanePose(const SceneObject& object, const b2Body& body);
    PlanePose() = default;

    vec2 x{1, 0};
    vec2 y{0, 1};
    vec2 origin;

    vec2 Apply(vec2 point) const { return x * point.x + y * point.y + origin; }
    bool IsInWorld() const;
    float Scale() const;  // of its longer axis
    bool IsClose(const PlanePose& other) const;
};

struct Collider::State {
    inline static std::uint64_t lastNumber = 0;
    const std::uint64_t number = ++lastNumber;  // in order of creation
    b2Body* body = nullptr;
    Ref<RigidBody> rigidBody;  // whose body that is; none if it stands on its own
    std::vector<b2Fixture*> fixtures;
    PlanePose pose;
    std::uint64_t stamp = 0;
    int layer = 0;
    bool isActive = false;
    bool isStale = false;  // wants new fixtures
    bool isFresh = false;  // has moved or changed since the last look for triggers
    bool hasComplained = false;
    std::set<Collider*> ignored;  // both name each other
};

struct RigidBody::State {
    b2Body* body = nullptr;
    b2Joint* holder = nullptr;  // keeps what is frozen where it is
    std::uint64_t stamp = 0;
    float z = 0;
    quat tilt{1, 0, 0, 0};       // what its rotation has besides the turn in the plane
    std::optional<vec2> target;  // where it moves in the next step
    std::optional<float> targetAngle;
    b2Transform before;  // where it was when the last step began
    bool hasComplained = false;
    std::vector<Collider*> colliders;
};

struct Joint::Ends {
    b2Body* other;
    b2Body* own;
    b2Vec2 otherAnchor;
    b2Vec2 ownAnchor;
    float referenceAngle;  // in radians
    bool bodiesCollide;
};

inline b2Vec2 ToBox(vec2 v) { return {v.x, v.y}; }
inline vec2 FromBox(b2Vec2 v) { return {v.x, v.y}; }

class PhysicsWorld {
public:
    static b2World& World();
    static b2Body& Ground();  // stands for the world in joints

    // Made when first asked for, so the order of components doesn't matter. None while its object is hidden.
    static b2Body* BodyOf(RigidBody& rigidBody);
    static void Remove(RigidBody& rigidBody);
    static void ApplyMass(RigidBody& rigidBody);
    static void ApplyConstraints(RigidBody& rigidBody);
    // Takes over what code has done to the object's pose.
    static void Follow(RigidBody& rigidBody);
    static void ForgetPushes(RigidBody& rigidBody);  // of what it leant on

    static void Add(Collider& collider);
    static void Remove(Collider& collider);
    static void Build(Collider& collider);
    static void Follow(Collider& collider);

    static void Add(Joint& joint);
    static void Remove(Joint& joint);
    static void JointGone(b2Joint& joint);

    static void FollowScene();
    static void Simulate();
    static void WriteScene();

    static Collider* ColliderOf(const b2Fixture& fixture) {
        return reinterpret_cast<Collider*>(const_cast<b2Fixture&>(fixture).GetUserData().pointer);
    }
    static Collider::State& StateOf(const Collider& collider) { return *collider._state; }
    static const RigidBody::State& StateOf(const RigidBody& rigidBody) { return *rigidBody._state; }
    static bool MayMeet(const Collider& a, const Collider& b);
    static const std::vector<Collider*>& Colliders();

private:
    static void TellJoints(b2Body& body);
    static void Complain(const Collider& collider, const char* problem);  // once
    static void AttachToBody(Collider& collider);
    static void AddFixtures(Collider& collider);
    static void Detach(Collider& collider);
    static void WriteBody(RigidBody& rigidBody);
};

// Who touches whom, and who is told. Triggers are looked for here, since the library knows none between
// bodies that don't move by themselves.
class Touching {
public:
    static b2ContactListener& Listener();
    static void Update();                   // after each step
    static void Leave(Collider& collider);  // it is gone: its partners hear it at once
};
