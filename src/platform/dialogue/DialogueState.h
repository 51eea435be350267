#pragma once

#include "platform/dialogue/DialogueValue.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class DialogueDatabase;
struct DialogueActor;
struct DialogueConversation;
struct DialogueVariable;
struct ScriptFunction;

// The live state of the story: what the variables and the actors' fields hold
// now, and the scripts that change them. There is one for the process, since
// conversations, records and saves all speak of the same story.
//
// At a load the order is: Reset, AddDatabase, ResetKeepingDatabases, the save's
// variables, AddMissing, the save's changed fields. Records are built after that.
//
// Main thread only. Scripts may call back into everything here.
class DialogueState {
public:
    // Drops all databases and everything live; script functions stay.
    static void Reset();
    // Gives all variables and fields their initial values again.
    static void ResetKeepingDatabases();
    static void AddDatabase(std::shared_ptr<const DialogueDatabase> database);
    // Adds the variables that the databases have and the state lacks. Fields are never lacking: one that
    // was not written reads as the database has it.
    static void AddMissing();

    // In database order. Two actors of one name are both listed and share one live state.
    static const std::vector<const DialogueActor*>& GetActors();
    // Keeps its database alive.
    static std::shared_ptr<const DialogueConversation> FindConversation(std::string_view title);
    // As the database defines it: its type and initial value. None for a variable born in play.
    static const DialogueVariable* FindVariable(std::string_view name);

    static bool HasField(std::string_view actor, std::string_view field);
    static DialogueValue ReadField(std::string_view actor, std::string_view field);
    // An unknown actor is reported and nothing is written.
    static void WriteField(std::string_view actor, std::string_view field, const DialogueValue& value);
    // The field holds again what the database has. False where nothing else was written.
    static bool ResetField(std::string_view actor, std::string_view field);
    static bool ResetFields(std::string_view actor);

    // In database order, variables born in play after them by name.
    static std::vector<std::string> GetVariableNames();
    static DialogueValue ReadVariable(std::string_view name);
    static void WriteVariable(std::string_view name, const DialogueValue& value);
    // Gives one variable its initial value again. A variable born in play keeps what it holds.
    static void ResetVariable(std::string_view name);
    // All at once, for saves: names and values in the order above, or a missing value when the scripts have
    // lost their table of variables.
    static DialogueValue ReadVariables();
    static void ReplaceVariables(const DialogueTable& variables);
    // Changes whenever a variable is born: what was worked out from the names is stale then.
    static unsigned VariableNamesVersion();

    // Runs Lua. An error goes to the console, never to the caller.
    static void Run(std::string_view script);
    // The same, but gives the error back: empty when all went well.
    static std::string RunReporting(std::string_view script);
    // A blank text holds; otherwise only the boolean true or the text "true" does.
    static bool IsTrue(std::string_view condition);
    // For conditions that are tested again and again: the number stands for the compiled text. 0 when it is
    // no Lua; the text is for the report of an error.
    static int PrepareCondition(std::string_view condition);
    static bool IsTrue(int prepared, std::string_view condition);

    // A function takes the place of an earlier one of its name.
    static void Register(ScriptFunction function);
    static void Unregister(const std::string& name);

    // "en", as at the start, reads and writes the plain fields; another language those whose title ends in
    // its name ("Title zh-CN"), where an actor has them.
    static void SetLanguage(std::string language);
};
