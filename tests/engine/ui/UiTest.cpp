/*
 * Plays the interface through whole engine frames: it builds small canvases, simulates touches and
 * text, and checks sizes, places, events and the order in which things are touched. Root gives a
 * canvas of 1024 by 576 units on a display of 2048 by 1152 pixels, Box puts a rectangle with an
 * image on it, and Pixel turns units from the middle into display points. Ear writes the pointer
 * events it gets to the shared string heard, which a test clears before it listens. Layout and
 * touches are worked off in frames, so the tests step some after each change before they look.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/animation/Tween.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"

namespace {

void Frames(int count = 1) {
    for (int i = 0; i < count; ++i) Engine::Frame(0.02, false);
}

SceneObject& Root(int order = 0) {
    Display::SetSize(2048, 1152);
    SceneObject& root = SceneObject::Create("canvas");
    Canvas& canvas = root.Add<Canvas>();
    // Two pixels for each unit; the places and sizes in the tests are in units, the touches in
    // pixels.
    canvas.Scale = 2;
    canvas.Order = order;
    return root;
}

RectTransform& Box(SceneObject& parent, const char* name, vec2 position, vec2 size) {
    SceneObject& object = SceneObject::Create(name, &parent);
    RectTransform& box = object.Add<RectTransform>();
    box.Position = position;
    box.SizeDelta = size;
    // The image gives the box something to be hit by touches and to count in layouts.
    object.Add<Image>();
    return box;
}

// So long a content in a window of that height.
ScrollView& Scrolling(float length, float height) {
    RectTransform& window = Box(Root(), "window", {0, 0}, {200, height});
    RectTransform& content = Box(window.Object(), "content", {0, 0}, {200, length});
    // Fixed by its upper edge to the window's upper edge, so Position.y is 0 at the start and
    // grows as the view scrolls down.
    content.AnchorMin = content.AnchorMax = content.Pivot = {0.5f, 1};
    ScrollView& view = window.Object().Add<ScrollView>();
    view.Content = content;
    return view;
}

// In units from the middle of the screen.
vec2 Pixel(float x, float y) { return vec2(x, y) * 2.0f + Display::Size() / 2.0f; }

// The frame between press and release matters: both in one frame would not be seen as two states.
void Tap(vec2 point) {
    Input::SimulateTouch(1, point, true);
    Frames();
    Input::SimulateTouch(1, point, false);
    Frames();
}

std::string heard;

class Ear : public Component {
public:
    void OnPointerDown(PointerEvent&) override { heard += Object().Name() + " down "; }
    void OnPointerUp(PointerEvent&) override { heard += Object().Name() + " up "; }
    void OnPointerClick(PointerEvent&) override { heard += Object().Name() + " click "; }
};

// Index changes only through the operation ScrollCellIndex, so it shows which entry a cell was
// last told to display; -1 means none.
class Cell : public Component {
public:
    int Index = -1;
    void Describe(Fields& fields) override {
        fields.Operation("ScrollCellIndex", this, &Cell::ScrollCellIndex);
    }
    void ScrollCellIndex(int index) { Index = index; }
};

}  // namespace

// Lets ComponentType::Find get at Cell by its name.
template struct Registered<Cell>;

TEST(RectTransform, FollowsItsAnchorsAndKeepsMovesMadeByCode) {
    SceneObject& root = Root();
    RectTransform& bar = Box(root, "bar", {0, 0}, {-48, 64});
    bar.AnchorMin = {0, 1};
    bar.AnchorMax = {1, 1};
    bar.Pivot = {0.5f, 1};
    RectTransform& corner = Box(bar.Object(), "corner", {-8, -8}, {32, 32});
    corner.AnchorMin = corner.AnchorMax = corner.Pivot = {1, 1};
    Frames();
    // The bar is stretched between both sides, so its width is the canvas's 1024 plus the delta of
    // -48.
    EXPECT_EQ(bar.Size(), vec2(976, 64));
    // The bar ends 24 units before the right side and the corner another 8 before that; at two
    // pixels a unit this is 64 pixels from the edge.
    EXPECT_EQ(vec2(corner.Object().Position()), vec2(2048 - (24 + 8) * 2, 1152 - 8 * 2));
    // The move is made past RectTransform, which has to take it into Position, -8 - 10 = -18,
    // instead of putting the box back.
    corner.Object().SetLocalPosition(corner.Object().LocalPosition() + vec3(-10, 0, 0));
    Frames(2);
    EXPECT_EQ(corner.Position, vec2(-18, -8));
}

TEST(UiEvents, TheTopmostTakesThePressAndItRisesToWhoListens) {
    SceneObject& root = Root();
    RectTransform& below = Box(root, "below", {0, 0}, {200, 200});
    below.Object().Add<Ear>();
    RectTransform& panel = Box(root, "panel", {50, 0}, {100, 100});
    panel.Object().Add<Ear>();
    // Has no Ear, though it lies on top at (50, 0): the press that hits it rises to the panel.
    Box(panel.Object(), "icon", {0, 0}, {40, 40});
    SceneObject& over = Root(10);
    Box(over, "over", {-50, 0}, {60, 60}).Object().Add<Ear>();
    Frames();

    struct Case {
        vec2 point;
        const char* heard;
    };
    // The panel spans 0 to 100 across and the box over it -80 to -20, so (-90, 80) is left to the
    // lowest one, and (300, 0) lies beyond them all.
    for (const Case& test : {Case{Pixel(50, 0), "panel down panel up panel click "},
                             {Pixel(-90, 80), "below down below up below click "},
                             {Pixel(-50, 0), "over down over up over click "},
                             {Pixel(300, 0), ""}}) {
        heard.clear();
        Tap(test.point);
        EXPECT_EQ(heard, test.heard);
    }
    // Let go elsewhere: the one that was pressed hears it, and nothing was clicked.
    heard.clear();
    Input::SimulateTouch(1, Pixel(50, 0), true);
    Frames();
    Input::SimulateTouch(1, Pixel(300, 0), false);
    Frames();
    EXPECT_EQ(heard, "panel down panel up ");
}

TEST(Toggle, AGroupKeepsOneOnAndTellsWhoChanged) {
    SceneObject& root = Root();
    ToggleGroup& group = root.Add<ToggleGroup>();
    std::string changes;
    std::vector<Toggle*> toggles;
    for (int i = 0; i < 3; ++i) {
        SceneObject& object = Box(root, "toggle", {i * 100 - 100, 0}, {80, 40}).Object();
        // Switched off until the group and the listener are set, so the toggle starts complete.
        object.SetActive(false);
        Toggle& toggle = object.Add<Toggle>();
        toggle.Group = group;
        // The index is copied, because the loop variable is gone by the time the listener is
        // called.
        toggle.Changed.Add(Action<bool>(
            &toggle, [&changes, i](bool isOn) { changes += std::to_string(i) + (isOn ? "+ " : "- "); }));
        object.SetActive(true);
        toggles.push_back(&toggle);
    }
    Frames();
    Tap(Pixel(-100, 0));
    Tap(Pixel(100, 0));
    // A second tap on the one that is on changes nothing: the group doesn't let its last one go
    // off.
    Tap(Pixel(100, 0));
    EXPECT_EQ(changes, "0+ 0- 2+ ");
    // Sets the state without telling the listeners, so the text stays as it was.
    toggles[1]->SetQuietly(true);
    EXPECT_EQ(changes, "0+ 0- 2+ ");
}

TEST(Layout, RowsShareTheirRoomAndFittersTakeTheSizeOfTheirContents) {
    SceneObject& root = Root();
    RectTransform& row = Box(root, "row", {0, 0}, {400, 60});
    HorizontalGroup& group = row.Object().Add<HorizontalGroup>();
    group.Spacing = 10;
    group.Padding = {5, 0, 5, 0};
    RectTransform& first = Box(row.Object(), "first", {0, 0}, {100, 40});
    RectTransform& second = Box(row.Object(), "second", {0, 0}, {50, 40});
    second.Object().Add<LayoutElement>().Stretch = 1;
    Frames();
    // Measured from the row's middle: its left edge at -200, 5 of padding and half of the first
    // box's 100.
    EXPECT_EQ(first.Object().LocalPosition().x, -200 + 5 + 50);
    // The only one that stretches gets all that is left, 280, even though its box was made 50
    // wide.
    EXPECT_EQ(second.Size().x, 400 - 10 - 100 - 10);
    row.Object().Add<ContentFitter>().Width = true;
    second.Get<LayoutElement>()->Preferred = {70, 40};
    Frames(2);
    // Now the contents decide: both paddings, 100, the spacing and the preferred 70 make 190, and
    // the height follows the boxes' 40.
    EXPECT_EQ(row.Size(), vec2(10 + 100 + 10 + 70, 40));
}

TEST(ScrollView, DragsGoOnWithInertiaAndSpringBack) {
    ScrollView& view = Scrolling(1000, 200);
    RectTransform& content = *view.Content;
    Frames(3);
    // 1 stands for the top and 0 for the bottom.
    EXPECT_NEAR(view.NormalisedPosition().y, 1, 0.001f);
    Input::SimulateTouch(1, Pixel(0, -50), true);
    // The finger goes from -50 to 40, which is 90 units; the content may lag a little behind that.
    for (int i = 0; i < 10; ++i) {
        Frames();
        Input::SimulateTouch(1, Pixel(0, -50 + i * 10.0f), true);
    }
    Frames();
    EXPECT_NEAR(content.Position.y, 80, 12);
    Input::SimulateTouch(1, Pixel(0, 50), false);
    Frames(30);
    // The finger moved 100 units in all, so anything beyond 120 was done by inertia after it let
    // go.
    EXPECT_GT(content.Position.y, 120);
    // Pulls back hard towards the top and past it; the frames after it give the content time to
    // return to 0.
    view.SetVelocity({0, -5000});
    Frames(200);
    EXPECT_NEAR(content.Position.y, 0, 1) << "past the end it comes back";
}

TEST(RecyclingList, HasNoMoreCellsThanCanBeSeen) {
    ScrollView& view = Scrolling(0, 400);
    RectTransform& content = *view.Content;
    // At 74 high, a window of 400 can show five whole cells and parts of two more, so the limit of
    // 8 below leaves one to spare.
    RectTransform& cell = Box(content.Object(), "cell", {0, 0}, {200, 74});
    cell.Object().Add(*ComponentType::Find("Cell"));
    RecyclingList& list = view.Object().Add<RecyclingList>();
    list.Cell = &cell.Object();
    list.View = view;
    Frames();
    list.RefillCellsWithStartIndexAndItemCount(0, 1000);
    for (int i = 0; i < 60; ++i) {
        // Scrolls from top to bottom in 60 jumps of about 17 entries each, more than fit in the
        // window, so whole sets of cells have to be used again at once.
        view.SetNormalisedPosition({0, 1 - i / 59.0f});
        Frames();
    }
    EXPECT_LE(list.CellCount(), 8);
    int last = 0;
    for (const Ref<Cell>& shown : content.Object().GetAllInChildren<Cell>())
        last = std::max(last, shown->Index);
    EXPECT_EQ(last, 999);
    // A start below zero must still give all three cells, and no cells may remain from the list
    // before.
    list.RefillCellsWithStartIndexAndItemCount(-4, 3);
    EXPECT_EQ(content.Object().GetAllInChildren<Cell>().size(), 3u);
}

TEST(Canvas, PartsWithAnOrderOfTheirOwnAndMasksDecideWhoIsTouched) {
    SceneObject& root = Root();
    RectTransform& low = Box(root, "low", {0, 0}, {200, 100});
    Canvas& lifted = low.Object().Add<Canvas>();
    // The box called high is added later and would lie on top; an order of its own lifts low above
    // it.
    lifted.HasOwnOrder = true;
    lifted.Order = 5;
    Box(root, "high", {0, 0}, {200, 100});
    RectTransform& window = Box(root, "window", {300, 0}, {100, 100});
    window.Object().Add<Mask>();
    RectTransform& long_ = Box(window.Object(), "long", {100, 0}, {300, 40});
    auto topmost = [](vec2 point) {
        auto hits = Ui::HitsAt(point);
        return hits.empty() ? std::string() : hits.front()->Name();
    };
    Frames();
    EXPECT_EQ(topmost(Pixel(0, 0)), "low");
    // The window spans 250 to 350 and the long box 250 to 550, so 340 is inside both while 360 is
    // only in the part that is masked.
    EXPECT_EQ(topmost(Pixel(340, 0)), "long");
    EXPECT_EQ(topmost(Pixel(360, 0)), "") << "the mask cuts it off there";
    lifted.Order = -1;
    long_.Object().SetActive(false);
    Frames();
    EXPECT_EQ(topmost(Pixel(0, 0)), "high");
    // With the long box hidden the window is hit itself, as it has an image of its own.
    EXPECT_EQ(topmost(Pixel(340, 0)), "window");
    // An order that comes or goes while it is shown counts at once.
    lifted.Order = 5;
    // Off, on and off again, so that both directions of the change are seen.
    for (bool hasOwnOrder : {false, true, false}) {
        lifted.HasOwnOrder = hasOwnOrder;
        Frames();
        EXPECT_EQ(topmost(Pixel(0, 0)), hasOwnOrder ? "low" : "high");
    }
}

TEST(Canvas, IsWalkedAnewOnlyForWhatBelongsToIt) {
    SceneObject& root = Root();
    SceneObject& bird = SceneObject::Create("bird");
    bird.Add<Ear>();
    // Tells whether a change moved the stamp, which stands for the need to walk the interface
    // again.
    auto isWalked = [](const std::function<void()>& change) {
        std::uint64_t before = SceneObject::InterfaceStamp();
        change();
        return SceneObject::InterfaceStamp() != before;
    };
    // The bird isn't under a canvas yet, so its changes don't count; coming in, being shown there
    // and leaving all do.
    EXPECT_FALSE(isWalked([&] { bird.SetActive(false); }));
    EXPECT_TRUE(isWalked([&] { bird.SetParent(&root); }));
    EXPECT_TRUE(isWalked([&] { bird.SetActive(true); }));
    EXPECT_TRUE(isWalked([&] { bird.SetParent(nullptr); }));
}

TEST(GridGroup, PutsALastRowThatIsNotFullWhereItIsTold) {
    struct Case {
        int count;
        float lastRow;
        float x;  // of the last cell
    };
    // Three columns in 300 are 100 each. Five cells leave two in the last row with 100 to spare,
    // so its last cell is at 100 + 0, 50 or 100. A full row has nothing to spare, and two cells
    // alone stay at the start, since a single row isn't shifted.
    for (const Case& test : {Case{5, 0, 100}, {5, 0.5f, 150}, {5, 1, 200}, {6, 0.5f, 200}, {2, 0.5f, 100}}) {
        SceneObject& root = Root();
        GridGroup& grid = Box(root, "grid", {0, 0}, {300, 200}).Object().Add<GridGroup>();
        grid.Spacing = {0, 0};
        grid.Columns = 3;
        grid.LastRow = test.lastRow;
        RectTransform* last = nullptr;
        for (int i = 0; i < test.count; ++i) last = &Box(grid.Object(), "cell", {0, 0}, {0, 0});
        Frames();
        EXPECT_EQ(last->OffsetMin().x, test.x) << test.count << " cells at " << test.lastRow;
        // Removed before the next case builds its own canvas.
        root.DestroyNow();
    }
}

TEST(Button, KeepsAFaceThatCodeHasGivenIt) {
    SceneObject& root = Root();
    Sprite normal, pressed, grey;
    SceneObject& object = Box(root, "button", {0, 0}, {100, 50}).Object();
    Ref<Image> face = object.Get<Image>();
    face->Sprite = normal;
    // Switched off so that the button has its face and its pressed face before it wakes.
    object.SetActive(false);
    Button& button = object.Add<Button>();
    button.Face = face;
    button.PressedFace = pressed;
    object.SetActive(true);
    // Returns what the face shows in the middle of a press. The ten frames on either side let the
    // button come to rest, so one press doesn't reach into the next.
    auto faceWhilePressed = [&] {
        Frames(10);
        Input::SimulateTouch(1, Pixel(0, 0), true);
        Frames(2);
        Ref<Sprite> shown = face->Sprite;
        Input::SimulateTouch(1, Pixel(0, 0), false);
        Frames(10);
        return shown;
    };
    EXPECT_EQ(faceWhilePressed(), &pressed);
    EXPECT_EQ(face->Sprite, &normal);
    face->Sprite = grey;
    // The button swaps the face only while it shows the one it knows as its own; a sprite that
    // code has put there stays through press and release. Giving back the normal one brings the
    // swap back.
    EXPECT_EQ(faceWhilePressed(), &grey);
    EXPECT_EQ(face->Sprite, &grey);
    face->Sprite = normal;
    EXPECT_EQ(faceWhilePressed(), &pressed);
}

TEST(InputField, OnlyTheOneThatIsTypedIntoHasTheCursor) {
    SceneObject& root = Root();
    auto make = [&](const char* name, float y) {
        SceneObject& object = Box(root, name, {0, y}, {100, 50}).Object();
        SceneObject& text = SceneObject::Create("text", &object);
        text.Add<RectTransform>();
        InputField& field = object.Add<InputField>();
        field.Display = text.Add<Label>();
        // The text is the field's name, so the label shows which field it is and whether a cursor
        // follows.
        field.SetText(name);
        return Ref<InputField>(field);
    };
    Ref<InputField> first = make("a", 0), second = make("b", 100);
    Frames(2);
    Tap(Pixel(0, 0));
    Tap(Pixel(0, 100));
    EXPECT_EQ(first->Display->Text(), "a");
    // The cursor is a "|" in the label only; Text() doesn't contain it.
    EXPECT_EQ(second->Display->Text(), "b|");
    // An e, an o with two dots, which takes two bytes in UTF-8, and a backspace. The backspace has
    // to take both bytes, so only the e is added to "b".
    Input::SimulateText("e\xC3\xB6\b");
    Frames(1);
    EXPECT_EQ(second->Text(), "be");
}

// An advertisement with a cross to close it lies over the game.
TEST(Standstill, HoldsTheGameButNotWhatIsSpared) {
    class Clock : public Component {
    public:
        int Frames = 0, Steps = 0, Waits = 0, Calls = 0;
        // Hides the engine's Tween inside this class, which is why OnStart has to write ::Tween.
        float Tween = 0;
        void OnStart() override {
            StartRoutine(Wait());
            CallLater(Action<>(this, [this] { ++Calls; }), 0.1, 0.1);
            ::Tween::Run(Object(), "clock",
                         {.To = vec4(1), .Seconds = 10, .OnStep = [this](vec4 v) { Tween = v.x; }});
        }
        Routine Wait() {
            while (true) {
                co_await Seconds(0.1);
                ++Waits;
            }
        }
        void OnFrame() override { ++Frames; }
        void OnPhysicsStep() override { ++Steps; }
        // Puts four of the counters in one text, so two clocks, or one clock at two times, can be
        // compared at once. Steps is left out and compared by itself.
        std::string Said() const {
            return std::to_string(Frames) + " " + std::to_string(Waits) + " " + std::to_string(Calls) + " " +
                   std::to_string(Tween);
        }
    };
    SceneObject& game = Root();
    Clock& held = Box(game, "game", {0, 0}, {200, 200}).Object().Add<Clock>();
    held.Object().Add<Ear>();
    SceneObject& over = Root(10);
    Clock& spared = Box(over, "cross", {80, 80}, {20, 20}).Object().Add<Clock>();
    spared.Object().Add<Ear>();
    // Spares the whole tree under this canvas, so the cross inside keeps running and can be
    // touched.
    Standstill::Spare(over);
    Frames(30);
    std::string before = held.Said(), sparedBefore = spared.Said();
    EXPECT_EQ(before, sparedBefore);
    int steps = held.Steps;
    Engine::Suspend(true);
    // Made during the standstill and under the held canvas: it must not get a single frame until
    // the game goes on.
    SceneObject& late = SceneObject::Create("late", &game);
    Clock& made = late.Add<Clock>();
    Frames(300);
    heard.clear();
    // The held box lies under this point and has an Ear, yet hears nothing.
    Tap(Pixel(0, 0));
    Tap(Pixel(80, 80));
    EXPECT_EQ(heard, "cross down cross up cross click ");
    EXPECT_EQ(held.Said(), before);
    EXPECT_EQ(held.Steps, steps);
    EXPECT_EQ(made.Frames, 0);
    // 300 frames are 6 seconds, so about 60 waits and calls of 0.1 seconds, and the tween has come
    // past 0.6 of its 10 seconds.
    EXPECT_GT(spared.Waits, 50);
    EXPECT_GT(spared.Calls, 50);
    EXPECT_GT(spared.Tween, 0.6f);
    int waits = held.Waits;
    Engine::Suspend(false);
    // 12 frames are 0.24 seconds, enough for two more waits; one more or less depends on how much
    // of a wait was left when the game was held.
    Frames(12);
    EXPECT_NEAR(held.Waits, waits + 2, 1) << "what stood still hasn't grown older";
    EXPECT_EQ(made.Frames, 12);
    EXPECT_GT(made.Waits, 0);
}

TEST(ScrollView, GoesOnFromWhereADragBeganThatSomebodyHeldBack) {
    ScrollView& view = Scrolling(1000, 200);
    RectTransform& content = *view.Content;
    Frames(2);
    // The handlers are called directly here, so the test decides which of them the view hears.
    PointerEvent event{.Position = Pixel(0, 0), .PressPosition = Pixel(0, 0)};
    view.OnDragBegin(event);
    // Being switched off for a few frames must not make the view forget where the drag began.
    view.SetEnabled(false);
    Frames(3);
    view.SetEnabled(true);
    event.Position = Pixel(0, 20);
    view.OnDrag(event);
    // 20 units from the press on the screen, so 20 for the content, too.
    EXPECT_NEAR(content.Position.y, 20, 0.01f);
    // A changed press position without OnDragBegin marks another drag; following it with the old
    // start would move the content by 50 units at once.
    event.PressPosition = event.Position = Pixel(0, -50);
    view.OnDrag(event);
    EXPECT_NEAR(content.Position.y, 20, 0.01f) << "a new drag, whose beginning it hasn't heard, doesn't jump";
}
