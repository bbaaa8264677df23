#include "online/OpponentSearch.h"

#include "bike/GameReplay.h"
#include "core/SaveFileOperations.h"
#include "core/StartupState.h"
#include "core/TelemetryManager.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "online/RequestError.h"

static constexpr int MostRequests = 2;
static constexpr std::size_t LargestRide = 8u << 20;

void OpponentSearch::Begin(OpponentSearch search, Action<bool> resultCallback) {
    Stop();
    _callback = resultCallback;
    _search = StartupState::MB->StartRoutine(Run(std::move(search), std::move(resultCallback)));
}

void OpponentSearch::Stop() {
    _search.Stop();  // before what it waits for, else it would go on
    _ride.Stop();
}

void OpponentSearch::Cancel() {
    if (!_search.IsRunning()) return;
    Stop();
    _callback(false);
}

// An answer that can't be used is asked for once more.
Routine OpponentSearch::Run(OpponentSearch search, Action<bool> resultCallback) {
    for (int count = 1;; ++count) {
        std::shared_ptr<ServerReply> reply = GameServer::Ask(search.Method, search.Fields);
        std::function<bool()> hasCome = [reply] { return reply->HasCome; };
        co_await Until(hasCome);
        bool isAccepted = false;
        if (!reply->Body.empty())
            ServerReply::Read(reply->Body,
                              [&](const JsonNode& answer) { isAccepted = search.Accept(answer); });
        if (isAccepted) {
            _ride = StartupState::MB->StartRoutine(search.LoadRide(resultCallback));
            co_await _ride;
            co_return;
        }
        if (reply->Body.empty() || count == MostRequests) {
            resultCallback(false);
            search.TellWhatIsWrong(*reply);
            co_return;
        }
        Log::Warning("the opponent can't be used; another one is asked for");
        co_await NextFrame();
    }
}

// Rides come from other players. One that can't be true reads as empty.
bool RideDownload::IsRide(const std::string& file) {
    std::string text;
    return qvt::core::saveio::SaveFileOperations::ReadTextFile(file, 1, text) == 0 &&
           !ReplayData::FromJson(text).Replay.Frames.empty();
}

Routine RideDownload::Run(std::string url, std::string file, std::function<bool()> useShippedRide,
                          Action<bool> callback) {
    if (IsBusy()) co_await RealSeconds(SecondsToWait);
    std::optional<Slot> slot(std::in_place);
    WebRequest request = WebRequest::Download(url, file, MostSeconds, LargestRide);
    std::function<bool()> isDone = [request] { return request.IsDone(); };
    co_await Until(isDone);
    slot.reset();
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

// The way out while the player waits.
class CancelSearchBehaviour : public Component {
public:
    void OnCreate() override { Get<Button>()->Clicked.Add(&OpponentSearch::Cancel); }
};

template struct Registered<CancelSearchBehaviour>;
