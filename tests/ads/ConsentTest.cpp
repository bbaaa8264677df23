/*
 * Drives the consent screen through the running engine: a test starts a manager, lets a frame
 * pass, looks for the screen in the scene, presses its buttons and checks what the manager and
 * SDKManager then say. The fixture gives each test a files folder that lasts until TearDown, so a
 * second Start within one test finds what the first left on disk.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "ads/GDPRManager.h"
#include "ads/SDKManager.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"

namespace {

class Consent : public testing::Test {
protected:
    void SetUp() override {
        // The process id keeps test processes running side by side out of each other's files.
        Files::SetFolder(
            (std::filesystem::temp_directory_path() / ("consent-" + std::to_string(getpid()))).string());
    }
    void TearDown() override { std::filesystem::remove_all(Files::Folder()); }

    // As when the game has just been started.
    void Start() {
        // The old manager is finished before a fresh one replaces it. Init alone doesn't settle
        // anything; the frame at the end does.
        _manager.Finish();
        _manager = GDPRManager();
        _manager.Init();
        EXPECT_FALSE(_manager.IsInited()) << "the answer comes later";
        Frame();
    }
    static void Frame() { Engine::Frame(0.02, false); }
    static bool IsAsked() { return bool(Scene::Find("Consent")); }
    static bool IsToldOfTheSettings() {
        return Scene::Find("Consent/Panel/Text")->Get<Label>()->Text().ends_with("Consent:CanChange");
    }
    static void Press(const std::string& button) {
        Scene::Find("Consent/Panel/" + button)->Get<Button>()->Clicked();
        Frame();
    }

    GDPRManager _manager;
};

}  // namespace

TEST_F(Consent, IsAskedForOnceAndOutlivesAFreshStart) {
    Start();
    ASSERT_TRUE(IsAsked());
    Frame();
    EXPECT_FALSE(_manager.IsInited());
    Press("Accept");
    EXPECT_TRUE(_manager.IsInited());
    EXPECT_TRUE(SDKManager::Instance().GDPRAgreedStatus());
    EXPECT_TRUE(_manager.CheckIfGDPRAgreedAdStayInformed());
    EXPECT_FALSE(IsAsked());

    SDKManager::Instance().CloseInterestAds();
    // Even with the preferences wiped the next Start must not ask, so the answer has to be kept
    // somewhere else as well.
    Preferences::DeleteAll();
    Start();
    EXPECT_FALSE(IsAsked());
    EXPECT_TRUE(_manager.IsInited());
    EXPECT_FALSE(_manager.CheckIfGDPRAgreedAdStayInformed()) << "he has taken that back";
    Resources::Load<Template>("Prefabs/UI/Screens/PopupCloseInterestAds")->Create();
    Scene::Find("PopupCloseInterestAds/Panel/Yes")->Get<Button>()->Clicked();
    EXPECT_TRUE(_manager.CheckIfGDPRAgreedAdStayInformed()) << "and given it again";

    Device::Region = "DE";
    EXPECT_TRUE(_manager.CheckIsGDPREnforcedCountry());
    Device::Region = "US";
    EXPECT_FALSE(_manager.CheckIsGDPREnforcedCountry());
}

TEST_F(Consent, WhoRefusesLeavesAndIsAskedAgain) {
    Device::Region = "DE";
    Start();
    EXPECT_TRUE(IsToldOfTheSettings());
    Press("Refuse");
    EXPECT_FALSE(_manager.IsInited());
    EXPECT_TRUE(Engine::IsQuitting());
    // Another region for the second start shows two things at once: a refusal isn't remembered as
    // an answer, and the hint about the settings depends on the region.
    Device::Region = "US";
    Start();
    EXPECT_TRUE(IsAsked());
    EXPECT_FALSE(IsToldOfTheSettings()) << "they have nothing for him there";
}
