/*
 * Turns reports into JSON on disk. Track joins the properties, converts them and appends one line
 * to the event file, while the User methods read the whole player file, change it and write it
 * back. Callers reach the library through Current, which is the built-in one unless Use has put in
 * another.
 */
#include "analytics/EventLibrary.h"

#include <nlohmann/json.hpp>

#include "core/ServerTime.h"
#include "engine/Device.h"
#include "engine/base/Digest.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

using Json = nlohmann::ordered_json;

namespace {

EventLibrary usual;
EventLibrary* current = &usual;

std::string EventsFile() { return Files::Folder() + "/events.log"; }
std::string PlayerFile() { return Files::Folder() + "/player.json"; }

Json ToJson(const PropertyValue& value) {
    // As a double, 1.52 would be written with all the digits of its rounding.
    if (const float* number = std::get_if<float>(&value)) return ParseDouble(ToText(*number)).value_or(0);
    return std::visit([](const auto& plain) { return Json(plain); }, value);
}

Json ReadPlayer() {
    // The last argument turns exceptions off: broken text gives a value that is no object, and the
    // player then starts out empty, as with a missing file.
    Json player = Json::parse(Files::Read(PlayerFile()).value_or("{}"), nullptr, false);
    return player.is_object() ? player : Json::object();
}

void WritePlayer(const Json& player) {
    // Bytes that aren't valid UTF-8 are replaced; by default dump would throw on them.
    Files::Keep(PlayerFile(), player.dump(4, ' ', false, Json::error_handler_t::replace));
}

}  // namespace

EventLibrary& EventLibrary::Current() { return *current; }
// Takes no ownership: the library must live until another one is put in.
void EventLibrary::Use(EventLibrary* library) { current = library ? library : &usual; }

void EventLibrary::Start(const Settings& settings) { _settings = settings; }

// Not the one by which the game server knows him.
std::string EventLibrary::DistinctId() const {
    // The prefix makes this differ from a plain digest of the device's id. Of the 64 hex digits
    // the first 32 are kept.
    return Sha256Hex("reports " + Device::UniqueId()).substr(0, 32);
}

void EventLibrary::Identify(const std::string& id) { _user = id; }

void EventLibrary::TrackInstall() {
    constexpr const char* key = "InstallReported";
    if (Preferences::GetInt(key) == 1) return;
    // Marked before the event is written, so a failure in between loses the report rather than
    // doubling it.
    Preferences::SetInt(key, 1);
    Track("install", {});
}

PropertySet EventLibrary::Complete(const PropertySet& properties) const {
    // With level 1 here, 2 from the provider and 3 from the event, 3 is reported, in the place
    // where the key first stood.
    PropertySet all = _superProperties;
    if (_provider) all.Merge(_provider());
    all.Merge(properties);
    return all;
}

void EventLibrary::Track(const std::string& eventName, const PropertySet& properties) {
    Json line = {{"event", eventName}, {"time", ServerTime::Now().ToUnix()}, {"user", _user}};
    // Refers into `line`, so no key may be added to `line` afterwards: an ordered_json keeps its
    // members in a vector, which may move them.
    Json& all = line["properties"] = Json::object();
    for (const auto& [key, value] : Complete(properties)) all[key] = ToJson(value);

    Files::AppendLine(EventsFile(), line.dump(-1, ' ', false, Json::error_handler_t::replace),
                      static_cast<std::size_t>(_settings.MaxBytes));
}

void EventLibrary::SetSuperProperties(const PropertySet& properties) { _superProperties.Merge(properties); }

void EventLibrary::SetDynamicSuperProperties(std::function<PropertySet()> provider) {
    _provider = std::move(provider);
}

void EventLibrary::UserSet(const PropertySet& properties) {
    Json player = ReadPlayer();
    for (const auto& [key, value] : properties) player[key] = ToJson(value);
    WritePlayer(player);
}

void EventLibrary::UserSetOnce(const PropertySet& properties) {
    Json player = ReadPlayer();
    for (const auto& [key, value] : properties)
        if (!player.contains(key)) player[key] = ToJson(value);
    WritePlayer(player);
}

void EventLibrary::UserAdd(const PropertySet& numbers) {
    Json player = ReadPlayer();
    for (const auto& [key, value] : numbers) {
        Json number = ToJson(value);
        // Text and booleans are skipped. A key that is absent or holds no number counts from 0,
        // and the sum is stored as a double.
        if (!number.is_number()) continue;
        double before = player.contains(key) && player[key].is_number() ? player[key].get<double>() : 0;
        player[key] = before + number.get<double>();
    }
    WritePlayer(player);
}
