#pragma once

// The panels that the navigation bar opens in every story.
enum class NavigationToggleType { Overview = 0, Connections = 1, Codex = 2, Journal = 3, News = 4 };
