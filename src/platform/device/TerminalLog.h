#pragma once

struct ConsoleMessage;

// Tells the terminal what went wrong, also while the console is off: each message as a line that begins with
// its kind, "error: …". Further lines of a message are indented.
class TerminalLog {
public:
    // With everything, also what went well.
    static void Open(bool hasEverything);

private:
    static void Write(const ConsoleMessage& message);
};
