#pragma once

#include <functional>
#include <string>
#include <string_view>

// The one place that lines for developers go to. Safe from any thread.
class Log {
public:
    enum class Level { Info, Warning, Error };

    static void Info(std::string_view line) { Write(Level::Info, line); }
    static void Warning(std::string_view line) { Write(Level::Warning, line); }
    static void Error(std::string_view line) { Write(Level::Error, line); }
    static void Write(Level level, std::string_view line);

    // Tests and the development console listen here; the lines still go to standard error.
    static void SetListener(std::function<void(Level, const std::string&)> listener);
    // Whoever keeps the errors for later.
    static void SetErrorReporter(std::function<void(const std::string&)> reporter);
};
