#include "platform/scene/EventListeners.h"

#include <algorithm>

void EventListeners::Add(std::unique_ptr<EventListener> listener) {
    listeners.push_back(std::move(listener));
}

EventListeners::Snapshot::const_iterator EventListeners::Find(const Referable* owner,
                                                              const EventListener::Identity& identity) const {
    return std::ranges::find_if(listeners, [&](const auto& listener) {
        return listener->identity == identity && listener->owner.Get() == owner;
    });
}

bool EventListeners::Has(const Referable* owner, const EventListener::Identity& identity) const {
    return Find(owner, identity) != listeners.end();
}

void EventListeners::Remove(const Referable* owner, const EventListener::Identity& identity) {
    if (const auto found = Find(owner, identity); found != listeners.end())
        listeners.erase(found);
}

void EventListeners::RemoveUnwired() {
    std::erase_if(listeners, [](const auto& listener) { return !listener->isWired; });
}

EventListeners::Snapshot EventListeners::Take() {
    std::erase_if(listeners, [](const auto& listener) { return !listener->IsAlive(); });
    return listeners;
}
