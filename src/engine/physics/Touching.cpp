#include <algorithm>
#include <unordered_map>

#include "engine/physics/Contact.h"
#include "engine/physics/Layers.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Scene.h"

namespace {

using Pair = std::pair<Collider*, Collider*>;

struct PairHash {
    std::size_t operator()(const Pair& pair) const {
        return std::hash<void*>()(pair.first) * 31 + std::hash<void*>()(pair.second);
    }
};

struct Touch {
    int seenIn = 0;  // the step
    bool isNew = false;
    vec2 relativeVelocity;  // the second's minus the first's, as they met
    vec2 normal;            // from the first to the second
    std::vector<vec2> points;
};

std::unordered_map<Pair, Touch, PairHash> overlaps;  // at least one is a trigger
std::unordered_map<Pair, Touch, PairHash> contacts;  // both are solid
int step = 0;

Pair MakePair(Collider* a, Collider* b) { return std::less<>()(a, b) ? Pair(a, b) : Pair(b, a); }

// --- Telling ---

bool Hears(const SceneObject& object, Callback callback) {
    for (const auto& component : object.Components())
        if (component->Type().Hears(callback)) return true;
    return false;
}

bool IsHeard(const Collider& collider, Callback callback) {
    return Hears(collider.Object(), callback) || Hears(collider.Owner(), callback);
}

// The collider's own object hears it, and that of its body.
template <class Call>
void Tell(Collider& collider, Callback callback, Call call) {
    std::vector<Ref<Component>> listeners;
    auto add = [&](SceneObject& object) {
        for (const auto& component : object.Components())
            if (component->Type().Hears(callback)) listeners.push_back(component.get());
    };
    add(collider.Object());
    if (&collider.Owner() != &collider.Object()) add(collider.Owner());
    for (const Ref<Component>& listener : listeners)
        if (listener) Scene::Guard(*listener, [&] { call(*listener); });
}

void TellTrigger(Ref<Collider> own, Ref<Collider> other, Callback callback) {
    if (!own || !other) return;
    Tell(*own, callback, [&](Component& listener) {
        if (!other) return;
        if (callback == Callback::TriggerEnter) listener.OnTriggerEnter(*other);
        if (callback == Callback::TriggerStay) listener.OnTriggerStay(*other);
        if (callback == Callback::TriggerExit) listener.OnTriggerExit(*other);
    });
}

void TellContact(const Contact& contact, Callback callback) {
    if (!contact.Own || !contact.Other) return;
    Tell(*contact.Own, callback, [&](Component& listener) {
        if (callback == Callback::ContactBegin) listener.OnContactBegin(contact);
        if (callback == Callback::ContactStay) listener.OnContactStay(contact);
        if (callback == Callback::ContactEnd) listener.OnContactEnd(contact);
    });
}

Contact MakeContact(Collider& own, Collider& other, const Touch& touch, float side) {
    return {own, other, other.Owner(), touch.points, touch.normal * -side, touch.relativeVelocity * side};
}

struct Event {
    bool isTrigger;
    Callback callback;
    Ref<Collider> own;
    Ref<Collider> other;
    Contact contact;
};

void AddEvents(std::vector<Event>& events, const Pair& pair, const Touch& touch, bool isTrigger,
               Callback callback) {
    auto [first, second] = pair;
    for (auto [own, other, side] : {std::tuple(first, second, 1.0f), std::tuple(second, first, -1.0f)}) {
        if (!IsHeard(*own, callback)) continue;
        Event event{isTrigger, callback, own, other, {}};
        if (!isTrigger) event.contact = MakeContact(*own, *other, touch, side);
        events.push_back(std::move(event));
    }
}

void Deliver(const std::vector<Event>& events) {
    for (const Event& event : events)
        event.isTrigger ? TellTrigger(event.own, event.other, event.callback)
                        : TellContact(event.contact, event.callback);
}

// --- Looking for overlaps ---

bool HasMoved(const Collider& collider) {
    const auto& state = PhysicsWorld::StateOf(collider);
    return state.isFresh || (state.body && state.body->IsAwake() && state.body->GetType() != b2_staticBody);
}

// Asks the library for every shape near one shape of a collider.
class Search {
public:
    explicit Search(Collider& own) : _own(own) {}

    void Run() {
        const b2BroadPhase& space = PhysicsWorld::World().GetContactManager().m_broadPhase;
        for (b2Fixture* fixture : PhysicsWorld::StateOf(_own).fixtures) {
            _fixture = fixture;
            for (_child = 0; _child < fixture->GetShape()->GetChildCount(); ++_child) {
                b2AABB box;
                fixture->GetShape()->ComputeAABB(&box, fixture->GetBody()->GetTransform(), _child);
                space.Query(this, box);
            }
        }
    }

    bool QueryCallback(int proxyId) {
        const b2BroadPhase& space = PhysicsWorld::World().GetContactManager().m_broadPhase;
        auto* proxy = static_cast<b2FixtureProxy*>(space.GetUserData(proxyId));
        Collider* other = PhysicsWorld::ColliderOf(*proxy->fixture);
        if (other == &_own || (!_own.IsTrigger && !other->IsTrigger) ||
            proxy->fixture->GetBody() == _fixture->GetBody())
            return true;
        Pair pair = MakePair(&_own, other);
        auto known = overlaps.find(pair);
        if (known != overlaps.end() && known->second.seenIn == step) return true;
        if (!PhysicsWorld::MayMeet(_own, *other)) return true;
        if (b2TestOverlap(_fixture->GetShape(), _child, proxy->fixture->GetShape(), proxy->childIndex,
                          _fixture->GetBody()->GetTransform(), proxy->fixture->GetBody()->GetTransform())) {
            if (known == overlaps.end()) {
                overlaps[pair].seenIn = -step;  // new in this step
            } else if (known->second.seenIn != -step) {
                known->second.seenIn = step;
            }
        }
        return true;
    }

private:
    Collider& _own;
    b2Fixture* _fixture = nullptr;
    int _child = 0;
};

void UpdateOverlaps(std::vector<Event>& ends, std::vector<Event>& begins, std::vector<Event>& stays) {
    const std::vector<Collider*>& colliders = PhysicsWorld::Colliders();
    for (Collider* collider : colliders)
        if (HasMoved(*collider)) Search(*collider).Run();
    for (auto it = overlaps.begin(); it != overlaps.end();) {
        auto& [pair, touch] = *it;
        bool isNew = touch.seenIn == -step;
        bool isOver = !isNew && touch.seenIn != step && (HasMoved(*pair.first) || HasMoved(*pair.second));
        touch.seenIn = step;
        if (isOver) {
            AddEvents(ends, pair, touch, true, Callback::TriggerExit);
            it = overlaps.erase(it);
            continue;
        }
        if (isNew) AddEvents(begins, pair, touch, true, Callback::TriggerEnter);
        if (!isNew) AddEvents(stays, pair, touch, true, Callback::TriggerStay);
        ++it;
    }
    for (Collider* collider : colliders) PhysicsWorld::StateOf(*collider).isFresh = false;
}

// Notes how fast two things met, before the meeting changes it. A touch may also be over within one step.
class MeetingListener : public b2ContactListener {
    void BeginContact(b2Contact* contact) override {
        Collider* a = PhysicsWorld::ColliderOf(*contact->GetFixtureA());
        Collider* b = PhysicsWorld::ColliderOf(*contact->GetFixtureB());
        Pair pair = MakePair(a, b);
        auto [found, isNew] = contacts.try_emplace(pair);
        if (!isNew) return;
        b2WorldManifold manifold;
        contact->GetWorldManifold(&manifold);
        b2Vec2 point = manifold.points[0];
        b2Vec2 difference = contact->GetFixtureB()->GetBody()->GetLinearVelocityFromWorldPoint(point) -
                            contact->GetFixtureA()->GetBody()->GetLinearVelocityFromWorldPoint(point);
        float side = pair.first == a ? 1.0f : -1.0f;
        found->second.relativeVelocity = FromBox(difference) * side;
        found->second.normal = FromBox(manifold.normal) * side;
        found->second.isNew = true;
    }
};

void UpdateContacts(std::vector<Event>& ends, std::vector<Event>& begins, std::vector<Event>& stays) {
    for (b2Contact* contact = PhysicsWorld::World().GetContactList(); contact; contact = contact->GetNext()) {
        if (!contact->IsTouching()) continue;
        Collider* a = PhysicsWorld::ColliderOf(*contact->GetFixtureA());
        Pair pair = MakePair(a, PhysicsWorld::ColliderOf(*contact->GetFixtureB()));
        Touch& touch = contacts[pair];
        if (touch.seenIn != step) touch.points.clear();
        touch.seenIn = step;
        b2WorldManifold manifold;
        contact->GetWorldManifold(&manifold);
        for (int i = 0; i < contact->GetManifold()->pointCount; ++i)
            touch.points.push_back(FromBox(manifold.points[i]));
        touch.normal = FromBox(manifold.normal) * (pair.first == a ? 1.0f : -1.0f);
    }
    for (auto it = contacts.begin(); it != contacts.end();) {
        auto& [pair, touch] = *it;
        if (std::exchange(touch.isNew, false)) {
            AddEvents(begins, pair, touch, false, Callback::ContactBegin);
        } else if (touch.seenIn == step) {
            AddEvents(stays, pair, touch, false, Callback::ContactStay);
        } else {
            touch.points.clear();
            AddEvents(ends, pair, touch, false, Callback::ContactEnd);
            it = contacts.erase(it);
            continue;
        }
        ++it;
    }
}

}  // namespace

b2ContactListener& Touching::Listener() {
    static MeetingListener listener;
    return listener;
}

void Touching::Update() {
    ++step;
    // Ends come first: whoever counts, or keeps the last one, is right after the step.
    std::vector<Event> ends, begins, stays;
    UpdateOverlaps(ends, begins, stays);
    UpdateContacts(ends, begins, stays);
    Deliver(ends);
    Deliver(begins);
    Deliver(stays);
}

void Touching::Leave(Collider& collider) {
    std::vector<Event> ends;
    auto leave = [&](auto& touches, bool isTrigger, Callback callback) {
        for (auto it = touches.begin(); it != touches.end();) {
            if (it->first.first != &collider && it->first.second != &collider) {
                ++it;
                continue;
            }
            it->second.points.clear();
            AddEvents(ends, it->first, it->second, isTrigger, callback);
            it = touches.erase(it);
        }
    };
    leave(overlaps, true, Callback::TriggerExit);
    leave(contacts, false, Callback::ContactEnd);
    Deliver(ends);
}
