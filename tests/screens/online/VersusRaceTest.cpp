/*
 * Plays whole races from the garage to the result against a simulated server, tapping the real
 * buttons and waiting for the screens that follow. Each test runs twice, once ranked and once for
 * cups, and the parameter decides which screens, requests and balances are looked at. The order is
 * the same throughout: open the garage, find an opponent, start the race, and only then pause,
 * crash, finish or quit. What a race costs or brings is compared in the game, in the stored
 * preferences and on the server.
 */
#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "bike/GameReplay.h"
#include "bike/TrickNotification.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Graphic.h"
#include "native/W7SdkHandler.h"
#include "objects/PickupManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "support/OnlineGame.h"
#include "ui/UIManager.h"

// Races against another player, through their screens.
class VersusRace : public testing::TestWithParam<bool> {
protected:
    using Screen = GameScreenType;
    bool IsRanked() const { return GetParam(); }
    // Both kinds of race have screens that differ only in their prefix: "Pause" becomes
    // "RankPause" or "MultiplayerPause".
    std::string Name(const char* screen) const {
        return (IsRanked() ? "Rank" : "Multiplayer") + std::string(screen);
    }
    // Waits for the screen instead of expecting it at once. A screen that stays away is reported,
    // but the test goes on, so later failures may only follow from this one.
    void Comes(const char* screen, float seconds = 3) {
        EXPECT_TRUE(_game.Until([&] { return UIManager::CurrentScreen() == Name(screen); }, seconds))
            << screen << " doesn't come, but " << UIManager::CurrentScreen();
    }
    // The wait lets the screen settle, but it also moves the game on by 0.4 seconds, so a picture
    // taken during a ride is part of its timing.
    void Picture(const char* name) {
        _game.Game.Wait(0.4f);
        _game.Game.Picture(name);
    }
    // As the next start does, and an impatient player once more.
    void LogInAgain() {
        // LoggedIn is cleared first, or the wait below would end at once on the old log-in.
        // MPConnect is called twice in a row, so whatever is sent at log-in has a chance to be
        // sent twice.
        W7SdkHandler::Instance().onStart();
        MultiplayerManager::LoggedIn = false;
        for (int i = 0; i < 2; ++i) MultiplayerManager::MPConnect();
        ASSERT_TRUE(_game.Until([] { return MultiplayerManager::LoggedIn; }));
    }

    OnlineGame _game;
};

// Goes through one race screen by screen, then through a second one to show that nothing of the
// first is left in the kept screens and counters.
TEST_P(VersusRace, LeadsFromTheGarageToItsResult) {
    _game.OpenGarage(IsRanked());
    _game.FindOpponent(IsRanked());
    Picture("pre-race");
    // The stake shown before the race is what this opponent brings when beaten, and each kind of
    // race has its own opponent record.
    int win = IsRanked() ? RankManager::currentOpponent->IntegralWin
                         : MultiplayerManager::CurrentOpponent->CupsTrackWin;
    EXPECT_EQ(Scene::Find(Name("PreGame") + "/Start/Scene/Stake/CupText")->Get<Label>()->Text(),
              "+" + ToText(win));
    _game.Game.Tap(Name("PreGame") + "/Start/Play");
    Picture("countdown");
    // The world stands still during the countdown, while the screens go on.
    EXPECT_EQ(Time::Scale, 0);
    Comes("Game", 5);
    _game.Server.Status = 500;  // who races needs no server
    Input::Simulate(Key::Up, true);
    Picture("start");
    _game.Game.Wait(4);
    Picture("ride");
    EXPECT_GT(GameManager::ai->Position().x, GameManager::startPos.x + 10);
    auto head = [](SceneObject& bike) {
        return bike.Find("Player_parts/RiderFlag/Flag/Picture")->Get<SpriteRenderer>()->Sprite;
    };
    EXPECT_EQ(head(*GameManager::ai), head(*GameManager::player)) << "both ride the first bike";
    // Noted before the flips, because their reward is measured as a difference. Two flips are
    // worth 2 seconds in a ranked race and at least 4 coins in a race for cups.
    int coins = PickupManager::CoinsCollected;
    UIManager::GetCurrentScreen()->Get<ITrickNotificationPlayer>()->SetFrontFlips(2);
    Picture("trick");
    EXPECT_EQ(GameManager::FlipCount, 2);
    if (IsRanked()) {
        EXPECT_EQ(GameManager::timer->TrickBonus, 2) << "seconds";
    } else {
        EXPECT_GE(PickupManager::CoinsCollected, coins + 4);
    }
    EXPECT_EQ(Scene::Find("LevelCoinPanel/CoinText")->Get<Label>()->Text(),
              ToText(PickupManager::CoinsCollected));
    _game.Finish(90);
    Comes("PostGame");
    Picture("result");
    _game.Game.Tap(Name("PostGame") + "/Bottom/Corner/Home");
    EXPECT_EQ(UIManager::currentScreenType, Screen::Levels);
    // The server must answer again before the next opponent is looked for.
    _game.Server.Status = 200;

    // The screens are kept for the next race.
    _game.OpenGarage(IsRanked());
    _game.FindOpponent(IsRanked());
    EXPECT_EQ(UIManager::CurrentScreen(), Name("PreGame"));
    // Set before the race starts and only for ranked races, which are ended with the skip button
    // below. It is cleared right after that tap, so that it doesn't reach other tests.
    MultiplayerManager::useDebug = IsRanked();
    _game.StartRace();
    _game.Game.Wait(2);
    Picture("next");
    // About 2.4 seconds have passed since the start, 2 from the wait and 0.4 from the picture. A
    // clock that had kept the first race's time would be far beyond 3.
    EXPECT_LT(GameManager::TimeElapsed(), 3);
    EXPECT_EQ(GameManager::FlipCount, 0);
    if (IsRanked()) {
        _game.Game.Tap("RankGame/SkipButton");  // for developers
        MultiplayerManager::useDebug = false;
    } else {
        _game.Finish(90);
    }
    Comes("PostGame", 8);
}

// Pauses, crashes and restarts don't stop a race against others. Who gives up is asked first.
TEST_P(VersusRace, GoesOnUntilThePlayerGivesUp) {
    MultiplayerManager::SetCupsWoAchie(100);
    _game.OpenGarage(IsRanked());
    _game.FindOpponent(IsRanked());
    _game.Game.Tap(Name("PreGame") + "/Start/Play");
    _game.Game.Wait(1);
    Input::Simulate(Key::Escape, true);  // while it counts down
    _game.Game.Wait(0.1f);
    // The key is let go again, or it would still count as held on the screens that follow.
    Input::Simulate(Key::Escape, false);
    EXPECT_EQ(UIManager::CurrentScreen(), "MultiplayerPreGamePause");
    Picture("pre-race-pause");
    _game.Game.Tap("MultiplayerPreGamePause/Resume");
    Comes("PreGame");
    // Long enough for a countdown that had merely been resumed to end and open the game screen.
    _game.Game.Wait(3);
    EXPECT_EQ(UIManager::CurrentScreen(), Name("PreGame")) << "it counts anew when he is ready";
    EXPECT_FALSE(GameManager::PausedDuringMP) << "it hadn't begun";
    _game.StartRace();
    Input::Simulate(Key::Up, true);
    _game.Game.Wait(2);
    // Kept to compare with the pause button of the pre-race screen after the crash: both screens
    // must show it in the same place.
    vec3 pause = Scene::Find(Name("Game") + "/PauseButton")->Position();
    _game.Game.Tap(Name("Game") + "/PauseButton");
    Picture("pause");
    // The opponent has to gain more than 5 units during the one second in which the pause screen
    // is open.
    float x = GameManager::ai->Position().x;
    _game.Game.Wait(1);
    EXPECT_GT(GameManager::ai->Position().x, x + 5);
    _game.Game.Tap(Name("Pause") + "/Resume");
    Comes("Game");
    EXPECT_TRUE(GameManager::PausedDuringMP);

    // Two crashes are left in two ways: the first by the button, the second by the rider's body
    // falling far below the track.
    GameManager::BikeJustDied();
    Comes("Crash");
    Picture("crash");
    _game.Game.Tap(Name("Crash") + "/StartButton");
    Comes("PreGame");
    ASSERT_TRUE(_game.Until([] { return GameManager::AllReady; }, 3));
    Picture("again");
    EXPECT_EQ(Scene::Find(Name("PreGame") + "/PauseButton")->Position(), pause) << "it stays in its corner";
    _game.Game.Tap(Name("PreGame") + "/Ride/Background");
    Comes("Game");
    Picture("on");
    GameManager::BikeJustDied();
    Comes("Crash");
    // Puts the body 500 units below the start instead of waiting for it to fall. No button is
    // tapped this time, so the fall alone must bring the pre-race screen back.
    GameManager::ragdoll->SetPosition(GameManager::startPos - vec3(0, 500, 0));
    Comes("PreGame");
    ASSERT_TRUE(_game.Until([] { return GameManager::AllReady; }, 3)) << "he fell off the track";
    _game.Game.Tap(Name("PreGame") + "/Ride/Background");
    Comes("Game");

    _game.Game.Tap(Name("Game") + "/PauseButton");
    _game.Game.Wait(0.3f);
    _game.Game.Tap(Name("Pause") + "/Home");
    Picture("sure");
    _game.Game.Tap("PopupAreYouSure" + std::string(IsRanked() ? "Rank" : "") + "/Panel/Quit");
    ASSERT_TRUE(_game.Until([] { return UIManager::currentScreenType == Screen::Levels; }, 3));
    EXPECT_FALSE(GameManager::initialized);
    // The request is sent in the background, so it is waited for. Exactly one may arrive, since a
    // second would charge the loss twice.
    EXPECT_TRUE(_game.Until(
        [&] { return _game.Server.Requests(IsRanked() ? "cups_update_ranked" : "cups_update").size() == 1; },
        5));
}

// Closing the window costs what the menu costs, and once. Who only looks elsewhere loses nothing.
TEST_P(VersusRace, IsLostByClosingTheGame) {
    auto player = _game.OnServer();
    // Server and game must begin with the same 100, in points as well as in cups, so that each
    // difference found later comes from this race.
    player.Cups = player.Points = RankManager::Integral = 100;
    _game.Server.Change(Device::UniqueId(), player);
    MultiplayerManager::SetCupsWoAchie(100);
    auto owned = [&] { return IsRanked() ? _game.OnServer().Points : _game.OnServer().Cups; };
    auto told = [&] {
        return _game.Server.Requests(IsRanked() ? "cups_update_ranked" : "cups_update").size();
    };
    _game.OpenGarage(IsRanked());
    _game.FindOpponent(IsRanked());
    _game.StartRace();
    _game.Game.Wait(1);
    // Losing the focus and getting it back must not be taken for quitting.
    Engine::SetFocus(false);
    Engine::SetFocus(true);
    _game.Game.Wait(1);
    EXPECT_EQ(MultiplayerManager::Cups(), 100);

    Engine::Quit();
    // Reads the preferences anew, so the checks see what quitting really stored and not what was
    // still in memory.
    Preferences::Reload();
    int loss = IsRanked() ? RankManager::currentOpponent->IntegralLose
                          : MultiplayerManager::CurrentOpponent->CupsTrackLose;
    // Cups are paid at once on quitting: with a loss of 10, 90 are stored. A ranked race leaves
    // the cups at 100 and is noted in raceCount, which is 1 then and 0 in a race for cups.
    EXPECT_EQ(Preferences::GetInt("Cups"), IsRanked() ? 100 : 100 - loss);
    EXPECT_EQ(RankManager::raceCount, IsRanked());
    // Nothing has been sent yet; the server learns of the loss at the next log-in.
    EXPECT_EQ(told(), 0u);

    LogInAgain();
    EXPECT_EQ(owned(), 100 - loss);
    EXPECT_EQ(IsRanked() ? RankManager::Integral : MultiplayerManager::Cups(), 100 - loss);
    // The second log-in must find nothing left to report. With two connects in each, four attempts
    // make one request.
    LogInAgain();
    EXPECT_EQ(told(), 1u);
}

TEST_P(VersusRace, IsWonByWhoClosesTheGameBehindTheLine) {
    _game.OpenGarage(IsRanked());
    _game.FindOpponent(IsRanked());
    _game.StartRace();
    _game.Game.Wait(1);
    // Puts the opponent's time 2 seconds after the present moment, so the player who finishes now
    // has won. This must come before PlayerJustFinished.
    MultiplayerManager::EnemyReplayData->AdjustedTime = GameManager::TimeElapsed() + 2;
    GameManager::PlayerJustFinished();
    Engine::Quit();
    LogInAgain();
    // Quitting comes before the result screen, yet the win must reach the server with the next
    // log-in.
    EXPECT_GT(IsRanked() ? _game.OnServer().Points : _game.OnServer().Cups, 0);
}

// Who rolls over the line in a pause, or takes for ever, gets his result all the same.
TEST_P(VersusRace, EndsBehindAPause) {
    // Both endings happen while the question about giving up is open, and it must make way for the
    // result without an answer.
    for (bool hasFinished : {true, false}) {
        SCOPED_TRACE(hasFinished);
        _game.OpenGarage(IsRanked());
        _game.FindOpponent(IsRanked());
        _game.StartRace();
        _game.Game.Wait(1);
        _game.Game.Tap(Name("Game") + "/PauseButton");
        _game.Game.Wait(0.3f);
        _game.Game.Tap(Name("Pause") + "/Home");
        _game.Game.Wait(0.1f);
        EXPECT_TRUE(UIManager::CurrentScreen().starts_with("PopupAreYouSure"));
        if (hasFinished) {
            GameManager::PlayerJustFinished();
        } else {
            // Moves the start 180 seconds into the past, which makes the race three minutes older
            // without waiting for them.
            GameManager::timer->SetStartTime(GameManager::timer->StartTime() - 180);
        }
        Comes("PostGame", 4);
        _game.Game.Wait(1);
        _game.Game.Tap(Name("PostGame") + "/Bottom/Corner/Home");
        EXPECT_EQ(UIManager::currentScreenType, Screen::Levels);
    }
}

// Whatever is wrong with the server, the player is told, and can try again.
TEST_P(VersusRace, CanBeTriedAgainWhenNobodyIsFound) {
    _game.OpenGarage(IsRanked());
    // The first reply can't be parsed at all, the second is valid but lists nobody. Both must end
    // in the same message and leave the garage usable.
    for (const char* reply : {"<html>", R"({"friends":[]})"}) {
        _game.Server.Say(reply, IsRanked() ? "get_league_game_ranked" : "get_league_game");
        _game.Server.Milliseconds = 100;
        _game.Game.Tap("Garage/BikeCustomizePanel/Info/BuyRaceButton/Race/Play");
        Picture("search");
        EXPECT_TRUE(_game.Until([] { return UIManager::IsScreenActive(Screen::PopupGenericError); }));
        Picture("nobody");
        _game.Game.Tap("PopupGenericError/ErrorPanel/CloseButton");
        EXPECT_FALSE(UIManager::IsScreenActive(Screen::PopupGenericError));
        EXPECT_EQ(UIManager::CurrentScreen(), "Garage");
    }
    _game.Server.Say("", IsRanked() ? "get_league_game_ranked" : "get_league_game");

    // Nor does he have to wait for a server that hangs.
    const std::string buttons = "Garage/BikeCustomizePanel/Info/BuyRaceButton/";
    _game.Server.Milliseconds = 300;
    _game.Game.Tap(buttons + "Race/Play");
    _game.Game.Tap(buttons + "Wait/Wait/Cancel");
    // Only later requests are answered at once; the cancelled one was sent while the delay was
    // 300.
    _game.Server.Milliseconds = 0;
    EXPECT_TRUE(Scene::Find("Garage/Back"));
    EXPECT_FALSE(GameManager::LockButtons);
    // The result of this wait isn't checked, because running out of time is the good case: for 10
    // seconds no screen may replace the garage.
    _game.Until([] { return UIManager::CurrentScreen() != "Garage"; }, 10);
    EXPECT_EQ(UIManager::CurrentScreen(), "Garage") << "the late answer begins no race";

    // A cancelled search must not stand in the way of a new one.
    _game.FindOpponent(IsRanked());
}

// The parameter becomes part of the test's name, so a failure tells at once which kind of race it
// was.
INSTANTIATE_TEST_SUITE_P(, VersusRace, testing::Bool(),
                         [](const auto& test) { return test.param ? "Ranked" : "ForCups"; });
