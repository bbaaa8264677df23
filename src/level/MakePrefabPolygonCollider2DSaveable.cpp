/*
 * Swaps an object's polygon collider for one built from the record, which is copied first because
 * a component name has to be set on it; saving gives an empty record.
 */
#include "engine/physics/Collider.h"
#include "level/ISaveable.h"
#include "level/LevelBuilder.h"

// Lets a level file give a placed object's area another shape.
class MakePrefabPolygonCollider2DSaveable : public Component, public ISaveable {
public:
    void Load(const JsonNode& node) override {
        if (Ref<PolygonCollider> old = Get<PolygonCollider>()) old->Destroy();
        JsonNode record = node;
        record.Set("componentName", "StageCore.PolygonCollider2D");
        LevelBuilder::DeserializeComponent(Object(), record);
    }
    JsonNode Save() override { return {}; }
};

template struct Registered<MakePrefabPolygonCollider2DSaveable>;
