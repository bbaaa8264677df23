/*
 * Asks at every update whether the extra ad can be had, and disables the button when it can't.
 */
#include "rewards/AdExtraRewardWindow.h"

#include "engine/scene/Fields.h"
#include "rewards/AdService.h"

template struct Registered<AdExtraRewardWindow>;

void AdExtraRewardWindow::Describe(Fields& fields) { fields("_adButton", _adButton); }

void AdExtraRewardController::OnUpdate() {
    _state.ButtonData.Disabled = !AdService::Instance().IsExtraRewardAdAvailable();
    Window->SetState(_state);
}
