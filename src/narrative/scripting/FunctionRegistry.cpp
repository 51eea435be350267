#include "narrative/scripting/FunctionRegistry.h"

#include "platform/dialogue/DialogueState.h"

std::vector<FunctionRegistry::LuaFunction>& FunctionRegistry::LuaFunctions() {
    static std::vector<LuaFunction> functions;
    return functions;
}

static const char* TypeName(ScriptParameter parameter) {
    switch (parameter) {
    case ScriptParameter::Text:
        return "String";
    case ScriptParameter::Float:
        return "Single";
    case ScriptParameter::Bool:
        return "Boolean";
    }
    return "";
}

void FunctionRegistry::Register(ScriptFunction function, std::vector<TextMeaning> meanings, bool isStatic) {
    LuaFunction entry{function.name, {}, std::move(meanings), {}};
    for (const ScriptParameter parameter : function.parameters)
        entry.parameterTypes.emplace_back(TypeName(parameter));
    if (isStatic)
        entry.withoutComponent = function;
    LuaFunctions().push_back(std::move(entry));

    DialogueState::Unregister(function.name);
    DialogueState::Register(std::move(function));
}
