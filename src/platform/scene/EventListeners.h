#pragma once

#include "platform/scene/Ref.h"

#include <array>
#include <cstddef>
#include <cstring>
#include <memory>
#include <string>
#include <unordered_set>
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
    const Life* ownersLife = nullptr; // kept by the Ref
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

    // Writes the error that is just being caught to the console.
    static void Report(const std::string& where);

    // Those registered now, after the ones without their owner were dropped.
    Snapshot Take();

private:
    // A method of an owner. His Life tells him from another in the same place, also when he is gone.
    struct Method {
        const Life* owner;
        EventListener::Identity identity;
        bool operator==(const Method&) const = default;
    };
    struct MethodHash {
        std::size_t operator()(const Method& method) const;
    };
    static Method MethodOf(const EventListener& listener);
    template <typename Condition>
    void EraseIf(Condition condition);

    Snapshot listeners;
    std::unordered_set<Method, MethodHash> methods; // thousands may follow one event
};
