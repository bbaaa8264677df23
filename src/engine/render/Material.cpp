/*
 * Turns the JSON record of a material into a `Material` and finds the `Look` behind a name. An
 * unknown look or picture ends in an exception, not in a half-filled material.
 */
#include "engine/render/Material.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/resources/Resources.h"

// Takes over field by field, so a new field of `Material` must be added here too.
std::unique_ptr<Material> Material::Copy() const {
    auto copy = std::make_unique<Material>();
    copy->Look = Look;
    copy->Picture = Picture;
    copy->Color = Color;
    copy->IsSolid = IsSolid;
    return copy;
}

// Relies on `EnumNames<Look>` keeping the order of the enum: "grey" is found at place 2, which is
// `Look::Grey`. Upper and lower case count.
std::optional<Look> FindLook(std::string_view name) {
    auto found = std::find(std::begin(EnumNames<Look>), std::end(EnumNames<Look>), name);
    if (found == std::end(EnumNames<Look>)) return {};
    return static_cast<Look>(found - std::begin(EnumNames<Look>));
}

static std::unique_ptr<Asset> LoadMaterial(const std::string&, std::string bytes) {
    auto record = nlohmann::json::parse(bytes);
    auto material = std::make_unique<Material>();
    std::string look = record.value("look", "plain"), picture = record.value("picture", "");
    if (!FindLook(look)) throw std::runtime_error("there is no look \"" + look + "\"");
    material->Look = *FindLook(look);
    material->Picture = Resources::Load<Sprite>(picture);
    // An empty name is fine: `Painter` then binds the white texture.
    if (!picture.empty() && !material->Picture)
        throw std::runtime_error("there is no picture \"" + picture + "\"");
    material->Color = Color::Hex(record.value("colour", "FFFFFF"));
    material->IsSolid = record.value("solid", false);
    return material;
}

static const ResourceKind<Material> materialKind("materials", LoadMaterial);

template <>
Ref<Material> LoadLinkedAsset(const std::string& path) {
    return Resources::Load<Material>(path);
}
