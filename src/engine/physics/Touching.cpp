/*
 * Finds out once per step which colliders overlap or touch, and tells the components on them of
 * the beginning, the lasting and the end. Overlaps with triggers are searched for in the library's
 * broad phase, while contacts of solids are entered by its listener during the step and measured
 * afterwards from its contact list. Both kinds are kept in tables of touches by pair, which are
 * first sorted into lists of changes and only then told, because a callback may alter the tables.
 * The tables hold plain pointers and compare them by what they point to, so a collider has to
 * leave before it is gone.
 */
#include <algorithm>
#include <cmath>
#include <map>

#include "engine/physics/Contact.h"
#include "engine/physics/Layers.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Scene.h"

namespace {

using Pair = std::pair<Collider*, Collider*>;

// The tables are sorted by these numbers, so a collider's number must not change as long as a
// touch names it.
bool IsOlder(const Collider* a, const Collider* b) {
    return PhysicsWorld::StateOf(*a).number < PhysicsWorld::StateOf(*b).number;
}

// By age and not by address: all hear of touches in the same order in every run, so a ride can be repeated.
struct ByAge {
    bool operator()(const Pair& a, const Pair& b) const {
        return a.first == b.first ? IsOlder(a.second, b.second) : IsOlder(a.first, b.first);
    }
};

struct Listener {
    Ref<Component> component;
    bool isSecond;  // it sits on the second collider of the pair
};

// The two counters keep ended <= begun <= listeners.size(). They live here and not in the loops
// that tell, so that an end called from within a callback can go on where the beginning was
// interrupted.
struct Touch {
    int seenIn = 0;  // the step
    bool isNew = true;
    std::vector<Listener> listeners;
    std::size_t begun = 0;  // so many of them have heard of its beginning,
    std::size_t ended = 0;  // and so many of its end
    vec2 relativeVelocity;  // the second's minus the first's, as they met
    vec2 normal;            // from the first to the second
    std::vector<vec2> points;
};

// Of the same two colliders there is one touch, however many shapes they have.
struct Touches {
    Callback begin;
    Callback stay;
    Callback end;
    std::map<Pair, Touch, ByAge> all;

    // Null if the pair has no touch. The pointer outlasts the adding and erasing of other pairs,
    // but not the erasing of its own.
    Touch* Find(const Pair& pair) {
        auto found = all.find(pair);
        return found == all.end() ? nullptr : &found->second;
    }
};

Touches overlaps{Callback::TriggerEnter, Callback::TriggerStay, Callback::TriggerExit, {}};
Touches contacts{Callback::ContactBegin, Callback::ContactStay, Callback::ContactEnd, {}};
// Raised before the first look, so a touch whose seenIn is still 0 has not been seen in any step.
int step = 0;

// Both orders give the same key: colliders numbered 7 and 3 become (3, 7) either way.
Pair MakePair(Collider* a, Collider* b) { return IsOlder(a, b) ? Pair(a, b) : Pair(b, a); }

// --- Telling ---

// The collider's own object hears it, and that of its body.
void AddListeners(std::vector<Listener>& listeners, const Touches& touches, const Collider& collider,
                  bool isSecond) {
    auto add = [&](const SceneObject& object) {
        for (const auto& component : object.Components())
            for (Callback callback : {touches.begin, touches.stay, touches.end})
                if (component->Type().Hears(callback)) {
                    // One entry is enough for a component that hears several of the three; which
                    // of them it hears is asked again when it is told.
                    listeners.push_back({component.get(), isSecond});
                    break;
                }
    };
    add(collider.Object());
    // With the collider on the body's own object both are the same, and its components would
    // otherwise hear everything twice.
    if (&collider.Owner() != &collider.Object()) add(collider.Owner());
}

std::vector<Listener> ListenersOf(const Touches& touches, const Pair& pair) {
    std::vector<Listener> listeners;
    AddListeners(listeners, touches, *pair.first, false);
    AddListeners(listeners, touches, *pair.second, true);
    return listeners;
}

// Turns the touch to the view of one side, with side 1 for the first collider and -1 for the
// second. The normal then points from the other to the own one, and the velocity is the other's
// minus the own. With a stored normal of (1, 0) the first gets (-1, 0) and the second (1, 0).
Contact MakeContact(Collider& own, Collider& other, const Touch& touch, float side) {
    return {own, other, other.Owner(), touch.points, touch.normal * -side, touch.relativeVelocity * side};
}

void Tell(const Listener& listener, const Pair& pair, const Touch& touch, Callback callback) {
    // The component may have gone since the listeners were gathered, for instance in the callback
    // of an earlier one.
    if (!listener.component || !listener.component->Type().Hears(callback)) return;
    Component& component = *listener.component;
    Collider& own = listener.isSecond ? *pair.second : *pair.first;
    Collider& other = listener.isSecond ? *pair.first : *pair.second;
    Contact contact;
    // Rests on the order of the enum: the callbacks of triggers come before those of contacts.
    if (callback >= Callback::ContactBegin)
        contact = MakeContact(own, other, touch, listener.isSecond ? -1.0f : 1.0f);
    Scene::Guard(component, [&] {
        switch (callback) {
            case Callback::TriggerEnter: return component.OnTriggerEnter(other);
            case Callback::TriggerStay: return component.OnTriggerStay(other);
            case Callback::TriggerExit: return component.OnTriggerExit(other);
            case Callback::ContactBegin: return component.OnContactBegin(contact);
            case Callback::ContactStay: return component.OnContactStay(contact);
            default: return component.OnContactEnd(contact);
        }
    });
}

// Whoever hears of a touch may end it. So it is looked up anew for each listener.
void Begin(Touches& touches, const Pair& pair) {
    Touch* touch;
    while ((touch = touches.Find(pair)) && touch->begun < touch->listeners.size()) {
        // Counted before the call, so that a nested Begin or End goes on with the next listener
        // and doesn't tell this one again. If the second of three ends the touch, End lets the
        // third hear the beginning, tells all three the end and erases the touch; the loop here
        // then finds nothing and stops.
        Listener listener = touch->listeners[touch->begun++];
        Tell(listener, pair, *touch, touches.begin);
    }
}

void Stay(Touches& touches, const Pair& pair) {
    Touch* touch;
    // Goes up to begun only: who hasn't heard the beginning doesn't hear that it lasts.
    for (std::size_t i = 0; (touch = touches.Find(pair)) && i < touch->begun; ++i) {
        Listener listener = touch->listeners[i];
        Tell(listener, pair, *touch, touches.stay);
    }
}

// All hear the beginning before the first one hears the end, or nobody hears anything.
void End(Touches& touches, const Pair& pair) {
    Touch* touch = touches.Find(pair);
    if (!touch) return;
    // With begun at 0 nobody knows of the touch, and it is erased without a word. That happens
    // when a collider leaves between the meeting and the telling.
    if (touch->begun > 0) Begin(touches, pair);
    while ((touch = touches.Find(pair)) && touch->ended < touch->begun) {
        // At the end there are no points any more; the normal and the velocity remain as last
        // noted.
        touch->points.clear();
        Listener listener = touch->listeners[touch->ended++];
        Tell(listener, pair, *touch, touches.end);
    }
    // By key, since a nested End may have erased it already; then this does nothing.
    touches.all.erase(pair);
}

struct Changes {
    std::vector<Pair> ended;
    std::vector<Pair> begun;
    std::vector<Pair> lasting;
};

// Sorts the touches without telling or erasing, as the loop runs through the table itself. A new
// touch counts as begun even if it is over already, and its end follows in the next step, so a
// short hit is heard as both. One without listeners is never listed as lasting, but it can still
// end and so be removed.
template <class IsOver>
Changes FindChanges(Touches& touches, IsOver isOver) {
    Changes changes;
    for (auto& [pair, touch] : touches.all) {
        if (std::exchange(touch.isNew, false)) {
            changes.begun.push_back(pair);
        } else if (isOver(pair, touch)) {
            changes.ended.push_back(pair);
        } else if (!touch.listeners.empty()) {
            changes.lasting.push_back(pair);
        }
    }
    return changes;
}

// --- Looking for overlaps ---

bool HasMoved(const Collider& collider) {
    const auto& state = PhysicsWorld::StateOf(collider);
    // An awake body that isn't static counts as moved even if it stands still. For all others the
    // overlaps of the last look still hold.
    return state.isFresh || (state.body && state.body->IsAwake() && state.body->GetType() != b2_staticBody);
}

// Asks the library for every shape near one shape of a collider.
class Search {
public:
    explicit Search(Collider& own) : _own(own) {}

    void Run() {
        for (b2Fixture* fixture : PhysicsWorld::StateOf(_own).fixtures) {
            _fixture = fixture;
            for (_child = 0; _child < fixture->GetShape()->GetChildCount(); ++_child) LookAlongWay();
        }
    }

    // Called by the broad phase for each box near the one asked for. True means that the query
    // goes on, so every way out returns it.
    bool QueryCallback(int proxyId) {
        auto* proxy = static_cast<b2FixtureProxy*>(Space().GetUserData(proxyId));
        Collider* other = PhysicsWorld::ColliderOf(*proxy->fixture);
        // Two solids are left to the contacts, and shapes of one body don't meet each other.
        if ((!_own.IsTrigger && !other->IsTrigger) || proxy->fixture->GetBody() == _fixture->GetBody())
            return true;
        Pair pair = MakePair(&_own, other);
        Touch* known = overlaps.Find(pair);
        // The cheap questions come first. A pair may turn up many times in a step, through other
        // shapes, other places or the search of its partner, and needs the exact test only until
        // it has succeeded once. The boxes of the query alone would prove nothing.
        if ((known && known->seenIn == step) || !PhysicsWorld::MayMeet(_own, *other) ||
            !b2TestOverlap(_fixture->GetShape(), _child, proxy->fixture->GetShape(), proxy->childIndex,
                           _place, proxy->fixture->GetBody()->GetTransform()))
            return true;
        if (!known) {
            known = &overlaps.all[pair];
            known->listeners = ListenersOf(overlaps, pair);
        }
        known->seenIn = step;
        return true;
    }

private:
    static const b2BroadPhase& Space() { return PhysicsWorld::World().GetContactManager().m_broadPhase; }

    // What is fast is looked for at several places, so that it doesn't jump over anything between two steps.
    void LookAlongWay() {
        const b2Transform now = _fixture->GetBody()->GetTransform();
        b2AABB box;
        _fixture->GetShape()->ComputeAABB(&box, now, _child);
        const Ref<RigidBody>& rigidBody = PhysicsWorld::StateOf(_own).rigidBody;
        b2Vec2 way = rigidBody ? now.p - PhysicsWorld::StateOf(*rigidBody).before.p : b2Vec2(0, 0);
        // Extents are half sizes, so this is the shorter side of the box. The places lie about
        // that far apart: with a width of 0.5 and a way of 1.8 there are ceil(3.6) = 4. The lower
        // bound of 0.2 keeps tiny shapes from asking for too many and the division from meeting
        // zero.
        float width = 2 * std::min(box.GetExtents().x, box.GetExtents().y);
        int places = std::clamp(static_cast<int>(std::ceil(way.Length() / std::max(width, 0.2f))), 1, 8);
        // From the oldest place to the present one. With four places it steps back by 3/4, 2/4,
        // 1/4 and 0 of the way; the start is left out, being where the last step ended. The
        // rotation is that of now at every place.
        for (int i = places - 1; i >= 0; --i) {
            b2Vec2 back = static_cast<float>(i) / static_cast<float>(places) * way;
            _place = b2Transform(now.p - back, now.q);
            Space().Query(this, b2AABB{box.lowerBound - back, box.upperBound - back});
        }
    }

    Collider& _own;
    b2Fixture* _fixture = nullptr;
    int _child = 0;
    b2Transform _place;
};

Changes LookForOverlaps() {
    const std::vector<Collider*>& colliders = PhysicsWorld::Colliders();
    for (Collider* collider : colliders)
        if (HasMoved(*collider)) Search(*collider).Run();
    // If neither has moved, nobody searched for the pair, and not having been seen doesn't mean
    // that it is over.
    Changes changes = FindChanges(overlaps, [](const Pair& pair, const Touch& touch) {
        return touch.seenIn != step && (HasMoved(*pair.first) || HasMoved(*pair.second));
    });
    // Only now, because HasMoved still asks for it while the changes are sorted.
    for (Collider* collider : colliders) PhysicsWorld::StateOf(*collider).isFresh = false;
    return changes;
}

// --- Looking at contacts ---

// Notes how fast two things met, before the meeting changes it. A touch may also be over within one step.
class MeetingListener : public b2ContactListener {
    // The library calls this in the midst of its step, while the world is locked. So it only takes
    // notes, and Update tells the listeners later.
    void BeginContact(b2Contact* contact) override {
        Collider* a = PhysicsWorld::ColliderOf(*contact->GetFixtureA());
        Pair pair = MakePair(a, PhysicsWorld::ColliderOf(*contact->GetFixtureB()));
        // Another shape of the same pair touches already; the values of the first meeting stay.
        if (contacts.Find(pair)) return;
        std::vector<::Listener> listeners = ListenersOf(contacts, pair);
        // Without an entry LookAtContacts passes over the pair, so contacts that nobody hears of
        // cost little.
        if (listeners.empty()) return;
        Touch& touch = contacts.all[pair];
        touch.listeners = std::move(listeners);
        b2WorldManifold manifold;
        contact->GetWorldManifold(&manifold);
        b2Vec2 point = manifold.points[0];
        // Velocity at the point and not at the centre, so that turning counts too.
        b2Vec2 difference = contact->GetFixtureB()->GetBody()->GetLinearVelocityFromWorldPoint(point) -
                            contact->GetFixtureA()->GetBody()->GetLinearVelocityFromWorldPoint(point);
        // The library's A and B needn't be in our order. If A is the younger one, the difference
        // and the normal are turned round.
        float side = pair.first == a ? 1.0f : -1.0f;
        touch.relativeVelocity = FromBox(difference) * side;
        touch.normal = FromBox(manifold.normal) * side;
        touch.points = {FromBox(point)};
    }
};

void Measure(Touch& touch, b2Contact& contact, bool isTurned) {
    b2WorldManifold manifold;
    contact.GetWorldManifold(&manifold);
    // The world manifold has room for two points whatever the contact has, so the number comes
    // from the local one.
    for (int i = 0; i < contact.GetManifold()->pointCount; ++i)
        touch.points.push_back(FromBox(manifold.points[i]));
    touch.normal = FromBox(manifold.normal) * (isTurned ? -1.0f : 1.0f);
}

Changes LookAtContacts() {
    for (b2Contact* contact = PhysicsWorld::World().GetContactList(); contact; contact = contact->GetNext()) {
        // The list also holds contacts of which only the boxes overlap.
        if (!contact->IsTouching()) continue;
        Collider* a = PhysicsWorld::ColliderOf(*contact->GetFixtureA());
        Pair pair = MakePair(a, PhysicsWorld::ColliderOf(*contact->GetFixtureB()));
        Touch* touch = contacts.Find(pair);
        if (!touch) continue;
        // The first contact of a pair in this step throws away the old points, and those of its
        // other shapes add to them: with seenIn at 6 in step 7 they are cleared once, then seenIn
        // is 7. A touch that is over already isn't reached here and keeps the point of its
        // meeting.
        if (std::exchange(touch->seenIn, step) != step) touch->points.clear();
        Measure(*touch, *contact, pair.first != a);
    }
    return FindChanges(contacts, [](const Pair&, const Touch& touch) { return touch.seenIn != step; });
}

}  // namespace

b2ContactListener& Touching::Listener() {
    static auto* listener = new MeetingListener;  // as long as the world that calls it
    return *listener;
}

void Touching::Update() {
    // Before both looks, since they mark with it what they see.
    ++step;
    Changes inTriggers = LookForOverlaps();
    Changes ofSolids = LookAtContacts();
    // Ends come first: whoever counts, or keeps the last one, is right after the step.
    for (const Pair& pair : inTriggers.ended) End(overlaps, pair);
    for (const Pair& pair : ofSolids.ended) End(contacts, pair);
    for (const Pair& pair : inTriggers.begun) Begin(overlaps, pair);
    for (const Pair& pair : ofSolids.begun) Begin(contacts, pair);
    for (const Pair& pair : inTriggers.lasting) Stay(overlaps, pair);
    for (const Pair& pair : ofSolids.lasting) Stay(contacts, pair);
}

// Ends every touch of the collider at once, without waiting for the next step. The pairs are
// gathered first because End erases from the table that is being walked through.
void Touching::Leave(Collider& collider) {
    for (Touches* touches : {&overlaps, &contacts}) {
        std::vector<Pair> left;
        for (const auto& [pair, touch] : touches->all)
            if (pair.first == &collider || pair.second == &collider) left.push_back(pair);
        for (const Pair& pair : left) End(*touches, pair);
    }
}
