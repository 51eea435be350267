#pragma once

struct ConsoleMessage;

// Writes the console to the terminal, each message as a line that begins with its kind: "error: …". Further
// lines of a message are indented.
class TerminalLog {
public:
    // With everything, also what was written while the console was off.
    static void Open(bool hasEverything);

private:
    static void Write(const ConsoleMessage& message);
};
