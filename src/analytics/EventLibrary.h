#pragma once

#include <functional>
#include <string>

#include "analytics/PropertySet.h"

// Keeps what is reported of the players, for whoever runs the game: each event is a line of JSON in
// `events.log` among the player's files, and what is known of the player himself stands in `player.json`.
// Tests put in one of their own.
class EventLibrary {
public:
    struct Settings {
        std::string AppId;
        int MaxBytes = 4'000'000;  // of events; then the file begins anew, and the full one is kept beside it
    };

    virtual ~EventLibrary() = default;
    virtual void Start(const Settings& settings);
    virtual std::string DistinctId() const;  // made for this installation
    virtual void Identify(const std::string& id);
    virtual void TrackInstall();  // once for each installation

    // Each event gets the super properties, then those of the provider, then its own: the later ones hold.
    virtual void Track(const std::string& eventName, const PropertySet& properties);
    virtual void SetSuperProperties(const PropertySet& properties);
    // Only the last provider counts.
    virtual void SetDynamicSuperProperties(std::function<PropertySet()> provider);

    virtual void UserSet(const PropertySet& properties);
    virtual void UserSetOnce(const PropertySet& properties);
    virtual void UserAdd(const PropertySet& numbers);
    virtual void Flush() {}  // every line is written at once

    static EventLibrary& Current();
    static void Use(EventLibrary* library);  // none: the usual one

protected:
    PropertySet Complete(const PropertySet& properties) const;

private:
    Settings _settings;
    std::string _user;
    PropertySet _superProperties;
    std::function<PropertySet()> _provider;
};
