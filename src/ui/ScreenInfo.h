#pragma once

#include <map>
#include <string>
#include <vector>

// Which screens are always there, and which are made before they are needed.
struct ScreenInfo {
    using Names = std::vector<std::string>;

    std::map<std::string, Names> PreloadScreens{{"ChapterUnlocked", {"LevelSelect"}}};
    // Below all others, but with canvases of their own that lie above.
    Names MustHave{"Debug", "DevStatistics", "Notifications", "Tutorial", "Alerts", "UIAnimations"};
    Names SPPreloadScreens{"Crash", "Game", "PostGame", "PreGame", "PreGamePause", "Pause"};
    Names MPPreloadScreens{"MultiplayerCrash",    "MultiplayerGame",    "MultiplayerPause",
                           "MultiplayerPostGame", "MultiplayerPreGame", "PreGamePause"};
    Names RankPreloadScreens{"RankCrash", "RankGame",    "RankPostGame",
                             "RankPause", "RankPreGame", "PreGamePause"};
    Names GarbageCollectionExceptions = [this] {
        Names names = SPPreloadScreens;
        names.insert(names.end(), MPPreloadScreens.begin(), MPPreloadScreens.end());
        return names;
    }();
};
