/*
 * Shows memory use and the frame rate to developers. StatsMan shows its panel while it is wanted
 * and refreshes the figures by the real clock, while FPSOMeter gathers a rate from each frame and
 * shows the average at intervals of game time.
 */
#include "app/debug/StatsMan.h"

#include <cmath>

#include "core/Utils.h"
#include "data/GameSettings.h"
#include "data/RaceState.h"
#include "engine/Device.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<StatsMan>;
template struct Registered<FPSOMeter>;

void StatsMan::Describe(Fields& fields) {
    fields("ObjectPanel", ObjectPanel);
    fields("TotalAllocatedMemory", TotalAllocatedMemory);
    fields("TotalReservedMemory", TotalReservedMemory);
    fields("TotalUnusedReservedMemory", TotalUnusedReservedMemory);
    fields("updateInterval", updateInterval);
}

bool StatsMan::IsWanted() const {
    return RaceState::developmentStatsMode && GameSettings::Instance().DevConsoleEnabled;
}

void StatsMan::OnStart() {
    Utils::Active(ObjectPanel, IsWanted());
    lastInterval = Time::RealNow;
}

void StatsMan::OnFrame() {
    Utils::Active(ObjectPanel, IsWanted());
    if (!IsWanted() || Time::RealNow <= lastInterval + updateInterval) return;
    lastInterval = Time::RealNow;
    // The system gives memory and takes it back as it is used, so nothing lies in reserve.
    long long used = Device::UsedMemory() >> 20;
    auto show = [](const Ref<Label>& label, const char* format, long long amount) {
        if (label) label->SetText(Fill(format, {ToText(amount)}));
    };
    show(TotalAllocatedMemory, "Allocated Memory : {0} mb", used);
    show(TotalReservedMemory, "Reserved Memory : {0} mb", used);
    show(TotalUnusedReservedMemory, "Unused Reserved Memory : {0} mb", 0);
}

void FPSOMeter::Describe(Fields& fields) { fields("updateInterval", updateInterval); }

void FPSOMeter::OnStart() {
    text = Get<Label>();
    timeleft = updateInterval;
    if (text) return;
    Utils::LogError(Object().Path() + " has no Label to show the frames in");
    // Once switched off, OnFrame isn't reached, so it can use text without a check.
    SetEnabled(false);
}

void FPSOMeter::OnFrame() {
    if (Time::Delta <= 0) return;  // the clock of the race stands still
    timeleft -= Time::Delta;
    // Delta is game time, so Scale turns the rate back into real frames. At half speed a real
    // frame of 1/60 s has a Delta of 1/120 s, and 0.5 / (1/120) is still 60.
    accum += Time::Scale / Time::Delta;
    ++frames;
    if (timeleft > 0) return;
    float rate = accum / static_cast<float>(frames);
    text->SetText(ToText(static_cast<int>(std::nearbyint(rate))));
    // The colour goes by the rate before rounding: 29.6 is shown as 30, but in yellow.
    text->Tint = Color::Hex(rate < 10 ? "FF0000" : rate < 30 ? "FFEB04" : "00FF00");
    accum = 0;
    frames = 0;
    timeleft = updateInterval;
}
