#pragma once

#include "narrative/StoryFindings.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Ref.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

class WarOperationData;

// What the scenes of the game have for the story: functions that its scripts call, places on the map, names
// that only the game knows, operations of a war.
//
// The game's components register their functions when they are made: so the objects of every scene are made
// once, without a frame, and freed again. That ends the scene that is loaded, when anything is asked for the
// first time.
class GameScenes {
public:
    using ByName = std::map<std::string, FunctionRegistry::LuaFunction, std::less<>>;
    static const ByName& Functions();
    static const StoryFindings::Names& FunctionNames();
    static bool HasFunction(std::string_view sceneName, std::string_view function);

    // The kind of record that the scene's maps take a place for, such as "CityToken"; empty where they have
    // no such place.
    static std::string KindOfToken(std::string_view sceneName, std::string_view token);

    // What a text that Means::OneOf can be.
    static const StoryFindings::Names& Listed(const TextMeaning& meaning);

    // Its operations can be seen and played.
    static bool HasWarPanels(std::string_view sceneName);
    // As the scene's war map has it, or none.
    static Ref<WarOperationData> FindOperation(std::string_view sceneName, std::string_view operation);
    static std::vector<Ref<WarOperationData>> Operations(); // of all scenes
};
