/*
 * Checks how views draw their state, how groups share states out among their views, and how button
 * presses reach listeners as events. The test views append to a string on each Render, so a check
 * sees how often they drew as well as what. Frame runs the engine one step, and SetState usually
 * draws nothing until then. Expectations before and after a Frame therefore tell immediate effects
 * from postponed ones.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/scene/Scene.h"
#include "ui/SimpleViews.h"
#include "ui/UIGroupView.h"
#include "ui/UIViewExtensions.h"

using namespace qvt::core::ui;

namespace {

void Frame() { Engine::Frame(0.02, false); }

struct StarsData : IViewData {
    int ID = 0;
    // Both arguments have defaults and the constructor is implicit, so tests can write SetState(3)
    // or {4, true}.
    StarsData(int id = 0, bool disabled = false) : IViewData{disabled}, ID(id) {}
    bool operator==(const StarsData&) const = default;
};

class StarsView : public UIView<StarsData> {
public:
    std::string Drawn;
    void Render() override { Drawn += std::to_string(State().ID) + " "; }
};

struct OfferData : IViewData, IDirty {
    int Price = 0;
};

class OfferView : public ObjectUIView<OfferData> {
public:
    std::string Drawn;
    // A view without a record has a null State(), which is drawn as a dash.
    void Render() override { Drawn += State() ? std::to_string(State()->Price) + " " : "- "; }
};

class Window : public Component, public IUIWindow {
public:
    UIEventDispatcher<UIEventArgs> Events;
    UIEventDispatcher<UIEventArgs>& EventDispatcher() override { return Events; }
};

// The views become children of the group's object. They are added to Elements in the same order as
// to the caller's list, so views[i] is the group's element i.
template <class Group>
Group& GroupOf(int count, std::vector<StarsView*>& views) {
    SceneObject& object = SceneObject::Create("group");
    Group& group = object.Add<Group>();
    for (int i = 0; i < count; ++i) {
        views.push_back(&SceneObject::Create("view", &object).Add<StarsView>());
        group.Elements.push_back(Ref<UIView<>>(views.back()));
    }
    return group;
}

std::string Shown(const std::vector<StarsView*>& views) {
    std::string shown;
    for (const StarsView* view : views)
        shown += view->Object().Active() ? std::to_string(view->State().ID) + " " : "- ";
    return shown;
}

}  // namespace

TEST(UIView, DrawsTheLastStateOnceAndFollowsItsVisibility) {
    StarsView& view = SceneObject::Create("view").Add<StarsView>();
    Frame();
    EXPECT_EQ(view.Drawn, "") << "it has no state yet";
    // Three states before one frame give one drawing, of the last. Setting an equal 3 afterwards
    // adds nothing, so the text stays "3 ".
    for (int stars : {1, 2, 3}) view.SetState(stars);
    Frame();
    view.SetState(3);
    Frame();
    EXPECT_EQ(view.Drawn, "3 ");

    // Hiding takes effect inside SetState, hence the check before the next frame.
    view.SetState({4, true});
    EXPECT_FALSE(view.Object().Active());
    Frame();
    EXPECT_EQ(view.Drawn, "3 ") << "a hidden view draws nothing";
    view.SetState({5, false});
    EXPECT_EQ(view.Drawn, "3 5 ") << "and at once when it is shown again";
    Frame();
    EXPECT_EQ(view.Drawn, "3 5 ");
}

TEST(ObjectUIView, FollowsChangesOfItsRecordUntilAnotherViewTakesIt) {
    OfferView& a = SceneObject::Create("a").Add<OfferView>();
    OfferView& b = SceneObject::Create("b").Add<OfferView>();
    auto offer = std::make_shared<OfferData>();
    a.SetState(offer);
    Frame();
    // The price changes behind the view's back. Setting the same pointer again is no new state, so
    // "0 " stays until Dirtied reports a change.
    offer->Price = 7;
    a.SetState(offer);
    Frame();
    EXPECT_EQ(a.Drawn, "0 ");
    offer->Disabled = true;
    offer->Dirtied();
    EXPECT_FALSE(a.Object().Active());

    // From here on the record's Dirtied must reach b and leave a, hidden earlier, as it is.
    b.SetState(offer);
    a.SetState(std::make_shared<OfferData>());
    offer->Disabled = false;
    offer->Dirtied();
    EXPECT_EQ(b.Drawn, "7 ");
    EXPECT_FALSE(a.Object().Active());
    // The record outlives its view. There is nothing to compare here: the call passes if it gets
    // by without touching the destroyed view.
    b.Object().DestroyNow();
    offer->Dirtied();
}

TEST(UIGroupView, HandsOneStateToEachOfItsViews) {
    std::vector<StarsView*> views;
    auto& group = GroupOf<UIGroupView<StarsData>>(4, views);
    // Three states for four views leave the last view hidden. The second is expected to be shown
    // although its state is disabled.
    group.SetState({1, {2, true}, 3});
    EXPECT_EQ(Shown(views), "1 2 3 - ");
    group.SetState({});
    EXPECT_FALSE(group.Object().Active());
    // The fifth state finds no view and is dropped.
    group.SetState({5, 6, 7, 8, 9});
    EXPECT_EQ(Shown(views), "5 6 7 8 ");
}

TEST(UIIndexedGroupView, KeepsThoseThatAreShownOnTop) {
    struct Case {
        std::vector<StarsData> before, after;
        const char* shown;
    };
    // States that some view showed before come first, then the others in their given order, until
    // the views run out. In the last case 3 was shown, so it leads, 6 and 5 follow, and 4 is left
    // out.
    for (const Case& test : {Case{{5, 7, 9}, {9, 3}, "9 3 - "},
                             {{5, 7, 9}, {9}, "9 - - "},
                             {{4, 4, 4}, {8, 4}, "4 8 - "},
                             {{1, 2, 3}, {6, 5, 4, 3}, "3 6 5 "}}) {
        std::vector<StarsView*> views;
        auto& group = GroupOf<UIIndexedGroupView<StarsData>>(3, views);
        // The views get their states directly, so the group has to look at the views themselves to
        // learn what was shown.
        for (int i = 0; i < 3; ++i) views[i]->SetState(test.before[i]);
        group.SetState(test.after);
        EXPECT_EQ(Shown(views), test.shown);
    }
}

TEST(UIEventDispatcher, PicksEventsByTheirNamesAndTheirData) {
    Window& window = SceneObject::Create("window").Add<Window>();
    SceneObject& object = SceneObject::Create("view", &window.Object());
    StarsView& view = object.Add<StarsView>();
    Button& button = object.Add<Button>();
    view.SetState(3);
    ASSERT_TRUE(UIViewExtensions::TrySubscribe(&button, &view, "OPEN"));
    EXPECT_FALSE(UIViewExtensions::TrySubscribe(nullptr, &view, "OPEN"));

    std::string heard;
    auto listen = [&](const char* line) { return Action<>(&window, [&heard, line] { heard += line; }); };
    using namespace EventDispatcherExtensions;
    Subscribe(window.Events, "OPEN", listen("open "));
    // The second name narrows the subscription to presses of this kind. "CLICK" as the first name,
    // below, must not match.
    Subscribe(window.Events, "OPEN", "CLICK", listen("click "));
    Subscribe(window.Events, "CLICK", listen("wrong "));
    // The event carries the view's StarsData, so a listener for int has to stay silent.
    Subscribe(window.Events, "OPEN", Action<int>(&window, [&](int) { heard += "wrong "; }));
    Subscribe(window.Events, "OPEN", Action<StarsData>(&window, [&](StarsData data) {
                  heard += std::to_string(data.ID) + " ";
                  // Subscribing in the middle of a dispatch must work: this listener, bound to no
                  // name, still hears the current press and comes last.
                  Subscribe(window.Events, listen("late "));
              }));
    button.Press();
    EXPECT_EQ(heard, "open click 3 late ");
}
