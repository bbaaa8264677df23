/*
 * Downloads the list of events and passes the first one to a single callback. Register answers
 * from the stored reply or starts the download, and Tell runs once the reply has been read.
 */
#include "rewards/SpecialEvents.h"

#include "core/AsyncProcessor.h"
#include "core/StartupState.h"
#include "core/persistance/Settings.h"
#include "engine/base/JsonNode.h"
#include "engine/net/WebRequest.h"

namespace {

struct Settings {
    std::string Server;  // with its scheme, and without a path
    void Describe(Fields& fields) { fields("Server", Server); }
};

}  // namespace

void SpecialStuffDownloader::Register(Action<const std::optional<EventData>&> callback) {
    // Stored before anything is asked, so that Tell finds it. A second Register replaces the first
    // callback.
    _eventCallback = std::move(callback);
    if (_latestData) {
        Tell();
    } else {
        Refresh();
    }
}

void SpecialStuffDownloader::Refresh() {
    Settings settings;
    qvt::core::persistance::LoadSettings("SpecialEvents", settings);
    // One download at a time, and none without an address or an object to run the routine.
    if (_refreshing || settings.Server.empty() || !StartupState::MB) return;
    _refreshing = true;
    StartupState::MB->StartRoutine(Download(settings.Server + "/stunt/server.php"));
}

Routine SpecialStuffDownloader::Download(std::string address) {
    WebRequest request = WebRequest::Get(address);
    co_await request.Finished();
    // Even a reply that can't be parsed is kept, as an empty list, so a later Register is told of
    // no event instead of asking again.
    _latestData = Read(request.Text());
    _refreshing = false;
    Tell();
}

SpecialStuffDownloader::SpecialStuff SpecialStuffDownloader::Read(const std::string& reply) {
    SpecialStuff stuff;
    std::optional<JsonNode> document = JsonNode::Parse(reply);
    if (!document) return stuff;
    const JsonNode& events = (*document)["SpecialEvents"];
    for (int i = 0; i < events.Count(); ++i)
        stuff.SpecialEvents.push_back(
            {static_cast<EventData::EventType>(events[i]["Type"].AsInt()), events[i]["ValidUntil"].AsLong()});
    return stuff;
}

void SpecialStuffDownloader::Tell() const {
    const std::vector<EventData>& events = _latestData->SpecialEvents;
    _eventCallback(events.empty() ? std::nullopt : std::optional(events.front()));
}
