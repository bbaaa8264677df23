/*
 * Builds a piece of track from key points: its side faces, the road surface with light and shade
 * in its colours, and the line that the wheels roll on. Load fills the lists, and BuildMesh works
 * out the outline once and hands the same points to each of the builders. They take the outline as
 * two lines of equal length, the top in the first half and the bottom in the second, and leave out
 * the first point of each half. Generated children are found again by name, so "side", "track" and
 * "2dCollider" tie one build to the next.
 */
#include "level/PolyMesh2.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string>

#include "core/serialization/JSONHelper.h"
#include "core/serialization/RecordKeys.h"
#include "engine/base/Text.h"
#include "engine/physics/Layers.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"
#include "level/Bezier.h"
#include "level/GroundPicture.h"
#include "level/TrackPoints.h"

template struct Registered<PolyMesh2>;

static constexpr float ColliderInset = 0.075f;  // the wheels sink in a little

// --- The record ---

namespace {

// Callers have to name T, since it can't be deduced from a lambda. The lambda then turns into a
// plain function pointer, which works just as long as it captures nothing.
template <class T>
std::vector<T> ReadList(const JsonNode& list, T (*read)(const JsonNode&)) {
    std::vector<T> values;
    for (int i = 0; i < list.Count(); ++i) values.push_back(read(list[i]));
    return values;
}
std::vector<vec3> ReadPoints(const JsonNode& list) {
    return ReadList<vec3>(
        list, [](const JsonNode& node) { return JSONHelper::Vector3FromJSONString(node.AsText()); });
}
std::vector<bool> ReadFlags(const JsonNode& list) {
    return ReadList<bool>(list, [](const JsonNode& node) { return node.AsBool(); });
}
std::vector<int> ReadInts(const JsonNode& list) {
    return ReadList<int>(list, [](const JsonNode& node) { return node.AsInt(); });
}

// An empty list writes no key at all, so the record doesn't tell an empty list from one that was
// never there. Values go in as text, whatever their type.
template <class T, class Write>
void WriteList(JsonNode& node, const char* key, const std::vector<T>& values, Write write) {
    if (values.empty()) return;
    JsonNode list = JsonNode::List();
    for (const auto& value : values) list.Add(std::string(write(value)));
    node.Set(key, std::move(list));
}

// Every plain value of the record, in its order.
void ListKeys(PolyMesh2& track, RecordKeys& keys) {
    // Load and Save share this list, so a plain value added here is both read and written. The
    // four median heights are one array here but four keys in the record, counted from 1.
    keys("curveDetail", track.curveDetail);
    keys("trackDepth", track.trackDepth);
    keys("bumpiness", track.bumpiness);
    keys("uvPosition", track.uvPosition);
    keys("uvScale", track.uvScale);
    keys("uvRotation", track.uvRotation);
    keys("uvCurving", track.uvCurving);
    keys("uvPosition2", track.uvPosition2);
    keys("uvScale2", track.uvScale2);
    keys.IfPresent("uvSnap", track.uvSnap);
    keys("uvRotation2", track.uvRotation2);
    keys("uvCurving2", track.uvCurving2);
    keys("uvTPosition", track.uvTPosition);
    keys("uvTScale", track.uvTScale);
    keys("uvTRotation", track.uvTRotation);
    keys("generateCollider", track.generateCollider);
    keys("generateColliderTopOnly", track.generateColliderTopOnly);
    keys("trackType", track.TrackType);
    keys("colliderType", track.ColliderType);
    keys.IfPresent("colliderSetTypes", track.ColliderSetType);
    keys("medianHeight1", track.medianHeight[0]);
    keys("medianHeight2", track.medianHeight[1]);
    keys("medianHeight3", track.medianHeight[2]);
    keys("medianHeight4", track.medianHeight[3]);
    keys("backdropDepth", track.backdropDepth);
    keys("backdropPoints", track.backdropPoints);
}

}  // namespace

void PolyMesh2::Load(const JsonNode& node) {
    trackSideHeight = node["trackSideHeight"].AsFloat();
    needDirtProps = node["needDirtProps"].AsBool();
    drawBottom = node["DrawBottom"].AsBool();
    keyPoints = ReadPoints(node["keyPoints"]);
    curvePoints = ReadPoints(node["curvePoints"]);
    isCurve = ReadFlags(node["isCurve"]);
    isFoliage.assign(keyPoints.size(), false);
    // The record holds a single index where the track holds a flag for each key point: with 8 key
    // points, an index of 3 sets isFoliage[3] alone. An index out of range leaves all flags false.
    int bottom = node["isFirstFoliage"].AsInt();
    if (bottom >= 0 && bottom < static_cast<int>(keyPoints.size()))
        isFoliage[static_cast<std::size_t>(bottom)] = true;
    isBumpiness = ReadFlags(node["isBumpiness"]);
    isPothole = ReadInts(node["isPothole"]);
    isPropBanner = ReadInts(node["isPropBanner"]);
    isPropRock = ReadInts(node["isPropRock"]);
    isPropBlock = ReadInts(node["isPropBlock"]);
    isPropMat = ReadInts(node["isPropMat"]);
    isPropMatParity = ReadInts(node["isPropMatParity"]);
    isCoin = ReadInts(node["isCoin"]);
    // Records without these two lists get a zero for each key point, so that the lists match
    // keyPoints in length.
    for (std::vector<int>* list : {&isPothole, &isPropMatParity})
        if (list->empty()) list->assign(keyPoints.size(), 0);
    RecordKeys keys = RecordKeys::Reading(node);
    ListKeys(*this, keys);
}

JsonNode PolyMesh2::Save() {
    // UpdateCollider returns early while this reference is set, so clearing it lets the next
    // rebuild make a new collider.
    collider2d = nullptr;
    JsonNode node;
    node.Set("trackSideHeight", trackSideHeight);
    node.Set("needDirtProps", needDirtProps);
    node.Set("DrawBottom", drawBottom);
    WriteList(node, "keyPoints", keyPoints, JSONHelper::Vector3ToJSONString);
    WriteList(node, "curvePoints", curvePoints, JSONHelper::Vector3ToJSONString);
    WriteList(node, "isCurve", isCurve, [](bool value) { return ToText(value); });
    // The first flag that is set becomes the index, and later ones are not written. With no flag
    // set, the middle key point is written, 4 for 8 key points.
    auto bottom = std::ranges::find(isFoliage, true);
    node.Set("isFirstFoliage", bottom == isFoliage.end() ? static_cast<int>(keyPoints.size() / 2)
                                                         : static_cast<int>(bottom - isFoliage.begin()));
    auto toText = [](int value) { return ToText(value); };
    WriteList(node, "isBumpiness", isBumpiness, [](bool value) { return ToText(value); });
    WriteList(node, "isPothole", isPothole, toText);
    WriteList(node, "isPropBanner", isPropBanner, toText);
    // Filled up before writing, because WriteList would leave out an empty list and its key.
    // Saving therefore changes these members too.
    for (std::vector<int>* list : {&isPropRock, &isPropBlock})
        if (list->empty()) list->assign(keyPoints.size(), 0);
    WriteList(node, "isPropRock", isPropRock, toText);
    WriteList(node, "isPropBlock", isPropBlock, toText);
    WriteList(node, "isPropMat", isPropMat, toText);
    WriteList(node, "isPropMatParity", isPropMatParity, toText);
    RecordKeys keys = RecordKeys::Writing(node);
    ListKeys(*this, keys);
    return node;
}

void PolyMesh2::Describe(Fields& fields) {
    fields("keyPoints", keyPoints);
    fields("curvePoints", curvePoints);
    fields("isCurve", isCurve);
    fields("curveDetail", curveDetail);
    fields("trackDepth", trackDepth);
    fields("drawBottom", drawBottom);
    fields("uvSnap", uvSnap);
    fields("uvPosition2", uvPosition2);
    fields("uvScale2", uvScale2);
    fields("uvRotation2", uvRotation2);
    fields("uvTPosition", uvTPosition);
    fields("uvTScale", uvTScale);
    fields("orderLayer", orderLayer);
    fields("TrackType", TrackType);
    fields("ColliderType", ColliderType);
    fields("ColliderSetType", ColliderSetType);
}

// --- The outline ---

std::vector<vec3> PolyMesh2::GetEdgePoints(std::vector<int>& edgePointsToKeyPoints) const {
    // The second list is filled along with the outline and tells for an outline point which key
    // point it belongs to.
    return Bezier::Outline(keyPoints, isCurve, curvePoints, curveDetail, &edgePointsToKeyPoints);
}

// Divides the top line from its point 2 onwards into short, even pieces. It needs at least 4
// points per line, otherwise both results are empty. The two results go together: each new point
// has the key point of the stretch that it lies on at the same index.
std::vector<vec3> PolyMesh2::GetEdgePointsSubdivided(const std::vector<vec3>& points,
                                                     const std::vector<int>& edgePointsToKeyPoints,
                                                     int numPointsPerLine,
                                                     std::vector<int>& edgePointsToKeyPointsSubdivided) {
    constexpr float spacing = 0.15f;
    std::vector<vec3> line;
    edgePointsToKeyPointsSubdivided.clear();
    for (int a = 2; a <= numPointsPerLine - 2 && numPointsPerLine - 1 >= 3; ++a) {
        auto index = static_cast<std::size_t>(a);
        vec3 from = points[index], to = points[index + 1];
        float distance = glm::length(vec2(to - from));
        // A distance of 0.4 gives ceil(0.4 / 0.15) = 3 parts, begun at 0, 1/3 and 2/3 of the way.
        // The end is left to the next stretch, so it isn't added twice; the end of the last
        // stretch is not in the result.
        int parts = distance > spacing ? static_cast<int>(std::ceil(distance / spacing)) : 1;
        for (int t = 0; t < parts; ++t) {
            line.push_back(glm::mix(from, to, static_cast<float>(t) / static_cast<float>(parts)));
            edgePointsToKeyPointsSubdivided.push_back(edgePointsToKeyPoints[index]);
        }
    }
    return line;
}

// --- Building ---

void PolyMesh2::BuildMesh(bool rebuildChildren, bool propsOnly) {
    std::vector<int> keys;
    std::vector<vec3> points = GetEdgePoints(keys);
    int perLine = static_cast<int>(points.size()) / 2;
    // With fewer than 2 points per line nothing would be left once the first point is dropped, and
    // the builders read the front of their lists. With propsOnly the meshes stay as they are and
    // just the prop containers go.
    if (!propsOnly && perLine >= 2) {
        BuildSides(points, perLine);
        if (rebuildChildren) UpdateCollider(points, perLine);
        Create3dTrack(points, perLine, drawBottom);
    }
    DestroyPropContainers();
}

void PolyMesh2::DestroyPropContainers() {
    // These names are compared whole, unlike the beginnings that DestroyChildren takes, so a child
    // with a number behind such a name stays.
    static constexpr const char* containers[] = {
        "Props_Track_Post",  "Props_Track_Banner",  "Props_Track_Rock",
        "Props_Track_Block", "Props_Track_Barrier", "Props_Track_Dirt",
        "Water_Section",     "Mud_Section",         "Rock_Section"};
    for (int i = 0; i < Object().ChildCount(); ++i)
        if (std::ranges::find(containers, Object().Child(i).Name()) != std::end(containers))
            Object().Child(i).Destroy();
    isCoin.clear();
}

// Counts down so that a removal doesn't shift the children still to be looked at. The test is on
// the beginning of the name: "track" takes "track0" and "track12", but also an unrelated child
// whose name begins that way.
static void DestroyChildren(SceneObject& object, std::string_view beginning) {
    for (int i = object.ChildCount() - 1; i >= 0; --i)
        if (object.Child(i).Name().starts_with(beginning)) object.Child(i).DestroyNow();
}

// Puts "_Side_" between the first two parts of the type's name, so Track_AS gives Track_Side_AS. A
// third part is tried as a material of its own first, and the plain one serves if that can't be
// loaded. The name needs at least two parts.
std::string PolyMesh2::SideMaterial() const {
    const std::string folder = "visuals/Materials/TrasesSans/";
    std::vector<std::string> parts = Split(NameOf(TrackType), "_");
    std::string plain = folder + parts[0] + "_Side_" + parts[1];
    std::string own = parts.size() > 2 ? plain + "_" + parts[2] : plain;
    return Resources::Load<Material>(own) ? own : plain;
}

// Sides are kept between builds and found by their number, whereas road pieces are removed and
// made anew. A new side takes the pose of the track, because its points are in the track's own
// space.
Mesh& PolyMesh2::SideMesh(int segment) {
    std::string name = "side" + ToText(segment);
    Ref<SceneObject> side = Object().Find(name);
    if (!side) {
        side = SceneObject::Create(name, &Object());
        side->SetPose(Object().Position(), Object().Rotation());
        side->Add<MeshFilter>();
        side->Add<MeshRenderer>();
        side->SetTag(GeneratedTag);
        side->SetLayer(orderLayer);
    }
    // Set on each build and not just on creation, since a side that is used again may still carry
    // the material of another track type.
    side->Get<MeshRenderer>()->Material = Resources::Load<Material>(SideMaterial());
    return side->Get<MeshFilter>()->Own();
}

void PolyMesh2::BuildSides(const std::vector<vec3>& points, int numPointsPerLine) {
    // Lays the top line and then the bottom line in the same direction. The outline goes round, so
    // the bottom is read backwards: with 4 points per line the top is 1, 2, 3 and the bottom 7, 6,
    // 5, and point 1 faces point 7.
    std::vector<vec3> facing(points.begin() + 1, points.begin() + numPointsPerLine);
    for (int i = 2 * numPointsPerLine - 1; i > numPointsPerLine; --i)
        facing.push_back(points[static_cast<std::size_t>(i)]);
    TrackPoints line(facing);
    GroundPicture picture{uvPosition2, uvScale2, uvRotation2};
    int number = 0;
    for (auto& [first, segment] : line.Cut(TRACK_SEGMENTS)) {
        Mesh& mesh = SideMesh(number++);
        mesh.Clear();
        mesh.Triangles = Triangulate2::BandSide(segment);
        for (std::size_t i = 0; i < segment.size(); ++i) {
            vec2 uv = picture.At(segment[i]);
            // The first half of a segment is its top edge and the second its bottom edge. Snapping
            // stretches the picture's height over the side, however high it is, while u still
            // follows the position.
            if (uvSnap) uv.y = i < segment.size() / 2 ? 1 : 0;
            mesh.Uv.push_back(uv);
        }
        // The segment is moved away here, so the triangles and the picture coordinates have to be
        // worked out before.
        mesh.Vertices = std::move(segment);
        mesh.RecomputeNormals();
        mesh.Changed();
    }
}

// What the ground of a place loses of its red, green and blue for each degree that it falls.
static vec3 ShadeOf(TrackTypes type) {
    static const std::map<std::string, vec3> shades = {
        {"AS", {0.0100f, 0.0120f, 0.0080f}}, {"SY", {0.0095f, 0.0115f, 0.0050f}},
        {"NY", {0.0125f, 0.0108f, 0.0068f}}, {"MI", {0.0085f, 0.0095f, 0.0070f}},
        {"LO", {0.0115f, 0.0100f, 0.0070f}}, {"EN", {0.0125f, 0.0085f, 0.0100f}},
        {"TO", {0.0100f, 0.0110f, 0.0055f}}, {"JP", {0.0105f, 0.0115f, 0.0075f}},
        {"WI", {0.0125f, 0.0095f, 0.0050f}}, {"WS", {0.0110f, 0.0095f, 0.0070f}}};
    // Takes the two letters behind "Track_", so types that differ just in a later part share a
    // shade. A place that isn't listed loses the same 0.01 of each colour.
    auto found = shades.find(NameOf(type).substr(std::string("Track_").size(), 2));
    return found == shades.end() ? vec3(0.01f) : found->second;
}

// The sun stands in the upper left: what falls to the right lies in the shade. `stretch` are the corners of a
// part of the road, its front edge and then its back edge; the first of them is a point of the line. Where
// the road bends sharply it gets a second corner, so that light and shade meet there. The colours are those
// of the front edge.
static std::vector<std::uint32_t> LightStretch(std::vector<vec3>& stretch, const std::vector<vec3>& line,
                                               std::size_t first, vec3 shade) {
    constexpr float steepest = 27, sharp = 12;
    // Gives the downward slope, in degrees, of the line from this point to the next; rising or
    // level ground gives 0. The last point has no next one and takes the slope before it. A way of
    // (1, -1) falls by 45 degrees, and so does (-1, -1).
    auto fall = [&](std::size_t point) {
        if (line.size() < 2) return 0.0f;
        std::size_t from = std::min(point, line.size() - 2);
        vec3 way = line[from + 1] - line[from];
        return std::max(0.0f, -std::atan2(way.y, std::fabs(way.x)) * RadiansToDegrees);
    };
    std::size_t half = stretch.size() / 2;
    std::vector<vec3> front, back;
    std::vector<std::uint32_t> colours;
    auto add = [&](std::size_t corner, float degrees) {
        front.push_back(stretch[corner]);
        back.push_back(stretch[half + corner]);
        // The loss stops growing at 27 degrees. For "AS" that leaves 1 - 27 * 0.01 = 0.73 of the
        // red and 1 - 27 * 0.012 = 0.676 of the green.
        vec3 light = vec3(1) - shade * std::min(degrees, steepest);
        colours.push_back(Color{light.x, light.y, light.z, 1}.Packed());
    };
    for (std::size_t i = 0; i < half; ++i) {
        float after = fall(first + i), before = first + i > 0 ? fall(first + i - 1) : after;
        // Falls of 10 and 20 degrees differ by less than 12 and share one corner at 15. Falls of 5
        // and 25 get two corners in the same place, one lit for each side.
        if (std::fabs(after - before) < sharp) {
            add(i, (before + after) / 2);
        } else {
            // At the ends of a stretch just the slope that lies inside it counts, so a sharp bend
            // there adds one corner and not two.
            if (i > 0) add(i, before);
            if (i + 1 < half) add(i, after);
        }
    }
    // The corners are replaced after the loop, since add() reads the old ones. The stretch may now
    // be longer, and there is one colour for each corner of its front half.
    stretch = std::move(front);
    stretch.insert(stretch.end(), back.begin(), back.end());
    return colours;
}

// Follows the road, so that its picture goes on from one part to the next.
struct RoadPicture {
    float u;
    float scale;
    vec3 last;

    float GoTo(vec3 point) {
        // Adds the length in x and y since the last point. The doubled corners of a sharp bend lie
        // in the same place, add 0 and so get the same u, which keeps the picture whole across the
        // edge of the shade.
        u += scale * glm::length(vec2(point - last));
        last = point;
        return u;
    }
};

static void BuildRoad(Mesh& mesh, std::vector<vec3> stretch, const std::vector<std::uint32_t>& light,
                      RoadPicture& picture) {
    std::size_t half = stretch.size() / 2;
    mesh.Clear();
    mesh.Triangles = Triangulate2::BandTrack(stretch, 1, true);
    mesh.Uv.resize(stretch.size());
    // Front and back corner of a pair share u and differ in v, so the picture runs straight across
    // the road. The stretches have to come in order along the track, because the running u is
    // carried from one to the next.
    for (std::size_t i = 0; i < half; ++i) {
        float u = picture.GoTo(stretch[i]);
        mesh.Uv[i] = {u, 0};
        mesh.Uv[half + i] = {u, 1};
    }
    mesh.Uv2.assign(stretch.size(), vec2(0));
    mesh.Colours = light;
    // The light covers the front half alone; this fills the back half, so that there are as many
    // colours as vertices.
    mesh.Colours.resize(stretch.size(), Color().Packed());  // the shade is lost in the distance
    mesh.Vertices = std::move(stretch);
    mesh.RecomputeNormals();
    mesh.Changed();
}

void PolyMesh2::Create3dTrack(const std::vector<vec3>& points, int numPointsPerLine, bool needBottom) {
    constexpr int segments = 64;
    // Comes before the checks, so a track that has become too flat, or has no template, also loses
    // its old road.
    DestroyChildren(Object(), "track");
    if (trackDepth < 0.01f) return;
    Ref<Template> source =
        Resources::Load<Template>("Prefabs/PolyMeshComponents/Tracks/" + NameOf(TrackType));
    if (!source) source = Resources::Load<Template>("Prefabs/PolyMeshComponents/Tracks/Track_AS");
    if (!source) return;

    std::vector<vec3> front(points.begin() + 1, points.begin() + numPointsPerLine);
    // The bottom follows the top in outline order, so the band runs on round the track. With 4
    // points per line the front is 1, 2, 3, 5, 6, 7.
    if (needBottom)
        front.insert(front.end(), points.begin() + numPointsPerLine + 1,
                     points.begin() + 2 * numPointsPerLine);
    std::vector<vec3> band = front;
    // The back edge is the front edge moved along z by the square of the depth: a trackDepth of 2
    // makes the road 4 deep, and 0.5 makes it 0.25 deep.
    for (vec3 point : front) band.push_back(point + vec3(0, 0, trackDepth * trackDepth));
    // A uvTScale of 4 moves the picture on by a quarter for each unit of road, and 0 holds it
    // still instead of dividing by zero. Starting at the first front point makes the first step 0,
    // so the picture begins at -uvTPosition.x.
    RoadPicture picture{-uvTPosition.x, uvTScale == 0 ? 0 : 1 / uvTScale, front.front()};
    int number = 0;
    for (auto& [first, stretch] : TrackPoints(band).Cut(segments)) {
        // Has to run before BuildRoad, as it may add corners to the stretch that the triangles and
        // picture coordinates must then include.
        std::vector<std::uint32_t> light = LightStretch(stretch, front, first, ShadeOf(TrackType));
        SceneObject& object = source->Create(&Object());
        object.SetName("track" + ToText(number++));
        object.SetPose(Object().Position(), Object().Rotation());
        object.SetLocalScale(vec3(1));
        object.SetTag(GeneratedTag);
        object.SetLayer(orderLayer);
        BuildRoad(object.GetOrAdd<MeshFilter>().Own(), std::move(stretch), light, picture);
    }
}

// --- What the wheels roll on ---

void PolyMesh2::UpdateCollider(const std::vector<vec3>& points, int numPointsPerLine) {
    // Old colliders go first, so a track whose settings no longer ask for one ends up without it.
    DestroyChildren(Object(), "2dCollider");
    DestroyChildren(Object(), "3dCollider");
    bool isWanted =
        ColliderSetType == ColliderSetTypes::All || ColliderSetType == ColliderSetTypes::PlayerOnly;
    // Set types other than All and PlayerOnly get no collider here. A collider2d that is still set
    // is left as it is, and its points are not loaded again.
    if (ColliderType == ColliderTypes::NoThankYou || !isWanted || collider2d) return;
    Ref<Template> source = Resources::Load<Template>("Prefabs/PolyMeshComponents/2dCollider-ground");
    if (!source) return;
    SceneObject& object = source->Create(&Object());
    object.SetName("2dCollider");
    // The points are in the track's own space, so the object must add no shift, turn or scale.
    object.SetLocalPose(vec3(0), quat(1, 0, 0, 0), vec3(1));
    object.SetLayer(Layers::Find("Track"));
    collider2d = object.Get<EdgeCollider>();
    LoadColliderPoints(points, numPointsPerLine);
}

void PolyMesh2::LoadColliderPoints(const std::vector<vec3>& points, int numPointsPerLine) {
    if (!collider2d) return;
    std::vector<vec2> line;
    // The top is lowered by the inset, so a point at height 2 becomes 1.925. Without the full type
    // this open line is the whole collider.
    for (int i = 1; i < numPointsPerLine; ++i)
        line.push_back(vec2(points[static_cast<std::size_t>(i)]) - vec2(0, ColliderInset));
    if (ColliderType == ColliderTypes::Full) {
        // The bottom is raised by the same inset and keeps its outline order, so the chain turns
        // at the end of the top and comes back underneath.
        for (int i = numPointsPerLine + 1; i < 2 * numPointsPerLine; ++i)
            line.push_back(vec2(points[static_cast<std::size_t>(i)]) + vec2(0, ColliderInset));
        line.push_back(vec2(points[1]));
    }
    collider2d->SetPoints(std::move(line));
}
