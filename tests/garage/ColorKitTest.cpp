/*
 * Puts colours and materials on a mesh and an image through their receivers, and flips a preset's
 * toggle to see its dark image come and go. The materials passed in must stay as they were, since
 * a receiver changes what its own mesh shows.
 */
#include <gtest/gtest.h>

#include "garage/ColorPresets.h"

// Colours and materials change, the picture that a mesh had from the start stays.
TEST(ColorKit, ColoursMeshesAndPictures) {
    Sprite picture, other;
    Material first, second, third;
    first.Picture = picture;
    // The new materials carry another picture than the mesh, so a receiver that took theirs along
    // would be noticed.
    second.Picture = third.Picture = other;
    third.Look = Look::Light;
    SceneObject& object = SceneObject::Create("wheel");
    MeshRenderer& mesh = object.Add<MeshRenderer>();
    mesh.Material = first;
    ColorReceiver3D& receiver = object.Add<ColorReceiver3D>();
    const Color red = Color::Bytes(255, 0, 0);
    receiver.ChangeColor(red);
    EXPECT_EQ(mesh.Material->Color, red);
    EXPECT_EQ(first.Color, Color()) << "others may use it, too";
    for (Material* material : {&second, &third}) {
        receiver.ChangeMaterial(*material);
        EXPECT_EQ(mesh.Material->Look, material->Look);
        EXPECT_EQ(mesh.Material->Picture.Get(), &picture);
        EXPECT_EQ(material->Picture.Get(), &other);
    }
    // This object has no mesh, and the call must get by without one.
    SceneObject::Create("nothing to colour").Add<ColorReceiver3D>().ChangeColor(red);

    SceneObject& choice = SceneObject::Create("choice");
    // The branch choice, ColorPreset, ImageDark is complete before the behaviour is added. The
    // image is the mark of a preset that isn't chosen: on hides it, off shows it.
    Image& dark = SceneObject::Create("ImageDark", &SceneObject::Create("ColorPreset", &choice)).Add<Image>();
    Toggle& toggle = choice.Add<Toggle>();
    choice.Add<ColorPresetToggleBehaviour>();
    toggle.SetIsOn(true);
    EXPECT_FALSE(dark.Enabled());
    toggle.SetIsOn(false);
    EXPECT_TRUE(dark.Enabled());
    dark.Object().Add<ColorReceiverUI>().ChangeColor(red);
    EXPECT_EQ(dark.Tint, red);

    EXPECT_EQ(PresetLineupManager::DefinePresets().Count(), 40);
}
