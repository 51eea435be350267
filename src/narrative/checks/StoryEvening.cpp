#include "narrative/checks/StoryEvening.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/checks/GameFunctions.h"
#include "narrative/records/BillData.h"
#include "narrative/records/ConditionalInstructionData.h"
#include "narrative/records/ConversationData.h"
#include "narrative/records/DecisionData.h"
#include "narrative/records/FindRecord.h"
#include "narrative/records/HUDPeriodicStatModifierData.h"
#include "narrative/records/HUDStatData.h"
#include "narrative/records/OperationData.h"
#include "narrative/records/StepData.h"
#include "narrative/records/StoryPackData.h"
#include "narrative/records/TurnData.h"
#include "narrative/records/WarFragmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueInterface.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/ScriptFunction.h"
#include "platform/scene/Description.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/SceneObject.h"

static const ComponentClass<StoryEvening> registration("StoryEvening");

static const StoryPackConfigurationProperties& Configuration() {
    return ArticyDataManager::CurrentStoryPackData()->storyPackConfigurationProperties;
}

void StoryEvening::Describe(Description<StoryEvening>&) {}

StoryEvening& StoryEvening::Create(std::shared_ptr<const DialogueDatabase> story,
                                   std::vector<std::string> sceneNames) {
    SceneObject& object = SceneFile::BuildText(R"(<Object name="Evening" id="evening">
        <DialogueRuntimeController/> <StoryEvening/>
        <DialogueInterface receiver="evening" responseTemplate="template" responsesContainer="responses"/>
        <Object name="Template" id="template" active="false"> <ResponseButton text="label"/> <Object name="Label" id="label"><Text/></Object> </Object>
        <Object name="Responses" id="responses"/>
    </Object>)",
                                               "evening.xml");
    object.Awaken();
    StoryEvening& evening = *object.Get<StoryEvening>();
    evening.story = std::move(story);
    evening.sceneNames = std::move(sceneNames);
    evening.controller = object.Get<DialogueRuntimeController>();
    evening.controller->SetDialogueInterface(object.Get<DialogueInterface>());
    evening.RegisterFunctions();
    return evening;
}

void StoryEvening::RegisterFunctions() {
    // Most of what the game does then changes nothing in the story.
    for (const auto& [name, function] : GameFunctions::All())
        DialogueState::Register(
            {name, this, {}, [](const std::vector<DialogueValue>&) { return DialogueValue(); }});
    const auto add = [this](const std::string& name, std::vector<ScriptParameter> parameters,
                            std::function<void(const std::string&)> call) {
        DialogueState::Register(
            {name, this, std::move(parameters), [call](const std::vector<DialogueValue>& values) {
                 call(values.empty() ? "" : values[0].AsText());
                 return DialogueValue();
             }});
    };
    const auto setToken = [](bool isEnabled) {
        return [isEnabled](const std::string& token) {
            DialogueState::WriteField(token, "IsTokenEnabled", isEnabled);
        };
    };
    add("End", {}, [this](const std::string&) { isEndCalled = true; });
    add("EnableToken", {ScriptParameter::Text}, setToken(true));
    add("DisableToken", {ScriptParameter::Text}, setToken(false));
    add("ShowPagedDecisionsPanel", {ScriptParameter::Text},
        [this](const std::string& panel) { papers.Decide(panel); });
    add("ShowOneTimeDecreesPanel", {ScriptParameter::Text},
        [this](const std::string& panel) { papers.SignSome(panel); });
    add("EnactDecree", {ScriptParameter::Text}, &EveningPapers::Enact);
}

// --- conversations

void StoryEvening::OnConversationLine(Ref<ConversationLine> line) {
    lastEntry = line->entryId;
    played[title].insert(lastEntry);
    if (line->text.empty())
        return;
    lastLine = lastEntry;
    heard.insert(title + ": " + line->text);
}

void StoryEvening::OnConversationResponseMenu(const std::vector<ConversationResponse>& responses) {
    menu = responses;
}

void StoryEvening::PlayConversation(const std::string& conversation) {
    constexpr int longest = 500; // lines; more go round in a circle
    title = conversation;
    lastLine = lastEntry = 0;
    played[title];
    isEndCalled = false;
    menu.clear();
    controller->StartConversation(title);
    for (int line = 0; controller->IsConversationActive(); ++line) {
        if (line == longest) {
            Complain("this conversation goes round in a circle and never ends");
            return controller->StopConversation();
        }
        if (line % 20 == 19)
            FrameLoop::Step(); // frees the answers of earlier menus
        const std::vector<ConversationResponse> answers = std::exchange(menu, {});
        if (answers.empty())
            controller->OnConversationContinue();
        else
            controller->ChooseResponse(answers[choose(answers.size())].entryId);
    }
    if (!isEndCalled)
        complaints.insert(
            {title, ClosedAnswer(),
             "on some evenings no answer of this menu is open, and the conversation breaks off"});
    PlayWaiting();
}

// The first one of the menu that the conversation has come to.
int StoryEvening::ClosedAnswer() const {
    const auto conversation = DialogueState::FindConversation(title);
    const DialogueEntry* const entry = conversation ? conversation->FindEntry(lastEntry) : nullptr;
    for (std::span<const int> links = entry ? entry->links : std::span<const int>(); !links.empty();) {
        const DialogueEntry& next = *conversation->FindEntry(links.front());
        if (!next.speaker.empty() || (next.isGroup && !next.condition.empty()))
            return next.id;
        links = next.isGroup ? next.links : links.subspan(1);
    }
    return lastLine;
}

void StoryEvening::PlayWaiting() {
    while (!waiting.empty()) {
        const std::string next = waiting.front();
        waiting.erase(waiting.begin());
        PlayConversation(next);
    }
}

// --- the flow

int StoryEvening::CurrentTurnNo() {
    return DialogueState::ReadVariable(Configuration().currentTurnVariable).AsInt();
}

int StoryEvening::CurrentStepNo() {
    return DialogueState::ReadVariable(Configuration().currentStepVariable).AsInt();
}

void StoryEvening::Play(Choose newChoose) {
    choose = std::move(newChoose);
    fragments.clear();
    turns.clear();
    DialogueState::Reset();
    DialogueState::AddDatabase(story);
    DialogueState::ResetKeepingDatabases();
    for (const std::string& sceneName : sceneNames)
        PlayStory(sceneName);
}

void StoryEvening::PlayStory(const std::string& sceneName) {
    ArticyDataManager::Initialize(sceneName);
    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    const StoryPackConfigurationProperties& pack = storyPack->storyPackConfigurationProperties;
    if (onConversation)
        onConversation(pack.prologueConversation);
    PlayConversation(pack.prologueConversation);

    for (int turnNo = 1;; ++turnNo) {
        DialogueState::WriteVariable(pack.currentTurnVariable, turnNo);
        Ref<TurnData> current;
        for (const Ref<TurnData>& turn : ArticyDataManager::TurnsData())
            if (!current && turn->turnProperties.turnNo == turnNo &&
                turn->turnProperties.assignedStoryPack == storyPack->nameInDatabase && turn->IsEnabled())
                current = turn;
        if (!current)
            break;
        PlayTurn(*current);
        EndTurn();
    }
    if (!pack.epilogueConversation.empty())
        PlayConversation(pack.epilogueConversation);
}

void StoryEvening::PlayTurn(const TurnData& turn) {
    turns.push_back(turn.nameInDatabase);
    reachedTurns.insert(turn.nameInDatabase);
    ArticyLuaHelper::RunInstant(turn.turnProperties.onTurnStartInstruction);
    int stepNo = 0;
    for (const std::string& step : turn.turnProperties.steps) {
        DialogueState::WriteVariable(Configuration().currentStepVariable, ++stepNo);
        PlayStep(step);
    }
}

static std::vector<Ref<StoryFragmentData>> AllFragments() {
    std::vector<Ref<StoryFragmentData>> all;
    const auto add = [&all](const auto& records) { all.insert(all.end(), records.begin(), records.end()); };
    add(ArticyDataManager::ConversationsData());
    add(ArticyDataManager::DecisionsData());
    add(ArticyDataManager::BillsData());
    add(ArticyDataManager::WarFragmentsData());
    return all;
}

void StoryEvening::PlayStep(const std::string& name) {
    const Ref<StepData> step = FindRecord(ArticyDataManager::StepData(), name);
    ArticyLuaHelper::RunInstant(step->stepProperties.onStepStartInstruction);
    const Fragments all = AllFragments();
    Fragments offered = FindOffered(*step, all);
    if (offered.empty())
        complaints.insert({name, 0, "on some evenings this step has nothing to play and passes unseen"});
    for (; !offered.empty(); offered = FindOffered(*step, all)) {
        PlayFragment(offered[choose(offered.size())]);
        papers.OpenFolder();
        PlayWaiting();
        LimitFigures();
    }
}

StoryEvening::Fragments StoryEvening::FindOffered(const StepData& step, const Fragments& all) {
    Fragments offered;
    for (const std::string& name : step.StoryFragments()) {
        const Ref<StoryFragmentData> fragment = FindRecord(all, name);
        if (!IsThere(name, fragment) || fragment->IsDone() || !fragment->IsEnabled() || IsFoughtOut(fragment))
            continue;
        const std::string& token = fragment->assignedTokenProperties.assignedToken;
        if (DialogueState::ReadField(token, "IsTokenEnabled").AsBool())
            offered.push_back(fragment);
        else
            displaced.insert(name);
    }
    return offered;
}

static Ref<OperationData> OperationOf(const WarFragmentData& phase) {
    return FindRecord(ArticyDataManager::OperationData(), phase.warFragmentProperties.operation);
}

// A step may name what its story doesn't have.
bool StoryEvening::IsThere(const std::string& name, const Ref<StoryFragmentData>& fragment) {
    const auto phase = RefCast<WarFragmentData>(fragment);
    if (fragment && (!phase || OperationOf(*phase)))
        return true;
    complaints.insert(
        {name, 0,
         fragment ? "this needs an Operation, with the same AppBundle and StoryPack"
                  : "a step offers this, but its AppBundle or StoryPack leaves it out of that story"});
    return false;
}

void StoryEvening::PlayFragment(const Ref<StoryFragmentData>& fragment) {
    fragments.push_back(fragment->nameInDatabase);
    if (const auto conversation = RefCast<ConversationData>(fragment)) {
        if (onConversation)
            onConversation(conversation->conversationProperties.dialogue);
        PlayConversation(conversation->conversationProperties.dialogue);
    } else if (const auto decision = RefCast<DecisionData>(fragment)) {
        Decide(*decision);
    } else if (const auto bill = RefCast<BillData>(fragment)) {
        SignOrVeto(*bill);
    } else if (const auto phase = RefCast<WarFragmentData>(fragment)) {
        PlayWar(*phase);
    }
    fragment->SetIsDone(true);
    ArticyLuaHelper::RunInstant(fragment->storyFragmentProperties.onStoryFragmentEndInstruction);
}

void StoryEvening::Answer(const StoryFragmentData& question, const std::string& text,
                          const std::string& instruction) {
    heard.insert(question.nameInDatabase + ": " + text);
    ArticyLuaHelper::RunInstant(instruction);
}

void StoryEvening::Decide(const DecisionData& decision) {
    std::vector<DecisionProperties::DecisionOption> open = decision.decisionProperties.options;
    std::erase_if(open, [](const auto& option) { return !ArticyLuaHelper::IsTrue(option.condition); });
    if (open.size() < 2)
        complaints.insert(
            {decision.nameInDatabase, 0, "on some evenings fewer than two answers are open here"});
    if (open.empty())
        return;
    const auto& option = open[choose(open.size())];
    Answer(decision, option.text, option.instruction);
}

void StoryEvening::SignOrVeto(const BillData& bill) {
    const BillProperties& properties = bill.billProperties;
    const bool canVeto = properties.isVetoDisabledCondition.empty() ||
                         !ArticyLuaHelper::IsTrue(properties.isVetoDisabledCondition);
    if (canVeto && choose(2) == 1)
        Answer(bill, "veto", properties.vetoVariables);
    else
        Answer(bill, canVeto ? "signature" : "signature without a choice", properties.signVariables);
}

// A phase without its battles: what is told during it, and by chance a victory.
void StoryEvening::PlayWar(const WarFragmentData& phase) {
    const auto playEvents = [&](const auto& events) {
        for (const auto& event : events)
            if (event->tagsProperties.tags == phase.nameInDatabase && event->IsEnabled())
                PlayFragment(event);
    };
    playEvents(ArticyDataManager::ConversationsData());
    playEvents(ArticyDataManager::DecisionsData());
    const std::string& result = OperationOf(phase)->operationProperties.resultVariable;
    if (!result.empty())
        DialogueState::WriteVariable(result, choose(2) == 1);
}

// The phases of an operation that has ended early aren't offered any more.
bool StoryEvening::IsFoughtOut(const Ref<StoryFragmentData>& fragment) {
    const auto phase = RefCast<WarFragmentData>(fragment);
    if (!phase)
        return false;
    const std::string& condition = OperationOf(*phase)->operationProperties.isOperationFinishedEarly;
    return !condition.empty() && ArticyLuaHelper::IsTrue(condition);
}

void StoryEvening::EndTurn() {
    std::vector<std::pair<std::string, int>> changed;
    for (const Ref<HUDStatData>& stat : ArticyDataManager::HUDStatData()) {
        int value = DialogueState::ReadVariable(stat->hudStatProperties.statVariable).AsInt();
        for (const std::string& name : stat->hudStatProperties.modifiers) {
            const HUDPeriodicStatModifierProperties& modifier =
                FindRecord(ArticyDataManager::HUDPeriodicStatModifierData(), name)
                    ->hudPeriodicStatModifierProperties;
            if (ArticyLuaHelper::IsTrue(modifier.condition))
                value += DialogueState::ReadVariable(modifier.variable).AsInt();
        }
        changed.emplace_back(stat->hudStatProperties.statVariable, value);
    }
    for (const auto& [variable, value] : changed)
        DialogueState::WriteVariable(variable, value);
    LimitFigures();
}

// As the bar over the map does it whenever it is drawn anew.
void StoryEvening::LimitFigures() {
    for (const Ref<HUDStatData>& stat : ArticyDataManager::HUDStatData()) {
        const HUDStatProperties& properties = stat->hudStatProperties;
        int value = DialogueState::ReadVariable(properties.statVariable).AsInt();
        if (properties.hasMinValue)
            value = std::max(value, properties.minValue);
        if (properties.hasMaxValue)
            value = std::min(value, properties.maxValue);
        DialogueState::WriteVariable(properties.statVariable, value);
    }
    for (const Ref<ConditionalInstructionData>& rule : ArticyDataManager::ConditionalInstructionData())
        for (const auto& pair : rule->conditionalInstructionProperties.conditionalInstructions)
            if (ArticyLuaHelper::IsTrue(pair.condition))
                ArticyLuaHelper::RunInstant(pair.instruction);
}
