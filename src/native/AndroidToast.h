#pragma once

#include <string>

// A short message over everything, which goes by itself after two seconds.
class AndroidToast {
public:
    static void Show(const std::string& message);  // from any thread; returns at once

private:
    static void ShowRunnable(const std::string& message);
};
