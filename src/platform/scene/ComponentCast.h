#pragma once

#include "platform/scene/Component.h"

#include <cstddef>
#include <limits>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>

// A dynamic_cast of a component. Where a T lies in one is the same for all of a class, and so is worked out
// only once: searches of the tree ask for it thousands of times in a frame.
template <typename T>
T* ComponentCast(Component* component) {
    if constexpr (std::is_base_of_v<T, Component>) {
        return component;
    } else {
        constexpr std::ptrdiff_t nowhere = std::numeric_limits<std::ptrdiff_t>::min();
        static std::unordered_map<const std::type_info*, std::ptrdiff_t> places;
        auto* start = reinterpret_cast<std::byte*>(component);
        const auto [place, isNew] = places.try_emplace(&typeid(*component), nowhere);
        if (isNew)
            if (T* found = dynamic_cast<T*>(component))
                place->second = reinterpret_cast<std::byte*>(found) - start;
        return place->second == nowhere ? nullptr : reinterpret_cast<T*>(start + place->second);
    }
}
