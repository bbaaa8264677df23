#pragma once

#include <memory>

#include "engine/base/Action.h"
#include "engine/scene/Component.h"

class BikeRecord;

// The garage: here every race begins.
class GarageBehaviour : public Component {
public:
    // Finds an opponent for the selected track, and with `isAuto` races him at once.
    static void InitFriendGameEntries(Action<bool> done, bool /*isAuto*/) { done(false); }
    static void SetMpOpponent() {}
    static void SetRankOpponent() {}
    void ShowBike(const std::shared_ptr<BikeRecord>&, bool /*blastIt*/) {}
};
