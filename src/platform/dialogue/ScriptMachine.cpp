#include "platform/dialogue/ScriptMachine.h"

#include "platform/scene/Console.h"

#include <luajit-2.1/lua.hpp>

#include <algorithm>
#include <cmath>
#include <random>
#include <stdexcept>

// A script of the story runs some dozens of instructions; this many take about a tenth of a second.
static constexpr int instructionsBetweenLooks = 100'000;
static constexpr int maxLooks = 100;
static constexpr int maxDepth = 60;
static constexpr int maxTableDepth = 30;                    // as deep as saves are read
static constexpr std::size_t largestVariable = 1'000'000;   // entries, and bytes of texts
static constexpr std::size_t mostMemory = 64 * 1024 * 1024; // the whole story takes a tenth

static const char* const variablesName = "Variable";
static const char machineKey = 0; // its address names the machine in Lua's registry

static void RemoveAllBut(lua_State* lua, std::initializer_list<std::string_view> kept) {
    lua_pushnil(lua);
    while (lua_next(lua, -2)) {
        lua_pop(lua, 1);
        if (std::find(kept.begin(), kept.end(), lua_tostring(lua, -1)) != kept.end())
            continue;
        lua_pushvalue(lua, -1);
        lua_pushnil(lua);
        lua_rawset(lua, -4);
    }
}

static void PushText(lua_State* lua, std::string_view text) {
    lua_pushlstring(lua, text.data(), text.size());
}

static std::string_view GetText(lua_State* lua, int index) {
    std::size_t size = 0;
    const char* text = lua_tolstring(lua, index, &size);
    return {text, size};
}

static void PushTable(lua_State* lua, const DialogueTable& table, int depth);

static void PushValue(lua_State* lua, const DialogueValue& value, int depth = 0) {
    if (value.IsTable() && depth < maxTableDepth && lua_checkstack(lua, 4))
        PushTable(lua, value.AsTable(), depth + 1);
    else if (value.IsText())
        PushText(lua, value.AsText());
    else if (value.IsNumber())
        lua_pushnumber(lua, value.AsNumber());
    else if (value.IsBool())
        lua_pushboolean(lua, value.AsBool());
    else
        lua_pushnil(lua);
}

static void PushTable(lua_State* lua, const DialogueTable& table, int depth) {
    lua_createtable(lua, 0, static_cast<int>(table.size()));
    for (const auto& [key, value] : table) {
        if (key.IsMissing() || key.IsTable() || std::isnan(key.AsNumber()))
            continue;
        PushValue(lua, key);
        PushValue(lua, value, depth);
        lua_rawset(lua, -3);
    }
}

static DialogueValue ReadPlainValue(lua_State* lua, int index) {
    switch (lua_type(lua, index)) {
    case LUA_TBOOLEAN:
        return lua_toboolean(lua, index) != 0;
    case LUA_TNUMBER:
        return lua_tonumber(lua, index);
    case LUA_TSTRING:
        return GetText(lua, index);
    default:
        return {};
    }
}

// By key, numbers first: the order in which Lua walks a table says nothing.
static DialogueValue Sorted(DialogueTable table) {
    std::erase_if(table, [](const DialogueTableEntry& entry) { return entry.key.IsMissing(); });
    std::sort(table.begin(), table.end(),
              [](const DialogueTableEntry& left, const DialogueTableEntry& right) {
                  if (left.key.IsNumber() || right.key.IsNumber())
                      return left.key.IsNumber() &&
                             (!right.key.IsNumber() || left.key.AsNumber() < right.key.AsNumber());
                  return left.key.TextView() < right.key.TextView();
              });
    return table;
}

// Fails for what no save could hold, such as a table that holds itself.
static DialogueValue ReadValue(lua_State* lua, int index, int depth, std::size_t& room) {
    const std::size_t size = 1 + (lua_type(lua, index) == LUA_TSTRING ? lua_objlen(lua, index) : 0);
    if (depth >= maxTableDepth || size > room || !lua_checkstack(lua, 4))
        throw std::length_error("it holds itself, or more than a save can");
    room -= size;
    if (!lua_istable(lua, index))
        return ReadPlainValue(lua, index);
    DialogueTable table;
    lua_pushvalue(lua, index);
    lua_pushnil(lua);
    while (lua_next(lua, -2)) {
        table.push_back({ReadPlainValue(lua, -2), ReadValue(lua, -1, depth + 1, room)});
        lua_pop(lua, 1);
    }
    lua_pop(lua, 1);
    return Sorted(std::move(table));
}

// Missing, and told, where it can't be kept.
static DialogueValue ReadVariableValue(lua_State* lua, std::string_view name) {
    const int top = lua_gettop(lua);
    std::size_t room = largestVariable;
    try {
        return ReadValue(lua, -1, 1, room);
    } catch (const std::length_error& problem) {
        Console::Error("The variable " + std::string(name) + " can't be kept: " + problem.what());
        lua_settop(lua, top);
        return {};
    }
}

void* ScriptMachine::Allocate(void* machine, void* block, std::size_t oldSize, std::size_t newSize) {
    const auto& self = *static_cast<ScriptMachine*>(machine);
    if (self.isMemoryLimited && newSize > oldSize) {
        const std::size_t used = static_cast<std::size_t>(lua_gc(self.lua, LUA_GCCOUNT, 0)) * 1024;
        if (used + newSize - oldSize > mostMemory)
            return nullptr;
    }
    return self.allocate(self.heap, block, oldSize, newSize);
}

ScriptMachine::ScriptMachine() : lua(luaL_newstate()) {
    if (!lua)
        throw std::runtime_error("No memory for the story's scripts");
    allocate = lua_getallocf(lua, &heap);
    lua_setallocf(lua, Allocate, this);
    luaJIT_setmode(lua, 0, LUAJIT_MODE_ENGINE | LUAJIT_MODE_OFF); // compiled code would pass by the limit

    for (const lua_CFunction open : {luaopen_base, luaopen_math}) {
        lua_pushcfunction(lua, open);
        lua_call(lua, 0, 0);
    }
    // Nothing that loads code or catches an error: a caught one could outlive the limit. No texts and tables
    // either: searching a text for a pattern can take for ever within one instruction.
    lua_pushvalue(lua, LUA_GLOBALSINDEX);
    RemoveAllBut(lua, {"assert", "error", "ipairs", "math", "next", "pairs", "select", "tonumber", "tostring",
                       "type", "unpack"});
    lua_getfield(lua, -1, "math");
    lua_getfield(lua, -1, "randomseed");
    lua_pushnumber(lua, std::random_device()());
    lua_call(lua, 1, 0);
    lua_settop(lua, 0);

    lua_pushlightuserdata(lua, const_cast<char*>(&machineKey));
    lua_pushlightuserdata(lua, this);
    lua_rawset(lua, LUA_REGISTRYINDEX);
    ReplaceVariables({});
}

ScriptMachine::~ScriptMachine() {
    lua_setallocf(lua, allocate, heap); // only its own one gives the whole heap back
    lua_close(lua);
}

ScriptMachine& ScriptMachine::Of(lua_State* lua) {
    lua_pushlightuserdata(lua, const_cast<char*>(&machineKey));
    lua_rawget(lua, LUA_REGISTRYINDEX);
    auto* machine = static_cast<ScriptMachine*>(lua_touserdata(lua, -1));
    lua_pop(lua, 1);
    return *machine;
}

void ScriptMachine::OnInstructions(lua_State* lua, lua_Debug*) {
    if (++Of(lua).looks > maxLooks)
        luaL_error(lua, "the script was stopped: it seems never to end");
}

// What can run for ever. Watching makes every script slower, so it begins with the first text that may need
// it.
static bool MayLoop(std::string_view text) {
    for (const std::string_view word : {"for", "while", "repeat", "goto", "function"})
        if (text.find(word) != std::string_view::npos)
            return true;
    return false;
}

// 0 and an error when it is no Lua.
int ScriptMachine::Compile(Compiled& known, std::string_view prefix, std::string_view text,
                           std::string& error) {
    const auto found = known.find(text);
    if (found != known.end())
        return found->second;
    const std::string whole = std::string(prefix) + std::string(text);
    if (luaL_loadbufferx(lua, whole.data(), whole.size(), whole.c_str(), "t") != 0) {
        error = TakeError();
        return 0;
    }
    if (MayLoop(text))
        lua_sethook(lua, OnInstructions, LUA_MASKCOUNT, instructionsBetweenLooks);
    const int compiled = luaL_ref(lua, LUA_REGISTRYINDEX);
    known.emplace(text, compiled);
    return compiled;
}

std::string ScriptMachine::TakeError() {
    std::string error(lua_isstring(lua, -1) ? GetText(lua, -1) : "an error without a text");
    lua_pop(lua, 1);
    return error.empty() ? "an error without a text" : error;
}

// Leaves the results on the stack. False and an error when it fails.
bool ScriptMachine::Call(int compiled, int resultCount, std::string& error) {
    if (depth >= maxDepth) {
        error = "scripts call each other without an end";
        return false;
    }
    if (depth == 0)
        looks = 0;
    ++depth;
    lua_rawgeti(lua, LUA_REGISTRYINDEX, compiled);
    const bool wasLimited = std::exchange(isMemoryLimited, true);
    const int failure = lua_pcall(lua, 0, resultCount, 0);
    isMemoryLimited = wasLimited;
    --depth;
    if (failure)
        error = TakeError();
    if (failure == LUA_ERRMEM)
        lua_gc(lua, LUA_GCCOLLECT, 0); // the next script finds room again
    return !failure;
}

std::string ScriptMachine::Run(std::string_view script) {
    std::string error;
    const int compiled = Compile(scripts, "", script, error);
    isTableCheckDue = true;
    if (compiled != 0)
        Call(compiled, 0, error);
    return error;
}

int ScriptMachine::Prepare(std::string_view condition, std::string& error) {
    return Compile(conditions, "return ", condition, error);
}

bool ScriptMachine::Test(int prepared, std::string& error) {
    if (!Call(prepared, 1, error))
        return false;
    const bool holds = lua_isboolean(lua, -1) ? lua_toboolean(lua, -1) : ReadPlainValue(lua, -1).AsBool();
    lua_pop(lua, 1);
    return holds;
}

void ScriptMachine::Register(ScriptFunction function) {
    const std::string name = function.name;
    functions[name] = std::make_shared<const ScriptFunction>(std::move(function));
    PushText(lua, name);
    lua_pushcclosure(lua, OnCall, 1);
    lua_setglobal(lua, name.c_str());
}

void ScriptMachine::Unregister(const std::string& name) {
    if (functions.erase(name) == 0)
        return;
    lua_pushnil(lua);
    lua_setglobal(lua, name.c_str());
}

// An error jumps over this frame, so nothing here may need its destructor.
int ScriptMachine::OnCall(lua_State* lua) {
    if (Of(lua).CallFunction(lua))
        return 1;
    luaL_where(lua, 1);
    lua_insert(lua, -2);
    lua_concat(lua, 2);
    return lua_error(lua);
}

static DialogueValue Convert(const DialogueValue& value, ScriptParameter parameter) {
    switch (parameter) {
    case ScriptParameter::Text:
        return value.AsText();
    case ScriptParameter::Float:
        return value.AsNumber();
    case ScriptParameter::Bool:
        return value.AsBool();
    }
    return {};
}

// Leaves the result on the stack, or the error's text. No C++ exception gets out to Lua.
bool ScriptMachine::CallFunction(lua_State* caller) {
    // Only scripts have a limit: an error here would jump over what still has to be released.
    const std::shared_ptr<void> limit(nullptr, [this](void*) { isMemoryLimited = true; });
    isMemoryLimited = false;
    std::string error;
    try {
        const std::string name(GetText(caller, lua_upvalueindex(1)));
        const auto found = functions.find(name);
        if (found == functions.end())
            throw std::runtime_error(name + " is no longer there");
        const std::shared_ptr<const ScriptFunction> function = found->second; // the call may replace it
        if (!function->target)
            throw std::runtime_error(name + " was called, but what it works on is gone");

        std::vector<DialogueValue> arguments;
        for (std::size_t i = 0; i < function->parameters.size(); ++i)
            arguments.push_back(
                Convert(ReadPlainValue(caller, static_cast<int>(i) + 1), function->parameters[i]));
        const DialogueValue result = function->call(arguments);
        PushValue(caller, result);
        return true;
    } catch (const std::exception& exception) {
        error = exception.what();
    } catch (...) {
        error = "an unknown error";
    }
    PushText(caller, error);
    return false;
}

DialogueValue ScriptMachine::ReadVariable(std::string_view name) {
    lua_getglobal(lua, variablesName);
    DialogueValue value;
    if (lua_istable(lua, -1)) {
        PushText(lua, name);
        lua_rawget(lua, -2);
        value = ReadVariableValue(lua, name);
        lua_pop(lua, 1);
    }
    lua_pop(lua, 1);
    return value;
}

void ScriptMachine::WriteVariable(std::string_view name, const DialogueValue& value) {
    VariableNamesVersion();
    lua_getglobal(lua, variablesName);
    if (lua_istable(lua, -1)) {
        PushText(lua, name);
        lua_rawget(lua, -2);
        if (lua_isnil(lua, -1))
            ++variableNamesVersion;
        lua_pop(lua, 1);
        PushText(lua, name);
        PushValue(lua, value);
        lua_rawset(lua, -3);
    }
    lua_pop(lua, 1);
}

DialogueValue ScriptMachine::ReadVariables() {
    const int top = lua_gettop(lua);
    lua_getglobal(lua, variablesName);
    const bool isTable = lua_istable(lua, -1);
    DialogueTable variables;
    lua_pushnil(lua);
    while (isTable && lua_next(lua, -2)) {
        const DialogueValue name = ReadPlainValue(lua, -2);
        if (DialogueValue value = ReadVariableValue(lua, name.AsText()); !value.IsMissing())
            variables.push_back({name, std::move(value)});
        lua_pop(lua, 1);
    }
    lua_settop(lua, top);
    return isTable ? Sorted(std::move(variables)) : DialogueValue();
}

void ScriptMachine::ReplaceVariables(const DialogueTable& variables) {
    PushTable(lua, variables, 0);
    lua_setglobal(lua, variablesName);
    isTableCheckDue = true;
}

int ScriptMachine::OnNewVariable(lua_State* lua) {
    ++Of(lua).variableNamesVersion;
    lua_settop(lua, 3);
    lua_rawset(lua, 1);
    return 0;
}

unsigned ScriptMachine::VariableNamesVersion() {
    if (!isTableCheckDue)
        return variableNamesVersion;
    isTableCheckDue = depth > 0; // the script that runs now may still do it
    lua_getglobal(lua, variablesName);
    if (lua_istable(lua, -1)) {
        // A table without the watch is one that has just taken the place of another.
        if (lua_getmetatable(lua, -1)) {
            lua_pop(lua, 1);
        } else {
            ++variableNamesVersion;
            lua_createtable(lua, 0, 1);
            lua_pushcfunction(lua, OnNewVariable);
            lua_setfield(lua, -2, "__newindex");
            lua_setmetatable(lua, -2);
        }
    }
    lua_pop(lua, 1);
    return variableNamesVersion;
}
