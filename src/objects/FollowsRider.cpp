#include "objects/FollowsRider.h"

#include "race/GameManager.h"

void FollowsRider::OnFrame() {
    if (GameManager::player)
        Object().SetPosition(vec3(vec2(GameManager::player->Position()), Object().Position().z));
}

static const Registered<FollowsRider> registered("FollowsRider");
