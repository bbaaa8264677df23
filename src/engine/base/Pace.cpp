#include "engine/base/Pace.h"

#include <algorithm>
#include <cmath>

double Pace::Begin(double now, double fastest) {
    constexpr double Tolerance = 0.4, CatchesUp = 0.1;
    constexpr int Memory = 50;
    _due = std::max(_due + 1 / fastest, now);  // a late frame delays no other
    double passed = now - _told, rest = passed - _usual;
    if (std::abs(rest) > _usual * Tolerance) {  // a picture was left out, or they come at another rate now
        _usual = passed;
        _even = 1;
    } else {
        _even = std::min(_even + 1, Memory);
        _usual += rest / _even;
        passed = _usual + rest * CatchesUp;
    }
    _told += passed;
    return passed;
}
