/*
 * Fills the panels around multiplayer races: riders, leagues, wins in a row, gained power, points
 * and times for stars. Several find their children by path in OnCreate, so renaming an object in a
 * template cuts the tie. Some then fill themselves in OnEnable from MultiplayerManager or
 * GameManager and show the values of that moment; others wait for their setters to be called. The
 * panel for gained power differs, as it watches two numbers in each frame and plays an animation
 * when they part.
 */
#include "screens/online/LeagueWidgets.h"

#include "core/StartupState.h"
#include "core/Utils.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/LevelRecord.h"
#include "data/Localization.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "level/LevelManager.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"
#include "ui/animations/FadeOutBehaviour.h"

using EngineUiExtensions::TrySetColor;
using EngineUiExtensions::TrySetSceneObjectActive;
using EngineUiExtensions::TrySetSprite;
using EngineUiExtensions::TrySetText;

template struct Registered<MPPostCharacterBehaviour>;
template struct Registered<MultiplayerLevelUpBehaviour>;
template struct Registered<MultiplayerLeagueWonBehaviour>;
template struct Registered<MPWinBonusPanelBehaviour>;
template struct Registered<MPWinBonusBarBehaviour>;
template struct Registered<GainedPowerPanelBehaviour>;
template struct Registered<TeamSliderBehaviour>;
template struct Registered<TierPanelBehaviour>;
template struct Registered<MultiplayerLeagueDifficultyBehaviour>;
template struct Registered<MultiplayerLeagueResultsBehaviour>;
template struct Registered<MultiplayerLeagueSelectionBehaviour>;
template struct Registered<MultiplayerLevelInfoBehaviour>;

// For amounts from 0 up, as -5 would become "+-5"; SetDelta calls it for positive ones only.
static std::string Gain(int amount) { return "+" + ToText(amount); }

// --- The rider of the result ---

void MPPostCharacterBehaviour::Describe(Fields& fields) { fields("Opponent", Opponent); }

void MPPostCharacterBehaviour::OnEnable() {
    if (!character) character = Get<Image>();
    const BikeData& bikes = BikeLineupManager::data();
    const auto& opponent = MultiplayerManager::CurrentOpponent;
    // The player's own picture shows the selected bike, the other one that of the current
    // opponent. With no opponent there is no bike, and the image stays as it is.
    auto bike = !Opponent ? bikes.GetSelected() : opponent ? bikes.GetBikeByID(opponent->BikeID) : nullptr;
    if (character && bike) character->Sprite = bikes.GetBikeImageByID(bike->ID());
}

// --- Leagues ---

void MultiplayerLevelUpBehaviour::OnCreate() {
    iconImage = Object().Find<Image>("BadgePanel/IconImage");
    numberImage = Object().Find<Image>("BadgePanel/NumberImage");
    coinText = Object().Find<Label>("InfoPanel/CoinText");
}

void MultiplayerLevelUpBehaviour::OnEnable() {
    // Enabled before startup is done, the panel is left as it is and gets filled at a later
    // enabling.
    if (!StartupState::Initialized) return;
    int level = MultiplayerManager::MPLevel;
    TrySetSprite(iconImage, UIManager::GetLevelBadgeSprite(level, false));
    TrySetSprite(numberImage, UIManager::GetLevelNumberSprite(level, false));
    bool hasCoins = level != 1;                   // the first league is for nothing
    TrySetSceneObjectActive(coinText, hasCoins);  // with its coin
    TrySetText(coinText, Gain(MultiplayerManager::CoinsForLevellingUp));
    // In league 1 there is nothing to collect, so the button just continues.
    TrySetText(Object().Find<Label>("ContinueButton/Content/Text"),
               Translated(hasCoins ? "UI:Collect" : "UI:PopupEndgame:Continue"));
}

void MultiplayerLeagueWonBehaviour::OnCreate() {
    iconImage = Object().Find<Image>("IconImage");
    coinText = Object().Find<Label>("InfoPanel/CoinText");
    cupText = Object().Find<Label>("InfoPanel/CupText");
    // Emptied so that the template's own texts don't show before SetCoins and SetCups are called.
    TrySetText(coinText, "");
    TrySetText(cupText, "");
}

void MultiplayerLeagueWonBehaviour::SetTeam(int team) {
    // The number is part of the sprite's name: team 2 takes "TeamIco2".
    TrySetSprite(iconImage, LevelManager::GetSprite("visuals/Sprites/GUI_sprites/MP/MultiplayerTeams",
                                                    "TeamIco" + ToText(team)));
}

void MultiplayerLeagueWonBehaviour::SetCoins(int coins) { TrySetText(coinText, Gain(coins)); }
void MultiplayerLeagueWonBehaviour::SetCups(int cups) { TrySetText(cupText, Gain(cups)); }

// --- Wins in a row ---

void MPWinBonusBarBehaviour::SetImage(const Ref<Sprite>& sprite) {
    // Fetched at the first use, so the panel can set a bar without regard to which of them was
    // created first.
    if (!_image) _image = Get<Image>();
    if (_image) _image->Sprite = sprite;
}

void MPWinBonusPanelBehaviour::Describe(Fields& fields) { fields("levelType", levelType); }

void MPWinBonusPanelBehaviour::OnCreate() {
    _content = Object().Find("Scroll View/Content");
    // The bars are gathered once; any that are added later are not coloured.
    if (_content) _bars = _content->GetAllInChildren<MPWinBonusBarBehaviour>(true);
}

void MPWinBonusPanelBehaviour::OnEnable() {
    // Negative numbers become 0 before the cast, since -1 as a size would be huge and light all
    // the bars.
    auto wins = static_cast<std::size_t>(std::max(MultiplayerManager::NumWinsInARow(), 0));
    // Three wins give the first three bars levelType[1] and the rest levelType[0]; more wins than
    // bars light them all. Unless there are exactly two sprites, the bars stay untouched.
    for (std::size_t i = 0; i < _bars.size() && levelType.size() == 2; ++i)
        _bars[i]->SetImage(levelType[i < wins ? 1 : 0]);
}

// --- Gained power ---

void GainedPowerPanelBehaviour::Describe(Fields& fields) {
    fields("rank", rank);
    fields("rankTo", rankTo);
    fields("time", time);
    fields("easeType", easeType);
    fields("ignoreTimescale", ignoreTimescale);
}

void GainedPowerPanelBehaviour::OnCreate() {
    powerText = Object().Find<Label>("PowerText");
    for (const char* name : {"GlowImage", "Image", "Text", "PowerText"})
        if (Ref<FadeOutBehaviour> fadeOut = Object().Find<FadeOutBehaviour>(name))
            fadeOuts.push_back(fadeOut);
}

void GainedPowerPanelBehaviour::InitData(int value) {
    // Equal values mean that there is nothing to announce. It is a difference between them that
    // starts the animation in OnFrame.
    rank = rankTo = value;
    TrySetText(powerText, "+0");
}

void GainedPowerPanelBehaviour::SetRank(int newRank) { TrySetText(powerText, Gain(newRank)); }

// Invisible until the tween lets it grow.
void GainedPowerPanelBehaviour::OnEnable() { Object().SetLocalScale(vec3(0)); }

void GainedPowerPanelBehaviour::OnDisable() {
    Tween::Stop(TweenName());
    for (const auto& fadeOut : fadeOuts) fadeOut->Reset();
    // Takes a change that wasn't shown yet as done, so it isn't announced at the next enabling.
    InitData(rankTo);
    Object().SetLocalScale(vec3(0));
    // A tween that is stopped midway may not get to FadeOut, and with the flag still set OnFrame
    // would never start another.
    tweening = false;
}

void GainedPowerPanelBehaviour::OnFrame() {
    // A change that comes during the growing waits: FadeOut clears the flag, and the next frame
    // finds the two values different.
    if (rank == rankTo || tweening) return;
    Tween::Run(Object(), TweenName(),
               {.From = vec4(0),
                .To = vec4(1),
                .Seconds = time,
                .Ease = easeType,
                .IsUnscaled = ignoreTimescale,
                .OnStep = [this](vec4 value) { Object().SetLocalScale(vec3(value.x)); },
                .OnEnd = [this] { FadeOut(); }});
    // Shows the difference, not the total: from 120 to 135 it reads "+15". It must be worked out
    // before `rank` catches up below.
    SetRank(rankTo - rank);
    tweening = true;
    rank = rankTo;
}

void GainedPowerPanelBehaviour::FadeOut() {
    tweening = false;
    for (const auto& fadeOut : fadeOuts) fadeOut->Play();
}

// --- Points ---

void TeamSliderBehaviour::Describe(Fields& fields) {
    fields("positiveChangeColor", positiveChangeColor);
    fields("negativeChangeColor", negativeChangeColor);
}

void TeamSliderBehaviour::OnCreate() {
    glowImage = Object().Find<Image>("Fill Area/Fill/GlowImage");
    pointText = Object().Find<Label>("PointText");
    deltaText = Object().Find<Label>("Fill Area/Fill/DeltaText");
    slider = Get<Slider>();
    // The glow is off until somebody asks for it through ShowGlow.
    ShowGlow(false);
}

void TeamSliderBehaviour::ShowGlow(bool show) {
    if (glowImage) glowImage->SetEnabled(show);
}

void TeamSliderBehaviour::SetPoints(int points) { TrySetText(pointText, ToText(points)); }

void TeamSliderBehaviour::SetDelta(int delta) {
    if (!deltaText) return;
    // No change, no label. A loss brings its own minus sign, so -7 is written as it is, in the
    // negative colour.
    deltaText->SetEnabled(delta != 0);
    deltaText->SetText(delta > 0 ? Gain(delta) : ToText(delta));
    TrySetColor(deltaText, delta > 0 ? positiveChangeColor : negativeChangeColor);
}

void TeamSliderBehaviour::SetSliderValue(float normalizedValue) {
    if (slider) slider->SetValue(normalizedValue);
}

// --- Times for stars ---

void TierPanelBehaviour::Describe(Fields& fields) {
    fields("_tier", _tier);
    fields("passColor", passColor);
    fields("lockColor", lockColor);
}

void TierPanelBehaviour::OnCreate() {
    timeImage = Object().Find<Image>("TimeImage");
    timeText = Object().Find<Label>("TimeText");
}

void TierPanelBehaviour::OnEnable() {
    const auto& level = GameManager::LevelRecord;
    if (!level) return;
    // Tier 0 and 1 have their own times, and any other number falls to the third. The elapsed time
    // is read once per enabling and doesn't run on while the panel is shown.
    SetData(GameManager::TimeElapsed(), _tier == 0   ? level->LevelStars.TimePar()
                                        : _tier == 1 ? level->LevelStars.TimePar2()
                                                     : level->LevelStars.TimePar3());
}

// A negative timeTier stands for no time at all and hides image and text, while 0 is a time like
// others. Reaching the limit exactly is enough, and both are rounded first: against 30.00 a time
// of 30.004 passes, as it is written 30.00, but 30.006 becomes 30.01 and fails.
void TierPanelBehaviour::SetData(double time, double timeTier) {
    bool hasTime = timeTier >= 0;
    if (timeImage) timeImage->SetEnabled(hasTime);
    if (timeText) timeText->SetEnabled(hasTime);
    if (!hasTime) return;
    TrySetText(timeText, ToFixed(timeTier, 2));
    // Both as they are written, to the hundredth.
    const Color& colour = RoundEven(time, 2) <= RoundEven(timeTier, 2) ? passColor : lockColor;
    if (timeImage) timeImage->Tint = colour;
    TrySetColor(timeText, colour);
}
