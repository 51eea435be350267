#pragma once

#include "platform/scene/Event.h"

#include <exception>
#include <type_traits>

// Raises events whose listeners must not be able to stop one another.
class EventsHelper {
public:
    // A failing listener is logged, and the rest are still called.
    template <typename... Arguments>
    static void InvokeWithExceptionHandling(Event<Arguments...>& event,
                                            std::type_identity_t<Arguments>... arguments) {
        for (const auto& handler : event.Snapshot()) {
            try {
                handler(arguments...);
            } catch (...) {
                LogFailure(std::current_exception());
            }
        }
    }

private:
    static void LogFailure(const std::exception_ptr& failure);
};
