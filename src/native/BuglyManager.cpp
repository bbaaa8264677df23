#include "native/BuglyManager.h"

#include "core/persistance/Settings.h"
#include "engine/Device.h"
#include "native/library/CrashReporter.h"

bool BuglyManager::Init() {
    struct {
        std::string AppId;
        void Describe(Fields& fields) { fields("AppId", AppId); }
    } settings;
    qvt::core::persistance::LoadSettings("CrashReporter", settings);
    CrashReporter::SetDebugMode(false);
    CrashReporter::ReportErrors(true);  // what a component throws is one; the game goes on after it
    CrashReporter::Start(settings.AppId);
    CrashReporter::EnableExceptionHandler();
    CrashReporter::SetUserId(Device::UniqueId());
    return true;
}
