/*
 * Lets a child process crash in two ways, by a bad write and by an uncaught exception, and reads
 * in the parent what the crash handler left in the log. The handler is installed inside the child,
 * just before the crash. The files folder is set beforehand, so both processes use the same one.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "native/BuglyManager.h"

static std::string Read(const char* file) { return Files::Read(Files::Folder() + "/" + file).value_or(""); }

namespace {

class RidesIntoNothing : public Component {
public:
    // The pointer is volatile int, so the compiler may not drop the write.
    void OnFrame() override { *_bike = 7; }

private:
    volatile int* _bike = nullptr;
};

// With noexcept the exception from at() ends in std::terminate and can't reach the test framework,
// which would catch it.
void LosesItsChain() noexcept {
    std::vector<int> chain;
    chain.at(1) = 1;
}

}  // namespace

TEST(Crashes, LeaveAFileThatSaysWhere) {
    Files::SetFolder(testing::TempDir() + "dirtwing-crashes-" + std::to_string(getpid()));
    Files::DeleteFolder(Files::Folder());
    Files::MakeFolder(Files::Folder());
    auto crash = [](auto what) {
        BuglyManager::Init();
        what();
    };
    EXPECT_DEATH(crash([] {
                     SceneObject::Create("rider").Add<RidesIntoNothing>();
                     Engine::Frame(0.02, false);
                 }),
                 "");
    EXPECT_NE(Read("crash.log").find("reached for memory that isn't there"), std::string::npos);
    // Part of the mangled name of Engine::Frame, in which 5 is the length of "Frame".
    EXPECT_NE(Read("crash.log").find("Engine5Frame"), std::string::npos) << Read("crash.log");
    std::string file = Files::Folder() + "/crash.log";
    chmod(file.c_str(), 0644);  // as earlier versions have left it
    EXPECT_DEATH(crash(LosesItsChain), "");
    EXPECT_NE(Read("crash.log").find("nobody caught: vector"), std::string::npos);
    struct stat facts {};
    ASSERT_EQ(stat(file.c_str(), &facts), 0);
    EXPECT_EQ(facts.st_mode & 0777, 0600u) << "it holds the id by which the game server knows the player";

    BuglyManager::Init();
    Log::Error("a wheel is missing");
    EXPECT_NE(Read("errors.log").find("a wheel is missing"), std::string::npos);
    Files::DeleteFolder(Files::Folder());
}
