// What an achievement pays, and when the player hears of it.

#include "core/TelemetryManager.h"
#include "data/AchievementData.h"
#include "engine/base/Text.h"
#include "engine/scene/EnumNames.h"
#include "rewards/Prizes.h"
#include "ui/UIManager.h"

// Speaks up only on the three screens that follow a race, so no notice appears while one is being
// ridden.
void AchievementData::CheckStoredNotifications() const {
    using Screen = GameScreenType;
    Screen screen = UIManager::currentScreenType;
    if (screen == Screen::PostGame || screen == Screen::MultiplayerPostGame || screen == Screen::RankPostGame)
        CheckForStoredNotifications();
}

// Returns false before anything is given if the type has no data or its goal can't be claimed yet.
// Otherwise it pays first, then counts the stage and tells the listeners.
bool AchievementData::CollectReward(AchievementType type, vec3 position) {
    std::shared_ptr<ConstAchievementData> record = ConstDataForType(type);
    if (!record || !CanClaim(*record)) return false;
    // Read before the stage goes up, so it is the goal being claimed. The event below still sends
    // its amounts after the count has moved on.
    const AchievementStage& stage = record->Stages[static_cast<std::size_t>(CurrentStage(type))];
    constexpr PrizeSource source{TACoinEvents::Achievements, TAItemEvents::Achievements};
    using Kind = UIAnimationType;
    Prizes::Give(Kind::Coins, stage.CoinReward, false);
    Prizes::Report(Kind::Coins, stage.CoinReward, source);
    // Whoever gets a booster this way hasn't bought that kind.
    std::vector<Prize> boosters{{Kind::Shield, stage.ShieldReward},
                                {Kind::Nitro, stage.NitroReward},
                                {Kind::Revive, stage.ReviveReward}};
    for (const Prize& booster : boosters) Prizes::Give(booster.Kind, booster.Amount, false);
    // Kinds with nothing to give are dropped, so that they are neither shown nor taken as the
    // first booster.
    std::erase_if(boosters, [](const Prize& booster) { return booster.Amount == 0; });
    if (stage.CoinReward > 0) Prizes::Show(vec2(position), {{Kind::Coins, stage.CoinReward}});

    // The first booster goes to AchievementClaimed and the rest to Prizes::Show. With no shield, 2
    // nitro and 1 revive, the nitro is claimed and the revive shown. Without boosters, zero coins
    // stand in.
    Prize claimed = boosters.empty() ? Prize{Kind::Coins, 0} : boosters.front();
    Prizes::Report(claimed.Kind, claimed.Amount, source);
    AchievementClaimed(static_cast<int>(claimed.Kind), claimed.Amount);
    if (boosters.size() > 1)
        Prizes::Show(vec2(position), {boosters.begin() + 1, boosters.end()}, Prizes::SecondsShown);

    ++_achieStages[static_cast<std::size_t>(IndexOfType(type))];
    TelemetryManager::Event(
        "achievement_claimed",
        {{"type", std::string(EnumNames<AchievementType>[static_cast<std::size_t>(type)])},
         {"coins", ToText(stage.CoinReward)},
         {"invincibility", ToText(stage.ShieldReward)},
         {"nitro", ToText(stage.NitroReward)},
         {"revive", ToText(stage.ReviveReward)}});
    // Comes last, so that listeners who redraw see the state after the claim.
    TellListeners(type);
    return true;
}
