#include "checks/StoryNouns.h"

#include "checks/GameScenes.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/KindFields.h"
#include "narrative/records/NarrativeRecord.h"
#include "platform/assets/AssetFiles.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/graphics/Color.h"
#include "platform/scene/Texts.h"

#include <algorithm>
#include <filesystem>

static const RecordKind* FindKind(const DialogueActor& actor) {
    for (const DialogueField& field : actor.fields) {
        if (!field.title.starts_with("Is"))
            continue;
        static const auto byMarker = [] {
            std::unordered_map<std::string_view, const RecordKind*> kinds;
            for (const RecordKind* kind : ArticyDataManager::RecordKinds())
                kinds.emplace(kind->marker, kind);
            return kinds;
        }();
        if (const auto kind = byMarker.find(field.title); kind != byMarker.end())
            return kind->second;
    }
    return nullptr;
}

StoryNouns::StoryNouns(const DialogueDatabase& story) : story(story) {
    for (const DialogueVariable& variable : story.variables)
        if (variables.insert(variable.name).second)
            variableNames.push_back(variable.name);
    for (const DialogueConversation& conversation : story.conversations)
        if (conversations.insert(conversation.title).second)
            conversationNames.push_back(conversation.title);
    for (const DialogueActor& actor : story.actors)
        if (kinds.emplace(actor.name, FindKind(actor)).second)
            actorNames.push_back(actor.name);
}

const RecordKind* StoryNouns::KindOf(std::string_view record) const {
    const auto kind = kinds.find(record);
    return kind == kinds.end() ? nullptr : kind->second;
}

void StoryNouns::Check(std::string_view text, std::string_view name, const TextMeaning& meaning,
                       StoryFindings& findings) {
    const std::string quoted = '"' + std::string(name) + '"';
    switch (meaning.kind) {
    case TextMeaning::Number:
        if (!ParseDecimal(std::string(name)))
            findings.Add(text, name, quoted + " is no number");
        return;
    case TextMeaning::Variable:
        if (!IsVariable(name))
            findings.Add(text, name, "there is no variable " + quoted, &variableNames);
        return;
    case TextMeaning::Variables:
        for (const std::string_view variable : Split(name, ','))
            if (const std::string_view trimmed = Trimmed(variable); !trimmed.empty() && !IsVariable(trimmed))
                findings.Add(text, trimmed, "there is no variable \"" + std::string(trimmed) + '"',
                             &variableNames);
        return;
    case TextMeaning::Conversation:
        if (!conversations.contains(name))
            findings.Add(text, name, "there is no <conversation title=" + quoted + ">", &conversationNames);
        return;
    case TextMeaning::Colour:
        if (!Color::FromHex(std::string(name)))
            findings.Add(text, name, quoted + " is no colour; write one as #7A1F24");
        return;
    case TextMeaning::RecordOrNone:
        if (name.empty())
            return;
        [[fallthrough]];
    case TextMeaning::Record:
        return CheckRecord(text, name, meaning.detail, findings);
    case TextMeaning::File:
        return CheckFile(text, name, meaning.detail, findings);
    case TextMeaning::Field:
        return CheckField(text, name, meaning.detail, findings);
    case TextMeaning::OneOf:
        return CheckOneOf(text, name, meaning, findings);
    case TextMeaning::Words:
    case TextMeaning::Condition:
    case TextMeaning::Instruction:
        return;
    }
}

// "Conversation Decision Bill" becomes "conversation, decision or bill", as they are written.
static std::string Alternatives(std::string_view kindNames) {
    std::string text;
    const auto names = Split(kindNames, ' ');
    for (std::size_t i = 0; i < names.size(); ++i)
        text += (i == 0 ? "<" : i + 1 == names.size() ? " or <" : ", <") + std::string(names[i]) + ">";
    return text;
}

static bool IsAmong(const RecordKind* kind, std::string_view kindNames) {
    if (!kind)
        return false;
    const auto names = Split(kindNames, ' ');
    return std::find(names.begin(), names.end(), kind->marker.substr(2)) != names.end();
}

const StoryFindings::Names& StoryNouns::RecordsOf(std::string_view kindNames) {
    const auto [names, isNew] = recordNames.try_emplace(kindNames);
    if (isNew)
        for (const std::string_view actor : actorNames)
            if (IsAmong(kinds[actor], kindNames))
                names->second.push_back(actor);
    return names->second;
}

void StoryNouns::CheckRecord(std::string_view text, std::string_view name, std::string_view kindNames,
                             StoryFindings& findings) {
    const RecordKind* kind = KindOf(name);
    if (IsAmong(kind, kindNames))
        return;
    const std::string quoted = '"' + std::string(name) + '"';
    if (kind)
        findings.Add(text, name,
                     quoted + " is a <" + std::string(kind->marker.substr(2)) + ">; here stands a " +
                         Alternatives(kindNames));
    else
        findings.Add(text, name, "there is no " + Alternatives(kindNames) + " named " + quoted,
                     &RecordsOf(kindNames));
}

void StoryNouns::CheckField(std::string_view text, std::string_view name, std::string_view kindAndTitle,
                            StoryFindings& findings) {
    const std::string_view kindName = kindAndTitle.substr(0, kindAndTitle.find('.'));
    const std::string_view title = kindAndTitle.substr(kindName.size() + 1);
    const auto [known, isNew] = fieldTexts.try_emplace(kindAndTitle);
    if (isNew)
        for (const DialogueActor& actor : story.actors)
            if (IsAmong(kinds[actor.name], kindName))
                for (const DialogueField& field : actor.fields)
                    if (KindFields::WithoutNumber(field.title) == title)
                        known->second.push_back(Trimmed(field.text));
    if (std::ranges::find(known->second, name) == known->second.end())
        findings.Add(text, name,
                     "no " + Alternatives(kindName) + " has the " + std::string(title) + " \"" +
                         std::string(name) + '"',
                     &known->second);
}

void StoryNouns::CheckOneOf(std::string_view text, std::string_view name, const TextMeaning& meaning,
                            StoryFindings& findings) {
    const StoryFindings::Names& known = GameScenes::Listed(meaning);
    const bool isThere = std::ranges::any_of(known, [&](std::string_view one) {
        return one == name || (meaning.isAnyCase && Lowered(one) == Lowered(name));
    });
    if (!isThere)
        findings.AddWithAll(text, name,
                            "there is no " + std::string(meaning.detail) + " \"" + std::string(name) + '"',
                            known);
}

// The names of the files that a path with "*" stands for.
static std::vector<std::string> FilesLike(std::string_view path) {
    const std::filesystem::path pattern =
        std::filesystem::path("loadable/" + std::string(path)).lexically_normal();
    std::vector<std::string> names;
    for (const std::string& root : AssetFiles::Roots()) {
        std::error_code missing;
        for (const auto& entry : std::filesystem::directory_iterator(root / pattern.parent_path(), missing))
            if (entry.path().extension() == pattern.extension())
                names.push_back(entry.path().stem().string());
    }
    std::sort(names.begin(), names.end());
    return names;
}

void StoryNouns::CheckFile(std::string_view text, std::string_view name, std::string_view path,
                           StoryFindings& findings) {
    auto known = files.find(path);
    if (known == files.end()) {
        known = files.emplace(path, FilesLike(path)).first;
        fileNames[known->first].assign(known->second.begin(), known->second.end());
    }
    if (std::binary_search(known->second.begin(), known->second.end(), name))
        return;
    std::string file(path);
    file.replace(file.find('*'), 1, name);
    if (file.starts_with("../"))
        file.erase(0, 3);
    findings.AddWithAll(text, name, "there is no " + file, fileNames[known->first]);
}
