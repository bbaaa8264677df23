/*
 * Declares the popup for claiming a chest and the two components it drives. The popup creates a
 * tile for each prize and fills it through one of the SetData overloads, and it uses the chest
 * announcement only after a race. It also holds the state of a single opening: the type, the
 * reward, the pending timer and the guards against doing a step twice.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "rewards/RewardChestManager.h"

// Forward declarations are enough here, as both types are named only inside Ref and shared_ptr.
class AnimatorEventHandler;
class BikePartRecord;

// A prize in a popup: a picture and an amount, or a part.
class ChestPrizeBehaviour : public Component {
public:
    void SetData(Ref<Sprite> reward, const std::string& text);
    // The record supplies only the background's colour and may be null.
    void SetData(Ref<Sprite> reward, const std::string& type, const std::string& bike,
                 const std::string& amount, const std::shared_ptr<BikePartRecord>& record);
    void Describe(Fields& fields) override;

private:
    void ShowPart(bool isPart) const;

    Ref<Image> _rewardImage;
    Ref<Label> _amountText;
    Ref<Image> _rewardIcon;
    Ref<Image> _rewardBackground;
    Ref<Label> _partType;
    Ref<Label> _partBike;
    Ref<Label> _partAmount;
};

// After a race, tells which chest was reached.
class RewardUnlockedChestBehaviour : public Component {
public:
    void SetUp(RewardChestType type);
    void Describe(Fields& fields) override;

private:
    Ref<Label> _chestType;
    Ref<Image> _chestImage;
    std::vector<Ref<Sprite>> _chestSprites;  // for stars, for levels
    Ref<Animator> _animator;
};

// Opens a chest, shows what is in it and gives it to the player.
class PopupChestClaimBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Delay(TimeSpan span, Action<> action);
    void CancelCallback() { _delay.Stop(); }
    void MakeTiles();
    // The tile hangs under the prize container and is destroyed by the next MakeTiles, so don't
    // keep the reference.
    ChestPrizeBehaviour& MakeTile() const;
    void MakePartTile(const std::vector<int>& part) const;

    void HandleBoomButtonClicked();
    void HandleTimerCompleted() { BlastChestOpen(); }
    void BlastChestOpen();
    void HandleBlastAnimatonFinished();
    void LetTilesCome() const;
    void OnClaimClick();
    void ShowWhereItGoes(const RewardChestRecord& chest, bool isAfterRace) const;

    Ref<Button> _claimButtonOneRow;
    Ref<Button> _claimButtonTwoRow;
    Ref<SceneObject> _prizeTextOneRow;
    Ref<SceneObject> _prizeTextTwoRow;
    Ref<GridGroup> _gridLayout;
    Ref<Button> _blastButton;
    Ref<Animator> _claimAnimator;
    Ref<Animator> _chestAnimator;
    Ref<AnimatorEventHandler> _animatorEventHandler;
    Ref<SceneObject> _prizes;
    Ref<SceneObject> _claimButtonTransform;
    Ref<SceneObject> _prizesTextTransform;
    // Must reach as far as the highest value among coins, shield, nitro and revive, since the
    // lookup throws beyond the end.
    std::vector<Ref<Sprite>> _prizeImages;  // by `RewardType`
    Ref<Image> _safe;
    std::vector<Ref<Sprite>> _safeImages;  // for stars, for levels
    Ref<RewardUnlockedChestBehaviour> _unlockedChest;

    RoutineHandle _delay;
    // None means there is nothing to claim; the first claim click sets it back to that.
    RewardChestType _rewardChestType = RewardChestType::None;
    // A copy taken when the popup is enabled and emptied by the claim.
    RewardChestRecord _reward;
    float _boomTime = 6;  // then it opens by itself
    bool _rewardSoundPlayed = false;
    // True from the burst until the popup is enabled again.
    bool _isOpen = false;
};
