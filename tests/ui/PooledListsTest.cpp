/*
 * Checks which entries the pooled lists show, and where, when ten rows have to serve up to a
 * hundred entries. MakeHiddenList builds window, content and rows by hand, MakeList also switches
 * the list on, and Drag pulls it as a finger would, one frame for each move. Seen writes what
 * stands in the window as one string of numbers and heights, so that a single comparison covers
 * entries, places and order.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/scene/Scene.h"
#include "ui/lists/FocusingList.h"
#include "ui/lists/StackedList.h"

using namespace qvt::core::ui;

namespace {

struct Entry {
    int Number = 0;
    bool operator==(const Entry&) const = default;
};

class Row : public UIView<Entry> {
public:
    void Render() override {}
};

// Ten rows of 100 in a window of 500, which hangs from its upper edge.
template <class List>
List& MakeHiddenList(float padding) {
    SceneObject& object = SceneObject::Create("list");
    object.SetActive(false);
    RectTransform& window = object.Add<RectTransform>();
    window.SizeDelta = {300, 500};
    SceneObject& contentObject = SceneObject::Create("content", &object);
    RectTransform& content = contentObject.Add<RectTransform>();
    content.SizeDelta = {300, 500};
    for (int i = 0; i < 10; ++i) {
        SceneObject& row = SceneObject::Create("row", &contentObject);
        RectTransform& place = row.Add<RectTransform>();
        place.SizeDelta = {300, 100};
        // 200 is the middle of the topmost row, as the window reaches from 250 down to -250. All
        // rows begin there, so other heights come from the list.
        place.Position.y = 200;
        row.Add<Row>();
    }
    List& list = object.Add<List>();
    list.Content = content;
    list.Viewport = window;
    // One kind of list keeps its padding in Settings, the other has it itself.
    if constexpr (requires { list.Settings; }) {
        list.Settings.Padding = padding;
    } else {
        list.Padding = padding;
    }
    return list;
}

template <class List>
List& MakeList(float padding) {
    List& list = MakeHiddenList<List>(padding);
    list.Object().SetActive(true);
    return list;
}

std::vector<Entry> Numbers(int count) {
    std::vector<Entry> numbers;
    for (int i = 1; i <= count; ++i) numbers.push_back({i});
    return numbers;
}

// What stands in the window, from top to bottom.
std::string Seen(const PooledList& list) {
    std::string seen;
    for (const auto& view : list.Views) {
        view->Get<RectTransform>()->Rect();  // brings the object there
        float y = view->Object().Position().y;
        // Half the window and half a row make 300, so a row that just touches the edge from
        // outside is left out.
        if (view->Object().Active() && std::abs(y) < 300)
            seen += std::to_string(view.As<IUIView<Entry>>()->State().Number) + "@" +
                    std::to_string(std::lround(y)) + " ";
    }
    return seen;
}

template <class List>
void Drag(List& list, float way, int times) {
    PointerEvent event;
    list.OnDragBegin(event);
    event.Delta = {0, way};
    for (int i = 0; i < times; ++i) {
        list.OnDrag(event);
        Engine::Frame(0.02, false);
    }
    list.OnDragEnd(event);
}

}  // namespace

TEST(UISimpleGroupPooled, FocusesAndKeepsOnFillingItsRows) {
    auto& list = MakeList<UISimpleGroupPooled<Entry>>(0);
    struct Case {
        int states, focus, offset;
        const char* seen;
    };
    // The offset is the focus less 5, kept between 0 and the entries less the ten rows: 50 gives
    // 45, 95 gives 90. Four entries don't fill the window and stand at its lower edge.
    for (const Case& test : {Case{100, 3, 0, "1@200 2@100 3@0 4@-100 5@-200 "},
                             {100, 50, 45, "48@250 49@150 50@50 51@-50 52@-150 53@-250 "},
                             {100, 95, 90, "96@200 97@100 98@0 99@-100 100@-200 "},
                             {4, 0, 0, "1@100 2@0 3@-100 4@-200 "}}) {
        list.SetState(Numbers(test.states));
        list.Focus(test.focus);
        Engine::Frame(0.02, false);
        EXPECT_EQ(list.Offset, test.offset);
        EXPECT_EQ(Seen(list), test.seen);
    }

    list.SetState(Numbers(100));
    Engine::Frame(0.02, false);
    // 160 times 25 are 4000, or 40 rows, so 41 is then on top. The way back is 5000, more than
    // there is.
    Drag(list, 60, 160);  // each moves it by 25
    EXPECT_EQ(Seen(list), "41@200 42@100 43@0 44@-100 45@-200 ");
    Drag(list, -25, 200);
    EXPECT_EQ(Seen(list), "1@200 2@100 3@0 4@-100 5@-200 ") << "it ends where the window does";
}

TEST(UISimpleGroupPooled, MayBeFilledBeforeItIsShown) {
    auto& list = MakeHiddenList<UISimpleGroupPooled<Entry>>(0);
    list.SetState(Numbers(100));
    list.Object().SetActive(true);
    Engine::Frame(0.02, false);
    EXPECT_EQ(Seen(list), "1@200 2@100 3@0 4@-100 5@-200 ");
}

TEST(UIGroupViewPooled, StacksItsRowsAndStopsAtBothEnds) {
    auto& list = MakeList<UIGroupViewPooled<Entry>>(10);
    list.SetState(Numbers(30));
    // 100 of height and 10 of padding put the rows 110 apart. The fifth is cut by the edge but
    // still counts as seen.
    EXPECT_EQ(Seen(list), "1@200 2@90 3@-20 4@-130 5@-240 ");
    // 7500 is more than the 2790 by which 30 rows reach beyond the window, so it has to stop with
    // 30 at the lower edge.
    Drag(list, 25, 300);
    EXPECT_EQ(Seen(list), "26@240 27@130 28@20 29@-90 30@-200 ");
    list.SetPosition(15);
    // Seven characters are just the top row.
    EXPECT_EQ(Seen(list).substr(0, 7), "14@200 ");
    Drag(list, -25, 300);
    EXPECT_EQ(Seen(list), "1@200 2@90 3@-20 4@-130 5@-240 ");
    Drag(list, 25, 300);
    list.SetState(Numbers(12));
    EXPECT_EQ(Seen(list), "1@200 2@90 3@-20 4@-130 5@-240 ") << "a shorter one begins anew";
}
