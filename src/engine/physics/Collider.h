#pragma once

#include <memory>
#include <vector>

#include "engine/base/Math.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/SceneObject.h"

class RigidBody;
struct ColliderShapes;

// A shape that bodies touch, or a trigger that only notices them. It belongs to the nearest body on its
// object or an ancestor; without one it stands still. The scale of its object counts.
class Collider : public Component {
public:
    Collider();
    ~Collider() override;

    bool IsTrigger = false;
    Ref<PhysicsMaterial> Material;
    vec2 Offset;

    // After a change of the fields above or of the shape.
    void Rebuild();
    void SetTrigger(bool isTrigger);

    Ref<RigidBody> Body() const;
    // The body's object, or its own: what others take it for.
    SceneObject& Owner() const;
    Bounds WorldBounds() const;
    // The two pass through each other from now on, or no longer.
    void Ignore(Collider& other, bool ignores = true);

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    // Adds the shape's outline in its own coordinates; the offset is added for it.
    virtual void AddShapes(ColliderShapes& shapes) const = 0;

private:
    friend class PhysicsWorld;
    struct State;
    std::unique_ptr<State> _state;
};

class BoxCollider : public Collider {
public:
    vec2 Size{1, 1};
    void Describe(Fields& fields) override;

protected:
    void AddShapes(ColliderShapes& shapes) const override;
};

class CircleCollider : public Collider {
public:
    float Radius = 0.5f;
    void Describe(Fields& fields) override;

protected:
    void AddShapes(ColliderShapes& shapes) const override;
};

// An area with any outline, also several.
class PolygonCollider : public Collider {
public:
    std::vector<vec2> Points;
    std::vector<std::vector<vec2>> MorePaths;

    void SetPoints(std::vector<vec2> points);
    void Describe(Fields& fields) override;

protected:
    void AddShapes(ColliderShapes& shapes) const override;
};

// A line that holds from both sides. It may end where it began.
class EdgeCollider : public Collider {
public:
    std::vector<vec2> Points;

    void SetPoints(std::vector<vec2> points);
    void Describe(Fields& fields) override;

protected:
    void AddShapes(ColliderShapes& shapes) const override;
};
