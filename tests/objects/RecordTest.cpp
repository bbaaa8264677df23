// What a level file says of a placed object reaches its parts, and comes back as it was written.

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/physics/Layers.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "objects/AttributeLoader.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

namespace {

// Has one field for each way of reading a key, so the tests can tell apart how missing and damaged
// values are treated.
class TestGate : public ParameterSet {
public:
    float Speed = 3;
    int Count = 4;
    bool IsOpen = true;
    std::vector<vec2> Outline;
    int Configured = 0;

protected:
    // The plain form overwrites even when the key is missing, so Speed becomes 0 for an empty
    // record. IfPresent leaves the field as it was, and WithDefault falls back to the value given
    // here.
    void ListKeys(RecordKeys& keys) override {
        keys("speed", Speed);
        keys.IfPresent("count", Count);
        keys.WithDefault("open", IsOpen, true);
        keys("verts", Outline);
    }
    // Counted to show that one Load configures the object exactly once.
    void Configure() override { ++Configured; }
};

// Writes the calls down as words in one string, so that a single comparison checks both which
// calls came and in what order.
class TestObstacle : public ObstacleInterface {
public:
    std::string Heard;
    void OnStartEntered() override { Heard += "start "; }
    void OnCollisionEntered() override { Heard += "in "; }
    void OnCollisionExited() override { Heard += "out "; }
    void OnColliderEntered(Collider& other) override { Heard += other.Object().Name() + " "; }
};

}  // namespace

template struct Registered<TestGate>;
template struct Registered<TestObstacle>;

TEST(Records, SetValuesAndPartsAndReadBack) {
    // The template offers a single attribute entry, bound to the child Wing. The record below
    // brings two, and the surplus one must do no harm.
    auto gate = Template::Read("gate", R"({ "name": "Gate",
        "components": { "TestGate": { "_attribute": { "Attributes": [
            { "TargetTransform": "Wing", "TargetCollider": "Wing", "MeshPath": "old" } ] } } },
        "children": [ { "name": "Wing", "components": { "PolygonCollider": {} } } ] })");
    ASSERT_TRUE(gate);
    SceneObject& object = gate->Create();
    TestGate& set = *object.Get<TestGate>();
    const char* text = R"({ "speed": "2.5", "open": "perhaps", "verts": ["1,2", "3"],
        "attribute": [ { "targetPos": "1,2,3", "targetRot": "0,0,90", "meshPath": "",
            "colliderPath": [ { "colliderPoint": ["0,0", "1,0", "1,1"] },
                              { "colliderPoint": ["5,0", "6,0", "6,1"] } ] }, { "meshPath": "too many" } ] })";
    set.Load(*JsonNode::Parse(text));
    EXPECT_EQ(set.Speed, 2.5f);
    EXPECT_EQ(set.Count, 4) << "missing: it stays";
    EXPECT_TRUE(set.IsOpen) << "damaged: the default";
    // "3" lacks its second coordinate, so this point becomes (0, 0); the list keeps its length and
    // the valid point before it.
    EXPECT_EQ(set.Outline, (std::vector<vec2>{{1, 2}, {0, 0}}));
    EXPECT_EQ(set.Configured, 1);
    SceneObject& wing = object.Child(0);
    EXPECT_EQ(wing.LocalPosition(), vec3(1, 2, 3));
    // Of the two paths in the record the first is the collider's main outline, which leaves one
    // for MorePaths.
    EXPECT_EQ(wing.Get<PolygonCollider>()->MorePaths.size(), 1u);

    JsonNode saved = set.Save();
    EXPECT_EQ(saved["attribute"][0]["targetRot"].AsText(), "0.00,0.00,90.00");
    EXPECT_FALSE(saved["attribute"][0].Has("colliderPos")) << "it sits on the part itself";
    // Loading an empty record first wipes what it can, so the equality below shows that the saved
    // text alone restores the state. The texts are compared because numbers are saved rounded, as
    // in "90.00".
    set.Load(*JsonNode::Parse("{}"));
    EXPECT_EQ(set.Speed, 0);
    set.Load(*JsonNode::Parse(saved.Print()));
    EXPECT_EQ(set.Save().Print(), saved.Print());
}

TEST(Records, RelaysTellObstaclesWhatComesNear) {
    auto relay = Template::Read("relay", R"({ "name": "Obstacle", "layer": 8,
        "components": { "TestObstacle": {} },
        "children": [
            { "name": "Start", "layer": 8, "components": { "BoxCollider": { "IsTrigger": true },
                "ObstacleTrigger": { "_interface": ".." } } },
            { "name": "Hit", "layer": 8, "at": [5, 0], "components": { "BoxCollider": { "IsTrigger": true },
                "ObstacleCollider": { "_interface": ".." } } } ] })");
    SceneObject& made = relay->Create();
    TestObstacle& listener = *made.Get<TestObstacle>();

    // Takes a visitor to Start at 0, to Hit at 5 and then to 20, clear of both. Gravity is off so
    // that it stays at height 0, and three frames at each stop let the physics notice it. The
    // words heard are handed over and emptied, so the next visit begins with a blank string.
    auto visit = [&](const char* tag) {
        SceneObject& visitor = SceneObject::Create("visitor");
        visitor.SetTag(tag);
        visitor.SetLayer(Layers::Find("Bike"));
        visitor.Add<RigidBody>().SetGravityScale(0);
        visitor.Add<BoxCollider>();
        for (float x : {0.0f, 5.0f, 20.0f}) {
            visitor.SetPosition({x, 0, 0});
            for (int step = 0; step < 3; ++step) Engine::Frame(0.02, false);
        }
        visitor.DestroyNow();
        return std::exchange(listener.Heard, {});
    };
    // "start" comes at 0, "in visitor" at 5 and "out" on the way to 20; leaving Start is not
    // reported.
    EXPECT_EQ(visit("bike-part"), "start in visitor out ");
    // Same layer and same path as before, so the tag alone decides that nothing is heard.
    EXPECT_EQ(visit("Barrel"), "");
}
