// Everything that the engine can do, in one scene: a box bike rides over a hill, with dust, a trigger, sounds
// and a panel on top. Its picture lies in build/shots.

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/animation/Tween.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Graphics.h"
#include "engine/render/Mesh.h"
#include "engine/render/ParticleSystem.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

namespace {

// Flat up to x = 4, then a wave between 0 and 2.4 that repeats about every 25 units. The cosine
// starts at its peak, so the wave begins with height 0 and slope 0 and joins the flat part without
// a step. At x = 20 the angle is 4, its cosine about -0.65, and the height about 1.98.
float HillAt(float x) { return x < 4 ? 0 : 1.2f - 1.2f * std::cos((x - 4) * 0.25f); }

class WorkshopRow : public Component {
public:
    void Describe(Fields& fields) override {
        // Registers the method under a name, so that it can be called by code that knows nothing
        // of this class.
        fields.Operation("ScrollCellIndex", this, &WorkshopRow::ScrollCellIndex);
    }
    void ScrollCellIndex(int index) {
        // Indices count from 0 and riders from 1, so index 4 reads "Rider 5".
        Object().Find("Text")->Get<Label>()->SetText("Rider " + ToText(index + 1));
    }
};

// Rides by the same keys as a player.
class WorkshopBike : public Component {
public:
    Ref<Camera> Eye;

    void OnPhysicsStep() override {
        Ref<RigidBody> body = Get<RigidBody>();
        // The push ends at a speed of 12, but nothing brakes here, so a downhill stretch can still
        // carry the bike beyond it.
        if (Input::Axis("Accelerate") > 0 && body->Velocity().x < 12) body->AddForce({14, 0});
        vec3 place = Object().Position();
        Eye->Object().SetPosition({place.x + 1.5f, place.y + 1.6f, -4.5f});
    }
};

class WorkshopGate : public Component {
public:
    int Passed = 0;
    void OnTriggerEnter(Collider& other) override {
        // The wheels have colliders of their own but are named after their picture, so only the
        // frame is counted and one passage gives 1, not 3.
        if (other.Owner().Name() == "bike") ++Passed;
    }
};

void BuildHill() {
    std::vector<vec2> line;
    // Runs from x = -30 to 199.5 in steps of a half. The collider and both surfaces share these
    // points, so what is seen and what is ridden on agree.
    for (int i = -60; i < 400; ++i) line.push_back({i * 0.5f, HillAt(i * 0.5f)});
    SceneObject& hill = SceneObject::Create("hill");
    hill.Add<EdgeCollider>().SetPoints(line);
    // Static because the renderers keep referring to these after the function has returned.
    static Material materials[2];
    for (int part = 0; part < 2; ++part) {
        SceneObject& object = SceneObject::Create("surface", &hill);
        Mesh& mesh = object.Add<MeshFilter>().Own();
        for (vec2 point : line) {
            // Part 0 is the top of the ground, running from the front edge at z = -1.2 back to
            // 11.4. Part 1 is the front face, going 15 down from the same edge.
            vec3 far = part == 0 ? vec3(point, 11.4f) : vec3(point.x, point.y - 15, -1.2f);
            vec3 near(point, -1.2f);
            // The order is swapped for the face, so that in both parts the first vertex of a pair
            // is the lower one on screen and the triangles turn the same way.
            mesh.Vertices.insert(mesh.Vertices.end(), {part == 0 ? near : far, part == 0 ? far : near});
            mesh.Uv.insert(mesh.Uv.end(), {{point.x / 10, 0}, {point.x / 10, 1}});
            int last = static_cast<int>(mesh.Vertices.size()) - 1;
            // The first pair has nothing to connect to. With the second, last is 3 and the quad
            // becomes the triangles 0, 1, 2 and 1, 3, 2.
            if (last > 1)
                mesh.Triangles.insert(mesh.Triangles.end(),
                                      {last - 3, last - 2, last - 1, last - 2, last, last - 1});
        }
        mesh.Changed();
        materials[part].Picture =
            Resources::Load<Sprite>(part == 0 ? "race/desert/track/band" : "race/desert/track/face");
        materials[part].IsSolid = true;
        object.Add<MeshRenderer>().Material = materials[part];
    }
}

// The object is named after its picture's path, which is also the name to find it by.
SceneObject& AddPicture(SceneObject& parent, const char* path, vec3 place, int order) {
    SceneObject& object = SceneObject::Create(path, &parent);
    object.SetLocalPosition(place);
    SpriteRenderer& renderer = object.Add<SpriteRenderer>();
    renderer.Sprite = Resources::Load<Sprite>(path);
    renderer.SortingOrder = order;
    return object;
}

RigidBody& BuildBike(Camera& eye) {
    SceneObject& bike = SceneObject::Create("bike");
    // The wheels hang 0.45 lower and have a radius of 0.4, so 0.85 puts them exactly on the flat
    // start of the hill.
    bike.SetPosition({0, 0.85f, 1});
    RigidBody& body = bike.Add<RigidBody>();
    body.Inertia = 0.35f;
    BoxCollider& box = bike.Add<BoxCollider>();
    box.Size = {1.3f, 0.5f};
    box.Rebuild();
    for (float side : {-1.0f, 1.0f}) {
        SceneObject& wheel = AddPicture(bike, "bikes/first/wheel", {side * 0.65f, -0.45f, 0}, 1);
        RigidBody& wheelBody = wheel.Add<RigidBody>();
        wheelBody.SetMass(0.3f);
        CircleCollider& tyre = wheel.Add<CircleCollider>();
        tyre.Radius = 0.4f;
        tyre.Rebuild();
        WheelJoint& joint = bike.Add<WheelJoint>();
        // Repeats the local position of the wheel made above. The two have to change together.
        joint.Anchor = {side * 0.65f, -0.45f};
        joint.Frequency = 5;
        joint.Connect(wheelBody);
    }
    AddPicture(bike, "bikes/first/body", {0, 0, 0}, 2);
    SceneObject& dust = SceneObject::Create("dust", &bike);
    dust.SetLocalPosition({-0.9f, -0.7f, 0});
    dust.SetLocalEuler({0, 0, 75});
    ParticleSystem& plume = dust.Add<ParticleSystem>();
    plume.Pictures = {Resources::Load<Sprite>("race/common/dust-1"),
                      Resources::Load<Sprite>("race/common/dust-2")};
    plume.StartColour = plume.StartColourTo = Color::Hex("FFF0D8");
    // Pairs of age and size: a puff starts at 0.4, is full-grown after 0.4 of its life and shrinks
    // to nothing at the end.
    plume.SizeOverLife = {{0, 0.4f}, {0.4f, 1}, {1, 0}};
    plume.StartSpeed = Span(1, 3);
    plume.Rate = 30;
    bike.Add<WorkshopBike>().Eye = eye;
    return body;
}

}  // namespace

TEST(Workshop, EverythingWorksTogether) {
    ASSERT_TRUE(Display::Open(1280, 720, "Workshop"));
    Camera& eye = SceneObject::Create("eye").Add<Camera>();
    eye.Object().SetEuler({7, 7, 5.38f});
    eye.View = 85;
    eye.Background = Color::Hex("7CCBEF");
    BuildHill();
    RigidBody& bike = BuildBike(eye);
    SceneObject& gate = SceneObject::Create("gate");
    // Raised by 1 above the hill. The pole below is set at -1 to make up for it, which brings it
    // back to the hill's own height.
    gate.SetPosition({20, HillAt(20) + 1, 1});
    BoxCollider& area = gate.Add<BoxCollider>();
    area.Size = {2, 4};
    area.SetTrigger(true);
    WorkshopGate& counter = gate.Add<WorkshopGate>();
    AddPicture(gate, "race/common/checkpoint-pole", {0, -1, 0}, 0);

    SceneObject& panel = Resources::Load<Template>("test/WorkshopPanel")->Create();
    Ref<RecyclingList> list = panel.GetInChildren<RecyclingList>();
    panel.Find("Panel/List/Content/Row")->Add<WorkshopRow>();
    Ref<Button> button = panel.Find("Panel/Honk")->Get<Button>();
    AudioSource& horn = bike.Object().Add<AudioSource>();
    horn.SetClip(Resources::Load<AudioClip>("Trick"));
    int honks = 0;
    // The handler refers to locals of the test, so the button may be clicked only while the test
    // is running.
    button->Clicked.Add(Action<>(&horn, [&] {
        horn.Play();
        ++honks;
    }));
    Sequence(panel)
        .Scale(*panel.Find("Shout"), 1.1f, 0.3f, Ease::BackOut)
        .Scale(*panel.Find("Shout"), 1, 0.2f)
        .Start();
    Engine::Frame(0.02);
    // Many more items than fit on the panel. The check of CellCount at the end shows that cells
    // are reused rather than made for each item.
    list->RefillCellsWithStartIndexAndItemCount(4, 1000);

    Input::Simulate(Key::Up, true);
    // Three seconds of riding, 150 frames of 0.02, in which the bike has to pass the gate at x =
    // 20. The last argument is true in frames 0, 50 and 100.
    for (int i = 0; i < 150; ++i) Engine::Frame(0.02, i % 50 == 0);
    vec3 place = button->Object().Position() + vec3(0, 40, 0);
    Input::SimulateTouch(1, vec2(place), true);
    // Press and release each get a frame, or the button would never see the finger down. The
    // picture is taken in between, with the button held.
    Engine::Frame(0.02);
    EXPECT_TRUE(Display::SavePicture("build/shots/workshop.png"));
    Input::SimulateTouch(1, vec2(place), false);
    Engine::Frame(0.02);
    EXPECT_EQ(honks, 1);
    EXPECT_TRUE(horn.IsPlaying());
    EXPECT_GT(bike.Object().Position().x, 20);
    EXPECT_EQ(counter.Passed, 1);
    EXPECT_LE(list->CellCount(), 6);
    EXPECT_LT(Graphics::DrawCalls(), 40);
}
