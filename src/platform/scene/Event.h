#pragma once

#include "platform/scene/EventListeners.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

// A list of listeners that is called in the order of registration.
//
// A listener belongs to an owner and ends with it. The same method of the same owner counts once; a function
// is always an entry of its own. Raising calls those who were registered when it began, whatever they add or
// remove.
template <typename... Arguments>
class Event {
public:
    using Handler = std::function<void(Arguments...)>;

    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    // The method takes the event's arguments, or none.
    template <typename Owner, typename Class, typename... Parameters>
    void Add(Owner* owner, void (Class::*method)(Parameters...)) {
        const EventListener::Identity identity = EventListener::IdentityOf(method);
        if (listeners.Has(owner, identity))
            return;
        Push(owner, identity, false, [owner, method](Arguments... arguments) {
            if constexpr (sizeof...(Parameters) == sizeof...(Arguments))
                (owner->*method)(arguments...);
            else
                (owner->*method)();
        });
    }

    void Add(Ref<Referable> owner, Handler handler) { Push(std::move(owner), {}, false, std::move(handler)); }

    // For owners that live as long as the event.
    void Add(Handler handler) {
        listeners.Add(std::unique_ptr<EventListener>(new Listener(std::move(handler))));
    }

    // Set by a scene file: RemoveAll spares it.
    void AddWired(Ref<Referable> owner, Handler handler) {
        Push(std::move(owner), {}, true, std::move(handler));
    }

    template <typename Owner, typename Class, typename... Parameters>
    void Remove(Owner* owner, void (Class::*method)(Parameters...)) {
        listeners.Remove(owner, EventListener::IdentityOf(method));
    }

    void RemoveAll() { listeners.RemoveUnwired(); }
    bool IsEmpty() const { return listeners.IsEmpty(); }

    // An error of a listener reaches the caller, and the rest are not called.
    void Raise(Arguments... arguments) {
        if (listeners.IsEmpty())
            return;
        for (const auto& listener : listeners.Take())
            if (listener->IsAlive())
                static_cast<const Listener&>(*listener).handler(arguments...);
    }

    // An error of a listener is written to the console, and the rest are called.
    void RaiseGuarded(const std::string& where, Arguments... arguments) {
        for (const Handler& handler : Snapshot()) {
            try {
                handler(arguments...);
            } catch (...) {
                EventListeners::Report(where);
            }
        }
    }

    // The handlers registered now; each does nothing once its owner is gone.
    std::vector<Handler> Snapshot() {
        std::vector<Handler> handlers;
        for (const auto& listener : listeners.Take())
            handlers.push_back([listener](Arguments... arguments) {
                if (listener->IsAlive())
                    static_cast<const Listener&>(*listener).handler(arguments...);
            });
        return handlers;
    }

private:
    struct Listener : EventListener {
        explicit Listener(Handler handler) : handler(std::move(handler)) {}
        Handler handler;
    };

    void Push(Ref<Referable> owner, const EventListener::Identity& identity, bool isWired, Handler handler) {
        auto* listener = new Listener(std::move(handler));
        listener->owner = std::move(owner);
        listener->hasOwner = true;
        listener->isWired = isWired;
        listener->identity = identity;
        listeners.Add(std::unique_ptr<EventListener>(listener));
    }

    EventListeners listeners;
};
