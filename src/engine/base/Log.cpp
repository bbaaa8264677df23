#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace {

std::recursive_mutex mutex;
std::function<void(Log::Level, const std::string&)> listener;

}  // namespace

void Log::Write(Level level, std::string_view line) {
    std::lock_guard lock(mutex);
    const char* mark = level == Level::Error ? "error: " : level == Level::Warning ? "warning: " : "";
    std::fprintf(stderr, "%s%.*s\n", mark, static_cast<int>(line.size()), line.data());
    if (listener) listener(level, std::string(line));
}

void Log::SetListener(std::function<void(Level, const std::string&)> newListener) {
    std::lock_guard lock(mutex);
    listener = std::move(newListener);
}
