/*
 * Turns an outline of key points into a flat, filled mesh and, on request, into a collider and
 * foliage along it. The record or the scene fields supply the key points, GetEdgePoints bends them
 * into the full outline, and BuildMesh makes the face from it and passes the same points on to the
 * collider. Changed values show once BuildMesh runs again, as loading alone builds nothing.
 */
#include "level/PolyMesh.h"

#include "core/serialization/JSONHelper.h"
#include "core/serialization/RecordKeys.h"
#include "engine/base/Text.h"
#include "engine/base/Triangulate.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"
#include "level/Bezier.h"
#include "level/GroundPicture.h"

template struct Registered<PolyMesh>;

void PolyMesh::Describe(Fields& fields) {
    fields("keyPoints", keyPoints);
    fields("curvePoints", curvePoints);
    fields("isCurve", isCurve);
    fields("isFoliage", isFoliage);
    fields("collider2d", collider2d);
    fields("curveDetail", curveDetail);
    fields("uvPosition", uvPosition);
    fields("uvScale", uvScale);
    fields("uvRotation", uvRotation);
    fields("foliageThickness", foliageThickness);
    fields("foliageThicknessAltPercentageA", foliageThicknessAltPercentageA);
    fields("foliageThicknessAltPercentageB", foliageThicknessAltPercentageB);
    fields("foliageType", foliageType);
    fields("shadingBeltThickness", shadingBeltThickness);
    fields("generateCollider", generateCollider);
    fields("orderLayerName", orderLayerName);
    fields("orderInLayer", orderInLayer);
}

// Names other than "Front" fall back to the default layer.
SortingLayer PolyMesh::OrderLayer() const {
    return orderLayerName == "Front" ? SortingLayer::Front : SortingLayer::Default;
}

// --- The record ---

static void VisitKeys(PolyMesh& ground, RecordKeys keys) {
    // Load and Save both run through this list, so a key added here is read and written alike. The
    // collider and orderLayerName are not part of the record.
    keys("keyPoints", ground.keyPoints);
    keys("curvePoints", ground.curvePoints);
    keys("isCurve", ground.isCurve);
    keys("isFoliage", ground.isFoliage);
    keys("curveDetail", ground.curveDetail);
    keys("colliderDepth", ground.colliderDepth);
    keys("buildColliderEdges", ground.buildColliderEdges);
    keys("buildColliderFront", ground.buildColliderFront);
    keys("uvPosition", ground.uvPosition);
    keys("uvScale", ground.uvScale);
    keys("uvRotation", ground.uvRotation);
    keys("foliageThickness", ground.foliageThickness);
    keys("foliageThicknessAltPercentageA", ground.foliageThicknessAltPercentageA);
    keys("foliageThicknessAltPercentageB", ground.foliageThicknessAltPercentageB);
    keys("foliageType", ground.foliageType);
    keys("generateCollider", ground.generateCollider);
    keys("shadingBeltThickness", ground.shadingBeltThickness);
    keys("orderInLayer", ground.orderInLayer);
}

void PolyMesh::Load(const JsonNode& node) { VisitKeys(*this, RecordKeys::Reading(node)); }

JsonNode PolyMesh::Save() {
    // With the reference gone, the next UpdateCollider creates a new collider from the template
    // instead of refilling this one.
    collider2d = nullptr;
    JsonNode node;
    VisitKeys(*this, RecordKeys::Writing(node));
    return node;
}

// --- Building ---

std::vector<vec3> PolyMesh::GetEdgePoints() const {
    return Bezier::Outline(keyPoints, isCurve, curvePoints, curveDetail);
}

void PolyMesh::BuildMesh(bool rebuildChildren) {
    std::vector<vec3> points = GetEdgePoints();
    Ref<MeshFilter> filter = Object().GetOrAdd<MeshFilter>();
    Mesh& mesh = filter->Mesh ? *filter->Mesh : filter->Own();
    mesh.Clear();
    GroundPicture picture{uvPosition, uvScale, uvRotation};
    // The triangles index into the outline, so Uv and Vertices have to keep its order and its
    // length, with one entry for each point.
    for (vec3 point : points) mesh.Uv.push_back(picture.At(point));
    mesh.Triangles = Triangulate::Points(points);
    mesh.Vertices = points;
    mesh.RecomputeNormals();
    mesh.Changed();
    // Without the children just the face is renewed, and collider and foliage keep their earlier
    // shape.
    if (rebuildChildren) {
        UpdateCollider(points);
        RebuildFoliage();
    }
    if (Ref<Renderer> renderer = Get<Renderer>()) {
        renderer->SortingLayer = OrderLayer();
        renderer->SortingOrder = orderInLayer;
    }
}

void PolyMesh::UpdateCollider(const std::vector<vec3>& points) {
    // Runs from the last child down, because removing a child moves up those behind it and would
    // make a rising index skip some.
    for (int i = Object().ChildCount() - 1; i >= 0; --i)
        if (Object().Child(i).Name().starts_with("2dCollider")) Object().Child(i).DestroyNow();
    if (generateCollider && !collider2d) {
        if (Ref<Template> source =
                Resources::Load<Template>("Prefabs/PolyMeshComponents/2dCollider-ground")) {
            SceneObject& object = source->Create(&Object());
            object.SetName("2dCollider");
            object.SetTag("do-not-save");
            // The outline is in the ground's own space, so the collider's object must add no shift
            // or scale to it.
            object.SetLocalPosition(vec3(0));
            object.SetLocalScale(vec3(1));
            collider2d = object.Get<EdgeCollider>();
        }
    }
    // The guard also covers the call of front() below, which needs at least one point.
    if (!collider2d || points.empty()) return;
    std::vector<vec2> line(points.begin(), points.end());
    // An edge collider is an open chain, so the first point is repeated to close it: an outline of
    // 4 points gives a line of 5.
    line.push_back(line.front());
    collider2d->SetPoints(std::move(line));
}
