#include "checks/ArticyDiagnostics.h"

#include "checks/EveningWar.h"
#include "checks/ScriptCheck.h"
#include "checks/StoryCheck.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/KindFields.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/records/flow/StepData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "narrative/scripting/ExpressionFragment.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/scene/Texts.h"
#include "platform/scene/Time.h"
#include "util/DateTimeFormats.h"
#include "util/Log.h"

#include <algorithm>
#include <set>

static constexpr std::string_view rule =
    "====================================================================";

ArticyDiagnostics::ArticyDiagnostics(const DialogueDatabase& story)
    : story(story), written(story), nouns(story) {}

std::string ArticyDiagnostics::RunDiagnostics(const DialogueDatabase& story) {
    std::string report = ArticyDiagnostics(story).Report();
    Log::Diagnostics(report);
    return report;
}

std::string ArticyDiagnostics::Report() {
    log.clear();
    stats.clear();
    parameters.clear();
    formatting.clear();
    ProcessIntro();
    ProcessBrokenLinks();
    ProcessDuplicateNamesInDatabase();
    ProcessIncorrectVariableFormatting();
    ProcessUnassignedStoryFragments();
    ProcessIncorrectParameters();
    ProcessSummary();
    return log;
}

// --- how the report is written

void ArticyDiagnostics::Line(const std::string& text) {
    log += text + '\n';
}

void ArticyDiagnostics::Header(std::string_view title, std::size_t before, std::size_t after) {
    Line(std::string(rule));
    Line(std::string(before, ' ') + std::string(title) + std::string(after, ' '));
    Line(std::string(rule));
}

static std::string Bullet(const std::string& articyId, const std::string& text) {
    return "    • [ID: " + articyId + "] " + text;
}

static std::string Heading(const std::string& name, std::size_t issues) {
    return "► " + name + " (" + std::to_string(issues) + " issues)";
}

// At most so many letters; none is cut in two.
static std::string Shortened(const std::string& text) {
    constexpr int longest = 100;
    int letters = 0;
    for (std::size_t at = 0; at < text.size(); ++at)
        if (BeginsCharacter(text[at]) && letters++ == longest)
            return text.substr(0, at) + "...";
    return text;
}

// Or the name of a record without one.
static std::string IdOf(const DialogueActor& actor) {
    const DialogueField* const id = actor.FindField("Articy Id");
    return std::string(id ? id->text : actor.name);
}

template <typename Finding>
static std::vector<Finding>& GroupOf(std::vector<std::pair<std::string, std::vector<Finding>>>& groups,
                                     const std::string& name) {
    const auto group =
        std::find_if(groups.begin(), groups.end(), [&](const auto& group) { return group.first == name; });
    return group != groups.end() ? group->second : groups.emplace_back(name, std::vector<Finding>()).second;
}

void ArticyDiagnostics::ProcessIntro() {
    Line();
    Header("NARRATIVE SYSTEM DIAGNOSTICS", 19, 21);
    Line("Timestamp: " + DateTimeFormats::ToFriendlyFormat(Time::Local()));
    Line();
}

// --- conversations

bool ArticyDiagnostics::IsBrokenCondition(const DialogueConversation& conversation,
                                          const DialogueEntry& entry) {
    return entry.links.size() == 2 && std::all_of(entry.links.begin(), entry.links.end(), [&](int link) {
               const DialogueEntry* target = conversation.FindEntry(link);
               return target && target->isGroup && target->links.empty() && !target->condition.empty();
           });
}

std::vector<ArticyDiagnostics::BrokenLink>
ArticyDiagnostics::FindBrokenLinks(const DialogueConversation& conversation) {
    std::vector<BrokenLink> broken;
    for (const DialogueEntry& entry : conversation.entries) {
        const std::string title(entry.script);
        if (title == "output" || title == "End();")
            continue;
        const std::string id = conversation.MarkOf(entry);
        if (!entry.isGroup && entry.links.empty())
            broken.push_back({id, title, false});
        else if (entry.isGroup && IsBrokenCondition(conversation, entry))
            broken.push_back({id, title, true});
    }
    return broken;
}

void ArticyDiagnostics::ProcessBrokenLinks() {
    Header("BROKEN LINKS", 24, 32);
    Groups<BrokenLink> groups;
    int& conditions = stats["Broken Condition Links"];
    int& deadEnds = stats["Broken Links"];
    for (const DialogueConversation& conversation : story.conversations) {
        if (StoryCheck::IsLeftOut(conversation.title))
            continue;
        std::vector<BrokenLink> broken = FindBrokenLinks(conversation);
        for (const BrokenLink& link : broken)
            ++(link.isCondition ? conditions : deadEnds);
        if (!broken.empty())
            GroupOf(groups, std::string(conversation.title)) = std::move(broken);
    }
    const auto list = [&](const std::vector<BrokenLink>& links, bool isCondition, const char* heading,
                          const char* advice) {
        if (std::none_of(links.begin(), links.end(),
                         [&](const BrokenLink& link) { return link.isCondition == isCondition; }))
            return;
        Line(heading);
        for (const BrokenLink& link : links)
            if (link.isCondition == isCondition) {
                Line(Bullet(link.articyId, link.entryTitle));
                Line(advice);
            }
    };
    for (const auto& [title, links] : groups) {
        Line(Heading("Conversation: " + title, links.size()));
        list(links, true, "  [Broken Condition Links]",
             "      Recommendation: Verify both branches of the condition lead to valid paths.");
        list(links, false, "  [Broken Links]",
             "      Recommendation: Add an outgoing connection to this node.");
        Line();
    }
}

// --- names

void ArticyDiagnostics::ProcessDuplicateNamesInDatabase() {
    Header("DUPLICATE ENTITY NAMES", 21, 25);
    std::map<std::string_view, std::vector<const DialogueActor*>> named;
    for (const DialogueActor& actor : story.actors)
        named[actor.name].push_back(&actor);
    bool isAnyTwice = false;
    for (const DialogueActor& actor : story.actors) {
        const std::vector<const DialogueActor*>& group = named[actor.name];
        if (group.size() < 2 || group.front() != &actor)
            continue;
        isAnyTwice = true;
        Line("    • " + std::string(actor.name));
        for (const DialogueActor* other : group)
            Line("        - [ID: " + (other->FindField("Articy Id") ? IdOf(*other) : "No ID found") + "]");
        Line();
    }
    if (!isAnyTwice)
        Line("    No duplicate names found.");
}

// --- blanks around signs

static std::string SpacingIssue(const std::string& statement, const std::string& sign) {
    const auto holds = [&](const std::string& text) { return statement.find(text) != std::string::npos; };
    if (holds(" " + sign))
        return "Missing space after " + sign;
    if (holds(sign + " "))
        return "Missing space before " + sign;
    return "Incorrect spacing around " + sign;
}

static std::string AssignmentIssue(std::string_view statement) {
    const std::size_t sign = statement.find('=');
    if (sign == 0 || sign + 1 == statement.size())
        return {};
    const bool isBlankBefore = IsBlank(statement[sign - 1]);
    const bool isBlankAfter = IsBlank(statement[sign + 1]);
    if (isBlankBefore && isBlankAfter)
        return {};
    if (isBlankBefore)
        return "Missing space after =";
    return isBlankAfter ? "Missing space before =" : "Incorrect spacing around =";
}

// "<color=red>": a word, "=" and somewhere behind it ">".
static bool HoldsTagWithValue(std::string_view text) {
    for (std::size_t open = text.find('<'); open != std::string_view::npos; open = text.find('<', open + 1)) {
        std::size_t end = open + 1;
        while (end < text.size() && IsWordCharacter(text[end]))
            ++end;
        if (end > open + 1 && end < text.size() && text[end] == '=' &&
            text.find('>', end) != std::string_view::npos)
            return true;
    }
    return false;
}

static bool IsNoAssignment(std::string_view statement) {
    const auto holds = [&](std::string_view text) { return statement.find(text) != std::string_view::npos; };
    for (const char* sign : {">=", "<=", "==", "!=", "&&", "||"})
        if (holds(sign))
            return true;
    if (holds("<") && holds(">") &&
        (holds("</") || holds("<sprite") || holds("<indent") || holds("<align") ||
         HoldsTagWithValue(statement)))
        return true;
    for (std::size_t sign = statement.find('='); sign != std::string_view::npos;
         sign = statement.find('=', sign + 1))
        if (Trimmed(statement.substr(sign + 1)).starts_with('"'))
            return true;
    return false;
}

std::vector<ArticyDiagnostics::FormattingError>
ArticyDiagnostics::CheckTextForFormattingErrors(std::string_view text) {
    std::vector<FormattingError> errors;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find_first_of("\n;"), text.size());
        const std::string statement(Trimmed(text.substr(0, end)));
        text.remove_prefix(std::min(end + 1, text.size()));
        if (statement.empty() || IsNoAssignment(statement))
            continue;
        const auto holds = [&](const char* sign) { return statement.find(sign) != std::string::npos; };
        std::string issue;
        if (holds("+=") && !holds(" += "))
            issue = SpacingIssue(statement, "+=");
        else if (holds("-=") && !holds(" -= "))
            issue = SpacingIssue(statement, "-=");
        else if (holds("=") && !holds(" = ") && !holds("+=") && !holds("-="))
            issue = AssignmentIssue(statement);
        if (!issue.empty())
            errors.push_back({statement, issue});
    }
    return errors;
}

int ArticyDiagnostics::AddFormatting(const std::string& group, const std::string& articyId,
                                     const std::string& field, std::string_view text) {
    const std::vector<FormattingError> errors = CheckTextForFormattingErrors(text);
    for (const FormattingError& error : errors)
        GroupOf(formatting, group).push_back({articyId, field, error});
    return static_cast<int>(errors.size());
}

// A reference to a variable in Lua reads better as its bare name.
static std::string WithBareVariable(std::string text) {
    constexpr std::string_view opening = "Variable[\"";
    constexpr std::string_view closing = "\"]";
    const std::size_t start = text.find(opening);
    const std::size_t end = start == std::string::npos ? start : text.find(closing, start + opening.size());
    if (end == std::string::npos || end == start + opening.size())
        return text;
    const std::string name = text.substr(start + opening.size(), end - start - opening.size());
    const std::string reference = std::string(opening) + name + std::string(closing);
    for (std::size_t at = start; at != std::string::npos; at = text.find(reference, at + name.size()))
        text.replace(at, reference.size(), name);
    return text;
}

void ArticyDiagnostics::ProcessIncorrectVariableFormatting() {
    Header("INCORRECT VARIABLE FORMATTING", 16, 22);
    int& actors = stats["Actor Variable Format Errors"];
    int& dialogues = stats["Dialogue Variable Format Errors"];
    for (const DialogueActor& actor : story.actors)
        for (const DialogueField& field : actor.fields)
            if (IsScript(actor, field))
                actors += AddFormatting("Actor: " + std::string(actor.name), IdOf(actor),
                                        std::string(field.title), field.text);
    for (const DialogueConversation& conversation : story.conversations)
        if (!StoryCheck::IsLeftOut(conversation.title))
            for (const DialogueEntry& entry : conversation.entries)
                dialogues += AddFormatting("Dialogue: " + std::string(conversation.title),
                                           conversation.MarkOf(entry), "Title", entry.script);
    stats["Total Variable Format Errors"] = actors + dialogues;

    if (formatting.empty()) {
        Line("    No incorrect variable formatting found.");
        Line();
    }
    for (const auto& [name, findings] : formatting) {
        Line(Heading(name, findings.size()));
        for (const IncorrectVariableFormatting& finding : findings) {
            Line(Bullet(finding.articyId, finding.error.issue + " in " + finding.fieldName));
            Line("      Incorrect: " + WithBareVariable(finding.error.incorrectPart));
            Line("      Recommendation: Use proper spacing around operators (e.g., 'variable += 1' or "
                 "'variable = value')");
            Line();
        }
    }
}

// --- story fragments

// Everything that the story speaks of by its name, in a record's field or in a script.
std::set<std::string> ArticyDiagnostics::NamedRecords() const {
    std::set<std::string> named;
    const auto addQuoted = [&](std::string_view script) {
        const auto pieces = Split(script, '"');
        for (std::size_t i = 1; i < pieces.size(); i += 2)
            named.emplace(pieces[i]);
    };
    for (const DialogueActor& actor : story.actors)
        for (const DialogueField& field : actor.fields) {
            if (IsScript(actor, field))
                addQuoted(field.text);
            else if (const RecordField* row = RowOf(actor, field);
                     row && row->meaning.kind == TextMeaning::Record)
                named.emplace(Trimmed(field.text));
        }
    for (const DialogueConversation& conversation : story.conversations)
        for (const DialogueEntry& entry : conversation.entries)
            addQuoted(entry.script);
    return named;
}

template <typename Record>
void ArticyDiagnostics::ListUnassigned(const std::string& category, const std::vector<Ref<Record>>& records,
                                       const std::set<std::string>& named) {
    std::vector<std::string> lines;
    for (const Ref<Record>& record : records) {
        const std::string& name = record->nameInDatabase;
        const auto actor = std::find_if(story.actors.begin(), story.actors.end(),
                                        [&](const DialogueActor& actor) { return actor.name == name; });
        if (actor == story.actors.end())
            continue;
        const std::string lowered = Lowered(name);
        const bool isSetAside = StoryCheck::IsLeftOut(name) ||
                                lowered.find("war_played") != std::string::npos ||
                                lowered.find("floating") != std::string::npos ||
                                actor->FindField("Tags"); // the phase of the war that it belongs to
        if (!isSetAside && !named.contains(name) && !EveningWar::IsEvent(name))
            lines.push_back(Bullet(IdOf(*actor), name));
    }
    if (lines.empty())
        return;
    Line("► " + category + " (" + std::to_string(lines.size()) + ")");
    for (const std::string& line : lines)
        Line(line);
    Line();
    stats["Unassigned " + category] = static_cast<int>(lines.size());
    stats["Total Unassigned Fragments"] += static_cast<int>(lines.size());
}

void ArticyDiagnostics::ProcessUnassignedStoryFragments() {
    Header("UNASSIGNED STORY FRAGMENTS", 17, 25);
    stats["Total Unassigned Fragments"] = 0;
    const std::set<std::string> named = NamedRecords();
    ListUnassigned("Conversations", ArticyDataManager::AllConversationsData(), named);
    ListUnassigned("Decisions", ArticyDataManager::AllDecisionsData(), named);
    ListUnassigned("Bills", ArticyDataManager::AllBillsData(), named);
    ListUnassigned("War Fragments", ArticyDataManager::AllWarFragmentsData(), named);
}

// --- calls

const RecordField* ArticyDiagnostics::RowOf(const DialogueActor& actor, const DialogueField& field) const {
    const RecordKind* kind = nouns.KindOf(actor.name);
    return kind ? KindFields::Of(*kind).Find(field.title) : nullptr;
}

bool ArticyDiagnostics::IsScript(const DialogueActor& actor, const DialogueField& field) const {
    const RecordField* row = RowOf(actor, field);
    return row &&
           (row->meaning.kind == TextMeaning::Condition || row->meaning.kind == TextMeaning::Instruction);
}

int ArticyDiagnostics::AddParameters(const std::string& group, const std::string& articyId,
                                     const std::string& field, std::string_view text) {
    ScriptCheck check(text, ScriptCheck::Kind::Instruction, nouns, written);
    check.Run();
    for (const std::string_view name : check.WrongNames())
        GroupOf(parameters, group).push_back({articyId, std::string(name), field, std::string(text)});
    return static_cast<int>(check.WrongNames().size());
}

void ArticyDiagnostics::ProcessIncorrectParameters() {
    Header("INCORRECT PARAMETERS", 19, 29);
    int& entities = stats["Incorrect Entity Parameters"];
    int& dialogues = stats["Incorrect Dialogue Parameters"];
    for (const DialogueActor& actor : story.actors)
        for (const DialogueField& field : actor.fields)
            if (IsScript(actor, field))
                entities +=
                    AddParameters(std::string(actor.name), IdOf(actor), std::string(field.title), field.text);
    for (const DialogueConversation& conversation : story.conversations)
        if (!StoryCheck::IsLeftOut(conversation.title))
            for (const DialogueEntry& entry : conversation.entries)
                dialogues += AddParameters(std::string(conversation.title), conversation.MarkOf(entry),
                                           "Dialogue Instruction", entry.script);
    stats["Total Incorrect Parameters"] = entities + dialogues;

    for (const auto& [name, findings] : parameters) {
        Line(Heading("Entity: " + name, findings.size()));
        for (const IncorrectParameter& finding : findings) {
            Line(Bullet(finding.articyId, "Invalid parameter: \"" + finding.parameter + '"'));
            Line("      Field: " + finding.field);
            Line("      Text: " + Shortened(finding.text));
            Line("      Recommendation: Create this entity or fix the reference.");
            Line();
        }
    }
}

void ArticyDiagnostics::ProcessSummary() {
    Header("SUMMARY", 26, 35);
    for (const auto& [name, count] : stats)
        Line("• " + name + ": " + std::to_string(count));
}
