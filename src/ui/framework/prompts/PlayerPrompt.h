#pragma once

#include <functional>
#include <string>

// The plain prompts of the game, each in one line.
class PlayerPrompt {
public:
    // A failure that the player must know about. While one scene gives way to another it waits: a message
    // would be gone before it is read.
    // Beside "OK" there may be something to do about it.
    static void Warn(const std::string& title, const std::string& text, const std::string& remedy = "",
                     std::function<void()> onRemedy = {});
    static void Tell(const std::string& message);
    // Without its own action, "No" changes nothing.
    static void Ask(const std::string& question, std::function<void()> onYes,
                    std::function<void()> onNo = {});
    // The question stands larger, as the title.
    static void AskAsTitle(const std::string& question, std::function<void()> onYes);
};
