#include "bike/BikeSounds.h"

#include <algorithm>
#include <cmath>

#include "app/AudioController.h"
#include "app/SettingsData.h"
#include "bike/BikeCamera.h"
#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "bike/BikeWheelSensors.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

static const Registered<BikeSounds> registered("BikeSounds");

void BikeSounds::Describe(Fields& fields) {
    fields("SIdle", SIdle);
    fields("SFast", SFast);
    fields("SFastLoop", SFastLoop);
    fields("SSlow", SSlow);
    fields("SSlowLoop", SSlowLoop);
    fields("SJump", SJump);
    fields("SBreak", SBreak);
    fields("SAfterCrash", SAfterCrash);
    fields("audioSources", audioSources);
    fields("speedToUpShift", speedToUpShift);
    fields("speedToDownShift", speedToDownShift);
    fields("XFadePeriod", XFadePeriod);
    fields("minJumpAirtime", minJumpAirtime);
    fields("minJumSpeed", minJumSpeed);
    fields("bikeMaxVolume", bikeMaxVolume);
}

void BikeSounds::Init() {
    initialized = false;
    if (!bikeCamera) bikeCamera = Scene::FindComponent<BikeCamera>();
    Ref<SceneObject> bike = bikeCamera ? bikeCamera->target : Ref<SceneObject>();
    Ref<SceneObject> back = bike ? bike->Find("wheel_back/entity_trigger") : Ref<SceneObject>();
    Ref<SceneObject> front = bike ? bike->Find("wheel_front/entity_trigger") : Ref<SceneObject>();
    if (!back || !front || audioSources.size() < 2) return;
    backWheelTrigger = back->Get<BikeWheelEntityTrigger>();
    frontWheelTrigger = front->Get<BikeWheelEntityTrigger>();
    bikeControl = bike->Get<BikeControl>();
    initialized = firstGear = true;
}

static bool IsOn(std::initializer_list<GameScreenType> screens) {
    return std::ranges::find(screens, UIManager::currentScreenType) != screens.end();
}

bool BikeSounds::IsWanted() const {
    using Screen = GameScreenType;
    return SettingsManager::data().GetSfx() && GameManager::initialized &&
           IsOn({Screen::Game, Screen::Pause, Screen::PreGame, Screen::PostGame, Screen::PreGamePause,
                 Screen::Crash, Screen::MultiplayerPreGame, Screen::MultiplayerGame, Screen::MultiplayerPause,
                 Screen::MultiplayerCrash, Screen::MultiplayerPostGameFriend,
                 Screen::MultiplayerPostGameLeague, Screen::MultiplayerPostGameRevanche});
}

void BikeSounds::OnFrame() {
    if (!initialized || !backWheelTrigger || !bikeControl) return Init();
    if (!IsWanted()) return StopEverything();
    PlayLanding();
    ShiftGear();
    ChooseClip();
}

void BikeSounds::PlayLanding() const {
    bool isDead = GameManager::playerState && GameManager::playerState->dead;
    bool isInWater = frontWheelTrigger->collName == "WaterZone" || backWheelTrigger->collName == "WaterZone";
    if (bikeControl->Enabled() && bikeControl->Justlanded && !isDead && !isInWater)
        AudioController::PlaySound("BikeLanding", 0);
}

void BikeSounds::ShiftGear() {
    if (bikeControl->Fly && firstGear && bikeControl->BodyVelocity > static_cast<float>(speedToUpShift))
        firstGear = false;
    if (!firstGear && bikeControl->BodyVelocity < static_cast<float>(speedToDownShift)) firstGear = true;
}

void BikeSounds::ChooseClip() {
    using Screen = GameScreenType;
    const BikeControl& bike = *bikeControl;
    if (GameManager::playerState && GameManager::playerState->dead) return PlayThisInstead(SAfterCrash);
    if (IsOn({Screen::Pause, Screen::PreGame, Screen::PostGame, Screen::PreGamePause,
              Screen::MultiplayerPreGame, Screen::MultiplayerPause, Screen::MultiplayerPostGameFriend,
              Screen::MultiplayerPostGameLeague, Screen::MultiplayerPostGameRevanche,
              Screen::MultiplayerPostGameReplay}))
        return PlayThisInsteadForced(SIdle);
    bool pulls = bike.InputTouchRight || bike.InputReverse;
    if (bike.InputTouchLeft && !bike.Fly && std::fabs(bike.WheelBRbody->Velocity().x) > 0.5f) {
        PlayThisInstead(SBreak);
    } else if (pulls || bike.Fly) {
        if (bike.Fly && bike.Airtime > minJumpAirtime && bike.BodyVelocity > minJumSpeed) {
            PlayThisInstead(SJump);
        } else if (pulls && !bike.InputTouchLeft && !bike.Fly) {
            PlayThisInstead(firstGear ? SSlow : SFast);
        }
    } else {
        PlayThisInstead(SIdle);
    }
}

// --- Two sources ---

void BikeSounds::PlayThisInstead(Ref<AudioClip> newClip) {
    if (newClip == activeClip) return;
    activeClip = newClip;
    StartRoutine(QueueEndLoopSound(newClip));
    Ref<AudioSource> other = audioSources[1 - activeAudioSource];
    other->Clip = newClip;
    StartRoutine(XFadeAudioSources());
    other->Play();
}

void BikeSounds::PlayThisInsteadForced(Ref<AudioClip> newClip) {
    if (newClip == activeClip && audioSources[0]->IsPlaying()) return;
    activeClip = newClip;
    activeAudioSource = 0;
    for (std::size_t i = 0; i < 2; ++i) {
        audioSources[i]->Clip = newClip;
        audioSources[i]->SetVolume(i == 0 ? bikeMaxVolume : 0);
        audioSources[i]->Play();
    }
}

Routine BikeSounds::QueueEndLoopSound(Ref<AudioClip> clip) {
    int id = ++endLoopId;
    Ref<AudioClip> next = clip == SSlow   ? SSlowLoop
                          : clip == SFast ? SFastLoop
                          : clip == SJump ? SIdle
                                          : nullptr;
    if (!next || !clip) co_return;
    co_await Seconds(clip->Length());
    if (id != endLoopId) co_return;
    audioSources[activeAudioSource]->Clip = next;
    audioSources[activeAudioSource]->Play();
}

Routine BikeSounds::XFadeAudioSources() {
    std::size_t next = 1 - activeAudioSource;
    for (float volume = 0; volume < bikeMaxVolume;) {
        volume = std::min(volume + Time::UnscaledDelta / XFadePeriod, bikeMaxVolume);
        audioSources[1 - next]->SetVolume(bikeMaxVolume - volume);
        audioSources[next]->SetVolume(volume);
        co_await Seconds(XFadePeriod * 0.25);
    }
    activeAudioSource = next;
}

void BikeSounds::StopEverything() {
    ++endLoopId;
    activeClip = nullptr;
    for (const Ref<AudioSource>& source : audioSources) {
        if (!source || !source->IsPlaying()) continue;
        source->Stop();
        source->SetVolume(0);
    }
}
