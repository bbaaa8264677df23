#pragma once

// When frames begin, and what time each is told. Where a display waits for its refresh, it sets the pace; else
// the clock does.
class Pace {
public:
    explicit Pace(double now) : _due(now), _told(now - _usual) {}
    // Seconds until the next frame is due.
    double Wait(double now) const { return _due - now; }
    // A frame begins, of at most so many a second. Returns the time since the last one: as even as the pictures
    // come, though the clock is read sooner once and later then.
    double Begin(double now, double fastest);

private:
    double _usual = 1 / 60.0;  // length of a frame, on average
    int _even = 1;             // so many have been like it
    double _due;
    double _told;  // until when the frames have been told the time
};
