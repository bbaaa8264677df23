/*
 * Builds a backdrop from settings made up on the spot, moves its tiles in small steps and checks
 * after each step that they still cover the width and keep their order. The settings have to be
 * added before the backdrop loads, as that is where it gets its list of pictures. The whole is
 * repeated for lists of different lengths.
 */
#include <gtest/gtest.h>

#include <map>

#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "level/ParallaxBehaviour.h"

// However far one rides, the pictures of a layer follow each other as they are listed.
TEST(Backdrop, PicturesComeRoundInTheirOrder) {
    for (int count : {2, 3, 5}) {
        std::string pictures;
        // For a count of 2 this gives "a&&0","a&&1", with a comma before each name but the first.
        for (int i = 0; i < count; ++i) pictures += (i ? ",\"a&&" : "\"a&&") + std::to_string(i) + "\"";
        auto settings = std::make_unique<DataAsset>();
        settings->Bytes = R"({"ParallaxTypes": [{"ParallaxLayers": [{"Name": "Tile", "Sprite": [)" +
                          pictures + R"(], "DefaultSize": [1, 1, 1]}]}]})";
        Resources::Add("Data/ParallaxLayers", std::move(settings));
        SceneObject& backdrop = Template::Read("test", R"({"name": "Backdrop", "children": [
            {"name": "Layers"}, {"name": "High"}, {"name": "Low"}], "components": {"ParallaxBehaviour": {
            "_layers": "Layers", "_highPoint": "High", "_lowPoint": "Low"}}})")
                                    ->Create();
        backdrop.Get<ParallaxBehaviour>()->Load(JsonNode());
        auto tiles = backdrop.GetAllInChildren<ParallaxScrollObject>();
        ASSERT_GE(static_cast<int>(tiles.size()), count);
        for (int step = 0; step < 200; ++step) {
            // The map sorts by place, so walking through it goes from left to right. Rounding to
            // thousandths keeps float noise out of the keys.
            std::map<int, int> shown;  // by place, in thousandths: which picture
            for (std::size_t i = 0; i < tiles.size(); ++i) {
                tiles[i]->UpdateMovement(-0.037f);
                shown[static_cast<int>(std::lround(tiles[i]->Object().LocalPosition().x * 1000))] =
                    static_cast<int>(i) % count;
            }
            // With 2 pictures the outermost tiles may stand no further in than -250 and 250, with
            // 5 no further than -400 and 400.
            ASSERT_LE(shown.begin()->first, -500 + 500 / count) << "a gap at the left";
            ASSERT_GE(shown.rbegin()->first, 500 - 500 / count) << "a gap at the right";
            int before = -1;
            for (auto [place, picture] : shown) {
                // The first tile from the left may show any picture. After that each must follow
                // its neighbour, and the last is followed by the first: with 3 pictures, 2 is
                // followed by 0.
                ASSERT_TRUE(before < 0 || picture == (before + 1) % count) << "in step " << step;
                before = picture;
            }
        }
        backdrop.DestroyNow();
    }
}
