/*
 * Geometry and rounding for vectors, and searches through the tree of scene objects. The recursive
 * finders share Search, which walks the tree while their callbacks decide what matches and whether
 * to stop. Finders that take a buffer append to it and report whether this call added anything, so
 * earlier content stays.
 */
#include "core/extensions/EngineExtensions.h"

#include <cmath>
#include <functional>
#include <regex>

#include "engine/base/Text.h"

namespace qvt::core::extensions {

vec2 EngineExtensions::RotateByRadians(vec2 startRotation, vec2 center, float angle) {
    vec2 d = startRotation - center;
    float c = std::cos(angle), s = std::sin(angle);
    // A positive angle turns clockwise when y points up: (1, 0) around the origin by 90 degrees
    // becomes (0, -1).
    return center + vec2(d.x * c + d.y * s, d.y * c - d.x * s);
}

vec2 EngineExtensions::RotateByDegrees(vec2 startRotation, vec2 center, float degrees) {
    return RotateByRadians(startRotation, center, degrees * DegreesToRadians);
}

vec2 EngineExtensions::RotateByDegreesCenterVector(vec2 vector, float degrees) {
    // The vector is read as Euler angles about x and y, not as a point. It is combined with a turn
    // about z, and the x and y angles of the product come back.
    return vec2(ToEuler(FromEuler({0, 0, degrees}) * FromEuler({vector, 0})));
}

vec3 EngineExtensions::Round(vec3 vector, int digits) {
    return {Round(vec2(vector), digits), static_cast<float>(RoundEven(vector.z, digits))};
}

// Rounds in double through RoundV2 and then narrows to float; callers who need the exact decimals
// take RoundV2 itself.
vec2 EngineExtensions::Round(vec2 vector, int digits) { return RoundV2({vector, 0}, digits); }

DoubleVector2 EngineExtensions::RoundV2(vec3 vector, int digits) {
    return {RoundEven(vector.x, digits), RoundEven(vector.y, digits)};
}

bool EngineExtensions::TrySetParent(Ref<SceneObject> object, Ref<SceneObject> parent) {
    // False means that nothing was moved: there is no object, or it has that parent already.
    if (!object || parent == object->Parent()) return false;
    object->SetParent(parent.Get());
    return true;
}

bool EngineObjctExtensions::Destroy(Ref<SceneObject> object) { return object && object->Destroy(); }

namespace {

// Depth first; of the children of one object, the last one's are looked at first. Ends after the object at
// whose children `visit` answered true.
void Search(const SceneObject& object, bool recursive, const std::function<bool(SceneObject&)>& visit) {
    // The starting object is never passed to `visit`, only what lies below it.
    std::vector<const SceneObject*> waiting = {&object};
    bool isDone = false;
    while (!waiting.empty() && !isDone) {
        // Refers to the scene object and not to the slot in the vector, so it stays valid through
        // pop_back and the later push_back calls.
        const SceneObject& parent = *waiting.back();
        waiting.pop_back();
        for (int i = 0; i < parent.ChildCount(); ++i) {
            // The remaining siblings are visited even after a match, so of two children with the
            // same name FindInHeirarchy returns the later one.
            isDone |= visit(parent.Child(i));
            waiting.push_back(&parent.Child(i));
        }
        // Without recursion the walk ends after the first round, which covers the direct children.
        isDone |= !recursive;
    }
}

}  // namespace

Ref<SceneObject> EngineObjctExtensions::FindInHeirarchy(const SceneObject& object, std::string_view name,
                                                        bool recursive) {
    Ref<SceneObject> found;
    Search(object, recursive, [&](SceneObject& child) {
        if (child.Name() != name) return false;
        found = child;
        return true;
    });
    return found;
}

bool EngineObjctExtensions::FindChildren(const SceneObject& object, const std::string& regexExpression,
                                         std::vector<Ref<SceneObject>>& buffer, bool recursive) {
    std::vector<std::string> groups;
    return FindChildrenAdvanced(object, regexExpression, buffer, groups, recursive);
}

bool EngineObjctExtensions::FindChildrenAdvanced(const SceneObject& object,
                                                 const std::string& regexExpression,
                                                 std::vector<Ref<SceneObject>>& buffer,
                                                 std::vector<std::string>& groups, bool recursive) {
    // A malformed expression throws std::regex_error here, before the buffer is touched.
    std::regex expression(regexExpression);
    std::size_t countBefore = buffer.size();
    Search(object, recursive, [&](SceneObject& child) {
        std::smatch match;
        // The expression may match anywhere in the name, so "Wheel" also finds "BackWheel2" unless
        // it is anchored.
        if (std::regex_search(child.Name(), match, expression)) {
            buffer.push_back(child);
            // Only the first capture group is kept. An expression with a group adds one entry for
            // each object found, in the same order; one without adds none.
            if (match.size() > 1) groups.push_back(match[1]);
        }
        // False keeps the search going, as every match is wanted.
        return false;
    });
    return buffer.size() > countBefore;
}

bool EngineObjctExtensions::GetChildren(const SceneObject& object, std::string_view prefix,
                                        std::vector<Ref<SceneObject>>& buffer) {
    std::size_t countBefore = buffer.size();
    // Looks at direct children only. A name shorter than the prefix is compared whole and so
    // doesn't match.
    for (int i = 0; i < object.ChildCount(); ++i)
        if (EqualsIgnoringCase(object.Child(i).Name().substr(0, prefix.size()), prefix))
            buffer.push_back(object.Child(i));
    return buffer.size() > countBefore;
}

}  // namespace qvt::core::extensions
