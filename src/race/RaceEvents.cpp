// What happens to the rider on the track, and what he gets for it.

#include "bike/BikeCamera.h"
#include "bike/BikeControl.h"
#include "bike/BikeDeathTrigger.h"
#include "bike/BikeInputDevice.h"
#include "bike/BikeInputFile.h"
#include "bike/BikeStateData.h"
#include "bike/ExhaustBehaviour.h"
#include "bike/RagdollBehaviour.h"
#include "core/ServerTime.h"
#include "data/AchievementData.h"
#include "data/BoostState.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "data/MPOpponent.h"
#include "data/OnlineProfile.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "native/NodraNativeUtil.h"
#include "objects/FinishLineBehaviour.h"
#include "objects/PickupManager.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "ui/AudioController.h"
#include "ui/UIManager.h"

// --- Crashes ---

void GameManager::ShowEffect(Ref<SceneObject> effect, vec3 place) {
    if (!effect) return;
    effect->SetPosition(place - vec3(0, 0, 1));  // first: a burst is spread over the way that it has come
    ShowChildren(effect, true);
    if (Ref<Animator> animator = effect->Find<Animator>("animation")) animator->Play("Crash");
}

void GameManager::BikeJustDied() {
    // The dead flag lets one crash count once, however many contacts follow; ResetGame clears it
    // through the state's Reset.
    if (!initialized || !playerState || playerState->invincible || playerState->dead) return;
    playerState->dead = true;
    ++TotalTimesCrashedOrDrowned;
    AudioController::StopSound("NitroActive");
    if (playerControl) playerControl->SetEffects(BoostState::BoostType::Nitro, false);
    // Against others a crash costs time, as the clock runs on.
    if (timer && IsTimedRace()) timer->TimerStop(true);
    if (exhaustBehaviour) exhaustBehaviour->StopEmission();

    Ref<BikeDeathTrigger> head = playerControl ? playerControl->DeathTrigger : Ref<BikeDeathTrigger>();
    // The tag kept by the head's trigger tells the two ends apart: WaterZone means drowned,
    // anything else or no trigger at all means a crash.
    playerState->drowned = head && head->collTag == "WaterZone";
    AchievementData::Instance().Increment(
        playerState->drowned ? AchievementType::DrownedTimes : AchievementType::Crashed, 1);
    // A dead rider must not go on collecting. ResetTriggers switches these colliders on again.
    if (magnetTrigger)
        for (const Ref<Collider>& collider : magnetTrigger->GetAll<Collider>()) collider->SetEnabled(false);
    // A drowned rider gets no crash sound, burst or camera shake.
    if (playerState->drowned) return;
    AudioController::PlaySound("BikeCrash", 0);
    // From here on playerControl is known to exist, since the head was taken from it.
    if (!head) return;
    constexpr float Lead = 0.08f;  // seconds: he flies on while it opens
    // At a velocity of (10, 0) the burst opens 0.8 units ahead of the head.
    vec2 way = playerControl->BodyRbody->Velocity() * Lead;
    ShowEffect(crash, head->Object().Position() + vec3(way, 0));
    if (Ref<BikeCamera> camera = Scene::FindComponent<BikeCamera>()) camera->Shake();
}

void GameManager::ShowCrashAi(bool on) {
    if (on && ai) {
        ShowEffect(crashAI, ai->Position());
    } else {
        ShowChildren(crashAI, false);
    }
}

void GameManager::CheckBikeAgainstBounds() {
    if (!player || !playerState) return;
    // A dead rider is followed by his ragdoll, as he no longer moves with the bike; without one
    // there is nothing to measure.
    if (playerState->dead && !ragdoll) return;
    vec3 place = (playerState->dead ? ragdoll : player)->Position();
    bool isInside = place.x > levelBounds.min.x && place.x < levelBounds.max.x &&
                    place.y > levelBounds.min.y && place.y < levelBounds.max.y;
    // Leaving through the top is allowed, even beyond the sides, because a jump comes down again.
    // With a box from y -10 to 40, a bike at y 45 is left alone, while one at y -12, or past a
    // side at y 5, is sent back.
    if (isInside || place.y >= levelBounds.max.y) return;
    // Who has finished is set down before the line again without a restart, so his result stands.
    if (playerState->finished) return PutBackBeforeFinish();

    // BikeJustDied ignores an invincible rider, so the shield is lifted first and the fall counts.
    // For a rider who is dead already that call does nothing, and only the way back remains.
    playerState->invincible = false;
    BikeJustDied();
    GoBack();
}

void GameManager::GoBack() {
    // Restarts run out only in multiplayer. There the result screen is opened once, and the check
    // of the current screen keeps later calls from opening it again.
    if (!LevelLineupManager::data().IsSelectedMultiplayer() || multiPlayerRestarts > 0) {
        ExecuteCommand(GameCommand::Reset);
    } else if (UIManager::currentScreenType != GameScreenType::MultiplayerPostGame) {
        UIManager::SwitchScreen(GameScreenType::MultiplayerPostGame);
    }
}

void GameManager::PutBackBeforeFinish() {
    Ref<SceneObject> finish = Scene::FindWithTag("Finish");
    if (!finish) return;
    // Three units left of the finish and at its height, but at the player's own depth: a finish at
    // (200, 5, 0) and a player at z 1 give (197, 5, 1).
    vec3 place(finish->Position().x - 3, finish->Position().y, player->Position().z);
    player->SetPose(place, finish->Rotation());
    // The thrown rider does not follow the bike, so his figure is moved as well. His bodies are
    // stopped, or they would fly on with the speed they had when he left the level.
    if (!playerState->dead || !ragdoll) return;
    SceneObject& figure = playerControl->Ragdoll->Object();
    figure.SetPose(place, finish->Rotation());
    ragdoll->SetLocalPosition(vec3(0));
    for (const Ref<RigidBody>& body : figure.GetAllInChildren<RigidBody>(true)) body->Stop();
}

// --- Checkpoints and the finish ---

void GameManager::PlayerReachedCheckpoint(int id, Ref<SceneObject> checkpoint, int coins) {
    // Passing the same checkpoint again changes nothing, so its first coins and times stay until
    // the list is cleared.
    if (Timecheckpoints.contains(id)) return;
    // Asked for before the entry below is stored, but run in the next frame, so the size it
    // reports already includes this checkpoint.
    TellListeners([](IGameCallback& listener) {
        listener.CheckpointReached(static_cast<int>(Timecheckpoints.size()),
                                   static_cast<int>(checkpointZones.size()));
    });
    float now = TimeElapsed();
    // Time and restarts are kept as the share since the checkpoint before: reached at 12 and then
    // at 30 seconds, the second one stores 18. Coins and crates are kept whole, because ResetGame
    // hands them back to the pickups.
    Timecheckpoints[id] = {checkpoint, coins, now - _checkpointReachTime,
                           TotalTimesRestarted - _checkpointReachRestarts, PickupManager::Crates};
    _checkpointReachTime = now;
    _checkpointReachRestarts = TotalTimesRestarted;
    AudioController::PlaySound("Checkpoint", 0);
}

void GameManager::PlayerEnteredPreFinishZone() {
    if (auto finish = ComponentOf<FinishLineBehaviour>(Scene::FindWithTag("FinishLine")))
        finish->StartFinishAnimationForPlayer(FinishLineRacerType::Player);
}

// Runs for the player's finish and for the AI's, so it may play twice in one race.
void GameManager::AnimateFinishFlag() {
    Ref<SceneObject> line = Scene::FindWithTag("FinishLine");
    if (!line) return;
    for (int i = 0; i < line->ChildCount(); ++i) {
        Ref<SceneObject> animation = line->Child(i).Find("animation");
        if (!animation) continue;
        ShowChildren(animation, true);
        if (Ref<Animator> animator = animation->Get<Animator>()) {
            animator->SetEnabled(true);
            animator->Play("Fireworks_v1");
        }
    }
}

void GameManager::PlayerJustFinished() {
    // The finish counts once; a second call would hand out the award again.
    if (!playerState || playerState->finished) return;
    playerState->finished = true;
    if (timer) timer->TimerStop(false);
    if (playerControl) {
        // The rider's input is cut off first, so that it cannot overwrite the fixed values set
        // below. ResetGame lets it through again.
        playerInput->passInputToControl = false;
        playerControl->InputAccelerometerX = 0;
        playerControl->InputTouchRight = false;
        playerControl->InputTouchLeft = true;
    }
    // Chapter 0 matches none of the checks below, so a race against others marks no tutorial as
    // seen, even if the current chapter is still 2, 3 or 4.
    int chapter = LevelRecord->IsAgainstOthers() ? 0 : LevelState::CurrentChapter;
    if (chapter == 2) DataManager::ReviveTutorialSeen = 2;
    if (chapter == 3) DataManager::ShieldTutorialSeen = 2;
    if (chapter == 4) DataManager::NitroTutorialSeen = 2;
    AnimateFinishFlag();
    AudioController::PlaySound("FinishLineCrossed", 0);

    // Multiplayer marks the level finished and counts the race, a ranked race does neither here,
    // and the rest goes through the stars.
    if (LevelRecord->IsMultiplayer()) {
        LevelRecord->LevelCollected.Finished = true;
        GoogleAchievementHandler::IncrementMultiplayerRace();
    } else if (!LevelRecord->IsRankPlayer()) {
        AwardPlayer();
        IsPaid = false;
        if (LevelRecord->IsBonus())
            LevelLineupManager::data().SetLastSelectedButtonID(LevelRecord->ButtonID());
    }
    TellListeners([](IGameCallback& listener) { listener.JustFinished(); });
    // Comes last, after the stars and counts above have changed.
    DataManager::Flush();
}

void GameManager::AIJustFinished() {
    // The opponent's time is taken only while the player is still riding.
    if (playerState && !playerState->finished && OnlineProfile::CurrentOpponent && timer)
        OnlineProfile::CurrentOpponent->Time = timer->AiTimeElapsed();
    Ref<BikeStateData> state = ComponentOf<BikeStateData>(ai);
    if (state && state->finished) AnimateFinishFlag();
}

void GameManager::AwardPlayer() {
    LevelCollected& collected = LevelRecord->LevelCollected;
    // Read before anything is overwritten: the gain, the first-time flag and the race count below
    // all compare with it.
    int before = collected.BestStars;
    collected.FirstTimeFinished = !collected.Finished;
    collected.Finished = true;
    playerState->starsEarned = LevelRecord->StarsEarned(PickupManager::CoinsCollected, TimeElapsed());
    collected.PrevBestStars = before;
    // Only stars beyond the best are paid. A best of 1 and a ride worth 3 add 2 to the total; a
    // later ride worth 2 gives -1, and both best and total stay as they are.
    int gain = playerState->starsEarned - before;
    if (gain > 0) {
        collected.BestStars = playerState->starsEarned;
        // A level that was finished without a star counts as finished for the first time when it
        // earns one.
        if (before < 1) collected.FirstTimeFinished = true;
        LevelRecord->ShowAgainStarsAnim();
        DataManager::SetStars(DataManager::Stars() + gain);
        AchievementData::Instance().Increment(AchievementType::StarsCollected, gain);
    }
    if (LevelRecord->CompletionRequirementsMet()) LevelLineupManager::data().UnlockLevels();
    collected.BestCoins = std::max(collected.BestCoins, PickupManager::CoinsCollected);
    PickupManager::RepeatedBonusLevel = before != 0 && LevelRecord->IsBonus();
    // Counted with the first star of a level: rides worth 0, 1 and 3 stars count once, at the
    // second.
    if (before == 0 && playerState->starsEarned > 0) GoogleAchievementHandler::IncrementSinglelayerRace();
    PickupManager::CashCratesIn();
}

void GoogleAchievementHandler::IncrementSinglelayerRace() { ++DataManager::SPRaceCount; }
void GoogleAchievementHandler::IncrementMultiplayerRace() { ++DataManager::MPRaceCount; }

// --- The ride ---

// The result of a race among players comes first: commands that are put off from now on wait a turn longer.
void GameManager::PutOffCommands(GameScreenType next) {
    // Only the step from the running race to its result saves the ride; opening the result from
    // another screen does not save it again.
    if (next == GameScreenType::MultiplayerPostGame &&
        UIManager::currentScreenType == GameScreenType::MultiplayerGame)
        ExecuteCommand(GameCommand::SaveGameSP);
}

void GameManager::StopGhostRecording() {
    if (playerInput) playerInput->loggingCompleted = true;
}

void GameManager::UpdateGhostAfterFocus(int frames) {
    Ref<BikeInputFile> ghost = ComponentOf<BikeInputFile>(ai);
    if (!ghost) return;
    int frame = ghost->frameNumber + frames;
    // Moves the ghost on by the frames that went by, but not past its ride: frame 100 of 120 plus
    // 50 gives 119, plus 10 gives 110. A sum of 0 or less leaves it where it is.
    if (frame > 0) ghost->frameNumber = frame > ghost->totalFrameCount ? ghost->totalFrameCount - 1 : frame;
}

static bool SaveRide(const std::string& name, std::string& content) {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (!GameManager::playerInput || !level) return false;
    return DataManager::SaveLevelBikeGhost(name, GameManager::playerInput->GetReplay(),
                                           GameManager::TimeElapsed(), content, level->RaceType);
}

bool GameManager::SaveGameSingle(std::string& content) { return SaveRide("", content); }

bool GameManager::SaveGameMP(std::string& gameName, std::string& content) {
    content.clear();
    // One of the two ids is needed for the name. Without either the call fails, with the content
    // already emptied.
    if (!OnlineProfile::HasFB && OnlineProfile::MPID.empty()) return false;
    const std::string& id = OnlineProfile::HasFB ? OnlineProfile::FBID : OnlineProfile::MPID;
    // The time keeps rides of the same player apart: id 42 at tick 9000 gives 42_9000.
    gameName = id + "_" + ToText(static_cast<long long>(ServerTime::Now().Ticks()));
    return SaveRide(gameName, content);
}

bool GameManager::SaveGameRank(std::string& gameName, std::string& content) {
    // Named after the device, so a ranked ride can be saved without a player id.
    gameName = "Test-" + NodraNativeUtil::Instance().getAndroidId() + "_" +
               ToText(static_cast<long long>(ServerTime::Now().Ticks()));
    return SaveRide(gameName, content);
}
