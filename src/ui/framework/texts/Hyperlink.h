#pragma once

#include "platform/scene/Event.h"

#include <string>

// One link of a text.
struct Hyperlink {
    std::string displayText; // the words that are seen
    std::string linkText;    // what they lead to: for codex links the entry's id

    // Somebody follows one to the entry of the codex with this id.
    static Event<const std::string&>& OnCodexEntryWanted();
};
