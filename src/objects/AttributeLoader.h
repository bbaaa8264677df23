#pragma once

#include <string>

#include "engine/base/JsonNode.h"
#include "objects/AttributeSelector.h"

// Reads and writes the adjustable parts of level objects, and gives them their looks.
class AttributeLoader {
public:
    static AttributeSelector& LoadAttributes(const JsonNode& node, AttributeSelector& selector);
    static JsonNode& SaveAttributes(JsonNode& json, const AttributeSelector& selector);

    static void SetAttribute(const AttributeSelector& selector);
    // Everything that follows the reference becomes like it.
    static void SetReferencedAttributes(const AttributeSelector& selector);

    static Ref<Mesh> GetMesh(const std::string& path);
    static Ref<Material> GetMaterial(const std::string& path);
};
