// Puts the bike back onto the track, and everything else as it was.

#include <algorithm>

#include "bike/BikeCamera.h"
#include "bike/BikeControl.h"
#include "bike/BikeDirtBehaviour.h"
#include "bike/BikeEntityTrigger.h"
#include "bike/BikeInputDevice.h"
#include "bike/BikeInputFile.h"
#include "bike/BikeManager.h"
#include "bike/BikeResetForces.h"
#include "bike/BikeStateData.h"
#include "bike/ExhaustBehaviour.h"
#include "bike/RiderAnimationControl.h"
#include "bike/UIInput.h"
#include "core/StartupState.h"
#include "data/LevelData.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/physics/Physics.h"
#include "engine/render/ParticleSystem.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "level/IResettable.h"
#include "level/LevelManager.h"
#include "objects/PSCheckpoint.h"
#include "objects/PSPreloadObject.h"
#include "objects/PickupManager.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "ui/AudioController.h"
#include "ui/ScreenWipe.h"
#include "ui/TutorialService.h"
#include "ui/UIManager.h"
#include "ui/UiManagerExtension.h"

using BoostType = BoostManager::BoostType;

void GameManager::ResetGame(bool hardReset, bool crashReset) {
    // Init comes back here through its own call of ResetGame. By then it has found the new ghost,
    // AddGhost returns false, and the second pass goes on to the end.
    if (lastCommand == GameCommand::RetryGame && AddGhost())
        return Init(LevelRecord);  // the race has one more bike now
    TutorialService::Tutorial().PressedButton(ITutorial::RESTARTED);
    AllReady = false;
    ++TotalTimesRestarted;
    AudioController::StopSound("NitroActive");
    // Who has finished begins anew.
    if (hardReset || (playerState && playerState->finished)) Timecheckpoints.clear();
    AudioController::TuneUpThemeSound();
    underWater = false;
    if (!initialized) return;

    IsPaid = true;
    // The member, not the parameter, counts from here on: PlaceAtStart may turn a soft restart
    // into a hard one, and the ghost, the boosters and SettleBike must learn of it.
    HardReset = hardReset;
    if (start && player) {
        if (LevelManager::isEditMode) {
            LevelManager::ResetTracker();
            GetAllObjects();
        }
        // The order matters. ResetTriggers restores the glass that the bike may land on and finds
        // the magnet that DropOntoGround moves; PlaceBike sets the spot that the ground is then
        // searched from.
        ResetTriggers();
        playerInput->passInputToControl = true;
        playerState->Reset();
        playerControl->SetEnabled(false);
        PlaceBike(hardReset, crashReset);
        playerInput->Reset();
        DropOntoGround();
        ResetBike();
        ResetObjects();
        ShowChildren(crash, false);
    }

    if (IsTimedRace()) {
        // A copy, because its crates are moved away in the next line, while the stored checkpoint
        // must still have them for the restart after this one.
        CheckPointData last = Timecheckpoints.empty() ? CheckPointData() : Timecheckpoints.rbegin()->second;
        PickupManager::ResetPickups(last.CoinCount, std::move(last.Crates));
    }
    // In a timed race the ghost starts over only when the player goes back to the start. Against
    // others it is placed once per level, since an opponent does not wait for the player's
    // restarts.
    if (IsTimedRace() ? HardReset : _resetOnLevelInit) ResetGhost();  // it begins with the clock
    DropSpentBoosters();
    if (_resetOnLevelInit) UiManagerExtension::ShowingNameChange();
    // A restart may come while the last one is still settling. Two routines at once would both
    // freeze the bike and could both start the clock.
    restartRoutine.Stop();
    restartRoutine = StartupState::MB->StartRoutine(SettleBike(HardReset));
}

// --- Where the bike goes ---

void GameManager::ResetTriggers() {
    for (const Ref<SceneObject>& pane : panes) {
        // Objects may have gone since they were listed.
        if (!pane) continue;
        for (const Ref<IResettable>& glass : pane->GetAll<IResettable>()) glass->Reset();
        // Glass may belong to a group above it, which has a state of its own to put back.
        if (Ref<PSPreloadObject> group = pane->GetInParents<PSPreloadObject>()) group->Reset();
    }
    auto reset = [](Ref<SceneObject> trigger) {
        if (trigger)
            for (const Ref<Collider>& collider : trigger->GetAll<Collider>()) collider->SetEnabled(true);
        return trigger;
    };
    entityTrigger = reset(player->Find("entity_trigger"));
    if (entityTrigger)
        if (auto trigger = entityTrigger->Get<BikeEntityTrigger>()) trigger->Reset();
    // Searched from the parent, and its colliders are switched on again here after BikeJustDied
    // has switched them off.
    magnetTrigger = reset(player->Parent()->Find("magnet_trigger"));
}

void GameManager::PlaceBike(bool hardReset, bool crashReset) {
    bool canRevive = BoostManager::CheckIfBoostActive(BoostType::Revive);
    bool beforeFinish = false;
    Ref<SceneObject> target;
    // Without a checkpoint the rider starts over, unless an active second life can take him
    // further. Only a hard reset also resets the boosters.
    if (hardReset || (Timecheckpoints.empty() && !canRevive)) {
        PlaceAtStart();
        if (hardReset) BoostManager::ResetAllBoosts();
    } else {
        // The second life is for crashes: a restart that the player asks for goes to the last
        // checkpoint and does not use it.
        if (crashReset && canRevive && BoostManager::GetBoost(BoostType::Revive).Amount > 0)
            target = FindRevivePlace(beforeFinish);
        if (target) BoostManager::DeactivateBoost(BoostType::Revive);
        if (!target) target = LastCheckpoint();
        // Asked before the target, because FindRevivePlace names no place in this case and the
        // target may by now hold the last checkpoint.
        if (beforeFinish) {
            PlaceBeforeFinish();
        } else if (target) {
            PlaceAt(*target);
        } else {
            PlaceAtStart();
        }
    }
    // Above its place; it is dropped from there.
    player->SetLocalPosition({0, 3, 0});
    playerControl->PutWheelsInPlace();
}

void GameManager::PlaceAtStart() {
    // The parent carries the position and the bike itself the rotation; the bike's own offset is
    // set by PlaceBike afterwards.
    player->Parent()->SetPosition(start->Position());
    player->SetRotation(start->Rotation());
    Timecheckpoints.clear();
    _checkpointReachTime = 0;
    // ResetGame has already counted this restart, so the first checkpoint stores only those that
    // come after it.
    _checkpointReachRestarts = TotalTimesRestarted;
    AudioController::TuneUpThemeSound();
    // Makes the rest of ResetGame treat this as a full restart, also when a soft one ended up
    // here.
    HardReset = _resetTimer = true;
}

void GameManager::PlaceAt(const SceneObject& target) {
    SceneObject& root = *player->Parent();
    // Only x and y come from the target. A parent at z 1 stays there even if the checkpoint lies
    // at z 5.
    root.SetPosition(vec3(vec2(target.Position()), root.Position().z));
    player->SetRotation(target.Rotation());
    _resetTimer = false;
    // Nitro and shield do not outlast a return to the track; the second life is settled in
    // PlaceBike.
    BoostManager::DeactivateBoost(BoostType::Nitro);
    BoostManager::DeactivateBoost(BoostType::Invincibility);
}

void GameManager::PlaceBeforeFinish() {
    Ref<SceneObject> finish = Scene::FindWithTag("Finish");
    if (!finish) return PlaceAtStart();
    PlaceAt(*finish);
    // After PlaceAt, which would overwrite it: a finish at x 200 puts the bike at 197, clear of
    // the line that it has yet to cross.
    player->Parent()->SetPosition(player->Parent()->Position() - vec3(3, 0, 0));
}

static int IdOf(const Ref<SceneObject>& zone) {
    Ref<PSCheckpoint> checkpoint = ComponentOf<PSCheckpoint>(zone);
    // A zone without the component counts as id 0.
    return checkpoint ? checkpoint->Id : 0;
}

Ref<SceneObject> GameManager::LastCheckpoint() {
    // The entries are ordered by id, so this is the highest one reached, even if a lower one was
    // passed later.
    return Timecheckpoints.empty() ? Ref<SceneObject>() : Timecheckpoints.rbegin()->second.Checkpoint;
}

// A second life goes on at the next checkpoint, not at the last one.
Ref<SceneObject> GameManager::FindRevivePlace(bool& beforeFinish) {
    auto zoneWith = [](int id) {
        // Searched from the back, so of two zones with the same id the later one is taken. Zones
        // that are gone are skipped.
        auto found = std::find_if(checkpointZones.rbegin(), checkpointZones.rend(),
                                  [&](const auto& zone) { return zone && IdOf(zone) == id; });
        return found == checkpointZones.rend() ? Ref<SceneObject>() : *found;
    };
    int wanted = 0;
    if (Timecheckpoints.empty()) {
        // A level without checkpoints has only the finish ahead.
        beforeFinish = checkpointZones.empty();
        if (beforeFinish) return {};
        wanted = 69;
        // Nothing has been reached yet, so the lowest id is next: zones 3, 1 and 2 give 1.
        for (const auto& zone : checkpointZones) wanted = std::min(wanted, IdOf(zone));
    } else if (Timecheckpoints.size() == checkpointZones.size()) {
        // All zones are behind him, so again only the finish is left.
        beforeFinish = true;
        return {};
    } else {
        int highest = std::max(Timecheckpoints.rbegin()->first, 0);
        // With 1 and 2 reached in a level of four, zone 3 is wanted. If the ids have a gap there,
        // he goes on at 2.
        if (zoneWith(highest)) wanted = zoneWith(highest + 1) ? highest + 1 : highest;
    }
    Ref<SceneObject> place = zoneWith(wanted);
    // The caller copes with an empty place: it falls back to the last checkpoint, and then to the
    // start.
    if (!place) Log::Error("the level " + LevelState::CurrentLevelName + " has no place to start from");
    return place;
}

void GameManager::DropOntoGround() {
    vec3 place = player->Position();
    // The bike already hangs 3 units above its place. The ray begins 3 higher still, so that
    // ground just above the bike is found too, and looks 15 units down.
    auto hit = Physics::RayCast(vec2(place) + vec2(0, 3), {0, -1}, 15,
                                Layers::Mask({"Track", "Interactables", "InteractablesSpecial"}));
    float height = playerControl->BikeSettings.NewSettings.ResetHeight;
    // Ground at y 10 and a reset height of 1 put the bike at 11. If nothing is hit, it stays where
    // it hangs and falls from there.
    if (hit) player->SetPosition(vec3(hit->Point.x, hit->Point.y + height, place.z));
    // It would take the coins that lie where he fell, and are back by now.
    if (magnetTrigger) magnetTrigger->SetPosition(player->Position());
}

// --- Everything else ---

void GameManager::ResetBike() {
    playerControl->Reset();
    if (exhaustBehaviour) exhaustBehaviour->Reset();
    ResetRider();
    UIInput::ResetAllAxes();
    if (auto dirt = player->GetInParents<BikeDirtBehaviour>()) dirt->Reset();
    if (auto forces = player->Get<BikeResetForces>()) forces->Reset();
}

void GameManager::ResetRider() {
    playerRider = player->Find("Player_parts");
    if (!playerRider) return;
    ShowChildren(playerRider, true);
    if (auto animation = playerRider->Get<RiderAnimationControl>()) {
        animation->SetEnabled(true);
        animation->Init();
        animation->Reset();
    }
    // Flags are carried only in races against others.
    if (!IsTimedRace()) UpdateFlag(playerRider, true);
}

void GameManager::ResetObjects() {
    for (const Ref<SceneObject>& object : resettables) {
        if (!object) continue;
        for (const Ref<IResettable>& behaviour : object->GetAll<IResettable>()) behaviour->Reset();
    }
    // The clock stands still until the start, and with it every puff that is left in the air.
    if (!timer) return;
    for (const Ref<ParticleSystem>& puff : timer->Object().GetAllInChildren<ParticleSystem>(true))
        if (!puff->IsEmitting()) puff->Clear(false);
}

// After the first finish there is a best ride.
bool GameManager::AddGhost() {
    // One ghost is enough; if it is there already, ResetGhost loads the ride into it anew.
    if (!IsTimedRace() || ai) return false;
    BikeManager::LoadBestRide(LevelRecord->Name);
    // The scene is asked because there may be no best ride to load. True means that the ghost has
    // just come, and Init must run again to take it in.
    return bool(Scene::FindWithTag("AI"));
}

void GameManager::ResetGhost() {
    if (!ai) return;
    if (lastCommand == GameCommand::RetryGame) BikeManager::LoadRide(*ai);  // there may be a better one
    auto input = ai->Get<BikeInputFile>();
    auto control = ai->Get<BikeControl>();
    if (input) input->Reset();
    if (auto state = ai->Get<BikeStateData>()) state->Reset();
    if (control) control->Reset();
    for (const Ref<RigidBody>& body : ai->GetAllInChildren<RigidBody>(true)) body->Stop();
    if (input && input->totalFrameCount < 1) ShowChildren(ai, true);
    if (control && start && player) {
        ai->SetRotation(start->Rotation());
        // Relies on PlaceBike and DropOntoGround having run: the ghost copies the player's place
        // and offset and stands one unit apart in depth, so the two do not overlap.
        ai->Parent()->SetPosition(player->Parent()->Position() + vec3(0, 0, 1));
        ai->SetLocalPosition(player->LocalPosition());
        control->PutWheelsInPlace();
    }
    Ref<SceneObject> rider = ai->Find("Player_parts");
    if (rider && !IsTimedRace()) UpdateFlag(rider, false);
}

void GameManager::DropSpentBoosters() {
    auto drop = [](BoostType type, bool isSpent) {
        // A booster that still has something left stays active through the restart.
        if (!BoostManager::CheckIfBoostActive(type) || !isSpent) return;
        BoostManager::DeactivateBoost(type);
        // Only a full restart forgets that the booster was used in this level.
        if (HardReset) BoostManager::GetBoost(type).UsedInLevel = false;
    };
    // Nitro counts as spent below a quarter of the last frame's time, since an exact zero may not
    // be reached: with a frame of 0.02 seconds the limit is 0.005.
    drop(BoostType::Nitro, playerControl && playerControl->NitroAmount < 0.25f * Time::Delta);
    drop(BoostType::Invincibility, BoostManager::GetBoost(BoostType::Invincibility).Amount <= 0);
}

// --- Until the rider may start ---

Routine GameManager::SettleBike(bool hard) {
    // A bike still frozen from the last restart could not drop.
    if (playerControl) playerControl->Unfreeze();
    // The bike drops onto its springs, then it is frozen. A pause that comes in between must not stop it.
    for (double end = Time::Now + 0.1; Time::Now < end;) {
        Time::Scale = 1;
        co_await NextFrame();
    }
    if (playerControl) playerControl->Freeze();
    // Clock and recording begin together, so that the saved ride matches its time. After a return
    // to a checkpoint both run on, and against others they start only once per level.
    if (timer && (_resetOnLevelInit || (hard && IsTimedRace()))) {
        timer->TimerStart(true, false);
        if (playerInput) playerInput->StartRecord();
    }

    Ref<BikeCamera> camera = Scene::FindComponent<BikeCamera>();
    if (camera && player) {
        camera->SetTarget(player, !_resetOnLevelInit);
        camera->ResetCamera(_resetOnLevelInit);
    }
    // Cleared only now, because the clock and the camera above still had to know that the level is
    // new.
    _resetOnLevelInit = false;
    // The world waits for the start signal. Against others it does so only the first time; a later
    // restart must not halt a race that is under way.
    if (IsTimedRace() || FirstMultiplayerPause) Time::Scale = 0;
    if (!IsTimedRace()) FirstMultiplayerPause = false;
    Ref<ScreenWipe> wipe = Scene::FindComponent<ScreenWipe>();
    while (wipe && wipe->ShowsLoadingBriefly()) co_await NextFrame();
    // ResetGame took this back; it is given again once the bike is settled and the wipe has gone.
    AllReady = true;
    OpenPreGame();
}

void GameManager::StopRestart() {
    commandQueue.clear();
    // A routine left running would touch a bike that is going away with the level.
    restartRoutine.Stop();
    // The stopped routine no longer reaches OpenPreGame, which would have closed this popup.
    UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
}

void GameManager::OpenPreGame() {
    UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
    UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, false);
    const LevelData& levels = LevelLineupManager::data();
    GameScreenType screen = GameScreenType::PreGame;
    if (levels.IsSelectedMultiplayer()) screen = GameScreenType::MultiplayerPreGame;
    // Asked last, so ranked wins where a level is both ranked and multiplayer.
    if (levels.IsSelectedRanked()) screen = GameScreenType::RankPreGame;
    UIManager::SwitchScreen(screen);
}
