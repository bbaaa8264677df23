#pragma once

#include "objects/ParameterSet.h"

enum class SoundZoneSounds { Birdie, Cow, Heli, Car, Cave };

// Sounds as the bike passes, once or for as long as it is inside.
class PSSound : public ParameterSet {
public:
    SoundZoneSounds SoundID = SoundZoneSounds::Birdie;
    bool Repeat = false;
    float MinPauseAfter = 1;  // seconds
    float MaxPauseAfter = 2;

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    void Play() const;
    Routine PlayOn();

    bool inZone = false;
};
