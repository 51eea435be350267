#include "Limits.h"
#include "checks/GameScenes.h"
#include "checks/StoryCheck.h"
#include "dialogue/StoryGenerator.h"
#include "narrative/StoryFindings.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"
#include "support/TemporaryFolder.h"

#include <benchmark/benchmark.h>
#include <luajit-2.1/lua.hpp>
#include <pugixml.hpp>

#include <filesystem>
#include <string>
#include <vector>

namespace {

struct GeneratedStory {
    GeneratedStory() { StoryGenerator::Write(folder.Path()); }
    const TemporaryFolder folder;
};

const std::string& StoryFolder() {
    static const GeneratedStory story;
    return story.folder.Path();
}

// What LoadStory is measured against.
void ParseStoryFiles(benchmark::State& state) {
    std::vector<std::string> paths;
    for (const auto& entry : std::filesystem::directory_iterator(StoryFolder()))
        paths.push_back(entry.path());
    for (auto _ : state)
        for (const std::string& path : paths) {
            pugi::xml_document document;
            benchmark::DoNotOptimize(document.load_file(path.c_str()));
        }
}
BENCHMARK(ParseStoryFiles)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

// One file after the other, as the game does.
void LoadStory(benchmark::State& state) {
    StoryFolder();
    for (auto _ : state)
        benchmark::DoNotOptimize(StoryReader::ReadFolder(StoryFolder()));
}
BENCHMARK(LoadStory)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Repetitions(15);

// What every scene load adds.
void HandStoryOver(benchmark::State& state) {
    const auto story = std::make_shared<const DialogueDatabase>(StoryReader::ReadFolder(StoryFolder()));
    for (auto _ : state) {
        DialogueState::Reset();
        DialogueState::AddDatabase(story);
    }
    DialogueState::Reset();
}
BENCHMARK(HandStoryOver)->Unit(benchmark::kMillisecond);

// Every record, condition and instruction, without playing. Most of the generated fields are unknown: each is
// found and told with its place.
void CheckStory(benchmark::State& state) {
    const DialogueDatabase story = StoryReader::ReadFolder(StoryFolder());
    GameScenes::Functions();
    for (auto _ : state) {
        StoryFindings findings(story);
        StoryCheck(story, findings).Run();
        benchmark::DoNotOptimize(findings.Tell());
    }
}
BENCHMARK(CheckStory)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

// Those of all conversations: the game asks each of them now and then, not one again and again.
std::vector<std::string> ConditionsOf(const DialogueDatabase& story) {
    std::vector<std::string> conditions;
    for (const DialogueConversation& conversation : story.conversations)
        for (const DialogueEntry& entry : conversation.entries)
            if (!entry.condition.empty())
                conditions.emplace_back(entry.condition);
    return conditions;
}

// What TestCondition is measured against.
void CallLuaFunction(benchmark::State& state) {
    const DialogueDatabase story = StoryReader::ReadFolder(StoryFolder());
    lua_State* lua = luaL_newstate();
    luaJIT_setmode(lua, 0, LUAJIT_MODE_ENGINE | LUAJIT_MODE_OFF);
    lua_newtable(lua);
    for (const DialogueVariable& variable : story.variables) {
        lua_pushinteger(lua, 3);
        lua_setfield(lua, -2, std::string(variable.name).c_str());
    }
    lua_setglobal(lua, "Variable");
    std::vector<int> functions;
    const auto isVariable = [](std::string_view) { return true; };
    for (const std::string& condition : ConditionsOf(story)) {
        luaL_loadstring(lua, ("return " + ArticyLuaHelper::ConvertExpression(condition, isVariable)).c_str());
        functions.push_back(luaL_ref(lua, LUA_REGISTRYINDEX));
    }
    std::size_t next = 0;
    for (auto _ : state) {
        lua_rawgeti(lua, LUA_REGISTRYINDEX, functions[next++ % functions.size()]);
        lua_pcall(lua, 0, 1, 0);
        benchmark::DoNotOptimize(lua_toboolean(lua, -1));
        lua_pop(lua, 1);
    }
    lua_close(lua);
}
BENCHMARK(CallLuaFunction);

void TestCondition(benchmark::State& state) {
    const auto story = std::make_shared<const DialogueDatabase>(StoryReader::ReadFolder(StoryFolder()));
    const std::vector<std::string> conditions = ConditionsOf(*story);
    DialogueState::Reset();
    DialogueState::AddDatabase(story);
    for (const std::string& condition : conditions)
        ArticyLuaHelper::IsTrue(condition);
    std::size_t next = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(ArticyLuaHelper::IsTrue(conditions[next++ % conditions.size()]));
    DialogueState::Reset();
}
BENCHMARK(TestCondition);

const Limits limits{
    {"LoadStory", Times(2.0, "ParseStoryFiles")},
    {"CheckStory", Times(10.0, "LoadStory")},
    {"TestCondition", Times(3.0, "CallLuaFunction")},
};

} // namespace
