/*
 * Sets the engine's physics step against bare Box2D with the same bodies, and separately times a
 * step over a thousand bodies at rest. Things and Hills describe the level once; BuildScene and
 * BuildBareWorld turn that description into the two worlds. PhysicsStep then steps both in each
 * pass, sums their times apart and reports the ratio. The scene is shared by the whole process, so
 * each benchmark clears it when it ends.
 */
#include <benchmark/benchmark.h>
#include <box2d/box2d.h>

#include <chrono>
#include <cmath>

#include "engine/base/Time.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Scene.h"

namespace {

using Clock = std::chrono::steady_clock;

struct Thing {
    vec2 place;
    bool isRound;
};

constexpr float Wave = 4;  // units from hollow to hollow

// 1201 points, 0.5 apart. The cosine repeats after 8 points, which is 4 units and has to agree
// with Wave: crests stand at x = 0, 4, 8, hollows of -0.3 at x = 2, 6, 10.
std::vector<vec2> Hills() {
    std::vector<vec2> line;
    for (int i = 0; i <= 1200; ++i)
        line.emplace_back(static_cast<float>(i) * 0.5f, 0.3f * std::cos(static_cast<float>(i) * Pi / 4));
    return line;
}

// Balls and stacks of two crates, each in its hollow. The balls are kept awake, the crates come to rest, as
// in a level.
std::vector<Thing> Things() {
    std::vector<Thing> things;
    for (int i = 0; i < 130; ++i) {
        float hollow = (static_cast<float>(i) + 0.5f) * Wave;
        bool isRound = i < 60;
        // 0.2 beside the lowest point, so that a ball starts on a slope and rolls. A second crate
        // gets its centre 1.2 above the first, which leaves a gap of 0.2 between crates of side 1.
        things.push_back({{hollow + 0.2f, 1}, isRound});
        if (!isRound) things.push_back({{hollow + 0.2f, 2.2f}, isRound});
    }
    return things;
}

class Counter : public Component {
public:
    void OnTriggerEnter(Collider&) override { ++Count; }
    void OnTriggerExit(Collider&) override { --Count; }
    int Count = 0;
};

void BuildScene(const std::vector<Thing>& things) {
    SceneObject::Create("ground").Add<EdgeCollider>().SetPoints(Hills());
    for (const Thing& thing : things) {
        SceneObject& object = SceneObject::Create("thing");
        object.SetPosition({thing.place, 0});
        RigidBody& body = object.Add<RigidBody>();
        // The bare bodies keep Box2D's default damping of 0, so these have to do without drag as
        // well.
        body.SetDrag(0, 0);
        if (thing.isRound) {
            object.Add<CircleCollider>();
        } else {
            object.Add<BoxCollider>();
        }
    }
    for (int i = 0; i < 60; ++i) {
        SceneObject& zone = SceneObject::Create("zone");
        // Zone 0 is centred at 3, one unit right of the hollow at 2, where a ball rolls. There are
        // as many zones as balls.
        zone.SetPosition({static_cast<float>(i) * Wave + 3, 0, 0});
        BoxCollider& box = zone.Add<BoxCollider>();
        box.Size = {2, 3};
        box.SetTrigger(true);
        zone.Add<Counter>();
    }
}

void BuildBareWorld(b2World& world, const std::vector<Thing>& things) {
    b2BodyDef still;
    b2Body* ground = world.CreateBody(&still);
    std::vector<b2Vec2> line;
    for (vec2 point : Hills()) line.emplace_back(point.x, point.y);
    // Such a chain collides on one side only, and the order of its points decides which. The
    // second pass adds the reversed line, so the ground is solid from both sides.
    for (int way = 0; way < 2; ++way) {
        b2ChainShape chain;
        chain.CreateChain(line.data(), static_cast<int>(line.size()), line.front() - b2Vec2(1, 0),
                          line.back() + b2Vec2(1, 0));
        ground->CreateFixture(&chain, 0);
        std::reverse(line.begin(), line.end());
    }
    for (const Thing& thing : things) {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        definition.position.Set(thing.place.x, thing.place.y);
        b2Body* body = world.CreateBody(&definition);
        b2CircleShape circle;
        circle.m_radius = 0.5f;
        b2PolygonShape box;
        box.SetAsBox(0.5f, 0.5f);
        b2FixtureDef fixture;
        fixture.shape = thing.isRound ? static_cast<b2Shape*>(&circle) : &box;
        fixture.density = 1;
        fixture.friction = 0.4f;
        // CreateFixture copies the shape, so both local shapes may end with this pass of the loop.
        body->CreateFixture(&fixture);
    }
}

// A level's physics, triggers and callbacks included, against the same bodies in the bare library.
void PhysicsStep(benchmark::State& state) {
    std::vector<Thing> things = Things();
    BuildScene(things);
    b2World world({0, -9.81f});
    BuildBareWorld(world, things);
    double own = 0, bare = 0;
    // wakeBalls pairs bodies[i] with things[i]. That needs ForEach to follow the order of
    // creation, and no rigid bodies in the scene but those of the things; the ground and the zones
    // have none.
    std::vector<Ref<RigidBody>> bodies;
    Scene::ForEach([&](SceneObject& object) {
        if (Ref<RigidBody> body = object.Get<RigidBody>()) bodies.push_back(body);
        return true;
    });
    auto wakeBalls = [&] {
        for (std::size_t i = 0; i < things.size(); ++i)
            if (things[i].isRound) bodies[i]->WakeUp();
        // Box2D lists the newest body first, so here the balls are found by their shape and not by
        // index. The ground has a chain and is passed over.
        for (b2Body* body = world.GetBodyList(); body; body = body->GetNext())
            if (body->GetFixtureList()->GetType() == b2Shape::e_circle) body->SetAwake(true);
    };
    for (auto _ : state) {
        wakeBalls();
        Clock::time_point start = Clock::now();
        Physics::Step();
        Clock::time_point middle = Clock::now();
        // Four quarter steps make up one Time::FixedStep. The waking lies outside both sums,
        // though the time that the benchmark itself prints includes it and both worlds.
        for (int i = 0; i < 4; ++i) world.Step(Time::FixedStep / 4, 8, 3);
        own += std::chrono::duration<double>(middle - start).count();
        bare += std::chrono::duration<double>(Clock::now() - middle).count();
    }
    state.counters["times the library"] = own / bare;
    Scene::Clear();
}
// With a fixed number of passes, each run covers the same stretch of the simulation, the first
// fall included, so its ratios can be compared.
BENCHMARK(PhysicsStep)->Unit(benchmark::kMicrosecond)->Iterations(1500);

void ThousandBodiesAtRest(benchmark::State& state) {
    for (int i = 0; i < 1000; ++i) {
        SceneObject& object = SceneObject::Create("rests");
        object.SetPosition({static_cast<float>(i) * 2, 0, 0});
        object.Add<RigidBody>().SetGravityScale(0);
        object.Add<BoxCollider>();
    }
    // Box2D lets a body sleep only after it has been still for a while. These steps aren't timed
    // and give it that while.
    for (int i = 0; i < 100; ++i) Physics::Step();
    for (auto _ : state) Physics::Step();
    Scene::Clear();
}
BENCHMARK(ThousandBodiesAtRest)->Unit(benchmark::kMicrosecond);

}  // namespace
