#pragma once

#include <string>
#include <vector>

#include "core/collections/OrderedList.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Button.h"

// A kit to colour riders and bikes with. No rider is coloured yet.

struct PresetRecord {
    std::string Name;
    std::vector<Color> Colors;  // one to four
};

class PresetLineupManager {
public:
    static Data::OrderedList<int, PresetRecord> DefinePresets();  // by their ids
};

// Marks what may be coloured. No template has it yet.
class ColorMePretty : public Component {};
// No template has it yet.
class ColorReceiver : public Component {};

// Colours the meshes beside it. No template has it yet.
class ColorReceiver3D : public Component {
public:
    std::string group;

    void ChangeColor(const Color& newColor);
    void ChangeMaterial(Ref<Material> newMaterial);  // keeps the picture that it had at first

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<MeshRenderer> meshRenderer;
    Ref<Sprite> mainTexture;
};

// Colours the picture beside it. No template has it yet.
class ColorReceiverUI : public Component {
public:
    std::string group;

    void ChangeColor(const Color& newColor);

    void Describe(Fields& fields) override;
    void OnCreate() override { image = Get<Image>(); }

private:
    Ref<Image> image;
};

// Is dark while it isn't chosen. No template has it yet.
class ColorPresetToggleBehaviour : public Component {
public:
    void OnValueChanged(bool on);
    void OnCreate() override;

private:
    Ref<Toggle> toggle;
    Ref<Image> imageDark;
};
