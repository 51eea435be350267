#include "core/settings/BuildConfiguration.h"
#include "narrative/StoryFindings.h"
#include "narrative/StoryRule.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"

#include <ranges>

static void CheckBeginning(const DialogueActor& storyPack, StoryFindings& findings) {
    for (const char* title : {"CurrentTurnVariable", "CurrentStepVariable"}) {
        const DialogueField* variable = storyPack.FindField(title);
        const DialogueVariable* counter = variable ? DialogueState::FindVariable(variable->text) : nullptr;
        if (counter && counter->initialValue != "1")
            findings.Add(counter->name, std::string(counter->name) + " counts from 1: it needs value=\"1\"");
    }
}
static const StoryRule beginningRule("StoryPack", &CheckBeginning);

static void CheckScene(const DialogueActor& storyPack, StoryFindings& findings) {
    const DialogueField* const scene = storyPack.FindField("EngineSceneName");
    const Ref<BuildConfiguration> configuration = BuildConfiguration::Instance();
    if (!scene || configuration->GetSceneIndex(std::string(scene->text)) > 0)
        return;
    StoryFindings::Names names; // without the main menu
    for (const auto& known : configuration->sceneConfigurations | std::views::drop(1))
        names.push_back(known.sceneName);
    findings.Add(scene->text, "no story has the scene \"" + std::string(scene->text) + '"' +
                                  Suggestion(scene->text, names));
}
static const StoryRule sceneRule("StoryPack", &CheckScene);

// Nothing has led to it: the story begins there.
static void CheckFirstStep(const DialogueActor& turn, StoryFindings& findings) {
    const DialogueField* const number = turn.FindField("TurnNo");
    const DialogueField* const first = turn.FindField("Step_1");
    if (!number || number->text != "1" || !first)
        return;
    for (const DialogueActor* const step : DialogueState::GetActors())
        if (const DialogueField* const script = step->FindField("OnStepStartInstruction");
            script && step->name == first->text && !script->text.empty())
            findings.Add(script->text,
                         "the game doesn't run this, as the story begins in this step; write it into "
                         "OnTurnStartInstruction of the turn");
}
static const StoryRule firstStepRule("Turn", &CheckFirstStep);
