/*
 * Builds an upright ribbon of triangles along one edge of the parent's road mesh and gives it a
 * renderer on its own object. The work happens once, in OnStart, so the parent's mesh must hold
 * its corners by then. Without that mesh, or with HD off, no strip is made.
 */
#include "level/RoadEdge.h"

#include "data/SettingsData.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Fields.h"

template struct Registered<RoadEdge>;

void RoadEdge::Describe(Fields& fields) {
    fields("Material", Material);
    fields("IsBack", IsBack);
    fields("Below", Below);
    fields("Above", Above);
    fields("Width", Width);
    fields("Depth", Depth);
    fields("SortingOrder", SortingOrder);
}

void RoadEdge::OnStart() {
    SceneObject* road = Object().Parent();
    Ref<MeshFilter> surface = ComponentOf<MeshFilter>(road);
    if (!surface || !surface->Mesh || !SettingsManager::data().GetHD()) return;
    // The road's corners stand in two lines: its front edge, then its back edge.
    const std::vector<vec3>& corners = surface->Mesh->Vertices;
    std::size_t half = corners.size() / 2, first = IsBack ? half : 0;
    Mesh& mesh = Object().GetOrAdd<MeshFilter>().Own();
    for (std::size_t i = 0; i < half; ++i) {
        vec3 edge = corners[first + i] - vec3(0, 0, Depth);
        // Each corner gives a lower and an upper vertex, so the previous pair is last - 3 and last
        // - 2 and the new one last - 1 and last; the triangles below rely on that order.
        mesh.Vertices.insert(mesh.Vertices.end(), {edge - vec3(0, Below, 0), edge + vec3(0, Above, 0)});
        mesh.Uv.insert(mesh.Uv.end(), {{edge.x / Width, 0}, {edge.x / Width, 1}});
        int last = static_cast<int>(mesh.Vertices.size()) - 1;
        if (i > 0)
            mesh.Triangles.insert(mesh.Triangles.end(),
                                  {last - 3, last - 2, last - 1, last - 2, last, last - 1});
    }
    mesh.Changed();
    MeshRenderer& strip = Object().GetOrAdd<MeshRenderer>();
    strip.Material = Material;
    strip.SortingOrder = SortingOrder;
}
