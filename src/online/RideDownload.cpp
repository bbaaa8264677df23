/*
 * Downloads an opponent's ride, checks that it can be replayed and reports through the callback
 * whether there is a ride to race against. A failed load ends with a message to the player, while
 * an unreadable file is deleted and a shipped ride tried instead. Slots count the downloads under
 * way.
 */
#include "online/RideDownload.h"

#include <optional>

#include "bike/GameReplay.h"
#include "core/SaveFileOperations.h"
#include "core/TelemetryManager.h"
#include "engine/base/Log.h"
#include "engine/net/WebRequest.h"
#include "engine/storage/Files.h"
#include "online/RequestError.h"

static constexpr std::size_t LargestRide = 8u << 20;  // packed or not: a small file can hold a huge text

// Rides come from other players. One that can't be true reads as empty.
static bool IsRide(const std::string& file) {
    std::string text;
    // The size is checked before parsing, so an oversized text never reaches the parser.
    return qvt::core::saveio::SaveFileOperations::ReadTextFile(file, 1, text) == 0 &&
           text.size() <= LargestRide && !ReplayData::FromJson(text).Replay.Frames.empty();
}

Routine RideDownload::Run(std::string url, std::string file, std::function<bool()> useShippedRide,
                          Action<bool> callback) {
    // It waits a single time, then begins whether or not a slot has become free.
    if (IsBusy()) co_await RealSeconds(SecondsToWait);
    // Held in an optional so that it can be given back as soon as the transfer ends, before the
    // file is read and the callback runs.
    std::optional<Slot> slot(std::in_place);
    WebRequest request = WebRequest::Download(url, file, MostSeconds, LargestRide);
    co_await request.Finished();
    slot.reset();
    // NotStored is no failed load: it goes on to the check below, where a shipped ride can step
    // in.
    if (!request.Error().empty() && request.Error() != NotStored) {
        Log::Error("the opponent's ride can't be loaded: " + request.Error());
        callback(false);
        RequestError::Show(request.Error() == "Request timeout" ? RequestError::TooSlow()
                                                                : RequestError::Of(request.Error()));
        co_return;
    }
    if (IsRide(file)) {
        callback(true);
        co_return;
    }
    Log::Error("the opponent's ride can't be stored or read; one that ships with the game takes its place");
    TelemetryManager::EventGhostFail("downloaded_unreadable", file);
    Files::Delete(file);
    bool hasShippedRide = useShippedRide();
    callback(hasShippedRide);
    if (!hasShippedRide) RequestError::Show(RequestError::Offline());
}
