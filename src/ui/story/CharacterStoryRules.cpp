#include "narrative/StoryFindings.h"
#include "narrative/StoryRule.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/DialogueValue.h"

#include <algorithm>

// A click on somebody in a conversation opens the codex at their name.
static void CheckCodexEntry(const DialogueActor& character, StoryFindings& findings) {
    const DialogueField* without = character.FindField("NoCodexEntry");
    const DialogueField* name = character.FindField("CharacterName");
    if (!name || (without && DialogueValue(without->text).AsBool()))
        return;
    const std::vector<const DialogueActor*>& records = DialogueState::GetActors();
    const bool hasEntry = std::any_of(records.begin(), records.end(), [&](const DialogueActor* record) {
        const DialogueField* title = record->FindField("IsCodexEntry") ? record->FindField("Title") : nullptr;
        return title && title->text == name->text;
    });
    if (!hasEntry)
        findings.Add(name->text, "no <CodexEntry> has this title; write one, or NoCodexEntry=\"True\" here");
}
static const StoryRule codexEntryRule("Character", &CheckCodexEntry);
