#include "Limits.h"
#include "dialogue/StoryGenerator.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"

#include <benchmark/benchmark.h>
#include <luajit-2.1/lua.hpp>
#include <pugixml.hpp>

#include <filesystem>

namespace {

// The generated story, removed at the end.
struct GeneratedStory {
    GeneratedStory() { StoryGenerator::Write(folder); }
    ~GeneratedStory() { std::filesystem::remove_all(folder); }
    const std::string folder = std::filesystem::temp_directory_path() / "velmarch_bench_story";
};

const std::string& StoryFolder() {
    static const GeneratedStory story;
    return story.folder;
}

std::string Convert(std::string_view text, const StoryReader::IsVariable& isVariable) {
    return ArticyLuaHelper::ConvertExpression(text, isVariable);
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

// On all cores, whose time counts together.
void LoadStory(benchmark::State& state) {
    StoryFolder();
    for (auto _ : state)
        benchmark::DoNotOptimize(StoryReader::ReadFolder(StoryFolder(), Convert));
}
BENCHMARK(LoadStory)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

// What every scene load adds.
void HandStoryOver(benchmark::State& state) {
    const auto story =
        std::make_shared<const DialogueDatabase>(StoryReader::ReadFolder(StoryFolder(), Convert));
    for (auto _ : state) {
        DialogueState::Reset();
        DialogueState::AddDatabase(story);
    }
    DialogueState::Reset();
}
BENCHMARK(HandStoryOver)->Unit(benchmark::kMillisecond);

constexpr const char* condition = "Treasury.Gold > 3 && !Treasury.IsAudited";
constexpr const char* luaCondition =
    "return Variable[\"Treasury.Gold\"] > 3  and  false == Variable[\"Treasury.IsAudited\"]";

// What TestCondition is measured against.
void CallLuaFunction(benchmark::State& state) {
    lua_State* lua = luaL_newstate();
    luaJIT_setmode(lua, 0, LUAJIT_MODE_ENGINE | LUAJIT_MODE_OFF);
    luaL_dostring(lua, "Variable = {['Treasury.Gold'] = 12, ['Treasury.IsAudited'] = false}");
    luaL_loadstring(lua, luaCondition);
    for (auto _ : state) {
        lua_pushvalue(lua, 1);
        lua_pcall(lua, 0, 1, 0);
        benchmark::DoNotOptimize(lua_toboolean(lua, -1));
        lua_pop(lua, 1);
    }
    lua_close(lua);
}
BENCHMARK(CallLuaFunction);

void TestCondition(benchmark::State& state) {
    DialogueState::Reset();
    DialogueState::WriteVariable("Treasury.Gold", 12);
    DialogueState::WriteVariable("Treasury.IsAudited", false);
    for (auto _ : state)
        if (!ArticyLuaHelper::IsTrue(condition))
            state.SkipWithError("the condition holds");
}
BENCHMARK(TestCondition);

const Limits limits{
    {"LoadStory", Times(2.0, "ParseStoryFiles")},
    {"TestCondition", Times(3.0, "CallLuaFunction")},
};

} // namespace
