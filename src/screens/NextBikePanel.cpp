/*
 * Fills the parts of the result screen that look ahead: the goals of the next bike, its picture,
 * and the stars just earned. GetBikeForPostGame picks the bike for the panel and the picture, and
 * CanGoToNextLevel decides whether looking ahead makes sense. The stars play one after another,
 * each finish starting the next, and new ones send a small star flying. Everything is set up anew
 * in OnEnable, because the screen is kept between results.
 */
#include "screens/NextBikePanel.h"

#include <algorithm>

#include "bike/BikeStateData.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "data/Localization.h"
#include "data/RaceState.h"
#include "engine/animation/Tween.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"
#include "screens/CoinDisplays.h"
#include "screens/PostGameBehaviour.h"
#include "ui/PopupManager.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

template struct Registered<BikeRequirementRowBehaviour>;
template struct Registered<PostGameBikeRequirementsBehaviour>;
template struct Registered<PostGameNextBikeBehaviour>;
template struct Registered<PostCharacterBehaviour>;
template struct Registered<FinishTierPanelBehaviour>;

// --- Goals ---

void BikeRequirementRowBehaviour::Describe(Fields& fields) {
    fields("_icon", _icon);
    fields("_text", _text);
    fields("_fill", _fill);
    fields("_enabled", _enabled);
    fields("_disabled", _disabled);
    fields("_newStars", _newStars);
}

// Status None matches neither test, so both marks are hidden.
void BikeRequirementRowBehaviour::Setup(const std::string& text, Status status) {
    _text->SetText(text);
    TrySetSceneObjectActive(_enabled, status == Status::Enabled);
    TrySetSceneObjectActive(_disabled, status == Status::Disabled);
}

void BikeRequirementRowBehaviour::SetType(AchievementType type) {
    // The enum value is the index, so the names have to stay in the order of AchievementType. The
    // assertion catches a missing name but not a swapped one.
    static constexpr const char* icons[] = {"wrench",         "levels", "bike",  "star",        "parts",
                                            "parts",          "coins",  "cup",   "multiplayer", "multiplayer",
                                            "nitro",          "wheel",  "air",   "jumps",       "rotate-back",
                                            "rotate-forward", "fire",   "unlock"};
    static_assert(std::size(icons) == AchievementTypeCount);
    EngineUiExtensions::TrySetSprite(
        _icon, Resources::Load<Sprite>(std::string("ui/icons/") + icons[static_cast<std::size_t>(type)]));
    TrySetActive(_newStars, type == AchievementType::StarsCollected);
}

// The bar stands at the old share at once, waits 0.8 seconds and then grows for 0.8, so it is full
// grown after 1.6. The tween works on vec4, of which only x is read.
void BikeRequirementRowBehaviour::Fill(float before, float now) {
    constexpr float FirstStarArrives = 0.8f;
    _fill->FillAmount = before;
    Tween::Run(Object(), "fill",
               {.From = vec4(before),
                .To = vec4(now),
                .Seconds = 0.8f,
                .Delay = FirstStarArrives,
                .OnStep = [this](vec4 share) { _fill->FillAmount = share.x; }});
}

// What the race has added to the stars of its level.
static int NewStars() {
    // Best stars of 3 after an earlier 1 give 2. A ride that is no better gives 0, and so does a
    // missing record.
    const auto& level = LevelLineupManager::data().SelectedRecord();
    return level ? std::max(level->LevelCollected.BestStars - level->LevelCollected.PrevBestStars, 0) : 0;
}

void PostGameBikeRequirementsBehaviour::Describe(Fields& fields) { fields("_requirements", _requirements); }

void PostGameBikeRequirementsBehaviour::SetRequirements(
    const std::vector<std::shared_ptr<BikeRequirementInfo>>& requirements) {
    using Status = BikeRequirementRowBehaviour::Status;
    // There may be fewer rows than goals or the other way round. Rows left over are hidden, goals
    // left over are dropped.
    std::size_t shown = std::min(_requirements.size(), requirements.size());
    // As long as none of the shown goals is done, the rows carry no mark at all; after the first,
    // each is marked as done or not.
    bool anyDone =
        std::any_of(requirements.begin(), requirements.begin() + static_cast<std::ptrdiff_t>(shown),
                    [](const auto& requirement) { return requirement->IsDone(); });
    for (std::size_t i = 0; i < _requirements.size(); ++i) {
        TrySetSceneObjectActive(_requirements[i], i < shown);
        if (i >= shown) continue;
        BikeRequirementInfo& requirement = *requirements[i];
        Status status = requirement.IsDone() ? Status::Enabled : Status::Disabled;
        _requirements[i]->Setup(requirement.GetShortInfo(), anyDone ? status : Status::None);
        _requirements[i]->SetType(requirement.Type);
        double now = AchievementData::Instance().CurrentAmount(requirement.Type);
        // The current amount already includes this race, so its new stars are taken off for the
        // starting point. With 42 stars now, 2 of them new, and a goal of 50, the bar goes from
        // 0.8 to 0.84. Other goals start where they end and don't move.
        double before = requirement.Type == AchievementType::StarsCollected ? now - NewStars() : now;
        auto goal = static_cast<double>(requirement.Amount);
        _requirements[i]->Fill(static_cast<float>(before / goal), static_cast<float>(now / goal));
    }
}

// --- The next rider ---

std::shared_ptr<BikeRecord> PostGameNextBikeBehaviour::GetBikeForPostGame() {
    BikeData& bikes = BikeLineupManager::data();
    bikes.CheckIfBikeJustUnlocked();
    // A bike that has just been unlocked comes first. Otherwise it is the first locked one, in the
    // order of the array, that has requirements; null means that there is nothing to aim for.
    if (std::shared_ptr<BikeRecord> unlocked = bikes.GetJustUnlockedBike()) return unlocked;
    for (const std::shared_ptr<BikeRecord>& bike : bikes.GetBikeArray())
        if (bike->IsLocked() && bike->Requirements && bike->Requirements->HasRequirements()) return bike;
    return nullptr;
}

bool PostGameNextBikeBehaviour::CanGoToNextLevel() {
    const LevelData& levels = LevelLineupManager::data();
    auto chapter = levels.GetChapters().find(LevelState::CurrentChapter);
    // The order matters: the chapter has to exist and hold a level before its last one can be
    // compared. On the last level of the chapter the answer is no.
    return chapter != levels.GetChapters().end() && !chapter->second.empty() &&
           chapter->second.back() != levels.SelectedRecord();
}

void PostGameNextBikeBehaviour::Describe(Fields& fields) {
    fields("_panel", _panel);
    fields("_requirements", _requirements);
    fields("_button", _button);
    fields("_completedText", _completedText);
    fields("_nextBikeText", _nextBikeText);
    fields("_glow", _glow);
}

// Itself it stays: the screen is kept, and the next result may have something to tell.
void PostGameNextBikeBehaviour::Hide() {
    TrySetActive(_panel, false);
    TrySetActive(_glow, false);
}

void PostGameNextBikeBehaviour::OnEnable() {
    // An earlier result may have hidden the panel, so it is switched on before anything is
    // decided.
    TrySetActive(_panel, true);
    if (_button) _button->buttonDelegate = Action<>(this, &PostGameNextBikeBehaviour::PressedButton);
    _bike = GetBikeForPostGame();
    if (!_bike || !_bike->Requirements || !CanGoToNextLevel()) return Hide();
    TrySetSceneObjectActive(_button, false);
    if (_bike->Requirements->IsAllDone()) {
        ShowButton();
    } else {
        ShowRequirementInfo();
    }
}

// Puts the completed text and the glow in the place of the goals. The bike is selected right here,
// without waiting for a press.
void PostGameNextBikeBehaviour::ShowButton() {
    TrySetSceneObjectActive(_requirements, false);
    TrySetSceneObjectActive(_completedText, true);
    TrySetActive(_nextBikeText, false);
    _completedText->SetText(Translated("BikeRequirementCompleted"));
    TrySetActive(_glow, true);
    UIManager::ClearPopups(GameScreenType::Levels, PopupType::PopupBikeUnlocked);
    BikeLineupManager::data().SetSelectedByBike(_bike);
    if (_bike->IsJustOnce()) _bike->setLock(true, BikeRecord::UnlockReason::None);
}

// Sets back each part that ShowButton changes, since the same panel may have shown a completed
// bike last time.
void PostGameNextBikeBehaviour::ShowRequirementInfo() {
    TrySetActive(_glow, false);
    TrySetSceneObjectActive(_completedText, false);
    TrySetSceneObjectActive(_requirements, true);
    TrySetActive(_nextBikeText, true);
    _requirements->SetRequirements(_bike->Requirements->Requirements);
}

void PostGameNextBikeBehaviour::PressedButton() {
    // Asked again at the press, before the selection is changed.
    if (!CanGoToNextLevel()) return;
    BikeLineupManager::data().SetSelectedByBike(_bike);
    if (Ref<PostGameBehaviour> screen = GetInParents<PostGameBehaviour>()) screen->GoToNextLevel(true);
}

void PostCharacterBehaviour::Describe(Fields& fields) {
    fields("BikeImage", BikeImage);
    fields("_lock", _lock);
}

// Without a bike or its garage record the picture stays as it was, which is how the one from
// OnCreate survives a null in OnEnable.
void PostCharacterBehaviour::Show(const std::shared_ptr<BikeRecord>& bike) const {
    if (bike && bike->BikeGarageRecord)
        EngineUiExtensions::TrySetSprite(BikeImage, bike->BikeGarageRecord->GetGarageImageSprite());
}

// Who has all riders sees his own.
void PostCharacterBehaviour::OnCreate() { Show(BikeLineupManager::data().GetSelected()); }

void PostCharacterBehaviour::OnEnable() {
    std::shared_ptr<BikeRecord> bike = PostGameNextBikeBehaviour::GetBikeForPostGame();
    TrySetActive(_lock, bike && bike->IsLocked());
    Show(bike);
}

// --- Stars ---

void FinishTierPanelBehaviour::Describe(Fields& fields) {
    fields("_stars", _stars);
    fields("_smallStars", _smallStars);
    fields("_glow", _glow);
}

// No player state counts as no stars.
int FinishTierPanelBehaviour::StarsEarned() {
    return RaceState::playerState ? RaceState::playerState->starsEarned : 0;
}

void FinishTierPanelBehaviour::SetSpeed(std::size_t index, float speed) {
    if (index < _stars.size()) _stars[index]->Get<Animator>()->Speed = speed;
}

void FinishTierPanelBehaviour::OnEnable() {
    TrySetActive(_glow, StarsEarned() > 0);
    // Small stars need a next level and a bike to aim for, else nothing flies.
    _canShowSmallStars =
        PostGameNextBikeBehaviour::CanGoToNextLevel() && PostGameNextBikeBehaviour::GetBikeForPostGame();
    for (std::size_t i = 0; i < _stars.size(); ++i) {
        int number = static_cast<int>(i);
        // The number is captured by value, so each star reports its own place after the loop has
        // moved on.
        _stars[i]->finishDelegate = Action<>(this, [this, number] { OnStarFinish(number); });
        // Shown anew, so that its animation begins at its beginning.
        _stars[i]->Object().SetActive(false);
        // With two stars earned, 0 and 1 are shown and 2 stays hidden. All are stopped, and only
        // the first is started below.
        _stars[i]->Object().SetActive(number < StarsEarned());
        StopStar(i);
    }
    StartStar(0);
}

void FinishTierPanelBehaviour::LetFly(std::size_t index) const {
    SceneObject& star = _smallStars[index]->Object();
    const SceneObject& goal = *star.Parent();
    // The parent of the small star is where it lands, so it has to have one. If that place is
    // hidden, the flight is skipped.
    if (!goal.IsShown()) return;
    // The big star's position is turned into the goal's own coordinates, so that the flight begins
    // at the big star.
    star.Get<CoinCollectBehavior>()->Collect(vec2(goal.ToLocal(_stars[index]->Object().Position())), {});
    _smallStars[index]->SetTrigger("Add");
}

// With an earlier best of 1 and 3 stars earned, the first finish only starts the second star. The
// second and third finishes each let a small star fly if allowed, and the third ends the counting.
void FinishTierPanelBehaviour::OnStarFinish(int starIndex) {
    int shown = starIndex + 1;
    const auto& level = LevelLineupManager::data().SelectedRecord();
    bool isNew = level && level->LevelCollected.PrevBestStars < shown;
    auto index = static_cast<std::size_t>(starIndex);
    if (isNew && _canShowSmallStars && index < _smallStars.size()) LetFly(index);
    if (shown == StarsEarned()) return CountingDone();
    if (shown < StarsEarned()) StartStar(static_cast<std::size_t>(shown));
}
