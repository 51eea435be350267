#pragma once

#include "platform/scene/Ref.h"

#include <array>
#include <cstddef>
#include <cstring>
#include <memory>
#include <vector>

// What an event knows of a listener, whatever it is told.
struct EventListener {
    using Identity = std::array<std::byte, 2 * sizeof(void*)>;

    virtual ~EventListener() = default;
    bool IsAlive() const { return !hasOwner || owner; }

    template <typename Method>
    static Identity IdentityOf(Method method) {
        Identity identity{};
        static_assert(sizeof(method) <= sizeof(identity));
        std::memcpy(identity.data(), &method, sizeof(method));
        return identity;
    }

    Ref<Referable> owner;
    bool hasOwner = false;
    bool isWired = false; // by a scene file
    Identity identity{};  // of a method; none for a function
};

// The listeners of an event in the order of registration: the part that is compiled once for events of every
// kind.
class EventListeners {
public:
    using Snapshot = std::vector<std::shared_ptr<EventListener>>;

    void Add(std::unique_ptr<EventListener> listener);
    bool Has(const Referable* owner, const EventListener::Identity& identity) const;
    void Remove(const Referable* owner, const EventListener::Identity& identity);
    void RemoveUnwired();
    bool IsEmpty() const { return listeners.empty(); }

    // Those registered now, after the ones without their owner were dropped.
    Snapshot Take();

private:
    Snapshot::const_iterator Find(const Referable* owner, const EventListener::Identity& identity) const;

    Snapshot listeners;
};
