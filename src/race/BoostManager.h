#pragma once

#include <map>
#include <string>

#include "core/serialization/RecordKeys.h"
#include "data/BoostState.h"
#include "engine/base/Action.h"

// The boosters that the player carries from race to race: nitro, a second life and a shield.
class BoostManager : public BoostState {
public:
    static void InitBoosts();
    static bool IsTutorial();  // a chapter that teaches its booster gives it away

    static void ActivateBoost(BoostType type);
    static inline Signal<BoostType> Used;  // one of his own
    static void DeactivateBoosts();
    static void DeactivateBoost(BoostType type);
    static void AddBoost(BoostType type, int count, bool unlock);
    static void ResetBoost(BoostType type);
    static void ResetAllBoosts();
    static void CompletedLevel() { _finishedLevel = true; }

    static bool CheckIfBoostUnlocked(BoostType type);

    static void ListKeys(RecordKeys& keys);

private:
    static void SetBikeFlag(BoostType type, bool active);
    static void CountFirstUse(Boost& boost, bool sameLevel);

    static inline std::string _currentLevelId;
    static inline bool _finishedLevel = false;
};
