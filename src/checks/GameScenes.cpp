#include "checks/GameScenes.h"

#include "core/settings/BuildConfiguration.h"
#include "map/Token.h"
#include "narrative/StoryHost.h"
#include "platform/assets/AssetFiles.h"
#include "platform/scene/Console.h"
#include "platform/scene/EnumName.h"
#include "platform/scene/Graveyard.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "war/operations/WarOperation.h"
#include "war/ui/WarHUDPanel.h"

#include <algorithm>
#include <deque>
#include <set>
#include <vector>

namespace {

struct NameList {
    std::deque<std::string> kept;
    StoryFindings::Names names;

    void Add(const std::vector<std::string>& added) {
        for (const std::string& name : added)
            if (std::ranges::find(names, name) == names.end())
                names.push_back(kept.emplace_back(name));
    }
};

struct KnownScene {
    std::set<std::string, std::less<>> functions;
    std::map<std::string, std::string, std::less<>> tokens; // with the kinds of their records
    std::map<std::string, Ref<WarOperationData>, std::less<>> operations;
    bool hasWarPanels = false;
};

struct Known {
    std::map<std::string, KnownScene, std::less<>> scenes;
    GameScenes::ByName functions;
    StoryFindings::Names functionNames;
    std::map<decltype(TextMeaning::list), NameList> lists;
};

void LookAt(KnownScene& scene, std::size_t firstFunction, Known& known) {
    const auto& functions = FunctionRegistry::LuaFunctions();
    for (std::size_t i = firstFunction; i < functions.size(); ++i) {
        scene.functions.insert(functions[i].functionName);
        known.functions[functions[i].functionName] = functions[i];
        for (const TextMeaning& meaning : functions[i].meanings)
            if (meaning.list)
                known.lists[meaning.list].Add(meaning.list());
    }
    for (const Token* token : Scenes::FindAll<Token>())
        scene.tokens[token->GetTokenDataEntityName()] =
            std::string(EnumName(token->GetTokenType())) + "Token";
    for (const WarOperation* operation : Scenes::FindAll<WarOperation>())
        if (const Ref<WarOperationData>& data = operation->Data())
            scene.operations[data->operationNameInDatabase] = data;
    scene.hasWarPanels =
        !Scenes::FindAll<WarHUDPanel>().empty(); // it begins an operation, and ends each turn
}

Known MakeScenes() {
    // The game switches the one off and gives the other its own answers.
    const bool isConsoleOn = Console::IsEnabled();
    const StoryHost host = StoryHost::Instance();
    Known known;
    for (const BuildConfiguration::SceneConfiguration& scene :
         BuildConfiguration::Instance()->sceneConfigurations) {
        if (!AssetFiles::Find(scene.assetReference))
            continue;
        const std::size_t before = FunctionRegistry::LuaFunctions().size();
        SceneFile::Build(scene.assetReference).Awaken();
        LookAt(known.scenes[scene.sceneName], before, known);
        Scenes::DestroyAll();
        Graveyard::Clear();
    }
    for (const auto& [name, function] : known.functions)
        known.functionNames.push_back(name);
    StoryHost::Instance() = host;
    Console::SetEnabled(isConsoleOn);
    return known;
}

Known& Get() {
    static std::map<std::vector<std::string>, Known> byRoots;
    const auto known = byRoots.find(AssetFiles::Roots());
    return known == byRoots.end() ? byRoots[AssetFiles::Roots()] = MakeScenes() : known->second;
}

} // namespace

const GameScenes::ByName& GameScenes::Functions() {
    return Get().functions;
}

const StoryFindings::Names& GameScenes::FunctionNames() {
    return Get().functionNames;
}

bool GameScenes::HasFunction(std::string_view sceneName, std::string_view function) {
    const auto scene = Get().scenes.find(sceneName);
    return scene != Get().scenes.end() && scene->second.functions.contains(function);
}

std::string GameScenes::KindOfToken(std::string_view sceneName, std::string_view token) {
    const auto scene = Get().scenes.find(sceneName);
    if (scene == Get().scenes.end())
        return "";
    const auto found = scene->second.tokens.find(token);
    return found == scene->second.tokens.end() ? "" : found->second;
}

const StoryFindings::Names& GameScenes::Listed(const TextMeaning& meaning) {
    const auto [list, isNew] = Get().lists.try_emplace(meaning.list);
    if (isNew)
        list->second.Add(meaning.list());
    return list->second.names;
}

std::vector<Ref<WarOperationData>> GameScenes::Operations() {
    std::vector<Ref<WarOperationData>> all;
    for (const auto& [name, scene] : Get().scenes)
        for (const auto& [operation, map] : scene.operations)
            all.push_back(map);
    return all;
}

bool GameScenes::HasWarPanels(std::string_view sceneName) {
    const auto scene = Get().scenes.find(sceneName);
    return scene != Get().scenes.end() && scene->second.hasWarPanels;
}

Ref<WarOperationData> GameScenes::FindOperation(std::string_view sceneName, std::string_view operation) {
    const auto scene = Get().scenes.find(sceneName);
    if (scene == Get().scenes.end())
        return nullptr;
    const auto found = scene->second.operations.find(operation);
    return found == scene->second.operations.end() ? nullptr : found->second;
}
