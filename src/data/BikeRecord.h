#pragma once

#include <memory>
#include <string>

#include "data/BikeRequirements.h"
#include "data/BikeUpgrades.h"
#include "engine/base/Action.h"
#include "engine/base/JsonNode.h"
#include "engine/base/Math.h"
#include "engine/render/Sprite.h"

class BikeRecord;

enum class BikeUnlockReason { None = 0, RequirementDone = 1, Coins = 2, Cash = 3, Ads = 5 };

enum class BikeUsage {
    NONE,
    JUST_UNLOCKED,  // since the player last saw the garage
    USED,
    AVAILABLE,
    ONCE,  // lent for one race
};

// How the garage shows a bike.
struct BikeGarageRecord {
    std::string DisplayName;
    std::string Description;
    std::string Icon;
    std::string GarageImage;

    Ref<Sprite> GetIconSprite(const std::shared_ptr<BikeRecord>& record) const;
    Ref<Sprite> GetGarageImageSprite() const;
    Ref<Sprite> GetMapImageSprite() const;
};

struct BikePrefabRecord {
    std::string BikePrefabName;
};

// Where the garage's carousel puts the rider.
struct BikeLocationRecord {
    int BikeId = 0;
    vec3 Position{0};
    vec3 Scale{1};

    void Describe(Fields& fields);
};

// What a rider is good at.
class BikeFeatures {
public:
    double GetMpWinBonus() const { return _mpWinBonus; }
    bool IsMagnetic() const { return _magnetTrigger; }
    double GetExtraForFlips() const { return _coinsForFlips; }
    double GetExtraBonusCoins() const { return _coinsInBonus; }
    bool HasExtraSpin() const { return _unlocksBonusSpin; }
    double GetExtraSpCoins() const { return _coinsInSp; }
    double GetExtraMpCoins() const { return _coinsInMp; }
    int GetExtraRestarts() const { return _mpRestarts == 0 ? 0 : _mpRestarts - 3; }
    bool IsInvincible() const { return _invicibility; }
    float GetRotationMultiplier() const { return _rotationMultiplier; }
    std::vector<std::string> GetPowerUpsList() const;

private:
    friend class BikeData;
    double _mpWinBonus = 0;
    bool _magnetTrigger = false;
    int _coinsForFlips = 0;
    double _coinsInBonus = 0;
    bool _unlocksBonusSpin = false;
    double _coinsInSp = 0;
    double _coinsInMp = 0;
    int _mpRestarts = 0;
    bool _invicibility = false;
    float _rotationMultiplier = 1;
};

// A bike and its rider, and what the player has made of them. That is kept in a file for each.
class BikeRecord {
public:
    using UnlockReason = BikeUnlockReason;
    static constexpr const char* KeyLocked = "Locked";
    static constexpr const char* KeyUsed = "Used";
    static constexpr const char* KeyAdsWatched = "AdsWatched";

    virtual ~BikeRecord() = default;
    virtual std::shared_ptr<BikeRecord> Clone() const { return std::make_shared<BikeRecord>(*this); }

    bool CreateBikeRecord(int id, std::shared_ptr<::BikeGarageRecord> bikeGarageRecord,
                          std::shared_ptr<::BikePrefabRecord> bikePrefabRecord, bool locked, int price,
                          int ads);

    int ID() const { return _id; }
    bool IsAdBike() const { return AdsToWatch > 0; }
    // Unlocks the bike first, if the player has met what it asks for.
    bool IsLocked();
    bool IsLockedSimple() const { return _isLocked; }
    bool IsJustUnlocked() const { return used == BikeUsage::JUST_UNLOCKED; }
    bool IsJustOnce() const { return used == BikeUsage::ONCE; }

    bool setLock(bool locked, UnlockReason reason);  // true if that has unlocked it
    void JustUsed(UnlockReason reason);
    static inline Signal<const BikeRecord&, UnlockReason> Unlocking;  // before its lock is off
    void UseJustOnce() { used = BikeUsage::ONCE; }
    void AdWatched();
    void Unlock();
    static void SetBikesToActive();  // all that the player has now seen

    void Save() const;
    void Load();
    void ClearCache() const;
    JsonNode BackupJSONString() const;
    void UpdateFromRestore(BikeRecord& bike);
    void UpdateFromRestore(const JsonNode& N);

    BikeUsage used = BikeUsage::NONE;
    int Price = 0;
    int AdsWatched = 0;
    int AdsToWatch = 0;
    std::shared_ptr<::BikeGarageRecord> BikeGarageRecord;
    std::shared_ptr<::BikePrefabRecord> BikePrefabRecord;
    std::shared_ptr<BikeRequirementRecord> Requirements;  // none if it asks for nothing
    std::shared_ptr<::BikeLocationRecord> BikeLocationRecord;
    std::shared_ptr<BikeUpgrades> Upgrades;
    std::shared_ptr<BikeFeatures> Features;

private:
    void CheckIfHasExtraSpin() const;
    void SaveQuietly() const;
    std::string CacheFile() const;

    int _id = -1;  // -1: stands for a bike that there isn't
    bool _isLocked = false;
};
