/*
 * Tests screens, popups, alerts, flying coins and the loading cover on a canvas of their own. The
 * fixture registers the templates, builds the canvas with its safe area and starts UIManager; the
 * tests then switch and toggle screens and look at the children of _root, whose order is the order
 * they lie in. Some of the state is static, such as the current screen type, IsInLevel and
 * LockButtons, so it outlives a test unless something sets it back. What needs time gets it
 * through Frame, 0.02 s a call.
 */
#include <gtest/gtest.h>

#include <set>

#include "app/Startup.h"
#include "core/extensions/EnumParser.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Files.h"
#include "engine/ui/UiEvents.h"
#include "level/LevelManager.h"
#include "race/GameManager.h"
#include "ui/AlertManager.h"
#include "ui/CanvasOneAtATimeBehaviour.h"
#include "ui/PopupManager.h"
#include "ui/ScreenWipe.h"
#include "ui/UIAnimationView.h"
#include "ui/UIButtons.h"
#include "ui/UIManager.h"

namespace {

// Writes down the types it is told of. With HearsOnce it takes itself off the list in the midst of
// being called, which the round of the listeners has to survive.
class Listener : public Component, public IUIManager {
public:
    std::string Heard;
    bool HearsOnce = false;
    void Changed(GameScreenType type) override {
        Heard += std::string(NameOf(type)) + " ";
        if (HearsOnce) UIManager::RemoveListener(this);
    }
};

// The screens' canvas, with an empty template for each name.
class Screens : public testing::Test {
protected:
    void SetUp() override {
        // A folder for each test by its name, so that none finds what another has saved; the next
        // line clears what its own last run left.
        Files::SetFolder(testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name());
        Files::DeleteFolder(Files::Folder() + "/Popups-Cache/");
        for (const char* name :
             {"Levels", "Garage", "Game", "RankGame", "LevelSelect", "ChapterUnlocked", "PopupShop",
              "PopupOutOfItems", "PopupRateUs", "PopupDailyCheckIn", "PopupLoading", "PopupPreGameLoading"})
            AddTemplate(name, R"({"name": "template"})");
        // The permanent screens keep their real template if there is one. The tests of alerts and
        // coins depend on that, as they look for views inside it.
        for (const std::string& name : ScreenInfo().MustHave)
            if (!Resources::Load<Template>("prefabs/ui/Screens/" + name))
                AddTemplate(name, R"({"name": "template"})");
        SceneObject& object = SceneObject::Create("Canvas");
        // Off until CanvasSafeArea and Startup::MB are set; Init comes last, when the canvas is
        // already switched on.
        object.SetActive(false);
        _root = &SceneObject::Create("SafeArea", &object);
        _canvas = &object.Add<CanvasOneAtATimeBehaviour>();
        _canvas->CanvasSafeArea = _root;
        Startup::MB = SceneObject::Create("Main Camera").Add<AsyncProcessor>();
        object.SetActive(true);
        UIManager::Init();
    }

    static void AddTemplate(const std::string& name, const char* text) {
        std::string path = "prefabs/ui/Screens/" + name;
        Resources::Add(path, Template::Read(path, text));
    }
    static void Frame() { Engine::Frame(0.02, false); }

    // Those above the permanent ones, from below; hidden ones in brackets.
    std::string Order() const {
        std::string order;
        // Takes the permanent screens for the first children, so their number is where the others
        // begin.
        for (int i = static_cast<int>(ScreenInfo().MustHave.size()); i < _root->ChildCount(); ++i) {
            const SceneObject& child = _root->Child(i);
            order += child.Active() ? child.Name() + " " : "(" + child.Name() + ") ";
        }
        return order;
    }

    SceneObject* _root = nullptr;
    CanvasOneAtATimeBehaviour* _canvas = nullptr;
};

}  // namespace

TEST_F(Screens, LieInOrderWithPopupsOnTop) {
    for (int i = 0; i < 6; ++i) EXPECT_TRUE(_root->Child(i).Active());
    UIManager::SwitchScreen(GameScreenType::Levels);
    UIManager::ToggleScreen(GameScreenType::PopupOutOfItems);
    UIManager::ToggleScreen(GameScreenType::PopupShop);
    // The shop was opened later and still lies below, so the order of opening doesn't decide
    // between these two.
    EXPECT_EQ(Order(), "Levels PopupShop PopupOutOfItems ");
    UIManager::SwitchScreen(GameScreenType::Garage);
    EXPECT_EQ(Order(), "(Levels) Garage PopupShop PopupOutOfItems ");
    UIManager::ToggleScreen(GameScreenType::PopupShop, false);
    // A closed popup goes below everything that isn't permanent, under the hidden Levels too.
    EXPECT_EQ(Order(), "(PopupShop) (Levels) Garage PopupOutOfItems ");
    EXPECT_EQ(UIManager::CurrentScreen(), "PopupOutOfItems");
    EXPECT_FALSE(UIManager::GetScreen(GameScreenType::Levels));
    UIManager::ToggleScreen(GameScreenType::Unzoomed, true);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::Unzoomed)) << "it has no template";
}

TEST_F(Screens, GoBackAndTellTheirListeners) {
    Listener& leaving = SceneObject::Create("leaving").Add<Listener>();
    Listener& listener = SceneObject::Create("listener").Add<Listener>();
    // It leaves during the first call, while the one added after it is still waiting for its turn.
    leaving.HearsOnce = true;
    UIManager::AddListener(&leaving);
    UIManager::AddListener(&listener);
    // Added twice, yet it hears each change once.
    UIManager::AddListener(&listener);
    // Last stands for the screen before the current one: from Garage back to Levels, and from
    // there to Garage again. Listeners hear the word Last itself, not the screen it leads to.
    for (GameScreenType type : {GameScreenType::Levels, GameScreenType::Garage, GameScreenType::Last})
        UIManager::SwitchScreen(type);
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Levels);
    UIManager::SwitchScreen(GameScreenType::Last);
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Garage);
    EXPECT_TRUE(UIManager::GetCurrentScreen());
    EXPECT_EQ(leaving.Heard, "Levels ");
    EXPECT_EQ(listener.Heard, "Levels Garage Last Last ");
    // The listener is gone without having signed off, and the switch must not call it.
    listener.Object().DestroyNow();
    UIManager::SwitchScreen(GameScreenType::Levels);
}

TEST_F(Screens, TakeWithThemWhatLayOpenOverThem) {
    UIManager::SwitchScreen(GameScreenType::Levels);
    UIManager::ToggleScreen(GameScreenType::Garage);
    UIManager::ToggleScreen(GameScreenType::PopupShop);
    UIManager::SwitchScreen(GameScreenType::LevelSelect);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::Garage));
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupShop));
    // Toggling opens it over LevelSelect. Switching to it then has to keep it, although a switch
    // takes away such a screen when it leads elsewhere.
    UIManager::ToggleScreen(GameScreenType::Garage);
    UIManager::SwitchScreen(GameScreenType::Garage);
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::Garage)) << "it was open already";
    UIManager::SwitchScreen(GameScreenType::PopupShop);
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupShop)) << "and so was this one";
}

TEST_F(Screens, AreKeptWhileARaceOrAShownScreenNeedsThem) {
    UIManager::SwitchScreen(GameScreenType::ChapterUnlocked);
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_TRUE(_canvas->GetScreenByName("LevelSelect")) << "it was loaded along";
    for (const char* name : {"Game", "RankGame", "Garage"}) _canvas->LoadScreenByName(name);
    // In a level Game is kept though nothing shows it, while RankGame and Garage go. LevelSelect
    // stays because of ChapterUnlocked, which is on show. Once this is false again, Game goes too.
    LevelManager::IsInLevel = true;
    UIManager::CollectGarbage();
    EXPECT_TRUE(_canvas->GetScreenByName("Game"));
    EXPECT_FALSE(_canvas->GetScreenByName("RankGame"));
    EXPECT_FALSE(_canvas->GetScreenByName("Garage"));
    EXPECT_TRUE(_canvas->GetScreenByName("LevelSelect"));
    LevelManager::IsInLevel = false;
    UIManager::CollectGarbage();
    EXPECT_FALSE(_canvas->GetScreenByName("Game"));
}

TEST_F(Screens, OpenTheirWaitingPopupsOneAfterAnother) {
    auto wait = [](PopupType type, PopupPriority priority) {
        auto popup = std::make_shared<Popup>();
        popup->Type = type;
        popup->ScreenType = GameScreenType::Levels;
        popup->priority = priority;
        UIManager::AddPopup(popup, false);
    };
    // Four are put in and three come out: the second PopupDailyCheckIn is dropped and doesn't
    // raise the first one's priority. So the important ones come first in the order they were
    // added, then the medium one.
    wait(PopupType::PopupDailyCheckIn, PopupPriority::MEDIUM);
    wait(PopupType::PopupRateUs, PopupPriority::IMPORTANT);
    wait(PopupType::PopupDailyCheckIn, PopupPriority::IMPORTANT);
    wait(PopupType::Mission, PopupPriority::IMPORTANT);
    UIManager::SwitchScreen(GameScreenType::Garage);
    EXPECT_EQ(Order(), "Garage ");
    // Saved before any is opened, so that the second manager below finds them all.
    UIManager::SavePopups();
    UIManager::SwitchScreen(GameScreenType::Levels);
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupRateUs));
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupDailyCheckIn));
    UIManager::ToggleScreen(GameScreenType::PopupRateUs);
    // Mission came before this one, but its screen is Levels itself, as the saved order below
    // shows. It opens nothing new, and the next popup follows at once.
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupDailyCheckIn));
    UIManager::ToggleScreen(GameScreenType::PopupDailyCheckIn);
    EXPECT_EQ(UIManager::CurrentScreen(), "Levels");

    PopupManager saved;
    std::shared_ptr<IPopup> popup;
    std::string order;
    while (saved.PopFirst(GameScreenType::Levels, popup, false))
        order += EnumParser::GetEnumElementName(popup->GetPopupScreenType());
    EXPECT_EQ(order, "PopupRateUsLevelsPopupDailyCheckIn");
    EXPECT_FALSE(saved.PopFirst(GameScreenType::Garage, popup, false));
}

TEST_F(Screens, OnlyTheTopmostHearsTheBackKey) {
    UIManager::SwitchScreen(GameScreenType::Levels);
    UIManager::ToggleScreen(GameScreenType::PopupShop);
    auto closeWithBack = [](GameScreenType on, GameScreenType closes) {
        auto& button =
            SceneObject::Create("close", UIManager::GetScreen(on).Get()).Add<UIButtonToggleScreen>();
        button.screen = closes;
        button.TriggerOnBackButton = true;
    };
    closeWithBack(GameScreenType::PopupShop, GameScreenType::PopupShop);
    closeWithBack(GameScreenType::Levels, GameScreenType::Levels);
    Frame();
    auto pressBack = [] {
        // Held for a frame and let go for another, so that the next press counts as a new one.
        Input::Simulate(Key::Escape, true);
        Frame();
        Input::Simulate(Key::Escape, false);
        Frame();
    };
    // It lies on top and has no button for the key, so the press must end there and not reach the
    // shop.
    UIManager::ToggleScreen(GameScreenType::PopupLoading, true);
    pressBack();
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupShop));
    UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
    pressBack();
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupShop));
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::Levels)) << "one press closes one screen";
    pressBack();
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::Levels));
}

TEST_F(Screens, TheirButtonsActOnWhatTheyAreSetTo) {
    UIManager::SwitchScreen(GameScreenType::Levels);
    auto& button = SceneObject::Create("button").Add<UIButtonSwitchScreen>();
    button.screen = GameScreenType::Garage;
    PointerEvent event;
    struct Case {
        UITrigger trigger;
        bool isLocked, isEnabled;
        const char* acts;
    };
    for (const Case& test : {Case{UITrigger::OnClick, false, true, "  c"},
                             {UITrigger::OnPress, false, true, "d  "},
                             {UITrigger::OnRelease, false, true, " u "},
                             {UITrigger::OnMouseOver, false, true, "   "},
                             {UITrigger::OnClick, true, true, "   "},
                             {UITrigger::OnClick, false, false, "   "}}) {
        button.trigger = test.trigger;
        button.SetEnabled(test.isEnabled);
        std::string acts;
        // Each handler starts from Levels; if the button acts, Garage is current afterwards. The
        // three places of the string stand for down, up and click, with a blank where nothing
        // happened.
        auto send = [&](char name, void (Component::*call)(PointerEvent&)) {
            UIManager::currentScreenType = GameScreenType::Levels;
            // The last case sets it to false, so the lock doesn't stay on for later tests.
            GameManager::LockButtons = test.isLocked;
            (button.*call)(event);
            acts += UIManager::currentScreenType == GameScreenType::Garage ? name : ' ';
        };
        send('d', &Component::OnPointerDown);
        send('u', &Component::OnPointerUp);
        send('c', &Component::OnPointerClick);
        EXPECT_EQ(acts, test.acts);
    }
}

TEST_F(Screens, AlertsFadeAndLeaveWithTheScreen) {
    Ref<SceneObject> screen = _canvas->GetScreenByName("Alerts");
    ASSERT_TRUE(screen->Get<AlertSetView>());
    auto count = [&] { return screen->GetAllInChildren<AlertView>().size(); };
    for (int i = 0; i < 6; ++i)
        AlertManager::Instance().Call("note " + std::to_string(i), AlertType::Warning);
    Frame();
    EXPECT_EQ(count(), 5u);
    Ref<AlertView> oldest = screen->GetInChildren<AlertView>();
    Ref<Label> text = oldest->GetInChildren<Label>();
    EXPECT_EQ(text->Text(), "note 1");
    EXPECT_LT(oldest->Get<RectTransform>()->Size().x, 250) << "a short one hides little";
    // That makes 41 frames or 0.82 s since they came, and the text is still opaque. After 60 more,
    // about 2 s in all, it can't be seen.
    for (int i = 0; i < 40; ++i) Frame();
    EXPECT_EQ(text->Tint.a, 1);
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_EQ(text->Tint.a, 0) << "it has gone with its background";
    AlertManager::Instance().Call("later " + std::string(200, 'm'), AlertType::Normal);
    EXPECT_EQ(screen->GetInChildren<AlertView>()->Get<RectTransform>()->Size().x, 560) << "a long one wraps";
    EXPECT_EQ(count(), 1u) << "it doesn't lie below those that can't be seen any more";
    Frame();
    UIManager::SwitchScreen(GameScreenType::Levels);
    UIManager::SwitchScreen(GameScreenType::Garage);
    // Called after the switch but in the same frame, so it belongs to Garage. The next switch,
    // with no alert after it, clears it.
    AlertManager::Instance().Call("why it changed", AlertType::Normal);
    Frame();
    Frame();
    EXPECT_EQ(count(), 1u) << "what comes with the change is seen on the new screen";
    UIManager::SwitchScreen(GameScreenType::Levels);
    Frame();
    Frame();
    EXPECT_EQ(count(), 0u);
}

TEST_F(Screens, CoinsFlyToTheirCounterUntilTheScreenChanges) {
    Ref<UIAnimationView> view = _canvas->GetScreenByName("UIAnimations")->Get<UIAnimationView>();
    auto swarms = [&] { return view->Object().GetAllInChildren<ParticleSystem>().size(); };
    auto pay = [] { UIAnimationCallback::OnAnimation({}, UIAnimationType::Coins, 0); };
    std::string arrived;
    view->ParticleArrived.Add(Action<int>(view.Get(), [&](int coin) {
        arrived += coin == DirectedCurrencyParticleHost::FIRST_PARTICLE ? "first " : "last ";
    }));
    pay();
    Frame();
    pay();
    EXPECT_EQ(swarms(), 1u) << "there is one swarm at a time";
    for (int i = 0; i < 200; ++i) Frame();
    EXPECT_EQ(arrived, "first last ");
    EXPECT_EQ(swarms(), 0u);

    arrived.clear();
    pay();
    // 2.1 s in steps of 0.05 s. A coin may jump over its goal within a step, and both arrivals
    // must still be told once.
    for (int i = 0; i < 42; ++i) Engine::Frame(0.05, false);
    EXPECT_EQ(arrived, "first last ") << "with few pictures a second they fly past it, to and fro";

    pay();
    // A popup over the screen leaves the swarm alone, a switch of screens removes it.
    UIManager::ToggleScreen(GameScreenType::PopupLoading, true);
    EXPECT_EQ(swarms(), 1u);
    UIManager::SwitchScreen(GameScreenType::Levels);
    EXPECT_EQ(swarms(), 0u);

    std::set<std::size_t> coins;
    for (int swarm = 0; swarm < 5; ++swarm) {
        pay();
        for (int i = 0; i < 7; ++i) Frame();
        // Each swarm is counted after 0.14 s and then cut off by the switch. If its coins were
        // left over, the next count would differ and the set would hold more than one size.
        coins.insert(view->Object().GetAllInChildren<ParticleSystem>().at(0)->Particles().size());
        UIManager::SwitchScreen(GameScreenType::Levels);
    }
    EXPECT_EQ(coins.size(), 1u) << "those of a swarm that was cut off fly with the next one";
}

TEST_F(Screens, ALongLoadingSoonShowsItsBarHoweverSlowTheDevice) {
    Ref<ScreenWipe> band = _canvas->GetScreenByName("UIAnimations")->GetInChildren<ScreenWipe>();
    auto isCovered = [&] {
        // Draws the band into an empty list; anything in it afterwards means that the band still
        // covers the screen.
        DrawList list;
        band->Draw(list, {{0, 0}, {1280, 720}}, mat4(1));
        return !list.IsEmpty();
    };
    // At 60 and at 10 frames a second alike, the cover has to open between 0.6 and 1.1 s.
    for (double frame : {1.0 / 60, 0.1}) {
        UIManager::SwitchScreen(GameScreenType::Levels);
        for (int i = 0; i < 200; ++i) Frame();
        ASSERT_FALSE(isCovered());
        UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, true);
        double seconds = 0;
        // The limit of 5 s ends the loop if the cover stays shut, and the check against 1.1 then
        // fails.
        do {
            Engine::Frame(frame, false);
            seconds += frame;
        } while (isCovered() && seconds < 5);
        EXPECT_GT(seconds, 0.6) << "one that takes a moment stays hidden";
        EXPECT_LT(seconds, 1.1);
        UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, false);
        Frame();
        EXPECT_TRUE(isCovered()) << "it doesn't jump to what follows";
    }
}
