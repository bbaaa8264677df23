#pragma once

#include <string>

#include "engine/base/JsonNode.h"
#include "engine/scene/SceneObject.h"

// Rebuilds a level's objects from their records.
class LevelBuilder {
public:
    // None if the record isn't to be built, or its template is missing.
    static Ref<SceneObject> Build(const JsonNode& record, SceneObject& parent);
    static void DeserializeComponent(SceneObject& o, const JsonNode& N);
    static void BuildTemplateTerrain(SceneObject& o);

private:
    static Ref<SceneObject> MakeObject(const JsonNode& record);
    static void LoadParameters(SceneObject& object, const JsonNode& scripts);
};
