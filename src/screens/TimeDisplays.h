#pragma once

#include "engine/ui/Graphic.h"

// The time of the race, while it runs.
class TimeDisplayBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override { ShowTime(); }

protected:
    void ShowTime();

private:
    Ref<Label> _timeText;
    float _countDuration = -1;  // seconds; above 0 it counts up to the time when it is shown
};

// The time on the result screen. It is there that a new best time is kept, with the ride as the level's
// ghost.
class TimePostDisplayBehaviour : public TimeDisplayBehaviour {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    void CountMissions() const;
    bool KeepNewRecord() const;

    Ref<Label> _bestcontent;
    Ref<SceneObject> _bestTime;
    Ref<SceneObject> _newRecord;
};
