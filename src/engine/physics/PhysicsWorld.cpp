/*
 * Keeps a Box2D world and the scene in agreement. A step takes three calls in order: FollowScene
 * carries changed poses into the bodies and fixtures and builds waiting joints, Simulate lets the
 * library compute, WriteScene puts the results back on the objects. Pose stamps tie these
 * together: a component remembers the stamp it last saw, so a different one means that something
 * else has moved the object, and writing a pose must renew it. Bodies are made on demand by
 * BodyOf, colliders hang on the nearest one above them or on a still one of their own, and mass is
 * worked out again whenever the shapes of a body change.
 */
#include "engine/physics/PhysicsWorld.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Outline.h"
#include "engine/scene/Smoothing.h"

namespace {

// More of them, with the same forces: wheels may turn by a quarter in each at most.
constexpr int SubSteps = 4;

// Holds just those that have a b2Body: BodyOf enters them and Remove takes them out, which is why
// the loops below use state.body without asking.
std::vector<RigidBody*> bodies;
std::vector<Collider*> colliders;
std::vector<Joint*> joints;

class Filter : public b2ContactFilter {
    // Asked by the library before two fixtures get a contact. Triggers are refused because
    // Touching looks for them itself. Each fixture carries its collider in the user data, set by
    // FixtureOf, so the pointers can be followed here.
    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override {
        if (a->IsSensor() || b->IsSensor()) return false;
        return PhysicsWorld::MayMeet(*PhysicsWorld::ColliderOf(*a), *PhysicsWorld::ColliderOf(*b));
    }
};

// The library calls this for joints that vanish along with a body, not for those given to
// DestroyJoint. Fixtures need no word: Remove and Detach empty the lists that name them.
class GoneListener : public b2DestructionListener {
    void SayGoodbye(b2Joint* joint) override { PhysicsWorld::JointGone(*joint); }
    void SayGoodbye(b2Fixture*) override {}
};

// Follows where the x axis points after the rotation, so tilts out of the plane do no harm to the
// formula. The result lies between -pi and pi; whole turns are lost and Follow has to add them
// again.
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

// Frozen in every way is the same as static, and then no holding joint is needed.
b2BodyType TypeOf(const RigidBody& body) {
    if (body.FreezeX && body.FreezeY && body.FreezeRotation) return b2_staticBody;
    return body.Kind == BodyKind::Dynamic     ? b2_dynamicBody
           : body.Kind == BodyKind::Kinematic ? b2_kinematicBody
                                              : b2_staticBody;
}

// A sleeping body doesn't notice by itself that its support has been moved away.
void WakeNeighbours(b2Body& body) {
    // Has to reach both lists: contacts lead to what rests on the body or carries it, joints to
    // what is tied to it.
    for (b2ContactEdge* edge = body.GetContactList(); edge; edge = edge->next) edge->other->SetAwake(true);
    for (b2JointEdge* edge = body.GetJointList(); edge; edge = edge->next) edge->other->SetAwake(true);
}

// What all shapes of a collider have in common.
b2FixtureDef FixtureOf(Collider& collider) {
    b2FixtureDef definition;
    definition.isSensor = collider.IsTrigger;
    definition.friction = collider.Material ? collider.Material->Friction : PhysicsMaterial().Friction;
    definition.restitution = collider.Material ? collider.Material->Bounce : 0;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&collider);
    return definition;
}

// Begins with the object itself and goes up. BodyOf makes a body that doesn't exist yet, so a
// collider may come before its RigidBody; one that is hidden or disabled gives none and is passed
// over.
Ref<RigidBody> BodyAbove(SceneObject& object) {
    for (SceneObject* owner = &object; owner; owner = owner->Parent()) {
        Ref<RigidBody> found = owner->Get<RigidBody>();
        if (found && PhysicsWorld::BodyOf(*found)) return found;
    }
    return {};
}

}  // namespace

// Undoes the body's turn for the axes, and its turn and position for the origin. If object and
// body are both turned by 90 degrees, the world axis (0, 1) becomes (1, 0) again. Scale stays in
// the axes, since a b2Body has none.
PlanePose::PlanePose(const SceneObject& object, const b2Body& body) {
    const mat4& world = object.World();
    const b2Transform& frame = body.GetTransform();
    x = FromBox(b2MulT(frame.q, ToBox(vec2(world[0]))));
    y = FromBox(b2MulT(frame.q, ToBox(vec2(world[1]))));
    origin = FromBox(b2MulT(frame, ToBox(vec2(world[3]))));
}

bool PlanePose::IsInWorld() const { return ::IsInWorld(x) && ::IsInWorld(y) && ::IsInWorld(origin); }

float PlanePose::Scale() const { return std::sqrt(std::max(x.x * x.x + x.y * x.y, y.x * y.x + y.y * y.y)); }

// Tolerates the rounding that comes from moving an object and its body together; without that,
// colliders on a moving body would be rebuilt again and again.
bool PlanePose::IsClose(const PlanePose& other) const {
    auto close = [](vec2 a, vec2 b) { return std::abs(a.x - b.x) < 1e-4f && std::abs(a.y - b.y) < 1e-4f; };
    return close(x, other.x) && close(y, other.y) && close(origin, other.origin);
}

b2World& PhysicsWorld::World() {
    static b2World* world = [] {
        auto* made = new b2World({0, -9.81f});  // outlives every component, and so do its listeners
        made->SetContactFilter(new Filter);
        made->SetContactListener(&Touching::Listener());
        made->SetDestructionListener(new GoneListener);
        // Forces have to last through all the substeps, so Simulate clears them itself after the
        // last one.
        made->SetAutoClearForces(false);
        return made;
    }();
    return *world;
}

// A body without fixtures at the origin; b2BodyDef is static unless told otherwise.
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
    // Refused before the library sees it. No body is kept, so the next call tries again, but the
    // error is logged once.
    if (!IsInWorld(FromBox(definition.position)) || !std::isfinite(definition.angle)) {
        if (!std::exchange(state.hasComplained, true))
            Log::Error(object.Path() + " (RigidBody): its place is no number, so it gets no body");
        return nullptr;
    }
    state.body = World().CreateBody(&definition);
    state.stamp = object.PoseStamp();
    state.z = object.Position().z;
    // Splits the rotation into a turn in the plane and a rest, so that rotation = turn * tilt.
    // WriteBody multiplies them together again, and a tilted object keeps its tilt while the body
    // turns.
    state.tilt = TurnInPlane(-definition.angle) * object.Rotation();
    bodies.push_back(&rigidBody);
    ApplyMass(rigidBody);
    ApplyConstraints(rigidBody);
    return state.body;
}

// Colliders are let go before the body dies, because DestroyBody takes their fixtures with it and
// the pointers would dangle. Being stale, those still active are built anew by the next
// FollowScene. Joints on the body are reported through JointGone.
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
    state.target.reset();
    state.targetAngle.reset();
    World().DestroyBody(std::exchange(state.body, nullptr));
    std::erase(bodies, &rigidBody);
}

// Fixtures are made without density, so the library can't know the mass. Here each solid shape
// counts with density 1, which makes its mass its area; the sums give the middle and the inertia,
// scaled to the Mass of the component.
void PhysicsWorld::ApplyMass(RigidBody& rigidBody) {
    b2Body* body = rigidBody._state->body;
    if (!body || body->GetType() != b2_dynamicBody) return;
    float area = 0, moment = 0;
    b2Vec2 middle(0, 0);
    for (const b2Fixture* fixture = body->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        if (fixture->IsSensor()) continue;
        b2MassData shape;
        fixture->GetShape()->ComputeMass(&shape, 1);
        area += shape.mass;
        middle += shape.mass * shape.center;
        moment += shape.I;
    }
    if (area > 0) middle *= 1 / area;

    b2MassData data;
    // A Mass that is NaN ends as 0.0001 too, since fmax prefers the number.
    data.mass = std::fmin(std::fmax(rigidBody.Mass, 0.0001f), 1e6f);
    vec2 centre = rigidBody.CentreOfMass * vec2(rigidBody.Object().WorldScale());
    data.center = IsInWorld(centre) ? ToBox(centre) : middle;
    float inertia = rigidBody.Inertia;
    if (inertia <= 0) {
        // Moments are taken about the body's origin, so the part due to the distance of the middle
        // comes off. A 2 by 2 box centred at (1, 0) has area 4 and moment 6.67: 6.67 / 4 - 1 =
        // 0.67, and with Mass 3 the inertia is 2. Without solid shapes 0.1 stands in.
        float own = area > 0 ? moment / area - b2Dot(middle, middle) : 0.1f;
        inertia = std::max(data.mass * own, 0.00001f);
    }
    // The library takes the second part away again, and something has to remain.
    float offCentre = data.mass * b2Dot(data.center, data.center);
    // With a far centre a small inertia would drown in float rounding, so at least a
    // hundred-thousandth of the offset part is added. For offCentre 1000 and inertia 0.001 that is
    // 0.01.
    data.I = offCentre + std::max(inertia, 1e-5f * offCentre);
    b2MassData present;
    body->GetMassData(&present);
    if (present.mass == data.mass && present.center == data.center && std::abs(present.I - data.I) < 1e-6f)
        return;
    body->SetMassData(&data);
    if (present.mass != data.mass) TellJoints(*body);
}

void PhysicsWorld::TellJoints(b2Body& body) {
    // Joints made as holders have no Joint in their user data and are passed over.
    for (b2JointEdge* edge = body.GetJointList(); edge; edge = edge->next)
        if (auto* joint = reinterpret_cast<Joint*>(edge->joint->GetUserData().pointer)) joint->MassChanged();
}

// Brings type, rotation lock and holding joint in line with the fields. The old holder goes first,
// and the new one comes after ApplyMass, because it is anchored at the centre of mass.
void PhysicsWorld::ApplyConstraints(RigidBody& rigidBody) {
    RigidBody::State& state = *rigidBody._state;
    b2Body* body = state.body;
    if (!body) return;
    if (state.holder) World().DestroyJoint(std::exchange(state.holder, nullptr));
    bool isOtherKind = body->GetType() != TypeOf(rigidBody);
    if (isOtherKind) body->SetType(TypeOf(rigidBody));
    bool holdsPosition = rigidBody.FreezeX || rigidBody.FreezeY;
    // Once a position is frozen as well, the joint below takes care of the rotation, and the flag
    // stays off.
    body->SetFixedRotation(rigidBody.FreezeRotation && !holdsPosition);
    ApplyMass(rigidBody);  // both calls before may have worked it out anew from the shapes
    if (isOtherKind) TellJoints(*body);
    if (!holdsPosition || body->GetType() != b2_dynamicBody) return;

    b2Vec2 centre = body->GetWorldCenter();
    // Rotation is free here: with all three frozen the body would be static and have returned
    // above.
    if (rigidBody.FreezeX && rigidBody.FreezeY) {
        b2RevoluteJointDef pin;
        pin.Initialize(&Ground(), body, centre);
        state.holder = World().CreateJoint(&pin);
        return;
    }
    // The axis along which it may still slide: FreezeX leaves (0, 1). The prismatic joint also
    // blocks turning, the wheel joint lets it turn.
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

// Takes over the pose if the stamp shows that someone other than WriteBody has set it. It has to
// run before anything is measured against the body.
void PhysicsWorld::Follow(RigidBody& rigidBody) {
    RigidBody::State& state = *rigidBody._state;
    SceneObject& object = rigidBody.Object();
    if (!state.body || state.stamp == object.PoseStamp()) return;
    state.stamp = object.PoseStamp();
    vec3 position = object.Position();
    // The nearest way there, so that whole turns go on counting.
    float angle = state.body->GetAngle();
    // With the body at 350 degrees and the object at 10, the difference is 20 and the angle
    // becomes 370, not 10.
    angle += DeltaDegrees(angle * RadiansToDegrees, AngleInPlane(object.Rotation()) * RadiansToDegrees) *
             DegreesToRadians;
    if (!IsInWorld(vec2(position)) || !std::isfinite(angle)) {
        if (!std::exchange(state.hasComplained, true))
            Log::Error(object.Path() + " (RigidBody): its place is no number, so it stays where it was");
        return WriteBody(rigidBody);
    }
    state.z = position.z;
    state.tilt = TurnInPlane(-angle) * object.Rotation();
    b2Vec2 old = state.body->GetPosition();
    // Just z or the tilt has changed, or nothing that counts; a sleeping body may sleep on.
    if (std::abs(old.x - position.x) < 1e-6f && std::abs(old.y - position.y) < 1e-6f &&
        std::abs(angle - state.body->GetAngle()) < 1e-6f)
        return;
    state.body->SetTransform(ToBox(vec2(position)), angle);
    state.body->SetAwake(true);
    WakeNeighbours(*state.body);
    for (Collider* collider : state.colliders) collider->_state->isFresh = true;
    // A holder is anchored to a place in the world and would pull the body back to the old one, so
    // it is made again here.
    if (state.holder) ApplyConstraints(rigidBody);
}

// The library begins each step with the pushes of the last one.
void PhysicsWorld::ForgetPushes(RigidBody& rigidBody) {
    if (!rigidBody._state->body) return;
    for (b2ContactEdge* edge = rigidBody._state->body->GetContactList(); edge; edge = edge->next)
        for (b2ManifoldPoint& point : edge->contact->GetManifold()->points)
            point.normalImpulse = point.tangentImpulse = 0;
}

// --- Colliders ---

const std::vector<Collider*>& PhysicsWorld::Colliders() { return colliders; }

// Looking into one of the two sets is enough, as both colliders name each other.
bool PhysicsWorld::MayMeet(const Collider& a, const Collider& b) {
    return Layers::Meet(a.Object().Layer(), b.Object().Layer()) &&
           !a._state->ignored.contains(const_cast<Collider*>(&b));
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
    Detach(collider);
    Touching::Leave(collider);
}

// On a shared body just the collider's own fixtures go, and the mass is worked out again without
// them. A body of its own is destroyed whole, fixtures included.
void PhysicsWorld::Detach(Collider& collider) {
    Collider::State& state = *collider._state;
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
}

// To the nearest body above it, or a still one of its own.
void PhysicsWorld::AttachToBody(Collider& collider) {
    Collider::State& state = *collider._state;
    Ref<RigidBody> rigidBody = BodyAbove(collider.Object());
    // The test for a body matters: a collider that has none yet also has no rigidBody, and would
    // otherwise look attached already.
    if (state.body && state.rigidBody == rigidBody) return;
    Detach(collider);
    state.rigidBody = rigidBody;
    if (rigidBody) {
        state.body = rigidBody->_state->body;
        rigidBody->_state->colliders.push_back(&collider);
    } else {
        b2BodyDef still;
        state.body = World().CreateBody(&still);
    }
}

void PhysicsWorld::Complain(const Collider& collider, const char* problem) {
    if (!std::exchange(collider._state->hasComplained, true))
        Log::Error(collider.Object().Path() + " (" + collider.Type().name + "): " + problem);
}

// The order counts: first the body is found, then brought to its present place, and then the
// collider's pose is measured against it. If that pose is no number, the method returns before the
// old fixtures are touched, and isStale makes Follow try again.
void PhysicsWorld::Build(Collider& collider) {
    Collider::State& state = *collider._state;
    SceneObject& object = collider.Object();
    state.isStale = false;
    state.isFresh = true;
    state.stamp = object.PoseStamp();
    state.layer = object.Layer();
    AttachToBody(collider);
    if (state.rigidBody) Follow(*state.rigidBody);  // it may have been moved in this frame
    state.pose = PlanePose(object, *state.body);
    if (!state.pose.IsInWorld()) {
        state.isStale = true;  // until it is somewhere again
        Complain(collider, "its place is no number");
        return;
    }
    for (b2Fixture* fixture : state.fixtures) state.body->DestroyFixture(fixture);
    state.fixtures.clear();
    AddFixtures(collider);
    if (state.rigidBody) ApplyMass(*state.rigidBody);
}

void PhysicsWorld::AddFixtures(Collider& collider) {
    Collider::State& state = *collider._state;
    b2FixtureDef definition = FixtureOf(collider);
    auto add = [&](const b2Shape& shape) {
        definition.shape = &shape;
        // CreateFixture copies the shape, so it may be a temporary one.
        state.fixtures.push_back(state.body->CreateFixture(&definition));
    };
    auto place = [&](std::vector<vec2> points) {
        // Offset is in the object's own coordinates and is added before the pose, so it scales and
        // turns along.
        for (vec2& point : points) point = state.pose.Apply(point + collider.Offset);
        return points;
    };
    ColliderShapes shapes;
    collider.AddShapes(shapes);
    // A fixture's circle can't become an ellipse, so the longer axis decides: radius 0.5 under a
    // scale of 3 by 1 becomes 1.5.
    for (const ColliderShapes::Circle& circle : shapes.circles)
        if (!AddCircle(state.pose.Apply(circle.middle + collider.Offset), circle.radius * state.pose.Scale(),
                       add))
            Complain(collider, "its circle has no size");
    bool isStill = !state.rigidBody && !collider.IsTrigger;
    for (const std::vector<vec2>& area : shapes.areas)
        if (!area.empty() && !AddArea(place(area), isStill, add))  // an empty one gets its points later
            Complain(collider, "its outline encloses nothing");
    for (const std::vector<vec2>& line : shapes.lines)
        if (!line.empty() && !AddChains(place(line), false, add))
            Complain(collider, "its line has no two points apart");
}

void PhysicsWorld::Follow(Collider& collider) {
    Collider::State& state = *collider._state;
    SceneObject& object = collider.Object();
    if (!state.isStale && state.stamp == object.PoseStamp()) return;
    state.stamp = object.PoseStamp();
    // The old layer is compared with the new one while being replaced. Refilter makes the library
    // ask Filter again about pairs that exist already.
    if (std::exchange(state.layer, object.Layer()) != object.Layer()) {
        state.isFresh = true;
        for (b2Fixture* fixture : state.fixtures) fixture->Refilter();
    }
    // Mostly it has only gone along with its body.
    bool isInPlace = !state.isStale && state.body && BodyAbove(object) == state.rigidBody &&
                     PlanePose(object, *state.body).IsClose(state.pose);
    // A new stamp alone is no reason to build. Stale shapes, another body above or another pose
    // relative to the body are.
    if (!isInPlace) Build(collider);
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

// A joint without a Joint in its user data is a holder, and its owner has to be searched for. A
// Joint that lost its b2Joint is built again by FollowScene.
void PhysicsWorld::JointGone(b2Joint& gone) {
    if (auto* joint = reinterpret_cast<Joint*>(gone.GetUserData().pointer)) {
        joint->_joint = nullptr;
        return;
    }
    for (RigidBody* body : bodies)
        if (body->_state->holder == &gone) body->_state->holder = nullptr;
}

// --- The step ---

void PhysicsWorld::FollowScene() {
    if (Smoothing::IsDrawing()) return;  // things stand between two steps, for the picture only
    // Bodies come before colliders, whose poses are measured against them.
    for (RigidBody* body : bodies) Follow(*body);
    for (std::size_t i = 0; i < colliders.size(); ++i) Follow(*colliders[i]);
    // Only now, when everything is in its place, joints take their measures.
    for (Joint* joint : joints)
        if (!joint->_joint) joint->Build();
}

void PhysicsWorld::Simulate() {
    float step = Time::FixedStep;
    if (step <= 0) return;
    for (RigidBody* rigidBody : bodies) {
        RigidBody::State& state = *rigidBody->_state;
        state.before = state.body->GetTransform();
        // Targets are reached by speed instead of a jump, so contacts feel the motion: 0.1 units
        // in a step of 0.02 seconds make 5 units a second. The angle below works alike.
        if (state.target)
            state.body->SetLinearVelocity(ToBox((*state.target - FromBox(state.before.p)) / step));
        if (state.targetAngle)
            state.body->SetAngularVelocity((*state.targetAngle - state.body->GetAngle()) / step);
    }
    for (int i = 0; i < SubSteps; ++i) World().Step(step / SubSteps, 8, 3);
    World().ClearForces();
    for (RigidBody* rigidBody : bodies) {
        RigidBody::State& state = *rigidBody->_state;
        // The speed was meant for this step alone; kept, it would carry the body past its target.
        if (std::exchange(state.target, {})) state.body->SetLinearVelocity({0, 0});
        if (std::exchange(state.targetAngle, {})) state.body->SetAngularVelocity(0);
    }
}

void PhysicsWorld::WriteBody(RigidBody& rigidBody) {
    RigidBody::State& state = *rigidBody._state;
    SceneObject& object = rigidBody.Object();
    b2Vec2 position = state.body->GetPosition();
    // Below a parent without size there is no place to write.
    if (!object.Parent() || glm::determinant(glm::mat3(object.Parent()->World())) != 0)
        object.SetPose({position.x, position.y, state.z}, TurnInPlane(state.body->GetAngle()) * state.tilt);
    // Renewed so that Follow doesn't take this writing for a move by code. The body's colliders
    // went along with the object, so theirs are renewed too.
    state.stamp = object.PoseStamp();
    for (Collider* collider : state.colliders) collider->_state->stamp = collider->Object().PoseStamp();
}

void PhysicsWorld::WriteScene() {
    // Parents first. Whoever hangs below them went along and is put back to where its own body is.
    std::vector<std::pair<int, RigidBody*>> moved;
    // Writes the bodies that hasMoved picks, sorted by depth, and tells whether there were any.
    auto write = [&](auto hasMoved) {
        moved.clear();
        for (RigidBody* body : bodies)
            if (hasMoved(*body->_state, body->Object())) moved.emplace_back(Depth(body->Object()), body);
        std::sort(moved.begin(), moved.end());
        for (auto [depth, body] : moved) WriteBody(*body);
        return !moved.empty();
    };
    write([](const RigidBody::State& state, const SceneObject&) {
        return state.body->IsAwake() && state.body->GetType() != b2_staticBody;
    });
    // Writing a parent shifts the objects below it, including those whose bodies sleep. If an
    // awake cart carries a sleeping box as its child, the first pass writes the cart, the second
    // puts the box back to its own body, and the third finds nothing and ends the loop.
    while (write([](const RigidBody::State& state, const SceneObject& object) {
        return state.stamp != object.PoseStamp();
    })) {}
}
