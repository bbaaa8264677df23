#pragma once

#include "level/IResettable.h"
#include "objects/ParameterSet.h"

// Areas that change one thing of the bike while it is inside.

// No nitro here.
class PSAntiNitro : public ParameterSet, public IResettable {
public:
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    std::vector<vec2> _outline;
    Ref<PolygonCollider> _polyCollider;
};

// Another weight, whoever enters.
class PSGravityZone : public Component {
public:
    void Describe(Fields& fields) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    float _defaultGravity = 1.3f;
};

// Here time runs slowly for a moment.
class PSBulletTime : public ParameterSet {
public:
    void TurnOffBulletTime();

    void OnTriggerEnter(Collider& other) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    Routine SlowDown();

    float time = 1;  // real seconds
};
