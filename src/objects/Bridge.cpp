/*
 * Builds a hanging bridge from its parameters and breaks and restores it during the race.
 * Configure throws away the old planks, then lays new ones from end A to end B, with the platform
 * taking the middle place if there is one. Only when all segments exist are they tied, since each
 * hinge needs the body of the next segment. Each segment keeps its resting place and anchor, from
 * which Reset puts the bridge together again. Break opens two hinges, and works once after each
 * Reset.
 */
#include "objects/Bridge.h"

#include <algorithm>
#include <cmath>

#include "core/Utils.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"
#include "objects/AttributeLoader.h"
#include "ui/AudioController.h"

template struct Registered<PSBridge>;
template struct Registered<BridgeBreaker>;

void PSBridge::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_bridge", _bridge);
    fields("_bridgePartA", _bridgePartA);
    fields("_bridgePartB", _bridgePartB);
    fields("_breakTrigger", _breakTrigger);
    fields("_platform", _platform);
    fields("_support", _support);
}

void PSBridge::ListKeys(RecordKeys& keys) {
    keys("partCount", _partCount);
    keys("anchor", _anchor);
    keys("mass", _mass);
    keys("canBreak", _canBreak);
    keys("breakIndex", _breakablePart);
    keys("havePlatf", _havePlatform);
    // The corrections are for values that come from a record; when writing, the fields stay as
    // they are.
    if (!keys.IsReading()) return;
    // At least 2 parts are needed, as BreakingHinge picks one that isn't the last.
    _partCount = std::clamp(_partCount, 2, 200);
    if (std::fabs(_mass) < 0.001f) _mass = 1;
}

// --- Building ---

void PSBridge::Configure() {
    if (_breakTrigger) _breakTrigger->SetEnabled(_canBreak);
    Utils::Active(_platform, _havePlatform);
    DeleteSegments();
    CreateSegments();
}

void PSBridge::DeleteSegments() {
    // Goes backwards because destroying a child at once shortens the list and would shift the ones
    // still to come.
    for (int i = _bridge->ChildCount() - 1; i >= 0; --i) _bridge->Child(i).DestroyNow();
    _segments.clear();
}

static float HalfWidth(const SceneObject& part) { return part.LocalScale().x / 2; }
// Takes the local x scale as the width and ignores any rotation: a part at x 4 with scale 2 has
// its right edge at 5.
static vec2 Edge(const SceneObject& part, float side) {
    return vec2(part.LocalPosition()) + vec2(side * HalfWidth(part), 0);
}

// Without a platform, a gap from 0 to 10 with 5 parts gives a length of 2 and plank centres at 1,
// 3, 5, 7 and 9. With a platform, the planks after it are counted from its right edge, the first
// one half a length beyond.
void PSBridge::CreateSegments() {
    vec2 left = Edge(*_bridgePartA, 1), right = Edge(*_bridgePartB, -1);
    float distance = glm::distance(left, right);
    bool hasPlatform = _havePlatform && _platform;
    if (hasPlatform) {
        // The platform has to be moved first, because the distances below are measured to its
        // edges.
        _platform->SetPosition((_bridgePartA->Position() + _bridgePartB->Position()) * 0.5f);
        _platform->SetLocalEuler(vec3(0));
        distance = glm::distance(left, Edge(*_platform, -1)) + glm::distance(Edge(*_platform, 1), right);
    }
    float length = distance / static_cast<float>(_partCount);
    int middle = _partCount / 2;
    _attribute.ReferencedAttributes.clear();
    for (int i = 0; i < _partCount; ++i) {
        if (hasPlatform && i == middle) {
            _segments.push_back(AddPlatform());
            continue;
        }
        float x = hasPlatform && i > middle
                      ? Edge(*_platform, 1).x + (static_cast<float>(i - middle) - 0.5f) * length
                      : left.x + (static_cast<float>(i) + 0.5f) * length;
        // The first plank needs a second hinge to hold on to end A.
        _segments.push_back(AddPlank(x, length, i == 0 || (_canBreak && i == _partCount - 1)));
        // An empty body means that the plank's template couldn't be loaded. The bridge is then
        // left without segments, which Break and Reset allow for.
        if (!_segments.back().RBody) return DeleteSegments();
    }
    AttributeLoader::SetReferencedAttributes(_attribute);
    TieSegments(length);
}

PSBridge::SegmentDetails PSBridge::AddPlank(float x, float length, bool hasTwoHinges) {
    Ref<Template> source = Resources::Load<Template>("Prefabs/InteractiveObject/BridgePart");
    if (!source) return {};
    SceneObject& plank = source->Create(_bridge.Get());
    plank.SetLocalPosition({x, 0, 0});
    // The length is used for the height too, so fewer and longer planks are also thicker.
    plank.SetLocalScale({length, length, _bridgePartA->LocalScale().z});
    SegmentDetails segment{plank.Get<HingeJoint>(), {}, plank.Get<RigidBody>(), {x, 0, 0}};
    segment.RBody->SetMass(_mass);
    if (hasTwoHinges) segment.SecondHinge = plank.Add<HingeJoint>();
    if (auto helper = plank.Get<AttributeHelper>())
        _attribute.ReferencedAttributes.push_back(helper->HelperAttribute);
    return segment;
}

PSBridge::SegmentDetails PSBridge::AddPlatform() {
    std::vector<Ref<HingeJoint>> hinges = _platform->GetAll<HingeJoint>();
    // Brings the list to exactly two: missing hinges become empty references, which Tie skips, and
    // surplus ones are left out.
    hinges.resize(2);
    SegmentDetails segment{hinges[0], hinges[1], _platform->Get<RigidBody>(), _platform->LocalPosition()};
    segment.RBody->SetMass(_mass);
    return segment;
}

// Each hinge holds where the planks lie now.
static void Tie(const Ref<HingeJoint>& hinge, vec2 anchor, Ref<RigidBody> to) {
    if (!hinge) return;
    hinge->SetAnchor(anchor);
    hinge->Connect(to);
}

void PSBridge::TieSegments(float length) {
    int count = static_cast<int>(_segments.size()), middle = count / 2;
    bool hasPlatform = _havePlatform && _platform;
    for (int k = 0; k < count; ++k) {
        SegmentDetails& segment = _segments[static_cast<std::size_t>(k)];
        bool isLast = k == count - 1;
        Ref<RigidBody> next =
            isLast ? _bridgePartB->Get<RigidBody>() : _segments[static_cast<std::size_t>(k) + 1].RBody;
        Ref<RigidBody> before;
        segment.Anchor = {_anchor, 0};
        // The order of the cases matters: with 3 parts and a platform, plank 0 is also the one
        // before the platform, but it must be tied back to A and keeps the plain anchor.
        if (k == 0) {
            before = _bridgePartA->Get<RigidBody>();
        } else if (hasPlatform && !isLast && k == middle - 1) {
            // Reaches over to the platform: with a length of 1.6 and a platform 4 wide, the anchor
            // lies at 3.6.
            segment.Anchor = {length + HalfWidth(*_platform), 0};
        } else if (hasPlatform && !isLast && k == middle) {
            segment.Anchor = {length / 2, 0};
            before = _segments[static_cast<std::size_t>(k) - 1].RBody;
        }
        Tie(segment.Hinge, segment.Anchor, next);
        Tie(segment.SecondHinge, -segment.Anchor, before);
    }
}

// --- In the race ---

// Not the last one's: that opens anyway, and alone it would let nothing fall.
Ref<HingeJoint> PSBridge::BreakingHinge() const {
    // Turns the part number into an index and keeps it off the last segment. With 5 segments, part
    // 3 gives index 2, 0 gives 0, and 9 gives 3.
    int index = std::clamp(_breakablePart, 1, static_cast<int>(_segments.size()) - 1) - 1;
    return _segments[static_cast<std::size_t>(index)].Hinge;
}

void PSBridge::Break() {
    // The flag is set only by Reset, so nothing breaks before the first one.
    if (!_breakOnce || !_canBreak || _segments.empty()) return;
    _breakOnce = false;
    Utils::Active(_support, false);
    AudioController::PlaySound("WoodBreaks", 0);
    for (const Ref<HingeJoint>& hinge : {BreakingHinge(), _segments.back().Hinge}) hinge->SetEnabled(false);
    // Reset undoes this from the anchors kept in the segments.
    for (const SegmentDetails& segment : _segments) segment.Hinge->SetAnchor({1, 0});
}

void PSBridge::Reset() {
    _breakOnce = true;
    Utils::Active(_support, true);
    for (const SegmentDetails& segment : _segments) {
        segment.RBody->Stop();
        segment.RBody->Object().SetLocalPosition(segment.Position);
        segment.RBody->Object().SetLocalEuler(vec3(0));
        segment.Hinge->SetAnchor(segment.Anchor);
        if (segment.SecondHinge) segment.SecondHinge->SetAnchor(-segment.Anchor);
    }
    if (!_canBreak || _segments.empty()) return;
    // The hinges come on again only after the planks are back, so that they don't join planks that
    // lie apart. A bridge that can't break never had them switched off.
    for (const Ref<HingeJoint>& hinge : {BreakingHinge(), _segments.back().Hinge}) hinge->SetEnabled(true);
}
