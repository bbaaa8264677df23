/*
 * Answers questions about the physics world and runs its steps. Ray casts and circle searches
 * first have the world follow the scene, then let Box2D report fixtures to a small callback object
 * that filters by layer and collects the result. Step brings the scene into the world, simulates,
 * writes the result back and then updates the touches.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/physics/Outline.h"
#include "engine/physics/PhysicsWorld.h"

namespace {

class ClosestHit : public b2RayCastCallback {
public:
    explicit ClosestHit(std::uint32_t layers) : _layers(layers) {}

    float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal, float share) override {
        Collider& collider = *PhysicsWorld::ColliderOf(*fixture);
        // -1 tells the library to pass over this fixture and go on with the full ray.
        if (fixture->IsSensor() || !(_layers >> collider.Object().Layer() & 1)) return -1;
        hit = RayHit{collider, FromBox(point), FromBox(normal), share};
        // Returning the share cuts the ray off at this hit. After one at 0.8 only nearer ones are
        // reported, say at 0.3, so the last one stored is the closest.
        return share;
    }

    std::optional<RayHit> hit;

private:
    std::uint32_t _layers;
};

class CircleSearch : public b2QueryCallback {
public:
    CircleSearch(vec2 middle, float radius, std::uint32_t layers) : _layers(layers) {
        _circle.m_radius = radius;
        _place.Set(ToBox(middle), 0);
    }

    bool ReportFixture(b2Fixture* fixture) override {
        Ref<Collider> collider = PhysicsWorld::ColliderOf(*fixture);
        if (!(_layers >> collider->Object().Layer() & 1)) return true;
        // A collider can have several fixtures, and a chain is reported for each of its edges near
        // the circle; it is still listed once.
        if (std::find(found.begin(), found.end(), collider) != found.end()) return true;
        for (int child = 0; child < fixture->GetShape()->GetChildCount(); ++child) {
            // The query compares only bounding boxes, so the shape itself is tested here.
            // Otherwise a shape in a corner of the box, outside the circle, would count.
            if (!b2TestOverlap(fixture->GetShape(), child, &_circle, 0, fixture->GetBody()->GetTransform(),
                               _place))
                continue;
            found.push_back(collider);
            break;
        }
        return true;
    }

    std::vector<Ref<Collider>> found;

private:
    std::uint32_t _layers;
    b2CircleShape _circle;
    b2Transform _place;
};

Color ColorOf(const Collider& collider) {
    if (collider.IsTrigger) return Color::Hex("FFC93C");
    Ref<RigidBody> body = collider.Body();
    if (!body) return Color::Hex("18C5B5");
    return Color::Hex(body->Kind == BodyKind::Dynamic ? "FF6A2B" : "F23B54");
}

}  // namespace

vec2 Physics::Gravity() { return FromBox(PhysicsWorld::World().GetGravity()); }

std::optional<RayHit> Physics::RayCast(vec2 from, vec2 direction, float distance, std::uint32_t layers) {
    float length = std::hypot(direction.x, direction.y);
    // A zero direction would lead to a division by zero below.
    if (length <= 0 || distance <= 0 || !IsInWorld(from)) return {};
    PhysicsWorld::FollowScene();
    ClosestHit closest(layers);
    // The direction needn't have length 1: (3, 4) with a distance of 10 is doubled to (6, 8).
    PhysicsWorld::World().RayCast(&closest, ToBox(from), ToBox(from + direction * (distance / length)));
    // The callback stored a share of the ray; 0.25 of a distance of 10 becomes 2.5.
    if (closest.hit) closest.hit->Distance *= distance;
    return closest.hit;
}

std::vector<Ref<Collider>> Physics::OverlapCircle(vec2 middle, float radius, std::uint32_t layers) {
    if (radius <= 0) return {};
    PhysicsWorld::FollowScene();
    CircleSearch search(middle, radius, layers);
    b2AABB box{ToBox(middle - vec2(radius)), ToBox(middle + vec2(radius))};
    PhysicsWorld::World().QueryAABB(&search, box);
    return search.found;
}

static bool isStepping = false;

void Physics::Step() {
    isStepping = true;
    PhysicsWorld::FollowScene();
    PhysicsWorld::Simulate();
    // Written back before the touches are updated, so that their callbacks find the objects where
    // the step has put them. The flag still stands during those callbacks.
    PhysicsWorld::WriteScene();
    Touching::Update();
    isStepping = false;
}

bool Physics::IsStepping() { return isStepping; }

void Physics::ForEachLine(const std::function<void(vec2, vec2, Color)>& draw) {
    for (const Collider* collider : PhysicsWorld::Colliders()) {
        const auto& state = PhysicsWorld::StateOf(*collider);
        Color color = ColorOf(*collider);
        for (const b2Fixture* fixture : state.fixtures) {
            const b2Body& body = *fixture->GetBody();
            auto line = [&](b2Vec2 a, b2Vec2 b) {
                draw(FromBox(body.GetWorldPoint(a)), FromBox(body.GetWorldPoint(b)), color);
            };
            if (auto* circle = dynamic_cast<const b2CircleShape*>(fixture->GetShape())) {
                b2Vec2 last = circle->m_p + b2Vec2(circle->m_radius, 0);
                // 24 steps of 15 degrees lead back to the start, so the line from the middle
                // afterwards ends at angle 0 of the body and shows how it is turned.
                for (int i = 1; i <= 24; ++i) {
                    float angle = static_cast<float>(i) * Pi / 12;
                    b2Vec2 next = circle->m_p + circle->m_radius * b2Vec2(std::cos(angle), std::sin(angle));
                    line(last, next);
                    last = next;
                }
                line(circle->m_p, last);
            } else if (auto* polygon = dynamic_cast<const b2PolygonShape*>(fixture->GetShape())) {
                for (int i = 0; i < polygon->m_count; ++i)
                    line(polygon->m_vertices[i], polygon->m_vertices[(i + 1) % polygon->m_count]);
            } else if (auto* chain = dynamic_cast<const b2ChainShape*>(fixture->GetShape())) {
                // No edge is added from last to first: a loop already stores its first point again
                // at the end, and an open chain has none there.
                for (int i = 0; i + 1 < chain->m_count; ++i)
                    line(chain->m_vertices[i], chain->m_vertices[i + 1]);
            }
        }
    }
}
