/*
 * Runs the popup that opens a reward chest. Enabling it takes the chest's type and reward from
 * RewardChestManager, builds the prize tiles out of sight and starts a timer. The blast button or
 * the timer, whichever is first, triggers the blast animation, and the end of that animation lays
 * out the grid and lets the tiles appear. The claim click hands the reward over, closes the screen
 * and shows where the prizes go. RaceState::PostGameChestClaimable selects the after-race variant
 * until the claim clears it.
 */
#include "rewards/PopupChestClaimBehaviour.h"

#include "core/TelemetryManager.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikePartData.h"
#include "data/Localization.h"
#include "data/RaceState.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Template.h"
#include "rewards/Prizes.h"
#include "rewards/RewardType.h"
#include "ui/AudioController.h"
#include "ui/UIManager.h"
#include "ui/animations/AnimatorEventHandler.h"

using namespace EngineUiExtensions;

template struct Registered<ChestPrizeBehaviour>;
template struct Registered<RewardUnlockedChestBehaviour>;
template struct Registered<PopupChestClaimBehaviour>;

// --- A prize ---

void ChestPrizeBehaviour::Describe(Fields& fields) {
    fields("_rewardImage", _rewardImage);
    fields("_amountText", _amountText);
    fields("_rewardIcon", _rewardIcon);
    fields("_rewardBackground", _rewardBackground);
    fields("_partType", _partType);
    fields("_partBike", _partBike);
    fields("_partAmount", _partAmount);
}

// A tile shows either the picture with its amount or the five part fields. Both SetData overloads
// call this first, so a tile can be refilled with the other kind and nothing of the old one stays
// visible.
void ChestPrizeBehaviour::ShowPart(bool isPart) const {
    TrySetSceneObjectActive(_rewardImage, !isPart);
    TrySetSceneObjectActive(_amountText, !isPart);
    for (const Ref<Graphic>& graphic : std::initializer_list<Ref<Graphic>>{_rewardIcon, _rewardBackground,
                                                                           _partType, _partBike, _partAmount})
        TrySetSceneObjectActive(graphic, isPart);
}

void ChestPrizeBehaviour::SetData(Ref<Sprite> reward, const std::string& text) {
    ShowPart(false);
    TrySetSprite(_rewardImage, reward);
    TrySetText(_amountText, text);
}

void ChestPrizeBehaviour::SetData(Ref<Sprite> reward, const std::string& type, const std::string& bike,
                                  const std::string& amount, const std::shared_ptr<BikePartRecord>& record) {
    ShowPart(true);
    TrySetSprite(_rewardIcon, reward);
    TrySetText(_partType, type);
    TrySetText(_partBike, bike);
    TrySetText(_partAmount, amount);
    // Without a record the background keeps the tint it had.
    if (record) _rewardBackground->Tint = record->Part.PartColor;
}

// --- Which chest it is ---

void RewardUnlockedChestBehaviour::Describe(Fields& fields) {
    fields("_chestType", _chestType);
    fields("_chestImage", _chestImage);
    fields("_chestSprites", _chestSprites);
    fields("_animator", _animator);
}

// With None, the label and picture stay as they are and only the shake is played.
void RewardUnlockedChestBehaviour::SetUp(RewardChestType type) {
    if (type != RewardChestType::None) {
        TrySetText(_chestType, Translated(type == RewardChestType::Level ? "LevelChest" : "StarChest"));
        // Indexed by the enum's own value, so the order of the sprites must follow
        // RewardChestType; at() throws if the list is too short.
        TrySetSprite(_chestImage, _chestSprites.at(static_cast<std::size_t>(type)));
    }
    _animator->SetTrigger("Shake");
}

// --- Opening ---

void PopupChestClaimBehaviour::Describe(Fields& fields) {
    fields("_claimButtonOneRow", _claimButtonOneRow);
    fields("_claimButtonTwoRow", _claimButtonTwoRow);
    fields("_prizeTextOneRow", _prizeTextOneRow);
    fields("_prizeTextTwoRow", _prizeTextTwoRow);
    fields("_gridLayout", _gridLayout);
    fields("_blastButton", _blastButton);
    fields("_claimAnimator", _claimAnimator);
    fields("_chestAnimator", _chestAnimator);
    fields("_animatorEventHandler", _animatorEventHandler);
    fields("_prizes", _prizes);
    fields("_claimButtonTransform", _claimButtonTransform);
    fields("_prizesTextTransform", _prizesTextTransform);
    fields("_prizeImages", _prizeImages);
    fields("_safe", _safe);
    fields("_safeImages", _safeImages);
    fields("_unlockedChest", _unlockedChest);
    fields("_boomTime", _boomTime);
}

void PopupChestClaimBehaviour::OnEnable() {
    CancelCallback();
    _rewardChestType = RewardChestManager::Instance().GetOpenRewardType();
    // With no chest to open, the popup switches itself off before it subscribes to anything or
    // starts the timer.
    if (_rewardChestType == RewardChestType::None) return Object().SetActive(false);
    if (RaceState::PostGameChestClaimable) {
        _unlockedChest->SetUp(_rewardChestType);
        _chestAnimator->SetTrigger("Shake");
        _claimAnimator->SetTrigger("PostWarmup");
    } else {
        // Two images are enough, since None has already returned: a star chest takes the first and
        // the other kind the second.
        TrySetSprite(_safe, _safeImages.at(_rewardChestType == RewardChestType::Star ? 0 : 1));
        _claimAnimator->SetTrigger("Warmup");
    }
    _reward = RewardChestManager::Instance().GetRewardData(_rewardChestType);
    // Both flags guard a single opening. Left set from the last chest, they would keep the next
    // one from bursting and from making its sound.
    _rewardSoundPlayed = _isOpen = false;
    // The prizes stay hidden until the blast animation has finished, so the tiles made below don't
    // give the contents away.
    for (const auto& object : {_prizes, _claimButtonTransform, _prizesTextTransform})
        TrySetActive(object, false);
    for (const auto& button : {_claimButtonOneRow, _claimButtonTwoRow})
        button->Clicked.AddOnce(Action<>(this, &PopupChestClaimBehaviour::OnClaimClick));
    _blastButton->Clicked.AddOnce(Action<>(this, &PopupChestClaimBehaviour::HandleBoomButtonClicked));
    _animatorEventHandler->Finished.AddOnce(
        Action<>(this, &PopupChestClaimBehaviour::HandleBlastAnimatonFinished));
    MakeTiles();
    // Opens the chest for a player who presses nothing; the blast button cancels this.
    Delay(TimeSpan::Seconds(_boomTime), {this, &PopupChestClaimBehaviour::HandleTimerCompleted});
}

// Undoes what OnEnable set up. The timer must stop too, or it would burst the chest in a popup
// that is already closed.
void PopupChestClaimBehaviour::OnDisable() {
    CancelCallback();
    for (const auto& button : {_claimButtonOneRow, _claimButtonTwoRow})
        button->Clicked.Remove(Action<>(this, &PopupChestClaimBehaviour::OnClaimClick));
    _blastButton->Clicked.Remove(Action<>(this, &PopupChestClaimBehaviour::HandleBoomButtonClicked));
    _animatorEventHandler->Finished.Remove(
        Action<>(this, &PopupChestClaimBehaviour::HandleBlastAnimatonFinished));
}

// Takes the action by value because the routine goes on after Delay has returned; a reference
// would dangle by then.
static Routine RunAfter(double seconds, Action<> action) {
    co_await RealSeconds(seconds);
    action();
}

// Only one delay is pending at a time: a new one replaces the old. A negative span counts as zero.
void PopupChestClaimBehaviour::Delay(TimeSpan span, Action<> action) {
    CancelCallback();
    _delay = StartRoutine(RunAfter(std::max(span.TotalSeconds(), 0.0), std::move(action)));
}

// --- Its prizes ---

void PopupChestClaimBehaviour::MakeTiles() {
    // Clears the tiles of the previous chest. It counts down so that removing a child can't shift
    // the indexes still to be visited, and it goes by name so that other children of the container
    // survive.
    for (int i = _prizes->ChildCount(); i-- > 0;)
        if (_prizes->Child(i).Name().starts_with("ChestPrize")) _prizes->Child(i).DestroyNow();
    // A kind with nothing in it gets no tile: 500 coins, no shield, 2 nitro and no revive make two
    // tiles, coins first. The pictures are looked up by the value of RewardType, so their order
    // must match that enum.
    for (auto [type, amount] : {std::pair{RewardType::Coins, _reward.CoinReward},
                                {RewardType::Shield, _reward.ShieldReward},
                                {RewardType::Nitro, _reward.NitroReward},
                                {RewardType::Revive, _reward.ReviveReward}})
        if (amount > 0) MakeTile().SetData(_prizeImages.at(static_cast<std::size_t>(type)), ToText(amount));
    for (const auto& part : _reward.PartReward)
        if (RewardChestRecord::IsPart(part)) MakePartTile(part);
}

ChestPrizeBehaviour& PopupChestClaimBehaviour::MakeTile() const {
    SceneObject& tile = Resources::Load<Template>("Prefabs/UI/ChestPrize")->Create(_prizes.Get());
    // MakeTiles finds old tiles by this prefix; change both together, or tiles of earlier chests
    // pile up.
    tile.SetName("ChestPrize");
    return *tile.Get<ChestPrizeBehaviour>();
}

// A part is a list of type, bike and count, in that order: {1, 3, 2} looks up the record of type 1
// for bike 3 and shows "+2".
void PopupChestClaimBehaviour::MakePartTile(const std::vector<int>& part) const {
    const BikePartData& parts = BikePartManager::data();
    int type = part[0], bike = part[1];
    auto record = parts.GetPartRecord(type, bike);
    // A type and bike without a record get no tile at all, so the tile is never half filled.
    if (!record) return;
    MakeTile().SetData(parts.GetPartSprite(type), BikePartData::GetPartTypeDisplayName(type),
                       BikePartData::GetPartBikeDisplayName(bike), "+" + ToText(part[2]), record);
}

// --- The burst ---

void PopupChestClaimBehaviour::HandleBoomButtonClicked() {
    // Without this the timer would still be running after the chest has been opened by hand.
    CancelCallback();
    BlastChestOpen();
}

void PopupChestClaimBehaviour::BlastChestOpen() {
    // Exchange sets the flag and returns its old value, so repeated presses, or a press and the
    // timer, trigger the blast only once.
    if (std::exchange(_isOpen, true)) return;
    if (!std::exchange(_rewardSoundPlayed, true)) AudioController::PlaySound("CollectReward", 0);
    // Must follow the same flag as the warm-up trigger in OnEnable; the flag therefore has to stay
    // unchanged between the two.
    _claimAnimator->SetTrigger(RaceState::PostGameChestClaimable ? "PostBlast" : "Blast");
}

// Lays out the grid by the number of prizes and reveals it. Up to five fit in one row and use the
// one-row text and button; with 7 the grid gets five columns and the two-row versions are shown.
void PopupChestClaimBehaviour::HandleBlastAnimatonFinished() {
    constexpr int MostColumns = 5;
    int count = _reward.RewardItemCount();
    bool isOneRow = count <= MostColumns;
    _gridLayout->Columns = std::min(count, MostColumns);
    // Fewer than three prizes get wider padding: one gives 16 + 70 * 2 = 156, two give 86, three
    // or more give 16. The max keeps larger counts from making it negative.
    float room = 16 + 70 * static_cast<float>(std::max(3 - count, 0));  // for the button below
    _gridLayout->Padding.x = _gridLayout->Padding.z = room;
    TrySetActive(_prizes, true);
    TrySetActive(_prizeTextOneRow, isOneRow);
    TrySetActive(_prizeTextTwoRow, !isOneRow);
    TrySetSceneObjectActive(_claimButtonOneRow, isOneRow);
    TrySetSceneObjectActive(_claimButtonTwoRow, !isOneRow);
    LetTilesCome();
}

// One shortly after the other.
void PopupChestClaimBehaviour::LetTilesCome() const {
    constexpr float SecondsBetween = 0.08f;
    // Grows by one step for each tile, so the tiles start at 0.08, 0.16, 0.24 seconds and so on.
    float wait = 0;
    for (const Ref<ChestPrizeBehaviour>& tile : _prizes->GetAllInChildren<ChestPrizeBehaviour>()) {
        Ref<Animator> animator = tile->Get<Animator>();
        animator->SetEnabled(false);
        // Scale zero hides the tile while it waits; its animator is off meanwhile and is switched
        // on when its turn comes.
        tile->Object().SetLocalScale(vec3(0));
        Sequence(tile->Object())
            .Wait(wait += SecondsBetween)
            .Call([animator] {
                // The reference is captured by value and checked again, because the tile may have
                // been destroyed during the wait.
                if (animator) animator->SetEnabled(true);
            })
            .Start();
    }
}

// --- Claiming ---

void PopupChestClaimBehaviour::OnClaimClick() {
    RewardChestManager& chests = RewardChestManager::Instance();
    // Takes the type and leaves None behind, so a second click, or one on the other button, claims
    // nothing.
    RewardChestType type = std::exchange(_rewardChestType, RewardChestType::None);
    if (type == RewardChestType::None) return;
    chests.ClaimReward(type);
    // Moves the reward into a local, so that the banners and the report below don't depend on the
    // popup's fields once the screen is closed.
    RewardChestRecord claimed = std::exchange(_reward, {});
    // The old value is kept for ShowWhereItGoes, while the flag is already cleared before the
    // screen closes and the callback runs.
    bool isAfterRace = std::exchange(RaceState::PostGameChestClaimable, false);
    UIManager::ToggleScreen(GameScreenType::PopupChestClaim, false);
    ShowWhereItGoes(claimed, isAfterRace);
    TelemetryManager::Event("chest_claimed", {{"type", type == RewardChestType::Star ? "Star" : "Level"},
                                              {"tier", ToText(chests.GetChestTypeTier(type))},
                                              {"coins", ToText(claimed.CoinReward)}});
    // Comes last, so whatever the callback starts finds the claim completed and the flag reset.
    chests.InvokeCallback();
}

// After a race the next chest, or the next level, comes at once: no banner may stand before it.
void PopupChestClaimBehaviour::ShowWhereItGoes(const RewardChestRecord& chest, bool isAfterRace) const {
    using Kind = UIAnimationType;
    // Parts of all types and bikes are summed into one prize: counts of 2 and 3 become a single
    // entry of 5.
    int parts = 0;
    for (const auto& part : chest.PartReward)
        if (RewardChestRecord::IsPart(part)) parts += part[2];
    std::vector<Prize> prizes{{Kind::Coins, chest.CoinReward},
                              {Kind::Shield, chest.ShieldReward},
                              {Kind::Nitro, chest.NitroReward},
                              {Kind::Revive, chest.ReviveReward},
                              {Kind::Parts, parts}};
    // Removes empty kinds and, after a race, everything but coins. A chest of 500 coins and 2
    // nitro shows both normally, but only the coins after a race.
    std::erase_if(prizes, [&](const Prize& prize) {
        return prize.Amount == 0 || (isAfterRace && prize.Kind != Kind::Coins);
    });
    Prizes::Show(vec2(Object().Position()), std::move(prizes));
}
