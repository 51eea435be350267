#pragma once

#include "platform/scene/Console.h"

#include <string>
#include <vector>

// What the console was told since this was made, also while it was off.
class ConsoleRecord : public Referable {
public:
    ConsoleRecord();

    const std::vector<ConsoleMessage>& Messages() const { return messages; }
    // Errors, assertions and exceptions.
    std::vector<std::string> Errors() const;
    void Clear() { messages.clear(); }

private:
    void Add(const ConsoleMessage& message) { messages.push_back(message); }

    std::vector<ConsoleMessage> messages;
};
