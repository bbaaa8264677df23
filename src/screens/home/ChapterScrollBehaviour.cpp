/*
 * Places the list of chapters when it is enabled and tells short swipes from real scrolling. The
 * start of a drag is remembered, and at its end distance and time are held against the settings on
 * the same object. If both are small enough, the drag is passed on as a click to what lies under
 * the finger.
 */
#include "screens/home/ChapterScrollBehaviour.h"

#include "data/LevelData.h"
#include "data/PlayerState.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"

template struct Registered<ChapterScrollSettings>;
template struct Registered<ChapterScrollBehaviour>;

void ChapterScrollSettings::Describe(Fields& fields) {
    fields("MaxDragIgnoreOffset", MaxDragIgnoreOffset);
    fields("MaxDragIgnoreTime", MaxDragIgnoreTime);
}

// The last played chapter becomes the second one in view.
void ChapterScrollBehaviour::OnEnable() {
    Horizontal = PlayerState::RaceCount > 0;
    const LevelData& levels = LevelLineupManager::data();
    const std::string& last = levels.LastSelectedButtonID();
    auto level = levels.GetLevelFromButtonID(last.empty() ? "7" : last);
    auto count = static_cast<float>(levels.GetChapters().size());
    float length = Content->Size().x, room = length - Get<RectTransform>()->Size().x;
    // A list that fits into its frame has no room to scroll, and leaving here also keeps the
    // division below from zero.
    if (!level || count == 0 || room <= 0) return;
    // With 8 chapters in 2400 units and a frame of 800, the room is 1600 and a step 300 / 1600 =
    // 0.1875. Chapter 4 gives 2 * 0.1875 = 0.375, which is 600 units or two chapters. Chapter 1
    // would give a negative position and is clamped to 0.
    float step = length / count / room;
    SetNormalisedPosition({Clamp01(static_cast<float>(level->Location - 2) * step), 0});
}

void ChapterScrollBehaviour::OnDragBegin(PointerEvent& event) {
    _dragStartTime = Time::RealNow;
    _dragStartPos = event.Position;
    ScrollView::OnDragBegin(event);
}

void ChapterScrollBehaviour::OnDragEnd(PointerEvent& event) {
    ScrollView::OnDragEnd(event);
    // Without settings no drag becomes a click. Both limits are exclusive, so limits of 0 turn it
    // off too.
    if (_settings &&
        glm::distance(glm::vec2(_dragStartPos), glm::vec2(event.Position)) < _settings->MaxDragIgnoreOffset &&
        Time::RealNow - _dragStartTime < _settings->MaxDragIgnoreTime)
        ForwardClick(event);
}

void ChapterScrollBehaviour::ForwardClick(PointerEvent& event) {
    for (const Ref<SceneObject>& hit : Ui::HitsAt(event.Position)) {
        // Passes over the list itself and hits that don't listen for clicks themselves. The first
        // one left gets the click, and those behind it get none.
        if (!hit || hit.Get() == &Object() || UiEvents::Listener(hit, Callback::PointerClick) != hit)
            continue;
        UiEvents::Send(*hit, Callback::PointerClick, event);
        return;
    }
}
