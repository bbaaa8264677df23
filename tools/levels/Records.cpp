/*
 * Builds the JSON records that the objects of a level consist of. The other builders start from
 * the record that Object makes and add the keys of their own kind, so a change to Object reaches
 * them too. Points, sizes and rotations are stored as text, not as numbers, and since Json is the
 * ordered type, keys come out in the order in which they are added here.
 */
#include "Course.h"
#include "core/serialization/JSONHelper.h"

namespace records {

std::string Text(vec2 point) { return JSONHelper::Vector2ToJSONStringPrec(point); }
std::string Text(vec3 point) { return JSONHelper::Vector3ToJSONStringPrec(point); }

// The turn is in degrees and goes round the z axis only, which is the one that points into the
// depth.
Json Object(const std::string& name, vec3 place, float turn, vec3 scale) {
    return {{"name", name},
            {"a", true},
            {"p", Text(place)},
            {"r", JSONHelper::QuaternionToJSONString(FromEuler({0, 0, turn}))},
            {"s", Text(scale)}};
}

Json Placed(const std::string& templateName, vec2 place, Json parameters, float turn) {
    Json object = Object(templateName, {place, RidePlane}, turn);
    object["prefabName"] = "Prefabs/InteractiveObject/" + templateName;
    // With no parameters the key is left out altogether, rather than written with an empty list.
    if (!parameters.empty()) object["prefabScripts"] = std::move(parameters);
    return object;
}

Json Zone(const std::string& tag, int layer, const std::vector<vec2>& outline) {
    Json object = Object(tag, {0, 0, RidePlane}), corners = Json::array();
    for (vec2 corner : outline) corners.push_back(Text(corner));
    object["t"] = tag;
    object["l"] = layer;
    object["components"] = Json::array(
        {{{"componentName", "StageCore.PolygonCollider2D"}, {"isTrigger", true}, {"verts", corners}}});
    return object;
}

Json Picture(const std::string& sheet, const std::string& sprite, vec3 place, vec3 scale, float tilt,
             const std::string& colour) {
    Json object = Object(sprite, place, 0, scale);
    object["r"] = JSONHelper::QuaternionToJSONString(FromEuler({tilt, 0, 0}));
    object["components"] = Json::array({{{"componentName", "StageCore.SpriteRenderer"},
                                         {"texture", sheet},
                                         {"sprite", sprite},
                                         {"color", colour}}});
    return object;
}

}  // namespace records
