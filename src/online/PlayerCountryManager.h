#pragma once

class PlayerCountryManager {
public:
    static void Init() {}
};
