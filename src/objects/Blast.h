#pragma once

#include "engine/physics/Collider.h"

// How a blast pushes what is so far from its middle: strongest near it, each axis on its own.
vec2 BlastForce(vec2 offset, float radius, float force);

// Pushes all movable things in the circle, once for each of their solid parts.
void PushAround(vec2 middle, float radius, float force, bool onlyBike);

// Hides or shows an object's own picture and collider, not its children.
void SetPresent(SceneObject& object, bool isPresent);
