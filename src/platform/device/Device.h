#pragma once

#include <functional>
#include <optional>
#include <string>

// The machine that the game runs on, and what the system does for the game there.
class Device {
public:
    enum class Kind { Desktop, Android, IPhone };

    static Kind GetKind();
    static std::string Model();
    static int SystemMemory();   // megabytes
    static int GraphicsMemory(); // megabytes; a chip without memory of its own counts half of the system's
    // For tests: a machine with this much of both.
    struct Memory {
        int system;
        int graphics;
    };
    static void OverrideMemory(std::optional<Memory> memory);

    // Where the player's files live. Exists once it was asked for.
    static const std::string& DataFolder();
    static void SetDataFolder(const std::string& folder);

    static std::string ApplicationVersion();
    static bool IsDevelopmentBuild();

    static void AllowSleep(bool isAllowed);

    // Opens http and https addresses in the system's browser; answers false for any other.
    static bool OpenAddress(const std::string& address);
    // For tests: what would be opened is handed to this instead.
    static void OverrideBrowser(std::function<void(const std::string&)> open);

    // Whether there is a network at all, not whether anybody answers.
    static bool IsNetworkReachable();
    // For tests. With false, requests fail as well.
    static void OverrideNetwork(std::optional<bool> isReachable);
    static bool IsNetworkOverriddenOff();

    // Frames a second; none for as many as there can be.
    static void SetTargetFrameRate(std::optional<int> framesPerSecond);
    static std::optional<int> TargetFrameRate();
};
