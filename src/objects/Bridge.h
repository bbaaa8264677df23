#pragma once

#include "engine/physics/Joint.h"
#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// Planks on hinges between two ends, perhaps with a platform in their middle. One that can break falls apart
// into two halves when the bike reaches its trigger.
class PSBridge : public ParameterSet, public IResettable {
public:
    void Break();
    void Reset() override;
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    struct SegmentDetails {
        Ref<HingeJoint> Hinge;        // to the next segment
        Ref<HingeJoint> SecondHinge;  // backwards: of the ends, and of the platform
        Ref<RigidBody> RBody;
        vec3 Position{0};
        vec2 Anchor{0};
    };
    void DeleteSegments();
    void CreateSegments();
    SegmentDetails AddPlank(float x, float length, bool hasTwoHinges);
    SegmentDetails AddPlatform();
    void TieSegments(float length);
    Ref<HingeJoint> BreakingHinge() const;

    int _partCount = 0;
    float _anchor = 0;
    float _mass = 0;
    bool _canBreak = false;
    int _breakablePart = 0;  // counts from 1
    bool _havePlatform = false;

    Ref<SceneObject> _bridge;  // holds the planks
    Ref<SceneObject> _bridgePartA;
    Ref<SceneObject> _bridgePartB;
    Ref<Collider> _breakTrigger;
    Ref<SceneObject> _platform;
    Ref<SceneObject> _support;              // below the last planks, so that they don't end in a step
    std::vector<SegmentDetails> _segments;  // from A to B
    bool _breakOnce = false;
};

// Tells the bridge that the bike is there.
class BridgeBreaker : public ObstacleInterface {
public:
    void OnStartEntered() override { Get<PSBridge>()->Break(); }
};
