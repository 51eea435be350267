#pragma once

#include "narrative/StoryFindings.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>

class DialogueDatabase;
struct RecordKind;
struct TextMeaning;

// Everything that a text of the story can speak of.
class StoryNouns {
public:
    explicit StoryNouns(const DialogueDatabase& story);

    bool IsVariable(std::string_view name) const { return variables.contains(name); }
    const StoryFindings::Names& Variables() const { return variableNames; }

    // None for an actor of no kind.
    const RecordKind* KindOf(std::string_view record) const;
    bool IsActor(std::string_view name) const { return kinds.contains(name); }
    const StoryFindings::Names& Actors() const { return actorNames; }

    // Adds a finding when a name, which stands in that text, names nothing of what it should.
    void Check(std::string_view text, std::string_view name, const TextMeaning& meaning,
               StoryFindings& findings);

private:
    void CheckRecord(std::string_view text, std::string_view name, std::string_view kindNames,
                     StoryFindings& findings);
    void CheckFile(std::string_view text, std::string_view name, std::string_view path,
                   StoryFindings& findings);
    void CheckField(std::string_view text, std::string_view name, std::string_view kindAndTitle,
                    StoryFindings& findings);
    static void CheckOneOf(std::string_view text, std::string_view name, const TextMeaning& meaning,
                           StoryFindings& findings);
    const StoryFindings::Names& RecordsOf(std::string_view kindNames);

    const DialogueDatabase& story;
    std::unordered_set<std::string_view> variables;
    std::unordered_set<std::string_view> conversations;
    std::unordered_map<std::string_view, const RecordKind*> kinds; // by the actor's name
    StoryFindings::Names variableNames;
    StoryFindings::Names conversationNames;
    StoryFindings::Names actorNames;
    std::map<std::string_view, StoryFindings::Names> recordNames;       // by kinds
    std::map<std::string_view, StoryFindings::Names> fieldTexts;        // by kind and title
    std::map<std::string, std::vector<std::string>, std::less<>> files; // by path, without folder and ending
    std::map<std::string, StoryFindings::Names, std::less<>> fileNames;
};
