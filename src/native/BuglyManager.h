#pragma once

class BuglyManager {
public:
    static bool Init() { return true; }
};
