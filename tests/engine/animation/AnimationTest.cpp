/*
 * Drives eases, tweens, sequences and an animator through simulated frames and compares the
 * outcome with what the elapsed time calls for. Frames stands in for the game's loop, so no test
 * waits for a real clock. The durations are chosen to end between two checks: six frames make 0.12
 * seconds, just enough for an animation of 0.1. Hearer receives the calls that an animation clip
 * makes by name.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/base/Time.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"

namespace {

// Each frame lasts 0.02 seconds, so five of them fill 0.1; the tests run one more to be past the
// end despite rounding.
void Frames(int count) {
    for (int i = 0; i < count; ++i) Engine::Frame(0.02, false);
}

class Hearer : public Component {
public:
    int Finishes = 0;
    // The clip in the Animator test calls the operation by this name, so both strings must agree.
    void Describe(Fields& fields) override { fields.Operation("Finished", this, &Hearer::Finished); }
    void Finished() { ++Finishes; }
};

}  // namespace

// Stands outside the unnamed namespace because an explicit instantiation must be in a namespace
// that encloses its template. It creates the template's static members though nothing here uses
// them.
template struct Registered<Hearer>;

TEST(Ease, BeginsAt0AndEndsAt1) {
    // Stops before Punch, which swings back to 0 instead of ending at 1; an ease declared behind
    // it wouldn't be checked here.
    for (int i = 0; i < static_cast<int>(Ease::Punch); ++i) {
        EXPECT_NEAR(Apply(static_cast<Ease>(i), 0), 0, 1e-3) << EnumNames<Ease>[i];
        EXPECT_NEAR(Apply(static_cast<Ease>(i), 1), 1, 1e-3) << EnumNames<Ease>[i];
    }
    EXPECT_GT(Apply(Ease::BackOut, 0.7f), 1);
    EXPECT_NEAR(Apply(Ease::Punch, 1), 0, 1e-3);
}

TEST(Tween, RunsOnRealTimeUnlessToldOtherwiseAndEndsWithItsObject) {
    SceneObject& object = SceneObject::Create("object");
    float real = 0, scaled = 0;
    int ends = 0;
    // Halts scaled time, so only the tween that runs on real time can move.
    Time::Scale = 0;
    Tween::Run(
        object, "real",
        {.To = vec4(1), .Seconds = 0.1f, .OnStep = [&](vec4 v) { real = v.x; }, .OnEnd = [&] { ++ends; }});
    Tween::Run(object, "scaled", {.To = vec4(1), .Seconds = 0.1f, .IsUnscaled = false, .OnStep = [&](vec4 v) {
                                      scaled = v.x;
                                  }});
    Frames(6);
    EXPECT_EQ(real, 1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(scaled, 0);
    // Time runs again, so the second tween would now move if it had outlived its object.
    Time::Scale = 1;
    object.DestroyNow();
    Frames(6);
    EXPECT_EQ(scaled, 0);
}

TEST(Sequence, StepsFollowEachOther) {
    SceneObject& object = SceneObject::Create("object");
    std::string order;
    Sequence sequence(object);
    // Moving and scaling take 0.05 seconds each and the wait 0.1. After 0.12 seconds only the
    // first call is due, after 0.24 both.
    sequence.MoveBy(object, {10, 0, 0}, 0.05f).Scale(object, 2, 0.05f).Call([&] { order += "moved "; });
    sequence.Wait(0.1f).Call([&] { order += "waited "; }).Start();
    Frames(6);
    EXPECT_EQ(order, "moved ");
    EXPECT_NEAR(object.LocalPosition().x, 10, 1e-4);
    EXPECT_NEAR(object.LocalScale().x, 2, 1e-4);
    Frames(6);
    EXPECT_EQ(order, "moved waited ");
    EXPECT_FALSE(sequence.IsRunning());

    int rounds = 0;
    Sequence endless(object);
    endless.Wait(0.04f).Call([&] { ++rounds; }).Loops(-1).Start();
    Frames(20);
    // 20 frames are 0.4 seconds, thus ten rounds of 0.04; one more or less is left to rounding.
    EXPECT_NEAR(rounds, 10, 1);
    endless.Kill();
    Frames(20);
    // A sequence that ran on would be near 20 by now.
    EXPECT_LE(rounds, 11);
}

TEST(Animator, FollowsItsParametersAndCallsOperations) {
    AnimationClip& clip = Resources::Add("test/show", std::make_unique<AnimationClip>());
    clip.Length = 0.1f;
    // The track finds its object by the name "Child" and moves it from 0 to 5 in 0.1 seconds, thus
    // by 1 in each frame.
    clip.Tracks.push_back({"Child", "x", {}, {{{0, 0}, {0.1f, 5, Ease::Linear}}}});
    clip.Calls.push_back({0.05f, "Finished", ""});
    AnimationGraph& graph = Resources::Add("test/graph", std::make_unique<AnimationGraph>());
    graph.Parameters = {{"Go", {0, true}}, {"stars", {}}};
    graph.Start = "Idle";
    graph.States = {{"Idle", {}}, {"Show", {clip, 1}}};
    graph.Transitions = {{"Idle", "Show", {{"Go", 1.0f}}, false}, {"Show", "Idle", {}, true}};

    SceneObject& object = SceneObject::Create("object");
    SceneObject& child = SceneObject::Create("Child", &object);
    Hearer& hearer = object.Add<Hearer>();
    // Inactive while the animator is added, so that it already has its graph when it first becomes
    // active.
    object.SetActive(false);
    Animator& animator = object.Add<Animator>();
    animator.Graph = graph;
    object.SetActive(true);
    std::string left;
    animator.Left.Add(
        Action<const std::string&>(&animator, [&](const std::string& state) { left += state; }));
    Frames(3);
    EXPECT_EQ(animator.State(), "Idle");
    animator.SetTrigger("Go");
    Frames(4);
    EXPECT_EQ(animator.State(), "Show");
    // Four frames reach 0.08 of 0.1 seconds, so x is about 4; the tolerance allows for one frame's
    // difference. The call at 0.05 has been made by then.
    EXPECT_NEAR(child.LocalPosition().x, 4, 1.1f);
    EXPECT_EQ(hearer.Finishes, 1);
    Frames(4);
    EXPECT_EQ(animator.State(), "Idle");
    // Left is told the state that ends, not the one that follows.
    EXPECT_EQ(left, "IdleShow");
    // A state that the graph doesn't have leaves the current one as it is.
    animator.Play("Nothing");
    EXPECT_EQ(animator.State(), "Idle");

    // Who shows it may say beforehand where it begins; the next time it begins as usual.
    object.SetActive(false);
    animator.Play("Show");
    object.SetActive(true);
    EXPECT_EQ(animator.State(), "Show");
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_EQ(animator.State(), "Idle");
}
