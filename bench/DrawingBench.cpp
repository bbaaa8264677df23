/*
 * Times how long the engine takes to draw a still scene: one camera, 70 overlapping strips of mesh
 * and 300 sprites. DrawRace opens the display first, builds the scene with AddSurface and the
 * loaded sprite, and then draws it once per pass, summing Graphics::OwnSeconds for its counters.
 */
#include <benchmark/benchmark.h>

#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Graphics.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"

namespace {

constexpr double FrameSeconds = 1.0 / 60;

void AddSurface(Material& material, float x) {
    SceneObject& object = SceneObject::Create("surface");
    Mesh& mesh = object.Add<MeshFilter>().Own();
    for (int column = 0; column < 20; ++column) {
        float place = x + static_cast<float>(column) * 0.1f;
        mesh.Vertices.insert(mesh.Vertices.end(), {{place, -3, 2}, {place, -1, 2}});
        // The index of this column's upper vertex. Column 1 has last = 3 and closes the gap to
        // column 0 with the triangles 0, 1, 2 and 1, 3, 2; column 0 has no neighbour to join yet.
        int last = column * 2 + 1;
        if (column > 0)
            mesh.Triangles.insert(mesh.Triangles.end(),
                                  {last - 3, last - 2, last - 1, last - 2, last, last - 1});
    }
    mesh.Changed();
    object.Add<MeshRenderer>().Material = material;
}

// The engine's own work for the view of a full race, against the time that a frame has.
void DrawRace(benchmark::State& state) {
    if (!Display::Open(1280, 720, "Bench")) return state.SkipWithError("there is no display");
    SceneObject::Create("eye").Add<Camera>().Object().SetPosition({0, 0, -8});
    Material solid;
    solid.IsSolid = true;
    for (int i = 0; i < 70; ++i) AddSurface(solid, static_cast<float>(i) * 0.2f - 7);
    for (int i = 0; i < 300; ++i) {
        SceneObject& object = SceneObject::Create("picture");
        // Rows of 20: picture 45 stands in column 5 of row 2, at -2.5, -1.4.
        object.SetPosition({static_cast<float>(i % 20) * 0.5f - 5, static_cast<float>(i / 20) * 0.3f - 2, 0});
        object.Add<SpriteRenderer>().Sprite = Resources::Load<Sprite>("race/common/coin");
    }
    double own = 0;
    for (auto _ : state) {
        Graphics::Draw();
        own += Graphics::OwnSeconds();
    }
    own /= static_cast<double>(state.iterations());
    state.counters["draw calls"] = Graphics::DrawCalls();
    state.counters["own milliseconds"] = own * 1000;
    state.counters["share of a frame"] = own / FrameSeconds;
    // The library may call this function several times to settle the number of passes; without
    // clearing, the scenes would pile up.
    Scene::Clear();
}
BENCHMARK(DrawRace)->Unit(benchmark::kMillisecond);

}  // namespace
