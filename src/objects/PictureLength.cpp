#include "objects/PictureLength.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"

static const Registered<PictureLength> length("PictureLength");
static const Registered<WaterLook> water("WaterLook");

void PictureLength::OnStart() {
    Ref<SpriteRenderer> picture = Get<SpriteRenderer>();
    if (!picture || !picture->Sprite) return;
    vec3 scale = Object().WorldScale();
    if (scale.x == 0 || scale.y == 0) return;
    vec2 size = picture->Stretch.x > 0 ? picture->Stretch : picture->Sprite->Size;
    picture->Stretch = {size.x * scale.x, size.y};
    Object().SetLocalScale(Object().LocalScale() / vec3(scale.x, scale.y, 1));
}

static void AddSheet(SceneObject& water, const std::string& name, const std::string& material, int order,
                     vec3 left, vec3 up, float width, float repeat) {
    SceneObject& sheet = SceneObject::Create(name, &water);
    Mesh& mesh = sheet.Add<MeshFilter>().Own();
    vec3 right(width, 0, 0);
    mesh.Vertices = {left, left + up, left + right, left + right + up};
    mesh.Uv = {{left.x / repeat, 0},
               {left.x / repeat, 1},
               {(left.x + width) / repeat, 0},
               {(left.x + width) / repeat, 1}};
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
    low.x -= Shore;
    float width = high.x + Shore - low.x;
    AddSheet(Object(), "Surface", "race/water/top", 2, {low.x, high.y, front}, {0, 0, depth}, width, tile);
    AddSheet(Object(), "Front", "race/water/front", 48, {low.x, low.y, front}, {0, high.y - low.y, 0}, width,
             tile);
}
