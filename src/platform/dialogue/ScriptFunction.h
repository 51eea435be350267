#pragma once

#include "platform/dialogue/DialogueValue.h"
#include "platform/scene/Component.h"

#include <functional>
#include <string>
#include <vector>

enum class ScriptParameter { Text, Float, Bool };

// A function that the story's scripts can call by its name. It does its work at
// once and never waits.
struct ScriptFunction {
    std::string name;
    Ref<Component> target; // a call after its end is an error of the script
    std::vector<ScriptParameter> parameters;
    // The values come in the kinds of the parameters. A missing result gives the script none.
    std::function<DialogueValue(const std::vector<DialogueValue>&)> call;
};
