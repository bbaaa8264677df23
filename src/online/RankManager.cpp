#include "online/RankManager.h"

void RankManager::Init() {
    rankCount = winCount = Integral = 0;
    CurrentLevel = Section = BestLevel = 1;
    RaceStart = 4;
    dailyFirstEnter = false;
}

void RankManager::ListKeys(RecordKeys& keys) {
    keys("rankCount", rankCount);
    keys("winCount", winCount);
    keys("CurrentLevel", CurrentLevel);
    keys("Integral", Integral);
    keys("Section", Section);
    keys("RaceStart", RaceStart);
    keys("BestLevel", BestLevel);
    keys("DailyFirstEnter", dailyFirstEnter);
}
