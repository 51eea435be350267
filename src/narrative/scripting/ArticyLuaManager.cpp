#include "narrative/scripting/ArticyLuaManager.h"

#include "core/startup/Managers.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"

static const ComponentClass<ArticyLuaManager> registration("ArticyLuaManager");
static const ManagerClass<ArticyLuaManager> slot;
static const ManagerClass<DialogueRuntimeController> controllerSlot; // the platform knows nothing of managers

void ArticyLuaManager::Describe(Description<ArticyLuaManager>&) {}

void ArticyLuaManager::OnCreated() {
    FunctionRegistry::Register(this, "Wait", &ArticyLuaManager::Wait);
    FunctionRegistry::Register(this, "Concat", &ArticyLuaManager::Concat);
}

void ArticyLuaManager::Run(std::string instruction) {
    RunStatements(std::move(instruction));
}

Sequence ArticyLuaManager::RunStatements(std::string instruction) {
    const std::vector<std::string_view> statements = Split(instruction, ';');
    for (const std::string_view statement : statements) {
        if (statement.empty())
            continue;
        while (isWaiting)
            co_await NextFrame();
        DialogueState::Run(statement);
    }
}

void ArticyLuaManager::Wait(float seconds) {
    Hold(seconds);
}

Sequence ArticyLuaManager::Hold(float seconds) {
    isWaiting = true;
    co_await Seconds(seconds);
    isWaiting = false;
}

void ArticyLuaManager::Concat(std::string variable, std::string text) {
    DialogueState::WriteVariable(variable, DialogueState::ReadVariable(variable).AsText() + text);
}
