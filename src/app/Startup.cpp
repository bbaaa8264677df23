/*
 * Brings the game up in a fixed order, then relays frames, pause, focus and quit to the modules
 * and the SDK handler. OnCreate registers the modules, OnStart initialises them and sets off
 * DoInAJiffy, which does a group of steps, reports progress and lets a frame pass before the next
 * group. Later work hangs on flags: mStarted opens the module ticks, Initialized the command
 * queue, and _isLoaded what needs a finished start.
 */
#include "app/Startup.h"

#include "ads/GDPRManager.h"
#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "app/GameStartManager.h"
#include "app/LoadingSceneBehaviour.h"
#include "app/ModuleManager.h"
#include "app/QualitySettingsManager.h"
#include "core/ServerTime.h"
#include "core/TableManager.h"
#include "data/DataManager.h"
#include "data/GarageCharacterSpriteCache.h"
#include "data/Localization.h"
#include "data/LocationData.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"
#include "engine/storage/Files.h"
#include "native/W7SdkHandler.h"
#include "online/GhostFallbackManager.h"
#include "online/MultiplayerManager.h"
#include "online/PlayerCountryManager.h"
#include "online/RankManager.h"
#include "race/GameManager.h"
#include "rewards/DailyCheckInManager.h"
#include "rewards/EventManager.h"
#include "rewards/NotificationManager.h"
#include "rewards/ReturningRewardService.h"
#include "rewards/RollOverDay.h"
#include "rewards/gifts/BikeForStarsOfferManager.h"
#include "screens/home/MainLevelsBehaviour.h"
#include "screens/online/OpenRace.h"
#include "ui/AlertManager.h"
#include "ui/AudioController.h"
#include "ui/CanvasHelper.h"
#include "ui/UIManager.h"

using FrameWork::ModuleManager;

template struct Registered<Startup>;

void Startup::Describe(Fields& fields) { fields("defaultScreenType", defaultScreenType); }

// Goes by the names in the scene, so a renamed camera drops out of the switch; a name that isn't
// found is passed over.
void Startup::SetCamerasEnabled(bool setEnabled) {
    for (const char* name : {"UICamera", "Main Camera"})
        if (Ref<Camera> camera = Camera::Find(name)) camera->SetEnabled(setEnabled);
}

void Startup::RegSubModule() {
    ModuleManager::Register(GDPRManager::Instance());
    ModuleManager::Register(TableManager::Instance());
    ModuleManager::Register(GameStartManager::Instance());
}

void Startup::OnCreate() {
    instance = this;
    RegSubModule();
    Time::Scale = 1;
    // MB carries the server time routine that DoInAJiffy starts.
    MB = Object().GetOrAdd<AsyncProcessor>();
    // These two go on while an advertisement covers the game.
    Standstill::Spare(*this);
    Standstill::Spare(*MB);
}

void Startup::OnStart() {
    SetCamerasEnabled(false);  // the scene has all its cameras by now
    ModuleManager::Instance().Init();
    // Opens the module ticks in OnFrame and OnLateFrame, which must not come before Init.
    mStarted = true;
    W7SdkHandler::Instance().onStart();
    StartRoutine(DoInAJiffy());
}

// --- Each frame ---

void Startup::OnFrame() {
    // A standstill holds back only the queued commands; the rest of the frame still runs.
    if (!Standstill::IsOn()) ReissueCommand();
    TellIfNothingIsSaved();
    if (!mStarted) return;
    ModuleManager::Instance().FrameTick();
    ModuleManager::Instance().LogicFrame();
    W7SdkHandler::Instance().onUpdate(1);
}

// Once, when there is a screen to tell it on.
void Startup::TellIfNothingIsSaved() {
    if (_hasToldOfSaving || !_isLoaded || !Files::IsStuck()) return;
    _hasToldOfSaving = true;
    AlertManager::Instance().Call(Translated("App:NotSaved"), AlertType::Error);
}

// Commands that need a frame of their own wait in a queue. Each takes itself out when it is carried out.
void Startup::ReissueCommand() {
    if (!Initialized || GameManager::commandQueue.empty()) return;
    // A command runs on every second frame at most. With two in the queue and wait at 1, the first
    // frame counts down, the second runs the first command and sets wait to 1, the third counts
    // down and the fourth runs the second command. An empty queue leaves wait untouched.
    if (wait > 0) {
        --wait;
    } else {
        GameManager::ExecuteCommand(GameManager::commandQueue.front());
        wait = 1;
    }
}

void Startup::OnLateFrame() {
    if (mStarted) ModuleManager::Instance().LateFrameTick();
    // Comes after the modules' late tick, and runs even before the modules have started.
    DataManager::FlushIfDue();
}

void Startup::OnPause(bool paused) {
    ModuleManager::Instance().PauseChanged(paused);
    W7SdkHandler::Instance().onAppPause(paused);
}

void Startup::OnFocus(bool focused) {
    W7SdkHandler::Instance().onAppFocus(focused);
    if (Initialized) NotificationManager::Instance().ChangeFocus(focused);
    TAManager::Instance().LoginEvents.CheckActiveTime(focused);
    // Read before Invalidate below, after which the clock stands still, so the close time is the
    // moment the focus went.
    DateTime now = ServerTime::Now();
    if (focused) {
        // Until the first answer has come this asks nothing, since a new question would give up
        // the one that DoInAJiffy is waiting for.
        if (ServerTime::Initialized) ServerTime::UpdateServerTime();
        return;
    }
    // The gift for coming back is reckoned from it, and may still wait.
    if (_isLoaded && !UIManager::IsScreenActive(GameScreenType::PopupReturningReward))
        DataManager::LastCloseTimestamp = now;
    // Must follow the new close time, or this flush would come too early for it.
    DataManager::Flush();
    ServerTime::Invalidate();
}

void Startup::OnQuit() {
    OpenRace::Close();
    W7SdkHandler::Instance().onAppQuit();
}

void Startup::OnDestroy() { ModuleManager::Instance().Finish(); }

// --- The start, one step in each frame ---

Routine Startup::Progress(float progress) {
    // The value is reported before the frame is given up, so the loading screen can draw it before
    // the next step holds up the main loop.
    MainSceneLoadingProgress::OnProgressChanged(progress);
    co_await NextFrame();
}

Routine Startup::DoInAJiffy() {
    // This wait has no time limit: the whole start, the server time included, depends on it.
    co_await Until([] { return GDPRManager::Instance().IsInited(); });
    // The handle lies in ServerTime, where other code can reach the request. The start waits for
    // the routine to end and not for an answer, so later steps must not take
    // ServerTime::Initialized for granted.
    ServerTime::ServerTimeRequest = MB->StartRoutine(ServerTime::GetServerTime());
    co_await ServerTime::ServerTimeRequest;
    co_await Progress(0.28f);

    RankManager::Init();
    RankManager::GetSundayTime();
    DataManager::Init();
    GarageCharacterSpriteCache::Default().PreloadAll();
    AudioController::Init();
    co_await Progress(0.415f);

    MultiplayerManager::Init();
    GhostFallbackManager::Init();
    QualitySettingsManager::Init();
    UIManager::Init();
    NotificationModel::Instance().Initialize();
    if (DataManager::FirstTimer) MakeRideFolders();
    co_await Progress(0.445f);

    BikeForStarsOfferManager::Init();
    UIManager::SwitchScreen(defaultScreenType);
    // The first screen is already open, but its animation is held and the canvas hidden while the
    // remaining steps run. Both are undone at the end, so the player sees it only when it is
    // ready.
    AnimateHome(false);
    ShowScreens(false);
    co_await Progress(0.73f);

    PlayerCountryManager::Init();
    co_await Progress(0.775f);

    LocationManager::DefineLocations();
    co_await Progress(0.805f);

    MultiplayerManager::CleanUpOldFiles();
    ReturningRewardService::Instance().Check();
    DailyCheckInManager::Instance().Init();
    co_await Progress(0.85f);

    EventManager::Instance().Check();
    co_await Progress(0.91f);

    TALoginEvents& logins = ThinkingAnalyticsManager::Instance().loginEvents;
    logins.TrackActiveLogin();
    logins.TrackAppOpen();
    logins.TrackInstallTime();
    DataManager::Flush();
    SetCamerasEnabled(true);
    co_await Progress(1.01f);

    if (Initialized) CheckIfOnline();
    // With the frame that Progress gave up, three frames pass between the cameras coming on and
    // the loading screen going away.
    co_await NextFrame();
    co_await NextFrame();

    AnimateHome(true);
    if (LoadingSceneBehaviour::Default) LoadingSceneBehaviour::Default->Hide();
    ShowScreens(true);
    // Set long after ReturningRewardService has made its check. Losing the focus during the start
    // therefore leaves the old close time alone, which that reward is reckoned from.
    _isLoaded = true;
    RollOverDay();
}

void Startup::MakeRideFolders() const {
    for (const char* folder : {"/sp-rides/", "/mp-cache/", "/rank-cache/"})
        Files::MakeFolder(Files::Folder() + folder);
}

void Startup::AnimateHome(bool plays) {
    if (MainLevelsBehaviour::Default) MainLevelsBehaviour::Default->SetData({plays, plays, plays, 1});
}

void Startup::ShowScreens(bool shows) {
    if (CanvasHelper::Default) CanvasHelper::Default->GetCanvas()->SetEnabled(shows);
}

void Startup::CheckIfOnline() {
    // The callback ignores its argument, which is true whenever it is called. Without an answer
    // from the server the routine just keeps waiting, and multiplayer isn't started from here.
    StartRoutine(checkInternetConnection(Action<bool>::Free([](bool) { MultiplayerManager::MPStartup(); })));
}

Routine Startup::checkInternetConnection(Action<bool> callback) {
    co_await Until([] { return ServerTime::Initialized; });
    callback(true);
}
