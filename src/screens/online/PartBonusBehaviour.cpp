/*
 * Runs the bonus panel where wins in a row earn a bike part. The wins, the parts received, the
 * chosen part and the end of the period live in the multiplayer manager, so they outlast the
 * panel. SetUp draws this state and, after a win, starts the bar one step back; OnFrame then fills
 * that step and calls SetUp again to show the final state. A full bar opens the claim panel, and
 * claiming gives the part, clears the wins and picks the next part.
 */
#include "screens/online/PartBonusBehaviour.h"

#include <algorithm>

#include "analytics/TAManager.h"
#include "core/ServerTime.h"
#include "core/TelemetryManager.h"
#include "core/Utils.h"
#include "core/extensions/DateTimeExtensions.h"
#include "data/BikePartData.h"
#include "data/GameSettings.h"
#include "data/Localization.h"
#include "data/RaceState.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "online/RequestError.h"
#include "rewards/DailyMissionData.h"
#include "rewards/Prizes.h"
#include "ui/AlertManager.h"

using Online = MultiplayerManager;

template struct Registered<PartBonusBehaviour>;
static const Color White{1, 1, 1, 1}, Green{0.56f, 0.93f, 0.56f, 1};

void PartBonusBehaviour::Describe(Fields& fields) {
    fields("_background", _background);
    fields("_animator", _animator);
    fields("_winCount", _winCount);
    fields("_infoText", _infoText);
    fields("_progressFill", _progressFill);
    fields("_progressFillMask", _progressFillMask);
    fields("_partButton", _partButton);
    fields("_claimButton", _claimButton);
    fields("_claimPanel", _claimPanel);
    fields("_winSparkle", _winSparkle);
    fields("_claimBackground", _claimBackground);
    fields("_icon", _icon);
    fields("_rewardPartText", _rewardPartText);
    fields("_rewardBikeText", _rewardBikeText);
    fields("_hightLight", _hightLight);
    fields("_pos_0", _pos_0);
    fields("_pos_1", _pos_1);
    fields("_pos_2", _pos_2);
    fields("_pos_3", _pos_3);
    fields("_pos_4", _pos_4);
}

void PartBonusBehaviour::OnCreate() {
    _partButton->Clicked.Add(Action<>(this, &PartBonusBehaviour::IconPressed));
    _claimButton->Clicked.Add(Action<>(this, &PartBonusBehaviour::ClaimPressed));
}

// --- The period ---

bool PartBonusBehaviour::HasPartLeft() { return Online::UpgradePartsRecieved < _maxPart; }

void PartBonusBehaviour::SetRandomPart() {
    Online::UpgradePartBonus = GameSettings::Instance().BikePartRandomizer.GetRandomBikePart(false, true);
}

void PartBonusBehaviour::ValidatePartBonus(bool resetUi) {
    constexpr double hours = 6, daysOfTheFirst = 2;
    DateTime now = ServerTime::Now(), &end = Online::UpgradePartsValidUntil;
    // A period lasts six hours, so an end more than two days off can't be right. If it began with
    // the clock three days ahead, it ends in three days and six hours, and is begun anew at once.
    if (now > end || end > now + TimeSpan::Days(daysOfTheFirst)) {  // or the clock was ahead when it began
        end = now + TimeSpan::Hours(hours);
        Online::UpgradePartsRecieved = 0;
        Online::ResetWinInARow();
        SetRandomPart();
        // Drawn last, from the values just reset. The result screen passes false, because it calls
        // SetUp itself with the outcome.
        if (resetUi) SetUp(OnlyRedraw);
    } else if (!Online::UpgradePartBonus) {
        // The period still runs, but no part has been chosen for it yet.
        SetRandomPart();
    }
}

// --- The panel ---

vec3 PartBonusBehaviour::PlaceOf(int wins) const {
    const Ref<SceneObject> places[] = {_pos_0, _pos_1, _pos_2, _pos_3, _pos_4};
    // Clamped to 0 to 4, the five places there are, so no count of wins can reach past the array.
    return places[std::clamp(wins, 0, WinsForPart)]->Position();
}

void PartBonusBehaviour::GetCurrentHightlightPos(int wins) {
    // Counts outside the bar leave the highlight where it is.
    if (wins >= 0 && wins <= WinsForPart) _hightLight->SetPosition(PlaceOf(wins));
}

void PartBonusBehaviour::ShowProgress(float fill) {
    _progressFill->FillAmount = _progressFillMask->FillAmount = std::clamp(fill, 0.0f, 1.0f);
}

void PartBonusBehaviour::ShowTimeLeft() {
    using namespace qvt::core::extensions::DateTimeExtensions;
    // Held at zero, as the period may run out before the check at the end of OnFrame renews it.
    TimeSpan left = ZeroOrMore(Online::UpgradePartsValidUntil - ServerTime::Now());
    _infoText->SetText(Fill(Translated("PartBonusAllReceived"), {ToShortTimeString(left)}));
}

void PartBonusBehaviour::SetUp(int outcome) {
    Utils::Active(_claimPanel, false);
    _wins = Online::NumWinsInARow();
    // True only for a fresh win that moves the bar: one to four wins in a row, with a part still
    // to be had.
    _matchWon = outcome == 1 && _wins >= 1 && _wins <= WinsForPart && HasPartLeft();
    if (_matchWon) {  // the bar begins one step back, and fills
        // After the third win the bar starts at 2 of 4, or 0.5, and runs to 0.75. After the fourth
        // it starts at 3, so the part doesn't count as earned until the bar is full.
        --_wins;
        Utils::Active(_winSparkle, false);
    }
    _winCount->SetText(ToText(std::clamp(_wins, 0, WinsForPart)) + "/4");
    ShowProgress(static_cast<float>(_wins) / WinsForPart);
    GetCurrentHightlightPos(std::min(_wins, WinsForPart));
    Utils::Active(_hightLight, true);
    // Lets OnFrame renew the countdown in each frame.
    _showTimeRemaining = !HasPartLeft();
    _fillTime = 0;

    bool isEarned = HasPartLeft() && _wins >= WinsForPart;
    _background->Tint = isEarned ? Green : White;
    _animator->SetTrigger(isEarned ? "Play" : "Default");
    if (isEarned) {
        _infoText->SetText(Translated("WinRacesAndUnlockPartsCongrats"));
        // Opens the claim panel unasked, under the same conditions as a press on the icon.
        IconPressed();
        DailyMissionData::Instance().AddMissionProgress(DailyMissionType::Get_2_MultiReward);
    } else if (HasPartLeft()) {
        _infoText->SetText(Translated("WinRacesAndUnlockParts"));
    } else {
        ShowTimeLeft();
        ShowProgress(0);
        GetCurrentHightlightPos(0);
        Utils::Active(_hightLight, false);
        _winCount->SetText("");
        // With no part left, wins don't pile up for the next period.
        Online::ResetWinInARow();
    }
}

void PartBonusBehaviour::OnFrame() {
    // One step takes 0.8 seconds, as 1 / 1.25 = 0.8.
    constexpr float stepsPerSecond = 1.25f;
    if (_showTimeRemaining) ShowTimeLeft();
    if (_matchWon) {
        _fillTime += Time::Delta * stepsPerSecond;
        float step = std::min(_fillTime, 1.0f);
        ShowProgress((static_cast<float>(_wins) + step) / WinsForPart);
        // While the bar fills, _wins is at most 3, so the next place exists.
        _hightLight->SetPosition(glm::mix(PlaceOf(_wins), PlaceOf(_wins + 1), step));
        if (_fillTime > 1) {
            Utils::Active(_winSparkle, true);
            // OnlyRedraw isn't 1, so _matchWon becomes false and the filling doesn't start over.
            // The wins are read afresh and now include the last one.
            SetUp(OnlyRedraw);
        }
    } else {
        GetCurrentHightlightPos(_wins);  // the bar may have become longer
    }
    // Checked in each frame, so a period that ends while the panel is open is renewed and redrawn.
    ValidatePartBonus(true);
}

// --- The part ---

void PartBonusBehaviour::IconPressed() {
    // The refusals go from the general to the particular: no part left in this period, then too
    // few wins, each with its own message.
    if (RaceState::LockButtons) return;
    if (!HasPartLeft()) return RequestError::Show(Translated("UI:MultiplayerGetRewardTomorrow"));
    if (Online::NumWinsInARow() < WinsForPart)
        return AlertManager::Instance().Call(Translated("UI:MultiplayerGetRewardLater"), AlertType::Error);
    if (!Online::UpgradePartBonus) return;
    const BikePart& part = Online::UpgradePartBonus->Part;
    _icon->Sprite = BikePartManager::data().GetPartSprite(static_cast<int>(part.UpgradeType));
    _rewardPartText->SetText(Translated(std::string(Utils::GetEnumElementName(part.UpgradeType))));
    _rewardBikeText->SetText(BikePartData::GetPartBikeDisplayName(part.BikeId));
    _claimBackground->Tint = part.PartColor;
    Utils::Active(_claimPanel, true);
}

void PartBonusBehaviour::ClaimPressed() {
    // Checked again at the press, since the claim itself changes these values: a second press
    // finds no wins left and gives nothing.
    bool isEarned = HasPartLeft() && Online::NumWinsInARow() >= WinsForPart;
    if (RaceState::LockButtons || !isEarned || !Online::UpgradePartBonus) return;
    // A copy, because SetRandomPart below replaces the bonus it is read from.
    const BikePart part = Online::UpgradePartBonus->Part;
    int type = static_cast<int>(part.UpgradeType);
    TAManager::Instance().ItemEvents.SetItemEarnSource(TAItemEvents::Multiplayer);
    Prizes::GivePart(type, part.BikeId, 1, TAItemEvents::Multiplayer);
    TelemetryManager::EventPartFromMp(type, part.BikeId);
    SetRandomPart();
    Online::ResetWinInARow();
    ++Online::UpgradePartsRecieved;
    // Comes after the wins are cleared and the part is counted: after the second part it shows the
    // time left instead of an empty bar.
    SetUp(OnlyRedraw);
}
