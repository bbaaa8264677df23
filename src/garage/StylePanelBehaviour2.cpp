/*
 * Builds a row of entries, one for each bike in the order of the bike list, and keeps one of them
 * marked as active. A press travels from an entry's click delegate, which carries the bike's id,
 * to OnButtonClick, which turns it into a position, moves the mark and tells PanelDelegate.
 * Entries are found by position, so the row must match the bike array. Each entry also watches the
 * lock of its bike by itself, and a separate scroll view holds back short drags.
 */
#include "garage/StylePanelBehaviour2.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "engine/base/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"
#include "rewards/AdService.h"
#include "ui/AudioController.h"

template struct Registered<StyleEntryBehaviour>;
template struct Registered<StylePanelBehaviour2>;
template struct Registered<StylePanelScroll>;

using EngineUiExtensions::TrySetActive;

// --- One rider ---

void StyleEntryBehaviour::Describe(Fields& fields) {
    fields("_iconImageLocked", _iconImageLocked);
    fields("_iconImageUnlocked", _iconImageUnlocked);
    fields("_locked", _locked);
    fields("_unlocked", _unlocked);
    fields("_layout", _layout);
    fields("_lockedWidth", _lockedWidth);
    fields("_unlockedWidth", _unlockedWidth);
    fields("clickIndexDelegate", clickIndexDelegate);
    fields("_markLocked", _markLocked);
    fields("_markUnlocked", _markUnlocked);
    fields("_notification", _notification);
    fields("_testAdNotification", _testAdNotification);
}

void StyleEntryBehaviour::SetStyleID(int id) {
    styleID = id;
    Actualize();
}

void StyleEntryBehaviour::Actualize() {
    clickIndexDelegate->index = styleID;
    SetLockState(BikeLineupManager::IsLocked(styleID));
    initialized = true;
    UpdateToggle(false);
}

void StyleEntryBehaviour::SetLockState(bool isLocked) {
    locked = isLocked;
    Ref<Sprite> icon = BikeLineupManager::GetIcon(styleID);
    _iconImageLocked->Sprite = icon;
    _iconImageUnlocked->Sprite = icon;
    _layout->Least.x = _layout->Preferred.x = locked ? _lockedWidth : _unlockedWidth;
    TrySetActive(_locked, locked);
    TrySetActive(_unlocked, !locked);
}

void StyleEntryBehaviour::UpdateLockState() { SetLockState(BikeLineupManager::IsLocked(styleID)); }

void StyleEntryBehaviour::UpdateToggle(bool on) {
    TrySetActive(_markLocked, on);
    TrySetActive(_markUnlocked, on);
}

void StyleEntryBehaviour::UpdateNotification(bool showNotif) { TrySetActive(_notification, showNotif); }
void StyleEntryBehaviour::UpdateTestAdNotification(bool showNotif) {
    TrySetActive(_testAdNotification, showNotif);
}

// Polls the lock, so an unlock made elsewhere shows without a call; the sprites are touched only
// when the state has changed.
void StyleEntryBehaviour::OnFrame() {
    if (initialized && BikeLineupManager::IsLocked(styleID) != locked) UpdateLockState();
}

// --- The row ---

void StylePanelBehaviour2::Describe(Fields& fields) {
    fields("_container", _container);
    fields("_prefab", _prefab);
    fields("_scrollRect", _scrollRect);
    fields.Operation("CenterOnActiveToggle", this, &StylePanelBehaviour2::CenterOnActiveToggle);
}

void StylePanelBehaviour2::OnCreate() {
    if (!_initialized) Init();
}

void StylePanelBehaviour2::Init() {
    if (!_container) return;
    // Backwards, since each destroyed child leaves the list at once and would shift those after
    // it.
    for (int i = _container->ChildCount(); i-- > 0;) _container->Child(i).DestroyNow();
    StyleEntryBehaviours.clear();
    for (const auto& bike : BikeLineupManager::data().GetBikeArray()) {
        Ref<StyleEntryBehaviour> made = _prefab->Create(_container.Get()).Get<StyleEntryBehaviour>();
        made->SetStyleID(bike->ID());
        made->clickIndexDelegate->indexDelegate = Action<int>(this, &StylePanelBehaviour2::OnButtonClick);
        StyleEntryBehaviours.push_back(made);
    }
    UpdateAllNotifications();
    _initialized = true;
}

void StylePanelBehaviour2::OnEnable() {
    SetToggleByIndex(BikeLineupManager::data().GetSelectedIndex());
    CenterOnItem();
    UpdateAllNotifications();
}

void StylePanelBehaviour2::SetToggleByIndex(int index) {
    if (!_initialized) Init();
    // Without a container Init leaves the row unbuilt; then, or while hidden or with a position
    // out of range, the old mark stays.
    if (!_initialized || !Object().IsShown() || index < 0 ||
        index >= static_cast<int>(StyleEntryBehaviours.size()))
        return;
    if (_activeStyle) _activeStyle->UpdateToggle(false);
    ActiveStyleIndex = index;
    _activeStyle = StyleEntryBehaviours[static_cast<std::size_t>(index)];
    _activeStyle->UpdateToggle(true);
}

void StylePanelBehaviour2::CenterOnItem() {
    if (StyleEntryBehaviours.empty()) return;
    // From the fourth entry on, aim one place further: with ten entries index 2 gives 0.2, index 3
    // gives 0.4 and index 9 reaches the end at 1.0.
    int place = ActiveStyleIndex > 2 ? ActiveStyleIndex + 1 : ActiveStyleIndex;
    float x = static_cast<float>(place) / static_cast<float>(StyleEntryBehaviours.size());
    if (_scrollRect->Room().x > 0) _scrollRect->SetNormalisedPosition({Clamp01(x), 0});
}

void StylePanelBehaviour2::OnButtonClick(int id) {
    BikeData& bikes = BikeLineupManager::data();
    // Before the first counted race a press does nothing as long as the bike on display is
    // unlocked.
    if (DataManager::RaceCount <= 0 && !bikes.IsBikeLocked(ActiveStyleIndex)) return;
    int position = bikes.GetBikePosByID(id);
    SetToggleByIndex(position);
    if (!BikeLineupManager::IsLocked(id)) AudioController::PlaySound("Color", 0);
    CenterOnItem();
    if (!PanelDelegate || !_initialized) return Log::Info("nobody hears which bike was chosen");
    PanelDelegate(position);
}

// Despite its name it also demands the coins. Parts in the generic stock, kept under bike 0,
// aren't counted, though their record must exist: with a part price of 5, three own parts and ten
// generic ones give false.
bool StylePanelBehaviour2::HasEnoughParts(const BikeRecord& bike, int type) {
    const BikeUpgrade* upgrade = bike.Upgrades ? bike.Upgrades->GetUpgrade(type) : nullptr;
    if (!upgrade || upgrade->HasMaxReached()) return false;
    auto parts = BikePartManager::data().GetPartRecord(type, bike.ID());
    return parts && BikePartManager::data().GetPartRecord(type, 0) &&
           parts->Count >= upgrade->GetPartPrice() && DataManager::Coins() >= upgrade->GetNextLevelPriceInt();
}

bool StylePanelBehaviour2::CanUseParts(BikeRecord& bike) {
    if (bike.IsLocked()) return false;
    // Levels that cost coins alone don't count here, so they light no notification; HasEnoughParts
    // has already ruled out a missing upgrade before its part price is read.
    for (int type = 0; type < BikeUpgradeTypeCount; ++type)
        if (HasEnoughParts(bike, type) && bike.Upgrades->GetUpgrade(type)->GetPartPrice() > 0) return true;
    return false;
}

void StylePanelBehaviour2::UpdateAllNotifications() {
    for (const auto& each : StyleEntryBehaviours) {
        auto bike = BikeLineupManager::data().GetBikeByID(each->StyleID());
        each->UpdateNotification(CanUseParts(*bike));
        each->UpdateTestAdNotification(AdService::Instance().CanTestBike());
    }
}

void StylePanelBehaviour2::UnlockCurrentToggle() {
    if (_activeStyle) _activeStyle->UpdateLockState();
}

// --- Scrolling ---

void StylePanelScroll::Describe(Fields& fields) {
    ScrollView::Describe(fields);
    fields("_minDistance", _minDistance);
}

void StylePanelScroll::OnDragBegin(PointerEvent& event) {
    _startPoint = event.Position;
    _allowScroll = false;
    _direction = 0;
    ScrollView::OnDragBegin(event);
}

void StylePanelScroll::OnDrag(PointerEvent& event) {
    float way = event.Position.x - _startPoint.x;
    // With 50 as the distance and a start at 100, a finger at 130 only sets _direction to 50; at
    // 160 the list is given 110, which is 10 past the start, rather than jumping by 60.
    if (!_allowScroll && std::abs(way) < _minDistance) {
        _direction = way < 0 ? -_minDistance : _minDistance;
        return;
    }
    // Stays on until the next drag begins, so going back near the start still scrolls.
    _allowScroll = true;
    vec2 position = event.Position;
    event.Position.x -= _direction;
    ScrollView::OnDrag(event);
    // The event is shared with the caller, so its real position is put back.
    event.Position = position;
}
