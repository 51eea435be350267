#pragma once

#include <utility>

template <typename T>
struct EnumNames;

// The panels that the navigation bar opens in every story.
enum class NavigationToggleType { Overview = 0, Connections = 1, Codex = 2, Journal = 3, News = 4 };

template <>
struct EnumNames<NavigationToggleType> {
    static constexpr std::pair<const char*, NavigationToggleType> names[] = {
        {"overview", NavigationToggleType::Overview}, {"connections", NavigationToggleType::Connections},
        {"codex", NavigationToggleType::Codex},       {"journal", NavigationToggleType::Journal},
        {"news", NavigationToggleType::News},
    };
};
