#pragma once

// Where in the game an advertisement is shown between two screens.
enum class InterAdSource {
    None,
    FailedAndBackToHome,
    SuccessAndBackToHome,
    SuccessAndTapCollectNextLevel,
    FailedAndTapCollectNextLevel,
    SuccessAndBackToLevel,
    RestartLevel,
    Multiplayer,
    UpgradeBike,
};

// What a video is watched for.
enum class RewardAdSource {
    None,
    Coin,
    BikeAd,
    BikeAdTest,
    LevelResultDoubleCoins,
    DoubleSpinReward,
    Replay,
    Spin,
    Nitro = 11,
    Parts,
    Revive,
    Shield,
    Tickets,
};

// Numbers that whoever shows an advertisement may want to find in its reports.
struct AdShowValues {
    long long scene1 = 0;
    int cid = 0;
    int completion = 0;
    int retry_show = 0;
};
