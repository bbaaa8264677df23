// Stretches of water, mud and rocks on a track.

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "level/PolyMesh2.h"
#include "level/TrackPoints.h"
#include "level/TrackProps.h"

// How far into the picture the rows of a surface lie, as parts of the road's depth.
static constexpr float Rows[] = {0.1f, 0.33f, 0.47f, 0.65f, 0.85f, 1};
static constexpr std::size_t SectionPoints = 5;

// Each value is the lowest code of its kind, and FindSections takes it and the eight above: water
// is 1 to 9, mud 11 to 19, rocks 21 to 29. Codes 10 and 20 belong to none, and 0 marks nothing.
enum Codes { Water = 1, Mud = 11, Rocks = 21 };  // each has nine

SceneObject& PolyMesh2::AddContainer(const std::string& name, vec3 place, const std::string& tag) {
    SceneObject& container = SceneObject::Create(name, &Object());
    container.SetTag(tag);
    container.SetRotation(Object().Rotation());
    container.SetLocalPosition(place);
    return container;
}

// Gives null if the kind has no template, so callers must check. The zone starts in the
// container's pose, and what a caller then places in it is measured from there.
SceneObject* PolyMesh2::AddZone(SceneObject& container, const std::string& kind, const std::string& name,
                                int layer) {
    Ref<Template> source = Resources::Load<Template>("Prefabs/PolyMeshComponents/" + kind);
    if (!source) return nullptr;
    SceneObject& zone = source->Create(&container);
    zone.SetPose(container.Position(), container.Rotation());
    zone.SetName(name);
    zone.SetLocalScale(vec3(1));
    zone.SetTag(GeneratedTag);
    zone.SetLayer(layer);
    return &zone;
}

// Each marked key point gives its first point; every five of them make a section.
std::vector<std::vector<vec3>> PolyMesh2::FindSections(const std::vector<vec3>& points, int numPointsPerLine,
                                                       const std::vector<int>& keys, int lowest) const {
    std::vector<vec3> marked;
    int last = -1;
    for (int i = 1; i < numPointsPerLine; ++i) {
        int key = keys[static_cast<std::size_t>(i)];
        int code = key < static_cast<int>(isPothole.size()) ? isPothole[static_cast<std::size_t>(key)] : 0;
        // Neighbouring edge points can share a key point, and only the first of such a run counts.
        // With keys 0 0 1 1 1 2 and key points 1 and 2 marked, the points at 2 and 5 are taken.
        if (code < lowest || code > lowest + 8 || key == last) continue;
        marked.push_back(points[static_cast<std::size_t>(i)]);
        last = key;
    }
    std::vector<std::vector<vec3>> sections;
    // Twelve marked points give the sections 0 to 4 and 5 to 9; the last two points are left out.
    // Sections share no point.
    for (std::size_t start = 0; start + SectionPoints <= marked.size(); start += SectionPoints)
        sections.emplace_back(marked.begin() + static_cast<std::ptrdiff_t>(start),
                              marked.begin() + static_cast<std::ptrdiff_t>(start + SectionPoints));
    return sections;
}

// --- Water ---

void PolyMesh2::CreateWaterMesh(const std::vector<vec3>& points, int numPointsPerLine,
                                const std::vector<int>& edgePointsToKeyPoints) {
    // The 2 given to the surface below takes this -2 back, so the mesh isn't shifted in depth
    // against the road.
    SceneObject& container = AddContainer("Water_Section", {0, 0, -2}, GeneratedTag);
    Ref<Template> tile = FindProp("Water/", "WaterTile");
    int number = 0;
    for (const auto& section : FindSections(points, numPointsPerLine, edgePointsToKeyPoints, Water)) {
        vec3 first = section.front(), last = section.back();
        float width = last.x - first.x;
        SceneObject* water = AddZone(container, "Water", "water_" + ToText(++number), orderLayer);
        // The width divides the length below, so a section without any must be left before that.
        if (!water || !tile || width == 0) continue;
        water->SetLocalPosition(water->LocalPosition() + vec3(0, 0.01f, 0));

        float turn = AngleToRoad(first - last);
        if (Ref<SceneObject> area = water->Find("Collider")) {
            if (Ref<BoxCollider> box = area->Get<BoxCollider>()) {
                // Half the width, around the middle: a section 4 wide gets a box 2 wide, whose
                // object stands 2 along x from the first point.
                box->Size = {width * 0.5f, 1};
                box->Rebuild();
            }
            area->SetLocalPosition(first + vec3(width * 0.5f, 0, 2));
            area->SetEuler(area->Euler() + vec3(0, 0, -turn));
        }

        SceneObject& surface = tile->Create(water);
        surface.SetLocalPosition({0, 0, 2});
        // With a trackDepth of 2, the last row lies 4 behind the front one, and 3.6 after this
        // scale.
        surface.SetLocalScale({1, 1, 0.9f});
        Mesh& mesh = surface.GetOrAdd<MeshFilter>().Own();
        mesh.Clear();
        // The width runs along x only, so a level section spans 1 of the picture and a slope more:
        // 4 across and 3 up give 5 / 4 = 1.25.
        float u = -uvTPosition.x, length = glm::distance(vec2(first), vec2(last)) / width;
        mesh.Vertices = {first, last};
        mesh.Uv = {{u, 0}, {u + length, 0}};
        for (float row : Rows) {
            vec3 depth(0, 0, trackDepth * trackDepth * row);
            mesh.Vertices.insert(mesh.Vertices.end(), {first + depth, last + depth});
            mesh.Uv.insert(mesh.Uv.end(), {{u, row}, {u + length, row}});
        }
        // The front pair and the six rows make seven pairs of points, so there are as many bands
        // between them as Rows has entries.
        mesh.Triangles = Triangulate2::BandTrack(mesh.Vertices, static_cast<int>(std::size(Rows)), false);
        mesh.RecomputeNormals();
        mesh.Changed();
    }
}

// --- Mud and rocks ---

namespace {

struct Scatter {
    // Spent on each point of the rows, whatever the distance to the next one; ScatterOver makes
    // about a sixth as many pieces.
    float PerMeter;
    float Scale;
    bool IsMud;
};

// The points of the section stand in rows behind each other; the ends get fewer pieces than the middle.
void ScatterOver(const std::vector<vec3>& section, const Ref<Template>& piece, const Scatter& scatter,
                 float trackDepth, SceneObject& container) {
    std::vector<vec3> points = section;
    // Five points in front and six rows of five make 35. Only their x and y are used below, as the
    // depth of a piece is drawn by chance.
    for (float row : Rows)
        for (vec3 point : section) points.push_back(point + vec3(0, 0, trackDepth * trackDepth * row));
    int total = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        bool isLast = i + 1 == points.size();
        vec3 from = points[isLast ? i - 1 : i], to = points[isLast ? i : i + 1];
        float weight = i == 0 || isLast ? 0.5f : i == 1 ? 0.75f : 1.0f;
        int count = static_cast<int>(std::nearbyint(weight * scatter.PerMeter));
        // Row 3 holds the points 15 to 19, those at 0.47 of the depth.
        bool isMiddle = i / section.size() == 3;
        // One piece for every six begun. With 30 to spend, the two ends count 15 and get 3 each,
        // the second point counts 22 and gets 4, and the others count 30 and get 5: 170 for a
        // section.
        for (int made = 0; count > 6 * made; ++made) {
            vec2 place = glm::mix(vec2(from), vec2(to), Random::Range(0.0f, 0.99f));
            float middle = trackDepth * 0.5f;
            float depth =
                isMiddle ? Random::Range(middle - 0.5f, middle + 0.5f) : Random::Range(0.0f, trackDepth + 1);
            SceneObject& object = piece->Create(&container);
            object.SetName(piece->Name() + "_" + ToText(++total));
            object.SetTag(GeneratedTag);
            object.SetLocalPosition({place, depth});
            float size = scatter.IsMud && isMiddle ? 1.3f : RandomPropSize();
            object.SetLocalScale(vec3(size * scatter.Scale));
            object.SetEuler({0, 0, container.Euler().z - AngleToRoad(from - to)});
            // Multiplied on the right, this turns the piece about its own upright axis; on the
            // left it would swing the slope round as well.
            object.SetRotation(object.Rotation() * FromEuler({0, Random::Range(0.0f, 359.99f), 0}));
        }
    }
}

}  // namespace

// The kind must be "Mud" or "Rocks", since it also names the folder of the piece and the child
// that holds the pieces. The container is made even if there are no sections.
void PolyMesh2::AddLooseZones(const std::string& kind, const std::vector<std::vector<vec3>>& sections) {
    bool isMud = kind == "Mud";
    std::string name = isMud ? "Mud_Section" : "Rock_Section";
    SceneObject& container = AddContainer(name, vec3(0), GeneratedTag);
    Ref<Template> piece = FindProp(kind + "/", isMud ? "Track_Mud" : "TrackZone_Rock");
    int number = 0;
    for (const auto& section : sections) {
        SceneObject* zone =
            AddZone(container, isMud ? "MudZone" : "RockZone", name + ToText(++number), entitiesLayer);
        if (!zone) continue;
        float width = section.back().x - section.front().x;
        if (Ref<SceneObject> area = zone->Find("Collider")) {
            if (Ref<BoxCollider> box = area->Get<BoxCollider>()) {
                box->Size = {width, 5};
                box->Rebuild();
            }
            area->SetLocalPosition(section.front() + vec3(width * 0.5f, 0, 0));
        }
        Scatter scatter{30, isMud ? 0.25f : 1.3f, isMud};
        if (Ref<SceneObject> pieces = zone->Find(kind); pieces && piece)
            ScatterOver(section, piece, scatter, trackDepth, *pieces);
    }
}

void PolyMesh2::CreateMudZone(const std::vector<vec3>& points, int numPointsPerLine,
                              const std::vector<int>& edgePointsToKeyPoints) {
    AddLooseZones("Mud", FindSections(points, numPointsPerLine, edgePointsToKeyPoints, Mud));
}
void PolyMesh2::CreateRockZone(const std::vector<vec3>& points, int numPointsPerLine,
                               const std::vector<int>& edgePointsToKeyPoints) {
    AddLooseZones("Rocks", FindSections(points, numPointsPerLine, edgePointsToKeyPoints, Rocks));
}
