#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/extensions/DoubleVector2.h"
#include "engine/scene/SceneObject.h"

namespace qvt::core::extensions {

namespace EngineExtensions {

// Clockwise about the centre.
vec2 RotateByRadians(vec2 startRotation, vec2 center, float angle);
vec2 RotateByDegrees(vec2 startRotation, vec2 center, float degrees);
// The vector is a rotation about x and y; it gets one more about z.
vec2 RotateByDegreesCenterVector(vec2 vector, float degrees);

// To so many decimals; halves go to the even neighbour.
vec3 Round(vec3 vector, int digits);
vec2 Round(vec2 vector, int digits);
DoubleVector2 RoundV2(vec3 vector, int digits);

// Keeps its place in the world. False if there is nothing to do.
bool TrySetParent(Ref<SceneObject> object, Ref<SceneObject> parent);

}  // namespace EngineExtensions

namespace EngineObjctExtensions {

// At the end of the frame. False if it is gone already.
bool Destroy(Ref<SceneObject> object);

// Below the object, or only right below it.
Ref<SceneObject> FindInHeirarchy(const SceneObject& object, std::string_view name, bool recursive);
// Those whose names the regular expression matches. False if there are none. `groups` gets what its first
// group matched in each of them.
bool FindChildren(const SceneObject& object, const std::string& regexExpression,
                  std::vector<Ref<SceneObject>>& buffer, bool recursive);
bool FindChildrenAdvanced(const SceneObject& object, const std::string& regexExpression,
                          std::vector<Ref<SceneObject>>& buffer, std::vector<std::string>& groups,
                          bool recursive);
// Those right below the object whose names begin so, in any letter case. False if there are none.
bool GetChildren(const SceneObject& object, std::string_view prefix, std::vector<Ref<SceneObject>>& buffer);

}  // namespace EngineObjctExtensions
}  // namespace qvt::core::extensions
