/*
 * Keeps the list of living renderers and gives sprites, meshes and lines their world bounds and
 * their drawing. Bounds and drawing go through the same helpers or the same points, so a change to
 * one has to be made in the other. Sprites go on to the functions for pieces, meshes hand over a
 * whole surface, and lines become one quad for each stretch between two points.
 */
#include "engine/render/Renderer.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "engine/render/Pieces.h"
#include "engine/scene/Fields.h"

template struct Registered<SpriteRenderer>;
template struct Registered<MeshFilter>;
template struct Registered<MeshRenderer>;
template struct Registered<LineRenderer>;

static std::vector<Renderer*> renderers;

// This is the living list itself: creating or destroying a renderer while walking through it
// invalidates the iterators.
const std::vector<Renderer*>& Renderer::All() { return renderers; }

void Renderer::Describe(Fields& fields) {
    fields("SortingLayer", SortingLayer);
    fields("SortingOrder", SortingOrder);
    fields("Material", Material);
}

Material& Renderer::OwnMaterial() {
    // A material that was set after the last call is copied anew. The test for `_own` is needed as
    // well: with neither a material nor a copy, both sides of the comparison are null.
    if (!_own || Material != _own.get()) {
        _own = Material ? Material->Copy() : std::make_unique<::Material>();
        Material = *_own;
    }
    return *_own;
}

void Renderer::OnCreate() { renderers.push_back(this); }

// The list holds bare pointers, so each must leave it before its renderer is gone. The others keep
// their order.
void Renderer::OnDestroy() { std::erase(renderers, this); }

namespace {

Bounds InWorld(const SceneObject& object, const Bounds& local) {
    // Starts inside out, so that the first corner sets both ends. All eight corners are needed
    // because the object may be turned: a square of 1 turned by 45 degrees is about 1.41 wide.
    Bounds bounds{vec3(1e30f), vec3(-1e30f)};
    for (int corner = 0; corner < 8; ++corner)
        bounds.Include(
            object.ToWorld({corner & 1 ? local.min.x : local.max.x, corner & 2 ? local.min.y : local.max.y,
                            corner & 4 ? local.min.z : local.max.z}));
    return bounds;
}

}  // namespace

// --- Sprites ---

void SpriteRenderer::Describe(Fields& fields) {
    Renderer::Describe(fields);
    fields("Sprite", Sprite);
    fields("Tint", Tint);
    fields("FlipX", FlipX);
    fields("FlipY", FlipY);
    fields("Stretch", Stretch);
    fields("Look", Look);
}

static Rect PlaceOf(const SpriteRenderer& renderer) {
    Rect place = renderer.Sprite->Bounds();
    // The origin keeps its share of the size: from -0.5 with a size of 2, stretched to 4, the
    // rectangle starts at -1. Needs a sprite.
    if (renderer.Stretch.x > 0) place = {place.min / place.size * renderer.Stretch, renderer.Stretch};
    // Mirrors around the origin, not the middle: -1 to 3 becomes -3 to 1.
    if (renderer.FlipX) place.min.x = -place.min.x - place.size.x;
    if (renderer.FlipY) place.min.y = -place.min.y - place.size.y;
    return place;
}

Bounds SpriteRenderer::WorldBounds() const {
    if (!Sprite) return {Object().Position(), Object().Position()};
    Rect place = PlaceOf(*this);
    return InWorld(Object(), {vec3(place.min, 0), vec3(place.Max(), 0)});
}

void SpriteRenderer::Draw(DrawList& list, const Camera&) const {
    if (!Sprite || Tint.a <= 0) return;
    Rect area = Sprite->Area;
    // Begins at the far edge with a negative width: 0.25 with 0.5 becomes 0.75 with -0.5.
    // DrawStrips tells by the sign that it is mirrored.
    if (FlipX) area = {{area.min.x + area.size.x, area.min.y}, {-area.size.x, area.size.y}};
    if (FlipY) area = {{area.min.x, area.min.y + area.size.y}, {area.size.x, -area.size.y}};
    Color tint = Material ? Tint * Material->Color : Tint;
    // For tiling textures: three times the sprite's width takes three times the area, beyond the
    // picture's edge.
    if (Stretch.x > 0) area.size.x *= Stretch.x / Sprite->Size.x;
    ::Look look = Material && Look == ::Look::Plain ? Material->Look : Look;
    if (Stretch.x > 0 && !Sprite->Texture->Repeats()) {
        DrawSliced(list, *Sprite, PlaceOf(*this), Object().World(), tint, look);
    } else if (Stretch.x <= 0 && !Sprite->Strips.empty()) {
        DrawStrips(list, *Sprite, PlaceOf(*this), area, Object().World(), tint, look);
    } else {
        DrawPiece(list, *Sprite->Texture, PlaceOf(*this), area, Object().World(), tint, look);
    }
}

// --- Meshes ---

Mesh& MeshFilter::Own() {
    // A mesh that was set from elsewhere is returned as it is, so changing it changes it for its
    // other users too.
    if (!Mesh) {
        _own = std::make_unique<::Mesh>();
        Mesh = *_own;
    }
    return *Mesh;
}

void MeshRenderer::Describe(Fields& fields) {
    Renderer::Describe(fields);
    fields("Tint", Tint);
}

Bounds MeshRenderer::WorldBounds() const {
    Ref<MeshFilter> filter = Get<MeshFilter>();
    if (!filter || !filter->Mesh) return {Object().Position(), Object().Position()};
    return InWorld(Object(), filter->Mesh->Bounds());
}

void MeshRenderer::Draw(DrawList& list, const Camera&) const {
    Ref<MeshFilter> filter = Get<MeshFilter>();
    if (filter && filter->Mesh && Material) list.Surface(*filter->Mesh, *Material, Object().World(), Tint);
}

// --- Lines ---

void LineRenderer::Describe(Fields& fields) {
    Renderer::Describe(fields);
    fields("Points", Points);
    fields("Width", Width);
    fields("Tint", Tint);
    fields("Picture", Picture);
    fields("Look", Look);
}

Bounds LineRenderer::WorldBounds() const {
    Bounds bounds{Object().Position(), Object().Position()};
    for (vec3 point : Points) bounds.Include(Object().ToWorld(point));
    // Wider than the band, which reaches only half its width to each side. The width is in world
    // units and doesn't grow with the object.
    bounds.Include(bounds.min - vec3(Width));
    bounds.Include(bounds.max + vec3(Width));
    return bounds;
}

// White, fading at its long sides.
static const Texture& SoftBand() {
    static const auto* band = [] {
        std::string pixels(8 * 4, '\xFF');
        for (std::size_t row : {0, 7}) pixels.replace(row * 4, 4, 4, '\0');
        return new Texture(1, 8, pixels);
    }();
    return *band;
}

void LineRenderer::Draw(DrawList& list, const Camera&) const {
    const Texture& texture = Picture ? *Picture->Texture : SoftBand();
    Rect area = Picture ? Picture->Area : Rect{{0, 0}, {1, 1}};
    // Adding to i rather than subtracting from the size keeps an empty list from wrapping around.
    for (std::size_t i = 0; i + 1 < Points.size(); ++i) {
        vec3 from = Object().ToWorld(Points[i]), to = Object().ToWorld(Points[i + 1]);
        vec2 way(to - from);
        float length = std::hypot(way.x, way.y);
        // Also skips stretches that run only in depth; the length is divided by below.
        if (length < 1e-5f) continue;
        // At right angles to the way, half the width long: for (3, 4) and a width of 1 it is
        // (-0.4, 0.3).
        vec3 side = vec3(-way.y, way.x, 0) * (Width / 2 / length);
        const vec3 corners[] = {from - side, to - side, to + side, from + side};
        list.Quad(texture, corners, area, Tint, Look);
    }
}
