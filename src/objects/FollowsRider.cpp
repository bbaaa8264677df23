/*
 * Moves its object to the player's x and y on each frame, keeping its own z.
 */
#include "objects/FollowsRider.h"

#include "data/RaceState.h"

template struct Registered<FollowsRider>;

void FollowsRider::OnFrame() {
    if (RaceState::player)
        Object().SetPosition(vec3(vec2(RaceState::player->Position()), Object().Position().z));
}
