/*
 * Moves a rigid body along a list of nodes and pulls the bike along with it. Reset puts it on node
 * 0; a start leads, after an optional wait, to SetOut, which lets OnPhysicsStep move it. Close to
 * a node, ChooseNextNode picks the next target and waits again. _canMove is false during a wait,
 * while _allowMovement turns false at the end of a path and stays so until Reset. PSPathFinder
 * writes the level's values into the behaviour and then calls Reset, so a change of values begins
 * the path anew.
 */
#include "objects/PathFinder.h"

#include <cmath>

#include "bike/BikeControl.h"
#include "data/RaceState.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<PathFinderBehaviour>;
template struct Registered<PSPathFinder>;

void PathFinderBehaviour::Describe(Fields& fields) { fields("Target", Target); }

// --- Setting out ---

void PathFinderBehaviour::Reset() {
    // Has to come first: a wait still running would call SetOut on the platform just reset.
    StopRoutines();
    _checkOnce = _allowMovement = true;
    // Node 0 is where it already stands, so the first moving step goes to ChooseNextNode and makes
    // node 1 the target.
    _currentNode = _collisionCount = 0;
    _canMove = _reverse = false;
    _movementTimer = _rotationTimer = 0;
    if (Nodes.size() < 2) {
        _allowMovement = false;
        return;
    }
    Target->Object().SetPosition(NodeAt(0));
    if (RotationSpeed != 0) Target->Object().SetEuler({0, 0, AngleTo(1)});
    if (StartImmediately) StartRoutine(WaitBeforeStarting());
}

void PathFinderBehaviour::OnStartEntered() {
    if (std::exchange(_checkOnce, false)) Start();
}

void PathFinderBehaviour::Start() {
    if (NodeCount() < 2) return;
    if (FirstWaitTime > 0) {
        StartRoutine(WaitBeforeStarting());
    } else {
        SetOut();
    }
}

void PathFinderBehaviour::OnCollisionEntered() {
    Ref<BikeControl> bike = RaceState::playerControl;
    // The count is read before it grows, so just the first part to touch pulls the bike. It stands
    // first in the condition and so grows even without a bike.
    if (_collisionCount++ == 0 && bike && !Nodes.empty()) {
        float pull = PointTowardsNode(_movementTimer).x - Target->Object().Position().x;
        bike->BodyRbody->SetVelocity(bike->BodyRbody->Velocity() + vec2(pull, 0));
    }
    // A touch uses up _checkOnce even if the platform is already moving, so the start trigger
    // can't start it again afterwards.
    if (std::exchange(_checkOnce, false) && !_canMove && !StartImmediately) Start();
}

// Reset clears the count while the bike may still be touching, so an exit can come without its
// entry.
void PathFinderBehaviour::OnCollisionExited() { _collisionCount = std::max(_collisionCount - 1, 0); }

void PathFinderBehaviour::SetOut() {
    _rotationTimer = 0;
    // Either way along a segment, the platform lies in the same direction.
    int node = _reverse && _currentNode + 1 < NodeCount() ? _currentNode + 1 : _currentNode;
    // On the way back from node 3, _currentNode is 2 and node is 3, which gives the same angle as
    // the way from 2 to 3.
    _targetAngle = AngleTo(node);
    _canMove = true;
}

Routine PathFinderBehaviour::WaitBeforeStarting() {
    _movementTimer = 0;
    _canMove = false;
    co_await Seconds(FirstWaitTime);
    SetOut();
}

Routine PathFinderBehaviour::WaitAtNode(float seconds, bool stops) {
    _canMove = false;
    // Without a pause the platform keeps its speed through the node. After one it has to pick up
    // speed from 0.
    if (stops) _movementTimer = 0;
    if (seconds > 0) {
        co_await Seconds(seconds);
    }
    SetOut();
}

// --- On the way ---

float PathFinderBehaviour::AngleTo(int node) const {
    // Node 0 has the last node before it, as in a loop. The way points back to the node before:
    // going right from (0, 0) to (5, 0) it is (-5, 0), so 180 plus 90 gives 270 degrees, which
    // turns the platform's upward side to the right.
    vec3 way = NodeAt(node > 0 ? node - 1 : NodeCount() - 1) - NodeAt(node);
    return std::atan2(way.y, way.x) * RadiansToDegrees + 90;
}

vec3 PathFinderBehaviour::PointTowardsNode(float distance) const {
    vec3 from = Target->Object().Position(), way = NodeAt(_currentNode) - from;
    float length = glm::length(way);
    // Stops at the node instead of passing it. The test for a tiny length keeps the division from
    // blowing up.
    return length <= distance || length < 1e-5f ? from + way : from + way * (distance / length);
}

void PathFinderBehaviour::OnPhysicsStep() {
    if (!_allowMovement || !_canMove) return;
    // Each step adds MoveSpeed times the length of the step, so full speed takes about a second,
    // whatever MoveSpeed is.
    if (_movementTimer < MoveSpeed) _movementTimer += MoveSpeed * Time::FixedStep;
    if (_rotationTimer < RotationSpeed) _rotationTimer += RotationSpeed * Time::FixedStep;
    vec3 way = NodeAt(_currentNode) - Target->Object().Position();
    // The distance is squared, so a node counts as reached within about 0.32 units.
    if (glm::dot(way, way) > 0.1f) {
        Travel();
    } else {
        ChooseNextNode();
    }
}

void PathFinderBehaviour::Travel() {
    Ref<BikeControl> bike = RaceState::playerControl;
    if (_collisionCount > 0 && _movementTimer < MoveSpeed && bike) {
        vec2 pull = PointTowardsNode(MoveSpeed) - Target->Object().Position();
        bike->BodyRbody->SetVelocity(bike->BodyRbody->Velocity() + pull);
    }
    Target->MoveTo(PointTowardsNode(_movementTimer));
    if (RotationSpeed == 0) return;
    float angle = Target->Angle();
    // The remainder takes the shorter way round: from 350 to 10 degrees it gives 20, not -340. The
    // timer is a share of what is left to turn.
    Target->TurnTo(angle + std::remainder(_targetAngle - angle, 360.0f) * Clamp01(_rotationTimer));
}

void PathFinderBehaviour::ChooseNextNode() {
    bool stops = SegmentWaitTime > 0;
    // Loop wins if Reverse is set as well.
    if (Loop) {
        _currentNode = (_currentNode + 1) % NodeCount();
    } else {
        _currentNode += _reverse ? -1 : 1;
        if (_currentNode < 0 || _currentNode == NodeCount()) {
            // The end node stays the target. With four nodes, 4 goes back to 3; after the turn's
            // wait the platform finds itself there and chooses 2, with a segment wait on top.
            _currentNode = std::clamp(_currentNode, 0, NodeCount() - 1);
            if (Reverse) return TurnRound();
            _allowMovement = false;
        }
    }
    StartRoutine(WaitAtNode(SegmentWaitTime, stops));
}

void PathFinderBehaviour::TurnRound() {
    _reverse = !_reverse;
    StartRoutine(WaitAtNode(AfterCycleWaitTime, true));
}

// --- What the level file says ---

void PSPathFinder::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_pathFinder", _pathFinder);
    fields("_startTrigger", _startTrigger);
}

void PSPathFinder::ListKeys(RecordKeys& keys) {
    keys("nodeCount", _nodeCount);
    keys("moveSpeed", _pathFinder->MoveSpeed);
    keys("rotateSpeed", _pathFinder->RotationSpeed);
    keys("firstWait", _pathFinder->FirstWaitTime);
    keys("segmWait", _pathFinder->SegmentWaitTime);
    keys("afterWait", _pathFinder->AfterCycleWaitTime);
    keys("reverse", _pathFinder->Reverse);
    keys("loop", _pathFinder->Loop);
    keys("startTrigger", _useStartTrigger);
    keys("startASAP", _pathFinder->StartImmediately);
    keys("node", _pathFinder->Nodes);
}

void PSPathFinder::Configure() {
    if (_startTrigger) _startTrigger->SetEnabled(_useStartTrigger);
    // Cut or filled to the level's count before Reset reads the nodes. A negative count becomes 0,
    // which leaves the platform where it is.
    _pathFinder->Nodes.resize(std::clamp(_nodeCount, 0, 1000));
    _pathFinder->Reset();
}
