#include "narrative/StoryFindings.h"
#include "narrative/StoryRule.h"
#include "platform/dialogue/DialogueDatabase.h"

static void CheckCarouselOption(const DialogueActor& option, StoryFindings& findings) {
    if (const DialogueField* const condition = option.FindField("Condition"))
        findings.Add(condition->title,
                     "a carousel offers each of its options, whatever their Condition says");
}
static const StoryRule carouselOptionRule("CarouselChoiceOption", &CheckCarouselOption);
