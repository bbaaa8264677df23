/*
 * Shows the reward on a button and starts the video when it is pressed. The press hides the button
 * at once, without waiting for the video.
 */
#include "rewards/RewardedVideoBehaviour.h"

#include "ads/SDKManager.h"
#include "core/StartupState.h"
#include "engine/base/Text.h"

template struct Registered<RewardedVideoBehaviour>;

void RewardedVideoBehaviour::OnCreate() {
    image = Get<Image>();
    button = Get<Button>();
    button->Clicked.Add(Action<>(this, &RewardedVideoBehaviour::OnClick));
    justAContainer = Object().Find("JustAContainer");
    justAContainer->Find("Text")->Get<Label>()->SetText(ToText(Reward));
}

void RewardedVideoBehaviour::OnEnable() { SetVisible(StartupState::Initialized); }

void RewardedVideoBehaviour::OnClick() {
    SDKManager::Instance().ShowRewardedVideoAd(RewardAdSource::LevelResultDoubleCoins, Reward, {});
    SetVisible(false);
}

// Switches off the parts but leaves the object itself active, so the button returns when OnEnable
// runs again.
void RewardedVideoBehaviour::SetVisible(bool isVisible) {
    visible = isVisible;
    image->SetEnabled(isVisible);
    button->SetEnabled(isVisible);
    justAContainer->SetActive(isVisible);
}
