/*
 * Checks what the game relies on from its first moments: modules that start in turn, a clock led
 * by the server, and settings that survive a restart. Fake modules write their begin and end into
 * one shared list, whose order is then compared. The clock tests replace the device clock by one
 * they control, so that time moves only when they say so.
 */
#include <gmock/gmock.h>

#include "app/ModuleManager.h"
#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "data/SettingsData.h"
#include "engine/storage/Files.h"

using testing::ElementsAre;

namespace {

std::vector<std::string> calls;

struct Part : FrameWork::IModule {
    Part(std::string name, int frames) : Name(std::move(name)), FramesLeft(frames) {}
    bool Init() override {
        calls.push_back(Name);
        _begun = true;
        return false;  // which stops nobody
    }
    // Needs both conditions: services has 0 frames to wait, yet must not count as ready before its
    // Init was called.
    bool IsInited() const override { return _begun && FramesLeft <= 0; }
    void LogicFrame() override {
        // The countdown runs only after Init, so the frames given to a Part are counted from its
        // own start.
        if (_begun) --FramesLeft;
    }
    void FrameTick() override { ++Ticks; }
    void LateFrameTick() override { ++LateTicks; }
    void Finish() override { calls.push_back("end of " + Name); }

    std::string Name;
    int FramesLeft;
    int Ticks = 0;
    int LateTicks = 0;

private:
    bool _begun = false;
};

// One pass in the order tick, logic, late tick; a Part gets nearer to being ready only in the
// middle one.
void Frame() {
    FrameWork::ModuleManager::Instance().FrameTick();
    FrameWork::ModuleManager::Instance().LogicFrame();
    FrameWork::ModuleManager::Instance().LateFrameTick();
}

}  // namespace

// A player may take his time over the consent: what comes after it waits.
TEST(Modules, ComeUpOneAfterAnother) {
    Part consent("consent", 3), tables("tables", 1), services("services", 0);
    auto& modules = FrameWork::ModuleManager::Instance();
    // Consent is registered twice, yet must begin and end only once.
    for (Part* part : {&consent, &tables, &services, &consent}) modules.Register(*part);
    Frame();
    EXPECT_TRUE(calls.empty()) << "nothing begins before it is told to";
    modules.Init();
    // Consent needs three logic frames to become ready, so tables can't begin before the fourth.
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_THAT(calls, ElementsAre("consent"));
    Frame();
    EXPECT_THAT(calls, ElementsAre("consent", "tables"));
    EXPECT_GT(consent.Ticks, 0);
    EXPECT_EQ(consent.LateTicks, 0) << "these wait for all";
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_TRUE(modules.inited());
    EXPECT_GT(consent.LateTicks, 0);
    calls.clear();
    // Ending runs in the reverse order of beginning, so a module ends before those it was started
    // after.
    modules.Finish();
    EXPECT_THAT(calls, ElementsAre("end of services", "end of tables", "end of consent"));
}

TEST(Modules, ThatNeverBeganAreNotEnded) {
    // With 100 frames to go consent never gets ready here, which keeps tables from beginning.
    // Finish still has to end consent, since its Init was called.
    Part consent("consent", 100), tables("tables", 0);
    auto& modules = FrameWork::ModuleManager::Instance();
    modules.Register(consent);
    modules.Register(tables);
    modules.Init();
    Frame();
    modules.Finish();
    EXPECT_THAT(calls, ElementsAre("consent", "end of consent"));
}

// Rewards go by this clock: a device whose own clock is turned on while the game sleeps gains nothing.
TEST(ServerClock, StandsStillUntilTheServerAnswersAgain) {
    // Static, because the lambda below captures nothing and still has to read the value as the
    // test moves it on.
    static DateTime device(2026, 3, 5, 12, 0, 0, DateKind::Utc);
    DateTime::SetDeviceClock([] { return device; });
    auto minutes = [](double count) { return TimeSpan::Seconds(60 * count); };
    ServerTime::Invalidate();
    device = device + minutes(1);
    EXPECT_EQ(ServerTime::Now(), device) << "the device's own, as long as nobody knows better";

    DateTime server(2026, 3, 5, 9, 0, 0, DateKind::Utc);
    // The server says 9:00 while the device shows 12:01. From here only the device's progress
    // counts: five minutes later it is 9:05.
    ServerTime::Update(server);
    device = device + minutes(5);
    EXPECT_EQ(ServerTime::Now(), server + minutes(5));
    // Freezes the clock at 9:05, so the ten hours that the device then moves on are not counted.
    ServerTime::Invalidate();
    device = device + minutes(600);
    EXPECT_EQ(ServerTime::Now(), server + minutes(5));

    ServerTime::ServerTimeCallback(true, "", 200, "{\"ServerTime\":1700000000}", 0);
    device = device + minutes(1);
    EXPECT_EQ(ServerTime::Now(), DateTime::FromUnix(1700000060));
    // Text that isn't JSON, a zero, and a time thousands of years ahead: each must leave the last
    // good time in place.
    for (const char* nonsense : {"<html>", R"({"ServerTime":0})", R"({"ServerTime":99999999999})"})
        ServerTime::ServerTimeCallback(true, "", 200, nonsense, 0);
    EXPECT_EQ(ServerTime::Now(), DateTime::FromUnix(1700000060));
}

// What comes each day must not wait for the day on which the clock stood when it was wrong.
TEST(ServerClock, DoesNotHoldBackWhatComesDailyAfterItWasAhead) {
    DateTime::SetDeviceClock([] { return DateTime(2026, 3, 5, 12, 0, 0, DateKind::Utc); });
    auto hours = [](double count) { return ServerTime::Now() + TimeSpan::Hours(count); };
    struct Case {
        // Both in hours from now, negative for the past. IsDue takes them the other way round,
        // next before last.
        double last, next;
        bool isDue;
    };
    // Normally next decides: 5 hours ahead is not due, 0 is. A last time slightly in the future (3
    // hours) is still believed, but one more than a day ahead (25) is taken for a wrong clock and
    // makes the thing due at once.
    for (const Case& test :
         {Case{-10, 5, false}, {-24, 0, true}, {3, 20, false}, {25, 40, true}, {9000, 9024, true}})
        EXPECT_EQ(ServerTime::IsDue(hours(test.next), hours(test.last)), test.isDue) << test.last;
}

TEST(Settings, AreReadAsTheyWereLeft) {
    // The process id in the name keeps runs at the same time from sharing a folder. Nothing is
    // saved before the file is read below, so Load itself has to write the defaults.
    Files::SetFolder(testing::TempDir() + "dirtwing-settings-" + std::to_string(getpid()));
    SettingsData settings;
    settings.Load();
    std::string file = DataManager::SettingsCacheFilePath() + "Settings.qelo";
    std::string text = Files::Read(file).value_or("");
    std::vector<std::size_t> places;
    for (const char* name : {"SettingsSPGhost", "SettingsMusic", "SettingsSfx", "SettingsHD",
                             "SettingsAccelerometer", "SettingsNotification"})
        places.push_back(text.find(name));
    // A missing name gives npos, the greatest possible value. If the places are sorted and the
    // last one was found, all six names are there and in this order.
    EXPECT_TRUE(std::ranges::is_sorted(places) && places.back() != std::string::npos) << text;

    // Music goes from on to off and the ghost from off to on, so a change is seen to survive in
    // both directions.
    settings.ToggleMusic();
    settings.ToggleSPGhost();
    settings.ToggleAccelerometer();
    settings.Save();
    SettingsData next;
    next.Load();
    EXPECT_FALSE(next.GetMusic());
    EXPECT_TRUE(next.GetSPGhost() && next.GetSfx() && next.GetHD() && next.GetNotification());
    EXPECT_FALSE(next.GetAccelerometer()) << "tilting is off after every start";
}
