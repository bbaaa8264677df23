#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

using glm::mat4;
using glm::quat;
using glm::vec2;
using glm::vec3;
using glm::vec4;

constexpr float Pi = 3.14159265358979f;
constexpr float DegreesToRadians = Pi / 180;
constexpr float RadiansToDegrees = 180 / Pi;

// An upright rectangle: its lower left corner and its size.
struct Rect {
    vec2 min;
    vec2 size;

    vec2 Max() const { return min + size; }
    vec2 Middle() const { return min + size * 0.5f; }
    bool Contains(vec2 point) const {
        return point.x >= min.x && point.y >= min.y && point.x < min.x + size.x && point.y < min.y + size.y;
    }
    bool operator==(const Rect&) const = default;
};

// A box along the axes, from its lowest to its highest corner.
struct Bounds {
    vec3 min;
    vec3 max;

    vec3 Middle() const { return (min + max) * 0.5f; }
    vec3 Size() const { return max - min; }
    // Grows the box until it holds the point or the other box.
    void Include(vec3 point) {
        min = {std::fmin(min.x, point.x), std::fmin(min.y, point.y), std::fmin(min.z, point.z)};
        max = {std::fmax(max.x, point.x), std::fmax(max.y, point.y), std::fmax(max.z, point.z)};
    }
    void Include(const Bounds& other) {
        Include(other.min);
        Include(other.max);
    }
    bool operator==(const Bounds&) const = default;
};

// Rotations are written as Euler angles in degrees: first about z, then x, then y. Read back, each lies in
// [0, 360).
quat FromEuler(vec3 degrees);
vec3 ToEuler(const quat& rotation);

inline float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }
inline float Lerp(float from, float to, float t) { return from + (to - from) * Clamp01(t); }
// An angle in degrees, brought into [0, 360).
float WrapDegrees(float degrees);
// The shortest way from one angle to another, in (-180, 180].
float DeltaDegrees(float from, float to);
// Glides to the target like a damped spring; `velocity` is kept by the caller.
float SmoothDamp(float value, float target, float& velocity, float smoothTime, float seconds,
                 float maxSpeed = 1e30f);
float SmoothStep(float from, float to, float t);
