/*
 * Fills the table of ten rider styles and fetches their pictures. DefineStyles turns each short
 * row into a full record by building template and picture names from one word, loading the icon
 * and stock image at once but leaving the decals as names. The decals are loaded by Texture and
 * FromSheet on first request and then kept in the record.
 */
#include "garage/StyleRecord.h"

#include "data/Localization.h"
#include "engine/resources/Resources.h"
#include "level/LevelManager.h"

StyleRecord::StyleRecord(const std::string& name, std::string bikePrefabName, std::string characterPrefabName,
                         std::string ragdollPrefabName, std::string garagePrefabName,
                         std::string levelsPrefabName, int price, std::vector<int> helmetPresets,
                         std::vector<int> bodyPresets, std::vector<int> bikePresets,
                         std::vector<int> rimPresets, std::vector<int> selectedPresetIndices)
    : Name(Translated("Style:Name:" + name)),
      BikePrefabName(std::move(bikePrefabName)),
      CharacterPrefabName(std::move(characterPrefabName)),
      RagdollPrefabName(std::move(ragdollPrefabName)),
      GaragePrefabName(std::move(garagePrefabName)),
      LevelsPrefabName(std::move(levelsPrefabName)),
      Price(price),
      GroupPresetIDs{{"helmet", std::move(helmetPresets)},
                     {"body", std::move(bodyPresets)},
                     {"bike", std::move(bikePresets)},
                     {"rims", std::move(rimPresets)}},
      SelectedPresetIndices(std::move(selectedPresetIndices)) {}

// The reference is to one of the record's own slots, so filling it here spares later loads; if
// loading gives nothing, the slot stays empty and the next call tries again.
Ref<Sprite> StyleRecord::Texture(Ref<Sprite>& cached, const std::string& path) {
    if (!cached && !path.empty()) cached = Resources::Load<Sprite>(path);
    return cached;
}

// Needs both the sheet and the sprite name; with either empty it returns what the slot holds.
Ref<Sprite> StyleRecord::FromSheet(Ref<Sprite>& cached, const std::string& name) const {
    if (!cached && !DecalSpriteSheetName.empty() && !name.empty())
        cached = LevelManager::GetSprite(DecalSpriteSheetName, name);
    return cached;
}

Data::OrderedList<int, StyleRecord> StyleLineupManager::DefineStyles() {
    struct Row {
        const char* name;
        // Can differ from the name, as "Pank" does for Punk, and must match the resources letter
        // for letter.
        const char* word;  // in the names of its templates and pictures
        int price;
        int order;
        int preset;  // of the helmet; body and bike follow by tens
        std::vector<std::string> boosts;
    };
    const Row rows[] = {{"Main", "Main", 0, 0, 2100, {}},
                        {"Beach", "Beach", 5000, 2, 2200, {}},
                        {"Agent", "Agent", 100000, 7, 2300, {"fuel", "magnet"}},
                        {"Tourist", "Tourist", 5000, 1, 2400, {}},
                        {"Hipster", "Hipster", 10000, 3, 2500, {}},
                        {"Racer", "Racer", 15000, 4, 2600, {}},
                        {"Astro", "Astro", 20000, 6, 2700, {}},
                        {"Robot", "Robot", 125000, 8, 2800, {"fuel", "invincibility"}},
                        {"Punk", "Pank", 20000, 5, 2900, {}},
                        {"Gold", "Gold", 500000, 9, 1000, {"fuel", "invincibility", "magnet", "ice"}}};
    const std::string sheets = "visuals/Sprites/GUI_sprites/", body = "visuals/3D_dude/Style_";
    Data::OrderedList<int, StyleRecord> styles;
    int key = 0;
    for (const Row& row : rows) {
        std::string word = row.word;
        // The first row gets key 0 and is the only style that is unlocked and uses the quarn
        // names; moving it would hand both to another.
        bool isMain = key == 0;
        // Beach, for example, gets helmet 2200, body 2210, bike 2220 and the rims 2000 that all
        // styles share.
        StyleRecord style(row.name, isMain ? "Regular_quarn" : "Regular",
                          isMain ? "Quarnrider" : word + "Rider", word + "Ragdoll", word + "Rider3D",
                          word + "Helmet", row.price, {row.preset}, {row.preset + 10}, {row.preset + 20},
                          {2000}, {0, 0, 0, 0});
        style.Locked = !isMain;
        // Independent of the key: Agent is added under key 2 but has order 7.
        style.Order = row.order;
        style.Boosts = row.boosts;
        style.Icon = LevelManager::GetSprite(sheets + "GUI-ico", "StyleIco_" + word);
        style.StockImage = LevelManager::GetSprite(sheets + "DefRider2", "DefRider2");
        style.DecalTextureName = body + word + "/Decal";
        style.NumberDecalTextureName = body + "Main/NumberDecal";
        // The other styles leave this name empty, so TireDecalTexture finds nothing to load for
        // them.
        if (word == "Beach" || word == "Racer") style.TireDecalTextureName = body + word + "/Decal_Tires";
        style.DecalSpriteSheetName = "visuals/Sprites/Player/" + word;
        style.DecalSpriteName = word == "Gold" ? "Bike_decal" : "Bike_decal_c2";
        style.NumberDecalSpriteName = "Bike_Decal_Number";
        style.TireDecalSpriteName = "Bike_Decal_Tire";
        styles.Add(key++, std::move(style));
    }
    return styles;
}
