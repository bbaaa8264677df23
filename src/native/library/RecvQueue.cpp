/*
 * Keeps a row of questions for each named queue, and a tick asks those waiting at its start once,
 * in order. One that answers false goes to the back for the next tick. There is no lock, so all
 * calls belong on one thread.
 */
#include "native/library/RecvQueue.h"

#include <deque>
#include <map>

#include "engine/base/Log.h"

static std::map<std::string, std::deque<std::function<bool()>>> queues;

void RecvQueue::Watch(const std::string& queue, std::function<bool()> hasEnded) {
    queues[queue].push_back(std::move(hasEnded));
}

void RecvQueue::Tick(const std::string& queue) {
    // What is asked for meanwhile waits for the next tick.
    for (std::size_t count = queues[queue].size(); count > 0 && !queues[queue].empty(); --count) {
        // Taken out before the call, as the question may itself add to the queue or destroy it.
        std::function<bool()> hasEnded = std::move(queues[queue].front());
        queues[queue].pop_front();
        try {
            if (!hasEnded()) queues[queue].push_back(std::move(hasEnded));
        } catch (const std::exception& error) {
            // One that throws isn't put back; the others still get their turn.
            Log::Error(error.what());
        }
    }
}

void RecvQueue::Destroy(const std::string& queue) { queues.erase(queue); }
void RecvQueue::DestroyAll() { queues.clear(); }
