/*
 * Builds the table of colour presets and lets components recolour what sits beside them. The two
 * halves don't call each other: DefinePresets returns plain records by id, while the receivers
 * take a Color or a Material from their caller. Each receiver looks up its target when it is
 * created and does nothing if there was none.
 */
#include "garage/ColorPresets.h"

#include "engine/scene/Fields.h"

template struct Registered<ColorMePretty>;
template struct Registered<ColorReceiver>;
template struct Registered<ColorReceiver3D>;
template struct Registered<ColorReceiverUI>;
template struct Registered<ColorPresetToggleBehaviour>;

Data::OrderedList<int, PresetRecord> PresetLineupManager::DefinePresets() {
    Data::OrderedList<int, PresetRecord> presets;
    const Color black = Color::Bytes(0, 0, 0), gold = Color::Bytes(232, 173, 20);
    presets.Add(0, {"Rims_Black", {black}});
    const PresetRecord rims[] = {{"Rims_Black", {black}},
                                 {"Rims_Yellow", {Color::Bytes(255, 228, 0)}},
                                 {"Rims_White", {Color::Bytes(255, 255, 255)}},
                                 {"Rims_Blue", {Color::Bytes(49, 161, 246)}},
                                 {"Rims_Red", {Color::Bytes(255, 28, 17)}},
                                 {"Rims_Green", {Color::Bytes(108, 250, 4)}},
                                 {"Rims_Silver", {Color::Bytes(200, 200, 200)}},
                                 {"Rims_Gold", {gold}},
                                 {"Rims_Purple", {Color::Bytes(136, 40, 209)}}};
    // The nine rims take ids 2000 to 2008, which makes Rims_Gold 2007. Black rims are in the list
    // twice, here as 2000 and above as 0.
    int id = 2000;
    for (const PresetRecord& rim : rims) presets.Add(id++, rim);

    const Color white = Color::Bytes(255, 255, 255);
    // A style takes three ids, ten apart, and the colours grow with the part: two, three, then
    // four. Beach begins at 2200, so Beach_Body_Black is 2210 with black, white, black.
    auto addStyle = [&](int firstId, const std::string& style, const char* shade, const Color& main) {
        presets.Add(firstId, {style + "_Helmet_" + shade, {main, white}});
        presets.Add(firstId + 10, {style + "_Body_" + shade, {main, white, main}});
        presets.Add(firstId + 20, {style + "_Bike_" + shade, {main, white, main, black}});
    };
    id = 2100;
    for (const char* style :
         {"Main", "Beach", "Agent", "Tourist", "Hipster", "Racer", "Astro", "Robot", "Punk"}) {
        addStyle(id, style, "Black", black);
        id += 100;
    }
    addStyle(1000, "Gold", "Gold", gold);
    return presets;
}

void ColorReceiver3D::Describe(Fields& fields) { fields("group", group); }

void ColorReceiver3D::OnCreate() {
    meshRenderer = Get<MeshRenderer>();
    if (meshRenderer && meshRenderer->Material) mainTexture = meshRenderer->Material->Picture;
}

void ColorReceiver3D::ChangeMaterial(Ref<Material> newMaterial) {
    if (!meshRenderer) return;
    meshRenderer->Material = newMaterial;
    // Comes after the swap because the picture belongs to the material. The colour isn't carried
    // over, so a tint has to be set again afterwards.
    meshRenderer->OwnMaterial().Picture = mainTexture;
}

void ColorReceiver3D::ChangeColor(const Color& newColor) {
    if (meshRenderer) meshRenderer->OwnMaterial().Color = newColor;
}

void ColorReceiverUI::Describe(Fields& fields) { fields("group", group); }

void ColorReceiverUI::ChangeColor(const Color& newColor) {
    if (image) image->Tint = newColor;
}

void ColorPresetToggleBehaviour::OnCreate() {
    toggle = Get<Toggle>();
    imageDark = Object().Find<Image>("ColorPreset/ImageDark");
    // The toggle is required beside this component, while the dark image may be missing.
    toggle->Changed.Add(Action<bool>(this, &ColorPresetToggleBehaviour::OnValueChanged));
}

void ColorPresetToggleBehaviour::OnValueChanged(bool on) {
    if (imageDark) imageDark->SetEnabled(!on);
}
