#pragma once

#include "platform/scene/Component.h"

#include <string>

// The encyclopaedia of the story's people, places and events.
class CodexPanel : public Component {
public:
    virtual void GoToCodexEntryByArticyId(const std::string& articyId) = 0;
    virtual void GoToCodexEntryByTitle(const std::string& title) = 0;
};
