#pragma once

#include <string>

// Tells the player of a failure that he must know about, with one button to close the message.
//
// While one scene gives way to another it waits: a message would be gone before it is read.
class PlayerPrompt {
public:
    static void Warn(const std::string& title, const std::string& text);
};
