/*
 * Starts the reporting library and passes reports on to it. Init creates a template from the
 * resources, whose component hands its settings to the library, and then identifies the player and
 * tracks the install. All other methods go straight to the current library, so no report is held
 * here.
 */
#include "analytics/ThinkingAnalyticsManager.h"

#include "analytics/EventLibrary.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"

namespace {

// Stands in the scene and starts the library with its settings.
class ThinkingAnalytics : public Component {
public:
    void Describe(Fields& fields) override {
        fields("AppId", _settings.AppId);
        fields("MaxBytes", _settings.MaxBytes);
    }
    // Passes on the settings that Describe has filled by then.
    void OnCreate() override { EventLibrary::Current().Start(_settings); }

private:
    EventLibrary::Settings _settings;
};

}  // namespace

// The component's class is local to this file, so its registration has to stand here too.
template struct Registered<ThinkingAnalytics>;

bool ThinkingAnalyticsManager::Init() {
    // If the template can't be loaded, this step is passed over and Init still goes on and returns
    // true.
    if (Ref<Template> settings = Resources::Load<Template>("Prefabs/UI/ThinkingAnalytics"))
        settings->Create();
    EventLibrary& library = EventLibrary::Current();
    // The library gets its own id back, the same one that GetDeviceId gives out.
    library.Identify(library.DistinctId());
    library.TrackInstall();
    return true;
}

void ThinkingAnalyticsManager::Finish() { EventLibrary::Current().Flush(); }

void ThinkingAnalyticsManager::Track(const std::string& eventName, const PropertySet& properties) {
    EventLibrary::Current().Track(eventName, properties);
}
void ThinkingAnalyticsManager::UserSet(const PropertySet& properties) {
    EventLibrary::Current().UserSet(properties);
}
void ThinkingAnalyticsManager::UserSetOnce(const PropertySet& properties) {
    EventLibrary::Current().UserSetOnce(properties);
}
// A single number is wrapped in a set, so both forms take the same way.
void ThinkingAnalyticsManager::UserAdd(const std::string& name, double number) { UserAdd({{name, number}}); }
void ThinkingAnalyticsManager::UserAdd(const PropertySet& numbers) {
    EventLibrary::Current().UserAdd(numbers);
}
void ThinkingAnalyticsManager::SetSuperProperties(const PropertySet& properties) {
    EventLibrary::Current().SetSuperProperties(properties);
}

std::string ThinkingAnalyticsManager::GetDeviceId() const { return EventLibrary::Current().DistinctId(); }
