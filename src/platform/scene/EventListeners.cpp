#include "platform/scene/EventListeners.h"

#include "platform/scene/Console.h"

#include <exception>
#include <functional>
#include <string_view>

static bool IsDead(const EventListener& listener) {
    return !listener.IsAlive();
}

std::size_t EventListeners::MethodHash::operator()(const Method& method) const {
    const std::string_view bytes(reinterpret_cast<const char*>(method.identity.data()),
                                 method.identity.size());
    return std::hash<std::string_view>()(bytes) * 31 + std::hash<const Life*>()(method.owner);
}

EventListeners::Method EventListeners::MethodOf(const EventListener& listener) {
    return {listener.ownersLife, listener.identity};
}

void EventListeners::Add(std::unique_ptr<EventListener> listener) {
    // An event that is hardly ever raised would collect those of every scene.
    if (listeners.size() == listeners.capacity())
        EraseIf(&IsDead);
    if (listener->owner)
        listener->ownersLife = listener->owner->GetLife();
    if (listener->identity != EventListener::Identity{})
        methods.insert(MethodOf(*listener));
    listeners.push_back(std::move(listener));
}

bool EventListeners::Has(const Referable* owner, const EventListener::Identity& identity) const {
    return methods.contains({owner->GetLife(), identity});
}

void EventListeners::Remove(const Referable* owner, const EventListener::Identity& identity) {
    const Method method{owner->GetLife(), identity};
    if (methods.contains(method))
        EraseIf([&method](const EventListener& listener) { return MethodOf(listener) == method; });
}

void EventListeners::RemoveUnwired() {
    EraseIf([](const EventListener& listener) { return !listener.isWired; });
}

EventListeners::Snapshot EventListeners::Take() {
    EraseIf(&IsDead);
    return listeners;
}

void EventListeners::Report(const std::string& where) {
    Console::Exception(std::current_exception(), where);
}

template <typename Condition>
void EventListeners::EraseIf(Condition condition) {
    std::erase_if(listeners, [&](const std::shared_ptr<EventListener>& listener) {
        if (!condition(*listener))
            return false;
        methods.erase(MethodOf(*listener));
        return true;
    });
}
