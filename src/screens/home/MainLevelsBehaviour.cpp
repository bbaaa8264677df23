/*
 * Runs the home screen from its opening to the moment when it can be touched. Init starts the
 * splash animation with the touch blocker on and the listed objects hidden. When the animation
 * finishes, OnAnimationDone brings in the main animator, queues the waiting popups and shows the
 * objects. If popups wait, the blocker stays on until OnArrived, which lifts it and shows the
 * first of them. UpdateViews derives all of this from the data it gets and from _popupsWait.
 */
#include "screens/home/MainLevelsBehaviour.h"

#include "core/ServerTime.h"
#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/PlayerState.h"
#include "engine/render/Display.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"
#include "rewards/DailyCheckInManager.h"
#include "rewards/RollOverDay.h"
#include "rewards/SubscriptionService.h"
#include "rewards/gifts/ClaimGiftPanelBehaviour.h"
#include "screens/home/PromoScheduler.h"
#include "ui/BackKey.h"
#include "ui/PopupManager.h"
#include "ui/TutorialService.h"
#include "ui/UIManager.h"
#include "ui/animations/SplashAnimation.h"

using EngineUiExtensions::TrySetActive;

template struct Registered<MainLevelsBehaviour>;

void MainLevelsBehaviour::Describe(Fields& fields) {
    fields("_animator", _animator);
    fields("SplashAnimation", SplashAnimation);
    fields("_touchBlocker", _touchBlocker);
    fields("_objectsToHide", _objectsToHide);
    fields("_objectsToHideRequirement", _objectsToHideRequirement);
    fields("_freeCoins", _freeCoins);
    fields.Operation("Click", this, &MainLevelsBehaviour::Click);
    fields.Operation("OnArrived", this, &MainLevelsBehaviour::OnArrived);
}

void MainLevelsBehaviour::OnCreate() { Init(); }

void MainLevelsBehaviour::Init() {
    // The flag is set in the same step as it is tested, so OnCreate, OnEnable and Reinit can all
    // call this and the opening still starts only once.
    if (std::exchange(_initialized, true)) return;
    Default = this;
    PromoScheduler::Instance().CheckToShowPromos();
    // Both animators on, the main one set to show, and the short splash. UpdateViews therefore
    // treats the screen as still opening.
    SetData({true, true, true, Data::ShortAnimation});
}

void MainLevelsBehaviour::Reinit() {
    Init();
    // Empty data have SplashAnimatorEnabled false, which means that the opening is over: the
    // hidden objects come back.
    UpdateViews({});
}

void MainLevelsBehaviour::OnEnable() {
    TutorialService::Start();
    if (SplashAnimation)
        SplashAnimation->Finished.AddOnce(Action<>(this, &MainLevelsBehaviour::OnAnimationDone));
    if (StartupState::Initialized) Init();
}

void MainLevelsBehaviour::OnDisable() {
    // AddOnce leaves the callback waiting if the screen is closed before the animation ends.
    // Without this it could still run on a hidden screen.
    if (SplashAnimation)
        SplashAnimation->Finished.Remove(Action<>(this, &MainLevelsBehaviour::OnAnimationDone));
    Show(false);
}

// --- Opening ---

void MainLevelsBehaviour::Show(bool show) {
    if (_animator) _animator->SetBool(_animatorTriggerName, show);
}

void MainLevelsBehaviour::SetData(const Data& data) {
    if (_animator) _animator->SetEnabled(data.MainAnimatorEnabled);
    if (SplashAnimation) SplashAnimation->SetAnimation(data.SplashAnimation);
    Show(data.PlayMain);
    if (SplashAnimation) SplashAnimation->SetAnimatorEnabled(data.SplashAnimatorEnabled);
    UpdateViews(data);
}

void MainLevelsBehaviour::UpdateViews(const Data& data) {
    bool isOpening = data.SplashAnimatorEnabled;
    // Two reasons keep the blocker on: the opening itself, and popups that wait for OnArrived.
    TrySetActive(_touchBlocker, isOpening || _popupsWait);
    for (const auto& object : _objectsToHide) TrySetActive(object, !isOpening);
    // These need both: the opening is over and at least one race has been run.
    for (const auto& object : _objectsToHideRequirement)
        TrySetActive(object, !isOpening && PlayerState::RaceCount > 0);
}

void MainLevelsBehaviour::OnAnimationDone() {
    Show(true);
    if (_animator) _animator->Play("Comes");  // it may have run already, behind the title
    // Has to come before UpdateViews, because it may set _popupsWait, and the blocker would
    // otherwise go off too early.
    if (!PlayerState::HasCheckedPopups) CheckForPopups();
    PlayerState::HasCheckedPopups = true;
    UpdateViews({});
    // Whoever comes back from another menu doesn't wait for it again.
    if (SplashAnimation) SplashAnimation->SetAnimation(Data::ToEndAnimation);
}

// --- Popups ---

static void Queue(PopupType type, PopupPriority priority) {
    UIManager::AddPopup(Popup::AtHome(type, priority), false);
}

// What waits for the player when he opens the game. He sees it once home has arrived.
void MainLevelsBehaviour::CheckForPopups() {
    // A new player gets no popups before his first race; _popupsWait stays false, so the blocker
    // goes off with the animation.
    if (PlayerState::RaceCount < 1) return;
    const SubscriptionService& subscription = SubscriptionService::Instance();
    if (subscription.CanReceiveDailyReward() || subscription.CanReceiveWeeklyReward())
        Queue(PopupType::PopupSubscriptionRewards, PopupPriority::IMPORTANT);
    if (DailyCheckInManager::Instance().CanCollectNext())
        Queue(PopupType::PopupDailyCheckIn, PopupPriority::MEDIUM);
    RollOverDay();
    ServerTime::UpdateServerTime();
    // Set even if nothing was queued above. OnArrived has to clear it, or the screen stays
    // blocked.
    _popupsWait = true;
}

void MainLevelsBehaviour::OnArrived() {
    // Only the first arrival after CheckForPopups goes on; later ones find the flag cleared and
    // leave the popups alone.
    if (!std::exchange(_popupsWait, false)) return;
    TrySetActive(_touchBlocker, false);
    UIManager::ShowNextPopup();
}

void MainLevelsBehaviour::ShowClaimPopup(RewardType rewardType, int rewardCount,
                                         std::shared_ptr<GiftBoxUsageRecord> usageRecord,
                                         Action<> onClaimed) {
    // The panel is made at the first claim and kept for later ones. If its template can't be
    // loaded, nothing is shown and the next call tries again.
    if (!_claimPanel) {
        auto panel = Resources::Load<Template>("Prefabs/UI/Levels/ClaimGiftPanel");
        if (!panel) return;
        // Made inactive, so it can be placed before it appears; its Show is called below.
        SceneObject& made = panel->CreateInactive(&Object());
        made.SetLocalScale(vec3(1));
        made.SetLocalPosition(vec3(0));
        _claimPanel = made.Get<ClaimGiftPanelBehaviour>();
    }
    if (_claimPanel) _claimPanel->Show(rewardType, rewardCount, std::move(usageRecord), std::move(onClaimed));
}

// --- Leaving ---

void MainLevelsBehaviour::Click() { UIManager::ToggleScreen(GameScreenType::Achievements); }

void MainLevelsBehaviour::OnFrame() {
    // Checked in each frame, so the object goes away as soon as the coins have been received,
    // without any event.
    TrySetActive(_freeCoins, !PlayerState::FreeCoinsReceived);
    if (BackKey::WasPressedOn(Object())) Display::Minimise();
}
