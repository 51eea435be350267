#pragma once

#include "checks/StoryNouns.h"

#include <string_view>

class KindFields;
struct DialogueActor;
struct DialogueField;
struct RecordField;

// Goes over a story as it was written: every record field by field, every condition and instruction, every
// name in the prose. It asks the tables of the records and the game's functions what each text should be.
class StoryCheck {
public:
    // Without names that speak of notes or of unfinished work.
    static bool IsLeftOut(std::string_view name);

    StoryCheck(const DialogueDatabase& story, StoryFindings& findings);
    void Run();
    void CheckText(std::string_view text, const TextMeaning& meaning);

private:
    void CheckRecord(const DialogueActor& record);
    void CheckKind(const DialogueActor& record);
    void CheckField(const DialogueActor& record, const DialogueField& field, const KindFields& known);
    void CheckValue(const DialogueField& field, const RecordField& row);
    void CheckNeeded(const DialogueActor& record, const RecordField& row);
    void CheckStories(const DialogueActor& record);
    void CheckProse(std::string_view text);
    void CheckList(const DialogueActor& record, const RecordField& list, std::string_view item);
    void TellGap(const DialogueField& beside, std::string_view missing, const RecordField& list,
                 const RecordField& column);
    void CheckConversations();
    void CheckVariables();
    void CheckSets();

    const DialogueDatabase& story;
    StoryFindings& findings;
    StoryNouns nouns;
    StoryFindings::Names kindNames;
};
