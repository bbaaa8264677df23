/*
 * Draws small scenes into a real display and reads single pixels back, to hold the renderer to its
 * rules on sorting, cameras, looks, clipping and the number of draw calls. DrawingTest opens the
 * display and sets up a camera and plain squares; a test then changes the scene and calls Seen,
 * which draws a new frame before it reads. PixelAt alone reads what was drawn last, so tests that
 * use it directly must draw first. The race test puts up the whole RaceView instead, saves its
 * picture and checks a few colours and the cost.
 */
#include <GLES3/gl3.h>
#include <SDL_image.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "RaceView.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/render/Display.h"
#include "engine/render/Graphics.h"
#include "engine/render/LoadedPicture.h"
#include "engine/render/Mesh.h"
#include "engine/render/Pieces.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"

namespace {

const Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1}, Black{0, 0, 0};

// Rows count from the bottom, as OpenGL has them, and fractions of a pixel are cut off. The
// opacity is left out of the result.
std::string PixelAt(vec2 point) {
    std::uint8_t bytes[4];
    glReadPixels(static_cast<int>(point.x), static_cast<int>(point.y), 1, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                 bytes);
    return Color::Bytes(bytes[0], bytes[1], bytes[2]).ToHex();
}

// A flat camera that sees 10 units up and down from the middle, 10 pixels each, and plain squares before it.
class DrawingTest : public testing::Test {
protected:
    void SetUp() override {
        // If this fails, the test's body is skipped, so no test goes on with an empty Eye.
        ASSERT_TRUE(Display::Open(400, 200, "Test"));
        Eye = AddCamera(0);
    }

    // On 400 by 200 pixels the camera sees x from -20 to 20 and y from -10 to 10. It looks from z
    // = -10, so a smaller z is nearer.
    Camera& AddCamera(int order) {
        Camera& camera = SceneObject::Create("camera").Add<Camera>();
        camera.IsFlat = true;
        camera.HalfHeight = 10;
        camera.Order = order;
        camera.Object().SetPosition({0, 0, -10});
        return camera;
    }

    // Covers one unit to each side of its place, 20 pixels across. The picture is white, so the
    // tint is just the colour to expect.
    SpriteRenderer& Square(Color colour, vec3 place, int order = 0) {
        SpriteRenderer& square = SceneObject::Create("square").Add<SpriteRenderer>();
        square.Sprite = _plain;
        square.Tint = colour;
        square.SortingOrder = order;
        square.Object().SetPosition(place);
        return square;
    }

    // All callers share this one material.
    Material& Solid() {
        _solid.IsSolid = true;
        return _solid;
    }

    // Draws the whole scene anew, so a change made just before the call already counts. The point
    // is always placed by Eye, even where another camera draws on top.
    std::string Seen(float x, float y) {
        Graphics::Draw();
        return PixelAt(vec2(Eye->WorldToScreen({x, y, 0})));
    }

    Ref<Camera> Eye;

private:
    // Has to stand before _plain, whose initializer uses it: members are set up in the order of
    // their declaration.
    Texture _white{1, 1, std::string(4, '\xFF')};
    Material _solid;
    Sprite _plain = [this] {
        Sprite sprite;
        sprite.Texture = _white;
        sprite.Area = {{0, 0}, {1, 1}};
        sprite.Size = {2, 2};
        sprite.Origin = {1, 1};
        return sprite;
    }();
};

using Sorting = DrawingTest;
using Surfaces = DrawingTest;

}  // namespace

// Goes from the weakest rule to the strongest. Each step lets the square that just lost win by the
// next rule, while the earlier rules still speak against it.
TEST_F(Sorting, GoesByLayerThenOrderThenDepthThenCreation) {
    SpriteRenderer& first = Square(Red, {0, 0, 0});
    EXPECT_EQ(Seen(0, 0), "FF0000");
    SpriteRenderer& second = Square(Green, {0, 0, 0});
    EXPECT_EQ(Seen(0, 0), "00FF00");
    first.Object().SetActive(false);
    first.Object().SetActive(true);
    EXPECT_EQ(Seen(0, 0), "00FF00") << "switching it off and on again changes nothing";
    first.Object().SetPosition({0, 0, -1});
    EXPECT_EQ(Seen(0, 0), "FF0000") << "it is nearer";
    // Orders may be fractions: 0.5 is enough to beat the nearer square with order 0.
    second.SortingOrder = 0.5f;
    EXPECT_EQ(Seen(0, 0), "00FF00");
    first.SortingLayer = SortingLayer::Front;
    EXPECT_EQ(Seen(0, 0), "FF0000");
}

TEST_F(Sorting, SolidThingsHideWhatIsBehindThem) {
    Square(Red, {0, 0, 0}).Material = Solid();
    SpriteRenderer& other = Square(Green, {0, 0, 1}, 5);
    EXPECT_EQ(Seen(0, 0), "FF0000") << "whatever the order";
    other.Object().SetPosition({0, 0, -1});
    EXPECT_EQ(Seen(0, 0), "00FF00");
    other.Object().SetPosition({0, 0, 1});
    // Depth hides only within a sorting layer. The green square is behind the solid one again, yet
    // its layer brings it out.
    other.SortingLayer = SortingLayer::Front;
    EXPECT_EQ(Seen(0, 0), "00FF00");
}

TEST_F(Sorting, CamerasLieOverEachOther) {
    Square(Red, {0, 0, 0}).Material = Solid();
    SpriteRenderer& behind = Square(Blue, {0, 0, -5}, 9);
    behind.Object().SetLayer(3);
    // Blue is nearer and Eye has no list of layers, so it draws layer 3 along with the rest.
    EXPECT_EQ(Seen(0, 0), "0000FF") << "one camera sees everything";

    Camera& back = AddCamera(-1);
    // From here on layer 3 belongs to this camera, and Eye leaves the blue square out.
    back.Layers = {3};
    back.Background = Green;
    EXPECT_EQ(Seen(0, 0), "FF0000") << "the upper camera covers the lower one's picture";
    // Eye still clears to black, which wipes out the green background drawn before it.
    EXPECT_EQ(Seen(5, 0), "000000");
    Eye->Clears = false;
    EXPECT_EQ(Seen(0, 0), "FF0000");
    EXPECT_EQ(Seen(5, 0), "00FF00");
    back.Order = 1;
    // Now this camera draws last, and without clearing it lays only its blue square over the red
    // one.
    back.Clears = false;
    EXPECT_EQ(Seen(0, 0), "0000FF");
    back.SetEnabled(false);
    EXPECT_EQ(Seen(0, 0), "FF0000") << "what belongs to a camera that is off isn't seen by others";
    EXPECT_EQ(Camera::Find("camera"), Eye);
}

TEST_F(Surfaces, HaveSoftEdges) {
    SceneObject& object = SceneObject::Create("triangle");
    Mesh& mesh = object.Add<MeshFilter>().Own();
    mesh.Vertices = {{-8, -8, 0}, {8, -5, 0}, {0, 8, 0}};
    mesh.Triangles = {0, 1, 2};
    mesh.Changed();
    object.Add<MeshRenderer>().Material = Solid();
    auto countTones = [&] {
        std::set<std::string> tones;
        for (float x = -6; x < 6; x += 0.3f) {
            // The edge rises 3 units over 16, so at x = 0 it is at -6.5 and the sample at -6.55,
            // half a pixel outside. Such points show mixed tones only if edges are smoothed;
            // otherwise they are black or white.
            float y = -8 + (x + 8) * 3 / 16 - 0.05f;  // just below the lower edge
            tones.insert(Seen(x, y));
        }
        return tones.size();
    };
    EXPECT_GT(countTones(), 4u);
    EXPECT_EQ(Seen(0, 0), "FFFFFF");
    EXPECT_EQ(Seen(0, -8), "000000");
    Graphics::SmoothsEdges = false;
    EXPECT_LE(countTones(), 2u) << "a player with a weak device may do without";
}

TEST_F(Surfaces, AreDrawnAsTheirLookWantsIt) {
    Square(Color{0.5f, 0.5f, 0.5f}, {0, 0, 1});
    SpriteRenderer& square = Square(Color{0.2f, 0.4f, 0}, {0, 0, 0});
    // Light adds to what is behind it: 0.5 + 0.2, 0.5 + 0.4 and 0.5 + 0 make B3, E6 and 80. The
    // other two replace it here.
    const std::pair<Look, const char*> looks[] = {
        {Look::Plain, "336600"}, {Look::Light, "B3E680"}, {Look::Grey, "336600"}};
    for (auto [look, colour] : looks) {
        square.Look = look;
        EXPECT_EQ(Seen(0, 0), colour);
    }
    // Their vertices have no opacity, and aren't invisible for that.
    square.Object().SetActive(false);
    SceneObject& object = SceneObject::Create("belt");
    Mesh& mesh = object.Add<MeshFilter>().Own();
    mesh.Vertices = {{-8, -8, 0}, {8, -8, 0}, {0, 8, 0}};
    mesh.Triangles = {0, 1, 2};
    mesh.Colours.assign(3, Color{0, 0, 0, 0}.Packed());
    mesh.Changed();
    MeshRenderer& belt = object.Add<MeshRenderer>();
    belt.OwnMaterial().Look = Look::Shading;
    EXPECT_EQ(Seen(0, 0), "CCCCCC");
    // The strength of a shadow comes from the brightness of its vertices, not from their opacity.
    // At 0 the grey square behind shows unchanged as 80; at 1, set below, the black covers it
    // fully.
    belt.OwnMaterial().Look = Look::Shadow;
    belt.OwnMaterial().Color = Black;
    EXPECT_EQ(Seen(0, 0), "808080");
    mesh.Colours.assign(3, Color{1, 1, 1, 0}.Packed());
    mesh.Changed();
    EXPECT_EQ(Seen(0, 0), "000000");
}

TEST_F(Surfaces, AreDrawnInFewCalls) {
    for (int i = 0; i < 300; ++i)
        Square(Red, {static_cast<float>(i % 20 - 10), static_cast<float>(i / 20 - 7), 0}, i % 7);
    for (int i = 0; i < 70; ++i) {
        SceneObject& object = SceneObject::Create("surface");
        Mesh& mesh = object.Add<MeshFilter>().Own();
        mesh.Vertices = {{-1, -1, 0}, {1, -1, 0}, {0, 1, 0}};
        mesh.Triangles = {0, 1, 2};
        mesh.Changed();
        object.Add<MeshRenderer>().Material = Solid();
        object.SetPosition({static_cast<float>(i % 10), 0, 1});
    }
    Graphics::Draw();
    // There are 370 things. Even if each of the 70 surfaces takes a call of its own, ten are left
    // for the 300 squares in their seven orders.
    EXPECT_LE(Graphics::DrawCalls(), 80);
    Eye->Object().SetPosition({500, 0, -10});
    Graphics::Draw();
    EXPECT_EQ(Graphics::DrawCalls(), 0) << "nothing is in view";
}

TEST_F(DrawingTest, ListsAreClipped) {
    DrawList list;
    mat4 toScreen(1);
    // Turns pixels into the range from -1 to 1: x = 100 becomes 100 * 2 / 400 - 1 = -0.5.
    toScreen[0][0] = 2.0f / 400;
    toScreen[1][1] = 2.0f / 200;
    toScreen[3] = vec4(-1, -1, 0, 1);
    // The second pair is a size, so the clip holds pixels 100 to 139 across and 50 to 79 up. It
    // applies to pieces added after it, until it is lifted below.
    list.SetClip(Rect{{100, 50}, {40, 30}});
    DrawPiece(list, Texture::White(), {{0, 0}, {400, 200}}, {{0, 0}, {1, 1}}, mat4(1), Red);
    list.SetClip({});
    DrawPiece(list, Texture::White(), {{300, 0}, {100, 200}}, {{0, 0}, {1, 1}}, mat4(1), Green);
    // Gives the list a fresh black picture to lie on.
    Graphics::Draw();
    Graphics::Draw(list, toScreen);
    EXPECT_EQ(PixelAt({100, 50}), "FF0000");
    EXPECT_EQ(PixelAt({139, 79}), "FF0000");
    for (vec2 outside : {vec2(99, 60), vec2(140, 60), vec2(120, 49), vec2(120, 80)})
        EXPECT_EQ(PixelAt(outside), "000000");
    EXPECT_EQ(PixelAt({350, 100}), "00FF00");
}

TEST_F(DrawingTest, PictureGrowsWithTheDisplay) {
    // Out of sight at first, as 400 pixels reach only to x = 20. At 800 the scale stays 10 pixels
    // a unit and the view reaches to 40.
    Square(Red, {30, 0, 0});
    EXPECT_EQ(Seen(0, 0), "000000");
    Display::SetSize(800, 200);
    EXPECT_EQ(Seen(30, 0), "FF0000");
}

// Its picture is to be held beside the target of the game's looks.
TEST(Race, IsDrawnWithAllThatBelongsToIt) {
    ASSERT_TRUE(Display::Open(1280, 720, "Race"));
    // Comes before the view, whose constructor already runs the dust on for 3 seconds.
    Random::Seed(5);
    RaceView view;
    Graphics::Draw();
    EXPECT_TRUE(Display::SavePicture("build/shots/render-race.png"));
    EXPECT_LE(Graphics::DrawCalls(), 60);
    // Takes y from the top, as one reads it off the saved picture. The points below fit the camera
    // and hills of RaceView and must move with them.
    auto colourAt = [](float x, float y) { return Color::Hex(PixelAt({x, 720 - y})); };
    Color sky = colourAt(640, 60), road = colourAt(250, 440), rock = colourAt(700, 600);
    EXPECT_GT(sky.b, sky.r + 0.3f);
    EXPECT_GT(road.r, road.b + 0.2f);
    EXPECT_LT(rock.g, 0.3f);
}

// Portraits come from anywhere.
TEST_F(DrawingTest, PicturesAreReadWhileTheGameRunsUnlessTheyAreTooLarge) {
    std::uint32_t pixels[4 * 2];
    std::fill(std::begin(pixels), std::end(pixels), 0xFF0000FF);  // red
    // The surface uses the pixels where they are, so they must outlive it. A row is 4 pixels of 4
    // bytes, hence 16.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels, 4, 2, 32, 16, SDL_PIXELFORMAT_RGBA32);
    auto save = [&](bool isPng) {
        std::string bytes(4096, '\0');
        SDL_RWops* file = SDL_RWFromMem(bytes.data(), 4096);
        isPng ? IMG_SavePNG_RW(surface, file, 0) : IMG_SaveJPG_RW(surface, file, 0, 95);
        // The position after writing is the length of the picture. That is why the savers are told
        // with 0 not to close the file.
        bytes.resize(static_cast<std::size_t>(SDL_RWtell(file)));
        SDL_RWclose(file);
        return bytes;
    };
    std::string png = save(true), jpeg = save(false), huge = png;
    // A PNG holds its width in bytes 16 to 19, highest first, so 4 becomes 0x7F04, which is 32516.
    huge[18] = 0x7F;  // the upper byte of its width
    SDL_FreeSurface(surface);
    for (const std::string& bytes : {png, jpeg}) {
        std::unique_ptr<LoadedPicture> picture = LoadedPicture::Read(bytes);
        ASSERT_TRUE(picture);
        EXPECT_EQ(picture->Size, vec2(4, 2));
        Square(Color{1, 1, 1}, {0, 0, 0}).Sprite = picture.get();
        // JPEG may shift the colour a little, so only the first digit of red is compared.
        EXPECT_EQ(Seen(0, 0).substr(0, 1), "F");
    }
    // Too wide, cut short in both formats, another format, nothing at all, and a good picture with
    // so much behind it that it exceeds MostBytes.
    for (const std::string& bytes : {huge, png.substr(0, 40), jpeg.substr(0, 30), std::string("GIF89a"),
                                     std::string(), png + std::string(LoadedPicture::MostBytes, ' ')})
        EXPECT_FALSE(LoadedPicture::Read(bytes)) << bytes.size();
}
