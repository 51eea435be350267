#include "platform/dialogue/DialogueState.h"

#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/ScriptMachine.h"
#include "platform/scene/Console.h"
#include "platform/scene/Texts.h"

#include <algorithm>
#include <map>
#include <unordered_map>
#include <utility>

namespace {

struct LiveActor {
    std::vector<const DialogueActor*> records; // more than one where actors share the name
    std::map<std::string, DialogueValue, std::less<>> written;

    const DialogueField* FindField(std::string_view title) const {
        for (const DialogueActor* record : records)
            if (const DialogueField* field = record->FindField(title))
                return field;
        return nullptr;
    }
};

struct VariableDefinition {
    const DialogueVariable* variable;
    std::size_t place;
};

struct State {
    ScriptMachine machine;
    std::vector<std::shared_ptr<const DialogueDatabase>> databases;
    std::vector<const DialogueActor*> actors;
    std::unordered_map<std::string_view, LiveActor> liveActors;
    std::pair<const std::string_view, LiveActor>* lastFound = nullptr; // of the live actors
    std::unordered_map<std::string_view, VariableDefinition> variables;
    std::unordered_map<std::string_view, std::shared_ptr<const DialogueConversation>> conversations;
    std::string language = "en";
};

} // namespace

static State& Get() {
    static State state;
    return state;
}

static DialogueValue InitialValue(const DialogueVariable& variable) {
    const DialogueValue text(variable.initialValue);
    switch (variable.type) {
    case DialogueVariableType::Boolean:
        return text.AsBool();
    case DialogueVariableType::Number:
        return text.AsNumber();
    case DialogueVariableType::Text:
        break;
    }
    return text;
}

static void ReportError(const std::string& error, std::string_view script) {
    Console::Error("Script failed: " + error + "\nin: " + std::string(script));
}

void DialogueState::Reset() {
    State& state = Get();
    state.actors.clear();
    state.lastFound = nullptr;
    state.liveActors.clear();
    state.variables.clear();
    state.conversations.clear();
    state.databases.clear();
    state.machine.ReplaceVariables({});
}

void DialogueState::ResetKeepingDatabases() {
    State& state = Get();
    for (auto& [name, actor] : state.liveActors)
        actor.written.clear();
    state.machine.ReplaceVariables({});
    AddMissing();
}

void DialogueState::AddDatabase(std::shared_ptr<const DialogueDatabase> database) {
    State& state = Get();
    state.liveActors.reserve(state.liveActors.size() + database->actors.size());
    for (const DialogueActor& actor : database->actors) {
        state.actors.push_back(&actor);
        state.liveActors[actor.name].records.push_back(&actor);
    }
    for (const DialogueVariable& variable : database->variables)
        state.variables.emplace(variable.name, VariableDefinition{&variable, state.variables.size()});
    for (const DialogueConversation& conversation : database->conversations)
        state.conversations.emplace(conversation.title,
                                    std::shared_ptr<const DialogueConversation>(database, &conversation));
    state.databases.push_back(std::move(database));
    AddMissing();
}

void DialogueState::AddMissing() {
    State& state = Get();
    for (const auto& database : state.databases)
        for (const DialogueVariable& variable : database->variables)
            if (state.machine.ReadVariable(variable.name).IsMissing())
                state.machine.WriteVariable(variable.name, InitialValue(variable));
}

const std::vector<const DialogueActor*>& DialogueState::GetActors() {
    return Get().actors;
}

std::shared_ptr<const DialogueConversation> DialogueState::FindConversation(std::string_view title) {
    const auto found = Get().conversations.find(title);
    return found == Get().conversations.end() ? nullptr : found->second;
}

const DialogueVariable* DialogueState::FindVariable(std::string_view name) {
    const auto found = Get().variables.find(name);
    return found == Get().variables.end() ? nullptr : found->second.variable;
}

// Records ask for one field of an actor after the other.
static LiveActor* FindActor(std::string_view name) {
    State& state = Get();
    if (state.lastFound && state.lastFound->first == name)
        return &state.lastFound->second;
    const auto found = state.liveActors.find(name);
    if (found == state.liveActors.end())
        return nullptr;
    state.lastFound = &*found;
    return &found->second;
}

static bool HasField(const LiveActor& actor, std::string_view field) {
    return actor.written.find(field) != actor.written.end() || actor.FindField(field);
}

// The field that holds the title in the language of play.
static std::string Localise(const LiveActor& actor, std::string_view title) {
    std::string localised = std::string(title) + ' ' + Get().language;
    return HasField(actor, localised) ? localised : std::string(title);
}

bool DialogueState::HasField(std::string_view actorName, std::string_view field) {
    const LiveActor* actor = FindActor(actorName);
    return actor && ::HasField(*actor, field);
}

static DialogueValue ReadField(const LiveActor& actor, std::string_view title) {
    const auto written = actor.written.find(title);
    if (written != actor.written.end())
        return written->second;
    const DialogueField* field = actor.FindField(title);
    return field ? DialogueValue(field->text) : DialogueValue();
}

DialogueValue DialogueState::ReadField(std::string_view actorName, std::string_view field) {
    const LiveActor* actor = FindActor(actorName);
    if (!actor)
        return {};
    return ::ReadField(*actor, Get().language == "en" ? field : Localise(*actor, field));
}

void DialogueState::WriteField(std::string_view actorName, std::string_view field,
                               const DialogueValue& value) {
    LiveActor* actor = FindActor(actorName);
    if (!actor) {
        Console::Error("There is no actor \"" + std::string(actorName) + "\" whose \"" + std::string(field) +
                       "\" could be changed");
        return;
    }
    const std::string title = Get().language == "en" ? std::string(field) : Localise(*actor, field);
    actor->written.insert_or_assign(title, value);
}

bool DialogueState::ResetField(std::string_view actorName, std::string_view field) {
    LiveActor* actor = FindActor(actorName);
    return actor && actor->written.erase(Localise(*actor, field)) > 0;
}

bool DialogueState::ResetFields(std::string_view actorName) {
    LiveActor* actor = FindActor(actorName);
    return actor && !std::exchange(actor->written, {}).empty();
}

std::vector<std::string> DialogueState::GetVariableNames() {
    std::vector<std::string> names;
    const DialogueValue variables = ReadVariables();
    for (const DialogueTableEntry& variable : variables.AsTable())
        names.push_back(variable.key.AsText());
    return names;
}

DialogueValue DialogueState::ReadVariable(std::string_view name) {
    return Get().machine.ReadVariable(name);
}

void DialogueState::WriteVariable(std::string_view name, const DialogueValue& value) {
    if (!name.empty())
        Get().machine.WriteVariable(name, value);
}

void DialogueState::ResetVariable(std::string_view name) {
    if (const DialogueVariable* variable = FindVariable(name))
        WriteVariable(name, InitialValue(*variable));
}

DialogueValue DialogueState::ReadVariables() {
    const DialogueValue variables = Get().machine.ReadVariables();
    if (!variables.IsTable())
        return {};
    const auto& known = Get().variables;
    std::vector<std::pair<std::size_t, const DialogueTableEntry*>> places;
    for (const DialogueTableEntry& entry : variables.AsTable()) {
        const auto found = known.find(entry.key.TextView());
        places.emplace_back(found == known.end() ? known.size() : found->second.place, &entry);
    }
    std::stable_sort(places.begin(), places.end(),
                     [](const auto& left, const auto& right) { return left.first < right.first; });
    DialogueTable ordered;
    for (const auto& [place, entry] : places)
        ordered.push_back(*entry);
    return ordered;
}

void DialogueState::ReplaceVariables(const DialogueTable& variables) {
    Get().machine.ReplaceVariables(variables);
}

unsigned DialogueState::VariableNamesVersion() {
    return Get().machine.VariableNamesVersion();
}

void DialogueState::Run(std::string_view script) {
    const std::string error = RunReporting(script);
    if (!error.empty())
        ReportError(error, script);
}

std::string DialogueState::RunReporting(std::string_view script) {
    return Get().machine.Run(script);
}

bool DialogueState::IsTrue(std::string_view condition) {
    if (Trimmed(condition).empty())
        return true;
    std::string error;
    const int prepared = Get().machine.Prepare(condition, error);
    if (prepared != 0)
        return IsTrue(prepared, condition);
    ReportError(error, condition);
    return false;
}

int DialogueState::PrepareCondition(std::string_view condition) {
    std::string error;
    return Get().machine.Prepare(condition, error);
}

bool DialogueState::IsTrue(int prepared, std::string_view condition) {
    std::string error;
    const bool holds = Get().machine.Test(prepared, error);
    if (!error.empty())
        ReportError(error, condition);
    return holds;
}

void DialogueState::Register(ScriptFunction function) {
    Get().machine.Register(std::move(function));
}

void DialogueState::Unregister(const std::string& name) {
    Get().machine.Unregister(name);
}

void DialogueState::SetLanguage(std::string language) {
    Get().language = std::move(language);
}
