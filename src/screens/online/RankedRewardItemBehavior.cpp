/*
 * Draws one row of the list of ranked chests and handles its two buttons. The list calls
 * ScrollCellIndex, which joins the row's fixed data with the player's progress and hands both to
 * Render. Collect opens the chest and goes back through the callback, which redraws the row after
 * a successful claim. The hint is a bubble that grows and shrinks by its scale and closes by
 * itself after a while.
 */
#include "screens/online/RankedRewardItemBehavior.h"

#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/Localization.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "online/RankRewardManager.h"

using namespace EngineUiExtensions;

template struct Registered<RankedRewardItemBehavior>;
template struct Registered<RankRewardScrollIndexCallback>;

static constexpr int TicketRow = 5;  // its prize is three free tickets, whatever the table says
static constexpr int TwoPrizesRow = 4;

void RankedRewardItemBehavior::Describe(Fields& fields) {
    fields("_bgimage", _bgimage);
    fields("_icon", _icon);
    fields("_complete", _complete);
    fields("_uncomplete", _uncomplete);
    fields("_received", _received);
    fields("_rewardsPanel", _rewardsPanel);
    fields("_level", _level);
    fields("_integral", _integral);
    fields("_collectButton", _collectButton);
    fields("_hintButton", _hintButton);
    fields("hint", hint);
    fields("award1", award1);
    fields("award2", award2);
    fields("awardImage", awardImage);
    fields("awardMount", awardMount);
    fields("rewardSprites", rewardSprites);
    fields("_effects", _effects);
    fields("_secondsUntilClose", _secondsUntilClose);
}

void RankedRewardItemBehavior::Render(const ViewData& data) {
    // A cell may be given another row while its hint is open; the bubble would then tell of the
    // wrong chest. Drawing the same row again leaves it open.
    if (data.index != std::exchange(_data, data).index) CloseHint();
    auto show = [](const Ref<Image>& image, const std::string& name) {
        // An empty name keeps the picture that was there.
        if (!name.empty()) TrySetSprite(image, Resources::Load<Sprite>("visuals/Sprites/RankReward/" + name));
    };
    auto coloured = [&](const std::string& text) {
        return "<color=#" + data.Color + ">" + text + "</color>";
    };
    show(_bgimage, data.bgimg);
    show(_icon, data.icon);
    for (const auto& chest : {_complete, _uncomplete}) show(chest, data.boxName);
    show(_received, data.boxName.empty() ? "" : data.boxName + "open");
    TrySetText(_level, coloured(Translated(data.level)));
    TrySetText(_integral, coloured(data.integral));

    bool hasChest = data.index < RankRewardManager::ChestCount;
    // A row with a chest is in one of three states: not reached yet, ready to collect, or
    // received. The objects switched below follow them, so at most one of the three shows. Rows
    // from ChestCount on show none, and no hint button.
    bool isReady = hasChest && data.isCompleted && !data.hasReceived;
    TrySetSceneObjectActive(_received, hasChest && data.isCompleted && data.hasReceived);
    TrySetActive(_rewardsPanel, isReady);
    TrySetSceneObjectActive(_uncomplete, hasChest && !data.isCompleted);
    TrySetSceneObjectActive(_hintButton, hasChest);
    if (isReady && _effects)
        for (int i = 0; i < _effects->ChildCount(); ++i) _effects->Child(0).MoveToLast();
    // Set, not added: Render runs many times for a cell, and a press must still act once.
    _hintButton->buttonDelegate = Action<>(this, &RankedRewardItemBehavior::ShowHint);
    _collectButton->buttonDelegate = Action<>(this, &RankedRewardItemBehavior::Collect);
}

void RankedRewardItemBehavior::Collect() {
    if (!_callBcak) return;
    RankRewardManager::currentReward = RankRewardManager::RewardsOf(_data.index);
    // The panel listens to this and halts its coin counter. It has to happen before the claim
    // below, so that the counter still holds the sum from before it.
    RankRewardManager::PopupReward(_data.index);
    _callBcak->CliamReward(_data.index, _complete->Object().Position());
}

// --- What is in it ---

void RankedRewardItemBehavior::OnCreate() { TrySetActive(hint, false); }

void RankedRewardItemBehavior::OnEnable() {
    CloseHint();
    Object().MoveToLast();
}

void RankedRewardItemBehavior::CloseHint() {
    // A tween still under way would go on setting the scale after it was put to 0.
    Tween::StopAll(*hint);
    hint->SetLocalScale(vec3(0));
    _closed = true;
}

void RankedRewardItemBehavior::OnDisable() {
    for (const auto& object : {hint, award1, award2}) TrySetActive(object, false);
}

void RankedRewardItemBehavior::OnFrame() {
    if (_closed) return;
    _timer += Time::Delta;
    // The time runs from the last press, as PressedInfo puts it back to 0.
    if (_timer <= _secondsUntilClose || !hint->Active()) return;
    GrowHint(0);
    _closed = true;
}

void RankedRewardItemBehavior::GrowHint(float size) const {
    // The step holds its own reference to the bubble and so needs nothing of this component.
    Ref<SceneObject> bubble = hint;
    Tween::StopAll(*hint);
    // Starts from the present size, so a press in the middle of growing turns it round without a
    // jump.
    Tween::Run(*hint, "hint",
               {.From = vec4(hint->LocalScale().x), .To = vec4(size), .OnStep = [bubble](vec4 value) {
                    bubble->SetLocalScale(vec3(value.x));
                }});
}

void RankedRewardItemBehavior::PressedInfo() {
    // Reads the state before it is flipped below: a closed hint grows to 1, an open one shrinks to
    // 0.
    GrowHint(_closed ? 1.0f : 0.0f);
    _timer = 0;
    _closed = !_closed;
}

void RankedRewardItemBehavior::ShowHint() {
    Object().MoveToLast();  // in front of its neighbours
    // OnDisable switches the bubble off, so it has to be made active again before it grows.
    TrySetActive(hint, true);
    PressedInfo();
    bool hasTwo = _data.index == TwoPrizesRow;
    TrySetActive(award1, !hasTwo);
    TrySetActive(award2, hasTwo);
    const auto& rewards = RankRewardManager::RewardsOf(_data.index);
    // The bubble for two prizes isn't filled here; without rewards the single one keeps its former
    // picture and text.
    if (hasTwo || rewards.empty()) return;
    // The sprites are ordered by row. A row beyond their end throws, so the list has to cover
    // every row with a single prize.
    TrySetSprite(awardImage, rewardSprites.at(static_cast<std::size_t>(_data.index)));
    TrySetText(awardMount,
               _data.index == TicketRow ? "3" : NumberExtensions::PrettyString(rewards.front().Amount));
}

// --- The cell of the list ---

void RankRewardScrollIndexCallback::Describe(Fields& fields) {
    fields("_rewardItemBehaviour", _rewardItemBehaviour);
    // Registered under this name so that the list can call it by name.
    fields.Operation("ScrollCellIndex", this, &RankRewardScrollIndexCallback::ScrollCellIndex);
}

void RankRewardScrollIndexCallback::ScrollCellIndex(int index) {
    RankedRewardViewData data = RankItemManager::GetItem(index);
    data.isCompleted = RankRewardManager::IsUnlocked(data.index);
    // hasReceive is true while the reward still waits to be taken, hence the negation.
    data.hasReceived = !RankRewardManager::hasReceive(data.index);
    _rewardItemBehaviour->Render(data);
    _rewardItemBehaviour->SetCallback(this);
}

void RankRewardScrollIndexCallback::CliamReward(int index, vec3 position) {
    // After a claim the row is read and drawn again, which turns the ready chest into the open
    // one. The chest's number serves as the row's here, so the two must agree.
    if (RankRewardManager::CollectReward(index, vec2(position))) ScrollCellIndex(index);
}
