/*
 * Runs the real packing and checking tools as separate processes on small folders, and compares
 * what they say and write with what is expected. PackingTest gives each test its own folder; a
 * test writes source files there, calls Run or PackPictures, and then reads the results back.
 * Since Run appends "failed" when a tool ends with an error, a comparison with the full message
 * also proves that the tool succeeded. Pixel unpacks a page of a sheet to look at single colours.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <array>
#include <cmath>
#include <cstdio>

#include "TestFolder.h"
#include "engine/base/Bytes.h"
#include "engine/render/SheetFile.h"

using testing::HasSubstr;

namespace {

class PackingTest : public testing::Test {
protected:
    // What a tool says; "failed" at the end if it does.
    std::string Run(const std::string& tool, const std::string& source, const std::string& target) {
        // The tool's path is made absolute here, before the shell changes folder, so the tests
        // have to start where build/tools/pack can be found. Errors are joined to the normal
        // output.
        std::string command = "cd " + Folder.Path.string() + " && " +
                              std::filesystem::absolute("build/tools/pack/" + tool).string() + " " + source +
                              " " + target + " 2>&1";
        std::FILE* pipe = popen(command.c_str(), "r");
        std::string said;
        std::array<char, 256> part;
        while (std::fgets(part.data(), part.size(), pipe)) said += part.data();
        // The exit status is known only here, once all output has been read.
        if (pclose(pipe) != 0) said += "failed";
        return said;
    }

    void WritePicture(const std::string& name, const std::string& box, const std::string& colour,
                      const std::string& comment = "") {
        // The rectangle reaches beyond the boxes used here, so the picture is filled with one
        // colour. The comment in front is where the packer looks for the borders.
        Folder.Write("pictures/" + name,
                     "<!-- " + comment + R"( --><svg xmlns="http://www.w3.org/2000/svg" viewBox=")" + box +
                         R"("><rect x="-99" y="-99" width="999" height="999" fill=")" + colour +
                         R"("/></svg>)");
    }
    std::string PackPictures() { return Run("pack_pictures", "pictures", "sheets"); }

    TestFolder Folder;
};

// Takes x and y from the picture's corner on its page; a negative x reaches into the margin beside
// it. Red is the lowest byte of the result and opacity the highest, so opaque blue is 0xFFFF0000.
std::uint32_t Pixel(const SheetFile& sheet, const SheetFile::Picture& picture, float x, float y) {
    const SheetFile::Page& page = sheet.pages[static_cast<std::size_t>(picture.page)];
    auto width = static_cast<std::size_t>(page.width), height = static_cast<std::size_t>(page.height);
    std::string pixels = UnpackBytes(page.packed, width * height * 4);
    std::size_t place =
        static_cast<std::size_t>(picture.y + y) * width + static_cast<std::size_t>(picture.x + x);
    return ByteReader(std::string_view(pixels).substr(place * 4)).Take<std::uint32_t>();
}

}  // namespace

TEST_F(PackingTest, PicturesBecomeASheetWithTheirOriginsAndBorders) {
    // Each length in a picture is doubled, so the box of 20 by 30 becomes 40 by 60, its start at
    // -5, -10 an origin of 10, 20, and the left border of 4 becomes 8. Ten lengths to a unit make
    // 20 pixels.
    Folder.Write("pictures/folder.json", R"({ "density": 2, "unit": 10 })");
    WritePicture("ui/panel.svg", "-5 -10 20 30", "#FF0000",
                 "slice: left 4, top 3, right 2, bottom 1; a panel");
    WritePicture("ui/glass.svg", "0 0 8 8", "rgba(0, 0, 255, 0.5)");
    EXPECT_EQ(PackPictures(), "Packed 2 pictures into 1 sheets.\n");
    SheetFile sheet = SheetFile::Read(Folder.Read("sheets/ui.sheet"));
    ASSERT_EQ(sheet.pictures.size(), 2u);
    // Sorted by name, not by the time of writing.
    const SheetFile::Picture &glass = sheet.pictures[0], &panel = sheet.pictures[1];
    EXPECT_EQ(panel.name, "panel");
    EXPECT_EQ(panel.width, 40);
    EXPECT_EQ(panel.height, 60);
    EXPECT_EQ(panel.originX, 10);
    EXPECT_EQ(panel.originY, 20);
    EXPECT_EQ(panel.pixelsPerUnit, 20);
    EXPECT_EQ(panel.left, 8);
    EXPECT_EQ(panel.bottom, 2);
    EXPECT_EQ(Pixel(sheet, panel, 0, 0), 0xFF0000FFu);
    EXPECT_EQ(Pixel(sheet, panel, -2, 30), 0xFF0000FFu);  // the edge goes on
    // Half opacity is 80, and blue has come down from FF to 80 with it.
    EXPECT_EQ(Pixel(sheet, glass, 8, 8), 0x80800000u);    // colours are multiplied by their opacity

    // Borders without the names of their sides are refused.
    WritePicture("ui/panel.svg", "0 0 20 30", "#FF0000", "slice: 4 3 2 1");
    EXPECT_THAT(PackPictures(), HasSubstr("pictures/ui/panel.svg: borders are written"));
}

TEST_F(PackingTest, OnlyTheFolderOfAChangedPictureIsPackedAgain) {
    WritePicture("ui/panel.svg", "0 0 8 8", "red");
    WritePicture("ui/icons/star.svg", "0 0 8 8", "red");
    WritePicture("race/coin.svg", "0 0 8 8", "red");
    // A folder within a folder has its own sheet: ui, ui/icons and race.
    EXPECT_THAT(PackPictures(), HasSubstr("3 sheets"));
    // Nothing has changed since, so the tool does nothing and stays silent.
    EXPECT_EQ(PackPictures(), "");

    WritePicture("ui/panel.svg", "0 0 8 8", "blue");
    // A folder that is gone takes its sheet with it, while that of ui/icons, which nobody touched,
    // has to remain.
    std::filesystem::remove_all(Folder.Path / "pictures/race");
    EXPECT_THAT(PackPictures(), HasSubstr("1 pictures into 1 sheets"));
    SheetFile sheet = SheetFile::Read(Folder.Read("sheets/ui.sheet"));
    EXPECT_EQ(Pixel(sheet, sheet.pictures[0], 0, 0), 0xFFFF0000u);
    EXPECT_TRUE(std::filesystem::exists(Folder.Path / "sheets/ui/icons.sheet"));
    EXPECT_FALSE(std::filesystem::exists(Folder.Path / "sheets/race.sheet"));
}

// The empty corners around a disc aren't drawn, but all of the disc is.
TEST_F(PackingTest, StripsHoldAllThatIsToBeSeen) {
    Folder.Write("pictures/sky/sun.svg",
                 R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 400">
                    <circle cx="250" cy="180" r="150"/></svg>)");
    EXPECT_EQ(PackPictures(), "Packed 1 pictures into 1 sheets.\n");
    SheetFile sheet = SheetFile::Read(Folder.Read("sheets/sky.sheet"));
    const std::vector<PictureStrip>& strips = sheet.pictures.at(0).strips;
    // Strips are given in shares of the picture, from 0 to 1. Their upper and lower edges may
    // slope, so both are interpolated at x before y is compared.
    auto isDrawn = [&](float x, float y) {
        for (const PictureStrip& strip : strips) {
            if (x < strip.left || x > strip.right) continue;
            float share = (x - strip.left) / (strip.right - strip.left);
            return y >= std::lerp(strip.leftTop, strip.rightTop, share) &&
                   y <= std::lerp(strip.leftBottom, strip.rightBottom, share);
        }
        return false;
    };
    // Walks along the rim, the part that strips cut too tightly would lose first.
    for (int degrees = 0; degrees < 360; ++degrees) {
        float angle = static_cast<float>(degrees) * 3.14159265f / 180;
        EXPECT_TRUE(isDrawn((250 + 150 * std::cos(angle)) / 600, (180 + 150 * std::sin(angle)) / 400))
            << degrees;
    }
    // The disc reaches from 0.17 to 0.67 across and from 0.075 to 0.825 down. These points lie to
    // its left, above, below and to its right.
    for (auto [x, y] : {std::pair(0.02f, 0.5f), {0.2f, 0.05f}, {0.4f, 0.95f}, {0.9f, 0.5f}})
        EXPECT_FALSE(isDrawn(x, y)) << x << ' ' << y;
}

TEST_F(PackingTest, TablesAreJoinedFromTheirParts) {
    // The line ends are mixed on purpose: the joined table has plain ones, no blank rows, and a
    // break between files even where the first lacks one at its end.
    Folder.Write("assets/languages/en/menus.txt", "UI:Play|Play\r\nUI:Back|Back");
    Folder.Write("assets/languages/en/race.txt", "UI:Time|Time\n\n");
    Folder.Write("assets/languages/de/race.txt", "UI:Time|Zeit\nUI:Tine|Zinke");
    // Each part repeats the heading, which the joined table has only once.
    Folder.Write("assets/tables/Sounds/SoundData.parts/race.txt", "Name|Path\nCrash|BikeCrash\n");
    Folder.Write("assets/tables/Sounds/SoundData.parts/ui.txt", "Name|Path\nClick|Play\n");
    Folder.Write("assets/tables/Bikes/bikes.txt", "1|Violet");
    // Differences between languages are told but aren't errors, so there is no "failed" here.
    EXPECT_EQ(Run("pack_texts", "assets", "packed"),
              "assets/languages/de lacks 2 texts: \"UI:Play\" \"UI:Back\"\n"
              "assets/languages/de has \"UI:Tine\", which English lacks\n");
    EXPECT_EQ(Folder.Read("packed/data/Localization/Languages/en.txt"),
              "UI:Play|Play\nUI:Back|Back\nUI:Time|Time\n");
    // Texts that German lacks are filled in from English, after its own rows.
    EXPECT_EQ(Folder.Read("packed/data/Localization/Languages/de.txt"),
              "UI:Time|Zeit\nUI:Tine|Zinke\nUI:Play|Play\nUI:Back|Back\n");
    EXPECT_EQ(Folder.Read("packed/data/Sounds/SoundData.txt"), "Name|Path\nCrash|BikeCrash\nClick|Play\n");
    EXPECT_EQ(Folder.Read("packed/data/Bikes/bikes.txt"), "1|Violet");

    // Now come real mistakes: a key that another file has already, a row without a divider, and a
    // table whose name differs from an earlier one only in capitals and ending.
    Folder.Write("assets/languages/en/race.txt", "UI:Time|Time\nUI:Play|Go\nNitro");
    Folder.Write("assets/tables/bikes/Bikes.csv", "");
    std::string said = Run("pack_texts", "assets", "packed");
    EXPECT_THAT(
        said, HasSubstr("languages/en/race.txt:2: \"UI:Play\" stands in assets/languages/en/menus.txt too"));
    EXPECT_THAT(said, HasSubstr("languages/en/race.txt:3: a row is written key|value"));
    EXPECT_THAT(said, HasSubstr("tables/bikes/Bikes.csv:1: the game can't tell it from"));
    EXPECT_THAT(said, HasSubstr("failed"));
}

TEST_F(PackingTest, MistakesInTemplatesNameFileAndPlace) {
    Folder.Write("templates/ui/Good.json",
                 R"({ "name": "Good", "components": { "Image": { "FlipX": true } } })");
    // A good template leaves the checker silent.
    EXPECT_EQ(Run("check_resources", ".", ""), "");

    Folder.Write("templates/ui/Bad.json", R"({ "name": "Bad", "use": "ui/Good", "children": [
        { "name": "Icon", "components": { "Image": { "Sprite": "ui/nothing", "Glow": 1 }, "Shine": {} } },
        { "name": "Horn", "components": { "AudioSource": { "Clip": "Silence" } } } ],
        "change": { "Missing/Child": {} } })");
    // Ends in the middle of its object, so it can't be read at all. The checker must still report
    // the mistakes in the other file.
    Folder.Write("templates/ui/Cut.json", R"({ "name": "Cut", )");
    std::string said = Run("check_resources", ".", "");
    // The six are the missing picture, Glow, Shine, the missing sound, the change to a child that
    // isn't there, and the template cut short.
    for (const char* mistake :
         {"template ui/Bad, \"Bad/Icon\" (Image): there is no resource \"ui/nothing\"", "Glow",
          "template ui/Bad, \"Bad/Icon\": there is no component \"Shine\"",
          "template ui/Bad, \"Bad/Horn\" (AudioSource): there is no resource \"Silence\"", "Missing/Child",
          "template ui/Cut: ", "line 1", "6 mistakes", "failed"})
        EXPECT_THAT(said, HasSubstr(mistake));
}
