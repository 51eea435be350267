#pragma once

#include "platform/scene/Event.h"

#include <exception>
#include <string>

enum class ConsoleKind { Error = 0, Assertion = 1, Warning = 2, Information = 3, Exception = 4 };

struct ConsoleMessage {
    std::string text;
    std::string trace;
    ConsoleKind kind;
};

// Where the platform and uncaught errors speak. Listeners get every message; while the console is off, as it
// is in the game, they get uncaught errors only.
class Console {
public:
    static void Error(std::string text);
    static void Warning(std::string text);
    static void Information(std::string text);

    // An error that nobody caught: it is never dropped.
    static void Exception(const std::exception_ptr& error, const std::string& where = "");

    static void SetEnabled(bool isEnabled);
    static bool IsEnabled();

    static Event<const ConsoleMessage&>& OnMessage();
    // Everything, dropped or not: for whoever looks for errors.
    static Event<const ConsoleMessage&>& OnEverything();

private:
    static void Write(const ConsoleMessage& message);
};

// The text of an error, whatever was thrown.
std::string DescribeError(const std::exception_ptr& error);
