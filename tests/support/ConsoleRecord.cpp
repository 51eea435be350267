#include "support/ConsoleRecord.h"

ConsoleRecord::ConsoleRecord() {
    Console::OnEverything().Add(this, &ConsoleRecord::Add);
}

std::vector<std::string> ConsoleRecord::Errors() const {
    std::vector<std::string> errors;
    for (const ConsoleMessage& message : messages)
        if (message.kind != ConsoleKind::Warning && message.kind != ConsoleKind::Information)
            errors.push_back(message.text);
    return errors;
}
