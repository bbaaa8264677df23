/*
 * Turns drags and arrow presses on the chapter pages into a page index, and hands the result to
 * the window as one state. OnOpen counts the chapters and builds everything; later turns go
 * through GoTo, CheckIndex and SetState. _positionIndex is the page wanted and _currentIndex the
 * page last applied; they differ just between GoTo and CheckIndex. Indexes start at 0, chapters at
 * 1.
 */
#include "screens/home/LevelSelectController.h"

#include <algorithm>

#include "data/GameSettings.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "data/PlayerState.h"
#include "screens/home/Chapters.h"

void LevelSelectController::OnWindowBound() {
    using qvt::core::ui::EventDispatcherExtensions::Subscribe;
    using View = LevelSelectScrollView;
    using Me = LevelSelectController;
    auto& events = Window->EventDispatcher();
    Subscribe(events, View::PointerUp, Action<PointerUpEventData>(this, &Me::OnPointerUp));
    Subscribe(events, View::Drag, Action<PointerUpEventData>(this, &Me::OnDrag));
    Subscribe(events, View::EventSectionScrollFailed, Action<>(this, &Me::OnScrollFailed));
    Subscribe(events, View::PointerDown, Action<>(this, &Me::OnPointerDown));
    Subscribe(events, EventLeftPressed, Action<>(this, &Me::OnLeftPressed));
    Subscribe(events, EventRightPressed, Action<>(this, &Me::OnRightPressed));
}

void LevelSelectController::OnOpen() {
    TrelController::OnOpen();
    _chapterCount = static_cast<int>(LevelLineupManager::data().GetChapters().size());
    // Four chapters have three steps between them, so a step is 1/3 of the way. The lower bound of
    // 1 avoids dividing by zero with a single chapter.
    _oneSectionWidth = 1.0f / static_cast<float>(std::max(_chapterCount - 1, 1));
    _state.Update = true;
    // A stored chapter may lie outside the chapters there are now: 6 of 4 becomes 4, and 0 becomes
    // 1. With no chapters it stays at 1.
    LevelState::CurrentChapter = std::clamp(LevelState::CurrentChapter, 1, std::max(_chapterCount, 1));
    _positionIndex = _currentIndex = LevelState::CurrentChapter - 1;
    // Before the first race both arrows carry this flag; the scroll view holds its pages still by
    // the same count.
    bool isNew = PlayerState::RaceCount < 1;
    _state.LeftButton = {EventLeftPressed, isNew};
    _state.RightButton = {EventRightPressed, isNew};
    BuildViews();
}

void LevelSelectController::BuildViews() {
    const auto& chapters = LevelLineupManager::data().GetChapters();
    _state.LevelButtonDatas.clear();
    // The keys of the map are chapter numbers, so the last one equals the count and the loop
    // includes it. A number without levels gets no page.
    for (int chapter = 0; chapter <= _chapterCount; ++chapter) {
        auto levels = chapters.find(chapter);
        if (levels == chapters.end()) continue;
        LevelSelectGroupData& page = _state.LevelButtonDatas.emplace_back();
        for (const auto& level : levels->second) page.GroupData.push_back({level});
    }
    _state.LevelSelectScrollData.CurrentPosition = _currentIndex;
    _state.LevelSelectScrollData.SectionCount = _chapterCount;
    BuildHeader();
    Window->SetState(_state);
    // Lowered after the state has gone out, so that later turns don't carry it.
    _state.Update = false;
}

void LevelSelectController::BuildHeader() {
    const auto& definitions = GameSettings::Instance().ChapterDefinitions.Chapters;
    LevelSelectHeaderData& header = _state.HeaderData;
    // The definitions are a list from 0, while the levels below are found by chapter number: index
    // 2 takes the third definition and the levels of chapter 3. Whatever isn't found leaves its
    // part of the header as it was.
    if (_currentIndex >= 0 && _currentIndex < static_cast<int>(definitions.size())) {
        const ChapterDefinition& chapter = definitions[static_cast<std::size_t>(_currentIndex)];
        header.Title = Chapters::Title(chapter, " ", "");
        header.Background = chapter.LevelSelectBackground;
    }
    const auto& chapters = LevelLineupManager::data().GetChapters();
    if (auto levels = chapters.find(_currentIndex + 1); levels != chapters.end())
        header.StarCount = Chapters::Stars(levels->second);
}

// --- Turning pages ---

void LevelSelectController::CheckIndex() {
    // Changes _state but doesn't send it; Turn does that, even when the page is the same.
    if (_currentIndex == _positionIndex) return;
    LevelState::CurrentChapter = _positionIndex + 1;
    _currentIndex = _positionIndex;
    _state.LevelSelectScrollData.CurrentPosition = _positionIndex;
    _state.LevelSelectScrollData.SectionCount = _chapterCount;
    BuildHeader();
}

void LevelSelectController::GoTo(Side side) {
    // Side is worth -1, 0 or 1, so one gesture turns one page at most, and the clamp holds the
    // first and last page.
    _positionIndex = std::clamp(_positionIndex + static_cast<int>(side), 0, std::max(_chapterCount - 1, 0));
}

void LevelSelectController::Turn(Side side) {
    GoTo(side);
    // The scroll view's Render returns while this is set, so it must be lowered before the state
    // goes out, or the pages wouldn't glide.
    _state.LevelSelectScrollData.PointerDown = false;
    CheckIndex();
    Window->SetState(_state);
}

// By the way that the pages fly; at rest, by the one that is nearest.
LevelSelectController::Side LevelSelectController::SideOf(const PointerUpEventData& pointer) const {
    // A negative speed means that the pages move left, which brings in the one on the right.
    if (std::abs(pointer.Velocity) > _pointerUpSensitivity)
        return pointer.Velocity < 0 ? Side::Right : Side::Left;
    // With four chapters and page 1, the centre is 1/3 and half a step 1/6: from an offset of 1/2
    // on it is Right, up to 1/6 Left, and Same between them.
    float centre = static_cast<float>(_positionIndex) / static_cast<float>(std::max(_chapterCount - 1, 1));
    float half = _oneSectionWidth / 2;
    if (pointer.NormalizedScrollOffset >= centre + half) return Side::Right;
    return pointer.NormalizedScrollOffset > centre - half ? Side::Same : Side::Left;
}

void LevelSelectController::OnLeftPressed() {
    if (_currentIndex > 0) Turn(Side::Left);
}

void LevelSelectController::OnRightPressed() {
    if (_currentIndex < _chapterCount - 1) Turn(Side::Right);
}
