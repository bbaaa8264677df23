/*
 * Opens the list of achievements at a given row and plays the effect of a claimed booster. The
 * controller signs up for claims when its window is bound. On opening it empties the achievement
 * news, then hands the first row and the count to the window, which refills its list.
 */
#include "screens/AchievementsTabBehaviour.h"

#include "core/StartupState.h"
#include "data/AchievementData.h"
#include "engine/scene/Fields.h"
#include "ui/AudioController.h"
#include "ui/NewsListManager.h"
#include "ui/UIAnimationView.h"

template struct Registered<AchievementsTabBehaviour>;

void AchievementsTabBehaviour::Describe(Fields& fields) {
    fields("loopVerticalScrollRect", loopVerticalScrollRect);
}

AchievementsTabBehaviour::NewController AchievementsTabBehaviour::MakeController() const {
    return std::make_unique<AchievementsTabController>();
}

void AchievementsTabBehaviour::SetState(const AchievementsTabData& state) {
    loopVerticalScrollRect->RefillCellsWithStartIndexAndItemCount(state.OpenAt, state.Count);
}

// --- What it shows ---

void AchievementsTabController::OnWindowBound() {
    AchievementData::Instance().AchievementClaimed = {this, &AchievementsTabController::PlayAnimation};
}

void AchievementsTabController::OnOpen() {
    // Before startup is done, the news stays as it is and the list isn't filled.
    if (!StartupState::Initialized) return;
    NewsListManager::EmptyCategory(NewsListItemType::achievement);
    Window->SetState({AchievementService::GetOpenAt(), AchievementData::Instance().AchievementCount()});
}

void AchievementsTabController::PlayAnimation(int boosterIndex, int amount) {
    AudioController::PlaySound("BoosterClaim", 0);
    // The sound plays for any claim, the animation only for a positive amount. The index is cast
    // as it is, so booster numbers have to agree with the values of UIAnimationType.
    if (amount > 0) UIAnimationCallback::OnAnimation({}, static_cast<UIAnimationType>(boosterIndex), amount);
}
