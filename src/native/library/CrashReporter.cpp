/*
 * Catches fatal signals and uncaught exceptions and writes them into crash.log, and passes errors
 * of the log to errors.log. Start and SetUserId prepare the path and the first line beforehand, as
 * the handlers run when little still works. Start must come before a crash can be written, and
 * SetDebugMode before Start to have an effect.
 */
#include "native/library/CrashReporter.h"

#include <execinfo.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <exception>

#include "engine/Device.h"
#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace {

// A crash must not ask for memory, so all that it writes lies ready.
std::array<char, 4096> crashFile{};
// The first line of the file, cut at 1023 characters if it is longer.
std::array<char, 1024> head{};
std::array<char, 64 * 1024> signalStack;

std::string app, user;
bool talks = false;

void Say(int file, const char* text) { [[maybe_unused]] auto written = write(file, text, std::strlen(text)); }

// Without Start the path is empty, open fails and nothing is written. Each crash replaces the one
// before.
void WriteCrash(const char* reason, const char* detail = "") {
    int file = open(crashFile.data(), O_WRONLY | O_CREAT | O_TRUNC, 0600);  // it names the player
    if (file < 0) return;
    fchmod(file, 0600);  // it may be there already, and open to all
    for (const char* text : {static_cast<const char*>(head.data()), reason, detail, "\n"}) Say(file, text);
    std::array<void*, 64> calls;
    backtrace_symbols_fd(calls.data(), backtrace(calls.data(), calls.size()), file);
    close(file);
}

void OnSignal(int signal) {
    const char* reason = signal == SIGSEGV   ? "reached for memory that isn't there"
                         : signal == SIGFPE  ? "calculated what can't be"
                         : signal == SIGABRT ? "gave up"
                                             : "stopped by the system";
    WriteCrash(reason);
    // The signal is blocked while its handler runs, so this one waits until OnSignal returns and
    // then ends the process.
    std::raise(signal);  // the system's own handler is back in its place
}

void OnTerminate() {
    // Otherwise abort below would enter OnSignal, and "gave up" would overwrite the reason written
    // here.
    std::signal(SIGABRT, SIG_DFL);
    try {
        // Throwing it again is the way to learn its type and reach what().
        if (std::exception_ptr error = std::current_exception()) std::rethrow_exception(error);
        WriteCrash("ended without a reason");
    } catch (const std::exception& error) {
        WriteCrash("nobody caught: ", error.what());
    } catch (...) {
        WriteCrash("nobody caught something that is no exception");
    }
    std::abort();
}

void PrepareHead() {
    std::snprintf(head.data(), head.size(), "%s %s, %s on %s, player %s\n", app.c_str(),
                  Device::AppVersion.c_str(), Device::Model.c_str(), Device::System.c_str(), user.c_str());
}

void Append(const std::string& line) {
    constexpr std::size_t MostBytes = 200'000;
    Files::AppendLine(Files::Folder() + "/errors.log", DateTime::UtcNow().Format() + ' ' + line, MostBytes);
}

}  // namespace

void CrashReporter::SetDebugMode(bool isOn) { talks = isOn; }

void CrashReporter::ReportErrors(bool isOn) {
    Log::SetErrorReporter(isOn ? Append : std::function<void(const std::string&)>());
}

void CrashReporter::Start(const std::string& appId) {
    app = appId;
    std::snprintf(crashFile.data(), crashFile.size(), "%s/crash.log", Files::Folder().c_str());
    PrepareHead();
    if (talks) Log::Info(std::string("a crash would be written into ") + crashFile.data());
}

void CrashReporter::EnableExceptionHandler() {
    std::array<void*, 1> first;
    backtrace(first.data(), 1);  // the first call loads what it needs
    std::set_terminate(OnTerminate);
    stack_t stack{.ss_sp = signalStack.data(), .ss_flags = 0, .ss_size = signalStack.size()};
    // The stack is given to the calling thread alone.
    sigaltstack(&stack, nullptr);
    struct sigaction action {};
    action.sa_handler = OnSignal;
    // ONSTACK lets the handler run even when the thread's own stack is full; RESETHAND puts the
    // default back as it starts, so that raise does not come here again.
    action.sa_flags = static_cast<int>(SA_ONSTACK | SA_RESETHAND);
    for (int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) sigaction(signal, &action, nullptr);
}

void CrashReporter::SetUserId(const std::string& id) {
    user = id;
    PrepareHead();
}
