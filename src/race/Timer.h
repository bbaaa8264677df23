#pragma once

#include <optional>

#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"

// The race clock. While the rider lies on the ground or is put back it stands, and tricks take seconds off.
class Timer : public Component {
public:
    void TimerStart(bool reset, bool firstreset);
    void TimerStop(bool death);
    void Pause() { SetRunning(false); }
    void Unpause() { SetRunning(true); }
    void TogglePause() { SetRunning(!_timerRunning); }
    void SetToZero() { _timerStart = _timerLast = TrickBonus = 0; }

    float StartTime() const { return _timerStart; }
    void SetStartTime(float time) { _timerStart = time; }
    float LastTime() const { return _timerLast; }
    float PlayerTimeElapsed() const;      // with its bonuses: what counts
    float PlayerFakeTimeElapsed() const;  // also while the game was out of focus
    float PlayerTimeElapsedBase() const;  // without bonuses
    float AiTimeElapsed() const { return _timerLast - _timerStart; }
    float TotalTimeElapsed() const;

    DateTime TimerStartTimestamp;
    float TrickBonus = 0;

    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;
    void OnFocus(bool focused) override;

private:
    void SetRunning(bool running);
    void EndRace();
    void CheckLimit();

    float _timerStart = 0;
    float _timerLast = 0;
    bool _timerRunning = false;
    bool _updateDeath = false;
    float _timerDeath = 0;
    float _secondsFocused = 0;
    float _secondsSinceFinish = 0;
    float _waitAfterFinish = 3;
    bool _switchOnce = false;
    std::optional<DateTime> _unfocusTimestamp;
};
