#pragma once

// Sets up the crash reporter.
class BuglyManager {
public:
    static bool Init();
};
