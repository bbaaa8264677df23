/*
 * Lays out, draws and hit-tests the user interface from one flat list, `stage`. `Walk` collects
 * layers, masks and rectangles from the trees of the root canvases and is repeated only when
 * `IsValid` fails. `Ui::Layout` then places everything and works out the clips; `Ui::Draw` goes
 * through the layers from back to front, and `Ui::HitsAt` through the same ones from front to
 * back. Both rely on the last `Ui::Layout`.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>

#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Graphics.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"

template struct Registered<Canvas>;

namespace {

// The enabled canvases in the order they were enabled, which decides between roots of equal
// `Order`.
std::vector<Canvas*> canvases;

// A mask, within the one around it.
struct Clip {
    RectTransform* mask;
    int outer;  // -1: none
    Rect rect;  // in pixels
};

// What can be seen. Either a graphic or a renderer.
struct Item {
    Ref<Graphic> graphic;
    Ref<Renderer> renderer;
    Ref<RectTransform> rectangle;
    // An index into `Stage::clips`, not a pointer, as that vector grows during the walk; -1 for
    // none.
    int clip = -1;
};

// One canvas, or a part of it with an order of its own.
struct Layer {
    int order;
    std::vector<Item> items;
};

// What a canvas asked for when the stage was walked.
struct Wish {
    const Canvas* canvas;
    bool hasOwnOrder;
    int order;
};

// What has to be placed, parents first.
struct Place {
    RectTransform* rectangle;
    std::vector<std::pair<Component*, LayoutController*>> controllers;
};

// All of it as it lies on each other. It is walked anew only when something of it has come, gone or moved to
// another place in its tree.
struct Stage {
    std::uint64_t stamp = 0;
    std::vector<Canvas*> roots;
    std::vector<Place> places;
    std::vector<Clip> clips;
    std::vector<Layer> layers;
    std::vector<Wish> wishes;

    bool IsValid() const;
    void Walk();
    void Collect(SceneObject& object, std::size_t layer, int clip);
    void Arrange();
    void PlaceClips();
    bool IsClipped(const Item& item, vec2 point) const {
        return item.clip >= 0 && !clips[static_cast<std::size_t>(item.clip)].rect.Contains(point);
    }
};
Stage stage;

bool Stage::IsValid() const {
    // `Order` and `HasOwnOrder` are plain fields that can change without a new stamp, so they are
    // compared with what the walk noted. The stamp is compared first: if it differs, the canvas
    // pointers aren't touched.
    return stamp == SceneObject::InterfaceStamp() && std::ranges::all_of(wishes, [](const Wish& wish) {
               return wish.canvas->HasOwnOrder == wish.hasOwnOrder && wish.canvas->Order == wish.order;
           });
}

void Stage::Walk() {
    stamp = SceneObject::InterfaceStamp();
    places.clear();
    clips.clear();
    layers.clear();
    roots.clear();
    wishes.clear();
    for (const Canvas* canvas : canvases) wishes.push_back({canvas, canvas->HasOwnOrder, canvas->Order});
    std::ranges::copy_if(canvases, std::back_inserter(roots),
                         [](Canvas* canvas) { return canvas->IsRoot(); });
    for (Canvas* root : roots) {
        layers.push_back({root->Order, {}});
        Collect(root->Object(), layers.size() - 1, -1);
    }
    // Sorted only now, because `Collect` refers to layers by index. A stable sort keeps layers of
    // equal order as they were found, the later ones on top.
    std::ranges::stable_sort(layers, {}, &Layer::order);
}

// Goes down the tree, handing each child the layer and clip it belongs to. An object that isn't
// shown, or whose canvas is disabled, ends the walk for all below it.
void Stage::Collect(SceneObject& object, std::size_t layer, int clip) {
    if (!object.IsShown()) return;
    if (Ref<Canvas> canvas = object.Get<Canvas>()) {
        if (!canvas->Enabled()) return;
        // A nested canvas with its own order leaves the layer around it, and the masks around it
        // no longer cut it.
        if (!canvas->IsRoot() && canvas->HasOwnOrder) {
            layers.push_back({canvas->Order, {}});
            layer = layers.size() - 1;
            clip = -1;
        }
    }
    Place place{object.Rectangle(), {}};
    bool masks = false;
    for (const auto& component : object.Components()) {
        if (!component->IsRunning()) continue;
        if (auto* graphic = dynamic_cast<Graphic*>(component.get())) {
            layers[layer].items.push_back({graphic, {}, place.rectangle, clip});
        } else if (auto* renderer = dynamic_cast<Renderer*>(component.get())) {
            layers[layer].items.push_back({{}, renderer, {}, clip});
        } else if (auto* controller = dynamic_cast<LayoutController*>(component.get())) {
            place.controllers.emplace_back(component.get(), controller);
        }
        masks = masks || dynamic_cast<Mask*>(component.get());
    }
    if (masks && place.rectangle) {
        // Comes after the object's own items were added, so a mask cuts its children but not
        // itself. Outer masks are added before inner ones, which `PlaceClips` needs.
        clips.push_back({place.rectangle, clip, {}});
        clip = static_cast<int>(clips.size()) - 1;
    }
    // Before the children, so that `places` has parents first.
    if (place.rectangle) places.push_back(std::move(place));
    for (int i = 0; i < object.ChildCount(); ++i) Collect(object.Child(i), layer, clip);
}

void Stage::Arrange() {
    for (Canvas* root : roots)
        // One unit of a canvas is `Scale` pixels, so that the world of user interfaces is the screen.
        root->Object().SetLocalPose(vec3(Display::Size() / 2.0f, 0), quat(1, 0, 0, 0), vec3(root->Scale));
    RectTransform::ParentsFirst pass;
    for (const Place& place : places) {
        place.rectangle->Rect();
        for (auto [component, controller] : place.controllers)
            Scene::Guard(*component, [controller = controller] { controller->Arrange(); });
    }
}

void Stage::PlaceClips() {
    for (Clip& clip : clips) {
        vec3 corners[4];
        clip.mask->WorldCorners(corners);
        Bounds bounds{corners[0], corners[0]};
        // The upright box around all four corners, so a turned mask clips by that box and not by
        // its slanted edges.
        for (vec3 corner : corners) bounds.Include(corner);
        if (clip.outer >= 0) {
            // Already final, since an outer mask has the smaller index.
            const Rect& outer = clips[static_cast<std::size_t>(clip.outer)].rect;
            bounds.min = glm::max(bounds.min, vec3(outer.min, 0));
            // The inner `max` keeps masks that don't overlap from getting a negative size: with an
            // outer one from 0 to 100 and an inner one from 150 to 200, both ends become 150 and
            // the width 0.
            bounds.max = glm::max(bounds.min, glm::min(bounds.max, vec3(outer.Max(), 0)));
        }
        clip.rect = {vec2(bounds.min), vec2(bounds.Size())};
    }
}

}  // namespace

void Canvas::Describe(Fields& fields) {
    fields("Order", Order);
    fields("HasOwnOrder", HasOwnOrder);
    fields("Scale", Scale);
}

void Canvas::OnCreate() { Object().GetOrAdd<RectTransform>()._canvas = this; }

void Canvas::OnEnable() { canvases.push_back(this); }

void Canvas::OnDisable() { std::erase(canvases, this); }

// Searches from the parent on, so that the canvas doesn't find itself.
bool Canvas::IsRoot() const { return !Object().Parent() || !Of(*Object().Parent()); }

vec2 Canvas::Size() const { return Display::Size() / Scale; }

Ref<Canvas> Canvas::Of(const SceneObject& object) { return object.GetInParents<Canvas>(); }

void Ui::Layout() {
    if (!stage.IsValid()) {
        stage.Walk();
        stage.Arrange();  // what is new finds its size here, and its place below
    }
    stage.Arrange();
    stage.PlaceClips();
}

void Ui::Draw() {
    vec2 size = Display::Size();
    mat4 toScreen(1);
    // Maps pixels to the range from -1 to 1: at a width of 1920, x = 0 becomes -1 and x = 1920
    // becomes 1. The depth is flattened to 0, so only the order of drawing decides what covers
    // what.
    toScreen[0][0] = 2 / size.x;
    toScreen[1][1] = 2 / size.y;
    toScreen[2][2] = 0;
    toScreen[3] = vec4(-1, -1, 0, 1);
    static const Camera none;
    DrawList list;
    for (const Layer& layer : stage.layers) {
        for (const Item& item : layer.items) {
            list.SetClip(item.clip < 0
                             ? std::nullopt
                             : std::optional(stage.clips[static_cast<std::size_t>(item.clip)].rect));
            // Checked again for each drawing, because the list may come from the walk of an
            // earlier frame.
            if (item.graphic && item.graphic->IsRunning() && item.rectangle) {
                Rect rect = item.rectangle->Rect();
                Scene::Guard(*item.graphic,
                             [&] { item.graphic->Draw(list, rect, item.rectangle->Object().World()); });
            } else if (item.renderer && item.renderer->IsRunning()) {
                Scene::Guard(*item.renderer, [&] { item.renderer->Draw(list, none); });
            }
        }
    }
    Graphics::Draw(list, toScreen);
}

// The topmost hit comes first, as the order of drawing is reversed. An object with several
// graphics that take touches is listed once for each of them that is hit.
std::vector<Ref<SceneObject>> Ui::HitsAt(vec2 point) {
    std::vector<Ref<SceneObject>> hits;
    for (auto layer = stage.layers.rbegin(); layer != stage.layers.rend(); ++layer) {
        for (auto item = layer->items.rbegin(); item != layer->items.rend(); ++item) {
            if (!item->graphic || !item->graphic->TakesTouches || !item->graphic->IsRunning()) continue;
            // What a mask cuts away can't be touched either.
            if (stage.IsClipped(*item, point) || !item->rectangle || !item->rectangle->Contains(point))
                continue;
            hits.push_back(item->rectangle->Object());
        }
    }
    return hits;
}
