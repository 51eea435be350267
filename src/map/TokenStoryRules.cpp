#include "narrative/StoryRule.h"

#include "narrative/StoryFindings.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/scene/Texts.h"

#include <string_view>

// A negative progress stands for none, and only then are both turns left unsaid: the map would start an
// assignment.
static void CheckProgress(const DialogueActor& effect, StoryFindings& findings) {
    const DialogueField* progress = effect.FindField("ProgressPercentage");
    if (!progress || progress->text != "-1")
        return;
    for (const char* title : {"StartingTurn", "EndingTurn"}) {
        const DialogueField* turn = effect.FindField(title);
        if (!turn || turn->text != "-1")
            findings.Add(progress->text,
                         "an effect without progress needs " + std::string(title) + "=\"-1\"");
    }
}
static const StoryRule progressRule("TokenStatusEffect", &CheckProgress);

// Effects belong to no story: one that has its turns from the beginning runs in whichever story comes first.
static void CheckEnding(const DialogueActor& effect, StoryFindings& findings) {
    const DialogueField* const ending = effect.FindField("EndingTurn");
    if (ending && ParseNumber<int>(ending->text).value_or(0) > 0)
        findings.Add(ending->text, "the turns of every story would count for this; write StartingTurn=\"-1\" "
                                   "EndingTurn=\"-1\", and where it begins ScheduleProgress(\"" +
                                       std::string(effect.name) + "\", 2) for two turns");
}
static const StoryRule endingRule("TokenStatusEffect", &CheckEnding);

// Until then the map still shows what was there before.
static void CheckTokenChange(std::string_view script, StoryFindings& findings) {
    const std::size_t change = script.rfind("ableToken(");
    if (change != std::string_view::npos &&
        script.find("SetTokenObjectStates()", change) == std::string_view::npos)
        findings.Add(script, script.substr(change),
                     "SetTokenObjectStates() must follow, or the map stays as it is");
}
static const StoryRule tokenChangeRule(&CheckTokenChange);
