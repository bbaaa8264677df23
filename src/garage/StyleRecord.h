/*
 * Describes a style by the names of its templates and pictures, plus price, order, lock and
 * presets. The public accessors pass a private slot and the matching name to one of two loaders,
 * which fill the slot once. A record thus changes when a picture is asked for, so the accessors
 * aren't const.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/collections/OrderedList.h"
#include "engine/render/Sprite.h"

// A way to dress a rider. The garage shows bikes, each with its own rider; these styles aren't sold yet.
class StyleRecord {
public:
    StyleRecord() = default;
    StyleRecord(const std::string& name, std::string bikePrefabName, std::string characterPrefabName,
                std::string ragdollPrefabName, std::string garagePrefabName, std::string levelsPrefabName,
                int price, std::vector<int> helmetPresets, std::vector<int> bodyPresets,
                std::vector<int> bikePresets, std::vector<int> rimPresets,
                std::vector<int> selectedPresetIndices);

    std::string Name;
    std::string BikePrefabName = "Regular";
    std::string CharacterPrefabName;
    std::string RagdollPrefabName;
    std::string GaragePrefabName;
    std::string LevelsPrefabName;
    int Order = 0;
    bool Locked = true;
    int Price = 0;
    Ref<Sprite> Icon;
    Ref<Sprite> StockImage;
    std::string DecalTextureName;
    std::string TireDecalTextureName;
    std::string NumberDecalTextureName;
    // Shared by the three sprite accessors; while it is empty they load nothing.
    std::string DecalSpriteSheetName;
    std::string DecalSpriteName;
    std::string TireDecalSpriteName;
    std::string NumberDecalSpriteName;
    std::map<std::string, std::vector<int>> GroupPresetIDs;  // of "helmet", "body", "bike", "rims"
    std::vector<int> SelectedPresetIndices;
    std::vector<std::string> Boosts;

    // Each is loaded when it is first asked for; none if there is no such picture.
    Ref<Sprite> DecalTexture() { return Texture(_decalTexture, DecalTextureName); }
    Ref<Sprite> TireDecalTexture() { return Texture(_tireDecalTexture, TireDecalTextureName); }
    Ref<Sprite> NumberDecalTexture() { return Texture(_numberDecalTexture, NumberDecalTextureName); }
    Ref<Sprite> DecalSprite() { return FromSheet(_decalSprite, DecalSpriteName); }
    Ref<Sprite> TireDecalSprite() { return FromSheet(_tireDecalSprite, TireDecalSpriteName); }
    Ref<Sprite> NumberDecalSprite() { return FromSheet(_numberDecalSprite, NumberDecalSpriteName); }

private:
    static Ref<Sprite> Texture(Ref<Sprite>& cached, const std::string& path);
    Ref<Sprite> FromSheet(Ref<Sprite>& cached, const std::string& name) const;

    // Once filled, a slot is returned without looking at its name again, so a name must be set
    // before the first request. Copies of a record take over what is filled.
    Ref<Sprite> _decalTexture, _tireDecalTexture, _numberDecalTexture;
    Ref<Sprite> _decalSprite, _tireDecalSprite, _numberDecalSprite;
};

class StyleLineupManager {
public:
    // Builds the whole list anew on each call and hands it over by value, so a lock opened in one
    // result stays closed in another.
    static Data::OrderedList<int, StyleRecord> DefineStyles();
};
