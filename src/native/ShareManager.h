/*
 * Holds a share count and a coin reward; the four calls that would share do nothing and grant
 * nothing.
 */
#pragma once

enum class FBShareType { Regular, NewRecord, NewCharacter, EndgameReached };

class ShareManager {
public:
    static void ShareToFacebook(FBShareType) {}
    static void ShareToTwitter() {}
    static void ShareToFacebookForFreeCoins() {}
    static void ShareToTwitterForFreeCoins() {}

    static inline int FacebookShareCount = 0;
    static inline int ShareCoinReward = 7500;
};
