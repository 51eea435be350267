#include "core/settings/BuildConfiguration.h"
#include "narrative/StoryFindings.h"
#include "narrative/StoryRule.h"
#include "platform/assets/AssetFiles.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"

#include <algorithm>
#include <ranges>
#include <set>

static void CheckBeginning(const DialogueActor& storyPack, StoryFindings& findings) {
    for (const char* title : {"CurrentTurnVariable", "CurrentStepVariable"}) {
        const DialogueField* variable = storyPack.FindField(title);
        const DialogueVariable* counter = variable ? DialogueState::FindVariable(variable->text) : nullptr;
        if (counter && counter->initialValue != "1")
            findings.Add(counter->name, std::string(counter->name) + " counts from 1: it needs value=\"1\"");
    }
}
static const StoryRule beginningRule("StoryPack", &CheckBeginning);

// The game finds a story's scene by the one, and its records by the other.
static void CheckIndex(const DialogueActor& storyPack, int sceneIndex, StoryFindings& findings) {
    const DialogueField* const index = storyPack.FindField("StoryPackIndex");
    const std::string wanted = std::to_string(sceneIndex - 1); // the first scene is the main menu's
    if ((index ? index->text : "0") != wanted)
        findings.Add(index ? index->text : storyPack.name,
                     "by the place of its scene in the list of scenes this needs StoryPackIndex=\"" + wanted +
                         '"');
}

static void CheckScene(const DialogueActor& storyPack, StoryFindings& findings) {
    const DialogueField* const scene = storyPack.FindField("EngineSceneName");
    if (!scene)
        return;
    const Ref<BuildConfiguration> configuration = BuildConfiguration::Instance();
    const int sceneIndex = configuration->GetSceneIndex(std::string(scene->text));
    if (sceneIndex > 0) {
        const std::string& file =
            configuration->sceneConfigurations[static_cast<std::size_t>(sceneIndex)].assetReference;
        if (!AssetFiles::Find(file))
            findings.Add(scene->text, "there is no file \"" + file + "\", which holds this scene");
        return CheckIndex(storyPack, sceneIndex, findings);
    }
    StoryFindings::Names names; // without the main menu
    for (const auto& known : configuration->sceneConfigurations | std::views::drop(1))
        names.push_back(known.sceneName);
    findings.Add(scene->text, "no story has the scene \"" + std::string(scene->text) + '"' +
                                  Suggestion(scene->text, names));
}
static const StoryRule sceneRule("StoryPack", &CheckScene);

static bool IsOf(std::string_view storyPack, const DialogueActor& record) {
    const auto isOwner = [&](const char* title) {
        const DialogueField* const owner = record.FindField(title);
        return owner && owner->text == storyPack;
    };
    return isOwner("StoryPack_1") || isOwner("StoryPack_2");
}

static bool HasRecordOf(std::string_view storyPack, std::string_view kind) {
    const std::string marker = "Is" + std::string(kind);
    return std::ranges::any_of(DialogueState::GetActors(), [&](const DialogueActor* record) {
        return record->FindField(marker) && IsOf(storyPack, *record);
    });
}

// Panels that every story opens show what these say. One without a title is on no list of stories.
static void CheckCompanions(const DialogueActor& storyPack, StoryFindings& findings) {
    if (!storyPack.FindField("StoryPackTitle"))
        return;
    std::string missing;
    for (const char* kind : {"CharacterCustomizationPanel", "CharacterDetailsPanel", "ConnectionsPanel",
                             "HUDPanel", "Summary", "Timeline"})
        if (!HasRecordOf(storyPack.name, kind))
            missing += (missing.empty() ? "<" : ", <") + std::string(kind) + ">";
    if (!missing.empty())
        findings.Add(storyPack.name, "a story needs one of each with its StoryPack_1: " + missing);
}
static const StoryRule companionsRule("StoryPack", &CheckCompanions);

static int SceneIndexOf(const DialogueActor& storyPack) {
    const DialogueField* const scene = storyPack.FindField("EngineSceneName");
    return scene ? BuildConfiguration::Instance()->GetSceneIndex(std::string(scene->text)) : -1;
}

// Who begins a later story says how this one went.
static void CheckArchetype(const DialogueActor& storyPack, StoryFindings& findings) {
    const int place = SceneIndexOf(storyPack);
    const bool isFollowed =
        place > 0 && std::ranges::any_of(DialogueState::GetActors(), [&](const DialogueActor* record) {
            return record->FindField("IsStoryPack") && record->FindField("StoryPackTitle") &&
                   SceneIndexOf(*record) > place;
        });
    if (isFollowed && !HasRecordOf(storyPack.name, "Archetype"))
        findings.Add(storyPack.name, "nobody can begin a later story without having finished this one: that "
                                     "needs an <Archetype> with its StoryPack_1");
}
static const StoryRule archetypeRule("StoryPack", &CheckArchetype);

// Nothing has led to it: the story begins there.
static void CheckFirstStep(const DialogueActor& turn, StoryFindings& findings) {
    const DialogueField* const first = turn.FindField("Step_1");
    if (turn.NumberIn("TurnNo") != 1 || !first)
        return;
    for (const DialogueActor* const step : DialogueState::GetActors())
        if (const DialogueField* const script = step->FindField("OnStepStartInstruction");
            script && step->name == first->text && !script->text.empty())
            findings.Add(script->text,
                         "the game doesn't run this, as the story begins in this step; write it into "
                         "OnTurnStartInstruction of the turn");
}
static const StoryRule firstStepRule("Turn", &CheckFirstStep);

// What is dated runs as its step begins, and the story begins in its first one.
static void CheckDate(const DialogueActor& instruction, StoryFindings& findings) {
    const int turnNo = instruction.NumberIn("CheckOnTurnNo");
    const int stepNo = instruction.NumberIn("CheckOnStepNo");
    const auto hasStep = [&](const DialogueActor* turn) {
        const DialogueField* const storyPack = turn->FindField("AssignedStoryPack");
        return storyPack && IsOf(storyPack->text, instruction) && turn->NumberIn("TurnNo") == turnNo &&
               turn->FindField("Step_" + std::to_string(stepNo));
    };
    const bool isFirst = turnNo == 1 && stepNo == 1;
    if ((turnNo > 0 || stepNo > 0) && (isFirst || std::ranges::none_of(DialogueState::GetActors(), hasStep)))
        findings.Add(instruction.name, "its day never comes: CheckOnTurnNo and CheckOnStepNo have to name a "
                                       "step behind the story's first one");
}
static const StoryRule dateRule("ConditionalInstruction", &CheckDate);

// The story counts its turns one by one, and ends where the next one is missing.
static void CheckTurnNo(const DialogueActor& turn, StoryFindings& findings) {
    const DialogueField* const storyPack = turn.FindField("AssignedStoryPack");
    const int turnNo = turn.NumberIn("TurnNo");
    if (!storyPack || turnNo == 1)
        return;
    if (turnNo < 1)
        return findings.Add(turn.name, "this needs a TurnNo from 1 on");
    if (std::ranges::none_of(DialogueState::GetActors(), [&](const DialogueActor* record) {
            const DialogueField* const owner = record->FindField("AssignedStoryPack");
            return owner && owner->text == storyPack->text && record->NumberIn("TurnNo") == turnNo - 1;
        }))
        findings.Add(turn.FindField("TurnNo")->text,
                     "the story ends before this turn: it has none with TurnNo=\"" +
                         std::to_string(turnNo - 1) + '"');
}
static const StoryRule turnNoRule("Turn", &CheckTurnNo);

// The story knows its place in a turn by the step's name: at the second one it would stand still.
static void CheckSteps(const DialogueActor& turn, StoryFindings& findings) {
    std::set<std::string_view> steps;
    for (const DialogueField& field : turn.fields)
        if (field.title.starts_with("Step_") && !steps.insert(field.text).second)
            findings.Add(field.text, "this turn has that step already");
    if (steps.empty())
        findings.Add(turn.name, "this turn has no step");
}
static const StoryRule stepsRule("Turn", &CheckSteps);

// What is dated waits on the map until it is read. A war opens its reports itself.
static void CheckReport(const DialogueActor& report, StoryFindings& findings) {
    if (report.NumberIn("TurnNo") > 0 && !report.FindField("AssignedToken"))
        findings.Add(report.name, "this needs AssignedToken");
}
static const StoryRule reportRule("Report", &CheckReport);
