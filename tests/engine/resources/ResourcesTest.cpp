/*
 * Checks how resources are found, loaded, shared and unloaded, using real files in a temporary
 * folder. The fixture writes one table and one sheet with two pictures, points Resources at the
 * folder and collects log lines, so a test can also check what was told. Some tests then change
 * files on disk behind the loader and see from the result whether it kept the old contents or read
 * them again.
 */
#include <gtest/gtest.h>

#include "TestFolder.h"
#include "engine/base/Bytes.h"
#include "engine/base/Log.h"
#include "engine/render/SheetFile.h"
#include "engine/render/Sprite.h"
#include "engine/resources/Resources.h"

namespace {

class ResourcesTest : public testing::Test {
protected:
    ResourcesTest() {
        Log::SetListener([this](Log::Level, const std::string& line) { Logged.push_back(line); });
        Folder.Write("data/Bikes/bikes.txt", "1|Violet");
        Folder.Write("sheets/GUI/Riders.sheet", Sheet({"Ann", "Bob"}));
        Resources::SetFolder(Folder.Path.string());
    }
    // The listener holds this and writes to Logged, so it has to go before the fixture does; a
    // later log line would otherwise reach a destroyed vector.
    ~ResourcesTest() override { Log::SetListener({}); }

    static std::string Sheet(const std::vector<std::string>& names) {
        SheetFile sheet;
        // A page of 2 by 2 at four bytes each takes the 16 bytes packed here.
        sheet.pages.push_back({2, 2, false, PackBytes(std::string(16, '\xFF'))});
        for (const std::string& name : names) {
            SheetFile::Picture picture;
            picture.name = name;
            sheet.pictures.push_back(picture);
        }
        return sheet.Write();
    }

    TestFolder Folder;
    std::vector<std::string> Logged;
};

}  // namespace

TEST_F(ResourcesTest, AreFoundByPathInAnyLetterCase) {
    EXPECT_EQ(Resources::Text("bikes/Bikes"), "1|Violet");
    EXPECT_EQ(Resources::Load<DataAsset>("Bikes/bikes"), Resources::Load<DataAsset>("BIKES/BIKES"));
    EXPECT_EQ(Resources::Load<Sprite>("gui/riders/ann")->Name(), "Ann");
    std::vector<Ref<Sprite>> all = Resources::LoadAll<Sprite>("Gui/Riders");
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0], Resources::Load<Sprite>("GUI/Riders/Ann"));

    // A wrong type, the sheet itself, an unknown picture, one level too many, a picture without
    // its sheet and empty paths are plain misses: they give none and log nothing.
    for (const char* path :
         {"Bikes/bikes", "GUI/Riders", "GUI/Riders/Cid", "GUI/Riders/Ann/Ann", "Ann", "", "/"})
        EXPECT_FALSE(Resources::Load<Sprite>(path)) << path;
    EXPECT_FALSE(Resources::Exists("GUI/Riders"));
    EXPECT_TRUE(Logged.empty());
}

TEST_F(ResourcesTest, LoadOverFrames) {
    auto table = Resources::LoadAsync<DataAsset>("Bikes/bikes");
    auto missing = Resources::LoadAsync<Sprite>("GUI/Riders/Cid");
    Resources::LoadAsync<Sprite>("GUI/Riders/Bob").reset();  // nobody waits for it any more
    EXPECT_FALSE(table->IsDone());
    EXPECT_EQ(table->Progress(), 0);
    for (int frame = 0; frame < 3; ++frame) Resources::StepRequests();
    EXPECT_TRUE(table->IsDone());
    EXPECT_EQ(table->Progress(), 1);
    EXPECT_EQ(table->Result<DataAsset>(), Resources::Load<DataAsset>("bikes/bikes"));
    // Asking a finished request for another type gives none, not a wrong cast.
    EXPECT_FALSE(table->Result<Sprite>());
    EXPECT_TRUE(missing->IsDone());
    EXPECT_FALSE(missing->Result<Sprite>());
}

TEST_F(ResourcesTest, StayWhileSomebodyRefersToThemOrToAPart) {
    Ref<Sprite> ann = Resources::Load<Sprite>("GUI/Riders/Ann");
    Sprite* place = ann.Get();
    Ref<DataAsset> table = Resources::Load<DataAsset>("Bikes/bikes");
    table = nullptr;
    Resources::UnloadUnused();
    // Only the sprite is held here, not its sheet, yet neither the sprite nor its texture may go.
    EXPECT_EQ(ann.Get(), place);
    EXPECT_TRUE(ann->Texture);

    Folder.Write("data/Bikes/bikes.txt", "1|Teal");
    EXPECT_EQ(Resources::Text("Bikes/bikes"), "1|Teal");  // it was unloaded, so it is read anew
    ann = nullptr;
    Resources::UnloadUnused();
    // Nothing refers to the old sheet now, so the next load has to see the new names.
    Folder.Write("sheets/GUI/Riders.sheet", Sheet({"Cid"}));
    EXPECT_FALSE(Resources::Load<Sprite>("GUI/Riders/Ann"));
    EXPECT_TRUE(Resources::Load<Sprite>("GUI/Riders/Cid"));
}

TEST_F(ResourcesTest, ThatAreDamagedAreToldOnceAndReadAsNone) {
    std::string whole = Sheet({"Ann"}), changed = whole;
    // Flipping one bit keeps the length, so only a check of the contents can notice it.
    changed[whole.size() / 2] ^= 1;
    int number = 0;
    for (const std::string& bytes :
         {changed, whole.substr(0, whole.size() - 3), std::string("SH"), std::string()}) {
        std::string path = "damaged" + std::to_string(++number);
        Folder.Write("sheets/" + path + ".sheet", bytes);
        Resources::SetFolder(Folder.Path.string());
        Logged.clear();
        // Two loads but one log line: the failure is remembered after the first.
        for (int time = 0; time < 2; ++time) EXPECT_FALSE(Resources::Load<Sprite>(path + "/Ann"));
        ASSERT_EQ(Logged.size(), 1u) << path;
        EXPECT_NE(Logged[0].find("sheets/" + path), std::string::npos) << Logged[0];
    }
    EXPECT_TRUE(Resources::Load<Sprite>("GUI/Riders/Ann"));
}
