/*
 * Brings a swinging platform to rest where it hung at creation, and loads and saves the layer of a
 * swing.
 */
#include "objects/Swing.h"

#include "engine/physics/RigidBody.h"
#include "engine/scene/Fields.h"

template struct Registered<SwingBehaviour>;
template struct Registered<PSSwing>;

static void Calm(const Ref<SceneObject>& object) {
    Ref<RigidBody> body = ComponentOf<RigidBody>(object);
    if (body) body->SetVelocity(vec2(0));
}

void SwingBehaviour::Reset() {
    // The name of the object two levels up decides what is calmed besides the platform: two hinges
    // or the parent itself. Under any other name nothing is reset.
    SceneObject* parent = Object().Parent();
    SceneObject* root = parent ? parent->Parent() : nullptr;
    if (!root) return;
    if (root->Name() == "SwingPlatformHorizontal") {
        for (const char* hinge : {"HingeTopLeft", "HingeTopRight"}) Calm(parent->Find(hinge));
    } else if (root->Name() == "SwingPlatformRadial") {
        Calm(parent);
    } else {
        return;
    }
    Calm(Object());
    // A local place, so it still fits under the hinges when the whole swing has been moved.
    Object().SetLocalPosition(swingPosition);
    Object().SetLocalEuler(vec3(0));
}

void PSSwing::Describe(Fields& fields) {
    fields("platformCollider", platformCollider);
    fields("swingBehaviour", swingBehaviour);
}

void PSSwing::Load(const JsonNode& node) {
    if (node.Has("layer")) layer = node["layer"].AsInt();
    if (layer != 0 && platformCollider) platformCollider->Object().SetLayer(layer);
}

JsonNode PSSwing::Save() {
    JsonNode record = JsonNode::Object();
    record.Set("layer", Object().Layer());
    return record;
}
