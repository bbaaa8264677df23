#pragma once

#include <vector>

#include "core/serialization/RecordKeys.h"
#include "engine/base/Action.h"

class Fields;

struct EnergySettings {
    int DefaultEnergy = 10;  // of a new player
    int EnergyUpdateIntervalMinutes = 60;
    int EnergyUpdateAmount = 5;  // that each interval brings
    int MaxEnergy = 50;          // by waiting; more can be given

    void Describe(Fields& fields);
};

struct EnergySettingsInfo {
    ::EnergySettings EnergySettings;
    void Describe(Fields& fields);
};

class IEnergyDataCallback {
public:
    virtual ~IEnergyDataCallback() = default;
    virtual void AddedEnergy(int amount) = 0;
    virtual void RemovedEnergy(int amount) = 0;
    virtual void AddedOverTime(int amount) = 0;
};

// Settings that are given go before its own.
class IEnergyData {
public:
    virtual ~IEnergyData() = default;
    virtual bool RemoveEnergy(int amount) = 0;  // false if there isn't so much
    virtual void AddEnergy(int amount) = 0;
    virtual bool IsSoonOutOf(int energy) const = 0;
    virtual bool IsOutOfEnergy() const = 0;
    virtual std::string EnergyLeft(const EnergySettings* settings = nullptr) const = 0;  // 10/50
    virtual float FillAmount(const EnergySettings* settings = nullptr) const = 0;  // -1: it isn't set up
    virtual int TimeTillHalfInMinutes(const EnergySettings* settings = nullptr) = 0;
    virtual int TimeTillFullInMinutes(const EnergySettings* settings = nullptr) = 0;
    virtual TimeSpan TimeTillNextEnergy(int updateIntervalMinutes) = 0;
    virtual void AddListener(Ref<IEnergyDataCallback> listener) = 0;
    virtual void RemoveListener(Ref<IEnergyDataCallback> listener) = 0;
};

// What races might cost. It comes back with time.
class EnergyData : public IEnergyData {
public:
    bool RemoveEnergy(int amount) override;
    void AddEnergy(int amount) override;
    bool IsSoonOutOf(int energy) const override { return energy >= Energy; }
    bool IsOutOfEnergy() const override { return Energy < 1; }
    std::string EnergyLeft(const EnergySettings* settings = nullptr) const override;
    float FillAmount(const EnergySettings* settings = nullptr) const override;
    int TimeTillHalfInMinutes(const EnergySettings* settings = nullptr) override;
    int TimeTillFullInMinutes(const EnergySettings* settings = nullptr) override;
    TimeSpan TimeTillNextEnergy(int updateIntervalMinutes) override;
    void AddListener(Ref<IEnergyDataCallback> listener) override;
    void RemoveListener(Ref<IEnergyDataCallback> listener) override;

    // With `canGoOverMax` the begun interval counts on, and it may become more than the most.
    void RefreshEnergy(const EnergySettings* settings, bool canGoOverMax);
    void ListKeys(RecordKeys& keys);

    int Energy = 0;
    DateTime LastUpdate;
    const EnergySettings* Settings = nullptr;

private:
    const EnergySettings* Chosen(const EnergySettings* settings) const {
        return settings ? settings : Settings;
    }
    int TimeTill(int energy, const EnergySettings& settings) const;

    std::vector<Ref<IEnergyDataCallback>> _callbacks;
};

// The player's energy. Nothing asks for it yet.
class EnergyService {
public:
    static IEnergyData& Instance() { return _data; }
    static void SetDefault();
    static void Load(const JsonNode& json);
    static JsonNode Serialize();

private:
    static inline EnergySettingsInfo _settings;
    static inline EnergyData _data;
};
