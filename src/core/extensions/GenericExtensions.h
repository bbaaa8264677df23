/*
 * Runs a block on a value in the middle of an expression, giving back either the block's result or
 * the value itself. The vector setters return changed copies.
 */
#pragma once

#include <algorithm>
#include <utility>

#include "engine/base/Math.h"

// Small operations on any value.
namespace GenericExtensions {

template <class T, class Block>
auto Let(T&& self, Block block) {
    return block(std::forward<T>(self));
}
template <class T, class Block>
T Also(T self, Block block) {
    // The block gets the local copy that is returned, so what it changes through a reference shows
    // in the result.
    block(self);
    return self;
}
// For links and pointers: nothing happens to none, and it gives the default.
template <class T, class Block>
auto LetNotNull(const T& self, Block block) -> decltype(block(self)) {
    if (!self) return {};
    return block(self);
}
template <class T, class Block>
T AlsoNotNull(T self, Block block) {
    if (self) block(self);
    return self;
}

inline vec2 SetX(vec2 v, float value) { return {value, v.y}; }
inline vec2 SetY(vec2 v, float value) { return {v.x, value}; }
inline vec3 SetX(vec3 v, float value) { return {value, v.y, v.z}; }
inline vec3 SetY(vec3 v, float value) { return {v.x, value, v.z}; }
inline vec3 SetZ(vec3 v, float value) { return {v.x, v.y, value}; }

inline long long Clamp(long long value, long long min, long long max) {
    // The lower bound is tested first: Clamp(5, 10, 3) gives 10, Clamp(12, 10, 3) gives 3.
    return value < min ? min : std::min(value, max);
}

}  // namespace GenericExtensions
