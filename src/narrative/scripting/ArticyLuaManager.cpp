#include "narrative/scripting/ArticyLuaManager.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/ArchetypeData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <utility>

static const ComponentClass<ArticyLuaManager> registration;
static const ManagerClass<ArticyLuaManager> slot;
static const ManagerClass<DialogueRuntimeController> controllerSlot; // the platform knows nothing of managers

void ArticyLuaManager::Describe(Description<ArticyLuaManager>&) {}

void ArticyLuaManager::OnCreated() {
    FunctionRegistry::Register(this, "Wait", &ArticyLuaManager::Wait);
    FunctionRegistry::Register(this, "Concat", &ArticyLuaManager::Concat, {Means::Variable, Means::Words});
    FunctionRegistry::Register(this, "ApplyArchetype", &ArticyLuaManager::ApplyArchetype,
                               {Means::Record("Archetype")});
}

void ArticyLuaManager::Run(const std::string& instruction) {
    for (const std::string_view statement : Split(instruction, ';'))
        if (!statement.empty())
            RunStatement(std::string(statement));
}

void ArticyLuaManager::RunStatement(std::string statement) {
    if (isWaiting)
        heldStatements.push_back(std::move(statement));
    else
        DialogueState::Run(statement);
}

void ArticyLuaManager::Wait(float seconds) {
    Hold(seconds);
}

// What was held goes on in its order. A wait in it holds the rest again, behind what its own instruction
// still has to do.
Sequence ArticyLuaManager::Hold(float seconds) {
    isWaiting = true;
    co_await Seconds(seconds);
    isWaiting = false;
    for (std::string& statement : std::exchange(heldStatements, {}))
        RunStatement(std::move(statement));
    if (!isWaiting)
        onHeldRun.Raise();
}

void ArticyLuaManager::Concat(std::string variable, std::string text) {
    DialogueState::WriteVariable(variable, DialogueState::ReadVariable(variable).AsText() + text);
}

void ArticyLuaManager::ApplyArchetype(const std::string& nameInDatabase) {
    const Ref<ArchetypeData> archetype = ArticyDataManager::Find<ArchetypeData>(nameInDatabase);
    if (!archetype)
        Log::Error("Archetype not found.");
    else if (archetype->archetypeProperties.variables.empty())
        Log::Error("Instruction is empty.");
    else
        ArticyLuaHelper::Run(archetype->archetypeProperties.variables);
}
