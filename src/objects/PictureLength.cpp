/*
 * Fits pictures to the level when their objects start. PictureLength turns the object's scale into
 * a stretch of its sprite. WaterLook takes the bounds of its polygon collider and builds flat
 * meshes from them through AddSheet: a surface, a front, and foam where a ray finds a bank.
 */
#include "objects/PictureLength.h"

#include <algorithm>

#include "data/LevelData.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"

template struct Registered<PictureLength>;
template struct Registered<WaterLook>;

void PictureLength::OnStart() {
    Ref<SpriteRenderer> picture = Get<SpriteRenderer>();
    if (!picture || !picture->Sprite) return;
    vec3 scale = Object().WorldScale();
    // Both are divided by below.
    if (scale.x == 0 || scale.y == 0) return;
    // A stretch that is already set takes the place of the sprite's own size.
    vec2 size = picture->Stretch.x > 0 ? picture->Stretch : picture->Sprite->Size;
    // A sprite 2 wide and 0.5 high at scale 3 gets a stretch of 6 by 0.5: the length grows, the
    // height doesn't.
    picture->Stretch = {size.x * scale.x, size.y};
    // Takes the world scale out again, or the length would count twice. With a local scale of 3
    // under a parent of 2, the world scale is 6 and the local one becomes 0.5, which makes 1 in
    // the world.
    Object().SetLocalScale(Object().LocalScale() / vec3(scale.x, scale.y, 1));
}

// Its corners: left, left + up, left + right, left + right + up. `picture`: what of the picture lies on it.
static void AddSheet(SceneObject& water, const std::string& name, const std::string& material, int order,
                     vec3 left, vec3 up, float width, Rect picture) {
    SceneObject& sheet = SceneObject::Create(name, &water);
    Mesh& mesh = sheet.Add<MeshFilter>().Own();
    vec3 right(width, 0, 0);
    mesh.Vertices = {left, left + up, left + right, left + right + up};
    vec2 low = picture.min, high = low + picture.size;
    mesh.Uv = {low, {low.x, high.y}, {high.x, low.y}, high};
    // Two triangles that share the edge between corners 1 and 2, both turning the same way.
    mesh.Triangles = {0, 1, 2, 1, 3, 2};
    mesh.Changed();
    MeshRenderer& renderer = sheet.Add<MeshRenderer>();
    renderer.Material = Resources::Load<Material>(material);
    renderer.SortingOrder = order;
}

void WaterLook::Describe(Fields& fields) { fields("Shore", Shore); }

void WaterLook::OnStart() {
    constexpr float front = -1.12f, depth = 12.5f, tile = 10;  // the road's, seen from the ride
    Ref<PolygonCollider> area = Get<PolygonCollider>();
    if (!area || area->Points.empty()) return;
    vec2 low = area->Points[0], high = low;
    for (vec2 point : area->Points) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    const auto& level = LevelLineupManager::data().SelectedRecord();
    std::string surface = "race/water/" + (level ? level->GetLocationPrefix() : "AS");
    // Water from x 0 to 20 with a Shore of 4 starts at -4 and is 28 wide, so the picture repeats
    // 2.8 times.
    float left = low.x - Shore, width = high.x + Shore - left;
    Rect picture{{left / tile, 0},
                 {width / tile, 0.99f}};  // its far edge must not come round at the near one
    AddSheet(Object(), "Surface", surface, 2, {left, high.y, front}, {0, 0, depth}, width, picture);
    AddSheet(Object(), "Front", surface + "-front", 48, {left, low.y, front}, {0, high.y - low.y, 0}, width,
             picture);
    if (Shore == 0) return;
    // Foam lies along both banks, wherever they rise out of the water.
    for (float side : {-1.0f, 1.0f}) {
        vec2 middle((low.x + high.x) / 2, high.y);
        // The ray starts at the middle of the water's upper edge and goes half the widened width,
        // so it also finds a bank that lies up to Shore beyond the collider.
        auto bank = Physics::RayCast(vec2(Object().ToWorld(vec3(middle, 0))), {side, 0}, width / 2,
                                     1u << Layers::Find("Track"));
        if (!bank) continue;
        vec3 edge(middle.x + side * bank->Distance, high.y + 0.01f, front);
        // The width is 1 towards the middle: to the right from the left bank, to the left from the
        // right one.
        AddSheet(Object(), "Foam", "race/water/shore", 3, edge, {0, 0, depth}, -side,
                 {{0.02f, 0}, {0.94f, 1}});
    }
}
