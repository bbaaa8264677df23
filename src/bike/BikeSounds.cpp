/*
 * Gives the player's bike its engine sound. Each frame first makes sure that the bike's parts are
 * known, then stops all sound if none is wanted, and otherwise plays landings, updates the gear
 * and picks a clip from the bike's state and input. Two sources take turns, so that the old clip
 * can fade out while the new one fades in. activeClip remembers what was asked for last, so asking
 * for it again each frame doesn't restart it.
 */
#include "bike/BikeSounds.h"

#include <algorithm>
#include <cmath>

#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "bike/BikeWheelSensors.h"
#include "data/RaceState.h"
#include "data/SettingsData.h"
#include "engine/base/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "ui/AudioController.h"
#include "ui/UIManager.h"

template struct Registered<BikeSounds>;

void BikeSounds::Describe(Fields& fields) {
    fields("Engine", Engine);
    fields("audioSources", audioSources);
    fields("speedToUpShift", speedToUpShift);
    fields("speedToDownShift", speedToDownShift);
    fields("XFadePeriod", XFadePeriod);
    fields("minJumpAirtime", minJumpAirtime);
    fields("minJumSpeed", minJumSpeed);
    fields("bikeMaxVolume", bikeMaxVolume);
}

void BikeSounds::OnCreate() {
    for (auto [name, clip] :
         std::initializer_list<std::pair<const char*, Ref<AudioClip>*>>{{"SIdle", &SIdle},
                                                                        {"SFast", &SFast},
                                                                        {"SFastLoop", &SFastLoop},
                                                                        {"SSlow", &SSlow},
                                                                        {"SSlowLoop", &SSlowLoop},
                                                                        {"SJump", &SJump},
                                                                        {"SBreak", &SBreak},
                                                                        {"SAfterCrash", &SAfterCrash}}) {
        *clip = Resources::Load<AudioClip>(Engine + "/" + name);
        if (!*clip) Log::Error("the engine " + Engine + " has no sound " + name);
    }
    // Looping keeps a clip without a follow-up, such as SBreak, sounding for as long as its state
    // lasts, since ChooseClip won't start it again.
    for (const Ref<AudioSource>& source : audioSources) source->Loop = true;
}

void BikeSounds::Init() {
    Ref<SceneObject> bike = Object().Find("Bike");
    Ref<SceneObject> back = bike ? bike->Find("wheel_back/entity_trigger") : Ref<SceneObject>();
    Ref<SceneObject> front = bike ? bike->Find("wheel_front/entity_trigger") : Ref<SceneObject>();
    // PlayThisInstead switches between sources 0 and 1, so with fewer than two the references stay
    // null. OnFrame then keeps coming back here and never reaches the code that indexes them.
    if (!back || !front || audioSources.size() < 2) return;
    backWheelTrigger = back->Get<BikeWheelEntityTrigger>();
    frontWheelTrigger = front->Get<BikeWheelEntityTrigger>();
    bikeControl = bike->Get<BikeControl>();
}

static bool IsOn(std::initializer_list<GameScreenType> screens) {
    return std::ranges::find(screens, UIManager::currentScreenType) != screens.end();
}

bool BikeSounds::IsWanted() const {
    using Screen = GameScreenType;
    return SettingsManager::data().GetSfx() && RaceState::initialized &&
           IsOn({Screen::Game, Screen::Pause, Screen::PreGame, Screen::PostGame, Screen::PreGamePause,
                 Screen::Crash, Screen::MultiplayerPreGame, Screen::MultiplayerGame, Screen::MultiplayerPause,
                 Screen::MultiplayerCrash, Screen::MultiplayerPostGameFriend,
                 Screen::MultiplayerPostGameLeague, Screen::MultiplayerPostGameRevanche, Screen::RankPreGame,
                 Screen::RankGame, Screen::RankPause, Screen::RankCrash, Screen::RankPostGame});
}

void BikeSounds::OnFrame() {
    if (!frontWheelTrigger || !backWheelTrigger || !bikeControl) return Init();
    if (!IsWanted()) return StopEverything();
    PlayLanding();
    ShiftGear();
    ChooseClip();
}

// Goes through AudioController, so a landing sounds on top of the engine without taking one of its
// two sources. One wheel in water is enough to silence it.
void BikeSounds::PlayLanding() const {
    bool isDead = RaceState::playerState && RaceState::playerState->dead;
    bool isInWater = frontWheelTrigger->collTag == "WaterZone" || backWheelTrigger->collTag == "WaterZone";
    if (bikeControl->Enabled() && bikeControl->Justlanded && !isDead && !isInWater)
        AudioController::PlaySound("BikeLanding", 0);
}

// The gap between the two speeds keeps the gear from flickering. With 25 and 15, a flying bike at
// 26 leaves first gear, stays out of it at 20, and returns to it at 14. speedToDownShift must not
// exceed speedToUpShift, or a speed between them would shift up and straight down again in one
// frame.
void BikeSounds::ShiftGear() {
    if (bikeControl->Fly && firstGear && bikeControl->BodyVelocity > static_cast<float>(speedToUpShift))
        firstGear = false;
    if (!firstGear && bikeControl->BodyVelocity < static_cast<float>(speedToDownShift)) firstGear = true;
}

void BikeSounds::ChooseClip() {
    using Screen = GameScreenType;
    const BikeControl& bike = *bikeControl;
    // Death comes before the screens below, so a dead rider's sound goes on even when the screen
    // changes to a pause.
    if (RaceState::playerState && RaceState::playerState->dead) return PlayThisInstead(SAfterCrash);
    if (IsOn({Screen::Pause, Screen::PreGame, Screen::PostGame, Screen::PreGamePause,
              Screen::MultiplayerPreGame, Screen::MultiplayerPause, Screen::MultiplayerPostGameFriend,
              Screen::MultiplayerPostGameLeague, Screen::MultiplayerPostGameRevanche,
              Screen::MultiplayerPostGameReplay, Screen::RankPreGame, Screen::RankPause,
              Screen::RankPostGame}))
        return PlayThisInsteadForced(SIdle);
    bool pulls = bike.InputTouchRight || bike.InputReverse;
    // The rear wheel has to be moving, forwards or backwards, for brakes to be heard; at 0.5 or
    // less a held brake falls through to the cases below.
    if (bike.InputTouchLeft && !bike.Fly && std::fabs(bike.WheelBRbody->Velocity().x) > 0.5f) {
        PlayThisInstead(SBreak);
    } else if (pulls || bike.Fly) {
        // A short or slow hop matches neither case, so the clip from before goes on: with the
        // defaults, 0.05 seconds in the air doesn't interrupt SSlow. The same happens when gas and
        // brake are held at a standstill.
        if (bike.Fly && bike.Airtime > minJumpAirtime && bike.BodyVelocity > minJumSpeed) {
            PlayThisInstead(SJump);
        } else if (pulls && !bike.InputTouchLeft && !bike.Fly) {
            PlayThisInstead(firstGear ? SSlow : SFast);
        }
    } else {
        PlayThisInstead(SIdle);
    }
}

// --- Two sources, of which one is heard ---

Ref<AudioClip> BikeSounds::FollowUp(const Ref<AudioClip>& clip) const {
    if (clip == SSlow) return SSlowLoop;
    if (clip == SFast) return SFastLoop;
    return clip == SJump ? SIdle : nullptr;
}

void BikeSounds::PlayThisInstead(const Ref<AudioClip>& newClip) {
    // activeClip stays SSlow even once SSlowLoop has taken over, so holding the gas doesn't begin
    // the recording again.
    if (newClip == activeClip) return;
    activeClip = newClip;
    audioSources[activeAudioSource]->FadeTo(0, XFadePeriod);
    // Swaps 0 and 1. The new clip starts silent on the other source and rises to bikeMaxVolume
    // while the old one fades over the same period.
    activeAudioSource = 1 - activeAudioSource;
    const Ref<AudioSource>& source = audioSources[activeAudioSource];
    source->SetClip(newClip);
    source->SetVolume(0);
    source->Play();
    source->GoOnWith(FollowUp(newClip));
    source->FadeTo(bikeMaxVolume, XFadePeriod);
}

void BikeSounds::PlayThisInsteadForced(const Ref<AudioClip>& newClip) {
    if (newClip == activeClip) return;
    // Has to come before activeClip is set, because it clears it. There is no fade here, and the
    // source in use stays the same.
    StopEverything();
    activeClip = newClip;
    const Ref<AudioSource>& source = audioSources[activeAudioSource];
    source->SetClip(newClip);
    source->SetVolume(bikeMaxVolume);
    source->Play();
}

void BikeSounds::StopEverything() {
    // Forgetting the clip makes the next request count as a change, so the sound starts again when
    // it is wanted once more.
    activeClip = nullptr;
    for (const Ref<AudioSource>& source : audioSources) source->Stop();
}
