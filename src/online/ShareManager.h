#pragma once

#include <string>

#include "native/SocialNetwork.h"

enum class FBShareType { Regular, NewRecord, NewCharacter, EndgameReached };

// Tells the player's friends of the game: of a record, a new rider, or to open a bonus level or get some
// coins.
class ShareManager {
public:
    static void ShareToFacebook(FBShareType kind);
    static void ShareToFacebookForFreeCoins();
    static void ShareToTwitter();
    static void ShareToTwitterForFreeCoins();

    static void FBDone(const SocialNetwork::Result& result);
    static void FBDoneForFreeCoins(const SocialNetwork::Result& result);
    static void TwitterDone(bool success);
    static void TwitterForFreeCoinsDone(bool success);

    static inline FBShareType type = FBShareType::Regular;  // of the latest one
    static inline bool CharacterSharing = false;            // one of these is on its way
    static inline int FacebookShareCount = 0;               // 0, 1, 2, 0 ..: it varies the link
    static constexpr int ShareCoinReward = 7500;

private:
    static std::string GetFBLinkPostfix();
    static void PostLevel();
    static void OpenBonusLevel();
    static void IncrementShareCount();
    static void AwardFreeCoins();
};
