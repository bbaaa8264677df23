#pragma once

#include <string>
#include <vector>

#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "level/ISaveable.h"

// A flat piece of ground, made from its outline: a filled face, and if it is built whole, its edge, strips of
// grass along it and a band of shade.
class PolyMesh : public Component, public ISaveable {
public:
    enum class FoliageTypes { grass, jungleGrass, jungleGrassRain, sand, snow, mountainGrass };

    void Load(const JsonNode& node) override;
    JsonNode Save() override;
    void BuildMesh(bool rebuildChildren);
    std::vector<vec3> GetEdgePoints() const;
    void RebuildFoliage();

    void Describe(Fields& fields) override;

    std::vector<vec3> keyPoints;
    std::vector<vec3> curvePoints;  // a handle for each key point
    std::vector<bool> isCurve;      // from this key point to the next
    std::vector<bool> isFoliage;    // grass grows through this key point
    Ref<EdgeCollider> collider2d;
    float curveDetail = 0.1f;
    float colliderDepth = 1;
    bool buildColliderEdges = true;
    bool buildColliderFront = false;
    vec2 uvPosition{0};
    float uvScale = 1;
    float uvRotation = 0;
    float foliageThickness = 0.1f;
    float foliageThicknessAltPercentageA = 0.5f;
    float foliageThicknessAltPercentageB = 0.2f;
    FoliageTypes foliageType = FoliageTypes::grass;
    float shadingBeltThickness = 0.5f;
    bool generateCollider = false;
    std::string orderLayerName = "Default";
    int orderInLayer = 0;
    SortingLayer OrderLayer() const;

private:
    void UpdateCollider(const std::vector<vec3>& points);
    // `slit` parts the ends of what goes round the whole ground.
    void AddFoliage(const std::vector<vec3>& points, vec3 slit);
    void AddShadingBelt(const std::vector<vec3>& points, vec3 slit);
};
