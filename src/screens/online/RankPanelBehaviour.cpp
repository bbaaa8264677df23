/*
 * Shows a rank as text and lets it run to rankTo within a second. InitData sets both numbers
 * alike, so nothing runs; OnFrame starts a tween as soon as they differ.
 */
#include "screens/online/RankPanelBehaviour.h"

#include "core/StartupState.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"

template struct Registered<RankPanelBehaviour>;

void RankPanelBehaviour::OnCreate() { text = Object().Find("Text")->Get<Label>(); }

void RankPanelBehaviour::OnEnable() {
    if (rank == -1 && StartupState::Initialized) UpdateRating(rank);
}

void RankPanelBehaviour::InitData(int value) {
    rank = rankTo = value;
    SetRank(value);
}

void RankPanelBehaviour::SetRank(int rank) const { text->SetText(ToText(rank)); }

void RankPanelBehaviour::TweenOnUpdateCallBack(int newValue) {
    rank = newValue;
    SetRank(newValue);
}

void RankPanelBehaviour::OnFrame() {
    // One tween at a time: rank changes with every step and would otherwise start another each
    // frame.
    if (rank == rankTo || tweening) return;
    tweening = true;
    Tween::Run(Object(), "rank",
               {.From = vec4(static_cast<float>(rank)),
                .To = vec4(static_cast<float>(rankTo)),
                .Seconds = 1,
                .Ease = Ease::QuadOut,
                .IsUnscaled = true,
                .OnStep = [this](vec4 value) { TweenOnUpdateCallBack(static_cast<int>(value.x)); },
                .OnEnd = [this] { TweenOnCompleteCallBack(); }});
}
