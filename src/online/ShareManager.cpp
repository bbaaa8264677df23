/*
 * Posts about the game to Facebook or through the system's sharing, and gives out what the player
 * gets for it. A Facebook post passes through WhenReady and WhenLoggedIn before it is made, and
 * its result comes back to FBDone or FBDoneForFreeCoins. Sharing by short message goes straight on
 * to its reward. The kind of post, the share count and the mark of a character post under way are
 * static, so they are shared by all calls.
 */
#include "online/ShareManager.h"

#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/LevelRecord.h"
#include "data/Localization.h"
#include "engine/Device.h"
#include "engine/base/JsonNode.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "native/Addresses.h"
#include "native/AndroidToast.h"
#include "native/NativeSharingHandler.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

std::string ShareManager::GetFBLinkPostfix() {
    // Count 0 adds nothing, 1 adds "fba/" and 2 adds "fbb/"; IncrementShareCount keeps to these
    // three.
    return FacebookShareCount == 1 ? "fba/" : FacebookShareCount == 2 ? "fbb/" : "";
}

// --- Posting ---

// Whoever has to log in first and doesn't, has changed his mind.
static void WhenLoggedIn(std::function<void()> share) {
    SocialNetwork& network = SocialNetwork::Current();
    // Where no login is needed, or there is one already, the post is made within this call;
    // otherwise it waits for the login's answer.
    if (!network.NeedsLogInToShare() || network.IsLoggedIn()) return share();
    network.LogIn({""}, [share = std::move(share)](const SocialNetwork::Result& result) {
        // An empty error alone isn't enough: the network must also say that somebody is logged in.
        // Otherwise the post is dropped without a message.
        if (result.Error.empty() && SocialNetwork::Current().IsLoggedIn()) share();
    });
}

static void WhenReady(std::function<void()> share) {
    SocialNetwork& network = SocialNetwork::Current();
    if (network.IsInitialized()) return WhenLoggedIn(std::move(share));
    // Initialising takes a callback, so the share is moved into it and outlives this call.
    network.Init([share = std::move(share)] { WhenLoggedIn(share); });
}

void ShareManager::ShareToFacebook(FBShareType kind) {
    // Set before anything else, because PostLevel and FBDone aren't handed the kind and read it
    // from here, perhaps much later.
    type = kind;
    WhenReady(PostLevel);
}

void ShareManager::PostLevel() {
    // Starts with the link that varies with the share count. A new record or a new character
    // replaces it below, the other kinds keep it.
    SocialNetwork::FeedPost post{.Link = Addresses::Get().Site + GetFBLinkPostfix(),
                                 .LinkName = Translated("ShareFBLine1"),
                                 .LinkCaption = Translated("ShareFBLine2")};
    switch (type) {
        case FBShareType::Regular: post.LinkDescription = Translated("ShareFBLine3"); break;
        case FBShareType::NewRecord:
            post.Link = Addresses::Get().Site + "record/";
            post.LinkDescription = Translated("Share:NewRecord");
            break;
        case FBShareType::NewCharacter:
            // Sets the mark and asks for its old value in one step: a second character post does
            // nothing until FBDone has cleared the mark.
            if (std::exchange(CharacterSharing, true)) return;
            post.Link = Addresses::Get().Site + "ch" + ToText(GameManager::unlockedBike) + "/";
            post.LinkName = Translated("ShareFB:Line1");
            post.LinkDescription = Translated("Share:NewCharacter");
            break;
        case FBShareType::EndgameReached: post.LinkDescription = Translated("Share:AllLevels"); break;
    }
    SocialNetwork::Current().FeedShare(post, FBDone);
}

void ShareManager::ShareToFacebookForFreeCoins() {
    WhenReady([] {
        // Leaves the kind alone, since FBDoneForFreeCoins doesn't look at it.
        SocialNetwork::Current().FeedShare({.Link = Addresses::Get().Site + GetFBLinkPostfix(),
                                            .LinkName = Translated("ShareFBLine1"),
                                            .LinkCaption = Translated("ShareFBLine2"),
                                            .LinkDescription = Translated("ShareFBLine3")},
                                           FBDoneForFreeCoins);
    });
}

// A short message, for wherever the player likes to post it.
void ShareManager::ShareToTwitter() {
    qvt::native::NativeSharingHandler::Instance().Share(
        Translated("Share:TWITTER:" + GameManager::SelectedLevelNameNew) + " " + Addresses::Get().Site);
    // No outcome is asked for: the bonus level opens as soon as Share has returned.
    TwitterDone(true);
}

void ShareManager::ShareToTwitterForFreeCoins() {
    std::string site = Addresses::Get().Site;
    // One slash at the end is taken off, so "site/" is posted as "site".
    if (site.ends_with('/')) site.pop_back();
    qvt::native::NativeSharingHandler::Instance().Share(Translated("Share:TWITTER") + " " + site);
    TwitterForFreeCoinsDone(true);
}

// --- What came of it ---

static bool HasSucceeded(const SocialNetwork::Result& result) {
    if (Device::IsDevelopmentBuild) Log::Info("shared: " + result.RawText);
    std::optional<JsonNode> answer = JsonNode::Parse(result.RawText);
    // Success has to be shown, not just the lack of an error: {"post_id":"1"} counts, while {} or
    // {"cancelled":true,"id":"1"} doesn't.
    if (!answer || !result.Error.empty() || result.Cancelled) return false;
    if (answer->Has("error") || (*answer)["cancelled"].AsBool()) return false;
    return answer->Has("id") || answer->Has("post_id") || answer->Has("posted");
}

void ShareManager::FBDone(const SocialNetwork::Result& result) {
    // Only a regular post opens the bonus level and moves the count on; the other kinds bring no
    // reward here.
    if (HasSucceeded(result) && type == FBShareType::Regular) {
        OpenBonusLevel();
        IncrementShareCount();
    }
    // Cleared after a failure too, or no further character could be shared.
    CharacterSharing = false;
}

void ShareManager::FBDoneForFreeCoins(const SocialNetwork::Result& result) {
    if (!HasSucceeded(result)) return;
    AwardFreeCoins();
    IncrementShareCount();
}

void ShareManager::TwitterDone(bool success) {
    if (success) OpenBonusLevel();
}

void ShareManager::TwitterForFreeCoinsDone(bool success) {
    if (success) AwardFreeCoins();
}

void ShareManager::OpenBonusLevel() {
    // There may be no selected record. Then nothing is marked, but the popup still closes and the
    // level is started.
    if (const auto& level = LevelLineupManager::data().SelectedRecord()) level->LevelCollected.Shared = true;
    UIManager::ToggleScreen(GameScreenType::PopupUnlockBonusLevels, false);
    GameManager::ExecuteCommand(GameCommand::PlaySpecificLevel);
}

void ShareManager::IncrementShareCount() {
    // Runs 0, 1, 2 and back to 0.
    FacebookShareCount = (FacebookShareCount + 1) % 3;
    DataManager::Flush();
}

void ShareManager::AwardFreeCoins() {
    UIManager::ToggleScreen(GameScreenType::PopupFreeCoins, false);
    // The coins are paid once: the first call finds false, sets true and adds 7500, a later one
    // only shows the notice. The popup closes either way.
    if (std::exchange(DataManager::FreeCoinsReceived, true))
        return AndroidToast::Show(Translated("Alert:CoinsPaidOnce"));
    DataManager::SetCoins(DataManager::Coins() + ShareCoinReward);
    DataManager::ShowedMultiplayerFreeCoins = true;
    DataManager::ShowedMultiplayerFreeCoinsTimeStamp = ServerTime::Now();
}
