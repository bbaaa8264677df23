/*
 * Declares the component that ties the particle pools to the wheels. Everything kept per wheel
 * sits in Wheel, and the handlers pass a flag for front or rear down to shared code, which picks
 * the wheel through Of. SetData and Init are separate steps: one builds the pools from the
 * location's record, the other listens for the zones.
 */
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "bike/ParticlePool.h"
#include "engine/physics/Contact.h"

class BikeControl;
class BikeWheelCollider;
class BikeWheelEntityTrigger;

// Dirt and smoke from under the wheels, and a burst where they come down after a jump.
class BikeDirtBehaviour : public Component {
public:
    void SetData(std::shared_ptr<LocationRecord> locationRecord);
    void Init();
    void Reset();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    struct Wheel {
        Ref<SceneObject> Object;
        Ref<BikeWheelCollider> Contacts;
        Ref<BikeWheelEntityTrigger> Surface;
        // The pools belong to the wheel and may be null; a new SetData replaces them.
        std::unique_ptr<ParticlePool> Dirt;
        std::unique_ptr<ParticlePool> Smoke;
        std::unique_ptr<ParticlePool> Landing;
        bool HasFlown = false;  // its next touch-down throws up dust
    };

    void Entered(bool isFront, const Contact& contact);
    void Stayed(bool isFront, const Contact& contact);
    // An event brings only its contact or zone, not the wheel it came from, so each wheel has
    // handlers of its own that add this.
    void FrontEntered(const Contact& contact) { Entered(true, contact); }
    void RearEntered(const Contact& contact) { Entered(false, contact); }
    void FrontStayed(const Contact& contact) { Stayed(true, contact); }
    void RearStayed(const Contact& contact) { Stayed(false, contact); }
    void ChangeZone(bool isFront, TrackZoneType zone);
    void FrontZoneEntered(TrackZoneType zone) { ChangeZone(true, zone); }
    void RearZoneEntered(TrackZoneType zone) { ChangeZone(false, zone); }
    void FrontZoneExited() { ChangeZone(true, TrackZoneType::Default); }
    void RearZoneExited() { ChangeZone(false, TrackZoneType::Default); }
    // With stopAndClearParticles the pool is told to drop what it is showing instead of letting it
    // run out.
    void UpdateParticleSettings(bool isFront, bool stopAndClearParticles);
    bool IsClean(const Contact& contact) const;
    void MoveTo(ParticlePool& pool, const Contact& contact) const;

    Wheel _front;
    Wheel _rear;
    Wheel& Of(bool isFront) { return isFront ? _front : _rear; }
    Ref<BikeControl> _bike;
    std::shared_ptr<LocationRecord> _record;
    TrackZoneType trackZoneType = TrackZoneType::Default;
    // Tags of the surfaces that raise no dirt, copied from the game settings at each OnEnable.
    std::vector<std::string> _nonDirtTags;
};
