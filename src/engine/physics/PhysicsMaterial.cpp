/*
 * Turns the JSON bytes of an asset of the kind "physics" into a PhysicsMaterial, where a missing
 * key leaves the default of the class, and lets linked materials load by path through Resources.
 */
#include "engine/physics/PhysicsMaterial.h"

#include <nlohmann/json.hpp>

#include "engine/resources/Resources.h"

static const ResourceKind<PhysicsMaterial> physicsMaterialKind(
    "physics", [](const std::string&, std::string bytes) -> std::unique_ptr<Asset> {
        auto record = nlohmann::json::parse(bytes);
        auto material = std::make_unique<PhysicsMaterial>();
        material->Friction = record.value("friction", material->Friction);
        material->Bounce = record.value("bounce", material->Bounce);
        return material;
    });

template <>
Ref<PhysicsMaterial> LoadLinkedAsset(const std::string& path) {
    return Resources::Load<PhysicsMaterial>(path);
}
