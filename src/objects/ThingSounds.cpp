/*
 * Plays a sound when a thing is struck, sets out or appears. All three components go through Play,
 * which drops the sound if the race is not ready, the rider is too far away or the last sound is
 * too recent. That pause is shared, so one thing can silence another.
 */
#include "objects/ThingSounds.h"

#include <cmath>

#include "data/RaceState.h"
#include "engine/base/Time.h"
#include "engine/physics/Contact.h"
#include "engine/scene/Fields.h"
#include "ui/AudioController.h"

template struct Registered<KnockSound>;
template struct Registered<MotionSound>;
template struct Registered<ShowSound>;

// Many planks under two wheels are one rattle, not a drum roll.
static constexpr double ShortestPause = 0.09;

static void Play(const SceneObject& thing, const std::string& sound) {
    constexpr float earshot = 26;
    static double last = -1;
    if (!RaceState::AllReady || !RaceState::player || Time::Now - last < ShortestPause) return;
    if (glm::distance(vec2(thing.Position()), vec2(RaceState::player->Position())) > earshot) return;
    // Set only for a sound that is played; dropped ones do not lengthen the pause.
    last = Time::Now;
    AudioController::PlaySound(sound, 0);
}

void KnockSound::Describe(Fields& fields) {
    fields("Sound", Sound);
    fields("Speed", Speed);
}

void KnockSound::OnContactBegin(const Contact& contact) {
    // Only the speed along the normal counts: sliding at 10 while pressing in at 1 stays silent
    // with the default of 2.
    if (std::abs(glm::dot(contact.RelativeVelocity, contact.Normal)) > Speed) Play(Object(), Sound);
}

void MotionSound::Describe(Fields& fields) {
    fields("Sound", Sound);
    fields("Speed", Speed);
    fields("Point", Point);
}

void MotionSound::OnPhysicsStep() {
    vec2 place(Object().ToWorld(vec3(Point, 0)));
    float way = glm::distance(place, std::exchange(_place, place));
    bool isFast = way > Speed * Time::FixedStep;
    constexpr float jump = 1;  // a restart puts it back
    // Sounds only on the change from slow to fast. OnEnable sets _isFast, so the first step,
    // measured from an outdated _place, is silent.
    if (isFast && !_isFast && way < jump) Play(Object(), Sound);
    _isFast = isFast;
}

void ShowSound::Describe(Fields& fields) { fields("Sound", Sound); }

void ShowSound::OnEnable() { Play(Object(), Sound); }
