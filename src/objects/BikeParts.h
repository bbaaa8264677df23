#pragma once

#include <vector>

#include "engine/physics/RigidBody.h"

// How level objects know the bike: its frame is tagged "Player", its other solid parts "bike-part", and each
// of its sensors is named "entity_trigger".
bool IsBikePart(const SceneObject& object);
bool IsBikePart(const Ref<SceneObject>& object);  // of a contact, whose other side may be gone
bool IsBikeSensor(const Collider& collider);      // also of a ghost
bool IsPlayerSensor(const Collider& collider);    // the one on the frame of the player's bike

// The bodies that hang on the frame, where they are solid.
std::vector<Ref<RigidBody>> FindBikeParts();

// A shield may save him.
void KillRider();
