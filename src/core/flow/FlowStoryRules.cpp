#include "narrative/StoryFindings.h"
#include "narrative/StoryRule.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"

static void CheckBeginning(const DialogueActor& storyPack, StoryFindings& findings) {
    for (const char* title : {"CurrentTurnVariable", "CurrentStepVariable"}) {
        const DialogueField* variable = storyPack.FindField(title);
        const DialogueVariable* counter = variable ? DialogueState::FindVariable(variable->text) : nullptr;
        if (counter && counter->initialValue != "1")
            findings.Add(counter->name, std::string(counter->name) + " counts from 1: it needs value=\"1\"");
    }
}
static const StoryRule beginningRule("StoryPack", &CheckBeginning);
