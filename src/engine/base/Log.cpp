/*
 * Writes each line to standard error, then hands it to a listener for all levels and a reporter
 * for errors only, under one mutex.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace {

// Recursive because the callbacks run while it is held, and one that logs locks it again.
std::recursive_mutex mutex;
std::function<void(Log::Level, const std::string&)> listener;
std::function<void(const std::string&)> errorReporter;

}  // namespace

void Log::Write(Level level, std::string_view line) {
    std::lock_guard lock(mutex);
    const char* mark = level == Level::Error ? "error: " : level == Level::Warning ? "warning: " : "";
    // The view need not end in a zero byte, so its length is passed.
    std::fprintf(stderr, "%s%.*s\n", mark, static_cast<int>(line.size()), line.data());
    if (listener) listener(level, std::string(line));
    if (errorReporter && level == Level::Error) errorReporter(std::string(line));
}

void Log::SetListener(std::function<void(Level, const std::string&)> newListener) {
    std::lock_guard lock(mutex);
    listener = std::move(newListener);
}

void Log::SetErrorReporter(std::function<void(const std::string&)> reporter) {
    std::lock_guard lock(mutex);
    errorReporter = std::move(reporter);
}
