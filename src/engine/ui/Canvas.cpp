#include "engine/ui/Canvas.h"

#include <algorithm>
#include <map>

#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Graphics.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"

static const Registered<Canvas> registered("Canvas");

namespace {

std::vector<Canvas*> canvases;

// Everything that is shown, as it lies on each other: first the canvases by their order, then as the trees
// have it.
struct Layer {
    int order;
    std::vector<Ui::Item> items;
};
std::vector<Layer> layers;

std::optional<Rect> Intersect(const std::optional<Rect>& a, const Rect& b) {
    if (!a) return b;
    vec2 min(std::max(a->min.x, b.min.x), std::max(a->min.y, b.min.y));
    vec2 max(std::min(a->Max().x, b.Max().x), std::min(a->Max().y, b.Max().y));
    return Rect{min, {std::max(0.0f, max.x - min.x), std::max(0.0f, max.y - min.y)}};
}

Rect ScreenRect(RectTransform& rectangle) {
    vec3 corners[4];
    rectangle.WorldCorners(corners);
    Bounds bounds{corners[0], corners[0]};
    for (vec3 corner : corners) bounds.Include(corner);
    return {vec2(bounds.min), vec2(bounds.Size())};
}

void Collect(SceneObject& object, std::size_t layer, std::optional<Rect> clip) {
    if (!object.IsShown()) return;
    if (Ref<Canvas> canvas = object.Get<Canvas>()) {
        if (!canvas->Enabled()) return;
        if (!canvas->IsRoot() && canvas->HasOwnOrder) {
            layers.push_back({canvas->Order, {}});
            layer = layers.size() - 1;
            clip.reset();
        }
    }
    for (const auto& component : object.Components()) {
        if (!component->IsRunning()) continue;
        if (auto* graphic = dynamic_cast<Graphic*>(component.get()))
            layers[layer].items.push_back({graphic, &object, clip});
        else if (dynamic_cast<Renderer*>(component.get()))
            layers[layer].items.push_back({{}, &object, clip});
    }
    if (Ref<Mask> mask = object.Get<Mask>(); mask && mask->Enabled())
        if (Ref<RectTransform> rectangle = object.Get<RectTransform>())
            clip = Intersect(clip, ScreenRect(*rectangle));
    for (int i = 0; i < object.ChildCount(); ++i) Collect(object.Child(i), layer, clip);
}

void Place(SceneObject& object) {
    if (!object.IsShown()) return;
    if (Ref<RectTransform> rectangle = object.Get<RectTransform>()) rectangle->Rect();
    for (const auto& component : object.Components())
        if (auto* group = dynamic_cast<LayoutController*>(component.get()); group && component->IsRunning())
            Scene::Guard(*component, [&] { group->Arrange(); });
    for (int i = 0; i < object.ChildCount(); ++i) Place(object.Child(i));
}

}  // namespace

void Canvas::Describe(Fields& fields) {
    fields("Order", Order);
    fields("HasOwnOrder", HasOwnOrder);
    fields("Scale", Scale);
}

void Canvas::OnCreate() { Object().GetOrAdd<RectTransform>(); }

void Canvas::OnEnable() { canvases.push_back(this); }

void Canvas::OnDisable() { std::erase(canvases, this); }

bool Canvas::IsRoot() const { return !Object().Parent() || !Of(*Object().Parent()); }

vec2 Canvas::Size() const { return Display::Size() / Scale; }

Ref<Canvas> Canvas::Of(const SceneObject& object) { return object.GetInParents<Canvas>(); }

void Ui::Layout() {
    layers.clear();
    std::vector<Canvas*> roots;
    std::copy_if(canvases.begin(), canvases.end(), std::back_inserter(roots),
                 [](Canvas* canvas) { return canvas->IsRoot(); });
    for (Canvas* canvas : roots) {
        // One unit of a canvas is `Scale` pixels, so that the world of user interfaces is the screen.
        SceneObject& object = canvas->Object();
        object.SetLocalPose(vec3(Display::Size() / 2.0f, 0), quat(1, 0, 0, 0), vec3(canvas->Scale));
        Place(object);
        layers.push_back({canvas->Order, {}});
        Collect(object, layers.size() - 1, {});
    }
    std::stable_sort(layers.begin(), layers.end(),
                     [](const Layer& a, const Layer& b) { return a.order < b.order; });
}

void Ui::Draw() {
    vec2 size = Display::Size();
    mat4 toScreen(1);
    toScreen[0][0] = 2 / size.x;
    toScreen[1][1] = 2 / size.y;
    toScreen[2][2] = 0;
    toScreen[3] = vec4(-1, -1, 0, 1);
    static const Camera none;
    DrawList list;
    for (const Layer& layer : layers) {
        for (const Item& item : layer.items) {
            if (!item.object || !item.object->IsShown()) continue;
            list.SetClip(item.clip);
            if (item.graphic) {
                Ref<RectTransform> rectangle = item.object->Get<RectTransform>();
                if (!rectangle) continue;
                Scene::Guard(*item.graphic,
                             [&] { item.graphic->Draw(list, rectangle->Rect(), item.object->World()); });
            } else if (Ref<Renderer> renderer = item.object->Get<Renderer>()) {
                Scene::Guard(*renderer, [&] { renderer->Draw(list, none); });
            }
        }
    }
    Graphics::Draw(list, toScreen);
}

std::vector<Ref<SceneObject>> Ui::HitsAt(vec2 point) {
    std::vector<Ref<SceneObject>> hits;
    for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer) {
        for (auto item = layer->items.rbegin(); item != layer->items.rend(); ++item) {
            if (!item->graphic || !item->graphic->TakesTouches || !item->object->IsShown()) continue;
            if (item->clip && !item->clip->Contains(point)) continue;
            Ref<RectTransform> rectangle = item->object->Get<RectTransform>();
            if (rectangle && rectangle->Contains(point)) hits.push_back(item->object);
        }
    }
    return hits;
}
