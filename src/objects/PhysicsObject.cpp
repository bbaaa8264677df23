/*
 * Applies the level's values to things moved by physics: loose bodies, a wheel that keeps turning,
 * and children that ignore each other. The parameter sets read straight into the fields of their
 * behaviours, and Configure then passes them on to bodies, colliders and parts. The wheel is
 * different in that it takes its starting angle and its wait for the trigger in Reset, so new
 * values of these show after the next one.
 */
#include "objects/PhysicsObject.h"

#include "engine/scene/Fields.h"
#include "objects/AttributeLoader.h"

template struct Registered<PhysicsObjectBehaviour>;
template struct Registered<PSPhysicsObject>;
template struct Registered<WaterWheelBehaviour>;
template struct Registered<PSWaterWheel>;
template struct Registered<IgnoreChildrenCollisions>;

// --- Loose things ---

void PhysicsObjectBehaviour::Describe(Fields& fields) {
    fields("_rBody", _rBody);
    fields("_collider", _collider);
}

// Changed values reach the body and the collider through this call, so whoever sets them has to
// make it.
void PhysicsObjectBehaviour::UpdateValue() {
    constexpr const char* harmless = "StartTrigger";
    _rBody->SetMass(Mass);
    _rBody->SetGravityScale(Gravity);
    _collider->SetTrigger(IsTrigger);
    SceneObject& shape = _collider->Object();
    if (!Deadly && shape.Name() != harmless) {
        _originalName = shape.Name();
        shape.SetName(harmless);
        return;
    }
    if (_originalName.empty()) _originalName = shape.Name();
    shape.SetName(_originalName);
}

void PhysicsObjectBehaviour::Reset() {
    // Stopped as well as moved, or the body would carry its old speed away from the starting
    // place.
    _rBody->Stop();
    Object().SetRotation(quat(1, 0, 0, 0));
    Object().SetLocalPosition(vec3(0));
}

void PSPhysicsObject::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_object", _object);
}

void PSPhysicsObject::ListKeys(RecordKeys& keys) {
    keys("mass", _object->Mass);
    keys("gravity", _object->Gravity);
    keys("isTrigger", _object->IsTrigger);
    keys("deadly", _object->Deadly);
}

// --- The water wheel ---

void WaterWheelBehaviour::Describe(Fields& fields) {
    fields("_mainPiece", _mainPiece);
    fields("_wheelParts", _wheelParts);
}

// PartCount must not be 0, as the angles are divided by it; Configure sees to that.
void WaterWheelBehaviour::UpdateParts(float size) {
    for (std::size_t i = 0; i < _wheelParts.size(); ++i) {
        SceneObject& part = *_wheelParts[i];
        part.SetActive(static_cast<int>(i) < PartCount);
        // Spreads the parts over the full circle: with 6 of them, part 2 stands at 120 degrees.
        // Parts from PartCount on are switched off, so their angles don't matter.
        part.SetLocalEuler({0, 0, static_cast<float>(i) / static_cast<float>(PartCount) * 360});
        if (part.ChildCount() > 0)
            part.Child(0).SetLocalScale({part.LocalScale().x, size, part.LocalScale().z});
    }
}

void WaterWheelBehaviour::OnPhysicsStep() {
    // Set again in each step, since a hit would otherwise slow the wheel for good.
    if (!_waitForTrigger) _mainPiece->SetSpin(RotationSpeed);
}

void WaterWheelBehaviour::Reset() {
    vec3 angles = _mainPiece->Object().LocalEuler();
    _mainPiece->Object().SetLocalEuler({angles.x, angles.y, StartRotation});
    // It stands still until the next physics step, or until the start trigger if the level wants
    // one.
    _mainPiece->SetSpin(0);
    _waitForTrigger = UseStartTrigger;
}

void PSWaterWheel::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_waterWheel", _waterWheel);
    fields("_mainPiece", _mainPiece);
}

void PSWaterWheel::ListKeys(RecordKeys& keys) {
    keys("rotationSpeed", _waterWheel->RotationSpeed);
    keys("useTrigger", _waterWheel->UseStartTrigger);
    keys("startRotation", _waterWheel->StartRotation);
    keys("partSize", _partSize);
    keys("partCount", _waterWheel->PartCount);
}

void PSWaterWheel::Configure() {
    if (_waterWheel->PartCount <= 0) _waterWheel->PartCount = 6;
    _waterWheel->UpdateParts(_partSize);
    // Built anew, since PartCount may have changed and old entries would otherwise pile up with
    // each call.
    _attribute.ReferencedAttributes.clear();
    for (int i = 0; i < _mainPiece->ChildCount(); ++i) {
        const SceneObject& child = _mainPiece->Child(i);
        bool isPlank = child.Name().find("Plank") != std::string::npos;
        Ref<AttributeHelper> helper = child.Get<AttributeHelper>();
        // Children of other names or without a helper are passed over and don't use up a place. No
        // more than PartCount are taken.
        if (isPlank && helper &&
            static_cast<int>(_attribute.ReferencedAttributes.size()) < _waterWheel->PartCount)
            _attribute.ReferencedAttributes.push_back(helper->HelperAttribute);
    }
    // UpdateChild puts the attributes on before it calls Configure, so the list just built needs a
    // call of its own.
    AttributeLoader::SetReferencedAttributes(_attribute);
}

// --- Children that don't meet ---

void IgnoreChildrenCollisions::OnStart() {
    // The exchange returns the old value, so the first call goes on and later ones leave.
    if (std::exchange(completed, true)) return;
    std::vector<Ref<Collider>> colliders;
    // Children that are inactive now are left out. As this runs once, they still collide if
    // switched on later.
    for (int i = 0; i < Object().ChildCount(); ++i)
        if (Object().Child(i).Active())
            if (auto collider = Object().Child(i).Get<Collider>()) colliders.push_back(collider);
    // Each pair comes up both ways round, so three colliders make six calls.
    for (const Ref<Collider>& a : colliders)
        for (const Ref<Collider>& b : colliders)
            if (a != b) a->Ignore(*b);
}
