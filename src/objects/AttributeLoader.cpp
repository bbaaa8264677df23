/*
 * Moves the adjustable parts of level objects between JSON and the scene. LoadAttributes applies
 * poses and collider outlines at once but merely stores the mesh and material paths; SetAttribute
 * later turns those paths into assets. SetReferencedAttributes copies the current state of the
 * reference to its followers, so it belongs after both. SaveAttributes writes the keys that
 * loading reads, and entries are matched to parts by their place in the list.
 */
#include "objects/AttributeLoader.h"

#include <algorithm>

#include "core/serialization/JSONHelper.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/render/Mesh.h"
#include "engine/resources/Resources.h"

namespace {

// Each key is optional, and a missing one leaves that part of the pose as it is.
void LoadPose(const JsonNode& entry, SceneObject& target) {
    if (entry.Has("targetPos"))
        target.SetLocalPosition(JSONHelper::Vector3FromJSONString(entry["targetPos"].AsText()));
    if (entry.Has("targetRot"))
        target.SetLocalEuler(JSONHelper::Vector3FromJSONString(entry["targetRot"].AsText()));
    if (entry.Has("targetSize"))
        target.SetLocalScale(JSONHelper::Vector3FromJSONString(entry["targetSize"].AsText()));
}

// Expects a list of outlines, each an object whose "colliderPoint" lists points as text. Of three
// outlines, the first goes to Points and the other two to MorePaths.
void LoadCollider(const JsonNode& entry, PolygonCollider& collider) {
    if (entry.Has("colliderPos"))
        collider.Object().SetLocalPosition(JSONHelper::Vector3FromJSONString(entry["colliderPos"].AsText()));
    std::vector<std::vector<vec2>> paths;
    const JsonNode& outlines = entry["colliderPath"];
    for (int i = 0; i < outlines.Count(); ++i) {
        const JsonNode& points = outlines[i]["colliderPoint"];
        paths.emplace_back();
        for (int p = 0; p < points.Count(); ++p)
            paths.back().push_back(JSONHelper::Vector2FromJSONString(points[p].AsText()));
    }
    // An empty list gives the collider an empty outline.
    collider.SetPoints(paths.empty() ? std::vector<vec2>() : paths.front());
    if (paths.size() < 2) return;
    collider.MorePaths.assign(paths.begin() + 1, paths.end());
    // MorePaths is filled after SetPoints and as a plain field, so the shape has to be built
    // again.
    collider.Rebuild();
}

// Poses and outlines need a target and are skipped without one. Paths are kept in any case, and a
// missing key leaves the earlier path standing.
void LoadEntry(const JsonNode& entry, Attributes& attributes) {
    if (attributes.TargetTransform) LoadPose(entry, *attributes.TargetTransform);
    if (entry.Has("meshPath")) attributes.MeshPath = entry["meshPath"].AsText();
    if (entry.Has("materialPath")) attributes.MaterialPath = entry["materialPath"].AsText();
    if (entry.Has("colliderPath") && attributes.TargetCollider)
        LoadCollider(entry, *attributes.TargetCollider);
}

// Points must come first, because LoadCollider takes the first outline for Points and the rest for
// MorePaths.
JsonNode SaveCollider(const PolygonCollider& collider) {
    JsonNode paths = JsonNode::List();
    auto add = [&](const std::vector<vec2>& outline) {
        JsonNode points = JsonNode::List();
        for (vec2 point : outline) points.Add(JSONHelper::Vector2ToJSONString(point));
        JsonNode path = JsonNode::Object();
        path.Set("colliderPoint", points);
        paths.Add(path);
    };
    add(collider.Points);
    for (const auto& outline : collider.MorePaths) add(outline);
    return paths;
}

JsonNode SaveEntry(const Attributes& attributes) {
    JsonNode entry = JsonNode::Object();
    if (Ref<SceneObject> target = attributes.TargetTransform) {
        entry.Set("targetPos", JSONHelper::Vector3ToJSONString(target->LocalPosition()));
        entry.Set("targetRot", JSONHelper::Vector3ToJSONString(target->LocalEuler()));
        entry.Set("targetSize", JSONHelper::Vector3ToJSONString(target->LocalScale()));
    }
    // Written even when empty; on the way back an empty path means that the look stays as it is.
    entry.Set("meshPath", attributes.MeshPath);
    entry.Set("materialPath", attributes.MaterialPath);
    if (Ref<PolygonCollider> collider = attributes.TargetCollider) {
        // If the collider sits on the target itself, targetPos already holds its position.
        if (attributes.TargetTransform != &collider->Object())
            entry.Set("colliderPos", JSONHelper::Vector3ToJSONString(collider->Object().LocalPosition()));
        entry.Set("colliderPath", SaveCollider(*collider));
    }
    return entry;
}

// Mesh and material are handled apart, so a path that finds nothing leaves that look alone and
// does not hold back the other.
void SetLooks(const Attributes& attributes) {
    if (Ref<Mesh> mesh = AttributeLoader::GetMesh(attributes.MeshPath); mesh && attributes.TargetMesh)
        attributes.TargetMesh->Mesh = mesh;
    Ref<Material> material = AttributeLoader::GetMaterial(attributes.MaterialPath);
    if (material && attributes.TargetMaterial) attributes.TargetMaterial->Material = material;
}

}  // namespace

AttributeSelector& AttributeLoader::LoadAttributes(const JsonNode& node, AttributeSelector& selector) {
    // An object without listed parts is left untouched, and its "refAttribute" is not read either.
    if (selector.Attributes.empty()) return selector;
    const JsonNode& entries = node["attribute"];
    int known = static_cast<int>(selector.Attributes.size());
    if (entries.Count() > known)
        Log::Warning("a level names " + ToText(entries.Count()) + " adjustable parts of an object that has " +
                     ToText(known));
    // Pairs entries and parts by index. With five entries for three parts, the last two entries
    // are ignored after the warning; with two entries, the third part keeps its state.
    for (int i = 0; i < std::min(entries.Count(), known); ++i) LoadEntry(entries[i], selector.Attributes[i]);
    if (node.Has("refAttribute")) LoadEntry(node["refAttribute"], selector.Reference);
    return selector;
}

JsonNode& AttributeLoader::SaveAttributes(JsonNode& json, const AttributeSelector& selector) {
    JsonNode entries = JsonNode::List();
    // Parts without any target get an entry too, since leaving one out would shift those behind it
    // to the wrong part.
    for (const Attributes& attributes : selector.Attributes) entries.Add(SaveEntry(attributes));
    json.Set("attribute", entries);
    // IsSet looks at the targets, so a reference that has just paths is not written.
    if (selector.Reference.IsSet()) json.Set("refAttribute", SaveEntry(selector.Reference));
    return json;
}

void AttributeLoader::SetAttribute(const AttributeSelector& selector) {
    for (const Attributes& attributes : selector.Attributes) SetLooks(attributes);
    SetLooks(selector.Reference);
}

// Copies from the reference's live objects and not from its paths, so its pose and looks must be
// in place before this runs. A pair is skipped where either side lacks the target.
void AttributeLoader::SetReferencedAttributes(const AttributeSelector& selector) {
    const Attributes& reference = selector.Reference;
    for (const Attributes& follower : selector.ReferencedAttributes) {
        if (follower.TargetTransform && reference.TargetTransform) {
            const SceneObject& model = *reference.TargetTransform;
            // Local values, so a follower lies within its own parent as the reference does within
            // its parent.
            follower.TargetTransform->SetLocalPose(model.LocalPosition(), model.LocalRotation(),
                                                   model.LocalScale());
        }
        if (follower.TargetMesh && reference.TargetMesh)
            follower.TargetMesh->Mesh = reference.TargetMesh->Mesh;
        if (follower.TargetMaterial && reference.TargetMaterial)
            follower.TargetMaterial->Material = reference.TargetMaterial->Material;
        if (follower.TargetCollider && reference.TargetCollider)
            follower.TargetCollider->SetPoints(reference.TargetCollider->Points);
    }
}

Ref<Mesh> AttributeLoader::GetMesh(const std::string& path) {
    if (path.empty()) return {};
    // "props&&crate" gives the group "props" and the mesh "crate". Text that does not split into
    // exactly two parts is logged and yields no mesh.
    std::vector<std::string> parts = Split(path, "&&");
    if (parts.size() != 2) {
        Log::Error("a mesh is written FOLDER&&NAME, not " + path);
        return {};
    }
    Ref<Mesh> found;
    // The search goes through the whole group, so of several meshes with one name the last is
    // taken.
    for (Ref<Mesh> mesh : Resources::LoadAll<Mesh>(parts[0]))
        if (mesh->Name() == parts[1]) found = mesh;
    if (!found) Log::Error("there is no mesh " + path);
    return found;
}

Ref<Material> AttributeLoader::GetMaterial(const std::string& path) {
    // An empty path is a normal case, meaning no material of its own, and is not logged.
    if (path.empty()) return {};
    Ref<Material> material = Resources::Load<Material>(path);
    if (!material) Log::Error("there is no material " + path);
    return material;
}
