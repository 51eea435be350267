#pragma once

// In which order the panels are rebuilt, one a frame.
enum class RefreshStep {
    BottomLeft,
    HUD,
    News,
    Codex,
    Overview,
    Journal,
    Connections,
    Navigation,
    CharacterDetails,
    CountryDetails,
    ReusableDecrees,
    WarProduction,
    TextFonts,
    Count
};
