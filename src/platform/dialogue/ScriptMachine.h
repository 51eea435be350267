#pragma once

#include "platform/dialogue/ScriptFunction.h"
#include "platform/scene/Texts.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

struct lua_State;

// The Lua interpreter in which the story's scripts run and its variables live.
//
// Scripts come with saves too, and saves come from elsewhere: they reach the
// variables and the registered functions, but no file, no system and no other
// code, and one that never ends or takes ever more memory is stopped.
class ScriptMachine {
public:
    ScriptMachine();
    ~ScriptMachine();
    ScriptMachine(const ScriptMachine&) = delete;
    ScriptMachine& operator=(const ScriptMachine&) = delete;

    // The error's text, empty when all went well. A text is compiled once.
    std::string Run(std::string_view script);
    // Compiles "return " and the condition. 0 and an error when it is no Lua.
    int Prepare(std::string_view condition, std::string& error);
    // Whether what was prepared gives the boolean true or the text "true".
    bool Test(int prepared, std::string& error);

    void Register(ScriptFunction function);
    void Unregister(const std::string& name);

    // The variables are the fields of the global table "Variable", which a script may replace.
    DialogueValue ReadVariable(std::string_view name);
    void WriteVariable(std::string_view name, const DialogueValue& value);
    // Missing when the scripts have made something else of it.
    DialogueValue ReadVariables();
    void ReplaceVariables(const DialogueTable& variables);
    // Changes whenever a variable is born.
    unsigned VariableNamesVersion();

private:
    // Where the compiled text stands in Lua's registry.
    using Compiled = std::unordered_map<std::string, int, TextHash, std::equal_to<>>;

    int Compile(Compiled& known, std::string_view prefix, std::string_view text, std::string& error);
    bool Call(int compiled, int resultCount, std::string& error);
    std::string TakeError();

    static ScriptMachine& Of(lua_State* lua);
    static int OnNewVariable(lua_State* lua);
    static int OnCall(lua_State* lua);
    static void OnInstructions(lua_State* lua, struct lua_Debug* event);
    bool CallFunction(lua_State* caller);

    static void* Allocate(void* machine, void* block, std::size_t oldSize, std::size_t newSize);

    lua_State* lua;
    void* (*allocate)(void* heap, void* block, std::size_t oldSize, std::size_t newSize); // Lua's own way
    void* heap = nullptr;
    bool isMemoryLimited = false; // while a script runs
    std::unordered_map<std::string, std::shared_ptr<const ScriptFunction>> functions;
    Compiled scripts;
    Compiled conditions;
    unsigned variableNamesVersion = 0;
    bool isTableCheckDue = true; // a script has run that may have replaced the table of variables
    int depth = 0;               // scripts call functions that run scripts
    int looks = 0;               // at the outermost script that runs now
};
