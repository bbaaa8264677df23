#include "engine/render/SoftEdges.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Mesh.h"

namespace {

// Borders lie this much farther away than their surface, so that another one that goes on there hides them.
constexpr float Behind = 1.01f;

// Above 0 if c lies to the left of the way from a to b.
float SideOf(vec2 c, vec2 a, vec2 b) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

std::uint32_t Tinted(std::uint32_t colour, const Color& tint) {
    if (tint == Color()) return colour;
    return (Color::Bytes(colour & 0xFF, colour >> 8 & 0xFF, colour >> 16 & 0xFF) * tint).Packed();
}

}  // namespace

DrawList SoftEdges::Of(const DrawList& surfaces, const Camera& camera) {
    std::vector<const DrawList::Command*> commands;
    for (const DrawList::Command& command : surfaces._commands)
        if (command.mesh) commands.push_back(&command);
    // Those of one material can be drawn together.
    std::stable_sort(commands.begin(), commands.end(),
                     [](const auto* a, const auto* b) { return a->material < b->material; });
    DrawList list;
    for (const DrawList::Command* command : commands) Add(list, *command, camera);
    return list;
}

void SoftEdges::Add(DrawList& list, const DrawList::Command& surface, const Camera& camera) {
    const Mesh& mesh = *surface.mesh;
    mat4 toCamera = camera.ViewMatrix() * surface.world;
    float perPixel = camera.UnitsPerPixel(1);  // grows with the distance
    auto unitsPerPixel = [&](float distance) { return camera.IsFlat ? perPixel : perPixel * distance; };
    vec3 back = camera.IsFlat ? vec3(1, 1, Behind) : vec3(Behind);
    vec2 edge = Display::Size() / 2.0f;
    std::vector<vec3> places;  // from the camera
    std::vector<vec2> pixels;  // from the middle of the screen; none for what is behind the camera
    places.reserve(mesh.Vertices.size());
    pixels.reserve(mesh.Vertices.size());
    for (vec3 vertex : mesh.Vertices) {
        vec3 place = vec3(toCamera * vec4(vertex, 1));
        places.push_back(place);
        pixels.push_back(place.z > camera.Near ? vec2(place) / unitsPerPixel(place.z) : vec2(NAN));
    }

    Color tint = surface.tint * surface.material->Color;
    const Ref<Sprite>& picture = surface.material->Picture;
    DrawList::Command& command =
        list.CommandFor(picture ? picture->Texture.Get() : &Texture::White(), nullptr);
    for (const Mesh::Edge& each : mesh.Edges()) {
        vec2 a = pixels[each.from], b = pixels[each.to];
        bool isSeen = std::min(a.x, b.x) < edge.x && std::max(a.x, b.x) > -edge.x &&
                      std::min(a.y, b.y) < edge.y && std::max(a.y, b.y) > -edge.y;
        if (!isSeen) continue;
        // The surface ends here, or bends away from the camera: both its triangles lie on one side.
        float side = SideOf(pixels[each.across], a, b);
        if (each.beyond >= 0 && !(side * SideOf(pixels[each.beyond], a, b) > 0)) continue;
        float length = glm::distance(a, b);
        if (!(length > 0)) continue;
        vec2 out = vec2(b.y - a.y, a.x - b.x) * ((side > 0 ? 1 : -1) / length);

        auto first = static_cast<std::uint32_t>(list._vertices.size());
        for (std::size_t corner : {each.from, each.to}) {
            vec2 uv = corner < mesh.Uv.size() ? mesh.Uv[corner] : vec2(0);
            std::uint32_t colour = Tinted(corner < mesh.Colours.size() ? mesh.Colours[corner] : ~0u, tint);
            vec3 place = places[corner];
            vec3 end = place + vec3(out * unitsPerPixel(place.z), 0);
            uv.y = 1 - uv.y;
            list._vertices.push_back({place * back, uv, colour | 0xFF000000u, ModeOf(Look::Plain)});
            list._vertices.push_back({end * back, uv, colour & 0xFFFFFFu, ModeOf(Look::Plain)});
        }
        for (std::uint32_t index : {0, 1, 3, 0, 3, 2}) list._indices.push_back(first + index);
        command.count += 6;
    }
}
