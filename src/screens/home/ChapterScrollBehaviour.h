#pragma once

#include "engine/ui/ScrollView.h"

// How far and how long a finger may slide over a chapter and still press it.
class ChapterScrollSettings : public Component {
public:
    float MaxDragIgnoreOffset = 0;  // pixels
    float MaxDragIgnoreTime = 0;    // seconds

    void Describe(Fields& fields) override;
};

// The list of chapters. It opens where the player last was, and lets short swipes count as presses.
class ChapterScrollBehaviour : public ScrollView {
public:
    void OnCreate() override { _settings = Get<ChapterScrollSettings>(); }
    void OnEnable() override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

private:
    void ForwardClick(PointerEvent& event);

    Ref<ChapterScrollSettings> _settings;
    vec2 _dragStartPos{0};
    double _dragStartTime = 0;
};
