/*
 * Keeps the race time and ends the race. While the clock runs, each physics step moves _timerLast
 * to the present less the time spent dead or paused, and the readings are taken from _timerLast
 * and _timerStart. TimerStart must come first, since it also arms _switchOnce, which lets
 * CheckLimit end the race one time, either at the limit or some seconds after the finish. OnFocus
 * adds the time away to _secondsFocused, which the fake and total readings include.
 */
#include "race/Timer.h"

#include <algorithm>

#include "bike/BikeControl.h"
#include "bike/BikeDeathTrigger.h"
#include "bike/BikeStateData.h"
#include "core/ServerTime.h"
#include "data/LevelData.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

template struct Registered<Timer>;

static constexpr float TimeLimit = 180;
static float Now() { return static_cast<float>(Time::FixedNow); }

void Timer::Describe(Fields& fields) { fields("_waitAfterFinish", _waitAfterFinish); }

// Without reset the start, the dead time and the bonuses stay, so the clock goes on from where it
// stood. The server's time is taken on firstreset alone, whatever reset says.
void Timer::TimerStart(bool reset, bool firstreset) {
    _timerRunning = true;
    _updateDeath = false;
    _switchOnce = true;
    _secondsFocused = _secondsSinceFinish = 0;
    if (reset) {
        _timerDeath = TrickBonus = 0;
        _timerStart = Now();
    }
    if (firstreset) TimerStartTimestamp = ServerTime::Now();
    // With a start at 10, 4 seconds dead and the present at 30, this is 26, so 16 seconds have
    // been raced. After a reset it equals the start and the clock shows 0.
    _timerLast = Now() - _timerDeath;
}

void Timer::TimerStop(bool death) {
    // A clock that already stands ignores this, so a death after another stop doesn't begin to
    // count dead time.
    if (!_timerRunning) return;
    _timerRunning = false;
    _timerLast = Now() - _timerDeath;
    if (death) _updateDeath = true;
}

void Timer::SetRunning(bool running) {
    // Zero in either means that the clock hasn't been started or was set to zero, and then pausing
    // and resuming do nothing.
    if (_timerStart != 0 && _timerLast != 0) _timerRunning = running;
}

// Bonuses can outweigh the time: 2 seconds raced with 3 taken off read 0, not -1.
float Timer::PlayerTimeElapsed() const { return std::max(0.0f, _timerLast - _timerStart - TrickBonus); }
float Timer::PlayerFakeTimeElapsed() const {
    return std::max(0.0f, _timerLast + _secondsFocused - _timerStart - TrickBonus);
}
float Timer::PlayerTimeElapsedBase() const { return std::max(0.0f, _timerLast - _timerStart); }
float Timer::TotalTimeElapsed() const { return Now() + _secondsFocused - _timerStart; }

void Timer::OnPhysicsStep() {
    if (_timerRunning) {
        // After the finish the clock still runs but its last reading is held, which fixes the
        // result during the wait.
        if (GameManager::playerState && !GameManager::playerState->finished) _timerLast = Now() - _timerDeath;
    } else if (_updateDeath || GameManager::gamePaused) {
        // Dead time grows as fast as the present does, so their difference stands still and the
        // clock doesn't jump when it runs again.
        _timerDeath += Time::FixedStep;
    }
    if (GameManager::playerState) CheckLimit();
}

void Timer::CheckLimit() {
    if (!_switchOnce) return;
    if (GameManager::TimeFakeElapsed() > TimeLimit) {
        _switchOnce = false;
        if (GameManager::playerControl && GameManager::playerControl->DeathTrigger)
            GameManager::playerControl->DeathTrigger->SetDeath();
        GameManager::playerState->outOfTime = GameManager::playerState->dead;
        EndRace();
        if (LevelLineupManager::data().IsSelectedRanked())
            UIManager::SwitchScreen(GameScreenType::RankPostGame);
    } else if (GameManager::playerState->finished) {
        // The race goes on for _waitAfterFinish seconds past the line, counted in physics steps.
        if (_secondsSinceFinish >= _waitAfterFinish) {
            _switchOnce = false;
            EndRace();
        } else {
            _secondsSinceFinish += Time::FixedStep;
        }
    }
}

void Timer::EndRace() {
    GameManager::StopGhostRecording();
    if (LevelLineupManager::data().IsSelectedMultiplayer())
        UIManager::SwitchScreen(GameScreenType::MultiplayerPostGame);
    // Who has rolled over the line in a pause.
    if (UIManager::currentScreenType == GameScreenType::RankPause)
        UIManager::SwitchScreen(GameScreenType::RankPostGame);
}

// The game stands still while it is out of focus. In a multiplayer race the absence counts all the same, and
// the opponent gets his lead.
void Timer::OnFocus(bool focused) {
    if (!LevelLineupManager::data().IsSelectedMultiplayer() || !_timerRunning || PlayerTimeElapsed() < 0.1f)
        return;
    if (!focused) {
        _unfocusTimestamp = DateTime::UtcNow();
        return;
    }
    if (!_unfocusTimestamp) return;
    // The exchange empties the timestamp, so one absence counts once. Parts of a second are
    // dropped, and a device clock that was set back gives a negative number, which is ignored
    // below.
    int seconds =
        static_cast<int>((DateTime::UtcNow() - *std::exchange(_unfocusTimestamp, {})).TotalSeconds());
    if (seconds < 0) return;
    // Real seconds per physics step; a scale of zero would divide by zero. With a fixed step of
    // 0.03125 at scale 0.5 it is 0.0625, so 5 seconds away make 80 frames.
    float step = Time::Scale > 0 ? Time::FixedStep / Time::Scale : Time::FixedStep;
    int frames = static_cast<int>(static_cast<float>(seconds) / step);
    GameManager::UpdateGhostAfterFocus(frames);
    // Adds the frames turned back into seconds, not the seconds themselves, so that the clock
    // gains just as much as the ghost was moved.
    _secondsFocused += static_cast<float>(frames) * step;
}
