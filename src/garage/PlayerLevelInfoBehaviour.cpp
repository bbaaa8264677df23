/*
 * Shows the player's experience and stars, and animates what was gained since. Both panels compare
 * their own shown value with DataManager in OnFrame, so whoever adds experience or stars needn't
 * notify them. The experience bar runs towards the new total and hands out level rewards on the
 * way, while the star panel counts its waiting stars up one by one.
 */
#include "garage/PlayerLevelInfoBehaviour.h"

#include <algorithm>

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "ui/AudioController.h"
#include "ui/UIManager.h"

template struct Registered<PlayerLevelInfoBehaviour>;
template struct Registered<UserInfoPanelBehaviour>;

using EngineUiExtensions::TrySetText;

// --- Experience ---

void PlayerLevelInfoBehaviour::OnCreate() {
    titleText = Object().Find<Label>("TitleText");
    levelText = Object().Find<Label>("LevelText");
    progressText = Object().Find<Label>("ProgressText");
    nextStatusText = Object().Find<Label>("NextStatusText");
    coinText = Object().Find<Label>("RewardTxtPanel/CoinText");
    prizesText = Object().Find<Label>("RewardTxtPanel/PrizesText");
    progressBar = Object().Find<Slider>("Slider");
    TrySetText(nextStatusText, Translated("UI:Achievements:NextStatus") + ":");
    TrySetText(prizesText, Translated("UI:Achievements:Prize") + ":");
    Init();
}

void PlayerLevelInfoBehaviour::Init() {
    playerXP = playerXPTo = DataManager::PlayerXP;
    playerLevel = DataManager::PlayerXPLevel;
    SetData(playerXP, playerLevel);
}

void PlayerLevelInfoBehaviour::SetData(int xp, int level) {
    auto& levels = DataManager::PlayerXPLevels;
    int count = static_cast<int>(levels.Count());
    // A level outside the table leaves the texts as they were.
    if (level < 0 || level >= count) return;
    const PlayerXPLevelRecord& current = levels[level];
    TrySetText(titleText, current.Title);
    // Levels count from 0 but are shown from 1.
    TrySetText(levelText, Fill(Translated("AchievementsLevel"), {ToText(playerLevel + 1)}));
    bool isLast = level + 1 >= count;
    int gained = xp - current.XP;
    // Both numbers are relative to the current level: with levels at 100 and 200, 130 points show
    // as 30/100 and fill the bar to 0.3. The last level has no next one, so its bar is simply full
    // and nothing is divided.
    int needed = isLast ? 0 : levels[level + 1].XP - current.XP;
    TrySetText(coinText, isLast ? "-" : "+" + ToText(current.Reward->Coin));
    TrySetText(progressText, isLast ? Translated("AchievementsMAX") : ToText(gained) + "/" + ToText(needed));
    if (progressBar)
        progressBar->SetValue(isLast ? 1 : static_cast<float>(gained) / static_cast<float>(needed));
}

void PlayerLevelInfoBehaviour::OnFrame() {
    // Experience gained during a run waits until `tweening` is cleared, and the next run starts
    // from the value shown by then.
    if (tweening || DataManager::PlayerXP == playerXP) return;
    tweening = true;
    playerXPTo = DataManager::PlayerXP;
    Tween::Run(Object(), "experience",
               {.From = vec4(static_cast<float>(playerXP)),
                .To = vec4(static_cast<float>(playerXPTo)),
                .Seconds = 0.5f,
                .Ease = Ease::Linear,
                .OnStep = [this](vec4 value) { TweenOnUpdateCallBack(value.x); },
                .OnEnd = [this] { TweenOnCompleteCallBack(); }});
}

void PlayerLevelInfoBehaviour::TweenOnUpdateCallBack(float newValue) {
    playerXP = static_cast<int>(newValue);
    auto& levels = DataManager::PlayerXPLevels;
    // `playerXP` is the animated value, so the level, its coins, the popup and the sound come when
    // the bar reaches the threshold, not when the points were earned.
    if (playerLevel + 1 < static_cast<int>(levels.Count()) && playerXP >= levels[playerLevel + 1].XP) {
        ++playerLevel;
        DataManager::SetCoins(DataManager::Coins() + levels[playerLevel].Reward->Coin);
        UIManager::ToggleScreen(GameScreenType::PopupLevelUp, true);
        AudioController::PlaySound("LevelUp", 0);
    }
    SetData(playerXP, playerLevel);
}

// --- Stars ---

void UserInfoPanelBehaviour::Describe(Fields& fields) {
    fields("_starCountText", _starCountText);
    fields("_star", _star);
    fields("_glint", _glint);
    fields("_shine", _shine);
}

void UserInfoPanelBehaviour::OnEnable() {
    _animating = false;
    SetStars();
}

void UserInfoPanelBehaviour::OnDisable() {
    // There is no sequence until the first star has been animated.
    if (sequence) sequence->Complete();
}

// The total has the new ones already, so it begins below it.
void UserInfoPanelBehaviour::SetStars() {
    // With 12 stars of which 3 are waiting, it begins at 9 and AddCount brings it to 12.
    _starCount = std::max(0, DataManager::Stars() - DataManager::StarsToAnimate());
    TrySetText(_starCountText, ToText(_starCount));
}

void UserInfoPanelBehaviour::OnFrame() {
    if (_animating || DataManager::StarsToAnimate() < 1) return;
    _animating = true;
    // Taken off before the animation starts. If the panel closes midway, SetStars already includes
    // this star at the next opening.
    DataManager::SetStarsToAnimate(DataManager::StarsToAnimate() - 1);
    sequence.emplace(Object());
    if (_shine && _glint) {
        vec3 start = _shine->LocalPosition();
        sequence->MoveBy(*_shine, {_glint->Size().x + 10, 0, 0}, 0.2f);
        // Puts the shine back where it began, so the next star's sweep doesn't start further
        // along.
        sequence->Call([this, start] { _shine->SetLocalPosition(start); });
    }
    sequence->PunchScale(*_star, 1.4f, 0.2f, 1, 0.3f).Call([this] { AddCount(); }).Start();
}

void UserInfoPanelBehaviour::AddCount() {
    // Lets OnFrame begin the next waiting star.
    _animating = false;
    TrySetText(_starCountText, ToText(++_starCount));
}
