#pragma once

// What the player is asked after a race, now and then.
class UiManagerExtension {
public:
    static bool ShowingNameChange();
    static void ShowingRateUs(bool outcome);

private:
    static constexpr int _rateUsAfterRaceCount = 15;
};
