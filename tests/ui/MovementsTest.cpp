/*
 * Runs the interface's animations through whole engine frames and looks at what they have done to
 * their objects. Most are built on an object that is still switched off, get their settings, and
 * start once it is switched on or Play is called. Frames then lets a known time pass, 0.02 s a
 * frame, so that an expected value belongs to a moment within or after the movement. The reel's
 * tween is asked for its value at given times instead, without frames.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "ui/UIAnimationView.h"
#include "ui/animations/HideBehaviour.h"
#include "ui/animations/ReelValueTween.h"
#include "ui/animations/RepeatBehaviour.h"
#include "ui/animations/ScaleFromBehaviour.h"
#include "ui/animations/SlideBehaviour.h"
#include "ui/animations/TweenScrollRectAnimation.h"

using namespace qvt::core::ui::animations;

namespace {

void Frames(int count) {
    for (int i = 0; i < count; ++i) Engine::Frame(0.02, false);
}

template <class T>
T& MakeHidden(const char* name, vec2 place) {
    SceneObject& object = SceneObject::Create(name);
    // Switched off before anything is added, so that a test can set the fields first; it has to
    // switch the object on itself.
    object.SetActive(false);
    object.Add<RectTransform>().Position = place;
    return object.Add<T>();
}

}  // namespace

TEST(NamedTweens, WaitWhileTimeStandsStillButSlidesJumpToTheirEnd) {
    auto& slide = MakeHidden<SlideInBehaviour>("panel", {100, 30});
    slide.fromAnchoredPosition = {-500, 0};
    auto& grow = MakeHidden<ScaleFromBehaviour>("star", {0, 0});
    auto& hide = MakeHidden<HideBehaviour>("tip", {0, 0});
    Image& tip = hide.Object().Add<Image>();
    Ref<RectTransform> place = slide.Get<RectTransform>();

    Time::Scale = 0;
    for (Component* each :
         {static_cast<Component*>(&slide), static_cast<Component*>(&grow), static_cast<Component*>(&hide)})
        each->Object().SetActive(true);
    // Thirty frames are 0.6 s by the clock but none in scaled time. The slide is at its end, the
    // star has its full size, and the tip is hidden.
    Frames(30);
    EXPECT_EQ(place->Position, vec2(100, 30));
    EXPECT_EQ(grow.Object().LocalScale().x, 1);
    EXPECT_FALSE(tip.Enabled()) << "its time is up all the same";

    Time::Scale = 1;
    slide.Play();
    EXPECT_EQ(place->Position, vec2(-500, 30)) << "it slides sideways only";
    Frames(13);
    // After 0.26 s it is near the middle between -500 and 100. Twenty frames more and it has to
    // stand exactly at its end.
    EXPECT_NEAR(place->Position.x, -200, 13);
    Frames(20);
    EXPECT_EQ(place->Position, vec2(100, 30));
}

TEST(AnimatorAnimationHost, EndsWithItsAnimation) {
    auto& star = MakeHidden<Animator>("star", {0, 0});
    star.Graph = Resources::Load<AnimationGraph>("ui/star");
    star.Object().SetActive(true);
    AnimatorAnimationHost host;
    host.Animator = &star;
    Frames(25);
    EXPECT_FALSE(host.HasEnded());
    Frames(10);
    EXPECT_TRUE(host.HasEnded());
}

TEST(RepeatBehaviour, GoesToAndFroAndBeginsAgainAfterARest) {
    SceneObject& object = SceneObject::Create("badge");
    object.SetActive(false);
    object.Add<RectTransform>();
    auto& bouncing = object.Add<BounceAndRepeatBehaviour>();
    Fields fields;
    bouncing.Describe(fields);
    // Sets the first number of a field by its name, which Describe must have listed.
    auto set = [&](const char* name, float value) {
        fields.Find(name)->type->numbers(fields.Find(name)->value)[0] = value;
    };
    for (const char* name : {"time", "delay", "startDelay", "startOffset"}) set(name, 0.1f);
    set("moveBy", 10);
    object.SetActive(true);
    int turns = 0;
    bool isOut = false;
    for (int i = 0; i < 100; ++i) {
        Frames(1);
        // 5 is the middle of the 10 units it moves, so each way out or back counts as one turn.
        bool isFar = object.Get<RectTransform>()->Position.x > 5;
        if (isFar != std::exchange(isOut, isFar)) ++turns;
    }
    EXPECT_NEAR(turns, 14, 2) << "six ways of 0.1 s, then a rest of as long";
}

TEST(TweenScrollRectAnimation, GlidesUntilItIsThereAndNeverBeyond) {
    struct Case {
        ScrollRectType type;
        float from, to;
    };
    for (const Case& test : {Case{ScrollRectType::HorizontalNormalizedPosition, 0, -800},
                             Case{ScrollRectType::VerticalNormalizedPosition, 1, 0}}) {
        auto& animation = MakeHidden<TweenScrollRectAnimation>("pages", {0, 0});
        ScrollView& view = animation.Object().Add<ScrollView>();
        RectTransform& content = SceneObject::Create("content", &animation.Object()).Add<RectTransform>();
        content.SizeDelta = {100, 1000};
        content.Position = {0, -450};
        view.Content = content;
        view.Horizontal = true;
        view.Movement = ScrollMovement::Unrestricted;
        animation.Target = view;
        animation.AddTweenData(
            ScrollRectValueTweenBuilder(test.type).WithDuration(0.3f).From(test.from).To(test.to));
        int ends = 0;
        animation.OnTweenDone = Action<>(&animation, [&] { ++ends; });
        animation.Object().SetActive(true);
        animation.Play();
        bool isAcross = test.type == ScrollRectType::HorizontalNormalizedPosition;
        auto place = [&] { return isAcross ? view.Content->Position.x : view.NormalisedPosition().y; };
        Frames(5);
        // 0.1 s of 0.3 s have passed. For 0 to -800 anything from about -667 to -133 will do, so
        // the shape of the curve isn't pinned down.
        EXPECT_NEAR(place(), (test.from + test.to) / 2, std::abs(test.to - test.from) / 3) << "on its way";
        // Both cases run downwards, so the lowest value shows whether it went beyond its goal. It
        // starts at 1, where the vertical case does.
        float least = 1;
        for (int i = 0; i < 60; ++i) {
            Frames(1);
            least = std::min(least, place());
        }
        EXPECT_EQ(ends, 1);
        EXPECT_GE(least, test.to);
        EXPECT_NEAR(place(), test.to, std::abs(test.to - test.from) / 800);
    }
}

TEST(ReelValueTween, RunsThroughItsThreePhases) {
    ReelAnimationContainer curves;
    curves.ReelData = {{"start", {{{0, 0}, {1, 1, Ease::QuadIn}}}},
                       {"end", {{{0, 0}, {1, 1, Ease::QuadOut}}}}};
    ReelValueTween tween{ReelCurveDealer(curves)};
    tween.RefreshDealerData();
    tween.SetStartValue(100);
    tween.SetEndValue(1100);
    struct Case {
        float time, value;
    };
    // The values fit a quadratic start up to 0.1, a straight run from 200 to 220 until 0.12, and a
    // quadratic end: at 0.56 half its time is gone, and 220 + 0.75 * 880 = 880. Past 1 the end
    // value stays.
    for (const Case& test :
         {Case{0, 100}, {0.05f, 125}, {0.1f, 200}, {0.11f, 210}, {0.56f, 880}, {1, 1100}, {2, 1100}})
        EXPECT_NEAR(tween.GetValue(test.time), test.value, 0.01f) << test.time;
    // With the second argument the start value comes with its sign turned.
    EXPECT_EQ(tween.GetValue(0, true), -100);
}
