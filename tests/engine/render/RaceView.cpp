/*
 * Builds a still desert race scene in one go from the constructor of RaceView, out of sprites,
 * meshes, particles and two cameras. HeightAt ties the steps together: track, props and dust ask
 * it for the ground at their x, so a change to Hills moves them, while bike and coins stand at
 * fixed places. AddPicture and AddRibbon make what is drawn, and what covers what follows from
 * sorting orders and depths that must fit across all steps. The flat backdrop camera draws first,
 * and the eye draws over it without clearing.
 */
#include "RaceView.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "engine/render/Mesh.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"

namespace {

constexpr float Front = -1.2f;  // the track's near edge, and how far it reaches back
constexpr float Depth = 12.67f;
constexpr int BackdropLayer = 20;
constexpr vec2 BikePlace{-0.2f, 0.75f};
constexpr float BikeTurn = 36;

// The ride line, as points that a smooth line goes through.
constexpr vec2 Hills[] = {{-40, 0.5f},    {-16, 0.3f},    {-9, -0.2f},    {-5, -1.05f},   {-2.6f, -1},
                          {0, 0.05f},     {2, 1.12f},     {2.9f, 1.34f},  {3.9f, 0.9f},   {5.4f, -0.35f},
                          {7.2f, -0.75f}, {9.2f, -0.55f}, {11.6f, 0.75f}, {13.5f, 1.25f}, {17, 1.2f},
                          {24, 0.2f},     {34, 1},        {60, 0}};

// Joins the points with cubic curves that share one slope at each point, so the line has no kinks.
// Beyond the ends the height stays that of the outermost point: -50 gives 0.5 and 70 gives 0.
float HeightAt(float x) {
    auto slopeAt = [](std::size_t i) {
        if (i == 0 || i + 1 >= std::size(Hills)) return 0.0f;
        vec2 before = Hills[i] - Hills[i - 1], after = Hills[i + 1] - Hills[i];
        float a = before.y / before.x, b = after.y / after.x;
        // The harmonic mean keeps the curve from swinging past its points. At x = 2 the slopes
        // 0.535 and 0.244 give 0.336. At 2.9 they are 0.244 and -0.44, so the slope is 0 and the
        // top is exactly 1.34. The condition also keeps a + b from being zero.
        return a * b > 0 ? 2 * a * b / (a + b) : 0;
    };
    // Stops at the last point but one, so that i + 1 is a valid index whatever x is.
    std::size_t i = 0;
    while (i + 2 < std::size(Hills) && x > Hills[i + 1].x) ++i;
    float width = Hills[i + 1].x - Hills[i].x, t = std::clamp((x - Hills[i].x) / width, 0.0f, 1.0f);
    float u = 1 - t;
    return Hills[i].y * (1 + 2 * t) * u * u + Hills[i + 1].y * t * t * (3 - 2 * t) +
           width * t * u * (slopeAt(i) * u - slopeAt(i + 1) * t);
}

// The path is the object's name too, and place counts from the parent if there is one. The
// renderer is returned so that callers can go on to tint, scale or turn it.
SpriteRenderer& AddPicture(const std::string& path, vec3 place, int order, SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::Create(path, parent);
    object.SetLocalPosition(place);
    SpriteRenderer& renderer = object.Add<SpriteRenderer>();
    renderer.Sprite = Resources::Load<Sprite>(path);
    renderer.SortingOrder = order;
    return renderer;
}

// A ribbon of columns, each from its lower to its upper corner, over a stretch of the track.
template <class Column>
void AddRibbon(Material& material, int order, float from, float to, Column column) {
    SceneObject& object = SceneObject::Create(material.Picture->Name());
    Mesh& mesh = object.Add<MeshFilter>().Own();
    // The extra half step lets the last column in although x gathers rounding errors: from -24 to
    // -20 there are 41 columns, and the next piece starts where this one ends.
    for (float x = from; x < to + 0.05f; x += 0.1f) {
        auto [lower, upper, u, colour] = column(x);
        mesh.Vertices.insert(mesh.Vertices.end(), {lower, upper});
        mesh.Uv.insert(mesh.Uv.end(), {{u, 0}, {u, 1}});
        mesh.Colours.insert(mesh.Colours.end(), 2, colour.Packed());
        // The first column has no neighbour yet, as last is 1. From the second on, two triangles
        // close the gap to the column before: with last = 3 they are 0, 1, 2 and 1, 3, 2, both
        // turning the same way round.
        int last = static_cast<int>(mesh.Vertices.size()) - 1;
        if (last > 1)
            mesh.Triangles.insert(mesh.Triangles.end(),
                                  {last - 3, last - 2, last - 1, last - 2, last, last - 1});
    }
    mesh.Changed();
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.Material = material;
    renderer.SortingOrder = order;
}

// AddRibbon unpacks the fields by position, so their order matters.
struct Column {
    vec3 lower, upper;
    float u;
    Color colour;
};

}  // namespace

RaceView::RaceView() {
    AddBackdrop();
    AddTrack();
    AddProps();
    AddBike();
    AddDust();
    AddCamera();
}

void RaceView::AddCamera() {
    Camera& eye = SceneObject::Create("eye").Add<Camera>();
    eye.View = 85.8f;
    // Multiplied by the distance of 5.5 this is half of what the eye sees at z = 0. The eye stands
    // 0.3 of that to the right of the bike: -0.2 + 0.3 * 0.929 * 5.5 = 1.33.
    float half = std::tan(eye.View * DegreesToRadians / 2);
    eye.Object().SetPosition({BikePlace.x + 0.3f * half * 5.5f, BikePlace.y + 1.7f, -5.5f});
    eye.Object().SetEuler({7, 7, 5.38f});
    // Clearing would wipe out the backdrop, whose camera has the lower Order and has drawn
    // already.
    eye.Clears = false;

    // The sun's light lies over the road and the props, but behind the front face.
    SpriteRenderer& light = AddPicture("race/screen/sunlight", {}, 3);
    // This needs the place and turn that the eye got above. Only x and y are kept: at z = 0.2 the
    // light lies farther away than Front, so the solid face hides it by depth.
    vec3 sun = eye.ScreenToWorld({170, 630, 5.5f});
    light.Object().SetPosition({sun.x, sun.y, 0.2f});
    light.Object().SetLocalScale(vec3(760 * eye.UnitsPerPixel(5.5f) / 640));
    light.Tint = Color::Hex("FFCC8066");
    light.Look = Look::Light;
    SpriteRenderer& shade = AddPicture("race/screen/vignette", {}, 0, &eye.Object());
    // Measured at distance 1, where the vignette hangs before the eye. Its corner is then half of
    // 1280 by 720 pixels away from the middle, so it fits a display of that size.
    float perPixel = eye.UnitsPerPixel(1);
    shade.Object().SetLocalPosition({-640 * perPixel, 360 * perPixel, 1});
    shade.Object().SetLocalScale(vec3(perPixel));
    shade.SortingLayer = SortingLayer::Front;
}

Material& RaceView::Surface(const std::string& picture, bool isSolid) {
    // Each material has its own allocation, so references handed out earlier stay valid when the
    // vector grows. AddTrack holds band while it asks for face.
    Material& material = *_materials.emplace_back(std::make_unique<Material>());
    material.Picture = Resources::Load<Sprite>(picture);
    material.IsSolid = isSolid;
    return material;
}

void RaceView::AddBackdrop() {
    Camera& camera = SceneObject::Create("backdrop").Add<Camera>();
    camera.IsFlat = true;
    // On a display 720 pixels high one unit is one pixel, which is why the places below read as
    // pixels.
    camera.HalfHeight = 360;
    camera.Order = -1;
    camera.Layers = {BackdropLayer};
    AddPicture("race/desert/sky/sky", {-640, 360, 10}, -10, &camera.Object());
    SceneObject& horizon = SceneObject::Create("horizon", &camera.Object());
    // The opposite of the eye's roll in AddCamera. This camera isn't rolled itself, so the horizon
    // has to tilt for it, and both numbers must change together.
    horizon.SetLocalEuler({0, 0, -5.38f});
    horizon.SetLocalPosition({4, 47, 10});
    // Each layer has two pictures set at the same place, and then the same pair again 2048 further
    // on. For the first layer that is x = -1230 and 818. Orders -5 to -3 keep the layers over the
    // sky.
    const float scrolled[] = {330, 1020, 500}, lower[] = {0, 6, 26};
    for (int layer = 0; layer < 3; ++layer)
        for (int part = 0; part < 4; ++part)
            AddPicture(
                "race/desert/layers/layer" + std::to_string(layer + 1) + "-" + std::to_string(part % 2 + 1),
                {-900 - scrolled[layer] + 2048 * static_cast<float>(part / 2), -lower[layer], 0}, layer - 5,
                &horizon);
    camera.Object().SetLayerOfTree(BackdropLayer);
}

void RaceView::AddTrack() {
    Material& band = Surface("race/desert/track/band", true);
    Material& face = Surface("race/desert/track/face", true);
    for (float start = -24; start < 40; start += 4) {
        AddRibbon(band, 0, start, start + 4, [](float x) {
            // The drop over the last 0.1, as a slope; climbs count as 0. A slope of 0.2 is 11.3
            // degrees and gives the light 0.85, 0.86 and 0.90, so falling ground turns darker and
            // bluer, down to 0.7 at most.
            float y = HeightAt(x), fall = std::max(0.0f, (HeightAt(x - 0.1f) - y) * 10);
            float degrees = std::atan(fall) * RadiansToDegrees;
            auto light = [&](float loss) { return std::max(0.7f, 1 - loss * degrees); };
            return Column{
                {x, y, Front}, {x, y, Front + Depth}, x / 10, {light(0.0132f), light(0.012f), light(0.009f)}};
        });
        AddRibbon(face, 0, start, start + 4, [](float x) {
            float y = HeightAt(x);
            return Column{{x, y - 15, Front}, {x, y, Front}, x / 10, {}};
        });
    }
    AddRibbon(Surface("race/desert/track/strip-back", false), 1, -24, 40, [](float x) {
        float y = HeightAt(x);
        return Column{{x, y - 0.4f, Front + Depth}, {x, y + 2.6f, Front + Depth}, (x + 3) / 20, {}};
    });
    // A little nearer than the face, so that the face's depth doesn't hide it, and with an order
    // above that of the bike and the dust.
    AddRibbon(Surface("race/desert/track/strip-front", false), 50, -24, 40, [](float x) {
        float y = HeightAt(x);
        return Column{{x, y - 0.6f, Front - 0.01f}, {x, y + 0.7f, Front - 0.01f}, (x - 2.2f) / 10, {}};
    });
}

void RaceView::AddProps() {
    struct Thing {
        const char* picture;
        float x, z, up, size, turn;
    };
    const Thing things[] = {
        {"desert/props/mound", 3.2f, 9, 0, 1, 0},       {"desert/props/gum-2", 14.6f, 8.5f, 0, 1.2f, 0},
        {"desert/props/gum", -7.6f, 7.5f, 0, 1.35f, 0}, {"desert/props/truck", 10.9f, 7.2f, 0, 0.95f, 0},
        {"desert/props/mound", -5.4f, 6.5f, 0, 1, 0},   {"desert/props/boulder", -2.4f, 6.2f, 0, 0.8f, 0},
        {"desert/props/sign", 4.9f, 3.4f, 0, 1, 0},     {"common/checkpoint-pole", 12.6f, 0.9f, 0, 1.05f, 0},
        {"common/crate", 6.75f, 0.1f, 0, 1, 0},         {"common/crate", 7.85f, 0.05f, 0, 1, 1},
        {"common/crate", 7.34f, 0.05f, 1, 0.92f, -3},   {"common/barrel", 8.85f, 0, 0, 1, 2}};
    for (const Thing& thing : things) {
        float ground = HeightAt(thing.x);
        // Things farther than z = 2 get orders 2 and 3, nearer ones 4 and 5. So a shadow never
        // darkens a thing of its own group, and near things cover far ones. The shadow stays on
        // the ground even for the crate that is raised by 1.
        SpriteRenderer& shadow =
            AddPicture("race/common/shadow", {thing.x + 0.12f, ground + 0.02f, thing.z}, thing.z > 2 ? 2 : 4);
        shadow.Object().SetEuler({90, 0, 0});
        shadow.Object().SetLocalScale(vec3(0.6f, 0.24f, 1) * thing.size);
        SpriteRenderer& picture =
            AddPicture(std::string("race/") + thing.picture, {thing.x, ground - 0.03f + thing.up, thing.z},
                       thing.z > 2 ? 3 : 5);
        picture.Object().SetLocalScale(vec3(thing.size));
        picture.Object().SetEuler({0, 0, thing.turn});
    }
    // The third number isn't a depth but the coin's width: 0.55 shows it turned well to the side.
    const vec3 coins[] = {{2.7f, 2.75f, 1},  {4.06f, 3.45f, 0.86f}, {5.42f, 3.82f, 0.55f},
                          {6.78f, 3.64f, 1}, {8.14f, 2.91f, 0.9f},  {9.5f, 1.85f, 0.7f}};
    for (vec3 coin : coins) {
        SpriteRenderer& glow = AddPicture("race/common/glow", {coin.x, coin.y, 0.02f}, 6);
        glow.Tint = Color::Hex("FFBF4059");
        glow.Look = Look::Light;
        glow.Object().SetLocalScale(vec3(0.75f));
        AddPicture("race/common/coin", {coin.x, coin.y, 0}, 7).Object().SetLocalScale({coin.z, 1, 1});
        // Only coins that face the viewer fully, the first and the fourth, have a glint.
        if (coin.z < 1) continue;
        SpriteRenderer& glint = AddPicture("race/common/glint", {coin.x - 0.2f, coin.y + 0.22f, 0}, 8);
        glint.Object().SetLocalScale(vec3(0.62f));
        glint.Look = Look::Light;
    }
}

void RaceView::AddBike() {
    struct Part {
        const char* picture;
        float x, y, turn;
    };
    // Listed from back to front, since each part is drawn over those before it. The head takes
    // back half of the bike's turn: -16 here and 36 from the bike leave it at 20 degrees.
    const Part parts[] = {{"riders/first/arm-upper", -0.013f, 0.869f, 16},
                          {"riders/first/arm-lower", 0.07f, 0.581f, 110.8f},
                          {"riders/first/shin", -0.118f, 0.27f, 2.4f},
                          {"riders/first/boot", -0.1f, -0.15f, 0},
                          {"riders/first/thigh", -0.4f, 0.62f, 38.9f},
                          {"bikes/first/wheel", -0.65f, -0.45f, -20},
                          {"bikes/first/wheel", 0.65f, -0.45f, -20},
                          {"bikes/first/swingarm", -0.18f, -0.3f, 17.7f},
                          {"bikes/first/fork", 0.65f, -0.45f, 23.3f},
                          {"bikes/first/body", 0, 0, 0},
                          {"riders/first/shin", -0.12f, 0.268f, -5.5f},
                          {"riders/first/boot", -0.16f, -0.15f, 0},
                          {"riders/first/thigh", -0.4f, 0.62f, 38.5f},
                          {"riders/first/torso", -0.4f, 0.62f, -56},
                          {"riders/first/arm-upper", -0.013f, 0.869f, -2.5f},
                          {"riders/first/arm-lower", -0.026f, 0.569f, 107.6f},
                          {"riders/first/head", 0.095f, 0.906f, 2 - BikeTurn / 2}};
    SceneObject& bike = SceneObject::Create("bike");
    int order = 20;
    for (const Part& part : parts) {
        SpriteRenderer& picture = AddPicture(part.picture, {part.x, part.y, 0}, order, &bike);
        picture.Object().SetLocalEuler({0, 0, part.turn});
        // The first five parts, orders 20 to 24, are the far arm and leg and get a dull tint. A
        // part put in before them shifts this limit.
        if (order++ < 25) picture.Tint = Color::Hex("999EBD");
    }
    bike.SetPosition(vec3(BikePlace, 0));
    bike.SetEuler({0, 0, BikeTurn});
}

void RaceView::AddDust() {
    SceneObject& wheel = SceneObject::Create("dust");
    wheel.SetPosition({BikePlace.x - 0.7f, HeightAt(BikePlace.x - 0.7f) + 0.1f, 0});
    wheel.SetEuler({0, 0, 78});
    ParticleSystem& dust = wheel.Add<ParticleSystem>();
    for (const char* puff : {"dust-1", "dust-2", "dust-3"})
        dust.Pictures.push_back(Resources::Load<Sprite>(std::string("race/common/") + puff));
    dust.StartColour = dust.StartColourTo = Color::Hex("FFF5DE");
    dust.SizeOverLife = {{0, 0.2f}, {0.35f, 0.8f}, {1, 0.35f}};
    dust.ColourOverLife = {Color(), Color(), Color(), Color().WithAlpha(0)};
    dust.StartSpeed = Span(2.4f, 3);
    dust.StartLifetime = Span(1, 1.3f);
    dust.SpreadAngle = 12;
    dust.Rate = 22;
    dust.SortingOrder = 15;
    // No puff lives longer than 1.3 seconds, so after 3 the trail is fully grown. This has to
    // follow the settings above, as they shape the puffs.
    dust.Advance(3);
}
