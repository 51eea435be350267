#pragma once

#include "platform/scene/Component.h"

#include <string>

// The encyclopaedia of the story's people, places and events.
class CodexPanel : public Component {
public:
    // Whether there is an article to open: asked by whatever offers a click.
    static bool CanOpen(const std::string& /*title*/) { return false; }

    virtual void GoToCodexEntryByArticyId(const std::string& articyId) = 0;
    virtual void GoToCodexEntryByTitle(const std::string& title) = 0;
};
