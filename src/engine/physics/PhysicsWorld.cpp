#include "engine/physics/PhysicsWorld.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Outline.h"

namespace {

// More of them, with the same forces: wheels may turn by a quarter in each at most.
constexpr int SubSteps = 4;

std::vector<RigidBody*> bodies;
std::vector<Collider*> colliders;
std::vector<Joint*> joints;

class Filter : public b2ContactFilter {
    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override {
        if (a->IsSensor() || b->IsSensor()) return false;
        return PhysicsWorld::MayMeet(*PhysicsWorld::ColliderOf(*a), *PhysicsWorld::ColliderOf(*b));
    }
};

class GoneListener : public b2DestructionListener {
    void SayGoodbye(b2Joint* joint) override { PhysicsWorld::JointGone(joint); }
    void SayGoodbye(b2Fixture*) override {}
};

float AngleInPlane(const quat& rotation) {
    vec3 right = rotation * vec3(1, 0, 0);
    return std::atan2(right.y, right.x);
}

quat TurnInPlane(float radians) { return quat(std::cos(radians / 2), 0, 0, std::sin(radians / 2)); }

int Depth(const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* parent = object.Parent(); parent; parent = parent->Parent()) ++depth;
    return depth;
}

b2BodyType TypeOf(const RigidBody& body) {
    if (body.FreezeX && body.FreezeY && body.FreezeRotation) return b2_staticBody;
    return body.Kind == BodyKind::Dynamic     ? b2_dynamicBody
           : body.Kind == BodyKind::Kinematic ? b2_kinematicBody
                                              : b2_staticBody;
}

bool IsFinite(vec2 v) { return std::isfinite(v.x) && std::isfinite(v.y); }

}  // namespace

bool PlanePose::IsClose(const PlanePose& other) const {
    auto close = [](vec2 a, vec2 b) { return std::abs(a.x - b.x) < 1e-4f && std::abs(a.y - b.y) < 1e-4f; };
    return close(x, other.x) && close(y, other.y) && close(origin, other.origin);
}

b2World& PhysicsWorld::World() {
    static b2World* world = [] {
        static Filter filter;
        static GoneListener goneListener;
        auto* made = new b2World({0, -9.81f});  // outlives every component
        made->SetContactFilter(&filter);
        made->SetContactListener(&Touching::Listener());
        made->SetDestructionListener(&goneListener);
        made->SetAutoClearForces(false);
        return made;
    }();
    return *world;
}

b2Body& PhysicsWorld::Ground() {
    static b2Body* ground = [] {
        b2BodyDef still;
        return World().CreateBody(&still);
    }();
    return *ground;
}

// --- Bodies ---

b2Body* PhysicsWorld::BodyOf(RigidBody& rigidBody) {
    RigidBody::State& state = *rigidBody._state;
    if (state.body) return state.body;
    if (!rigidBody.HasObject() || !rigidBody.Object().IsShown() || !rigidBody.Enabled()) return nullptr;

    SceneObject& object = rigidBody.Object();
    b2BodyDef definition;
    definition.type = TypeOf(rigidBody);
    definition.position = ToBox(vec2(object.Position()));
    definition.angle = AngleInPlane(object.Rotation());
    definition.gravityScale = rigidBody.GravityScale;
    definition.linearDamping = rigidBody.Drag;
    definition.angularDamping = rigidBody.TurningDrag;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&rigidBody);
    if (!definition.position.IsValid()) {
        Log::Error(object.Path() + ": its position is no number, so it gets no body");
        return nullptr;
    }
    state.body = World().CreateBody(&definition);
    state.stamp = object.PoseStamp();
    state.z = object.Position().z;
    state.tilt = TurnInPlane(-definition.angle) * object.Rotation();
    bodies.push_back(&rigidBody);
    ApplyMass(rigidBody);
    ApplyConstraints(rigidBody);
    return state.body;
}

void PhysicsWorld::Remove(RigidBody& rigidBody) {
    RigidBody::State& state = *rigidBody._state;
    if (!state.body) return;
    // Its colliders find themselves another body, unless they are switched off as well.
    for (Collider* collider : state.colliders) {
        Collider::State& own = *collider->_state;
        own.fixtures.clear();
        own.body = nullptr;
        own.rigidBody = nullptr;
        own.isStale = true;
    }
    state.colliders.clear();
    state.holder = nullptr;
    World().DestroyBody(std::exchange(state.body, nullptr));
    std::erase(bodies, &rigidBody);
}

void PhysicsWorld::ApplyMass(RigidBody& rigidBody) {
    b2Body* body = rigidBody._state->body;
    if (!body || body->GetType() != b2_dynamicBody) return;
    float mass = std::isfinite(rigidBody.Mass) && rigidBody.Mass > 0.0001f ? rigidBody.Mass : 0.0001f;
    float inertia = rigidBody.Inertia;
    if (inertia <= 0) {
        float area = 0, moment = 0;
        for (const b2Fixture* fixture = body->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
            if (fixture->IsSensor()) continue;
            b2MassData data;
            fixture->GetShape()->ComputeMass(&data, 1);
            area += data.mass;
            moment += data.I;
        }
        inertia = area > 0 ? std::max(mass * moment / area, 0.001f) : mass * 0.1f;
    }
    vec2 centre = rigidBody.CentreOfMass;
    b2MassData data;
    data.mass = mass;
    data.center = ToBox(centre);
    data.I = inertia + mass * (centre.x * centre.x + centre.y * centre.y);
    b2MassData present;
    body->GetMassData(&present);
    if (present.mass == data.mass && present.center == data.center && std::abs(present.I - data.I) < 1e-6f)
        return;
    body->SetMassData(&data);
}

void PhysicsWorld::ApplyConstraints(RigidBody& rigidBody) {
    RigidBody::State& state = *rigidBody._state;
    b2Body* body = state.body;
    if (!body) return;
    if (state.holder) World().DestroyJoint(std::exchange(state.holder, nullptr));
    if (body->GetType() != TypeOf(rigidBody)) body->SetType(TypeOf(rigidBody));
    bool holdsPosition = rigidBody.FreezeX || rigidBody.FreezeY;
    body->SetFixedRotation(rigidBody.FreezeRotation && !holdsPosition);
    ApplyMass(rigidBody);  // both calls before may have worked it out anew from the shapes
    if (!holdsPosition || body->GetType() != b2_dynamicBody) return;

    b2Vec2 centre = body->GetWorldCenter();
    if (rigidBody.FreezeX && rigidBody.FreezeY) {
        b2RevoluteJointDef pin;
        pin.Initialize(&Ground(), body, centre);
        state.holder = World().CreateJoint(&pin);
        return;
    }
    b2Vec2 free = rigidBody.FreezeX ? b2Vec2(0, 1) : b2Vec2(1, 0);
    if (rigidBody.FreezeRotation) {
        b2PrismaticJointDef rail;
        rail.Initialize(&Ground(), body, centre, free);
        state.holder = World().CreateJoint(&rail);
    } else {
        b2WheelJointDef slot;
        slot.Initialize(&Ground(), body, centre, free);
        state.holder = World().CreateJoint(&slot);
    }
}

void PhysicsWorld::Follow(RigidBody& rigidBody) {
    RigidBody::State& state = *rigidBody._state;
    SceneObject& object = rigidBody.Object();
    if (!state.body || state.stamp == object.PoseStamp()) return;
    state.stamp = object.PoseStamp();
    vec3 position = object.Position();
    if (!IsFinite(vec2(position))) {
        Log::Error(object.Path() + ": its position is no number");
        return;
    }
    // The nearest way there, so that whole turns go on counting.
    float angle = state.body->GetAngle();
    angle += DeltaDegrees(angle * RadiansToDegrees, AngleInPlane(object.Rotation()) * RadiansToDegrees) *
             DegreesToRadians;
    state.z = position.z;
    state.tilt = TurnInPlane(-angle) * object.Rotation();
    b2Vec2 old = state.body->GetPosition();
    if (std::abs(old.x - position.x) < 1e-6f && std::abs(old.y - position.y) < 1e-6f &&
        std::abs(angle - state.body->GetAngle()) < 1e-6f)
        return;
    state.body->SetTransform(ToBox(vec2(position)), angle);
    state.body->SetAwake(true);
    for (Collider* collider : state.colliders) collider->_state->isFresh = true;
    if (state.holder) ApplyConstraints(rigidBody);
}

// --- Colliders ---

const std::vector<Collider*>& PhysicsWorld::Colliders() { return colliders; }

bool PhysicsWorld::MayMeet(const Collider& a, const Collider& b) {
    return Layers::Meet(a.Object().Layer(), b.Object().Layer()) && !a._state->ignored.contains(&b) &&
           !b._state->ignored.contains(&a);
}

void PhysicsWorld::Add(Collider& collider) {
    colliders.push_back(&collider);
    collider._state->isActive = true;
    Build(collider);
}

void PhysicsWorld::Remove(Collider& collider) {
    Collider::State& state = *collider._state;
    if (!state.isActive) return;
    state.isActive = false;
    std::erase(colliders, &collider);
    if (state.rigidBody) {
        for (b2Fixture* fixture : state.fixtures) state.body->DestroyFixture(fixture);
        std::erase(state.rigidBody->_state->colliders, &collider);
        ApplyMass(*state.rigidBody);
    } else if (state.body) {
        World().DestroyBody(state.body);
    }
    state.fixtures.clear();
    state.body = nullptr;
    state.rigidBody = nullptr;
    Touching::Leave(collider);
}

void PhysicsWorld::Build(Collider& collider) {
    Collider::State& state = *collider._state;
    SceneObject& object = collider.Object();
    state.isStale = false;
    state.isFresh = true;
    state.stamp = object.PoseStamp();

    // Its body: the nearest above it, or a still one of its own.
    Ref<RigidBody> rigidBody;
    for (SceneObject* owner = &object; owner && !rigidBody; owner = owner->Parent()) {
        rigidBody = owner->Get<RigidBody>();
        if (rigidBody && !BodyOf(*rigidBody)) rigidBody = nullptr;
    }
    if (state.rigidBody != rigidBody || !state.body) {
        if (state.rigidBody) {
            for (b2Fixture* fixture : state.fixtures) state.body->DestroyFixture(fixture);
            std::erase(state.rigidBody->_state->colliders, &collider);
        } else if (state.body) {
            World().DestroyBody(state.body);
        }
        state.fixtures.clear();
        state.rigidBody = rigidBody;
        if (rigidBody) {
            state.body = rigidBody->_state->body;
            rigidBody->_state->colliders.push_back(&collider);
        } else {
            b2BodyDef still;
            state.body = World().CreateBody(&still);
        }
    }
    for (b2Fixture* fixture : state.fixtures) state.body->DestroyFixture(fixture);
    state.fixtures.clear();

    // A still collider has its points right in the world; one of a body in the body's coordinates.
    PlanePose pose;
    const mat4& world = object.World();
    pose = {vec2(world[0]), vec2(world[1]), vec2(world[3])};
    if (rigidBody) {
        b2Transform frame = state.body->GetTransform();
        auto turnBack = [&](vec2 v) { return FromBox(b2MulT(frame.q, ToBox(v))); };
        pose = {turnBack(pose.x), turnBack(pose.y), turnBack(pose.origin - FromBox(frame.p))};
    }
    state.pose = pose;

    ColliderShapes shapes;
    collider.AddShapes(shapes);
    b2FixtureDef definition;
    definition.isSensor = collider.IsTrigger;
    definition.friction = collider.Material ? collider.Material->Friction : PhysicsMaterial().Friction;
    definition.restitution = collider.Material ? collider.Material->Bounce : 0;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&collider);
    auto add = [&](const b2Shape& shape) {
        definition.shape = &shape;
        state.fixtures.push_back(state.body->CreateFixture(&definition));
    };

    auto place = [&](std::vector<vec2> points) {
        for (vec2& point : points) point = pose.Apply(point + collider.Offset);
        return points;
    };
    bool stands = !rigidBody && !collider.IsTrigger;
    std::string problem;
    for (const ColliderShapes::Circle& circle : shapes.circles) {
        float scale = std::sqrt(
            std::max(pose.x.x * pose.x.x + pose.x.y * pose.x.y, pose.y.x * pose.y.x + pose.y.y * pose.y.y));
        b2CircleShape shape;
        shape.m_radius = circle.radius * scale;
        shape.m_p = ToBox(pose.Apply(circle.middle + collider.Offset));
        if (shape.m_radius > 0.001f && std::isfinite(shape.m_radius) && shape.m_p.IsValid()) {
            add(shape);
        } else {
            problem = "its circle has no size";
        }
    }
    for (const std::vector<vec2>& area : shapes.areas) {
        if (area.empty()) continue;  // it gets its points later
        std::vector<vec2> outline = place(area);
        bool added = stands ? AddChains(outline, true, add) : AddConvexPieces(outline, add);
        if (!added) problem = "its outline encloses nothing";
    }
    for (const std::vector<vec2>& line : shapes.lines)
        if (!line.empty() && !AddChains(place(line), false, add)) problem = "its line has no two points apart";
    if (!problem.empty()) Log::Error(object.Path() + " (" + collider.Type().name + "): " + problem);
    if (rigidBody) ApplyMass(*rigidBody);
}

// --- Joints ---

void PhysicsWorld::Add(Joint& joint) {
    joints.push_back(&joint);
    joint.Rebuild();
}

void PhysicsWorld::Remove(Joint& joint) {
    std::erase(joints, &joint);
    joint.Break();
}

void PhysicsWorld::JointGone(b2Joint* gone) {
    for (Joint* joint : joints)
        if (joint->_joint == gone) joint->_joint = nullptr;
    for (RigidBody* body : bodies)
        if (body->_state->holder == gone) body->_state->holder = nullptr;
}

void PhysicsWorld::RebuildJointsOf(RigidBody& rigidBody) {
    for (Joint* joint : joints)
        if (joint->Connected == &rigidBody || joint->Get<RigidBody>() == &rigidBody) joint->Rebuild();
}

// --- The step ---

void PhysicsWorld::FollowScene() {
    for (RigidBody* body : bodies) Follow(*body);
    for (std::size_t i = 0; i < colliders.size(); ++i) {
        Collider& collider = *colliders[i];
        Collider::State& state = *collider._state;
        std::uint64_t stamp = collider.Object().PoseStamp();
        if (!state.isStale && state.stamp == stamp) continue;
        if (!state.isStale && state.rigidBody) {
            // Mostly it has only gone along with its body.
            const mat4& world = collider.Object().World();
            b2Transform frame = state.body->GetTransform();
            auto turnBack = [&](vec2 v) { return FromBox(b2MulT(frame.q, ToBox(v))); };
            PlanePose pose{turnBack(vec2(world[0])), turnBack(vec2(world[1])),
                           turnBack(vec2(world[3]) - FromBox(frame.p))};
            state.stamp = stamp;
            if (pose.IsClose(state.pose)) continue;
        }
        Build(collider);
    }
    for (Joint* joint : joints)
        if (!joint->_joint) joint->Rebuild();
}

void PhysicsWorld::Simulate() {
    float step = Time::FixedStep;
    if (step <= 0) return;
    for (RigidBody* body : bodies) {
        RigidBody::State& state = *body->_state;
        if (!state.hasTarget) continue;
        state.body->SetLinearVelocity(ToBox((state.target - FromBox(state.body->GetPosition())) / step));
        state.body->SetAngularVelocity((state.targetAngle - state.body->GetAngle()) / step);
    }
    for (int i = 0; i < SubSteps; ++i) World().Step(step / SubSteps, 8, 3);
    World().ClearForces();
    for (RigidBody* body : bodies) {
        RigidBody::State& state = *body->_state;
        if (!std::exchange(state.hasTarget, false)) continue;
        state.body->SetLinearVelocity({0, 0});
        state.body->SetAngularVelocity(0);
    }
}

void PhysicsWorld::WriteScene() {
    // Parents first: whoever hangs below them is put back to where its own body is.
    std::vector<std::pair<int, RigidBody*>> order;
    order.reserve(bodies.size());
    for (RigidBody* body : bodies) order.emplace_back(Depth(body->Object()), body);
    std::stable_sort(order.begin(), order.end(),
                     [](const auto& a, const auto& b) { return a.first < b.first; });
    for (auto& [depth, body] : order) {
        RigidBody::State& state = *body->_state;
        SceneObject& object = body->Object();
        bool hasMoved = state.body->IsAwake() && state.body->GetType() != b2_staticBody;
        if (!hasMoved && object.PoseStamp() == state.stamp) continue;
        b2Vec2 position = state.body->GetPosition();
        object.SetPose({position.x, position.y, state.z}, TurnInPlane(state.body->GetAngle()) * state.tilt);
        state.stamp = object.PoseStamp();
    }
    for (auto& [depth, body] : order)
        for (Collider* collider : body->_state->colliders)
            collider->_state->stamp = collider->Object().PoseStamp();
}
