/*
 * Checks that saved files survive kills, damage and a disk that refuses them, and that
 * preferences, the installation's id and packed archives hold up in the same way. Each test of the
 * fixture points Files at a folder of its own and removes it afterwards. Damage is done with plain
 * streams that go past Files, and what Files, Preferences and Device then say is compared with
 * what really lies on disk. Two tests fork: one to kill a writer at different moments, one to end
 * a process between two writes.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/Device.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

namespace {

class Storage : public testing::Test {
protected:
    void SetUp() override {
        _folder = std::filesystem::temp_directory_path() / ("dirtwing-" + std::to_string(getpid()));
        Files::SetFolder(_folder.string());
    }
    void TearDown() override { std::filesystem::remove_all(_folder); }
    std::string Path(const std::string& name) const { return (_folder / name).string(); }
    std::filesystem::path _folder;
};

// A cut text loses its closing bracket, so the two ends are enough to tell a whole save from a
// part of one.
bool IsWhole(const std::string& text) { return text.starts_with("<") && text.ends_with(">"); }

}  // namespace

TEST_F(Storage, AKillAtAnyMomentOfASaveLosesNothing) {
    ASSERT_TRUE(Files::Write(Path("saves/game"), "<0>"));
    long last = 0;
    int saved[2];
    ASSERT_EQ(pipe(saved), 0);
    for (int round = 0; round < 100; ++round) {
        pid_t child = fork();
        if (child == 0) {
            // The child never leaves this loop, so it can't run on into the test's own code; only
            // the kill ends it.
            for (long i = last + 1;; ++i) {
                Files::Write(Path("saves/game"), "<" + std::string(20000, 'x') + std::to_string(i) + ">");
                // One byte tells the parent that at least one save of this round is complete.
                // Later saves send nothing, so each round finds exactly one byte in the pipe.
                if (i == last + 1) (void)!write(saved[1], "", 1);
            }
        }
        char sign;
        ASSERT_EQ(read(saved[0], &sign, 1), 1);
        // The pause grows from 0 to 1683 microseconds over the rounds, so that the kill falls into
        // different steps of a save.
        usleep(static_cast<useconds_t>(round * 17));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        auto text = Files::Read(Path("saves/game"));
        ASSERT_TRUE(text && IsWhole(*text)) << "round " << round;
        // Finds the last character that is neither a digit nor ">", here the last x, and reads the
        // number after it: "<xx12>" gives 12.
        long now = std::atol(text->c_str() + text->find_last_not_of("0123456789>") + 1);
        // The save before the signal byte was number last + 1, so anything lower would be a lost
        // save.
        EXPECT_GT(now, last);
        last = now;
        EXPECT_EQ(Files::List(Path("saves")), std::vector<std::string>{"game"})
            << "nothing else lies beside it";
    }
}

TEST_F(Storage, ADamagedFileIsSetAsideAndTheCopyBeforeItTaken) {
    Files::Write(Path("game"), "<1>");
    Files::Write(Path("game"), "<2>");
    // Written past Files, so the copy with <1> stays untouched while the file itself is cut.
    std::ofstream(Path("game")) << "<cut o";
    EXPECT_EQ(Files::ReadGood(Path("game"), IsWhole), "<1>");
    // The good copy has also been put back in the file's place, as a plain read shows.
    EXPECT_EQ(Files::Read(Path("game")), "<1>");
    EXPECT_FALSE(Files::ReadGood(Path("none"), IsWhole));
}

TEST_F(Storage, WhatTheDiskDoesNotTakeIsKeptAndWrittenLater) {
    // A plain file stands where the folder should be, so nothing can be written below it until it
    // is removed.
    std::ofstream(_folder) << "no folder";
    // Write fails and forgets the text, while Keep holds on to it: that is why "cache" doesn't
    // turn up at the end.
    EXPECT_FALSE(Files::Write(Path("cache"), "1"));
    std::string id = Device::UniqueId();
    Files::Keep(Path("saves/game"), "<1>");
    Preferences::Reload();
    Preferences::SetInt("coins", 5);
    Preferences::Save();
    // The first pass runs with the disk still refusing, the second with the way free. Files,
    // Device and Preferences must answer the same in both; only what lies on disk differs.
    for (bool isOpen : {false, true}) {
        if (isOpen) std::filesystem::remove(_folder);
        Files::WriteKept();
        EXPECT_EQ(Files::IsStuck(), !isOpen);
        EXPECT_EQ(std::filesystem::exists(Path("saves/game")), isOpen);
        EXPECT_TRUE(Files::Exists(Path("saves/game")));
        EXPECT_EQ(Files::List(Path("saves/")), std::vector<std::string>{"game"});
        EXPECT_EQ(Files::ReadGood(Path("saves/game"), IsWhole), "<1>");
        EXPECT_EQ(Device::UniqueId(), id);
        Preferences::Reload();
        EXPECT_EQ(Preferences::GetInt("coins"), 5);
    }
    EXPECT_FALSE(Files::Exists(Path("cache")));
}

TEST_F(Storage, WhatBelongsTogetherIsWrittenAsOne) {
    auto keepBoth = [&](const std::string& text) {
        // Lives until the end of the lambda, and both texts kept while it lives are written as
        // one.
        Files::Together save;
        Files::Keep(Path("coins"), text);
        Files::Keep(Path("garage/parts"), text);
    };
    auto onDisk = [&](const std::string& name) {
        std::ifstream stream(Path(name));
        return std::string(std::istreambuf_iterator<char>(stream), {});
    };
    keepBoth("1");
    // There is no room to write it as one: each stays as it was.
    std::filesystem::create_directory(Path(".save"));
    // The folder made at ".save" takes the place of the file for the joint save, so neither text
    // may be written yet.
    keepBoth("2");
    EXPECT_TRUE(Files::IsStuck());
    EXPECT_EQ(onDisk("coins") + onDisk("garage/parts"), "11");
    std::filesystem::remove(Path(".save"));
    Files::WriteKept();
    EXPECT_EQ(onDisk("coins") + onDisk("garage/parts"), "22");

    // The end comes when one of them has been written: the next start writes the other.
    pid_t player = fork();
    // With a plain file at "garage" the child can write coins but not garage/parts. It leaves with
    // _exit, so neither TearDown nor the other tests run in it.
    if (player == 0) {
        std::filesystem::remove_all(Path("garage"));
        std::ofstream(Path("garage")) << "no folder";
        keepBoth("3");
        _exit(0);
    }
    waitpid(player, nullptr, 0);
    EXPECT_EQ(onDisk("coins"), "3");
    std::filesystem::remove(Path("garage"));
    // Finishes the second half from ".save", which is removed once both are written.
    Files::FinishSave();
    EXPECT_EQ(onDisk("coins") + onDisk("garage/parts"), "33");
    EXPECT_FALSE(std::filesystem::exists(Path(".save")));
}

TEST_F(Storage, OneGameAtATimeHasTheFolder) {
    EXPECT_TRUE(Files::LockFolder());
    // The lock also refuses a second try from the process that holds it.
    EXPECT_FALSE(Files::LockFolder());
}

TEST_F(Storage, SavingTheSameAgainKeepsTheCopyBeforeIt) {
    Files::Write(Path("game"), "<1>");
    Files::Write(Path("game"), "<2>");
    // Writing the same text must not push <1> out, or the copy would be no older than the file.
    Files::Write(Path("game"), "<2>");
    EXPECT_EQ(Files::ReadBefore(Path("game")), "<1>");
    EXPECT_TRUE(Files::Delete(Path("game")));
    EXPECT_FALSE(Files::ReadBefore(Path("game")));
}

TEST_F(Storage, LogsDoNotGrowWithoutEnd) {
    Files::MakeFolder(_folder.string());
    // The limit is checked before a line is added: after "two" the log has 8 bytes, which still
    // passes, and after "three" 14, so "four" starts a new log and the old one is moved aside.
    for (const char* line : {"one", "two", "three", "four"}) Files::AppendLine(Path("log"), line, 8);
    EXPECT_EQ(Files::Read(Path("log")), "four\n");
    EXPECT_EQ(Files::Read(Path("log.old")), "one\ntwo\nthree\n");
}

TEST_F(Storage, TheInstallationKeepsItsIdWhenThePlayerStartsOver) {
    std::string id = Device::UniqueId();
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(Device::AndroidId().size(), 16u);
    Preferences::DeleteAll();
    Preferences::Save();
    EXPECT_EQ(Device::UniqueId(), id);
    // Tries an emptied file and one of the right length whose bytes are no text; neither may
    // change the id.
    for (const std::string& damage : {std::string(), std::string(32, '\x9c')}) {
        std::ofstream(Path("installation")) << damage;
        EXPECT_EQ(Device::UniqueId(), id);
    }
    Files::SetFolder(Path("another"));
    EXPECT_NE(Device::UniqueId(), id);
}

TEST_F(Storage, PreferencesSurviveARestartAndADamagedFile) {
    Preferences::SetInt("coins", 5);
    Preferences::SetFloat("volume", 0.25f);
    Preferences::SetText("name", "a \"b\"");
    Preferences::Save();
    // Never saved, so the reload brings back 5.
    Preferences::SetInt("coins", 6);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("coins"), 5);
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.25f);
    EXPECT_EQ(Preferences::GetText("name"), "a \"b\"");
    // The name is a text, so asking for a number gives the default.
    EXPECT_EQ(Preferences::GetInt("name", 7), 7);
    // This second save leaves the one with 5 as the copy before it, which the reload falls back on
    // when the file is cut.
    Preferences::SetInt("coins", 9);
    Preferences::Save();
    std::ofstream(Path("preferences.json")) << "{\"coins\":";
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("coins"), 5);
}

TEST(Archive, ComesBackWholeOrNotAtAll) {
    std::string text(100000, 'a');
    text += "ende";
    std::string packed = Gzip(text);
    EXPECT_EQ(packed.substr(0, 4), std::string("\x1f\x8b\x08\x00", 4)) << "a plain header without a name";
    EXPECT_EQ(Gunzip(packed), text);
    // Gzip ends with eight bytes of sum and length; cutting nine takes those and one byte of the
    // data.
    EXPECT_FALSE(Gunzip(packed.substr(0, packed.size() - 9)));
    // The sixth byte from the end belongs to the sum, so the data itself still unpacks correctly.
    packed[packed.size() - 6] ^= 1;
    EXPECT_FALSE(Gunzip(packed)) << "its sum is wrong";
    // 100 MiB of one letter pack into very little, so the limit has to apply to the unpacked size.
    EXPECT_FALSE(Gunzip(Gzip(std::string(100u << 20, 'x'), 1))) << "too large to be honest";

    std::string archive = Zip({{"a", "1"}, {"b", text}});
    auto entries = Unzip(archive);
    ASSERT_TRUE(entries && entries->size() == 2);
    EXPECT_EQ((*entries)[1].Bytes, text);
    EXPECT_FALSE(Unzip(archive.substr(0, archive.size() / 2)));
    EXPECT_FALSE(Unzip("no archive"));
    // The limit counts all entries together, here 80 MiB.
    std::string half(40u << 20, 'x');
    EXPECT_FALSE(Unzip(Zip({{"a", half}, {"b", half}}))) << "too large together";
}
