#pragma once

#include <map>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/render/ParticleSystem.h"
#include "level/IResettable.h"

enum class FinishLineRacerType { None, Player, AI_1, AI_2 };

// The gate at the end of the course. Its child "Finish" holds the badge and the gate that move.
class FinishLineBehaviour : public Component, public IResettable {
public:
    void StartFinishAnimationForPlayer(FinishLineRacerType racerType);
    void StartTheFire();
    void Reset() override;

    void OnCreate() override;
    void OnEnable() override;

private:
    void PutOutTheFire();

    std::map<FinishLineRacerType, Ref<Animator>> badgeMap;
    std::map<FinishLineRacerType, Ref<Animator>> gateMap;
    std::vector<Ref<ParticleSystem>> particleSystems;
};
