#pragma once

#include "narrative/scripting/FunctionRegistry.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// What the story's scripts can call.
//
// The game's components register their functions when they are made: so the objects of every scene are made
// once, without a frame, and freed again.
class GameFunctions {
public:
    using ByName = std::map<std::string, FunctionRegistry::LuaFunction, std::less<>>;
    // Ends the scene that is loaded, when it is asked for the first time.
    static const ByName& All();
    static const std::vector<std::string_view>& Names();
    static bool IsIn(std::string_view sceneName, std::string_view function);
};
