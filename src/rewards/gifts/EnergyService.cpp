/*
 * Keeps an energy count that refills with time. No timer runs: the count and LastUpdate are
 * stored, and RefreshEnergy turns the minutes between LastUpdate and now into whole intervals of
 * gain. The methods that tell how long a refill takes call it first, so they can change the count
 * and inform listeners. EnergyService holds the single instance, links it to its settings in
 * SetDefault and moves it to and from JSON.
 */
#include "rewards/gifts/EnergyService.h"

#include <algorithm>
#include <cmath>

#include "core/ServerTime.h"
#include "core/persistance/Settings.h"
#include "engine/base/Text.h"

void EnergySettings::Describe(Fields& fields) {
    fields("DefaultEnergy", DefaultEnergy);
    fields("EnergyUpdateIntervalMinutes", EnergyUpdateIntervalMinutes);
    fields("EnergyUpdateAmount", EnergyUpdateAmount);
    fields("MaxEnergy", MaxEnergy);
}

void EnergySettingsInfo::Describe(Fields& fields) { fields("EnergySettings", EnergySettings); }

static double MinutesSince(const DateTime& date) { return (ServerTime::Now() - date).TotalSeconds() / 60; }

static TimeSpan Minutes(double minutes) { return TimeSpan::Seconds(minutes * 60); }

void EnergyData::RefreshEnergy(const EnergySettings* settings, bool canGoOverMax) {
    const EnergySettings* chosen = Chosen(settings);
    if (!chosen) return;
    // While the count is full the clock keeps restarting, so waiting time can't be saved up for
    // later.
    if (Energy >= chosen->MaxEnergy) {
        LastUpdate = ServerTime::Now();
        return;
    }
    int interval = chosen->EnergyUpdateIntervalMinutes;
    double elapsed = MinutesSince(LastUpdate);
    // Caps the time at a full refill: with 60 minutes, 5 per step and a maximum of 50, that is 600
    // minutes or 10 steps. The interval and the amount both divide here, so neither may be 0.
    int most = interval * (chosen->MaxEnergy / chosen->EnergyUpdateAmount);
    // 150 minutes at an interval of 60 make 2 steps, which at 5 each give 10 energy.
    int steps = (elapsed > most ? most : static_cast<int>(elapsed)) / interval;
    if (steps < 1) return;
    int gain = chosen->EnergyUpdateAmount * steps;
    // Loops over a copy, so that a listener may add or remove listeners while it is called. Energy
    // still has its old value here.
    for (const auto& callback : std::vector(_callbacks))
        if (callback) callback->AddedEnergy(std::clamp(gain, 0, chosen->MaxEnergy));
    Energy += gain;
    LastUpdate = ServerTime::Now();
    if (canGoOverMax) {
        // Dates the update back by the begun interval: of 150 minutes 30 are left over, so the
        // next step is 30 minutes away, not 60.
        LastUpdate = LastUpdate - Minutes(std::fmod(elapsed, interval));
    } else {
        Energy = std::clamp(Energy, 0, chosen->MaxEnergy);
    }
}

void EnergyData::AddEnergy(int amount) {
    // Has no upper limit, so gifts can exceed MaxEnergy.
    Energy += amount;
    if (!Settings) return;
    // Keeps the begun interval running: 70 minutes since the last update become 10.
    double begun = std::fmod(MinutesSince(LastUpdate), Settings->EnergyUpdateIntervalMinutes);
    LastUpdate = ServerTime::Now() - Minutes(begun);
    for (const auto& callback : std::vector(_callbacks))
        if (callback) callback->AddedEnergy(amount);
}

bool EnergyData::RemoveEnergy(int amount) {
    // Takes the whole amount or nothing; spending exactly what is there is allowed and leaves 0.
    if (Energy - amount < 0) return false;
    Energy -= amount;
    for (const auto& callback : std::vector(_callbacks))
        if (callback) callback->RemovedEnergy(amount);
    return true;
}

std::string EnergyData::EnergyLeft(const EnergySettings* settings) const {
    const EnergySettings* chosen = Chosen(settings);
    return chosen ? ToText(Energy) + "/" + ToText(chosen->MaxEnergy) : "NONE";
}

float EnergyData::FillAmount(const EnergySettings* settings) const {
    const EnergySettings* chosen = Chosen(settings);
    // Exceeds 1 when the count is over the maximum: 60 of 50 gives 1.2.
    return chosen ? static_cast<float>(Energy) / static_cast<float>(chosen->MaxEnergy) : -1;
}

int EnergyData::TimeTill(int energy, const EnergySettings& settings) const {
    int need = energy - Energy;
    // Counts in whole intervals: lacking 12 at 5 per step, 12 / 5 + 1 makes 3, so 180 minutes at
    // 60 each. It is 0 once the goal is reached.
    return need < 1 ? 0 : settings.EnergyUpdateIntervalMinutes * (need / settings.EnergyUpdateAmount + 1);
}

int EnergyData::TimeTillFullInMinutes(const EnergySettings* settings) {
    RefreshEnergy(nullptr, false);
    const EnergySettings* chosen = Chosen(settings);
    return chosen ? TimeTill(chosen->MaxEnergy, *chosen) : -1;
}

int EnergyData::TimeTillHalfInMinutes(const EnergySettings* settings) {
    RefreshEnergy(nullptr, false);
    const EnergySettings* chosen = Chosen(settings);
    return chosen ? TimeTill(chosen->MaxEnergy / 2, *chosen) : -1;
}

TimeSpan EnergyData::TimeTillNextEnergy(int updateIntervalMinutes) {
    RefreshEnergy(nullptr, false);
    // 0 asks for the interval from the settings. With 60 minutes and a count that isn't full, 25
    // minutes after the last update this gives 35.
    if (Settings && updateIntervalMinutes == 0) updateIntervalMinutes = Settings->EnergyUpdateIntervalMinutes;
    return {Minutes(updateIntervalMinutes).Ticks - (ServerTime::Now() - LastUpdate).Ticks};
}

void EnergyData::AddListener(Ref<IEnergyDataCallback> listener) {
    // Adding a listener twice has no effect, so it is told once of each change.
    if (std::ranges::find(_callbacks, listener) == _callbacks.end()) _callbacks.push_back(listener);
}

void EnergyData::RemoveListener(Ref<IEnergyDataCallback> listener) { std::erase(_callbacks, listener); }

void EnergyData::ListKeys(RecordKeys& keys) {
    keys.IfPresent("Energy", Energy);
    keys.UnixDate("LastUpdate", LastUpdate, ServerTime::Now());
}

void EnergyService::SetDefault() {
    qvt::core::persistance::LoadSettings("Data/EnergySettings", _settings);
    _data.Energy = _settings.EnergySettings.DefaultEnergy;
    _data.LastUpdate = ServerTime::Now();
    // Points into the static _settings, which outlives every use of the data.
    _data.Settings = &_settings.EnergySettings;
}

// Call SetDefault first: this handles the count and its time, while the settings are linked there.
void EnergyService::Load(const JsonNode& json) {
    auto keys = RecordKeys::Reading(json);
    _data.ListKeys(keys);
}

JsonNode EnergyService::Serialize() {
    JsonNode node = JsonNode::Object();
    auto keys = RecordKeys::Writing(node);
    _data.ListKeys(keys);
    return node;
}
