/*
 * Plays small scenes and measures where bodies end up, how fast they are and which events are
 * heard. At places an object, Box gives it a body and a box, Ground lays a line of edges without a
 * body, and Steps lets time pass. A Listener writes events down in the order in which they come,
 * and Take hands them over and forgets them, so each check sees only what is new. Where the rounds
 * of a loop must not meet each other, Scene::Clear ends each round.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"

namespace {

// A frame of 0.02 seconds brings one physics step, so 50 steps are a second. The expected numbers
// below rest on this.
void Steps(int count) {
    for (int i = 0; i < count; ++i) Engine::Frame(0.02, false);
}

SceneObject& At(const char* name, float x, float y) {
    SceneObject& object = SceneObject::Create(name);
    object.SetPosition({x, y, 0});
    return object;
}

RigidBody& Box(const char* name, float x, float y, vec2 size = {1, 1}, BodyKind kind = BodyKind::Dynamic) {
    SceneObject& object = At(name, x, y);
    RigidBody& body = object.Add<RigidBody>();
    body.SetKind(kind);
    BoxCollider& collider = object.Add<BoxCollider>();
    collider.Size = size;
    // Size is a plain field; the shape follows it only when it is rebuilt.
    collider.Rebuild();
    return body;
}

void Ground(std::vector<vec2> points) { At("ground", 0, 0).Add<EdgeCollider>().SetPoints(std::move(points)); }

// Puts a space after each event, so that names and order can be compared as one string. Stays
// counts triggers and contacts together, while Speed, Normal and Points are those of the latest
// contact that began.
class Listener : public Component {
public:
    void OnTriggerEnter(Collider& other) override { Heard += "enter " + other.Object().Name() + " "; }
    void OnTriggerStay(Collider&) override { ++Stays; }
    void OnTriggerExit(Collider& other) override { Heard += "exit " + other.Object().Name() + " "; }
    void OnContactBegin(const Contact& contact) override {
        Heard += "hit " + contact.OtherObject->Name() + " ";
        Speed = contact.RelativeVelocity;
        Normal = contact.Normal;
        Points = contact.Points.size();
    }
    void OnContactStay(const Contact&) override { ++Stays; }
    void OnContactEnd(const Contact& contact) override {
        Heard += "leave " + contact.OtherObject->Name() + " ";
    }

    std::string Take() { return std::exchange(Heard, {}); }

    std::string Heard;
    int Stays = 0;
    vec2 Speed;
    vec2 Normal;
    std::size_t Points = 0;
};

// As a coin does: gone as soon as somebody comes.
class Vanishing : public Component {
public:
    void OnTriggerEnter(Collider&) override { Object().SetActive(false); }
    void OnContactBegin(const Contact&) override { Object().SetActive(false); }
};

// Swings freely; the seconds of one full swing.
float PeriodOf(const SceneObject& object, float middle) {
    int crossings = 0, first = 0, last = 0;
    bool wasAbove = object.Position().y > middle;
    for (int step = 0; step < 500; ++step) {
        Steps(1);
        if (std::exchange(wasAbove, object.Position().y > middle) == wasAbove) continue;
        (crossings++ ? last : first) = step;
    }
    // The middle is passed twice in a full swing, so between the first and the last crossing lie
    // crossings - 1 half swings. At 1.5 swings a second that is a crossing about every 16.7 steps,
    // some 30 in the 500 steps. It takes at least two crossings to get a period.
    return 2 * 0.02f * static_cast<float>(last - first) / static_cast<float>(crossings - 1);
}

}  // namespace

TEST(Physics, ABikeRidesAHillDrawnInEitherDirection) {
    for (bool isReversed : {false, true}) {
        std::vector<vec2> hill;
        // Points stand half a unit apart, from -10 to 600. The ground is flat up to x = 20, where
        // the sine starts from 0, so that the hills join it without a ledge.
        for (int i = -20; i <= 1200; ++i)
            hill.push_back({i * 0.5f, i < 40 ? 0 : std::sin((i - 40) * 0.03f) * 1.5f});
        if (isReversed) std::reverse(hill.begin(), hill.end());
        Ground(hill);
        RigidBody& frame = Box("bike", 0, 0.9f, {1.3f, 0.5f});
        frame.SetGravityScale(1.7f);
        RigidBody* wheels[2];
        for (int i = 0; i < 2; ++i) {
            SceneObject& wheel = At("wheel", i ? 0.65f : -0.65f, 0.45f);
            wheel.SetParent(&frame.Object());
            wheels[i] = &wheel.Add<RigidBody>();
            wheels[i]->SetMass(0.3f);
            wheel.Add<CircleCollider>().Radius = 0.4f;
            wheel.Get<CircleCollider>()->Rebuild();
            WheelJoint& joint = frame.Object().Add<WheelJoint>();
            joint.Frequency = 5;
            // The wheel's centre as the frame sees it: 0.9 - 0.45 = 0.45, the height at which the
            // wheel was placed.
            joint.Anchor = {i ? 0.65f : -0.65f, -0.45f};
            joint.Connect(wheels[i]);
        }
        // A second to settle. The wheels start 0.05 above the ground, so the frame sinks from 0.9
        // to 0.85, and the springs give way a little more under its weight.
        Steps(50);
        EXPECT_NEAR(frame.Object().Position().y, 0.82f, 0.06f) << "it squats, and doesn't sink in";
        float fastest = 0;
        for (int i = 0; i < 700; ++i) {
            // A force lasts for one step, so the drive has to be given anew each time.
            frame.AddForce({12, 0});
            Steps(1);
            fastest = std::max(fastest, frame.Velocity().x);
            // The valleys go down to -1.5, so a frame below -2.5 is under the ground.
            ASSERT_GT(frame.Object().Position().y, -2.5f)
                << "fell through at " << frame.Object().Position().x;
            // Stops well before the ground ends at 600.
            if (frame.Object().Position().x > 500) break;
        }
        // At 33 units a second the bike covers 0.66 in a step, more than the half unit between two
        // points of the ground, so the ride also shows that speed doesn't carry it through.
        EXPECT_GT(fastest, 33);
        EXPECT_GT(frame.Object().Position().x, 400);
        Scene::Clear();
    }
}

TEST(Physics, TriggersHearWhateverMovesThroughThem) {
    for (BodyKind kind : {BodyKind::Dynamic, BodyKind::Kinematic, BodyKind::Static}) {
        SceneObject& zone = At("zone", 0, 0);
        // The zone has no body of its own, and still has to hear visitors of each kind, even a
        // static one that is merely put there.
        zone.Add<BoxCollider>().SetTrigger(true);
        Listener& listener = zone.Add<Listener>();
        RigidBody& visitor = Box("visitor", 5, 0, {1, 1}, kind);
        visitor.SetGravityScale(0);
        Steps(2);
        EXPECT_EQ(listener.Take(), "");
        visitor.Object().SetPosition({0.5f, 0, 0});
        Steps(3);
        EXPECT_EQ(listener.Take(), "enter visitor ");
        // The first of the three steps brings the enter, the other two a stay each.
        EXPECT_EQ(listener.Stays, 2);
        visitor.SetKind(kind == BodyKind::Dynamic ? BodyKind::Kinematic : BodyKind::Dynamic);
        visitor.SetVelocity({0, 0});
        Steps(2);
        EXPECT_EQ(listener.Take(), "") << "another kind of body is no exit";
        Time::Scale = 0;
        visitor.Object().SetActive(false);
        EXPECT_EQ(listener.Take(), "exit visitor ") << "inside the call, also while time stands still";
        // The next round needs its steps again.
        Time::Scale = 1;
        Scene::Clear();
    }
}

TEST(Physics, ContactsTellWhoMetHowFast) {
    Ground({{-10, 0}, {10, 0}});
    RigidBody& box = Box("box", 0, 3);
    Listener& listener = box.Object().Add<Listener>();
    Steps(60);
    EXPECT_EQ(listener.Take(), "hit ground ");
    // From 3 down to 0.5, where its lower side touches, the box falls 2.5 units: the root of 2 *
    // 9.81 * 2.5 is about 7. The value is positive because it is the other's velocity as seen from
    // the listener.
    EXPECT_NEAR(listener.Speed.y, 7, 0.4f);  // the ground comes up at it
    // The normal points from the other object towards the listener's own.
    EXPECT_NEAR(listener.Normal.y, 1, 0.01f);
    EXPECT_GT(listener.Stays, 10);
    // Changing the kind there and back while the box lies on the ground must neither end the
    // contact nor begin it again.
    box.SetKind(BodyKind::Kinematic);
    box.SetKind(BodyKind::Dynamic);
    Steps(3);
    EXPECT_EQ(listener.Take(), "");
    box.Object().SetPosition({0, 8, 0});
    Steps(2);
    EXPECT_EQ(listener.Take(), "leave ground ");
}

TEST(Physics, ForcesActForOneStepAndMassesStay) {
    RigidBody& box = Box("box", 0, 0);
    box.SetGravityScale(0);
    box.SetMass(2);
    // 100 / 2 * 0.02 = 1. The second step adds nothing, since the force is used up by the first.
    box.AddForce({100, 0});
    Steps(1);
    EXPECT_NEAR(box.Velocity().x, 1, 0.001f);
    Steps(1);
    EXPECT_NEAR(box.Velocity().x, 1, 0.001f);
    box.SetVelocity({0, 0});
    // Changes of kind and of constraints may not touch the mass that was set: the same force has
    // to give the same speed of 1 afterwards.
    box.SetKind(BodyKind::Kinematic);
    box.SetKind(BodyKind::Dynamic);
    box.SetConstraints(false, false, true);
    box.SetConstraints(false, false, false);
    box.AddForce({100, 0});
    Steps(1);
    EXPECT_NEAR(box.Velocity().x, 1, 0.001f);
    // Two whole turns in a second. The angle counts on past 360 and isn't folded back.
    box.SetSpin(720);
    Steps(50);
    EXPECT_NEAR(box.Angle(), 720, 40);
    float angle = box.Angle();
    // An orientation can't tell 720 degrees from 0, so a move of the object mustn't take the
    // body's angle anew from it.
    box.Object().SetPosition({5, 5, 0});
    EXPECT_NEAR(box.Angle(), angle, 0.01f);
}

TEST(Physics, WhatIsFrozenStays) {
    struct Case {
        bool x, y, rotation;
    };
    for (Case test : {Case{true, false, false},
                      {false, true, false},
                      {false, false, true},
                      {true, true, false},
                      {true, false, true},
                      {true, true, true}}) {
        RigidBody& box = Box("box", 0, 0);
        box.SetGravityScale(0);
        box.SetConstraints(test.x, test.y, test.rotation);
        // Pushes along both axes and twists at once, for half a second, whatever is frozen.
        for (int i = 0; i < 25; ++i) {
            box.AddForce({5, 5});
            box.AddTorque(1);
            Steps(1);
        }
        vec3 position = box.Object().Position();
        // Works both ways: what is frozen has to stay within the margin, and what is free has to
        // have left it.
        EXPECT_EQ(std::abs(position.x) < 0.01f, test.x);
        EXPECT_EQ(std::abs(position.y) < 0.01f, test.y);
        EXPECT_EQ(std::abs(box.Angle()) < 0.5f, test.rotation);
        Scene::Clear();
    }
}

TEST(Physics, AKinematicPlatformCarriesWhatStandsOnIt) {
    RigidBody& platform = Box("platform", 0, 0, {6, 1}, BodyKind::Kinematic);
    RigidBody& rider = Box("rider", 0, 1);
    Steps(20);
    for (int i = 0; i < 50; ++i) {
        // 0.04 in a step of 0.02 seconds is a speed of 2, and fifty such moves end at x = 2.
        // MoveTo has to give the platform this speed, for friction to pass it on to the rider.
        platform.MoveTo(vec2(platform.Object().Position()) + vec2(0.04f, 0));
        Steps(1);
    }
    EXPECT_NEAR(platform.Object().Position().x, 2, 0.01f);
    EXPECT_NEAR(rider.Velocity().x, 2, 0.05f);  // it slipped a little as the ride began
}

TEST(Physics, HingesTurnAndHoldWithinTheirLimits) {
    RigidBody& arm = Box("arm", 1, 0, {2, 0.2f});
    arm.SetGravityScale(0);
    HingeJoint& hinge = arm.Object().Add<HingeJoint>();
    // The arm is 2 long with its middle at x = 1, so its left end, and with it the hinge, lies at
    // the origin. Connected to nullptr, it hangs on the world.
    hinge.SetAnchor({-1, 0});
    hinge.Connect(nullptr);
    // 90 degrees a second for one second is a quarter turn, which takes the arm's middle from (1,
    // 0) to (0, 1).
    hinge.SetMotor(true, 90, 1000);
    Steps(50);
    EXPECT_NEAR(hinge.JointAngle(), 90, 3);
    EXPECT_NEAR(arm.Object().Position().y, 1, 0.05f);
    // The motor still runs and would come to 180 in the next second; the limit has to stop it at
    // 120.
    hinge.SetLimits(true, 0, 120);
    Steps(50);
    EXPECT_NEAR(hinge.JointAngle(), 120, 1);

    // Whole turns that it makes while the hinge is open don't count: it stays where it is.
    hinge.SetEnabled(false);
    arm.SetSpin(720);
    Steps(50);
    arm.SetSpin(0);
    // The arm now stands at 120 + 720 = 840 degrees. Measured like that, it would be far beyond
    // the limit of 120 and be wound back by two turns.
    hinge.SetEnabled(true);
    Steps(10);
    EXPECT_NEAR(arm.Angle(), 720 + 120, 2);
}

TEST(Physics, QueriesPassTriggersByOrFindThem) {
    Ground({{-10, 0}, {10, 0}});
    SceneObject& zone = At("zone", 0, 2);
    zone.Add<BoxCollider>().SetTrigger(true);
    zone.SetLayer(8);
    // The ray goes through the zone at y = 2 and has to report the ground behind it, 5 units down.
    auto hit = Physics::RayCast({0, 5}, {0, -1}, 15);
    ASSERT_TRUE(hit);
    EXPECT_NEAR(hit->Point.y, 0, 0.02f);
    EXPECT_NEAR(hit->Distance, 5, 0.02f);
    // With only the zone's layer asked for, a ray finds nothing, because it passes triggers by.
    EXPECT_FALSE(Physics::RayCast({0, 5}, {0, -1}, 15, 1u << 8));
    // The circle reaches from -0.2 to 2.2, so it touches both the ground and the zone. Unlike a
    // ray, it counts triggers.
    EXPECT_EQ(Physics::OverlapCircle({0, 1}, 1.2f).size(), 2u);
    EXPECT_EQ(Physics::OverlapCircle({0, 1}, 1.2f, 1u << 8).size(), 1u);
}

TEST(Physics, DegenerateShapesAreLeftOutAndTheRestGoesOn) {
    // In turn: too few points, points on one line, one point repeated, an outline that crosses
    // itself, a NaN, a tiny area, a point much too far away and a very long sliver.
    const std::vector<vec2> outlines[] = {{},
                                          {{0, 0}},
                                          {{0, 0}, {1, 0}},
                                          {{0, 0}, {1, 0}, {2, 0}},
                                          {{0, 0}, {0, 0}, {0, 0}, {0, 0}},
                                          {{0, 0}, {1, 1}, {1, 0}, {0, 1}},
                                          {{0, 0}, {NAN, 0}, {1, 1}},
                                          {{0, 0}, {1e-6f, 0}, {0, 1e-6f}},
                                          {{0, 0}, {1e30f, 0}, {1, 1}},
                                          {{0, 0}, {15000, 0}, {15000, 0.01f}}};
    for (const auto& outline : outlines) {
        for (BodyKind kind : {BodyKind::Dynamic, BodyKind::Static}) {
            SceneObject& object = At("odd", 0, 0);
            if (kind == BodyKind::Dynamic) object.Add<RigidBody>();
            object.Add<PolygonCollider>().SetPoints(outline);
            object.Add<EdgeCollider>().SetPoints(outline);
            // Zero flattens even a good shape to a line, and the -1 further down mirrors it, which
            // turns the order of its points round.
            object.SetLocalScale({0, 1, 1});
            Steps(2);
            object.SetLocalScale({-1, 1, 1});
            Steps(2);
        }
    }
    // Far from the odd shapes, a plain box shows that the world still runs: in half a second it
    // falls about 1.2 units.
    RigidBody& box = Box("box", 50, 0);
    Steps(25);
    EXPECT_LT(box.Object().Position().y, -1);
}

TEST(Physics, LayersDecideWhoMeets) {
    // Each entry is a number, a name and the layers that it meets. Default and Bike name each
    // other; Ghost names nobody and is named by nobody, so it falls through the ground.
    Layers::Define({{0, "Default", {0, 1}}, {1, "Bike", {0}}, {2, "Ghost", {}}});
    Ground({{-10, 0}, {10, 0}});
    RigidBody& bike = Box("bike", 0, 2);
    bike.Object().SetLayer(Layers::Find("Bike"));
    RigidBody& ghost = Box("ghost", 3, 2);
    ghost.Object().SetLayer(Layers::Find("Ghost"));
    Steps(100);
    EXPECT_NEAR(bike.Object().Position().y, 0.5f, 0.05f);
    EXPECT_LT(ghost.Object().Position().y, -5);
}

TEST(Physics, WhoHearsOfAMeetingHearsOfItsEnd) {
    for (bool isCoinFirst : {true, false}) {
        // The coin switches itself off in its own enter handler, so the meeting ends while it is
        // still being told. Both listeners have to hear enter and then exit all the same, whether
        // the coin was made before the rider or after.
        auto coin = [] {
            SceneObject& object = At("coin", 0, 0);
            object.Add<BoxCollider>().SetTrigger(true);
            object.Add<Vanishing>();
        };
        if (isCoinFirst) coin();
        RigidBody& rider = Box("rider", 0, 0);
        Listener& first = rider.Object().Add<Listener>();
        Listener& second = rider.Object().Add<Listener>();
        if (!isCoinFirst) coin();
        Steps(2);
        EXPECT_EQ(first.Take(), "enter coin exit coin ");
        EXPECT_EQ(second.Take(), "enter coin exit coin ");
        Scene::Clear();
    }
}

// Also if it is over by the time that he hears of it.
TEST(Physics, WhoHearsOfABlowHearsWhereItFell) {
    for (bool isPaneFirst : {true, false}) {
        auto pane = [] {
            SceneObject& object = At("pane", 0, 0);
            object.Add<BoxCollider>();
            object.Add<Vanishing>();
        };
        if (isPaneFirst) pane();
        Listener& listener = Box("stone", 0, 3).Object().Add<Listener>();
        if (!isPaneFirst) pane();
        Steps(60);
        EXPECT_EQ(listener.Take(), "hit pane leave pane ");
        // The points have to be there even if the pane was already switched off when the
        // listener's turn came.
        EXPECT_GT(listener.Points, 0u);
        Scene::Clear();
    }
}

// Not by chance, since what is heard last may count: the same ride would end in two ways.
TEST(Physics, MeetingsOfOneStepAreHeardInTheOrderOfCreation) {
    std::string all;
    // All the zones share one place, so a single step enters all twelve. Going past 9 tells the
    // order of creation from that of the names, where "zone 10" would come before "zone 2".
    for (int i = 0; i < 12; ++i) {
        std::string name = "zone " + std::to_string(i);
        At(name.c_str(), 0, 0).Add<BoxCollider>().SetTrigger(true);
        all += "enter " + name + " ";
    }
    Listener& listener = Box("visitor", 0, 0).Object().Add<Listener>();
    Steps(1);
    EXPECT_EQ(listener.Take(), all);
}

TEST(Physics, NothingIsTooFastForATrigger) {
    SceneObject& wire = At("wire", 0.3f, 0);
    BoxCollider& thin = wire.Add<BoxCollider>();
    thin.Size = {0.05f, 2};
    thin.SetTrigger(true);
    Listener& listener = wire.Add<Listener>();
    RigidBody& ball = Box("ball", -5, 0, {0.3f, 0.3f});
    ball.SetGravityScale(0);
    // That is 1.2 units a step. The ball's middle goes from -0.2 to 1.0 in one step, so at the end
    // of no step does it overlap the wire, which reaches from 0.275 to 0.325. Only the way between
    // can tell of the meeting.
    ball.SetVelocity({60, 0});
    Steps(10);
    EXPECT_EQ(listener.Take(), "enter ball exit ball ");
}

TEST(Physics, StillBoxesAreSolidAllThrough) {
    Box("rock", 0, 0, {8, 8}, BodyKind::Static);
    SceneObject& roof = At("roof", 20, 0);
    // The same box as the rock, but without a body.
    roof.Add<BoxCollider>().Size = {8, 8};
    roof.Get<BoxCollider>()->Rebuild();
    // The head sits in the very middle, 4 units from each side. If a box were only its outline,
    // nothing would touch it there.
    for (float x : {0.0f, 20.0f}) {
        SceneObject& head = At("head", x, 0);
        head.Add<CircleCollider>().SetTrigger(true);
        Listener& listener = head.Add<Listener>();
        Steps(2);
        EXPECT_NE(listener.Take(), "");
    }
}

TEST(Physics, AnotherLayerCountsAtOnce) {
    Layers::Define({{0, "Default", {0}}, {1, "Ghost", {}}});
    Ground({{-10, 0}, {10, 0}});
    SceneObject& zone = At("zone", 0, 1.2f);
    zone.Add<BoxCollider>().SetTrigger(true);
    Listener& listener = zone.Add<Listener>();
    RigidBody& box = Box("box", 0, 0.5f);
    Steps(50);
    EXPECT_EQ(listener.Take(), "enter box ");
    // Ghost meets nobody, so the change has to end the overlap with the zone and also take away
    // the ground that the box is resting on.
    box.Object().SetLayer(1);
    Steps(50);
    EXPECT_EQ(listener.Take(), "exit box ");
    EXPECT_LT(box.Object().Position().y, -2);
}

TEST(Physics, SleepersNoticeThatTheirSupportIsGone) {
    RigidBody& shelf = Box("shelf", 0, 0, {4, 1}, BodyKind::Static);
    RigidBody& book = Box("book", 0, 1);
    Steps(100);
    ASSERT_FALSE(book.IsAwake());
    // A body at rest is no longer moved by the steps, so taking the shelf away has to wake the
    // book.
    shelf.Object().SetPosition({20, 0, 0});
    Steps(50);
    EXPECT_LT(book.Object().Position().y, -2);
}

TEST(Physics, AnUnsetCentreOfMassIsInTheMiddleOfTheShapes) {
    RigidBody& crate = Box("crate", 0, 0);
    crate.Object().Get<BoxCollider>()->Offset = {0, 0.5f};  // the crate's origin is at its foot
    crate.Object().Get<BoxCollider>()->Rebuild();
    // Read before any step: the rebuilt shape has to count at once.
    EXPECT_NEAR(crate.WorldCentreOfMass().y, 0.5f, 0.001f);
    crate.SetCentreOfMass({0, 0.2f});
    EXPECT_NEAR(crate.WorldCentreOfMass().y, 0.2f, 0.001f);
}

TEST(Physics, WhatBecomesKinematicStops) {
    RigidBody& barrel = Box("barrel", 0, 0);
    barrel.SetVelocity({5, 0});
    barrel.SetSpin(90);
    // Had it kept its motion, the 20 steps would have taken it 2 units on and turned it by 36
    // degrees.
    barrel.SetKind(BodyKind::Kinematic);
    Steps(20);
    EXPECT_EQ(barrel.Object().Position(), vec3(0));
    EXPECT_EQ(barrel.Angle(), 0);
}

TEST(Physics, AMovedBodyKeepsTurning) {
    RigidBody& saw = Box("saw", 0, 0, {1, 1}, BodyKind::Kinematic);
    saw.SetSpin(180);
    for (int i = 1; i <= 50; ++i) {
        // MoveTo steers the position alone. Fifty moves of 0.1 end at 5, while the spin goes on
        // for that whole second and makes half a turn.
        saw.MoveTo({static_cast<float>(i) * 0.1f, 0});
        Steps(1);
    }
    EXPECT_NEAR(saw.Object().Position().x, 5, 0.01f);
    EXPECT_NEAR(saw.Angle(), 180, 1);
}

// A restart does it: the rider's head has to come along.
TEST(Physics, AColliderThatReturnsAfterItsBodyWasMovedIsInItsPlace) {
    RigidBody& body = Box("bike", 0, 0);
    SceneObject& head = SceneObject::Create("head", &body.Object());
    head.SetLocalPosition({0, 1, 0});
    auto& collider = head.Add<CircleCollider>();
    Steps(1);
    collider.SetEnabled(false);
    // Moved while the collider is off. The head sits 1 above the body, and a quarter turn to the
    // left brings it to 50 - 1 = 49.
    body.Object().SetPose({50, 0, 0}, FromEuler({0, 0, 90}));
    collider.SetEnabled(true);
    EXPECT_NEAR(collider.WorldBounds().Middle().x, 49, 0.01f);
}

TEST(Physics, JointsHoldWhereThingsStandWhenTheStepBegins) {
    SceneObject& swing = At("swing", 0, 0);
    RigidBody& plank = Box("plank", 1, 0, {2, 0.2f});
    plank.Object().SetParent(&swing);
    HingeJoint& hinge = plank.Object().Add<HingeJoint>();
    hinge.Anchor = {-1, 0};
    // The swing is moved and scaled after the hinge got its anchor, but before the first step. The
    // anchored end lies at the swing's own origin, so it has to be held at (30, 5) and not where
    // it was at first.
    swing.SetPosition({30, 5, 0});
    swing.SetLocalScale({2, 2, 1});
    Steps(40);
    vec2 end(plank.Object().ToWorld({-1, 0, 0}));
    EXPECT_NEAR(end.x, 30, 0.02f);
    EXPECT_NEAR(end.y, 5, 0.02f);
    EXPECT_LT(plank.Object().Position().y, 4) << "it swings";
}

TEST(Physics, AJointLetsGoOfWhatIsDestroyed) {
    RigidBody& hook = Box("hook", 0, 5, {1, 1}, BodyKind::Static);
    RigidBody& load = Box("load", 0, 3);
    load.Object().Add<HingeJoint>().Connect(hook);
    Steps(50);
    EXPECT_NEAR(load.Object().Position().y, 3, 0.05f);
    // The hinge is still connected at this moment. It has to let go, and the load then falls
    // nearly 5 units in a second.
    hook.Object().Destroy();
    Steps(50);
    EXPECT_LT(load.Object().Position().y, 0);
}

TEST(Physics, SpringsKeepTheirFrequencyWhateverTheMass) {
    for (float mass : {0.3f, 5.0f}) {
        RigidBody& load = Box("load", 0, -3);
        load.SetKind(BodyKind::Kinematic);  // when the spring is made it can't tell the mass
        load.SetMass(mass);
        SpringJoint& spring = load.Object().Add<SpringJoint>();
        spring.AutoConnect = false;
        // The load starts at -3 and the spring wants a length of 2 from the origin, so without
        // gravity it swings about -2. For the period to stay at 1 / 1.5 seconds, the stiffness has
        // to grow with the mass.
        spring.Distance = 2;
        spring.Frequency = 1.5f;
        Steps(2);
        load.SetKind(BodyKind::Dynamic);
        load.SetGravityScale(0);
        EXPECT_NEAR(PeriodOf(load.Object(), -2), 1 / 1.5f, 0.02f) << mass;
        Scene::Clear();
    }
}

TEST(Physics, OneLineTellsOfEachBadValueAndTheRestGoesOn) {
    std::vector<std::string> lines;
    Log::SetListener([&](Log::Level, const std::string& line) { lines.push_back(line); });
    RigidBody& lost = Box("lost", 0, 0);
    SceneObject& flat = At("flat", 5, 0);
    flat.Add<BoxCollider>();
    for (int i = 0; i < 10; ++i) {
        lost.AddForce({NAN, 0});
        lost.SetVelocity({0, INFINITY});
        lost.SetMass(NAN);
        // A finite number, but much too large to reckon with, so it has to be refused just as NaN
        // is.
        lost.AddForce({1e30f, 0});
        // The height changes each round, so that the flat box is told of a new scale each time and
        // still complains only once.
        flat.SetLocalScale({0, static_cast<float>(i), 1});
        Steps(1);
    }
    lost.Object().SetPosition({NAN, 0, 0});
    Steps(25);
    // The listener refers to the local lines, so it is taken off before the ASSERT below can leave
    // the test.
    Log::SetListener({});
    // One line for each of the two objects, however many bad values they were given.
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_NE(lines[0].find("lost"), std::string::npos);
    EXPECT_NE(lines[1].find("flat (BoxCollider)"), std::string::npos) << lines[1];
    EXPECT_LT(lost.Object().Position().y, -1) << "it fell on from where it was";
}

TEST(Physics, BodiesAreDrawnBetweenTheirStepsButNotOnTheWayOfAJump) {
    class Painter : public Component {
    public:
        void OnBeforeDraw() override { Drawn = Object().Position().x; }
        float Drawn = 0;
    };
    class Jumper : public Component {
    public:
        void OnPhysicsStep() override {
            // Jumps once, from within a step, where the place before and the place after are
            // easily blended.
            if (std::exchange(Jumps, false)) Object().SetPosition({500, 0, 0});
        }
        bool Jumps = false;
    };
    RigidBody& ball = Box("ball", 0, 0);
    ball.SetGravityScale(0);
    ball.SetVelocity({10, 0});
    Painter& painter = ball.Object().Add<Painter>();
    Jumper& jumper = ball.Object().Add<Jumper>();
    float last = 0;
    for (int i = 0; i < 60; ++i) {
        // Frames of 1/60 are shorter than steps of 0.02, so now and then a frame has no step.
        // Drawn as they are, the places would advance by 0.2 or not at all; drawn between the
        // steps, by an even 0.167.
        Engine::Frame(1.0 / 60);
        float way = painter.Drawn - std::exchange(last, painter.Drawn);
        // The first three frames are compared with themselves, as the drawing has yet to come into
        // its even pace.
        EXPECT_NEAR(way, i > 2 ? 10.0f / 60 : way, 0.001f) << i;
    }
    jumper.Jumps = true;
    for (int i = 0; i < 3; ++i) {
        Engine::Frame(1.0 / 60);
        // The ball is still short of 11 when it jumps to 500, so anything in between would be a
        // place it never was.
        EXPECT_TRUE(painter.Drawn < 11 || painter.Drawn > 499) << painter.Drawn;
    }
}
