#include "checks/GameFunctions.h"

#include "core/settings/BuildConfiguration.h"
#include "narrative/StoryHost.h"
#include "platform/assets/AssetFiles.h"
#include "platform/scene/Console.h"
#include "platform/scene/Graveyard.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"

#include <set>

using NamesByScene = std::map<std::string, std::set<std::string, std::less<>>, std::less<>>;

static NamesByScene& InScenes() {
    static NamesByScene names;
    return names;
}

static void MakeScenes() {
    // The game switches the one off and gives the other its own answers.
    const bool isConsoleOn = Console::IsEnabled();
    const StoryHost host = StoryHost::Instance();
    for (const BuildConfiguration::SceneConfiguration& scene :
         BuildConfiguration::Instance()->sceneConfigurations) {
        if (!AssetFiles::Find(scene.assetReference))
            continue;
        const auto& functions = FunctionRegistry::LuaFunctions();
        const std::size_t before = functions.size();
        SceneFile::Build(scene.assetReference).Awaken();
        for (std::size_t i = before; i < functions.size(); ++i)
            InScenes()[scene.sceneName].insert(functions[i].functionName);
        Scenes::DestroyAll();
        Graveyard::Clear();
    }
    StoryHost::Instance() = host;
    Console::SetEnabled(isConsoleOn);
}

const GameFunctions::ByName& GameFunctions::All() {
    static const ByName functions = [] {
        MakeScenes();
        ByName byName;
        for (const FunctionRegistry::LuaFunction& function : FunctionRegistry::LuaFunctions())
            byName[function.functionName] = function;
        return byName;
    }();
    return functions;
}

bool GameFunctions::IsIn(std::string_view sceneName, std::string_view function) {
    All();
    const auto scene = InScenes().find(sceneName);
    return scene != InScenes().end() && scene->second.contains(function);
}

const std::vector<std::string_view>& GameFunctions::Names() {
    static const std::vector<std::string_view> names = [] {
        std::vector<std::string_view> names;
        for (const auto& [name, function] : All())
            names.push_back(name);
        return names;
    }();
    return names;
}
