#pragma once

#include "platform/scene/Component.h"

#include <string>

// Keeps decisions, reports and the player's notes.
class JournalPanel : public Component {
public:
    virtual void Setup() = 0;
    virtual std::string GetNotesText() const = 0;
};
