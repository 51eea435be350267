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

static void CheckSignatures(const DialogueActor& panel, StoryFindings& findings) {
    if (panel.NumberIn("MaxNumberOfEnactedDecrees") < 1)
        findings.Add(panel.name, "this needs MaxNumberOfEnactedDecrees: how many decrees may be signed");
}
static const StoryRule signaturesRule("OneTimeDecreesPanel", &CheckSignatures);

// The player could neither tick enough nor leave the page.
static void CheckChoiceCount(const DialogueActor& page, StoryFindings& findings) {
    const int most = page.NumberIn("MaximumChoiceCount");
    if (most == 0) // whoever takes back his last tick could set none any more
        findings.Add(page.name,
                     "this needs MaximumChoiceCount: how many options may be ticked, or -1 for any number");
    if (most > 0 && most < page.NumberIn("MinimumChoiceCount"))
        findings.Add(page.FindField("MaximumChoiceCount")->text,
                     "nobody can leave this page: its MinimumChoiceCount is greater than its "
                     "MaximumChoiceCount");
}
static const StoryRule choiceCountRule("MultipleChoicePage", &CheckChoiceCount);
