#pragma once

#include <functional>
#include <string>

// Tells the player of a failure that he must know about, with one button to close the message.
class PlayerPrompt {
public:
    static void Warn(const std::string& title, const std::string& text, std::function<void()> onClosed = {});
};
