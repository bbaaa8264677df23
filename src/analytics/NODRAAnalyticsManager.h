#pragma once

class NODRAAnalyticsManager {
public:
    static void Initialize() {}
    static void track() {}
};
