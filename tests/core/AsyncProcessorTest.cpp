/*
 * Checks when the AsyncProcessor runs what it is given: posted from another thread, delayed, or
 * cancelled. Actions write numbers into a list, and since they run only during engine frames, each
 * test decides when by calling Frames. The last test looks at the defaults of a bare SubModule.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "core/AsyncProcessor.h"
#include "core/IModule.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/scene/Scene.h"

using testing::ElementsAre;

namespace {

struct AsyncProcessorTest : testing::Test {
    AsyncProcessor& processor = SceneObject::Create("root").Add<AsyncProcessor>();
    std::vector<int> ran;

    Action<> Note(int number) {
        return Action<>(&processor, [this, number] { ran.push_back(number); });
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) Engine::Frame(0.02, false);
    }
};

class Service : public FrameWork::SubModule<Service> {};

}  // namespace

TEST_F(AsyncProcessorTest, RunsPostedActionsInOrderAndWhatTheyPostInTheSamePass) {
    // The thread is joined before any frame runs, so the order of the posts is fixed and the list
    // is touched by one thread only.
    std::thread other([&] {
        processor.MoveToMainThread(Note(1));
        processor.MoveToMainThread([&] {
            // Posted during the pass, this goes behind the waiting 2 but still runs in the same
            // frame. Neither the exception nor the empty action may stop the rest.
            processor.MoveToMainThread(Note(3));
            throw std::runtime_error("on purpose");
        });
        processor.MoveToMainThread(Note(2));
        processor.MoveToMainThread({});
    });
    other.join();
    EXPECT_TRUE(ran.empty());
    Frames(1);
    EXPECT_THAT(ran, ElementsAre(1, 2, 3));
    Frames(1);
    EXPECT_EQ(ran.size(), 3u);
}

TEST_F(AsyncProcessorTest, DelaysByGameTime) {
    processor.Delay(TimeSpan::Seconds(0.1), Note(1));
    processor.Delay(TimeSpan::Seconds(-5), Note(2));
    Time::Scale = 0;
    Frames(10);
    EXPECT_THAT(ran, ElementsAre(2));  // no span at all ends even while time stands still
    Time::Scale = 1;
    // Six frames make 0.12 s, just past the delay of 0.1.
    Frames(6);
    EXPECT_THAT(ran, ElementsAre(2, 1));
}

TEST_F(AsyncProcessorTest, CancelsOnlyTheLatestRunOfAnAction) {
    Action<> once = Note(1), twice = Note(2);
    processor.DelayToNextFrame(once);
    processor.CancelCallback(once);
    // Nothing is left to cancel by now, and that must do no harm.
    processor.CancelCallback(once);
    processor.DelayToNextFrame(twice);
    processor.DelayToNextFrame(twice);
    processor.Delay(TimeSpan::Seconds(1), twice);
    // Takes away only the run due in one second. The 60 frames below last 1.2 s, so it would
    // otherwise show as a third 2.
    processor.CancelCallback(twice);
    Frames(60);
    EXPECT_THAT(ran, ElementsAre(2, 2));
}

TEST(SubModule, IsItsOwnInstanceAndNotInitialisedByItself) {
    FrameWork::IModule& module = Service::Instance();
    EXPECT_EQ(&module, &Service::Instance());
    EXPECT_FALSE(module.Init());
    EXPECT_FALSE(module.IsInited());
}
