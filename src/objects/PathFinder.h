#pragma once

#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// A platform that travels from node to node: once, in a loop, or to and fro. It sets out by itself, when the
// bike comes, or when the bike first touches it.
class PathFinderBehaviour : public ObstacleInterface, public IResettable {
public:
    float MoveSpeed = 0;      // units in each physics step
    float RotationSpeed = 0;  // share of the turn in each physics step; 0: it doesn't turn
    float FirstWaitTime = 0;  // seconds
    float SegmentWaitTime = 0;
    float AfterCycleWaitTime = 0;
    bool Reverse = false;
    bool Loop = false;
    bool StartImmediately = false;
    std::vector<vec3> Nodes;  // in the coordinates of this object

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;
    void OnStartEntered() override;
    void OnCollisionEntered() override;
    void OnCollisionExited() override;

private:
    int NodeCount() const { return static_cast<int>(Nodes.size()); }
    vec3 NodeAt(int index) const { return Object().ToWorld(Nodes[index]); }
    vec3 PointTowardsNode(float distance) const;  // so far from where the platform is, or the node
    float AngleTo(int node) const;

    void Start();
    void SetOut();
    void Travel();
    void ChooseNextNode();
    void TurnRound();
    Routine WaitBeforeStarting();
    Routine WaitAtNode(float seconds, bool stops);

    Ref<RigidBody> Target;
    int _currentNode = 0;
    bool _reverse = false;       // on its way back
    bool _allowMovement = true;  // until a path ends
    bool _canMove = false;       // it doesn't wait
    bool _checkOnce = true;      // can still be started
    float _movementTimer = 0;    // the distance of this step, growing to full speed
    float _rotationTimer = 0;
    float _targetAngle = 0;
    int _collisionCount = 0;
};

class PSPathFinder : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<PathFinderBehaviour> _pathFinder;
    Ref<Collider> _startTrigger;
    int _nodeCount = 0;
    bool _useStartTrigger = false;
};
