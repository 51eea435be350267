#pragma once

// Which kind of device the game runs on.
class Platform {
public:
    // A phone or a tablet. It decides about everything that phones do differently.
    static bool IsMobile();
    static bool IsIPhone();
    static bool IsAndroid();

    // For developers: every phone path of the game, on any device.
    static bool forceEnableMobileBackend;
};
