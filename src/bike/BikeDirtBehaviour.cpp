/*
 * Drives up to three particle pools per wheel: dirt, smoke and a landing burst. Contact events
 * move the pools to where the tyre touches, zone events swap their settings, and OnFrame switches
 * emission by input and speed. OnEnable must have found both wheels' contacts and SetData must
 * have built the pools before anything shows. With HD off neither step goes through, so the
 * remaining code finds no pools and does nothing visible.
 */
#include "bike/BikeDirtBehaviour.h"

#include <algorithm>

#include "bike/BikeControl.h"
#include "bike/BikeWheelSensors.h"
#include "data/GameSettings.h"
#include "data/RaceState.h"
#include "data/SettingsData.h"
#include "engine/scene/Fields.h"

template struct Registered<BikeDirtBehaviour>;

void BikeDirtBehaviour::Describe(Fields& fields) {
    fields("WheelRearTransform", _rear.Object);
    fields("WheelFrontTransform", _front.Object);
    fields("_bike", _bike);
}

// --- Setting up ---

void BikeDirtBehaviour::OnEnable() {
    _nonDirtTags = GameSettings::Instance().NonDirtTags.NonDirtTags;
    for (Wheel* wheel : {&_front, &_rear})
        if (wheel->Object) wheel->Contacts = wheel->Object->Get<BikeWheelCollider>();
    // Both wheels must have contacts before either is subscribed; MoveTo relies on this, since it
    // reads the front wheel even for a rear contact.
    if (!SettingsManager::data().GetHD() || !_front.Contacts || !_rear.Contacts) return;
    _front.Contacts->collisionEntered.AddOnce({this, &BikeDirtBehaviour::FrontEntered});
    _front.Contacts->collisionStayed.AddOnce({this, &BikeDirtBehaviour::FrontStayed});
    _rear.Contacts->collisionEntered.AddOnce({this, &BikeDirtBehaviour::RearEntered});
    _rear.Contacts->collisionStayed.AddOnce({this, &BikeDirtBehaviour::RearStayed});
}

void BikeDirtBehaviour::OnDisable() {
    if (_front.Contacts) {
        _front.Contacts->collisionEntered.Remove({this, &BikeDirtBehaviour::FrontEntered});
        _front.Contacts->collisionStayed.Remove({this, &BikeDirtBehaviour::FrontStayed});
    }
    if (_rear.Contacts) {
        _rear.Contacts->collisionEntered.Remove({this, &BikeDirtBehaviour::RearEntered});
        _rear.Contacts->collisionStayed.Remove({this, &BikeDirtBehaviour::RearStayed});
    }
}

void BikeDirtBehaviour::SetData(std::shared_ptr<LocationRecord> locationRecord) {
    // Stored before the check below, so without HD the record is there but no pool is, and OnFrame
    // runs through without effect.
    _record = std::move(locationRecord);
    Ref<SceneObject> holder = Object().Find("Smoke");
    if (!SettingsManager::data().GetHD() || !holder || !_record) return;
    trackZoneType = TrackZoneType::Default;
    // Gives null when the record has no such template or the wheel is not set, which is why the
    // pools are tested before use everywhere else.
    auto make = [&](const Ref<Template>& source, const Wheel& wheel) {
        return source && wheel.Object
                   ? std::make_unique<ParticlePool>(source, *holder, wheel.Object->LocalPosition())
                   : nullptr;
    };
    _front.Dirt = make(_record->DirtFront(), _front);
    _rear.Dirt = make(_record->DirtRear(), _rear);
    _front.Smoke = make(_record->SmokeFront(), _front);
    _rear.Smoke = make(_record->SmokeRear(), _rear);
    _front.Landing = make(_record->LandingFront(), _front);
    _rear.Landing = make(_record->LandingRear(), _rear);
    UpdateParticleSettings(false, true);
}

void BikeDirtBehaviour::Init() {
    if (!SettingsManager::data().GetHD()) return;
    for (Wheel* wheel : {&_front, &_rear}) {
        Ref<SceneObject> sensor = wheel->Object ? wheel->Object->Find("entity_trigger") : Ref<SceneObject>();
        if (sensor) wheel->Surface = sensor->Get<BikeWheelEntityTrigger>();
    }
    // Zones are followed for both wheels or for neither.
    if (!_front.Surface || !_rear.Surface) return;
    _front.Surface->OffroadZoneEntered.AddOnce({this, &BikeDirtBehaviour::FrontZoneEntered});
    _front.Surface->OffroadZoneExited.AddOnce({this, &BikeDirtBehaviour::FrontZoneExited});
    _rear.Surface->OffroadZoneEntered.AddOnce({this, &BikeDirtBehaviour::RearZoneEntered});
    _rear.Surface->OffroadZoneExited.AddOnce({this, &BikeDirtBehaviour::RearZoneExited});
}

void BikeDirtBehaviour::Reset() {
    for (Wheel* wheel : {&_front, &_rear}) {
        for (ParticlePool* pool : {wheel->Dirt.get(), wheel->Smoke.get(), wheel->Landing.get()})
            if (pool) pool->Reset();
        // A restart in mid-jump would otherwise leave the flag set, and the first touch at the
        // start would throw up a landing burst.
        wheel->HasFlown = false;
    }
}

// --- What the wheels touch ---

void BikeDirtBehaviour::UpdateParticleSettings(bool isFront, bool stopAndClearParticles) {
    // The zone serves as an index into the record's table; one beyond its end leaves the pools
    // with the settings they had.
    auto zone = static_cast<std::size_t>(trackZoneType);
    if (!_record || zone >= _record->TrackZones().size()) return;
    const ParticleSettingsForTrackZones& look = _record->TrackZones()[zone];
    Wheel& wheel = Of(isFront);
    if (wheel.Dirt) wheel.Dirt->SetCurrentToNext(&look.dirtSettings, isFront, stopAndClearParticles, false);
    if (wheel.Smoke)
        wheel.Smoke->SetCurrentToNext(&look.smokeSettings, isFront, stopAndClearParticles, false);
    // The landing burst takes no look from the zone, hence the null settings.
    if (wheel.Landing) wheel.Landing->SetCurrentToNext(nullptr, isFront, stopAndClearParticles, true);
}

void BikeDirtBehaviour::ChangeZone(bool isFront, TrackZoneType zone) {
    // One zone is kept for both wheels: the last one to cross a border sets it. Only that wheel
    // changes its look now; the other picks the zone up at its next Entered.
    trackZoneType = zone;
    UpdateParticleSettings(isFront, true);
}

bool BikeDirtBehaviour::IsClean(const Contact& contact) const {
    // A contact without an object counts as dirt.
    return contact.OtherObject &&
           std::ranges::find(_nonDirtTags, contact.OtherObject->Tag()) != _nonDirtTags.end();
}

void BikeDirtBehaviour::MoveTo(ParticlePool& pool, const Contact& contact) const {
    // Only the first contact point counts. It is flat, so the depth comes from the front wheel,
    // which keeps both wheels' particles in one plane. Without points the pool stays where it was.
    if (!contact.Points.empty())
        pool.Object()->SetPosition(vec3(contact.Points[0], _front.Object->Position().z));
}

void BikeDirtBehaviour::Entered(bool isFront, const Contact& contact) {
    if (IsClean(contact)) return;
    // Settings come first, then the position, then the burst, so that it plays at the new contact
    // point.
    UpdateParticleSettings(isFront, true);
    Stayed(isFront, contact);
    Wheel& wheel = Of(isFront);
    if (!wheel.Landing) return;
    MoveTo(*wheel.Landing, contact);
    // The flag is used up by one burst per jump. Under water it stays set, so the burst waits for
    // the first dirt contact out of the water.
    if (wheel.HasFlown && !RaceState::underWater) {
        wheel.HasFlown = false;
        wheel.Landing->Play();
    }
}

void BikeDirtBehaviour::Stayed(bool isFront, const Contact& contact) {
    if (IsClean(contact)) return;
    for (ParticlePool* pool : {Of(isFront).Dirt.get(), Of(isFront).Smoke.get()})
        if (pool) MoveTo(*pool, contact);
}

void BikeDirtBehaviour::OnFrame() {
    if (!_bike || !_record || !RaceState::playerState) return;
    // Both wheels are armed together, but each clears its own flag, so a bike landing on its back
    // wheel gives two bursts, one after the other.
    if (_bike->Airtime > _record->MinAirTime()) _front.HasFlown = _rear.HasFlown = true;
    bool drives = _bike->InputTouchRight || _bike->InputReverse || _bike->InputNitro;
    bool emits = drives && !RaceState::underWater;
    // BodyVelocity is |x| + |y|, so 3 along and 4 up count as 7, not 5; the record's threshold is
    // measured against that sum.
    bool isFast = _bike->BodyVelocity > _record->DirtSpeedThreshold();
    for (Wheel* wheel : {&_front, &_rear}) {
        if (wheel->Smoke) wheel->Smoke->ToggleEmission(emits);
        // Dirt needs speed as well as drive: pulling away slowly gives smoke alone.
        if (wheel->Dirt) wheel->Dirt->ToggleEmission(emits && isFast);
    }
}
