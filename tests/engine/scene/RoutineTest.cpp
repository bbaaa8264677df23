/*
 * Drives routines, delayed calls, actions and signals through engine frames of 0.02 seconds and
 * checks when each goes on, ends or falls silent. Worker offers routines that leave their traces
 * in Counted and WaitIsOver; a test starts them, steps frames and reads those fields. Time is
 * never real here: it advances only through Frames, so the numbers of frames in the tests follow
 * from the waiting times.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

namespace {

class Worker : public Component {
public:
    Routine Count(int steps) {
        for (int i = 0; i < steps; ++i) {
            ++Counted;
            co_await NextFrame();
        }
    }
    Routine Wait(RoutineHandle other) {
        co_await other;
        WaitIsOver = true;
    }
    Routine Nest() {
        co_await Count(3);
        WaitIsOver = true;
    }
    Routine Fail() {
        co_await NextFrame();
        throw std::runtime_error("on purpose");
    }
    Routine Sleep(double seconds) {
        co_await Seconds(seconds);
        WaitIsOver = true;
    }

    int Counted = 0;
    bool WaitIsOver = false;
};

void Frames(int count) {
    for (int i = 0; i < count; ++i) Engine::Frame(0.02, false);
}

}  // namespace

TEST(Routine, RunsToItsFirstWaitInsideTheCallAndThenOnceAFrame) {
    Worker& worker = SceneObject::Create("worker").Add<Worker>();
    // The loop runs up to its first wait inside StartRoutine, so Counted is 1 before any frame.
    // Frames one and two make it 2 and 3, and the third only leaves the loop, which is when the
    // routine ends.
    RoutineHandle handle = worker.StartRoutine(worker.Count(3));
    EXPECT_EQ(worker.Counted, 1);
    Frames(1);
    EXPECT_EQ(worker.Counted, 2);
    Frames(2);
    EXPECT_EQ(worker.Counted, 3);
    EXPECT_FALSE(handle.IsRunning());
}

TEST(Routine, WhoeverWaitsIsReleasedHoweverItEnds) {
    Worker& worker = SceneObject::Create("worker").Add<Worker>();
    SceneObject& other = SceneObject::Create("other");
    // Starts a waiter on the handle, makes sure it is still waiting after a frame, ends the
    // routine by the given means and expects the waiter to be released within one more frame.
    auto waitFor = [&](RoutineHandle handle, auto end) {
        worker.WaitIsOver = false;
        worker.StartRoutine(worker.Wait(handle));
        Frames(1);
        EXPECT_FALSE(worker.WaitIsOver);
        end();
        Frames(1);
        EXPECT_TRUE(worker.WaitIsOver);
    };
    Worker& helper = other.Add<Worker>();
    RoutineHandle endless = helper.StartRoutine(helper.Count(1000));
    waitFor(endless, [&] { endless.Stop(); });
    // Switching off the object a routine was started on ends the routine, and that releases
    // waiters as well.
    waitFor(helper.StartRoutine(helper.Count(1000)), [&] { other.SetActive(false); });
    other.SetActive(true);
    RoutineHandle failing = helper.StartRoutine(helper.Fail());
    worker.WaitIsOver = false;
    worker.StartRoutine(worker.Wait(failing));
    // The first frame lets Fail go on to its throw. The waiter must be released by the error, not
    // left hanging, and the error must not leave Engine::Frame.
    Frames(2);
    EXPECT_TRUE(worker.WaitIsOver);
    // Ends with the object whose method it is, too.
    waitFor(worker.StartRoutine(helper.Count(1000)), [&] { other.DestroyNow(); });
}

TEST(Routine, NestsAndWaitsInScaledTime) {
    Worker& worker = SceneObject::Create("worker").Add<Worker>();
    worker.StartRoutine(worker.Nest());
    // Count(3) needs three frames to end, so after two the outer routine still waits; it goes on
    // in the same frame in which the inner one ends.
    Frames(2);
    EXPECT_FALSE(worker.WaitIsOver);
    Frames(1);
    EXPECT_TRUE(worker.WaitIsOver);

    worker.WaitIsOver = false;
    Time::Scale = 0;
    worker.StartRoutine(worker.Sleep(0.1));
    // At scale 0 these 20 frames add nothing to the wait, though they would make 0.4 seconds
    // otherwise.
    Frames(20);
    EXPECT_FALSE(worker.WaitIsOver);
    Time::Scale = 1;
    // 0.1 seconds are five frames of 0.02; the sixth leaves room for rounding.
    Frames(6);
    EXPECT_TRUE(worker.WaitIsOver);
    worker.WaitIsOver = false;
    Time::Scale = 0;
    // A wait of zero seconds ends at the next frame even while time stands still.
    worker.StartRoutine(worker.Sleep(0));
    Frames(1);
    EXPECT_TRUE(worker.WaitIsOver);
}

TEST(DelayedCalls, SurviveTheSwitchingOffOfTheirObjectButNotItsEnd) {
    class Caller : public Component {
    public:
        void Call() { ++Calls; }
        int Calls = 0;
    };
    Caller& caller = SceneObject::Create("caller").Add<Caller>();
    caller.CallLater(Action<>(&caller, &Caller::Call), 0.05);
    caller.Object().SetActive(false);
    Frames(4);
    EXPECT_EQ(caller.Calls, 1);
    caller.CallLater(Action<>(&caller, &Caller::Call), 0.02, 0.02);
    // Due first after 0.02 seconds and then every 0.02, so five frames bring about five calls on
    // top of the one before; asking for 4 in all leaves room for rounding.
    Frames(5);
    EXPECT_GE(caller.Calls, 4);
    int calls = caller.Calls;
    caller.CancelCall(Action<>(&caller, &Caller::Call));
    Frames(5);
    EXPECT_EQ(caller.Calls, calls);
}

TEST(Action, IsEqualByTargetAndMethodAndSilentOnceTheTargetIsGone) {
    struct Base : Linkable {
        virtual void Open() { ++opened; }
        void Close() {}
        int opened = 0;
    };
    struct Door : Base {
        void Open() override { opened += 10; }
    };
    auto door = std::make_unique<Door>();
    Door other;
    // Open is virtual, so both pointers lead to Door::Open on this object and have to compare
    // equal.
    EXPECT_EQ(Action<>(door.get(), &Door::Open), Action<>(door.get(), &Base::Open));
    EXPECT_FALSE(Action<>(door.get(), &Door::Open) == Action<>(door.get(), &Base::Close));
    EXPECT_FALSE(Action<>(door.get(), &Door::Open) == Action<>(&other, &Door::Open));

    Signal<> signal;
    signal.AddOnce(Action<>(door.get(), &Door::Open));
    // Equal to the action already added, so it isn't added again: one call gives 10, two would
    // give 20.
    signal.AddOnce(Action<>(door.get(), &Base::Open));
    signal();
    EXPECT_EQ(door->opened, 10);
    Action<> open(door.get(), &Door::Open);
    door = nullptr;
    open();
    // Calling the signal after its target is gone calls nothing and leaves no dead entry in the
    // count.
    signal();
    EXPECT_EQ(signal.Count(), 0u);
}
