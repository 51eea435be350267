#pragma once

#include "platform/scene/Ref.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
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
        const Identity identity = IdentityOf(method);
        if (FindMethod(owner, identity) != entries.end())
            return;
        Push(Entry{owner, true, identity, false, [owner, method](Arguments... arguments) {
                       if constexpr (sizeof...(Parameters) == sizeof...(Arguments))
                           (owner->*method)(arguments...);
                       else
                           (owner->*method)();
                   }});
    }

    void Add(Ref<Referable> owner, Handler handler) {
        Push(Entry{std::move(owner), true, {}, false, std::move(handler)});
    }

    // For owners that live as long as the event.
    void Add(Handler handler) { Push(Entry{nullptr, false, {}, false, std::move(handler)}); }

    // Set by a scene file: RemoveAll spares it.
    void AddWired(Ref<Referable> owner, Handler handler) {
        Push(Entry{std::move(owner), true, {}, true, std::move(handler)});
    }

    template <typename Owner, typename Class, typename... Parameters>
    void Remove(Owner* owner, void (Class::*method)(Parameters...)) {
        const auto found = FindMethod(owner, IdentityOf(method));
        if (found != entries.end())
            entries.erase(found);
    }

    void RemoveOwner(const Referable* owner) {
        std::erase_if(entries, [owner](const auto& entry) { return entry->owner.Get() == owner; });
    }

    void RemoveAll() {
        std::erase_if(entries, [](const auto& entry) { return !entry->isWired; });
    }

    bool IsEmpty() const { return entries.empty(); }

    // An error of a listener reaches the caller and the rest are not called; to guard each, walk the
    // Snapshot.
    void Raise(Arguments... arguments) {
        if (entries.empty())
            return;
        for (const auto& handler : Snapshot())
            handler(arguments...);
    }

    // The handlers registered now; each does nothing once its owner is gone.
    std::vector<Handler> Snapshot() {
        std::erase_if(entries, [](const auto& entry) { return !entry->IsAlive(); });
        std::vector<Handler> handlers;
        handlers.reserve(entries.size());
        for (const auto& entry : entries)
            handlers.push_back([entry](Arguments... arguments) {
                if (entry->IsAlive())
                    entry->handler(arguments...);
            });
        return handlers;
    }

private:
    using Identity = std::array<std::byte, 2 * sizeof(void*)>;

    struct Entry {
        Ref<Referable> owner;
        bool hasOwner;
        Identity identity;
        bool isWired;
        Handler handler;

        bool IsAlive() const { return !hasOwner || owner; }
    };

    template <typename Method>
    static Identity IdentityOf(Method method) {
        Identity identity{};
        static_assert(sizeof(method) <= sizeof(identity));
        std::memcpy(identity.data(), &method, sizeof(method));
        return identity;
    }

    auto FindMethod(const Referable* owner, const Identity& identity) {
        return std::find_if(entries.begin(), entries.end(), [&](const auto& entry) {
            return entry->identity == identity && entry->owner.Get() == owner;
        });
    }

    void Push(Entry entry) { entries.push_back(std::make_shared<Entry>(std::move(entry))); }

    std::vector<std::shared_ptr<Entry>> entries;
};
