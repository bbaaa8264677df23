#include "objects/FollowsRider.h"

#include "race/RaceState.h"

static const Registered<FollowsRider> registered("FollowsRider");

void FollowsRider::OnFrame() {
    if (RaceState::player)
        Object().SetPosition(vec3(vec2(RaceState::player->Position()), Object().Position().z));
}
