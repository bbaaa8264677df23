#pragma once

// Tricks as rides and race screens count them. The bike itself only reports wheelies.
enum class TrickType {
    None,
    FrontFlip,
    BackFlip,
    BikeSuperman,
    BikeWhip,
    Bike360,
    DoubleBackFlip,
    ManualTrick,
    Wheelie,
};

// The race screen, as the bike sees it.
class ITrickNotificationPlayer {
public:
    virtual ~ITrickNotificationPlayer() = default;
    virtual void SetFrontFlips(int flips) = 0;  // whole turns of the jump that has just ended
    virtual void SetBackFlips(int flips) = 0;
    // How far the bike has turned between its first wheel's touching down and the second one's.
    virtual void ShowLandingNotification(float angleDelta) = 0;
};
