#pragma once

// What the player can call in, in numbers. Cooldowns are turns.
struct WarActionPanelValues {
    int airStrikeCooldown = 0;
    int bombCount = 0;
    int airSupportCooldown = 0;
    int paratrooperCount = 0;
    int marineCount = 0;
};
