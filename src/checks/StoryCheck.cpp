#include "checks/StoryCheck.h"

#include "checks/ScriptCheck.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/StoryRule.h"
#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/KindFields.h"
#include "narrative/records/NarrativeRecord.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/scene/Texts.h"

#include <algorithm>
#include <set>

// --- what stands in a record

bool StoryCheck::IsLeftOut(std::string_view name) {
    std::string word;
    for (const char character : std::string(name) + ' ') {
        if (std::isalnum(static_cast<unsigned char>(character))) {
            word += static_cast<char>(std::tolower(static_cast<unsigned char>(character)));
            continue;
        }
        if (word == "wip" || word == "notes")
            return true;
        word.clear();
    }
    return false;
}

StoryCheck::StoryCheck(const DialogueDatabase& story, StoryFindings& findings)
    : story(story), findings(findings), nouns(story) {
    for (const RecordKind* kind : ArticyDataManager::RecordKinds())
        kindNames.push_back(kind->marker.substr(2));
}

void StoryCheck::Run() {
    std::set<std::string_view> names;
    for (const DialogueActor& record : story.actors) {
        // Scripts and saves know a record by its name alone.
        if (const auto [other, isNew] = names.insert(record.name); !isNew)
            findings.Add(record.name, "there is another record named \"" + std::string(record.name) +
                                          "\" in " + findings.FileOf(*other)->path);
        if (!IsLeftOut(record.name))
            CheckRecord(record);
    }
    CheckConversations();
    CheckVariables();
}

void StoryCheck::CheckRecord(const DialogueActor& record) {
    const RecordKind* kind = nouns.KindOf(record.name);
    if (!kind)
        return CheckKind(record);
    const KindFields& known = KindFields::Of(*kind);
    std::set<std::string_view> titles;
    for (const DialogueField& field : record.fields) {
        if (field.title == kind->marker || field.title == "Articy Id")
            continue;
        if (titles.insert(field.title).second)
            CheckField(record, field, known);
        else
            findings.Add(field.title, std::string(record.name) + " has this field twice");
    }
    for (const RecordBlock& block : kind->blocks)
        for (const RecordField& row : *block.fields) {
            CheckList(record, row, "");
            CheckNeeded(record, row);
        }
    if (ArticyDataManager::BelongsToStories(*kind))
        CheckStories(record);
    if (kind->nameMeaning.kind != TextMeaning::Words)
        nouns.Check(record.name, record.name, kind->nameMeaning, findings);
    StoryRule::CheckAll(kind->marker.substr(2), record, findings);
}

// An <actor> may be of no kind.
void StoryCheck::CheckKind(const DialogueActor& record) {
    if (record.fields.empty() || findings.AsWritten(record.fields[0].title) == record.fields[0].title)
        return;
    const std::string_view kind = findings.AsWritten(record.fields[0].title);
    findings.AddWithAll(record.name, kind, "there is no kind <" + std::string(kind) + '>', kindNames);
}

void StoryCheck::CheckField(const DialogueActor& record, const DialogueField& field,
                            const KindFields& known) {
    if (const RecordField* row = known.Find(field.title))
        return CheckValue(field, *row);
    const std::string_view title = KindFields::WithoutNumber(field.title);
    const std::string kind(nouns.KindOf(record.name)->marker.substr(2));
    if (std::binary_search(known.Titles().begin(), known.Titles().end(), title))
        findings.Add(field.title, title,
                     "<" + kind + "> has no place for " + std::string(field.title) +
                         (title == field.title ? "; it is written in a <slot>" : ": so many aren't read"));
    else
        findings.AddWithAll(field.title, title, "<" + kind + "> has no field \"" + std::string(title) + '"',
                            known.Titles());
}

static const DialogueField* FindFilled(const DialogueActor& record, const std::string& title) {
    const DialogueField* field = record.FindField(title);
    return field && !Trimmed(field->text).empty() ? field : nullptr;
}

static bool IsFlag(std::string_view text) {
    for (const std::string_view flag : {"True", "False", "true", "false"})
        if (text == flag)
            return true;
    return false;
}

// "0 Manual, 1 TurnEnd"
static std::string ListValues(const EnumNameList& names) {
    std::string list;
    for (std::size_t number = 0; number < names.size(); ++number)
        if (!names[number].empty())
            list += (list.empty() ? "" : ", ") + std::to_string(number) + ' ' + std::string(names[number]);
    return list;
}

void StoryCheck::CheckValue(const DialogueField& field, const RecordField& row) {
    const std::string_view text = field.text;
    const std::string found = "; here stands \"" + std::string(text) + '"';
    if (Trimmed(text).empty())
        return;
    switch (row.form) {
    case FieldForm::Bool:
        if (!IsFlag(text))
            findings.Add(text, std::string(field.title) + " is True or False" + found);
        return;
    case FieldForm::WholeNumber:
        if (!ParseNumber<int>(text))
            findings.Add(text, std::string(field.title) + " is a whole number" + found);
        return;
    case FieldForm::Decimal:
    case FieldForm::OptionalDecimal:
    case FieldForm::Vector:
        if (!ParseDecimal(std::string(text)))
            findings.Add(text, std::string(field.title) + " is a number" + found);
        return;
    case FieldForm::Enumeration: {
        const auto number = ParseNumber<int>(text);
        if (!number || !HasName(*row.valueNames, *number))
            findings.Add(text, std::string(field.title) +
                                   " is one of these numbers: " + ListValues(*row.valueNames) + found);
        return;
    }
    case FieldForm::Picture:
        return nouns.Check(text, Trimmed(text), Means::File(std::string(row.folder) + "/*.png"), findings);
    default:
        return CheckText(text, row.meaning);
    }
}

// Without such a number the record can't be read, and the story doesn't begin.
void StoryCheck::CheckNeeded(const DialogueActor& record, const RecordField& row) {
    const bool isNumber = row.form == FieldForm::Decimal;
    if ((isNumber || row.isRequired) && !FindFilled(record, row.titles.front()))
        findings.Add(record.name, "this needs " + row.titles.front() + (isNumber ? ", a number" : ""));
}

void StoryCheck::CheckStories(const DialogueActor& record) {
    std::string missing;
    for (const RecordField& row : AppBundleProperties::table)
        if (std::ranges::none_of(row.titles, [&](const auto& title) { return FindFilled(record, title); }))
            missing += (missing.empty() ? "" : " and ") + row.titles.front();
    if (!missing.empty())
        findings.Add(record.name, "no story has this: it needs " + missing);
}

// --- what stands in a text

void StoryCheck::CheckText(std::string_view text, const TextMeaning& meaning) {
    if (meaning.kind == TextMeaning::Words)
        CheckProse(text);
    else if (meaning.kind == TextMeaning::Condition)
        ScriptCheck(text, ScriptCheck::Kind::Condition, nouns, findings).Run();
    else if (meaning.kind != TextMeaning::Instruction)
        nouns.Check(text, Trimmed(text), meaning, findings);
    else {
        ScriptCheck(text, ScriptCheck::Kind::Instruction, nouns, findings).Run();
        StoryRule::CheckInstruction(text, findings);
    }
}

// "We have {Treasury.Gold} millions." A number such as {0} is filled in by the game.
void StoryCheck::CheckProse(std::string_view text) {
    for (std::size_t start = text.find('{'); start != std::string_view::npos;
         start = text.find('{', start + 1)) {
        const std::size_t end = text.find_first_of("{}", start + 1);
        if (end == std::string_view::npos || text[end] == '{') {
            findings.Add(text, text.substr(start, 1), "this \"{\" is never closed");
            continue;
        }
        const std::string_view name = text.substr(start + 1, end - start - 1);
        if (!ParseNumber<int>(name))
            nouns.Check(text, name, Means::Variable, findings);
    }
}

// --- lists whose fields belong together

// A number that is missing counts as 0, and some columns count what is blank.
static bool MustBeFilled(const RecordField& list, const RecordField& column) {
    if (list.form == FieldForm::Slots)
        return column.isRequired;
    return !column.keepsBlanks && column.form != FieldForm::WholeNumber && column.form != FieldForm::Pairs;
}

// Pairs are made of what is filled: a gap in one column moves everything behind it to another partner. Slots
// without their main text aren't read at all.
void StoryCheck::CheckList(const DialogueActor& record, const RecordField& list, std::string_view item) {
    if (list.form != FieldForm::Pairs && list.form != FieldForm::Slots)
        return;
    std::vector<std::pair<std::size_t, const DialogueField*>> used; // slots, each with a field of it
    for (std::size_t slot = 0; slot < list.columns.front().titles.size(); ++slot) {
        const DialogueField* filled = nullptr;
        for (const RecordField& column : list.columns) {
            if (column.form == FieldForm::Pairs)
                CheckList(record, column, std::to_string(slot + 1));
            else if (!filled)
                filled = FindFilled(record, KindFields::TitleIn(column.titles[slot], item));
        }
        if (filled)
            used.emplace_back(slot, filled);
    }
    for (const RecordField& column : list.columns) {
        const bool mayLack = list.arrange && &column == &list.columns.front() && used.size() == 1;
        if (!MustBeFilled(list, column) || mayLack)
            continue;
        for (const auto& [slot, filled] : used)
            if (const std::string title = KindFields::TitleIn(column.titles[slot], item);
                !FindFilled(record, title))
                TellGap(*filled, KindFields::WithoutNumber(title), list, column);
    }
}

void StoryCheck::TellGap(const DialogueField& beside, std::string_view missing, const RecordField& list,
                         const RecordField& column) {
    std::string message = "this slot has no " + std::string(missing);
    if (list.form == FieldForm::Slots)
        message += ", so it is left out";
    else if (column.meaning.kind == TextMeaning::Condition)
        message += ", so another slot's is taken; \"true\" holds always";
    else
        message += ", so another slot's is taken";
    findings.Add(beside.title, KindFields::WithoutNumber(beside.title), std::move(message));
}

// --- conversations and variables

void StoryCheck::CheckConversations() {
    for (const DialogueConversation& conversation : story.conversations) {
        if (IsLeftOut(conversation.title))
            continue;
        for (const DialogueEntry& entry : conversation.entries) {
            CheckText(entry.condition, Means::Condition);
            CheckText(entry.script, Means::Instruction);
            CheckProse(entry.text);
            CheckProse(entry.menuText);
        }
    }
}

void StoryCheck::CheckVariables() {
    for (const DialogueVariable& variable : story.variables) {
        const std::string_view value = variable.initialValue;
        if (value.empty())
            continue;
        const std::string found = "; here stands \"" + std::string(value) + '"';
        if (variable.type == DialogueVariableType::Boolean && !IsFlag(value))
            findings.Add(value, "a flag is True or False" + found);
        if (variable.type == DialogueVariableType::Number && !ParseNumber<double>(value))
            findings.Add(value, "this is no number" + found);
    }
    CheckSets();
}

// A variable of another set would be forgotten overnight.
void StoryCheck::CheckSets() {
    std::vector<std::string_view> beginnings;
    for (const DialogueActor& record : story.actors)
        if (const DialogueField* sets = record.FindField("IncludedVariableSets"))
            for (const std::string_view set : Split(sets->text, ';'))
                if (!Trimmed(set).empty())
                    beginnings.push_back(Trimmed(set));
    if (beginnings.empty())
        return;
    for (const DialogueVariable& variable : story.variables)
        if (std::none_of(beginnings.begin(), beginnings.end(),
                         [&](std::string_view set) { return variable.name.starts_with(set); }))
            findings.Add(variable.name, "saves forget " + std::string(variable.name) +
                                            ": its set begins as none of the IncludedVariableSets");
}
