/*
 * Draws the leagues as rows of a list, with badge, number, cups and a bar for the player's
 * progress. The tab fills the list, the callback turns a row's index into a league, and the slider
 * draws that league. League numbers start at 1, while list and table start at 0. The player's own
 * league and cups come from the multiplayer manager whenever a row is set, so a row doesn't follow
 * later changes by itself.
 */
#include "screens/home/CupLevelList.h"

#include <algorithm>

#include "core/extensions/EngineUiExtensions.h"
#include "data/PlayerState.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/ui/ScrollView.h"
#include "online/MultiplayerManager.h"
#include "ui/UIManager.h"

template struct Registered<LevelInfoTabBehaviour>;
template struct Registered<LevelSliderBehaviour>;
template struct Registered<LevelInfoScrollIndexCallback>;

static int LeagueCount() { return PlayerState::PlayerMultiplayerLevels.Count(); }

static int CupsOf(int level) {
    PlayerMultiplayerLevelRecord record;
    // League 3 is read from entry 2.
    PlayerState::PlayerMultiplayerLevels.TryGetValue(level - 1, record);
    return record.Cups;
}

void LevelInfoTabBehaviour::Describe(Fields& fields) {
    fields("loopVerticalScrollRect", loopVerticalScrollRect);
}

void LevelInfoTabBehaviour::OnEnable() {
    int level = MultiplayerManager::MPLevel;
    // For a player in league 5 the list starts at index 3, which is league 4. In league 1 the
    // index would be -1 and becomes 0.
    loopVerticalScrollRect->RefillCellsWithStartIndexAndItemCount(std::max(level - 2, 0), LeagueCount());
}

void LevelInfoScrollIndexCallback::Describe(Fields& fields) {
    fields("_levelSlide", _levelSlide);
    fields.Operation("ScrollCellIndex", this, &LevelInfoScrollIndexCallback::ScrollCellIndex);
}

void LevelInfoScrollIndexCallback::ScrollCellIndex(int idx) {
    Object().SetName("LevelInfo_" + ToText(idx + 1));
    // The slider has to sit on the same object as this callback, and it replaces what the template
    // set.
    _levelSlide = Get<LevelSliderBehaviour>();
    _levelSlide->ChangeState(idx + 1);
}

// --- A row ---

void LevelSliderBehaviour::Describe(Fields& fields) { fields("highlightImage", highlightImage); }

void LevelSliderBehaviour::OnCreate() {
    // These parts are found by their paths, so renaming them in the template breaks the row. Just
    // highlightImage is set as a field.
    iconImage = Object().Find("Fill/IconImage")->Get<Image>();
    numberImage = Object().Find("Fill/NumberImage")->Get<Image>();
    highlightImageContainer = Object().Find("Fill/HighlightImageContainer");
    lockedPanelContainer = Object().Find("Fill/LockedPanelContainer");
    cupText = Object().Find("Fill/CupText")->Get<Label>();
    ShowHighlight(false);
}

void LevelSliderBehaviour::ChangeState(int lvl) {
    level = lvl;
    // SetLevel tells only 0 from the rest: the player's own league gets 2, the others 0.
    SetLevel(level, level == MultiplayerManager::MPLevel ? 2 : 0);
    SetCups(CupsOf(level));
    SetLength();
}

void LevelSliderBehaviour::SetLevel(int value, int state) {
    iconImage->Sprite = UIManager::GetLevelBadgeSprite(value, state == 0);
    numberImage->Sprite = UIManager::GetLevelNumberSprite(value, state == 0);
}

void LevelSliderBehaviour::SetCups(int value) { cupText->SetText(ToText(value)); }

void LevelSliderBehaviour::ShowHighlight(bool show) {
    EngineUiExtensions::TrySetActive(highlightImageContainer, show);
}

// Of the way to the next league. Whoever is in the highest one has gone it.
float LevelSliderBehaviour::Progress() const {
    if (level >= LeagueCount()) return 1;
    // League 1 begins at 0 cups, whatever its entry says. If league 3 takes 200 cups and league 4
    // takes 300, a player with 250 is at 50 / 100 = 0.5.
    int begin = level == 1 ? 0 : CupsOf(level), end = CupsOf(level + 1);
    // At least 1 as divisor, in case two leagues take the same number of cups.
    return Clamp01(static_cast<float>(MultiplayerManager::Cups() - begin) /
                   static_cast<float>(std::max(end - begin, 1)));
}

void LevelSliderBehaviour::SetLength() {
    float share = static_cast<float>(level) / static_cast<float>(std::max(LeagueCount(), 1));
    // With 10 leagues, league 5 gets 0.5 + 0.52 * 0.5 = 0.76 and league 10 the full 1.02.
    float bar = minBarLength + (maxBarLength - minBarLength) * share;
    lockedPanelContainer->SetLocalScale({bar, lockedPanelContainer->LocalScale().y, 0});
    int current = MultiplayerManager::MPLevel;
    ShowHighlight(level <= current);
    // The row may have shown the player's league before. A tween still running from then would
    // overwrite the scale set below.
    Tween::Stop(Object(), "league");
    // Leagues below the player's are filled over the whole bar in green. The player's own is white
    // and grows within a second from nothing to its progress. Those above had their highlight
    // hidden above.
    if (level < current) {
        highlightImageContainer->SetLocalScale(lockedPanelContainer->LocalScale());
        highlightImage->Tint = {0, 1, 0, 0.7f};
    } else if (level == current) {
        highlightImage->Tint = {1, 1, 1, 1};
        highlightImageContainer->SetLocalScale({0, 1, 0});
        Tween::Run(Object(), "league",
                   {.From = vec4(0, 1, 0, 0),
                    .To = vec4(bar * Progress(), 1, 1, 0),
                    .Seconds = 1,
                    .OnStep = [this](vec4 value) { highlightImageContainer->SetLocalScale(vec3(value)); }});
    }
}

// The tween writes to this row's parts, so it ends when the row is disabled. The bar is drawn anew
// with the next ChangeState.
void LevelSliderBehaviour::OnDisable() { Tween::Stop(Object(), "league"); }
