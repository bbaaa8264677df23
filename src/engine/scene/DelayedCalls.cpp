/*
 * Keeps one list of pending calls and runs those that are due, the earliest first, each time
 * `Step` is called. An entry lives as long as its owner link: cancelling, finishing a single call
 * and the death of the owner all show as a link that isn't alive, and such entries are then
 * erased.
 */
#include "engine/scene/DelayedCalls.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/scene/Standstill.h"

namespace {

struct Call {
    LinkCount owner;
    // May dangle once the owner is gone, so it is followed only after `owner.IsAlive()`.
    const Linkable* ownerKey;
    Action<> action;
    double due;
    double repeat;
    int addedIn;  // the frame; a call never comes in the one that asked for it
};

std::vector<std::shared_ptr<Call>> calls;

template <class Condition>
void Remove(Condition condition) {
    // Unlinked before erasing, because a running `Step` holds the same `Call` objects in its own
    // list.
    for (auto& call : calls)
        if (condition(*call)) call->owner = {};
    std::erase_if(calls, [](const auto& call) { return !call->owner.IsAlive(); });
}

}  // namespace

void DelayedCalls::Add(const Linkable& owner, Action<> action, double seconds, double repeat) {
    calls.push_back(std::make_shared<Call>(
        Call{LinkCount(&owner), &owner, std::move(action), Time::Now + seconds, repeat, Time::FrameCount}));
}

void DelayedCalls::Cancel(const Linkable& owner, const Action<>& action) {
    Remove([&](const Call& call) { return call.ownerKey == &owner && call.action == action; });
}

void DelayedCalls::CancelAll(const Linkable& owner) {
    Remove([&](const Call& call) { return call.ownerKey == &owner; });
}

void DelayedCalls::Step() {
    // Held calls move along with time: due at 10 and held for 3 seconds, one comes at 13.
    if (Standstill::IsOn())
        for (auto& call : calls)
            if (call->owner.IsAlive() && Standstill::Holds(*call->ownerKey)) call->due += Time::Delta;
    // A copy, so that actions may add or cancel calls during the loop.
    auto due = calls;
    std::erase_if(due, [](const auto& call) {
        return call->due > Time::Now || call->addedIn == Time::FrameCount || !call->owner.IsAlive() ||
               Standstill::Holds(*call->ownerKey);
    });
    std::stable_sort(due.begin(), due.end(), [](const auto& a, const auto& b) { return a->due < b->due; });
    for (const auto& call : due) {
        // An earlier action of this step may have cancelled it or destroyed its owner.
        if (!call->owner.IsAlive()) continue;
        Action<> action = call->action;
        if (call->repeat > 0) {
            // Missed turns aren't made up: due at 10, repeated every 0.5, at time 12 it is next
            // due at 12, not 10.5.
            call->due = std::max(call->due + call->repeat, Time::Now);
        } else {
            call->owner = {};
        }
        try {
            action();
        } catch (const std::exception& error) {
            Log::Error(std::string("a delayed call failed: ") + error.what());
        }
    }
    std::erase_if(calls, [](const auto& call) { return !call->owner.IsAlive(); });
}
