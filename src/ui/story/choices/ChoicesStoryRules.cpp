#include "narrative/StoryFindings.h"
#include "narrative/StoryRule.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"

#include <algorithm>

static void CheckCarouselOption(const DialogueActor& option, StoryFindings& findings) {
    if (const DialogueField* const condition = option.FindField("Condition"))
        findings.Add(condition->title,
                     "a carousel offers each of its options, whatever their Condition says");
}
static const StoryRule carouselOptionRule("CarouselChoiceOption", &CheckCarouselOption);

// Each page of the folder has the decrees of one category. Those of a single evening lie on one pile.
static void CheckDecreeCategory(const DialogueActor& decree, StoryFindings& findings) {
    const DialogueField* const panel = decree.FindField("AssignedDecreePanel");
    const DialogueField* const category = decree.FindField("DecreeCategory");
    if (!panel || (category && !category->text.empty() && category->text != "0"))
        return;
    if (std::ranges::any_of(DialogueState::GetActors(), [&](const DialogueActor* record) {
            return record->name == panel->text && record->FindField("IsReusableDecreesPanel");
        }))
        findings.Add(decree.name, "this lies on no page of its <ReusableDecreesPanel>: it needs a "
                                  "DecreeCategory from 1 to 6");
}
static const StoryRule decreeCategoryRule("Decree", &CheckDecreeCategory);
