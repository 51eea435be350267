/*
 * Exports the running story to JSON in two phases: records are first collected from the dialogue
 * runtime into one set, then written out kind by kind. Variables and script functions skip that
 * set and go straight from their registries to a file. All lists pass through DataSerializer,
 * whose exceptions are not caught here, so a failure ends the export and leaves the files written
 * before it.
 */
#include "narrative/export/ArticyToJSONMigration.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/export/DataSerializer.h"
#include "narrative/records/DataHandler.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"

// Loading has to come first, because SaveDataToJSON writes only what the records hold by then.
void ArticyToJSONMigration::Migrate() {
    LoadDataFromDialogueRuntime();
    SaveDataToJSON();
    SaveVariablesToJSON();
    SaveFunctionRegistryToJSON();
}

void ArticyToJSONMigration::LoadDataFromDialogueRuntime() {
    // The list is shared by the whole program, so it is emptied first; a second migration would
    // otherwise add each path again.
    DataHandler::entityPaths.clear();
    for (const Json& path : DataSerializer::DeserializeFromJson(folder + "/Migration", "_entityPaths"))
        DataHandler::entityPaths.push_back({path.value("Id", ""), path.value("Path", "")});
    for (const RecordKind* kind : ArticyDataManager::RecordKinds())
        records.Of(*kind) = DataHandler::GetData(*kind);
    // Brings the conditional instructions into the order that JSONDataManager also gives them
    // after loading.
    records.Arrange();
    Console::Information("MIGRATION: Entity data loaded from the dialogue runtime");
}

void ArticyToJSONMigration::SaveDataToJSON() {
    for (const RecordKind* kind : ArticyDataManager::RecordKinds()) {
        // An explicit array, so that a kind without records is written as an empty list and not as
        // null.
        Json items = Json::array();
        for (const Ref<NarrativeRecord>& record : records.Of(*kind))
            items.push_back(RecordJson::Write(*kind, *record));
        DataSerializer::SerializeToJson(items, folder + "/Entities", ExportedRecords::FileNameOf(*kind));
    }
    Console::Information("MIGRATION: Entity data successfully saved to JSON");
}

static const char* TypeName(DialogueVariableType type) {
    switch (type) {
    case DialogueVariableType::Text:
        return "Text";
    case DialogueVariableType::Number:
        return "Number";
    case DialogueVariableType::Boolean:
        return "Boolean";
    }
    // Reached only by a value outside the enumeration.
    return "";
}

void ArticyToJSONMigration::SaveVariablesToJSON() {
    Json items = Json::array();
    // A name for which no variable is found is passed over.
    for (const std::string& name : DialogueState::GetVariableNames())
        if (const DialogueVariable* variable = DialogueState::FindVariable(name))
            items.push_back({{"Name", name}, {"Type", TypeName(variable->type)}});
    DataSerializer::SerializeToJson(items, folder + "/Entities", "_variables");
    Console::Information("MIGRATION: Variable data successfully saved to JSON");
}

void ArticyToJSONMigration::SaveFunctionRegistryToJSON() {
    Json items = Json::array();
    // Each inner pair begins with a string, so the JSON library makes an object of the braces and
    // not a nested list.
    for (const FunctionRegistry::LuaFunction& function : FunctionRegistry::LuaFunctions())
        items.push_back(
            {{"functionName", function.functionName}, {"parameterTypes", function.parameterTypes}});
    DataSerializer::SerializeToJson(items, folder + "/Entities", "_functions");
    Console::Information("MIGRATION: Function data successfully saved to JSON");
}
