/*
 * Links the scene's colliders with Box2D: a collider signs on with PhysicsWorld when enabled and
 * off when disabled, and each kind supplies its outline to a ColliderShapes as areas, circles or
 * lines. Whoever writes a field directly calls Rebuild afterwards; SetTrigger and SetPoints do so
 * themselves. Who ignores whom is entered in the State of both colliders, so either side finds the
 * other.
 */
#include "engine/physics/Collider.h"

#include <cmath>

#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Fields.h"

template struct Registered<BoxCollider>;
template struct Registered<CircleCollider>;
template struct Registered<PolygonCollider>;
template struct Registered<EdgeCollider>;

Collider::Collider() : _state(std::make_unique<State>()) {}

// Each partner holds a pointer to this collider too; left in their sets, it would dangle.
Collider::~Collider() {
    for (Collider* other : _state->ignored) other->_state->ignored.erase(this);
}

void Collider::Describe(Fields& fields) {
    fields("IsTrigger", IsTrigger);
    fields("Material", Material);
    fields("Offset", Offset);
}

void Collider::OnEnable() { PhysicsWorld::Add(*this); }

void Collider::OnDisable() { PhysicsWorld::Remove(*this); }

void Collider::Rebuild() {
    if (_state->isActive) PhysicsWorld::Build(*this);
}

void Collider::SetTrigger(bool isTrigger) {
    if (IsTrigger == isTrigger) return;
    IsTrigger = isTrigger;
    Rebuild();
}

Ref<RigidBody> Collider::Body() const {
    // The noted body counts only while the collider is active; otherwise the parents are searched
    // anew.
    return _state->isActive ? _state->rigidBody : Object().GetInParents<RigidBody>();
}

SceneObject& Collider::Owner() const {
    Ref<RigidBody> body = Body();
    return body ? body->Object() : Object();
}

Bounds Collider::WorldBounds() const {
    if (_state->rigidBody) PhysicsWorld::Follow(*_state->rigidBody);
    if (_state->isActive) PhysicsWorld::Follow(const_cast<Collider&>(*this));
    vec3 position = Object().Position();
    // Without fixtures this stays the result: a box of no size at the object.
    Bounds bounds{position, position};
    bool isFirst = true;
    for (const b2Fixture* fixture : _state->fixtures) {
        for (int child = 0; child < fixture->GetShape()->GetChildCount(); ++child) {
            b2AABB box;
            fixture->GetShape()->ComputeAABB(&box, fixture->GetBody()->GetTransform(), child);
            Bounds shape{{box.lowerBound.x, box.lowerBound.y, position.z},
                         {box.upperBound.x, box.upperBound.y, position.z}};
            // The first shape replaces the start box instead of joining it. With the object at 0
            // and a shape from 5 to 10, joining would give 0 to 10.
            isFirst ? void(bounds = shape) : bounds.Include(shape);
            isFirst = false;
        }
    }
    return bounds;
}

void Collider::Ignore(Collider& other, bool ignores) {
    if (ignores) {
        _state->ignored.insert(&other);
        other._state->ignored.insert(this);
    } else {
        _state->ignored.erase(&other);
        other._state->ignored.erase(this);
    }
    _state->isFresh = true;
    // Box2D keeps its decision for contacts that exist already; Refilter has it ask again. One
    // side is enough, since a contact belongs to both.
    for (b2Fixture* fixture : _state->fixtures) fixture->Refilter();
}

void BoxCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields("Size", Size);
}

void BoxCollider::AddShapes(ColliderShapes& shapes) const {
    // Size {2, 1} gives corners from (-1, -0.5) to (1, 0.5), counter-clockwise.
    vec2 half = Size * 0.5f;
    shapes.areas.push_back({{-half.x, -half.y}, {half.x, -half.y}, {half.x, half.y}, {-half.x, half.y}});
}

void CircleCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields("Radius", Radius);
}

void CircleCollider::AddShapes(ColliderShapes& shapes) const { shapes.circles.push_back({{0, 0}, Radius}); }

void PolygonCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields("Points", Points);
    fields("MorePaths", MorePaths);
}

void PolygonCollider::SetPoints(std::vector<vec2> points) {
    Points = std::move(points);
    // Otherwise the old further paths would remain beside the new outline.
    MorePaths.clear();
    Rebuild();
}

void PolygonCollider::AddShapes(ColliderShapes& shapes) const {
    shapes.areas.push_back(Points);
    for (const auto& path : MorePaths) shapes.areas.push_back(path);
}

void EdgeCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields("Points", Points);
}

void EdgeCollider::SetPoints(std::vector<vec2> points) {
    Points = std::move(points);
    Rebuild();
}

void EdgeCollider::AddShapes(ColliderShapes& shapes) const { shapes.lines.push_back(Points); }
