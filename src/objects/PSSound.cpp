/*
 * Plays a sound when a sensor of the bike enters, once or over and over with random pauses.
 * Leaving clears inZone, which PlayOn reads after its pause, so the loop ends there and not at
 * once.
 */
#include "objects/PSSound.h"

#include "core/extensions/EnumParser.h"
#include "engine/base/Random.h"
#include "objects/BikeParts.h"
#include "ui/AudioController.h"

template struct Registered<PSSound>;

void PSSound::ListKeys(RecordKeys& keys) {
    keys("Sound", SoundID);
    keys("Repeat", Repeat);
    keys("MinPauseAfter", MinPauseAfter);
    keys("MaxPauseAfter", MaxPauseAfter);
}

void PSSound::Play() const {
    // The name of the enum value is the name of the sound, so the two have to be renamed together.
    AudioController::PlaySound(std::string(EnumParser::GetEnumElementName(SoundID)), 0);
}

void PSSound::OnTriggerEnter(Collider& other) {
    if (!IsBikeSensor(other)) return;
    inZone = Repeat;
    if (Repeat) {
        StartRoutine(PlayOn());
    } else {
        Play();
    }
}

void PSSound::OnTriggerExit(Collider& other) {
    if (IsBikeSensor(other)) inZone = false;
}

Routine PSSound::PlayOn() {
    while (inZone) {
        Play();
        co_await Seconds(Random::Range(MinPauseAfter, MaxPauseAfter));
    }
}
