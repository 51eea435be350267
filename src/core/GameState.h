#pragma once

// What the player is doing.
enum class GameState {
    MainMenu = 0,
    PrologueEpilogue = 1,
    FreeLook = 2,
    StoryFragment = 3,
    CharacterCustomization = 4
};
