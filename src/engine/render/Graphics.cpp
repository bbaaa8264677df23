#include "engine/render/Graphics.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <tuple>

#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"
#include "engine/render/SoftEdges.h"
#include "engine/scene/Scene.h"

namespace {

DrawList debugLines;
double ownSeconds = 0;

// What one camera sees, ready to be drawn.
struct View {
    const Camera* camera = nullptr;
    mat4 transform{1};
    DrawList solid;    // hides what is behind it
    DrawList edges;    // of the solid surfaces
    DrawList usual;    // may be hidden by solid surfaces
    DrawList inFront;  // isn't
};

// Is any of it in front of the camera and within its view?
bool IsInView(const Bounds& bounds, const mat4& transform) {
    int outside[5] = {};
    for (int corner = 0; corner < 8; ++corner) {
        vec4 point = transform * vec4(corner & 1 ? bounds.min.x : bounds.max.x,
                                      corner & 2 ? bounds.min.y : bounds.max.y,
                                      corner & 4 ? bounds.min.z : bounds.max.z, 1);
        outside[0] += point.x < -point.w;
        outside[1] += point.x > point.w;
        outside[2] += point.y < -point.w;
        outside[3] += point.y > point.w;
        outside[4] += point.w <= 0;
    }
    return std::none_of(std::begin(outside), std::end(outside), [](int count) { return count == 8; });
}

// What stands in a user interface is drawn with it.
bool IsInInterface(const SceneObject& object) {
    for (const SceneObject* each = &object; each; each = each->Parent())
        if (each->Rectangle()) return true;
    return false;
}

struct Seen {
    const Renderer* renderer;
    bool isSolid;
    SortingLayer layer;
    float order;
    int depth;  // in thousandths of a unit

    // Solid ones from near to far, since they hide what comes later. The others from far to near.
    auto Key() const {
        return isSolid ? std::tuple(0, 0, 0.0f, depth) : std::tuple(1, static_cast<int>(layer), order, -depth);
    }
};

// All cameras look more or less along z, so that tells what is nearer. Things of one plane keep the order in
// which they were created, however the camera is turned.
int DepthOf(const Renderer& renderer, const Bounds& bounds, bool isSolid) {
    float z = isSolid ? bounds.min.z : renderer.Object().Position().z;
    return static_cast<int>(std::lround(std::clamp(z, -1e6f, 1e6f) * 1000));
}

std::vector<Seen> SeenBy(const Camera& camera, const mat4& transform) {
    std::vector<Seen> all;
    for (const Renderer* renderer : Renderer::All()) {
        if (!renderer->IsRunning() || !camera.Sees(renderer->Object().Layer())) continue;
        Scene::Guard(*renderer, [&] {
            Bounds bounds = renderer->WorldBounds();
            if (!IsInView(bounds, transform) || IsInInterface(renderer->Object())) return;
            bool isSolid = renderer->IsSolid();
            all.push_back({renderer, isSolid, renderer->SortingLayer, renderer->SortingOrder,
                           DepthOf(*renderer, bounds, isSolid)});
        });
    }
    std::stable_sort(all.begin(), all.end(), [](const Seen& a, const Seen& b) { return a.Key() < b.Key(); });
    return all;
}

// From the lowest camera to the uppermost, without those that another one covers.
std::vector<const Camera*> RunningCameras() {
    std::vector<const Camera*> running;
    std::copy_if(Camera::All().begin(), Camera::All().end(), std::back_inserter(running),
                 [](const Camera* camera) { return camera->IsRunning(); });
    std::stable_sort(running.begin(), running.end(),
                     [](const Camera* a, const Camera* b) { return a->Order < b->Order; });
    auto covering =
        std::find_if(running.rbegin(), running.rend(), [](const Camera* each) { return each->Clears; });
    if (covering != running.rend()) running.erase(running.begin(), covering.base() - 1);
    return running;
}

void Gather(View& view, const Camera& camera) {
    view.camera = &camera;
    view.transform = camera.ViewProjection();
    for (DrawList* list : {&view.solid, &view.edges, &view.usual, &view.inFront}) list->Clear();
    for (const Seen& seen : SeenBy(camera, view.transform)) {
        DrawList& list = seen.isSolid                        ? view.solid
                         : seen.layer == SortingLayer::Front ? view.inFront
                                                             : view.usual;
        Scene::Guard(*seen.renderer, [&] { seen.renderer->Draw(list, camera); });
    }
    if (Graphics::SmoothsEdges) SoftEdges::Add(view.edges, view.solid, camera);
}

// What a camera sees, where things count as nearer than they are: at this share of their distance.
mat4 Nearer(const Camera& camera, float share) {
    mat4 projection = camera.Projection();
    if (!camera.IsFlat) projection[3][2] /= share;
    return projection * camera.ViewMatrix();
}

}  // namespace

bool Graphics::SmoothsEdges = true;

void Graphics::Draw() {
    if (!Display::IsOpen()) return;
    auto start = std::chrono::steady_clock::now();
    static std::vector<View> views;  // kept, so that their lists needn't grow again
    std::vector<const Camera*> cameras = RunningCameras();
    views.resize(cameras.size());
    for (std::size_t i = 0; i < views.size(); ++i) Gather(views[i], *cameras[i]);
    ownSeconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();

    Painter::DrawCalls = 0;
    glViewport(0, 0, static_cast<int>(Display::Size().x), static_cast<int>(Display::Size().y));
    Color back = views.empty() ? Color{0, 0, 0} : views.front().camera->Background;
    glDepthMask(GL_TRUE);
    glClearColor(back.r, back.g, back.b, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);

    // Each camera has its own range of depth, the uppermost the nearest. So all solid surfaces can come
    // first, and nothing is drawn where they will hide it.
    auto count = static_cast<float>(views.size());
    auto farEnd = [&](std::size_t index) { return 1 - static_cast<float>(index) / count; };
    for (std::size_t i = views.size(); i-- > 0;) {
        glDepthRangef(farEnd(i + 1), farEnd(i));
        Painter::DrawSolid(views[i].solid, views[i].transform);
    }
    for (std::size_t i = 0; i < views.size(); ++i) {
        const View& view = views[i];
        glDepthRangef(farEnd(i + 1), farEnd(i));
        Painter::Draw(view.edges, view.camera->Projection());
        // Pictures stand upright: slopes would cut off their feet. Surfaces may lie on others.
        Painter::Draw(view.usual, Nearer(*view.camera, 0.9f), Nearer(*view.camera, 0.99f));
        glDepthRangef(farEnd(i + 1), farEnd(i + 1));
        Painter::Draw(view.inFront, view.transform);
        if (view.camera->Sees(0)) Painter::Draw(debugLines, view.transform);
    }
    debugLines.Clear();
}

void Graphics::Draw(const DrawList& list, const mat4& transform) {
    if (Display::IsOpen()) Painter::Draw(list, transform);
}

void Graphics::AddDebugLine(vec3 from, vec3 to, Color color) {
    vec2 way(to - from);
    float length = std::hypot(way.x, way.y);
    if (length <= 0) return;
    vec3 side = vec3(-way.y, way.x, 0) * (0.02f / length);
    const vec3 corners[] = {from - side, to - side, to + side, from + side};
    debugLines.Quad(Texture::White(), corners, {{0, 0}, {1, 1}}, color);
}

int Graphics::DrawCalls() { return Painter::DrawCalls; }
double Graphics::OwnSeconds() { return ownSeconds; }
