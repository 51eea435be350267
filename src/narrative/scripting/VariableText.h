#pragma once

#include "platform/dialogue/DialogueValue.h"

#include <string>
#include <string_view>
#include <vector>

// The variables of the story as a save keeps them: one line that spells a Lua
// table, Variable={["BaseGame.Democratic"]=3, ["BaseGame.Name"]="Ada"};
//
// Saves come from other devices too, so the line is never run: it is read as what
// it is, literals.
class VariableText {
public:
    // The live variables whose names begin with one of the names of sets. Even without any there is a text;
    // an empty one means that the scripts have lost their table of variables.
    static std::string Write(const std::vector<std::string>& includedSets);

    // For DialogueState::ReplaceVariables. Fails with std::runtime_error, whose text tells the place, before
    // anything has changed.
    static DialogueTable Read(std::string_view text);
};
