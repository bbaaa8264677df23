#pragma once

#include "engine/ui/Button.h"

class BikePartRecord;

// The buttons of a claim panel: a video for more, and a few seconds later the way to do without.
class ClaimPanelButtonContainerBehaviour : public Component {
public:
    void SetActivation(bool withAd);
    void SetClaim(bool isShow);  // with the panel of the ranked chests
    void SetActivate(bool isShow);

    void Describe(Fields& fields) override;

private:
    Routine ShowOneByOne();

    Ref<SceneObject> _ad;
    Ref<SceneObject> _claim;
    Ref<SceneObject> _rewardPanel;  // of the ranked chests
    RoutineHandle _sequence;
};

// Shows one reward, which the player then collects: a plain one, a part of a bike, or a chest of parts.
class RewardPanel : public Component {
public:
    void OnPartChestClicked();

    void Describe(Fields& fields) override;
    void OnEnable() override;

protected:
    virtual void SetView() = 0;
    virtual void PressedCollect() = 0;

    void ShowPlain(int amount);
    bool ShowPicture(std::size_t index) const;  // false if there are no pictures
    void ShowPart(const BikePartRecord* part, int count) const;
    void ShowPartChest(int count) const;
    void ShowNothing() const;
    void ReportCollect() const;
    void FlyCoins() const;
    bool HasPictures() const { return _rewardImage && !_possibleRewards.empty(); }

    Ref<Label> _coinPanelText;
    Ref<Button> _claimButton;
    Ref<SceneObject> _regularGlow;
    Ref<SceneObject> _premiumGlow;
    Ref<Image> _rewardImage;
    std::vector<Ref<Sprite>> _possibleRewards;
    Ref<SceneObject> _awardObject;  // coins fly from there
    Ref<Image> _background;
    Ref<Image> _icon;
    Ref<Label> _partType;
    Ref<Label> _partBike;
    Ref<Label> _partAmount;
    Ref<ClaimPanelButtonContainerBehaviour> _buttonContainer;
    Ref<SceneObject> _partChest;
    Ref<Label> _partChestText;
    Ref<Button> _partChestButton;

private:
    void ShowKind(bool isPlain, bool isPart, bool isChest) const;
};

// What the prize wheel has given. A video doubles it.
class ClaimPanelBehaviour : public RewardPanel {
public:
    void PressedWatchAd();

    void Describe(Fields& fields) override;
    void OnEnable() override;

protected:
    void SetView() override;
    void PressedCollect() override;

private:
    void OnVideoDone(bool isEarned);

    Ref<Button> _watchAd;
};

// What a ranked chest has given. The chest's own screen grants it.
class RewardCliamBehaviour : public RewardPanel {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

protected:
    void SetView() override;
    void PressedCollect() override;

private:
    Ref<SceneObject> Platinum;  // for a chest with several rewards
};
