#pragma once

#include <optional>
#include <string>

#include "analytics/ReportsTracker.h"

// What the reports of both kinds of races against others have in common.
class VersusTracker : public ReportsTracker {
public:
    enum Outcome { Lost = -1, Draw = 0, Won = 1 };

    void SetOutcome();
    int GetLevelResult(bool exitedFromLevel) const;
    int CoinsEarned() const;
    int GetRaceTime() const;    // in whole seconds; 0 if the player hasn't finished
    int CupsEarnedInSession();  // counts this race, so ask once
    bool FirstWinRace(bool exitedFromLevel) const;

protected:
    struct Stakes {
        int Win = 0;
        int Lose = 0;
    };
    virtual ~VersusTracker() = default;
    virtual std::optional<Stakes> GetStakes() const = 0;  // none without an opponent

    // Reports the race under the event's name, each property beginning with it. `points` stands second.
    void TrackRace(const std::string& eventName, bool exitedFromLevel, const PropertySet& points = {});
    void RememberRace(int result) const;

private:
    PropertySet DescribeRace(const std::string& levelId, bool exitedFromLevel);

    int _outCome = Draw;
    int _cupsInSession = 0;
};
