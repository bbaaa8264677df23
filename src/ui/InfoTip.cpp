/*
 * Opens and closes a tip by scaling its object between 0 and 1. The derived classes tie their
 * buttons to PressedInfo, which turns the tip's state round and, on opening, starts a routine that
 * closes it later. The state changes as soon as the scaling starts, not when it ends.
 */
#include "ui/InfoTip.h"

#include "data/LevelData.h"
#include "data/PlayerState.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Fields.h"

template struct Registered<PreGameInfoBehaviour>;
template struct Registered<RestartInfoBehaviour>;

void InfoTip::Describe(Fields& fields) {
    fields("_info", _info);
    fields("_secondsUntilClose", _secondsUntilClose);
}

void InfoTip::OnEnable() {
    _closed = true;
    Tween::StopAll(*_info);
    _info->SetLocalScale(vec3(0));
    _info->SetActive(true);
}

void InfoTip::ScaleTo(float scale) {
    // Starts from the present scale, so that a press halfway turns the tip round without a jump.
    Tween::Run(*_info, "tip",
               {.From = vec4(_info->LocalScale().x),
                .To = vec4(scale),
                .Seconds = 0.2f,
                .OnStep = [info = _info](vec4 value) { info->SetLocalScale(vec3(value.x)); }});
}

void InfoTip::PressedInfo() {
    // A routine left from an earlier opening would close the reopened tip too soon.
    StopRoutines();
    ScaleTo(_closed ? 1 : 0);
    _closed = !_closed;
    if (!_closed) StartRoutine(CloseAfterTime());
}

Routine InfoTip::CloseAfterTime() {
    // The 0.2 is the time that ScaleTo takes, so the wait counts from when the tip is fully open.
    co_await RealSeconds(0.2 + _secondsUntilClose);
    ScaleTo(0);
    _closed = true;
}

void PreGameInfoBehaviour::Describe(Fields& fields) {
    InfoTip::Describe(fields);
    fields("_button", _button);
    fields("_infoButton", _infoButton);
}

void PreGameInfoBehaviour::OnCreate() {
    for (const Ref<UIButtonSimpleDelegate>& button : {_button, _infoButton})
        if (button) button->buttonDelegate = Action<>(this, &PreGameInfoBehaviour::PressedInfo);
}

void RestartInfoBehaviour::Describe(Fields& fields) {
    InfoTip::Describe(fields);
    fields("_button", _button);
}

void RestartInfoBehaviour::OnCreate() {
    if (_button) _button->Clicked.Add(Action<>(this, &RestartInfoBehaviour::PressedInfo));
}

void RestartInfoBehaviour::OnEnable() {
    // Must come first: PressedInfo opens the tip only if it counts as closed.
    InfoTip::OnEnable();
    constexpr int TimesShown = 2, RacesBefore = 3;
    if (PlayerState::RestartTipSeen >= TimesShown) return;
    const LevelData& levels = LevelLineupManager::data();
    std::shared_ptr<LevelRecord> tenth = levels.GetLevelFromButtonID("10");
    bool isTooEarly =
        levels.IsSelectedMultiplayer() ? PlayerState::MPRaceCount < RacesBefore : !tenth || tenth->IsLocked();
    if (isTooEarly) return;
    PressedInfo();
    ++PlayerState::RestartTipSeen;
}
