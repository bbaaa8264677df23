// Grass along the edge of a piece of ground, and the shade around it.

#include <algorithm>
#include <map>

#include "core/Utils.h"
#include "engine/base/Text.h"
#include "engine/base/Triangulate.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "level/LineSegments.h"
#include "level/PolyMesh.h"

namespace {

constexpr float Least = 0.01f;                          // thinner strips aren't built
constexpr std::uint32_t White = 0x00FFFFFF, Black = 0;  // the outline is lit, the far edge dark

// Compares coordinates exactly. A point worked out a second time with other rounding is a
// different key, so lookups need the very values that were stored.
struct CompareByPlace {
    bool operator()(vec3 a, vec3 b) const { return std::tie(a.x, a.y, a.z) < std::tie(b.x, b.y, b.z); }
};
// Points at the same place share what is known of them.
template <class T>
using ByPoint = std::map<vec3, T, CompareByPlace>;
using Offsets = ByPoint<vec3>;
using Points = std::vector<vec3>;

// A way too short to have a direction gives zero instead of a division by almost nothing.
vec3 Direction(vec3 way) {
    float length = glm::length(way);
    return length < 0.00001f ? vec3(0) : way / length;
}
// Never turns an offset round: one no longer than the cut becomes zero. A length of 5 shortened by
// 2 is scaled by 3 / 5.
void Shorten(vec3& offset, float by) {
    float length = glm::length(offset);
    offset = length <= by ? vec3(0) : offset * ((length - by) / length);
}

// Base holds the points along the ground and Outer the far edge. Outline joins both into one loop,
// along the base and back over the outer line, with one entry in Colours for each point, which is
// why points go in through Add.
struct Strip {
    Points Base;
    Points Outline;
    std::vector<std::uint32_t> Colours;
    Points Outer;

    void Add(vec3 point, std::uint32_t colour) {
        Outline.push_back(point);
        Colours.push_back(colour);
    }
};

// From each point outwards, half-way between its two edges.
Offsets FindOffsets(const Points& points, float thickness) {
    ByPoint<vec3> normals;
    auto next = [&](std::size_t i) { return points[(i + 1) % points.size()]; };
    for (std::size_t i = 0; i < points.size(); ++i) {
        vec3 way = next(i) - points[i];
        // Turns the edge by a right angle: the way (1, 0) gives (0, -1), which leads out of the
        // ground if its points run counterclockwise. The normal is filed under the edge's first
        // point.
        normals[points[i]] = Direction({way.y, -way.x, 0});
    }
    Offsets offsets;
    // A second loop, because each corner needs the normals of both its edges. The average is
    // brought back to full length, so that sharp corners get the same thickness. Two opposite
    // normals cancel out and leave no offset.
    for (std::size_t i = 0; i < points.size(); ++i)
        offsets[next(i)] = Direction((normals[points[i]] + normals[next(i)]) * 0.5f) * thickness;
    return offsets;
}

// Offsets that cross each other end where they do.
void PartOffsets(const Points& points, Offsets& offsets) {
    // Trimmed offsets are tested again in the next pass, up to four times, and a pass without
    // crossings ends the search early.
    for (int pass = 0; pass < 4; ++pass) {
        bool hasChanged = false;
        for (std::size_t i = 0; i < points.size(); ++i)
            for (std::size_t j = 0; j < points.size(); ++j) {
                vec3 a = points[i], b = points[j], crossing(0);
                if (i == j || !LineIntersection(a, a + offsets[a], b, b + offsets[b], crossing)) continue;
                hasChanged = true;
                offsets[a] = crossing - a;
                offsets[b] = crossing - b;
                // Ending a little before the crossing keeps the tips from touching, which the next
                // pass could take for a crossing again.
                Shorten(offsets[a], 0.001f);
                Shorten(offsets[b], 0.001f);
            }
        if (!hasChanged) return;
    }
}

// And those that reach the far side of the ground stop before it.
void StopAtEdges(const Points& points, Offsets& offsets) {
    std::size_t count = points.size();
    for (std::size_t i = 0; i < count; ++i)
        for (std::size_t k = 0; k < count; ++k) {
            // The two edges that meet in this point are left out, as they touch its offset at the
            // root and would cut it to nothing.
            if (i == k || i == (k + 1) % count) continue;
            // Read afresh for each edge, since an earlier one may already have shortened it.
            vec3 point = points[i], end = point + offsets[point], crossing(0);
            // Cuts off what lies beyond the edge and a small margin more. An offset of length 5
            // that meets an edge at 3 loses 2.01 and ends at 2.99.
            if (LineIntersection(point, end, points[k], points[(k + 1) % count], crossing))
                Shorten(offsets[point], glm::length(vec2(crossing - end)) + Least);
        }
}

Offsets FindClearOffsets(const Points& points, float thickness) {
    Offsets offsets = FindOffsets(points, thickness);
    if (thickness > Least) PartOffsets(points, offsets);
    StopAtEdges(points, offsets);
    return offsets;
}

// The outer edge runs straight over stretches where it stays clear of the ground. It ends early, so that the
// strip tapers off, unless that goes round to the beginning.
Points FindOuterLine(const Points& base, Offsets& offsets, float lowShare, float clearance, bool goesRound) {
    Points outer{base[0] + offsets[base[0]]};
    std::size_t last = 0, count = base.size();
    // A straight stretch is clear if it crosses the offset of every base point it passes, farther
    // than the clearance from the base. Both lines are lengthened slightly, so that meeting right
    // at a tip still counts.
    auto isClear = [&](vec3 target, std::size_t to) {
        vec3 end = ExtendLineSegment(outer.back(), target, 0.001f);
        for (std::size_t m = last + 1; m <= to; ++m) {
            vec3 crossing(0), tip = ExtendLineSegment(base[m], base[m] + offsets[base[m]], 0.001f);
            if (!LineIntersection(outer.back(), end, base[m], tip, crossing) ||
                glm::length(vec2(base[m] - crossing)) <= clearance)
                return false;
        }
        return true;
    };
    for (int search = 0;; ++search) {
        // Later searches begin one point further on, so each makes progress even when nothing is
        // clear, and the loop comes to an end.
        std::size_t reached = search == 0 ? 0 : last + 1;
        // Searches alternate between the full offset and a lower one, which varies the height of
        // the edge.
        float share = search % 2 == 0 ? 1 : lowShare;
        // Stops at the first target that isn't clear, even if a later one would be.
        for (std::size_t k = last + 1; k < count && isClear(base[k] + offsets[base[k]] * share, k); ++k)
            reached = k;
        outer.push_back(base[reached] + offsets[base[reached]] * (search % 2 == 0 ? 1.0f : 0.5f));
        // Of 6 base points, reaching index 4 is enough for an open strip, whose outline then
        // slopes down to the last base point. One that goes round has to reach index 5.
        if (reached + (goesRound ? 1 : 2) >= count) return outer;
        last = reached;
    }
}

void AddStrip(const PolyMesh& ground, const std::string& name, const std::string& path, float depth,
              const Strip& strip) {
    Ref<Template> source = Resources::Load<Template>("Prefabs/PolyMeshComponents/" + path);
    // Without a template this strip is left out and the others are still built.
    if (!source) return;
    SceneObject& object = source->Create(&ground.Object());
    object.SetName(name);
    object.SetTag("do-not-save");
    object.SetPose(ground.Object().Position() + vec3(0, 0, depth), ground.Object().Rotation());
    object.SetLocalScale(vec3(1));
    Mesh& mesh = object.GetOrAdd<MeshFilter>().Own();
    mesh.Clear();
    mesh.Vertices = strip.Outline;
    mesh.Colours = strip.Colours;
    // The outline must not cross itself or be closed through the same point twice, which is what
    // the slits and the trimmed offsets are for.
    mesh.Triangles = Triangulate::Points(strip.Outline);
    // Positions double as texture coordinates, so the pattern isn't stretched to fit the length of
    // a strip.
    mesh.Uv.assign(strip.Outline.begin(), strip.Outline.end());
    mesh.RecomputeNormals();
    mesh.Changed();
    if (Ref<Renderer> renderer = object.Get<Renderer>()) {
        renderer->SortingLayer = ground.OrderLayer();
        renderer->SortingOrder = ground.orderInLayer;
    }
}

}  // namespace

// Splits the edge at its key points. A key flagged true opens a strip or carries it on, one
// flagged false ends it and stays out of it, and points between keys follow the key before them.
// Flags true, false, true thus make two strips.
static std::vector<Strip> FindStrips(const Points& points, const ByPoint<bool>& flags, vec3 slit,
                                     bool& wraps) {
    // There is always a last strip to add to, and it may stay empty, so the caller has to skip
    // strips without an outline.
    std::vector<Strip> strips(1);
    bool isOpen = false;
    for (std::size_t i = 0; i < points.size(); ++i) {
        auto flag = flags.find(points[i]);
        bool isKey = flag != flags.end();
        if (isKey && !flag->second) {
            // The exchange makes several false keys in a row end a strip only once.
            if (std::exchange(isOpen, false)) strips.emplace_back();
        } else if (isKey || isOpen) {
            isOpen = true;
            strips.back().Base.push_back(points[i]);
            strips.back().Add(points[i], White);
        }
    }
    auto first = flags.find(points.front());
    // The last strip runs on into the first if it is still open at the end and the first point is
    // flagged too.
    wraps = isOpen && first != flags.end() && first->second;
    // Goes into the outline only, not into Base, just short of the first point so that the two
    // don't coincide.
    if (wraps) strips.back().Add(points.front() - slit, White);
    return strips;
}

void PolyMesh::RebuildFoliage() {
    // Counts down, because removing a child shifts those after it. The prefixes have to match the
    // names given to AddStrip, or old strips would pile up.
    for (int i = Object().ChildCount() - 1; i >= 0; --i) {
        const std::string& name = Object().Child(i).Name();
        if (name.starts_with("foliage") || name.starts_with("shading")) Object().Child(i).DestroyNow();
    }
    bool hasFoliage = foliageThickness > Least, hasBelt = shadingBeltThickness > Least;
    Points points = GetEdgePoints();
    // Comes after the clearing, so that setting both thicknesses to 0 removes the strips that were
    // there.
    if ((!hasFoliage && !hasBelt) || points.size() < 3) return;
    // What goes round the whole ground is cut open here, along its last edge, and so stays a simple outline.
    const vec3 slit = Direction(points.front() - points.back()) * 0.001f;
    if (hasFoliage) AddFoliage(points, slit);
    AddShadingBelt(points, slit);
}

void PolyMesh::AddFoliage(const std::vector<vec3>& points, vec3 slit) {
    ByPoint<bool> flags;
    for (std::size_t i = 0; i < std::min(isFoliage.size(), keyPoints.size()); ++i)
        flags[keyPoints[i]] = isFoliage[i];
    if (isFoliage.size() < keyPoints.size()) isFoliage.assign(keyPoints.size(), true);

    Offsets offsets = FindClearOffsets(points, foliageThickness);
    bool wraps = false;
    std::vector<Strip> strips = FindStrips(points, flags, slit, wraps);
    for (Strip& strip : strips)
        if (strip.Base.size() >= 2)
            strip.Outer = FindOuterLine(strip.Base, offsets, foliageThicknessAltPercentageA,
                                        foliageThicknessAltPercentageB * foliageThickness,
                                        wraps && &strip == &strips.back());
    // Needs the outer line of the first strip and so waits for the loop above. It has to be added
    // before the outer points below, to keep the outline in order.
    if (wraps && !strips[0].Outer.empty()) strips.back().Add(strips[0].Outer.front() - slit, Black);

    // Clamped, so that a stored value outside the enum still finds a name. That name also selects
    // the template.
    std::string type(EnumNames<FoliageTypes>[static_cast<std::size_t>(
        std::clamp(foliageType, FoliageTypes::grass, FoliageTypes::mountainGrass))]);
    for (std::size_t i = 0; i < strips.size(); ++i) {
        Strip& strip = strips[i];
        // Backwards, so that the outline returns to where its base began and closes into one loop.
        for (auto point = strip.Outer.rbegin(); point != strip.Outer.rend(); ++point)
            strip.Add(*point, Black);
        if (!strip.Outline.empty())
            AddStrip(*this, "foliage-" + type + "-" + ToText(static_cast<int>(i)), type, -0.5f, strip);
    }
}

void PolyMesh::AddShadingBelt(const std::vector<vec3>& points, vec3 slit) {
    Offsets offsets = FindClearOffsets(points, shadingBeltThickness);
    Strip around;
    for (vec3 point : points) around.Add(point, White);
    for (auto point = points.rbegin(); point != points.rend(); ++point)
        around.Add(*point + offsets[*point], Black);
    // The last two points bring the ring back to its last corner, moved on by the slit. The
    // remaining hairline gap keeps inner and outer edge one single loop.
    around.Add(points.back() + offsets[points.back()] + slit, Black);
    around.Add(points.back() + slit, White);
    // The slightly different depth keeps the belt out of the plane of the foliage.
    AddStrip(*this, "shadingBelt", "shadingBelt", -0.45f, around);
}
