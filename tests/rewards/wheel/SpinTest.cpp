/*
 * Plays the prize wheel the way a player meets it, by taps, swipes, the back key and passing time,
 * and compares what the screens show with what the data holds afterwards. Most spins take one
 * path: Open brings up the window, a tap on Spin starts the turn, IsClaiming tells when the prize
 * is out, and a tap on Collect books it. The state lies in DataManager, GameSettings and the one
 * SpinManager, so tickets, chances and seeds are set before the window opens. Some tests do
 * without the window and drive SpinManager, the menu button or the animations directly.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "race/BoostManager.h"
#include "rewards/DailyMissionData.h"
#include "rewards/RollOverDay.h"
#include "rewards/wheel/SpinManager.h"
#include "rewards/wheel/WheelAnimation.h"
#include "rewards/wheel/WheelOfFortuneBehaviour.h"
#include "rewards/wheel/WheelPartRewardWindow.h"
#include "rewards/wheel/WheelVisualView.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

namespace {

using Reward = WoFRewardTypes::Reward;

// The least window that a WheelVisualView can report to. It owns a dispatcher and draws nothing,
// so TurnsForItsWindow hears exactly what the wheel sends.
class TestWindow : public Component, public qvt::core::ui::IUIWindow {
public:
    qvt::core::ui::UIEventDispatcher<qvt::core::ui::UIEventArgs>& EventDispatcher() override {
        return _events;
    }

private:
    qvt::core::ui::UIEventDispatcher<qvt::core::ui::UIEventArgs> _events;
};

class Wheel : public testing::Test {
protected:
    // Home blocks touches while it opens, so the wait comes before any tap, and a player without a
    // race would find no footer there.
    void SetUp() override {
        _game.Start();
        _game.Wait(2.2f);
        DataManager::RaceCount = 1;
        // While these flags are set, the draw gives index 3 whatever the seed, and neither the
        // seed nor the chances from Draw would count.
        _spins._firstDailySpin = _spins._firstPremiumSpin = false;
    }
    // The wait lets the window come in before a test taps on it. Tickets have to be set before,
    // because the window shows the wheel that can be spun.
    void Open() {
        UIManager::ToggleScreen(GameScreenType::PopupNewSpinWheel, true);
        _game.Wait(0.6f);
    }
    // Leaves one prize that can win: all chances go to 0, then the first entry is overwritten with
    // chance 1 and Id 0. The regular and the premium list are separate, so a test may fix both. It
    // writes to the shared settings and needs a list that isn't empty.
    static void Draw(Reward type, int amount, bool premium) {
        auto& rewards = GameSettings::Instance().DailySpinRewards;
        auto& prizes = premium ? rewards.Premium : rewards.Regular;
        for (DailySpinReward& prize : prizes) prize.Chance = 0;
        prizes[0] = {type, amount, 1, 0};
    }
    // Static, so that it can be handed to Until as a plain function and asked again until the
    // prize is out.
    static bool IsClaiming() { return static_cast<bool>(Scene::Find("PopupNewSpinWheel/Claim")); }
    // A picture of the parts the player holds, keyed by upgrade type and bike. Parts with a count
    // of 0 are left out, so two pictures compare with == alone. A test adds a prize with += on the
    // key, which starts at 0 if the player had none of it.
    static std::map<std::pair<int, int>, int> Parts() {
        std::map<std::pair<int, int>, int> parts;
        for (int type = 0; type < BikeUpgradeTypeCount; ++type)
            for (const auto& record : *BikePartManager::data().GetAllPartRecordsOfUpgradeType(type))
                if (record->Count > 0) parts[{type, record->Part.BikeId}] = record->Count;
        return parts;
    }

    // Named after the running test, so two tests don't share a journey's name. Members are built
    // in the order they stand in, so the journey exists before the SpinManager is asked for.
    Journey _game{std::string("wheel-") + testing::UnitTest::GetInstance()->current_test_info()->name()};
    SpinManager& _spins = SpinManager::Instance();
};

}  // namespace

// The window is named only by text in a pattern, never added by type. The explicit instantiation
// creates the members of Registered for it, without any other use in the code.
template struct Registered<TestWindow>;

// Whatever the frame rate, and when the game stood still for a second on the way.
TEST_F(Wheel, RestsOnTheDrawnPrize) {
    auto& prizes = GameSettings::Instance().DailySpinRewards.Regular;
    for (int index = 0; index < 8; ++index) {
        // Exactly one sector has a chance in each round, so the eight rounds visit the eight
        // sectors in turn.
        for (std::size_t i = 0; i < prizes.size(); ++i) prizes[i].Chance = static_cast<int>(i) == index;
        DataManager::DailySpinSeed = 0;
        // A roll of 0 goes to the first entry even if it has no chance, so some seeds miss the
        // wanted sector. Seeds are tried from 0 upwards until the draw hits it. The toggle is set
        // before each draw, since the index depends on which wheel is chosen.
        for (int seed = 1; _spins.RegularToggleIsOn = true, _spins.GetRewardIndex() != index; ++seed)
            DataManager::DailySpinSeed = seed;
        // Each round uses up the daily spin, which is checked below, so the next one needs a new
        // one.
        _spins.FreeTickesDaily = 1;
        Open();
        if (index == 0) _game.Picture("regular");
        _game.Tap("PopupNewSpinWheel/Panel/Spin");
        // Even sectors run at 144 frames a second and odd ones at 24, so a stop that depends on
        // the frame rate shows up as an angle that is off.
        float step = index % 2 == 0 ? 1 / 144.0f : 1 / 24.0f;
        // The limit ends the loop if the wheel never stops: 2000 frames are about 14 seconds at
        // the fast rate and 83 at the slow one. The long frame comes at another moment each round,
        // for sector 0 in the very first frame, for sector 6 at frame 120, which is 0.83 seconds
        // in.
        for (int frame = 0; frame < 2000 && !IsClaiming(); ++frame)
            Engine::Frame(frame == 20 * index ? 1.0f : step, false);
        ASSERT_TRUE(IsClaiming()) << "the wheel doesn't stop";
        float angle = Scene::Find("PopupNewSpinWheel/Wheels/Content/Regular/Wheel/Face")->LocalEuler().z;
        // Angles a full turn apart are the same place. The remainder lies between -180 and 180, so
        // 359.95 against 0 counts as 0.05 off and not as nearly a whole turn.
        float off = std::remainder(angle - WheelOfFortuneBehaviour::GetPrizeAngle(index), 360.0f);
        EXPECT_NEAR(off, 0, 0.1f) << "sector " << index;
        _game.Wait(1);
        if (index == 0) _game.Picture("claim");
        // Read after the wheel has stopped and before Collect, so the difference is what the tap
        // pays. A prize of another type has to leave the coins as they are.
        int coins = DataManager::Coins();
        _game.Tap("PopupNewSpinWheel/Claim/Panel/Buttons/Collect");
        const DailySpinReward& prize = prizes[static_cast<std::size_t>(index)];
        EXPECT_EQ(DataManager::Coins(), coins + (prize.Type == Reward::COIN ? prize.Amount : 0));
        EXPECT_FALSE(IsClaiming());
        EXPECT_EQ(_spins.FreeTickesDaily, 0);
        _game.Tap("PopupNewSpinWheel/Panel/Close");
        EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupNewSpinWheel)) << "it lets one go";
    }
}

// The way to do without it comes later, in a place where nothing was pressed before.
TEST_F(Wheel, GivesTwiceAsMuchForAVideo) {
    // Set before the failure is reported, so that a load which the game asks for on hearing the
    // bad news already gets a video.
    _game.Ads.Loads = AdsDouble::Answer::Comes;
    _game.Ads.Say(AdKind::Rewarded, {AdNews::FailedToLoad});
    // A single part, so that the doubled amount has to read "+2".
    Draw(Reward::Part, 1, false);
    Open();
    _game.Tap("PopupNewSpinWheel/Panel/Spin");
    ASSERT_TRUE(_game.Until(IsClaiming, 10));
    _game.Wait(1);
    _game.Picture("part");
    EXPECT_FALSE(Scene::Find("PopupNewSpinWheel/Claim/Panel/Buttons/Collect"));
    // Collect has to be missing one second after the prize came out, and to be there 3.2 seconds
    // after it.
    _game.Wait(2.2f);
    _game.Picture("part-or-without");
    EXPECT_TRUE(Scene::Find("PopupNewSpinWheel/Claim/Panel/Buttons/Collect"));
    _game.Tap("PopupNewSpinWheel/Claim/Panel/Buttons/Ad/Watch");
    _game.Wait(0.5f);
    _game.Picture("part-doubled");
    EXPECT_EQ(Scene::Find("PopupNewSpinWheel/Claim/Panel/PartAmount")->Get<Label>()->Text(), "+2");
    EXPECT_FALSE(Scene::Find("PopupNewSpinWheel/Claim/Panel/Buttons/Ad")) << "once";
    // Worked out before the tap on Collect: what the player holds now, and two more of the part
    // that was won.
    auto expected = Parts();
    const BikePart& part = _spins.GetRewardPart()->Part;
    expected[{static_cast<int>(part.UpgradeType), part.BikeId}] += 2;
    _game.Tap("PopupNewSpinWheel/Claim/Panel/Buttons/Collect");
    EXPECT_EQ(Parts(), expected);
    // Back to 1, or the next prize would be doubled without a video.
    EXPECT_EQ(DataManager::DailySpinMultiplier, 1);
}

// Without leaving the screen, and by touch alone.
TEST_F(Wheel, SpinsOnceMore) {
    // With the daily spin that a new game has, this makes two turns of the regular wheel and one
    // of the golden wheel, in the order of the list below.
    DataManager::FreeTicketsOwned = DataManager::TicketsOwned = 1;
    Open();
    for (const char* spin : {"Panel/Spin", "Panel/Spin", "Panel/Golden/Spin"}) {
        _game.Tap(std::string("PopupNewSpinWheel/") + spin);
        ASSERT_TRUE(_game.Until(IsClaiming, 10)) << spin;
        _game.Wait(1);
        _game.Tap("PopupNewSpinWheel/Claim/Panel/Buttons/Collect");
        _game.Wait(0.5f);
        // After the second spin the regular wheel has nothing left, and the golden one has to be
        // brought to the front before its button can be tapped.
        if (!_spins.CanSpinRegular()) _game.Tap("PopupNewSpinWheel/Panel/Wheels/Second");
        _game.Wait(1);
    }
    EXPECT_EQ(DataManager::FreeTicketsOwned + DataManager::TicketsOwned + _spins.FreeTickesDaily, 0);
    _game.Picture("nothing-left");
    // Without a ticket the same button leads to the offer of more tickets and starts no turn.
    _game.Tap("PopupNewSpinWheel/Panel/Golden/Spin");
    _game.Wait(0.7f);
    _game.Picture("more-tickets");
    ASSERT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupOutOfItems));
    UIManager::ToggleScreen(GameScreenType::PopupOutOfItems, false);
    _game.Wait(0.5f);
    _game.Tap("PopupNewSpinWheel/Panel/Close");
    EXPECT_FALSE(Scene::Find("PopupNewSpinWheel"));
}

// The game ends while the golden wheel turns, and somebody has damaged a table.
TEST_F(Wheel, TurnsOnceMoreForASpinThatTheEndHasCutOff) {
    DataManager::TicketsOwned = 1;
    Open();
    _game.Tap("PopupNewSpinWheel/Panel/Wheels/Second");
    _game.Wait(1);
    _game.Tap("PopupNewSpinWheel/Panel/Golden/Spin");
    // Long enough for the turn to begin and too short for it to end, so the prize is drawn but not
    // claimed.
    _game.Wait(0.5f);
    auto table = std::make_unique<DataAsset>();
    // The header names three columns and the row fills two, so the one for the premium reward is
    // missing.
    table->Bytes = "ID;RegularRewardId;PremiumRewardId\n1;3\n";
    Resources::Add("daily_spin_sequence", std::move(table));
    // Stands for the next start of the game. It is built after the table was replaced and before
    // the prize was claimed, and still has to offer the golden spin.
    SpinManager next;
    EXPECT_TRUE(next.CanSpinPremium());

    // Closing and opening again without a claim has to leave the golden spin waiting, even if the
    // player then looks at the daily wheel.
    UIManager::ToggleScreen(GameScreenType::PopupNewSpinWheel, false);
    Open();
    _game.Picture("cut-off");
    _game.Tap("PopupNewSpinWheel/Panel/Wheels/First");
    _game.Wait(1);
    _game.Picture("cut-off-daily");
    _game.Tap("PopupNewSpinWheel/Panel/Spin");  // leads back to the golden wheel
    _game.Wait(1);
    _game.Tap("PopupNewSpinWheel/Panel/Golden/Spin");
    ASSERT_TRUE(_game.Until(IsClaiming, 10));
    _game.Wait(1);
    _game.Tap("PopupNewSpinWheel/Claim/Panel/Buttons/Collect");
    // One ticket for both turns: claiming spends it, not starting, so the spin that was cut off
    // has cost nothing. The daily spin is still there, too.
    EXPECT_EQ(DataManager::TicketsOwned, 0);
    EXPECT_TRUE(_spins.CanSpinRegular());
}

// A quick swipe leaves the row of wheels moving when Spin is tapped. The turn has to begin all the
// same, with the regular wheel back in the middle.
TEST_F(Wheel, TurnsInViewAlsoIfTheRowStillGlided) {
    Open();
    EXPECT_EQ(Scene::Find("PopupNewSpinWheel/Wheels/Content/Premium/Wheel")->LocalScale().x, 0)
        << "it would cross the window that opens";
    // The finger goes 250 units to the left in four steps of 0.02 seconds. It is lifted at the
    // last point, so the release adds no way of its own, and the tap follows 0.02 seconds later
    // while the row glides.
    for (float x : {400.0f, 320.0f, 230.0f, 150.0f}) {
        Input::SimulateTouch(1, {x, 380}, true);
        _game.Wait(0.02f);
    }
    Input::SimulateTouch(1, {150, 380}, false);
    _game.Wait(0.02f);
    _game.Tap("PopupNewSpinWheel/Panel/Spin");
    _game.Wait(1);
    // The mask is there while a wheel turns, so finding it shows that the tap has counted.
    ASSERT_TRUE(Scene::Find("PopupNewSpinWheel/Mask")) << "it turns";
    auto middle = [](const char* object) { return Scene::Find(object)->Position().x; };
    // Both positions are taken in the same space, and the wheel is in view if its middle lies on
    // that of the row.
    EXPECT_NEAR(middle("PopupNewSpinWheel/Wheels/Content/Regular"), middle("PopupNewSpinWheel/Wheels"), 0.1f);
}

// More takes a moment until its offer comes. A second tap in that time must not undo the first,
// and a spin started in that time has to call the offer off.
TEST_F(Wheel, OffersTicketsAlsoToTheImpatient) {
    Open();
    _game.Tap("PopupNewSpinWheel/Panel/More");
    _game.Wait(0.1f);
    _game.Tap("PopupNewSpinWheel/Panel/More");
    _game.Wait(1);
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupOutOfItems));
    // Both are closed, the upper one first, so the second half starts from home again.
    for (auto open : {GameScreenType::PopupOutOfItems, GameScreenType::PopupNewSpinWheel})
        UIManager::ToggleScreen(open, false);

    Open();
    _game.Tap("PopupNewSpinWheel/Panel/More");
    // Shorter than the offer needs, so Spin is tapped while it is still on its way. The full
    // second after that would be enough for it to appear, as the first half shows.
    _game.Wait(0.3f);
    _game.Tap("PopupNewSpinWheel/Panel/Golden/Spin");
    _game.Wait(1);
    EXPECT_TRUE(Scene::Find("PopupNewSpinWheel/Mask"));
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupOutOfItems)) << "he has found what he has";
}

// The older screen shows one wheel at a time.
TEST_F(Wheel, TurnsOnItsOlderScreenToo) {
    // The pattern is stored under the screen's path before the screen is opened, so the screen is
    // built from it. The fields of the behaviour name their objects by path below the root, so a
    // child that is renamed has to be renamed there as well. The buttons stand in two columns 90
    // apart, so that a tap meets one of them.
    const char* path = "prefabs/ui/Screens/PopupSpinningWheel";
    Resources::Add(path, Template::Read(path, R"({
        "name": "PopupSpinningWheel",
        "components": {
            "RectTransform": { "Place": "fill" },
            "PopupSpinningWheelBehaviour": {
                "_spinButton": "Spin", "_backButton": "Back", "_claimButton": "Claim/Collect",
                "_moreTicketsButton": "More", "_getPremiumButton": "Premium", "_dropTableButton": "Chances",
                "_claimPanel": "Claim", "_getPremiumContainer": "Premium",
                "_regularWheel": "Regular", "_premiumWheel": "Golden" } },
        "children": [
            { "use": "ui/wheel/Regular", "name": "Regular" },
            { "use": "ui/wheel/Premium", "name": "Golden", "components": { "Toggle": { "IsOn": true } } },
            { "use": "ui/Button", "name": "Back", "components": { "RectTransform": { "Position": [-300, 0] } } },
            { "use": "ui/Button", "name": "More", "components": { "RectTransform": { "Position": [-300, 90] } } },
            { "use": "ui/Button", "name": "Chances",
              "components": { "RectTransform": { "Position": [-300, 180] } } },
            { "use": "ui/Button", "name": "Premium",
              "components": { "RectTransform": { "Position": [300, 90] } } },
            { "use": "ui/Button", "name": "Spin", "components": { "RectTransform": { "Position": [300, 0] } } },
            { "name": "Claim", "components": { "RectTransform": { "Place": "fill" } },
              "children": [{ "use": "ui/Button", "name": "Collect" }] } ] })"));
    // Different prizes on the two wheels, so the type of the reward tells later which wheel was
    // drawn from.
    Draw(Reward::Nitro, 1, false);
    Draw(Reward::Shield, 1, true);
    DataManager::FreeTicketsOwned = DataManager::TicketsOwned = 1;
    UIManager::ToggleScreen(GameScreenType::PopupSpinningWheel, true);
    _game.Wait(0.5f);
    // The daily spin, then the free ticket, then the golden one. The regular wheel has to be in
    // view for the first two and gone for the third, which is started by the button Premium.
    for (bool isRegular : {true, true, false}) {
        EXPECT_EQ(static_cast<bool>(Scene::Find("PopupSpinningWheel/Regular")), isRegular);
        _game.Tap(std::string("PopupSpinningWheel/") + (isRegular ? "Spin" : "Premium"));
        _game.Wait(0.1f);
        EXPECT_FALSE(Scene::Find("PopupSpinningWheel/Back")) << "he stays while it turns";
        ASSERT_TRUE(_game.Until([] { return bool(Scene::Find("PopupSpinningWheel/Claim")); }, 10));
        EXPECT_EQ(_spins.GetCurrentReward()->Type, isRegular ? Reward::Nitro : Reward::Shield);
        // Claimed by the test itself, which spends the spin and lets the next round find the next
        // one. The prize is read before, while it is still the current one.
        _spins.ClaimReward(1);
        _game.Tap("PopupSpinningWheel/Claim/Collect");
        _game.Wait(0.1f);
    }
    // Three claims have used up three spins, so the button to spin has to be gone while the way
    // back stays open.
    EXPECT_FALSE(_spins.CanSpinAnything());
    EXPECT_FALSE(Scene::Find("PopupSpinningWheel/Spin"));
    _game.Tap("PopupSpinningWheel/Back");
    EXPECT_FALSE(Scene::Find("PopupSpinningWheel"));
}

// Also if he looked at them before he watched the video that doubles them.
TEST_F(Wheel, GivesThePartsThatItShows) {
    // The first round takes four parts, the second eight. Tickets are set anew in each, because
    // the claim spends them.
    for (int multiplier : {1, 2}) {
        Draw(Reward::Part, 4, true);
        DataManager::TicketsOwned = 1;
        // Without a regular spin the window opens with the golden wheel in front, so its button
        // can be tapped without changing wheels first.
        _spins.FreeTickesDaily = DataManager::FreeTicketsOwned = 0;
        Open();
        if (multiplier == 1) _game.Picture("golden");
        EXPECT_TRUE(Scene::Find("PopupNewSpinWheel/Panel/Next"));
        _game.Tap("PopupNewSpinWheel/Panel/Golden/Spin");
        ASSERT_TRUE(_game.Until(IsClaiming, 10));
        _game.Wait(1);
        if (multiplier == 1) _game.Picture("golden-claim");
        EXPECT_FALSE(Scene::Find("PopupNewSpinWheel/Panel/Next")) << "it would count down from 0";
        // Taken before the chest is opened for the first time, since opening and closing it must
        // leave the parts unchanged.
        auto before = Parts();
        _game.Tap("PopupNewSpinWheel/Claim/Prize/PartChest");
        _game.Wait(0.5f);
        ASSERT_TRUE(Scene::Find("WheelPartReward/Panel/Ok"));
        _game.Tap("WheelPartReward/Panel/Ok");
        EXPECT_FALSE(Scene::Find("WheelPartReward/Panel/Ok"));
        EXPECT_EQ(Parts(), before) << "looking gives nothing";
        // Set here directly in place of a video, after the list was already looked at once. The
        // second look has to show the new amounts, not those from the first.
        DataManager::DailySpinMultiplier = multiplier;
        _game.Tap("PopupNewSpinWheel/Claim/Prize/PartChest");
        _game.Wait(0.5f);
        _game.Picture("parts-" + std::to_string(multiplier));
        int shown = 0;
        auto expected = before;
        // Uses the same keys as Parts and adds up amounts. It is asked before Collect, while the
        // prize is still waiting, and the total has to be 4 or 8.
        for (const auto& part : _spins.GetRewardParts(multiplier)) {
            expected[{static_cast<int>(part.Record->Part.UpgradeType), part.Record->Part.BikeId}] +=
                part.Amount;
            shown += part.Amount;
        }
        EXPECT_EQ(shown, 4 * multiplier);
        int listed = 0;
        // Adds up what the rows on the screen say, so a list that shows other amounts than the
        // SpinManager gives is noticed.
        for (const auto& part :
             Scene::Find("WheelPartReward/Panel/List")->Get<WheelPartRewardScroll>()->States())
            listed += part.Amount;
        EXPECT_EQ(listed, shown);
        _game.Tap("WheelPartReward/Panel/Ok");
        _game.Tap("PopupNewSpinWheel/Claim/Panel/Buttons/Collect");
        EXPECT_EQ(Parts(), expected);
        EXPECT_EQ(DataManager::TicketsOwned, 0);
        EXPECT_EQ(DataManager::DailySpinMultiplier, 1);
        UIManager::ToggleScreen(GameScreenType::PopupNewSpinWheel, false);
    }
}

TEST_F(Wheel, OpensFromHomeWithEnoughStars) {
    // Home is left and entered again after the stars are set, as for a player who comes back with
    // them.
    auto comeHome = [&](int stars) {
        DataManager::SetStars(stars);
        UIManager::SwitchScreen(GameScreenType::Settings);
        _game.Wait(0.1f);
        UIManager::SwitchScreen(GameScreenType::Levels);
        _game.Wait(1);
    };
    // Tries the shop's way to the wheel and tells whether it led there. The shop has to give way
    // exactly when the wheel opens. Both are closed at the end, whichever is open, so home is free
    // for the next step.
    auto goThroughTheShop = [&] {
        UIManager::ToggleScreen(GameScreenType::PopupShop, true);
        _game.Wait(0.5f);
        _game.Tap("PopupShop/Free/Ways/Wheel/Button");
        _game.Wait(0.5f);
        bool isThere = UIManager::IsScreenActive(GameScreenType::PopupNewSpinWheel);
        EXPECT_EQ(UIManager::IsScreenActive(GameScreenType::PopupShop), !isThere);
        if (!isThere) _game.Picture("shop-locked");
        for (auto open : {GameScreenType::PopupShop, GameScreenType::PopupNewSpinWheel})
            UIManager::ToggleScreen(open, false);
        return isThere;
    };
    // The wheel opens at four stars, so three and four are the two sides of the border.
    comeHome(3);
    EXPECT_FALSE(goThroughTheShop());
    _game.Tap("Levels/Footer/Spin");
    _game.Wait(0.3f);
    _game.Picture("home-locked");
    EXPECT_EQ(Scene::Find("Levels/Footer/Spin/Bubble")->LocalScale().x, 1) << "it tells when it opens";
    EXPECT_FALSE(Scene::Find("Levels/Footer/Spin/Badge"));
    comeHome(4);
    EXPECT_TRUE(goThroughTheShop());
    _game.Picture("home-open");
    EXPECT_TRUE(Scene::Find("Levels/Footer/Spin/Badge"));
    _game.Tap("Levels/Footer/Spin");
    EXPECT_TRUE(Scene::Find("PopupNewSpinWheel"));
    UIManager::ToggleScreen(GameScreenType::PopupNewSpinWheel, false);
    // With the daily spin used and the next one five hours off, the button stays open but has to
    // say that nothing can be spun now.
    _spins.FreeTickesDaily = 0;
    _spins.NextSpinTime = ServerTime::Now() + TimeSpan::Hours(5);
    _game.Wait(0.5f);
    _game.Picture("home-waits");
    EXPECT_TRUE(Scene::Find("Levels/Footer/Spin/Open/NotAvailable"));
}

TEST_F(Wheel, IsLeftByTheBackKey) {
    // Presses and releases the key with time after each, so that every call counts as a new press.
    auto back = [&] {
        Input::Simulate(Key::Escape, true);
        _game.Wait(0.1f);
        Input::Simulate(Key::Escape, false);
        _game.Wait(0.1f);
    };
    Open();
    _game.Tap("PopupNewSpinWheel/Panel/Chances");
    _game.Wait(0.5f);
    _game.Picture("chances");
    back();
    EXPECT_FALSE(Scene::Find("PopupNewSpinWheel/Chances"));
    ASSERT_TRUE(Scene::Find("PopupNewSpinWheel"));
    _game.Tap("PopupNewSpinWheel/Panel/Spin");
    _game.Wait(1);
    _game.Picture("turning");
    // While the wheel turns the key has to do nothing. That the prize still comes out afterwards
    // shows that the window was not closed.
    back();
    ASSERT_TRUE(_game.Until(IsClaiming, 10)) << "not while it turns";
    back();
    EXPECT_FALSE(IsClaiming()) << "what was won is taken along";
    ASSERT_TRUE(Scene::Find("PopupNewSpinWheel"));
    back();
    EXPECT_FALSE(Scene::Find("PopupNewSpinWheel"));
}

// Follows the bookkeeping without a window. The toggle chooses the wheel, and ClaimReward pays its
// prize and takes one spin, the daily one before a free ticket.
TEST_F(Wheel, SpendsTheRightSpin) {
    Draw(Reward::Nitro, 1, false);
    Draw(Reward::COIN, 100, true);
    DataManager::FreeTicketsOwned = DataManager::TicketsOwned = 1;
    _spins.RegularToggleIsOn = true;
    // Sets the time of the next day first, because the claim copies it into NextSpinTime. It is
    // kept in a variable, since the field itself is overwritten further down.
    DailyMissionData::Instance().RefreshNextTime();
    _spins.ClaimReward(1);
    EXPECT_EQ(_spins.FreeTickesDaily, 0) << "the free one goes first";
    EXPECT_EQ(DataManager::FreeTicketsOwned, 1);
    DateTime next = DailyMissionData::Instance()._nextRefreshTime;
    EXPECT_EQ(_spins.NextSpinTime.Value(), next);

    // Reserves the golden spin but doesn't take the ticket yet, so the count stays at 1 until the
    // claim. As long as it is pending, the regular wheel is blocked although a free ticket is
    // left.
    ASSERT_TRUE(_spins.PurchasePremium());
    EXPECT_FALSE(_spins.CanSpinRegular()) << "the golden spin comes first";
    EXPECT_EQ(DataManager::TicketsOwned, 1);
    _spins.RegularToggleIsOn = false;
    int coins = DataManager::Coins();
    _spins.ClaimReward(1);
    EXPECT_EQ(DataManager::Coins(), coins + 100);
    EXPECT_EQ(DataManager::TicketsOwned, 0);
    EXPECT_FALSE(_spins.PurchasePremium());

    _spins.RegularToggleIsOn = true;
    // The 2 doubles the prize, not the price: the free tickets go from 1 to 0. The time of the
    // next daily spin stays as it was.
    _spins.ClaimReward(2);
    EXPECT_EQ(DataManager::FreeTicketsOwned, 0);
    EXPECT_EQ(_spins.NextSpinTime.Value(), next);
    EXPECT_FALSE(_spins.CanSpinAnything());

    // The day is over from now on, so what holds RollOverDay back is the waiting prize alone.
    DailyMissionData::Instance()._nextRefreshTime = ServerTime::Now();
    _spins.SetPrizeWaiting(true);
    EXPECT_FALSE(RollOverDay()) << "not while the wheel turns";
    _spins.SetPrizeWaiting(false);
    EXPECT_TRUE(RollOverDay());
    EXPECT_TRUE(_spins.CanSpinRegular()) << "a new day, a new spin";
}

TEST_F(Wheel, CallsFromAMenu) {
    SceneObject& button = Template::Read("menu", R"({
        "name": "Menu", "components": { "RectTransform": {}, "Image": {}, "Button": {}, "WheelButtonBehaviour": {} },
        "children": [
            { "name": "WinText", "components": { "RectTransform": {}, "Label": {} } },
            { "name": "WaitText", "components": { "RectTransform": {}, "Label": {} } } ] })")
                              ->Create(Scene::Find("Levels").Get());
    // Gives an empty text for a hidden label, so one comparison covers both whether it is shown
    // and what it says.
    auto shown = [&](const char* text) {
        Ref<SceneObject> label = button.Find(text);
        return label->IsShown() ? label->Get<Label>()->Text() : "";
    };
    std::string first = shown("WinText");
    // The text has changed after 2.1 seconds and is the first one again after 4.1, so two texts
    // take turns about every 2 seconds.
    _game.Wait(2.1f);
    EXPECT_NE(shown("WinText"), first);
    _game.Wait(2);
    EXPECT_EQ(shown("WinText"), first);
    _spins.FreeTickesDaily = 0;
    _spins.NextSpinTime = ServerTime::Now() + TimeSpan::Hours(5);
    // No time passes between the click and the checks, so the click itself has to bring the label
    // up to date.
    button.Get<Button>()->Clicked();
    EXPECT_EQ(shown("WinText"), "");
    // A moment of the five hours is already gone, so the time starts with 04:59. The seconds are
    // left out, as they depend on how fast the test runs.
    EXPECT_EQ(shown("WaitText").substr(0, 6), "04:59:");
    _spins.FreeTickesDaily = 1;
    // A little more than a second, in which the button has to notice the new spin without a click.
    _game.Wait(1.1f);
    EXPECT_EQ(shown("WaitText"), "");
    EXPECT_NE(shown("WinText"), "");
}

// It turns the other way, and rests where it was told to.
TEST_F(Wheel, TurnsAsAReel) {
    auto reel = Template::Read("reel", R"({
        "name": "Reel", "components": { "WheelAnimation": { "_wheel": "Face", "_reverse": true } },
        "children": [{ "name": "Face" }] })");
    SceneObject& wheel = reel->Create();
    bool isDone = false;
    // Added before the animation starts, so its end can't be missed.
    wheel.Get<WheelAnimation>()->Done.Add(Action<>::Free([&] { isDone = true; }));
    // It must still be turning after 2 seconds and be done after 2.5, with the face at the 100
    // given here and not at its mirror image.
    wheel.Get<WheelAnimation>()->SetAndPlay(100, 2, 0.3f, 2);
    _game.Wait(2);
    EXPECT_FALSE(isDone);
    _game.Wait(0.5f);
    EXPECT_TRUE(isDone);
    EXPECT_NEAR(wheel.Find("Face")->LocalEuler().z, 100, 0.1f);
}

// It turns and shows its prize as its window says, which hears of each step.
TEST_F(Wheel, TurnsForItsWindow) {
    // The clip and the graph are stored under their names before the pattern is created, because
    // its Animator asks for the graph by name.
    AnimationClip& clip = Resources::Add("test/prize", std::make_unique<AnimationClip>());
    clip.Length = 0.1f;
    AnimationGraph& graph = Resources::Add("test/prizes", std::make_unique<AnimationGraph>());
    graph.Parameters = {{"ShowReward", {0, true}}};
    graph.Start = "Rest";
    graph.States = {{"Rest", {}}, {"DailySpinShow", {clip, 1}}};
    // ShowReward leads from rest to the prize, and the way back has no condition on a parameter,
    // so the graph returns to rest.
    graph.Transitions = {{"Rest", "DailySpinShow", {{"ShowReward", 1.0f}}, false},
                         {"DailySpinShow", "Rest", {}, true}};
    auto pattern = Template::Read("window", R"({
        "name": "Window", "components": { "TestWindow": {} },
        "children": [
            { "name": "Wheel",
              "components": {
                "WheelAnimation": { "_wheel": "Face" },
                "Animator": { "Graph": "test/prizes" }, "WheelAnimationState": {},
                "WheelVisualView": { "_wheelAnimation": ".", "_animator": ".", "_duration": 1, "_cycles": 1 } },
              "children": [{ "name": "Face" }] } ] })");
    SceneObject& window = pattern->Create();
    using State = WheelSpinState;
    std::vector<State> heard;
    using Heard = WheelVisualView::WheelSpinEventData;
    // Subscribed before the first SetState, or Spinning would be missed. The states are kept in
    // the order they come, as the order is part of what is checked.
    qvt::core::ui::EventDispatcherExtensions::Subscribe(
        window.Get<TestWindow>()->EventDispatcher(), WheelVisualView::WheelStateUpdate,
        Action<const Heard&>::Free([&](const Heard& wheel) { heard.push_back(wheel.WheelState); }));
    Ref<WheelVisualView> wheel = window.Find("Wheel")->Get<WheelVisualView>();
    // Ready with an angle starts the turn, and the wheel itself reports Spinning and then Done.
    // The angle is cut to whole degrees, so 123.9 rests at 123.
    wheel->SetState({123.9f, State::Ready});
    _game.Wait(2);
    EXPECT_EQ(heard, (std::vector{State::Spinning, State::Done}));
    EXPECT_NEAR(window.Find("Wheel/Face")->LocalEuler().z, 123, 0.1f);
    // Handing Done back to the view makes it show the prize, which adds Finish and then Show to
    // the list.
    wheel->SetState({123.9f, State::Done});
    _game.Wait(0.5f);
    EXPECT_EQ(heard, (std::vector{State::Spinning, State::Done, State::Finish, State::Show}));
}

TEST_F(Wheel, GivesEveryPlayerTheSameFirstPrizes) {
    for (bool isRegular : {true, false}) {
        // Both flags are set in each round, so either wheel is asked for its first prize, and
        // three very different seeds have to give the same one.
        _spins._firstDailySpin = _spins._firstPremiumSpin = true;
        _spins.RegularToggleIsOn = isRegular;
        for (int seed : {1, 77, 9999}) {
            DataManager::DailySpinSeed = seed;
            EXPECT_EQ(_spins.GetRewardIndex(), 3);
        }
    }
    // The first entry also wins the 0; one without a chance never wins behind it.
    DailySpinRewardObject rewards;
    // Chances of 0, 5 and 5 make rolls from 0 to 10, eleven in all. The 0 goes to the first entry
    // and five rolls to each of the others, so 9999 seeds give about 909, 4545 and 4545 wins. The
    // Id serves as the index for counting.
    rewards.Regular = {{Reward::COIN, 1, 0, 0}, {Reward::COIN, 2, 5, 1}, {Reward::COIN, 3, 5, 2}};
    std::array<int, 3> wins{};
    for (int seed = 1; seed < 10000; ++seed) {
        DataManager::DailySpinSeed = seed;
        ++wins[static_cast<std::size_t>(rewards.GetRandomDailySpinReward(false)->Id)];
    }
    EXPECT_NEAR(wins[0], 909, 150);
    EXPECT_NEAR(wins[1], 4545, 300);
    EXPECT_NEAR(wins[2], 4545, 300);
}
