/*
 * Converts rotations between Euler angles and quaternions, wraps angles and eases values. ToEuler
 * undoes FromEuler, so both must keep the same order of axes.
 */
#include "engine/base/Math.h"

#include <cmath>

quat FromEuler(vec3 degrees) {
    vec3 half = degrees * (DegreesToRadians / 2);
    quat x(std::cos(half.x), std::sin(half.x), 0, 0);
    quat y(std::cos(half.y), 0, std::sin(half.y), 0);
    quat z(std::cos(half.z), 0, 0, std::sin(half.z));
    return y * x * z;
}

vec3 ToEuler(const quat& q) {
    // The matrix of y * x * z holds -sin(x) in its third column, second row.
    float sinX = 2 * (q.w * q.x - q.y * q.z);
    vec3 angles;
    // Near 90 degrees up or down, y and z turn about the same axis and the usual formulas approach
    // atan2(0, 0). So z is set to 0 and y takes the whole turn.
    if (std::abs(sinX) > 0.99999f) {
        angles.x = std::copysign(Pi / 2, sinX);
        angles.y = std::atan2(-2 * (q.x * q.z - q.w * q.y), 1 - 2 * (q.y * q.y + q.z * q.z));
        angles.z = 0;
    } else {
        angles.x = std::asin(sinX);
        angles.y = std::atan2(2 * (q.x * q.z + q.w * q.y), 1 - 2 * (q.x * q.x + q.y * q.y));
        angles.z = std::atan2(2 * (q.x * q.y + q.w * q.z), 1 - 2 * (q.x * q.x + q.z * q.z));
    }
    angles = angles * RadiansToDegrees;
    return {WrapDegrees(angles.x), WrapDegrees(angles.y), WrapDegrees(angles.z)};
}

float WrapDegrees(float degrees) {
    float wrapped = std::fmod(degrees, 360.0f);
    if (wrapped < 0) wrapped += 360;
    // A tiny negative rest plus 360 can round to 360 itself, which is outside the range.
    return wrapped >= 360 ? 0 : wrapped;
}

float DeltaDegrees(float from, float to) {
    // From 10 to 350 the wrapped way is 340, which becomes -20.
    float delta = WrapDegrees(to - from);
    return delta > 180 ? delta - 360 : delta;
}

float SmoothDamp(float value, float target, float& velocity, float smoothTime, float seconds,
                 float maxSpeed) {
    if (seconds <= 0) return value;
    smoothTime = std::fmax(0.0001f, smoothTime);
    float omega = 2 / smoothTime;
    float x = omega * seconds;
    // Approximates exp(-x) and stays between 0 and 1 however long the frame.
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    float most = maxSpeed * smoothTime;
    float change = std::fmin(std::fmax(value - target, -most), most);
    float reached = value - change;
    float push = (velocity + omega * change) * seconds;
    velocity = (velocity - omega * push) * decay;
    float result = reached + (change + push) * decay;
    // Going from 0 to 10, a result of 10.2 makes both sides true, so the glide ends at 10.
    bool passed = (target > value) == (result > target);
    if (passed) {
        velocity = 0;
        return target;
    }
    return result;
}

float SmoothStep(float from, float to, float t) {
    t = Clamp01(t);
    return from + (to - from) * t * t * (3 - 2 * t);
}
