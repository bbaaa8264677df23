#pragma once

#include <string>
#include <vector>

#include "engine/physics/Collider.h"
#include "engine/render/Mesh.h"
#include "level/ISaveable.h"
#include "level/TrackTypes.h"

// A piece of track in depth, made from its outline: a front face, the band of road behind it, and the line
// that the wheels roll on. The outline runs along the top and back along the bottom; the first point of each
// line lies in no surface.
class PolyMesh2 : public Component, public ISaveable {
public:
    static constexpr int TRACK_SEGMENTS = 32;  // of the front face

    void Load(const JsonNode& node) override;
    JsonNode Save() override;
    void BuildMesh(bool rebuildChildren, bool propsOnly);
    std::vector<vec3> GetEdgePoints(std::vector<int>& edgePointsToKeyPoints) const;
    // The top line with a point every 0.15 units, for what stands along the road.
    static std::vector<vec3> GetEdgePointsSubdivided(const std::vector<vec3>& points,
                                                     const std::vector<int>& edgePointsToKeyPoints,
                                                     int numPointsPerLine,
                                                     std::vector<int>& edgePointsToKeyPointsSubdivided);

    // --- To dress a built track; neither the game nor its levels do it ---
    // Zones of another surface, over each five points that `isPothole` marks. `points` and their keys come
    // from `GetEdgePoints`.
    void CreateWaterMesh(const std::vector<vec3>& points, int numPointsPerLine,
                         const std::vector<int>& edgePointsToKeyPoints);
    void CreateMudZone(const std::vector<vec3>& points, int numPointsPerLine,
                       const std::vector<int>& edgePointsToKeyPoints);
    void CreateRockZone(const std::vector<vec3>& points, int numPointsPerLine,
                        const std::vector<int>& edgePointsToKeyPoints);
    // The bottom line follows the top line, as far below as the side is high, or straight.
    void AutoLine(bool bottomLineCurve);
    // What stands along the road, where its lists mark it; `line` and its keys come from
    // `GetEdgePointsSubdivided`.
    void CreatePropsBanners(const std::vector<vec3>& line, const std::vector<int>& keys);
    void CreatePropsRock(const std::vector<vec3>& line, const std::vector<int>& keys);
    void CreatePropsBlock(const std::vector<vec3>& line, const std::vector<int>& keys);
    void CreatePropsMats(const std::vector<vec3>& line, const std::vector<int>& keys);
    void CreateCoins(const std::vector<vec3>& line, const std::vector<int>& keys);
    void CreatePropsDirt(const std::vector<vec3>& points, int numPointsPerLine);
    static std::string GetPropPrefixForLevel();
    static vec3 GetMidpoint(vec3 a, vec3 b, int times);

    void Describe(Fields& fields) override;

    std::vector<vec3> keyPoints;
    std::vector<vec3> curvePoints;  // a handle for each key point
    std::vector<bool> isCurve;      // from this key point to the next
    std::vector<bool> isFoliage;    // true where the bottom line begins
    std::vector<int> isPothole;     // surfaces: 1 to 9 water, 11 to 19 mud, 21 to 29 rocks
    std::vector<int> isPropBanner;
    std::vector<int> isPropRock;
    std::vector<int> isPropBlock;
    std::vector<int> isPropMat;
    std::vector<int> isPropMatParity;
    std::vector<int> isCoin;
    Ref<EdgeCollider> collider2d;

    float trackSideHeight = 15;
    bool needDirtProps = false;
    bool drawBottom = false;
    std::vector<bool> isBumpiness;
    float curveDetail = 0.1f;
    float trackDepth = 3.56f;  // the road reaches its square into the picture
    float bumpiness = 0.15f;
    vec2 uvPosition{0};
    float uvScale = 1;
    float uvRotation = 0;
    float medianHeight[4] = {0.2f, 0.4f, 0.6f, 0.8f};
    bool uvSnap = true;
    vec2 uvPosition2{0};  // the front face's picture
    float uvScale2 = 1;
    float uvRotation2 = 0;
    float uvCurving = 0.5f;
    float uvCurving2 = 0.5f;
    vec2 uvTPosition{0};  // the road's picture
    float uvTScale = 1;
    float uvTRotation = 0;
    bool generateCollider = false;
    bool generateColliderTopOnly = false;
    int orderLayer = 10;
    int entitiesLayer = 8;
    TrackTypes TrackType = TrackTypes::Track_AS;
    ColliderTypes ColliderType = ColliderTypes::NoThankYou;
    ColliderSetTypes ColliderSetType = ColliderSetTypes::All;
    int backdropPoints = 0;
    float backdropDepth = 0;

private:
    void BuildSides(const std::vector<vec3>& points, int numPointsPerLine);
    void UpdateCollider(const std::vector<vec3>& points, int numPointsPerLine);
    void LoadColliderPoints(const std::vector<vec3>& points, int numPointsPerLine);
    void Create3dTrack(const std::vector<vec3>& points, int numPointsPerLine, bool needBottom);
    void DestroyPropContainers();
    SceneObject& AddContainer(const std::string& name, vec3 place, const std::string& tag);
    SceneObject* AddZone(SceneObject& container, const std::string& kind, const std::string& name, int layer);
    std::vector<std::vector<vec3>> FindSections(const std::vector<vec3>& points, int numPointsPerLine,
                                                const std::vector<int>& keys, int lowest) const;
    void AddLooseZones(const std::string& kind, const std::vector<std::vector<vec3>>& sections);
    void MatchBottomToTop();
    void ResizeTo(std::size_t count);
    void RemoveKey(std::size_t index);
    Mesh& SideMesh(int segment);
    std::string SideMaterial() const;
};
