/*
 * Draws the star and level chests as buttons with a progress text, a fill and an animation, and
 * fills the bubble that explains a chest. Nothing about progress is stored here: each drawing asks
 * RewardChestManager anew for the chest type of the button. A redraw comes when the button is
 * enabled or when the manager reports a change. A press goes one of two ways, to the claim popup
 * if the chest can be claimed, else to the bubble.
 */
#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "rewards/RewardChestManager.h"
#include "ui/InfoTip.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

// The bubble that tells what a chest holds, and what it takes to open it.
class ChestInfoBehaviour : public Component {
public:
    // In the next frame.
    void SetData() {
        // The call runs later, when the bubble may be gone, so it holds a Ref and tests it before
        // use.
        Ref<ChestInfoBehaviour> self = this;
        StartupState::MB->MoveToMainThread([self] {
            if (self) self->Show();
        });
    }
    void Describe(Fields& fields) override {
        fields("_type", _type);
        fields("_description", _description);
        fields("_coinText", _coinText);
        fields("_boosterText", _boosterText);
        fields("_partsText", _partsText);
    }

private:
    void Show() const {
        RewardChestRecord chest = RewardChestManager::Instance().GetRewardData(_type);
        if (_type == RewardChestType::Star)
            TrySetText(_description, "<size=16>" + Fill(Translated("StartsChestDesc"),
                                                        {ToText(chest.Requirement),
                                                         "<size=28><sprite name=\"STAR\"><size=16>"}));
        if (_type == RewardChestType::Level)
            TrySetText(_description, Fill(Translated("LevelsChestDesc"), {ToText(chest.Requirement)}));
        TrySetText(_coinText,
                   NumberExtensions::PrettyString(chest.CoinReward) + " <size=140%><sprite name=\"COIN\">");
        TrySetText(_boosterText, Fill(Translated("Boosters"), {ToText(chest.BoosterCount()) + " x"}));
        TrySetText(_partsText, Fill(Translated("PartsCount"), {ToText(chest.PartCount())}));
        // A line whose amount is 0 is hidden instead of showing a zero. Shields, nitros and
        // revives share one line: 1, 2 and 0 of them read as 3.
        TrySetSceneObjectActive(_coinText, chest.CoinReward != 0);
        TrySetSceneObjectActive(_boosterText, chest.BoosterCount() != 0);
        TrySetSceneObjectActive(_partsText, chest.PartCount() != 0);
    }

    RewardChestType _type = RewardChestType::Star;
    Ref<Label> _description;
    Ref<Label> _coinText;
    Ref<Label> _boosterText;
    Ref<Label> _partsText;
};

// A chest on the home screen: how far it is, and its popup once it can be opened.
class RewardChestButtonBehaviour : public InfoTip, public IRewardChestCallback {
public:
    void Describe(Fields& fields) override {
        InfoTip::Describe(fields);
        fields("_type", _type);
        fields("_amountText", _amountText);
        fields("_inProgress", _inProgress);
        fields("_done", _done);
        fields("_animator", _animator);
        fields("_button", _button);
        fields("_infoButton", _infoButton);
        fields("_fillImage", _fillImage);
    }
    // It listens while it is hidden, too: after a reset there are chests again.
    void OnCreate() override {
        // Both buttons lead to the same handler, and either may be left out of the template.
        for (const Ref<Button>& button : {_button, _infoButton})
            if (button) button->Clicked.Add(Action<>(this, &RewardChestButtonBehaviour::Pressed));
        RewardChestManager::Instance().AddListener(this);
    }
    void OnDestroy() override { RewardChestManager::Instance().RemoveListener(this); }
    void OnEnable() override {
        InfoTip::OnEnable();
        // The manager tells its listeners only of claims. Stars or levels won in the meantime are
        // picked up here.
        ChestChanged();
    }
    void ChestChanged() override {
        if (Check()) Draw();
    }

private:
    // Hides the whole button once the last chest of its type is claimed. The answer also keeps
    // Draw from running then, when there is no record left to draw.
    bool Check() {
        bool hasMore = RewardChestManager::Instance().HasMore(_type);
        TrySetActive(Object(), hasMore);
        return hasMore;
    }
    void Draw() {
        const RewardChestManager& chests = RewardChestManager::Instance();
        TrySetText(_amountText, GetAmountText());
        if (_fillImage) _fillImage->FillAmount = chests.FillAmount(_type);
        bool can = CanCollect();
        // Pressed switches the animator off, so it has to be on again before it is given new
        // values.
        _animator->SetEnabled(true);
        _animator->SetBool("CanCollect", can);
        _animator->SetTrigger("Animate");
        TrySetActive(_inProgress, !can);
        TrySetActive(_done, can);
    }
    std::string GetAmountText() const {
        const RewardChestManager& chests = RewardChestManager::Instance();
        std::string progress =
            ToText(chests.CurrentAmount(_type)) + "/" + ToText(chests.RequiredAmount(_type));
        // With 12 of 20 this is "12/20" for stars, and the same behind the translated word for a
        // level chest.
        return _type == RewardChestType::Level ? Translated("UI:Level") + " " + progress : progress;
    }
    bool CanCollect() const { return RewardChestManager::Instance().CanClaim(_type); }

    // Asks the manager again at the moment of the press instead of relying on what was last drawn.
    void Pressed() {
        if (!CanCollect()) {
            CloseOtherTips();
            // The text is set a frame later, so the bubble is toggled first and filled after that.
            GetInChildren<ChestInfoBehaviour>()->SetData();
            return PressedInfo();
        }
        // The manager carries the chosen type over to the popup, so it is set before the screen
        // opens.
        RewardChestManager::Instance().SetClaimPanel(_type);
        UIManager::ToggleScreen(GameScreenType::PopupChestClaim, true);
        // Stays off until the next Draw, which a claim brings about through ChestChanged.
        _animator->SetEnabled(false);
    }
    // They lie at the same place.
    void CloseOtherTips() {
        // PressedInfo toggles a tip, so only those that are open get the call; a closed one would
        // open instead. This button is left out because Pressed toggles it itself.
        for (const auto& chest : Object().Parent()->GetAllInChildren<RewardChestButtonBehaviour>())
            if (chest.Get() != this && chest->IsOpen()) chest->PressedInfo();
    }

    RewardChestType _type = RewardChestType::Star;
    Ref<Label> _amountText;
    Ref<SceneObject> _inProgress;
    Ref<SceneObject> _done;
    Ref<Animator> _animator;
    Ref<Button> _button;
    Ref<Button> _infoButton;
    Ref<Image> _fillImage;
};

template struct Registered<ChestInfoBehaviour>;
template struct Registered<RewardChestButtonBehaviour>;
