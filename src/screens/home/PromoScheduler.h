#pragma once

#include <array>

#include "core/serialization/RecordKeys.h"
#include "engine/base/DateTime.h"
#include "engine/ui/Graphic.h"

// Counts when the home screen might offer something: from the 60th race on, once for each race. Nothing is
// offered yet.
class PromoScheduler {
public:
    int LastScheduledPromoOnTop = 0;

    static PromoScheduler& Instance();

    PromoScheduler() { Load(); }
    void CheckToShowPromos();
    void ShowPromos(bool /*withIncreaseOfTime*/) {}
    void Load();
    void Save();

private:
    static constexpr int _firstTimePromoCounter = 60;

    void ListKeys(RecordKeys file);

    int _scheduledPromoOnTop = 0;
    int _lastRaceCheck = 0;
    int _regularCounter = 1;
};

// How long an offer still lasts: two hours, again and again. No template has it yet.
class PromoTimer : public Component {
public:
    void OnCreate() override;
    void OnEnable() override;

private:
    Routine CountDown();

    std::array<Ref<Label>, 3> timerTexts;
    bool started = false;
    DateTime endTime;
};

// No template has it yet.
class PromoButtonBehaviour : public Component {};
