#include "platform/device/TerminalLog.h"

#include "platform/scene/Console.h"

#include <cstdio>
#include <string>

namespace {

constexpr const char* kindNames[] = {"error", "assertion", "warning", "information", "exception"};

std::string Indented(const std::string& text) {
    std::string indented;
    for (const char letter : text) {
        indented += letter;
        if (letter == '\n')
            indented += "    ";
    }
    return indented;
}

} // namespace

void TerminalLog::Open(bool hasEverything) {
    Console::OnEverything().Add([hasEverything](const ConsoleMessage& message) {
        if (hasEverything || message.kind != ConsoleKind::Information)
            Write(message);
    });
}

void TerminalLog::Write(const ConsoleMessage& message) {
    std::string line = std::string(kindNames[static_cast<int>(message.kind)]) + ": " + message.text;
    if (!message.trace.empty())
        line += "\n" + message.trace;
    std::fprintf(stderr, "%s\n", Indented(line).c_str());
}
