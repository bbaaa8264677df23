/*
 * Keeps the last event delivered; an empty delivery leaves the earlier one.
 */
#include "rewards/EventManager.h"

void EventManager::Check() {
    SpecialStuffDownloader::Instance().Register({this, &EventManager::UpdateEventData});
}

void EventManager::UpdateEventData(const std::optional<EventData>& event) {
    if (event) _currentEvent = event;
}
