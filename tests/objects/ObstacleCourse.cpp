/*
 * Puts obstacles on the test road through the same LevelBuilder call for each, from a record
 * assembled as JSON, and rolls the bike into them. The obstacles share one scene root,
 * "Obstacles", which is created on demand, so resetting or clearing acts on the whole set at once.
 * Places are given and returned in course coordinates, with Height converting to and from the
 * world's.
 */
#include "ObstacleCourse.h"

#include "core/serialization/JSONHelper.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "level/IResettable.h"
#include "level/LevelBuilder.h"
#include "objects/ParameterSet.h"
#include "race/GameManager.h"

static constexpr float Front = -0.2f;  // where obstacles stand

static float Height(const ObstacleCourse& course) {
    return GameManager::player->Position().y - course.Place().y;
}

SceneObject& ObstacleCourse::Add(const std::string& name, vec2 place, const std::string& values) {
    std::string path = "Prefabs/InteractiveObject/" + name;
    Ref<Template> source = Resources::Load<Template>(path);
    if (!source) throw std::runtime_error("there is no template " + path);
    Ref<ParameterSet> set = source->Original().GetInChildren<ParameterSet>(true);
    // Without a ParameterSet the values would have no reader, so a test that passes some must fail
    // here.
    if (!set && !values.empty()) throw std::runtime_error(path + " can't be told anything");
    JsonNode parameters = *JsonNode::Parse("{" + values + "}");
    if (set) parameters.Set("componentName", set->Type().name);
    JsonNode scripts = JsonNode::List();
    scripts.Add(parameters);
    JsonNode record = *JsonNode::Parse(R"({ "a": true, "r": "0,0,0,1", "s": "1,1,1" })");
    record.Set("name", name);
    record.Set("prefabName", path);
    record.Set("prefabScripts", scripts);
    record.Set("p", JSONHelper::Vector3ToJSONString({place.x, place.y + Height(*this), Front}));
    Ref<SceneObject> object = LevelBuilder::Build(record, *Scene::FindOrCreate("Obstacles"));
    // The new object lives for a moment before the reset, which also reaches obstacles added
    // earlier.
    Ride(0.04f);
    Restart();
    return *object;
}

void ObstacleCourse::Restart() {
    for (const auto& behaviour : Scene::FindOrCreate("Obstacles")->GetAllInChildren<IResettable>(true))
        behaviour->Reset();
}

// References returned by Add are dead after this; the next Add starts a new root.
void ObstacleCourse::Clear() { Scene::FindOrCreate("Obstacles")->DestroyNow(); }

bool ObstacleCourse::RollTo(float x, float speed, float from) {
    Put({from, 0}, speed);
    // 250 steps of 0.02 make five seconds at most. Running out of time still counts as survival,
    // so true doesn't prove that x was reached.
    for (int frame = 0; frame < 250 && Place().x < x && !Crashed(); ++frame) Ride(0.02f);
    return !Crashed();
}

vec2 ObstacleCourse::PlaceOf(const SceneObject& object) const {
    return vec2(object.Position()) - vec2(0, Height(*this));
}
