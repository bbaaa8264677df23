/*
 * Checks the life of scene objects and components: the order of their callbacks, changes made from
 * inside callbacks, copies, poses, errors and templates. Recorder appends each callback as
 * "name.what " to the shared string events, and TakeEvents hands that string over and empties it,
 * so a test compares exactly what happened since it last asked. Several tests build their tree
 * under a parent that is switched off, because callbacks are held back until it is shown. Others
 * step single frames with Engine::Frame to see what waits for the next one.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"

namespace {

std::string events;

class Recorder : public Component {
public:
    bool HidesItself = false;
    float Size = 1;
    Ref<SceneObject> Friend;
    Ref<Recorder> Twin;
    std::vector<Ref<Recorder>> Crowd;

    // The template test uses the names "Size" and "Twin" in its JSON, so they have to stay the
    // same in both places.
    void Describe(Fields& fields) override {
        fields("HidesItself", HidesItself);
        fields("Size", Size);
        fields("Friend", Friend);
        fields("Twin", Twin);
        fields("Crowd", Crowd);
        fields.Operation("Grow", this, &Recorder::Grow);
    }
    void Grow() { Size *= 2; }

    void OnCreate() override {
        Note("create");
        // Switches the object off from within its own creation, before anything has been enabled.
        if (HidesItself) Object().SetActive(false);
    }
    void OnEnable() override { Note("enable"); }
    void OnStart() override { Note("start"); }
    void OnFrame() override { ++Frames; }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }

    int Frames = 0;

private:
    void Note(const char* what) { events += Object().Name() + "." + what + " "; }
};

// Leaves events empty, so nothing is compared twice. A test that doesn't take its events passes
// them on to the next call.
std::string TakeEvents() { return std::exchange(events, {}); }

}  // namespace

// Makes Recorder known by its name, which the templates below rely on when they say "Recorder".
template struct Registered<Recorder>;

TEST(Scene, CreatesAWholeTreeBeforeItEnablesItAndLeavesInReverse) {
    SceneObject& parent = SceneObject::Create("a");
    parent.SetActive(false);
    parent.Add<Recorder>();
    SceneObject::Create("b", &parent).Add<Recorder>();
    EXPECT_EQ(TakeEvents(), "");
    // Showing the parent creates the whole tree first, then enables it, parents before children.
    // OnStart waits for the frame after that.
    parent.SetActive(true);
    EXPECT_EQ(TakeEvents(), "a.create b.create a.enable b.enable ");
    Engine::Frame(0.02, false);
    EXPECT_EQ(TakeEvents(), "a.start b.start ");
    parent.SetActive(false);
    parent.SetActive(true);
    // Hiding goes from the child up and showing from the parent down. Create and start don't come
    // a second time.
    EXPECT_EQ(TakeEvents(), "b.disable a.disable a.enable b.enable ");
    Ref<Recorder> recorder = parent.Get<Recorder>();
    // Destroy only marks the object: a second call returns false, the tree can still be found, and
    // it leaves during the next frame.
    EXPECT_TRUE(parent.Destroy());
    EXPECT_FALSE(parent.Destroy());
    EXPECT_TRUE(Scene::Find("a/b"));
    Engine::Frame(0.02, false);
    EXPECT_EQ(TakeEvents(), "b.disable a.disable b.destroy a.destroy ");
    EXPECT_FALSE(recorder);
    // The reference has become empty by itself, and using it throws instead of touching freed
    // memory.
    EXPECT_THROW(recorder->Grow(), NoneError);
}

TEST(Scene, AnObjectThatHidesItselfWhileItIsCreatedWaitsForTheNextShowing) {
    SceneObject& parent = SceneObject::Create("a");
    parent.SetActive(false);
    // Has to be set while the parent is off; once it is shown, OnCreate reads it at once.
    parent.Add<Recorder>().HidesItself = true;
    SceneObject::Create("b", &parent).Add<Recorder>();
    parent.SetActive(true);
    // The showing stops as soon as a has hidden itself: b isn't even created and nobody is
    // enabled. The next showing makes up for it without creating a twice.
    EXPECT_EQ(TakeEvents(), "a.create ");
    parent.SetActive(true);
    EXPECT_EQ(TakeEvents(), "b.create a.enable b.enable ");
}

TEST(Scene, WhatIsSwitchedOnWhileItsParentHidesIsHidden) {
    class Opener : public Component {
    public:
        // Runs in the middle of the parent's hiding and switches on a child that was off until
        // then.
        void OnDisable() override { Object().Child(0).SetActive(true); }
    };
    SceneObject& parent = SceneObject::Create("a");
    parent.Add<Opener>();
    SceneObject& child = SceneObject::Create("b", &parent);
    child.SetActive(false);
    child.Add<Recorder>();
    parent.SetActive(false);
    EXPECT_FALSE(child.IsShown());
    // The child is created and enabled, but the hiding that is under way still reaches it, so it
    // doesn't stay enabled below a hidden parent. It remains switched on itself, which is why
    // showing the parent enables it again.
    EXPECT_EQ(TakeEvents(), "b.create b.enable b.disable ");
    parent.SetActive(true);
    EXPECT_EQ(TakeEvents(), "b.enable ");
}

TEST(Scene, NobodyIsPassedOverWhenTheOrderChangesMeanwhile) {
    class Mover : public Component {
    public:
        std::function<void(SceneObject&)> Move;
        void OnEnable() override { Move(Object()); }
    };
    // Each of these changes the parent's list of children while the parent is walking through it
    // to enable them.
    const std::function<void(SceneObject&)> moves[] = {[](SceneObject& object) { object.MoveToLast(); },
                                                       [](SceneObject& object) { object.MoveToFirst(); },
                                                       [](SceneObject& object) { object.SetParent(nullptr); },
                                                       [](SceneObject& object) { object.DestroyNow(); }};
    for (const auto& move : moves) {
        SceneObject& parent = SceneObject::Create("parent");
        parent.SetActive(false);
        for (const char* name : {"a", "b", "c", "d"}) {
            SceneObject& child = SceneObject::Create(name, &parent);
            child.Add<Recorder>();
            // Move is set while the parent is off, since OnEnable would throw on an empty
            // function. Only d has no mover: it shows whether the walk still gets to the last
            // child after three changes.
            if (name[0] != 'd') child.Add<Mover>().Move = move;
        }
        parent.SetActive(true);
        std::string all = TakeEvents();
        for (const char* name : {"a", "b", "c", "d"})
            EXPECT_NE(all.find(std::string(name) + ".enable"), std::string::npos) << all;
    }
}

TEST(Scene, LinksOfACopyLeadIntoTheCopy) {
    SceneObject& original = SceneObject::Create("a");
    SceneObject& child = SceneObject::Create("b", &original);
    SceneObject& outside = SceneObject::Create("outside");
    Recorder& recorder = original.Add<Recorder>();
    recorder.Friend = &child;
    recorder.Twin = &child.Add<Recorder>();
    // The child now has two recorders, so the link in Crowd must lead to the second one in the
    // copy, not just to any recorder there. The link to outside has no counterpart in the copy and
    // keeps its target.
    recorder.Crowd = {&child.Add<Recorder>(), &outside.Add<Recorder>()};
    recorder.Size = 3;

    SceneObject& copy = original.Copy();
    Ref<Recorder> copied = copy.Get<Recorder>();
    EXPECT_EQ(copied->Size, 3);
    EXPECT_EQ(copied->Friend, &copy.Child(0));
    EXPECT_EQ(copied->Twin, copy.Child(0).Get<Recorder>());
    EXPECT_EQ(copied->Crowd[0], copy.Child(0).GetAll<Recorder>()[1]);
    EXPECT_EQ(copied->Crowd[1], outside.Get<Recorder>());
}

TEST(Scene, WhatIsMadeInAFrameStartsInItAndGetsItsFirstFrameInTheNext) {
    class Maker : public Component {
    public:
        void OnFrame() override {
            // Made is checked first, so only one object is made however many frames run.
            if (!Made) Made = &SceneObject::Create("made").Add<Recorder>();
        }
        Ref<Recorder> Made;
    };
    Maker& maker = SceneObject::Create("maker").Add<Maker>();
    Engine::Frame(0.02, false);
    EXPECT_EQ(TakeEvents(), "made.create made.enable made.start ");
    EXPECT_EQ(maker.Made->Frames, 0);
    Engine::Frame(0.02, false);
    EXPECT_EQ(maker.Made->Frames, 1);
}

TEST(Scene, PosesGoThroughScaledAndTurnedParents) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetLocalPose({10, 0, 0}, FromEuler({0, 0, 90}), vec3(2));
    SceneObject& child = SceneObject::Create("child");
    // Seen from the parent the child is at (0, 4). Turned back by 90 degrees that is (4, 0), and
    // halved for the scale (2, 0), while its own turn becomes -90, which reads as 270.
    child.SetPosition({10, 4, 0});
    child.SetParent(&parent);
    EXPECT_NEAR(child.LocalPosition().x, 2, 1e-5);
    EXPECT_NEAR(child.LocalEuler().z, 270, 1e-3);
    // The child keeps its local place of (2, 0): scaled and turned it is (0, 4) from the parent,
    // which is now at the origin.
    parent.SetPosition({0, 0, 0});
    EXPECT_NEAR(child.Position().y, 4, 1e-5);
    // With false the local pose is kept instead of the place in the world, so x becomes the local
    // 2.
    child.SetParent(nullptr, false);
    EXPECT_NEAR(child.Position().x, 2, 1e-5);
}

TEST(Scene, AnErrorInOneComponentLeavesTheOthersRunning) {
    class Broken : public Component {
    public:
        // Using an empty reference throws in each frame; the frame has to go on to the other
        // components.
        void OnFrame() override { Ref<SceneObject>()->Name(); }
    };
    SceneObject::Create("broken").Add<Broken>();
    Recorder& recorder = SceneObject::Create("fine").Add<Recorder>();
    Engine::Frame(0.02, false);
    EXPECT_EQ(recorder.Frames, 1);
}

TEST(Template, MergesWhatItUsesAndReportsMistakesWithTheirPlace) {
    // "Recorder#2" stands for a second component of the same type, and "Twin" names an object in
    // the template whose Recorder is linked.
    auto lift = Template::Read(
        "lift", R"({ "name": "Lift", "components": { "Recorder": { "Size": 2, "Twin": "Bolt" } },
        "children": [ { "name": "Bolt", "at": [1, 2], "components": { "Recorder": {}, "Recorder#2": { "Size": 5 } } } ] })");
    ASSERT_TRUE(lift);
    EXPECT_EQ(Template::MistakeCount(), 0);
    SceneObject& copy = lift->Create();
    EXPECT_EQ(copy.Get<Recorder>()->Twin, copy.Child(0).Get<Recorder>());
    EXPECT_EQ(copy.Child(0).GetAll<Recorder>()[1]->Size, 5);
    EXPECT_EQ(copy.Child(0).Position(), vec3(1, 2, 0));

    Template::Read(
        "bad", R"({ "components": { "Recorder": { "Siz": 2, "Twin": "Nut", "Size": "big" }, "Nothing": {} },
        "change": { "Gone": {} }, "colour": 1 })");
    // Six: the unknown field "Siz", the missing object "Nut", a text for the number "Size", the
    // unknown component "Nothing", the missing object "Gone" and the unknown key "colour".
    EXPECT_EQ(Template::MistakeCount(), 6);
    // Text that isn't whole JSON gives no template at all, unlike the mistakes above, which are
    // counted.
    EXPECT_FALSE(Template::Read("broken", "{ \"name\": "));
}
