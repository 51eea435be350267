#pragma once

#include "platform/scene/Ref.h"

#include <string>

// A line as it is played: a record of its own each time, so that whoever shows it
// may rewrite the texts, and know the same line again by its Ref.
struct ConversationLine : public Referable {
    std::string text; // empty for an instruction
    std::string speaker;
    bool isPlayer = false;

    int entryId = 0;
    bool isResumed = false; // played before: the conversation goes on from here
    std::string script;     // what ran before the line
    std::string menuText;
    std::string mark; // under which it counts as read
};

// One of the player's answers in a menu.
struct ConversationResponse {
    std::string text;
    int entryId = 0;
};
