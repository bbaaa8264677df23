/*
 * Turns one record of a level file into a live object: Build makes it plain or from a template,
 * sets its name, place and layer, ties its loose joints, adds the components that the record lists
 * and hangs it under the given parent. A template's terrain is meshed first, then the record's
 * parameters are loaded into its components, and the listed components come last. Children aren't
 * followed here: LevelManager walks them with the object that Build returns, so an empty result
 * drops the whole branch. A missing template or an unknown component is logged and passed over.
 */
#include "level/LevelBuilder.h"

#include "core/Utils.h"
#include "core/resources/AtlasHelper.h"
#include "core/serialization/JSONHelper.h"
#include "data/LevelState.h"
#include "data/SettingsData.h"
#include "engine/base/Text.h"
#include "engine/base/Triangulate.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "level/GroundPicture.h"
#include "level/PolyMesh.h"
#include "level/PolyMesh2.h"

// --- Objects ---

Ref<SceneObject> LevelBuilder::Build(const JsonNode& record, SceneObject& parent) {
    bool isSpared = record["name"].AsText() == "shadingBelt" && !SettingsManager::data().GetHD();
    if (isSpared || !record["a"].AsBool()) return {};
    Ref<SceneObject> object = MakeObject(record);
    if (!object) return {};
    object->SetName(record["name"].AsText());
    // Records with a false "a" were turned away above, so whatever gets here is switched on,
    // however its template left it.
    object->SetActive(true);
    object->SetPosition(JSONHelper::Vector3FromJSONString(record["p"].AsText()));
    // Its two decimals aren't quite a rotation.
    object->SetRotation(glm::normalize(JSONHelper::QuaternionFromJSONString(record["r"].AsText())));
    object->SetLocalScale(JSONHelper::Vector3FromJSONString(record["s"].AsText()));
    // What hangs on the world hangs where it is now.
    for (const Ref<Joint>& joint : object->GetAllInChildren<Joint>(true))
        if (!joint->Connected) joint->Connect({});
    // Only 1 to 31 are taken over: with 9 the object moves to that layer, while 0 or 32 leaves it
    // on the one it was made with.
    if (int layer = record["l"].AsInt(); layer > 0 && layer < 32) object->SetLayer(layer);
    const JsonNode& components = record["components"];
    for (int i = 0; i < components.Count(); ++i) DeserializeComponent(*object, components[i]);
    object->SetParent(&parent);
    return object;
}

Ref<SceneObject> LevelBuilder::MakeObject(const JsonNode& record) {
    // Without a template name the object starts bare and gets its content from the listed
    // components. The tag is read only on this path.
    if (!record.Has("prefabName")) {
        SceneObject& object = SceneObject::Create("");
        if (record.Has("t")) object.SetTag(record["t"].AsText());
        return object;
    }
    // Every occurrence of the mark is cut out, so "__TARVO/Props/Box" is looked up as "Props/Box".
    std::string path = ReplaceAll(record["prefabName"].AsText(), "__TARVO/", "");
    Ref<Template> source = Resources::Load<Template>(path);
    if (!source) {
        Utils::LogError("the level " + LevelState::CurrentLevelName +
                        " names a template that doesn't exist: " + path);
        return {};
    }
    SceneObject& object = source->Create();
    BuildTemplateTerrain(object);
    LoadParameters(object, record["prefabScripts"]);
    return object;
}

void LevelBuilder::BuildTemplateTerrain(SceneObject& o) {
    for (const Ref<PolyMesh>& ground : o.GetAllInChildren<PolyMesh>()) ground->BuildMesh(true);
    for (const Ref<PolyMesh2>& track : o.GetAllInChildren<PolyMesh2>()) track->BuildMesh(true, false);
}

void LevelBuilder::LoadParameters(SceneObject& object, const JsonNode& scripts) {
    // Entries are matched by class name, not by position. Two components of one class both load
    // every entry of that name, and several such entries are loaded in the order of the file.
    for (const Ref<Component>& component : object.GetAllInChildren<Component>()) {
        auto* saveable = dynamic_cast<ISaveable*>(component.Get());
        if (!saveable) continue;
        for (int i = 0; i < scripts.Count(); ++i)
            if (scripts[i]["componentName"].AsText() == component->Type().name) saveable->Load(scripts[i]);
    }
}

// --- Components ---

namespace {

std::vector<vec2> ReadOutline(const JsonNode& list) {
    std::vector<vec2> points;
    for (int i = 0; i < list.Count(); ++i)
        points.push_back(JSONHelper::Vector2FromJSONString(list[i].AsText()));
    return points;
}

// GetOrAdd may return a filter that the template brought, so the mesh is emptied before it is
// filled. Triangles need the finished vertices, normals need the triangles, and Changed comes
// after all of them.
void AddMesh(SceneObject& object, const JsonNode& node) {
    Mesh& mesh = object.GetOrAdd<MeshFilter>().Own();
    mesh.Clear();
    GroundPicture picture;
    // A shorter text can't hold a position, so the default picture stays and Uv equals the
    // vertex's x and y. With position (1, 0), scale 4 and rotation 90, the vertex (8, 0) becomes
    // (2, 0), turns to (0, 2) and ends as (-1, 2).
    if (node["uvPosition"].AsText().size() >= 3)
        picture = {JSONHelper::Vector2FromJSONString(node["uvPosition"].AsText()), node["uvScale"].AsFloat(),
                   node["uvRotation"].AsFloat()};
    const JsonNode& vertices = node["verts"];
    for (int i = 0; i < vertices.Count(); ++i) {
        vec3 point = JSONHelper::Vector3FromJSONString(vertices[i].AsText());
        mesh.Vertices.push_back(point);
        mesh.Uv.push_back(picture.At(point));
    }
    const JsonNode& colours = node["colors32"];
    for (int i = 0; i < colours.Count(); ++i)
        mesh.Colours.push_back(JSONHelper::Color32FromJSONString(colours[i].AsText()).Packed());
    // Colours belong to vertices by index, so a list of another length is dropped as a whole.
    if (mesh.Colours.size() != mesh.Vertices.size()) mesh.Colours.clear();
    mesh.Triangles = Triangulate::Points(mesh.Vertices);
    mesh.RecomputeNormals();
    mesh.Changed();
}

void AddMeshRenderer(SceneObject& object, const JsonNode& node) {
    MeshRenderer& renderer = object.GetOrAdd<MeshRenderer>();
    // If the material can't be loaded, the renderer keeps the one it has.
    if (Ref<Material> material = Resources::Load<Material>(node["material"].AsText()))
        renderer.Material = material;
}

void AddSprite(SceneObject& object, const JsonNode& node) {
    Ref<Sprite> sprite = AtlasHelper::GetSprite(node["texture"].AsText(), node["sprite"].AsText());
    // Checked before anything is added, so a missing sprite leaves no empty renderer behind.
    if (!sprite) return;
    SpriteRenderer& renderer = object.Add<SpriteRenderer>();
    renderer.Sprite = sprite;
    renderer.Tint = JSONHelper::ColorFromJSONString(node["color"].AsText());
    // Front is the only layer taken from the file; with any other number the renderer keeps its
    // default.
    if (node["layer"].AsInt() == static_cast<int>(SortingLayer::Front))
        renderer.SortingLayer = SortingLayer::Front;
    renderer.SortingOrder = 1;
    renderer.Material = Resources::Load<Material>(node["material"].AsText());
}

void SetMaterial(Collider& collider, const JsonNode& node) {
    if (!node.Has("material")) return;
    const std::string& name = node["material"].AsText();
    // The file holds the bare name, and the folder is put before it here. If nothing is found, the
    // collider stays as it was.
    Ref<PhysicsMaterial> material = Resources::Load<PhysicsMaterial>("PhysicsMaterials/" + name);
    if (!material)
        return Utils::LogError("the level " + LevelState::CurrentLevelName +
                               " names a physics material that doesn't exist: " + name);
    collider.Material = material;
    collider.Rebuild();
}

}  // namespace

void LevelBuilder::DeserializeComponent(SceneObject& o, const JsonNode& N) {
    const std::string& name = N["componentName"].AsText();
    if (name == "PolyMesh") {
        PolyMesh& ground = o.Add<PolyMesh>();
        // Load comes before BuildMesh, since the mesh is made from the loaded values. The same
        // holds for PolyMesh2 below.
        ground.Load(N);
        ground.BuildMesh(false);
    } else if (name == "PolyMesh2") {
        PolyMesh2& track = o.Add<PolyMesh2>();
        track.Load(N);
        track.BuildMesh(false, false);
    } else if (name == "StageCore.MeshFilter") {
        AddMesh(o, N);
    } else if (name == "StageCore.MeshRenderer") {
        AddMeshRenderer(o, N);
    } else if (name == "StageCore.SpriteRenderer") {
        AddSprite(o, N);
    } else if (name == "StageCore.EdgeCollider2D") {
        EdgeCollider& collider = o.Add<EdgeCollider>();
        collider.SetPoints(ReadOutline(N["verts"]));
        SetMaterial(collider, N);
    } else if (name == "StageCore.PolygonCollider2D") {
        PolygonCollider& collider = o.Add<PolygonCollider>();
        collider.IsTrigger = N["isTrigger"].AsBool();
        collider.SetPoints(ReadOutline(N["verts"]));
        SetMaterial(collider, N);
    } else if (name != "KickZone") {
        // KickZone is the one name that is skipped without a message. Other unknown names are
        // logged, and the object's remaining components are still added.
        Utils::LogError("the level " + LevelState::CurrentLevelName + " has an unknown component " + name);
    }
}
