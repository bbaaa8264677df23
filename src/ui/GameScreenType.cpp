#include "ui/GameScreenType.h"

#include <utility>

namespace {

constexpr std::pair<GameScreenType, std::string_view> names[] = {
    {GameScreenType::Game, "Game"},
    {GameScreenType::Pause, "Pause"},
    {GameScreenType::Levels, "Levels"},
    {GameScreenType::Unzoomed, "Unzoomed"},
    {GameScreenType::PreGame, "PreGame"},
    {GameScreenType::PostGame, "PostGame"},
    {GameScreenType::PreGamePause, "PreGamePause"},
    {GameScreenType::Crash, "Crash"},
    {GameScreenType::Settings, "Settings"},
    {GameScreenType::Garage, "Garage"},
    {GameScreenType::Achievements, "Achievements"},
    {GameScreenType::Last, "Last"},
    {GameScreenType::MultiplayerPreGame, "MultiplayerPreGame"},
    {GameScreenType::MultiplayerPreGamePause, "MultiplayerPreGamePause"},
    {GameScreenType::MultiplayerGame, "MultiplayerGame"},
    {GameScreenType::MultiplayerGameReplay, "MultiplayerGameReplay"},
    {GameScreenType::MultiplayerPause, "MultiplayerPause"},
    {GameScreenType::MultiplayerCrash, "MultiplayerCrash"},
    {GameScreenType::MultiplayerPostGameFriend, "MultiplayerPostGameFriend"},
    {GameScreenType::MultiplayerPostGameLeague, "MultiplayerPostGameLeague"},
    {GameScreenType::MultiplayerPostGameRevanche, "MultiplayerPostGameRevanche"},
    {GameScreenType::MultiplayerPostGameReplay, "MultiplayerPostGameReplay"},
    {GameScreenType::PopupUnlockLevels, "PopupUnlockLevels"},
    {GameScreenType::PopupPreGameLoading, "PopupPreGameLoading"},
    {GameScreenType::MultiplayerMenu, "MultiplayerMenu"},
    {GameScreenType::MultiplayerLeagueSelection, "MultiplayerLeagueSelection"},
    {GameScreenType::MultiplayerLeaderboards, "MultiplayerLeaderboards"},
    {GameScreenType::MultiplayerLeagueDifficulty, "MultiplayerLeagueDifficulty"},
    {GameScreenType::MultiplayerLeagueResults, "MultiplayerLeagueResults"},
    {GameScreenType::PopupGenericError, "PopupGenericError"},
    {GameScreenType::PopupUnlockBonusLevels, "PopupUnlockBonusLevels"},
    {GameScreenType::PopupShop, "PopupShop"},
    {GameScreenType::MultiplayerLevelInfo, "MultiplayerLevelInfo"},
    {GameScreenType::PopupMultiplayerLevelUp, "PopupMultiplayerLevelUp"},
    {GameScreenType::PopupLevelUp, "PopupLevelUp"},
    {GameScreenType::PopupRateUs, "PopupRateUs"},
    {GameScreenType::PopupMultiplayerLeagueWon, "PopupMultiplayerLeagueWon"},
    {GameScreenType::PopupInviteFriends, "PopupInviteFriends"},
    {GameScreenType::PopupDownloadLatestVersion, "PopupDownloadLatestVersion"},
    {GameScreenType::PopupLongLevel, "PopupLongLevel"},
    {GameScreenType::PopupNoBoosts, "PopupNoBoosts"},
    {GameScreenType::PostGameLong, "PostGameLong"},
    {GameScreenType::PopupLoading, "PopupLoading"},
    {GameScreenType::PopupGiftCoin, "PopupGiftCoin"},
    {GameScreenType::PopupGiftStyle, "PopupGiftStyle"},
    {GameScreenType::PopupMultiplayerLocked, "PopupMultiplayerLocked"},
    {GameScreenType::PopupMultiplayerUnlocked, "PopupMultiplayerUnlocked"},
    {GameScreenType::PopupMultiplayerNewSeason, "PopupMultiplayerNewSeason"},
    {GameScreenType::Credits, "Credits"},
    {GameScreenType::MultiplayerPreGameReplay, "MultiplayerPreGameReplay"},
    {GameScreenType::PopupMultiplayerFriends, "PopupMultiplayerFriends"},
    {GameScreenType::PopupFastestBike, "PopupFastestBike"},
    {GameScreenType::PopupFreeCoins, "PopupFreeCoins"},
    {GameScreenType::PopupSpinningWheel, "PopupSpinningWheel"},
    {GameScreenType::PopupInviteFriendsForPower, "PopupInviteFriendsForPower"},
    {GameScreenType::PopupCollectStarsForPower, "PopupCollectStarsForPower"},
    {GameScreenType::PopupBikeUnlocked, "PopupBikeUnlocked"},
    {GameScreenType::PopupTutorial, "PopupTutorial"},
    {GameScreenType::MultiplayerPostGame, "MultiplayerPostGame"},
    {GameScreenType::PopupMultiplayerAllWins, "PopupMultiplayerAllWins"},
    {GameScreenType::PopupNameInput, "PopupNameInput"},
    {GameScreenType::PopupEndgame, "PopupEndgame"},
    {GameScreenType::PopupSliderContainer, "PopupSliderContainer"},
    {GameScreenType::None, "None"},
    {GameScreenType::PopupPrivacyPolicy, "PopupPrivacyPolicy"},
    {GameScreenType::PopupOutOfEnergy, "PopupOutOfEnergy"},
    {GameScreenType::PopupChestClaim, "PopupChestClaim"},
    {GameScreenType::ChapterSelect, "ChapterSelect"},
    {GameScreenType::LevelSelect, "LevelSelect"},
    {GameScreenType::PopupReturningReward, "PopupReturningReward"},
    {GameScreenType::PopupSpecialOffer, "PopupSpecialOffer"},
    {GameScreenType::ChapterUnlocked, "ChapterUnlocked"},
    {GameScreenType::Tutorial, "Tutorial"},
    {GameScreenType::PopupOutOfItems, "PopupOutOfItems"},
    {GameScreenType::Leaderboard, "Leaderboard"},
    {GameScreenType::Alerts, "Alerts"},
    {GameScreenType::UpgradeStorage, "UpgradeStorage"},
    {GameScreenType::PopupFirstPurchase, "PopupFirstPurchase"},
    {GameScreenType::WheelPartReward, "WheelPartReward"},
    {GameScreenType::PopupDailyCheckIn, "PopupDailyCheckIn"},
    {GameScreenType::PopupSubscriptionRewards, "PopupSubscriptionRewards"},
    {GameScreenType::PopupAreYouSure, "PopupAreYouSure"},
    {GameScreenType::PopupDataManagement, "PopupDataManagement"},
    {GameScreenType::PopupCloseInterestAds, "PopupCloseInterestAds"},
    {GameScreenType::RankPreGame, "RankPreGame"},
    {GameScreenType::RankGame, "RankGame"},
    {GameScreenType::RankCrash, "RankCrash"},
    {GameScreenType::RankPause, "RankPause"},
    {GameScreenType::RankPostGame, "RankPostGame"},
    {GameScreenType::PopupAdTips, "PopupAdTips"},
    {GameScreenType::PopupClearAd, "PopupClearAd"},
    {GameScreenType::RankReward, "RankReward"},
    {GameScreenType::PopupAreYouSureRank, "PopupAreYouSureRank"},
    {GameScreenType::PopupNewSpinWheel, "PopupNewSpinWheel"},
    {GameScreenType::Mission, "Mission"},
};

}  // namespace

std::string_view NameOf(GameScreenType type) {
    for (const auto& [known, name] : names)
        if (known == type) return name;
    return {};
}

GameScreenType ScreenNamed(std::string_view wanted) {
    for (const auto& [type, name] : names)
        if (name == wanted) return type;
    return GameScreenType::None;
}

const std::vector<GameScreenType>& AllScreenTypes() {
    static const std::vector<GameScreenType> all = [] {
        std::vector<GameScreenType> types;
        for (const auto& [type, name] : names) types.push_back(type);
        return types;
    }();
    return all;
}
