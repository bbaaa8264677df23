/*
 * Names the fields of the adjustable parts for the scene's field system.
 */
#include "objects/AttributeSelector.h"

#include "engine/scene/Fields.h"

template struct Registered<AttributeHelper>;

void Attributes::Describe(Fields& fields) {
    fields("TargetTransform", TargetTransform);
    fields("TargetMesh", TargetMesh);
    fields("TargetMaterial", TargetMaterial);
    fields("TargetCollider", TargetCollider);
    fields("MeshPath", MeshPath);
    fields("MaterialPath", MaterialPath);
}

// ReferencedAttributes is not named here, so code has to fill it with the parts of made segments.
void AttributeSelector::Describe(Fields& fields) {
    fields("Attributes", Attributes);
    fields("Reference", Reference);
}

void AttributeHelper::Describe(Fields& fields) { fields("HelperAttribute", HelperAttribute); }
