#include "engine/render/SoftEdges.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Mesh.h"

namespace {

// Borders lie this much farther away than their surface, so that another one that goes on there hides them.
constexpr float Behind = 1.01f;

struct Corner {
    vec3 place;  // from the camera
    vec2 pixel;  // from the middle of the screen; none if it is behind the camera
    float unitsPerPixel;
};

const std::vector<Corner>& CornersOf(const Mesh& mesh, const mat4& toCamera, const Camera& camera) {
    static std::vector<Corner> corners;  // kept, so that it needn't grow again
    corners.clear();
    float perPixel = camera.UnitsPerPixel(1);  // grows with the distance
    for (vec3 vertex : mesh.Vertices) {
        vec3 place(toCamera * vec4(vertex, 1));
        float units = camera.IsFlat ? perPixel : perPixel * place.z;
        corners.push_back({place, place.z > camera.Near ? vec2(place) / units : vec2(NAN), units});
    }
    return corners;
}

// Above 0 if c lies to the left of the way from a to b.
float SideOf(vec2 c, vec2 a, vec2 b) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

// On which side of the edge the surface lies, if it ends here or bends away from the camera; 0 if it goes on.
float EndsAt(const Mesh::Edge& edge, const std::vector<Corner>& corners) {
    vec2 a = corners[edge.from].pixel, b = corners[edge.to].pixel;
    float side = SideOf(corners[edge.across].pixel, a, b);
    if (edge.beyond < 0) return side;
    return side * SideOf(corners[static_cast<std::size_t>(edge.beyond)].pixel, a, b) > 0 ? side : 0;
}

bool IsInView(vec2 a, vec2 b, vec2 half) {
    return std::min(a.x, b.x) < half.x && std::max(a.x, b.x) > -half.x && std::min(a.y, b.y) < half.y &&
           std::max(a.y, b.y) > -half.y;
}

DrawVertex VertexOf(const Mesh& mesh, std::size_t corner, vec3 place, const Color& tint, bool isOuter) {
    vec2 uv = corner < mesh.Uv.size() ? vec2(mesh.Uv[corner].x, 1 - mesh.Uv[corner].y) : vec2(0);
    std::uint32_t colour = corner < mesh.Colours.size() ? mesh.Colours[corner] : ~0u;
    if (tint != Color())
        colour = (Color::Bytes(colour & 0xFF, colour >> 8 & 0xFF, colour >> 16 & 0xFF) * tint).Packed();
    return {place, uv, isOuter ? colour & 0xFFFFFFu : colour | 0xFF000000u, ModeOf(Look::Plain)};
}

}  // namespace

void SoftEdges::Add(DrawList& list, const DrawList& surfaces, const Camera& camera) {
    std::vector<const DrawList::Command*> commands;
    for (const DrawList::Command& command : surfaces._commands)
        if (command.mesh) commands.push_back(&command);
    // Those of one material can be drawn together.
    std::stable_sort(commands.begin(), commands.end(),
                     [](const auto* a, const auto* b) { return a->material < b->material; });
    for (const DrawList::Command* command : commands) Add(list, *command, camera);
}

void SoftEdges::Add(DrawList& list, const DrawList::Command& surface, const Camera& camera) {
    const Mesh& mesh = *surface.mesh;
    const std::vector<Corner>& corners = CornersOf(mesh, camera.ViewMatrix() * surface.world, camera);
    Color tint = surface.tint * surface.material->Color;
    vec3 back = camera.IsFlat ? vec3(1, 1, Behind) : vec3(Behind);
    vec2 half = Display::Size() / 2.0f;
    const Ref<Sprite>& picture = surface.material->Picture;
    DrawList::Command& command =
        list.CommandFor(picture ? picture->Texture.Get() : &Texture::White(), nullptr);

    for (const Mesh::Edge& edge : mesh.Edges()) {
        const Corner &from = corners[edge.from], &to = corners[edge.to];
        if (!IsInView(from.pixel, to.pixel, half)) continue;
        float side = EndsAt(edge, corners);
        vec2 way = to.pixel - from.pixel;
        if (!(std::abs(side) > 0)) continue;
        vec3 out = vec3(way.y, -way.x, 0) * (std::copysign(1.0f, side) / glm::length(way));

        auto vertex = [&](std::size_t corner, bool isOuter) {
            vec3 place = corners[corner].place;
            if (isOuter) place += out * corners[corner].unitsPerPixel;
            return VertexOf(mesh, corner, place * back, tint, isOuter);
        };
        const DrawVertex border[] = {vertex(edge.from, false), vertex(edge.from, true),
                                     vertex(edge.to, false), vertex(edge.to, true)};
        auto first = static_cast<std::uint32_t>(list._vertices.size());
        const std::uint32_t indices[] = {first, first + 1, first + 3, first, first + 3, first + 2};
        list._vertices.insert(list._vertices.end(), std::begin(border), std::end(border));
        list._indices.insert(list._indices.end(), std::begin(indices), std::end(indices));
        command.count += 6;
    }
}
