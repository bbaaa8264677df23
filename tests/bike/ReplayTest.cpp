/*
 * Checks the JSON form of a recorded ride, both ways. One ride is built by hand, written and
 * compared letter by letter, then read and written again. The other texts are broken or hold
 * absurd values, and reading must turn them into an empty or a harmlessly corrected ride.
 */
#include <gtest/gtest.h>

#include "bike/GameReplay.h"

// Players exchange rides, so each letter counts.
TEST(Replay, IsWrittenAsOthersReadIt) {
    ReplayData ride;
    ReplayFrameData frame;
    frame.BikeRotation = -12.25;
    frame.BikePosition = {3.5, -0.07};
    frame.ButtonB = frame.ButtonNitro = true;
    frame.Rotation = 0.5;
    frame.NitroActive = true;
    frame.StuntType = TrickType::Wheelie;
    frame.StuntNumerical = 1;
    // The empty second frame ends the wheelie and the nitro. FindEvents therefore makes two
    // entries of each, Lifecycle 1 at frame 0 and Lifecycle 2 at frame 1, and the closing stunt
    // entry carries the count of 1.
    ride.Replay.Frames = {frame, {}};
    ride.Replay.Events = {{FrameEventData::FINISH, 1, 1}};
    ride.Replay.FindEvents();
    ride.AdjustedTime = 21.34;
    ride.BikeID = 3;
    std::string text = ride.ToJson();
    // NitroActive and the stunt fields don't appear in the frames, only in the lists made from
    // them. Fractional fields keep their ".0", whole-number fields have none.
    EXPECT_EQ(
        text,
        R"({"Replay":{"Frames":[)"
        R"({"BikeRotation":-12.25,"BikePosition":{"X":3.5,"Y":-0.07},"ButtonReverse":false,"ButtonB":true,)"
        R"("ButtonA":false,"Rotation":0.5,"ButtonNitro":true,"ResetPressed":false},)"
        R"({"BikeRotation":0.0,"BikePosition":{"X":0.0,"Y":0.0},"ButtonReverse":false,"ButtonB":false,)"
        R"("ButtonA":false,"Rotation":0.0,"ButtonNitro":false,"ResetPressed":false}],)"
        R"("Events":[{"Event":"finish","Value":1,"Frame":1}],)"
        R"("Stunts":[{"Lifecycle":1,"Trick":8,"Numerical":0,"Frame":0},)"
        R"({"Lifecycle":2,"Trick":8,"Numerical":1,"Frame":1}],)"
        R"("BoostEvents":[{"Type":1,"Lifecycle":1,"Frame":0},{"Type":1,"Lifecycle":2,"Frame":1}],)"
        R"("CrashEvents":[]},"AdjustedTime":21.34,"BikeID":3})");
    EXPECT_EQ(ReplayData::FromJson(text).ToJson(), text);
}

TEST(Replay, OfAStrangerIsReadWithCare) {
    EXPECT_TRUE(ReplayData::FromJson("").Replay.Frames.empty());
    EXPECT_TRUE(ReplayData::FromJson("[1,2").Replay.Frames.empty());
    EXPECT_TRUE(ReplayData::FromJson(R"({"Replay":[]})").Replay.Frames.empty());
    // 1e400 is too large even for a double and costs the whole ride, while the 1e300 below fits a
    // double but not a float and costs only its own value.
    EXPECT_TRUE(
        ReplayData::FromJson(R"({"Replay":{"Frames":[{"BikeRotation":1e400}]}})").Replay.Frames.empty());
    // The bare 3 among the frames is no object and is left out, so the frame with the huge X
    // becomes number 1.
    ReplayData ride = ReplayData::FromJson(
        R"({"Replay":{"Frames":[{"BikeRotation":1e300,"BikePosition":7,"ButtonA":"yes"},3,
            {"BikePosition":{"X":1e300,"Y":2}}],
            "Events":[{"Event":"finish","Frame":-5},{"Event":"finish","Frame":99},{"Event":8,"Frame":1}],
            "Stunts":[{"Trick":77,"Lifecycle":-1}],"BoostEvents":{"Type":1}},
            "AdjustedTime":-3,"BikeID":"x"})");
    EXPECT_EQ(ride.AdjustedTime, 0);
    EXPECT_EQ(ride.BikeID, 0);
    ASSERT_EQ(ride.Replay.Frames.size(), 2u);
    EXPECT_EQ(ride.Replay.Frames[1].BikePosition.X, 0);
    // Two frames have the indexes 0 and 1, so neither -5 nor 99 may come through as written.
    for (const FrameEventData& event : ride.Replay.Events) EXPECT_EQ(event.Frame, 1);
    EXPECT_EQ(ride.Replay.Stunts[0].Trick, TrickType::None);
}
