/*
 * Writes compressed texts and preferences to a real folder and reads them back, including cut,
 * empty and missing files. The fixture creates a folder for each test, points Files at it and
 * deletes it afterwards; Put places raw bytes there to imitate damage. Result codes carry the
 * meaning: 0 for the main file, 1 for the one beside it, negative for failure.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "core/CachedPlayerPref.h"
#include "core/SaveFileOperations.h"
#include "engine/storage/Files.h"

using qvt::core::saveio::SaveFileOperations;

namespace {

class CompressedText : public testing::Test {
protected:
    void SetUp() override {
        // The process ID keeps test runs going on at the same time out of each other's folders.
        _folder = std::filesystem::temp_directory_path() / ("texts-" + std::to_string(getpid()));
        std::filesystem::create_directories(_folder);
        Files::SetFolder(_folder.string());
    }
    void TearDown() override { std::filesystem::remove_all(_folder); }
    std::string Put(const std::string& name, const std::string& bytes) const {
        std::ofstream(_folder / name, std::ios::binary) << bytes;
        return (_folder / name).string();
    }
    std::filesystem::path _folder;
};

}  // namespace

TEST_F(CompressedText, RidesAreReadBehindTheirFirstByte) {
    std::string packed, text;
    SaveFileOperations::GetCompressedBytes("Grüße, 世界", packed);
    std::string empty;
    SaveFileOperations::GetCompressedBytes("", empty);
    // The first byte is skipped whatever it holds, so zero and "x" both work. Without it the
    // packed data starts one byte late and is refused, as is data cut short by 9 bytes.
    struct {
        std::string bytes;
        int result;
        std::string text;
    } cases[] = {{std::string(1, '\0') + packed, 0, "Grüße, 世界"},
                 {"x" + packed, 0, "Grüße, 世界"},
                 {"x" + empty, 0, ""},
                 {"", -1, ""},
                 {"x", -1, ""},
                 {packed, -1, ""},
                 {"x" + packed.substr(0, packed.size() - 9), -1, ""}};
    for (const auto& file : cases) {
        // Old content shows that a failed read empties the text.
        text = "old";
        EXPECT_EQ(SaveFileOperations::ReadTextFile(Put("ride", file.bytes), 1, text), file.result)
            << file.bytes.size();
        EXPECT_EQ(text, file.text);
    }
    EXPECT_EQ(SaveFileOperations::ReadTextFile((_folder / "none").string(), 1, text), -3);
}

TEST_F(CompressedText, ASaveTakesThePlaceOfTheOldOneInOneStep) {
    std::string main = (_folder / "main").string(), temp = (_folder / "temp").string(), text;
    EXPECT_EQ(SaveFileOperations::SaveTextFile(main, temp, "1"), 0);
    EXPECT_EQ(SaveFileOperations::SaveTextFile(main, temp, "2"), 0);
    EXPECT_FALSE(Files::Exists(temp));
    EXPECT_EQ(SaveFileOperations::GetFromSaveFile(main), "2");

    std::filesystem::copy_file(main, temp);
    // Main now holds "3" while temp still holds "2"; a readable temp wins and is gone afterwards.
    SaveFileOperations::SaveTextFile(main, main + ".other", "3");
    EXPECT_EQ(SaveFileOperations::ReadTextFile(main, temp, text), 1) << "what lies beside it is newer";
    EXPECT_EQ(text, "2");
    EXPECT_FALSE(Files::Exists(temp));

    // An unreadable temp is passed over and main, holding "2" again, answers with 0.
    Put("temp", "half a sa");
    EXPECT_EQ(SaveFileOperations::ReadTextFile(main, temp, text), 0);
    EXPECT_EQ(text, "2");
    EXPECT_EQ(SaveFileOperations::SaveTextFile(main, (_folder / "no" / "folder").string(), "4"), -3);
    EXPECT_THROW(SaveFileOperations::GetFromSaveFile(temp), std::runtime_error);
}

TEST_F(CompressedText, CachedPreferencesAreOnTheDiskAtOnce) {
    CachedBoolPref seen("seen", true);
    CachedDateTimePref last("last", DateTime(2024, 1, 1));
    EXPECT_TRUE(seen.Value());
    EXPECT_EQ(last.Value(), DateTime(2024, 1, 1));
    seen = false;
    last = DateTime(2026, 3, 5, 7, 8, 9);
    // Reading anew from disk proves that the assignments were written at once.
    Preferences::Reload();
    EXPECT_FALSE(CachedBoolPref("seen", true).Value());
    EXPECT_EQ(CachedDateTimePref("last", {}).Value(), DateTime(2026, 3, 5, 7, 8, 9));
    // A 2 reads as false despite the default of true, while an unreadable date falls back to its
    // default.
    Preferences::SetInt("seen", 2);
    Preferences::SetText("last", "yesterday");
    EXPECT_FALSE(CachedBoolPref("seen", true).Value());
    EXPECT_EQ(CachedDateTimePref("last", DateTime(1, 1, 1)).Value(), DateTime(1, 1, 1));
    seen.Reset();
    EXPECT_EQ(Preferences::GetInt("seen"), 1);
}
