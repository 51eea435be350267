#pragma once

#include "platform/scene/Event.h"
#include "platform/scene/Time.h"

#include <utility>

// What the records of a player share: a setter that changes something stamps the record and tells so.
//
// Setup takes over what is stored. It raises OnSetup and never OnChange, or each scene would write all
// documents anew.
class UserRecord {
public:
    UtcTime LastUpdated() const { return lastUpdated; }

    // Hears of everything that may change what the record says.
    template <typename Owner>
    void Follow(Owner* owner, void (Owner::*method)()) {
        for (Event<>* event : {&OnSetup, &OnChange, &OnReset})
            event->Add(owner, method);
    }
    template <typename Owner>
    void Unfollow(Owner* owner, void (Owner::*method)()) {
        for (Event<>* event : {&OnSetup, &OnChange, &OnReset})
            event->Remove(owner, method);
    }

    bool EventsEnabled = true;
    Event<> OnChange;
    Event<> OnSetup;
    Event<> OnReset;

protected:
    ~UserRecord() = default;

    template <typename Value>
    void Change(Value& held, Value value) {
        if (held == value)
            return;
        held = std::move(value);
        NoteChange();
    }
    void NoteChange();

    template <typename... Arguments, typename... Values>
    void Raise(Event<Arguments...>& event, Values&&... values) {
        if (EventsEnabled)
            event.Raise(std::forward<Values>(values)...);
    }

    UtcTime lastUpdated{};
};
