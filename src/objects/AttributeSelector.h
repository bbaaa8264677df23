#pragma once

#include <string>
#include <vector>

#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"

// A part of a level object that each placement may turn, stretch, reshape or paint in its own way.
struct Attributes {
    Ref<SceneObject> TargetTransform;
    Ref<MeshFilter> TargetMesh;
    Ref<Renderer> TargetMaterial;
    Ref<PolygonCollider> TargetCollider;
    std::string MeshPath;  // "path of the group&&name of the mesh"
    std::string MaterialPath;

    bool IsSet() const { return TargetTransform || TargetMesh || TargetMaterial || TargetCollider; }
    void Describe(Fields& fields);
};

// All such parts of one object, in the order in which level files list them.
struct AttributeSelector {
    std::vector<::Attributes> Attributes;
    std::vector<::Attributes> ReferencedAttributes;  // of made segments; they follow the reference
    ::Attributes Reference;

    void Describe(Fields& fields);
};

// Says which parts of a made segment, such as a plank of a bridge, follow the reference.
class AttributeHelper : public Component {
public:
    Attributes HelperAttribute;
    void Describe(Fields& fields) override;
};
