#include "checks/StoryEvening.h"

#include "checks/GameScenes.h"
#include "flow/StepOffer.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/StoryHost.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/StepData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "narrative/records/hud/HUDStatData.h"
#include "narrative/records/hud/HUDTextStatData.h"
#include "narrative/records/people/CharacterData.h"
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
#include "ui/hud/StatModifiers.h"
#include "ui/story/PortraitPanel.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"

#include <algorithm>
#include <stdexcept>

static const ComponentClass<StoryEvening> registration;

void StoryEvening::Describe(Description<StoryEvening>&) {}

StoryEvening& StoryEvening::Create(std::shared_ptr<const DialogueDatabase> story,
                                   std::vector<std::string> sceneNames) {
    SceneObject& object = SceneFile::BuildText(R"(<Object name="Evening" id="evening">
        <Managers/> <Panels/> <ArticyLuaManager/> <DialogueRuntimeController/> <StoryEvening/>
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
    StoryHost& host = StoryHost::Instance();
    host.currentTurnNo = [&evening] { return evening.CurrentTurnNo(); };
    host.currentStepNo = [&evening] { return evening.CurrentStepNo(); };
    host.addEntityUpdate = [&evening](const auto& record, const auto& title, const auto& value) {
        evening.changedFields[{record, title}] = value;
    };
    Managers::Instance()->Initialize();
    WarConfiguration::Load();
    return evening;
}

void StoryEvening::OnCreated() {
    // The game's own. What only shows something changes nothing in the story.
    for (const auto& [name, function] : GameScenes::Functions()) {
        ScriptFunction own = function.withoutComponent.value_or(ScriptFunction{name, {}, {}, {}});
        own.target = this;
        own.call = [this, name, call = own.call](const std::vector<DialogueValue>& values) {
            if (!GameScenes::HasFunction(sceneName, name))
                throw std::runtime_error(name + " is missing in " + sceneName);
            return call ? call(values) : DialogueValue();
        };
        DialogueState::Register(std::move(own));
    }
    StoryFlow::OnCreated();
    onCurrentStepEvaluated.Add(this, &StoryEvening::LookAtStep);
    const auto add = [this](const std::string& name, std::vector<ScriptParameter> parameters,
                            std::function<void(const std::string&)> call) {
        DialogueState::Register(
            {name, this, std::move(parameters), [call](const std::vector<DialogueValue>& values) {
                 call(values.empty() ? "" : values[0].AsText());
                 return DialogueValue();
             }});
    };
    add("End", {}, [this](const std::string&) { isEndCalled = true; });
    add("ShowPagedDecisionsPanel", {ScriptParameter::Text},
        [this](const std::string& panel) { papers.Decide(panel); });
    add("ShowOneTimeDecreesPanel", {ScriptParameter::Text},
        [this](const std::string& panel) { papers.SignSome(panel); });
    add("StartObjective", {ScriptParameter::Text},
        [this](const std::string& objective) { war.StartObjective(objective); });
    add("CompleteObjective", {ScriptParameter::Text}, &EveningWar::CompleteObjective);
    for (const char* const name : {"ForceStartConversation", "ForceStartDecision", "ForceStartBill"})
        add(name, {ScriptParameter::Text}, [this](const std::string& fragment) { ForceStart(fragment); });
    FunctionRegistry::Register(this, "GetUnlockedCollectionItemsCount", &StoryEvening::CountKeepsakes);
}

// Most are from other campaigns: chance says how many, and stays with it all evening.
int StoryEvening::CountKeepsakes(const std::string& storyPack) {
    constexpr std::size_t most = 10;
    const auto [count, isNew] = keepsakes.try_emplace(storyPack);
    if (isNew)
        count->second = static_cast<int>(choose(most + 1));
    return count->second;
}

// --- conversations

void StoryEvening::OnConversationLine(Ref<ConversationLine> line) {
    lastEntry = line->entryId;
    played[title].insert(lastEntry);
    if (line->text.empty())
        return;
    TellUnread();
    lastLine = lastEntry;
    isUnread = waitsAtMenusOnly && !line->isPlayer;
    if (heard.insert(title + ": " + line->text).second && !waitsAtMenusOnly)
        LookAtSpeaker(line->speaker);
}

// Whoever speaks stands beside the conversation.
void StoryEvening::LookAtSpeaker(const std::string& speaker) {
    if (!DialogueState::HasField(speaker, "IsCharacter"))
        return;
    const auto complain = [&](const char* message) { complaints.insert({speaker, 0, message}); };
    const Ref<CharacterData> character = ArticyDataManager::Find<CharacterData>(speaker);
    if (!character)
        return complain(
            "a conversation shows this character, but its AppBundle or StoryPack leaves it out of "
            "that story");
    const CharacterProperties& shown = character->characterProperties;
    if (shown.name.empty())
        complain("who speaks in a conversation needs a CharacterName");
    if (shown.portraitImagePath.empty() && !shown.isPlayer && !PortraitPanel::FindPackLedBy(shown.name))
        complain("who speaks in a conversation needs a PortraitImageName");
}

void StoryEvening::OnConversationResponseMenu(const std::vector<ConversationResponse>& responses) {
    menu = responses;
    isUnread = false;
}

void StoryEvening::TellUnread() {
    if (std::exchange(isUnread, false))
        Complain("nobody can read this: a prologue or epilogue waits only where a <menu> follows");
}

void StoryEvening::PlayConversation(const std::string& conversation) {
    constexpr int longest = 2000; // lines; more go round in a circle
    title = conversation;
    lastLine = lastEntry = 0;
    played[title];
    isEndCalled = hasMadeWay = false;
    menu.clear();
    given.clear();
    controller->StartConversation(title);
    for (int line = 0; controller->IsConversationActive(); ++line) {
        if (hasMadeWay)
            return controller->StopConversation();
        if (line == longest) {
            Complain("this conversation goes round in a circle and never ends");
            return controller->StopConversation();
        }
        if (line % 20 == 19)
            FrameLoop::Step(); // frees the answers of earlier menus
        if (menu.empty())
            controller->OnConversationContinue();
        else
            controller->ChooseResponse(ChooseAnswer(std::exchange(menu, {})));
    }
    if (!isEndCalled)
        complaints.insert(
            {title, ClosedAnswer(),
             "on some evenings no answer of this menu is open, and the conversation breaks off"});
}

int StoryEvening::ChooseAnswer(std::vector<ConversationResponse> answers) {
    const int often = isTrying ? 2 : 20; // every order of answers is tried, chance asks as it likes
    const auto isWornOut = [&](const ConversationResponse& answer) { return given[answer.entryId] >= often; };
    if (!std::ranges::all_of(answers, isWornOut))
        std::erase_if(answers, isWornOut);
    const auto isNew = [&](const ConversationResponse& answer) {
        return !played[title].contains(answer.entryId);
    };
    if (!isTrying && std::ranges::any_of(answers, isNew))
        std::erase_if(answers, std::not_fn(isNew));
    const int answer = answers[choose(answers.size())].entryId;
    ++given[answer];
    return answer;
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

void StoryEvening::PlayNext(const Ref<StoryFragmentData>& fragment) {
    if (!isTrying)
        waiting.push_back(fragment);
}

void StoryEvening::PlayWaiting() {
    while (!waiting.empty()) {
        const Ref<StoryFragmentData> next = waiting.front();
        waiting.erase(waiting.begin());
        PlayFragment(next);
    }
}

// --- the flow

void StoryEvening::Offer(const Ref<StoryFragmentData>& storyFragment) {
    if (!isTrying)
        StoryFlow::Offer(storyFragment);
}

void StoryEvening::Play(Choose newChoose) {
    choose = std::move(newChoose);
    waiting.clear();
    keepsakes.clear();
    changedFields.clear();
    DialogueState::Reset();
    DialogueState::AddDatabase(story);
    DialogueState::ResetKeepingDatabases();
    for (const std::string& sceneName : sceneNames)
        PlayStory(sceneName);
}

StoryEvening::Moment StoryEvening::Now() const {
    return {DialogueState::ReadVariables(), changedFields};
}

void StoryEvening::GoBackTo(const Moment& moment) {
    DialogueState::ReplaceVariables(moment.variables.AsTable());
    if (changedFields == moment.fields)
        return;
    for (const auto& [field, value] : std::exchange(changedFields, moment.fields))
        DialogueState::ResetField(field.first, field.second);
    for (const auto& [field, value] : changedFields)
        DialogueState::WriteField(field.first, field.second, value);
    ArticyDataManager::Initialize(sceneName);
}

void StoryEvening::PlayStory(const std::string& scene) {
    ForgetPutOffChanges(); // of the story before
    sceneName = scene;
    ArticyDataManager::Initialize(sceneName);
    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    const StoryPackConfigurationProperties& pack = storyPack->storyPackConfigurationProperties;
    title = storyPack->nameInDatabase;
    lastLine = 0;
    if (pack.prologueConversation.empty())
        return Complain("a story begins with its PrologueConversation, and this one has none");
    if (pack.currentTurnVariable.empty() || pack.currentStepVariable.empty())
        return Complain(
            "a story counts in its CurrentTurnVariable and CurrentStepVariable, and one is missing");
    if (!EnterPlayedTurn())
        return;
    EvaluateCurrentStep();
    if (onConversation)
        onConversation(pack.prologueConversation);
    PlayYears(pack.prologueConversation);
    storyPack->SetIsPrologueFinished(true);
    StartFirstTurn();
    papers.TakePhotograph();
    PlayWaiting();
    if (HasPutOffChanges())
        CatchUp();
    while (GoOn()) {
    }
    ArticyDataManager::ResetSharedData();
    if (!pack.epilogueConversation.empty())
        PlayYears(pack.epilogueConversation);
    storyPack->SetIsFinished(true);
}

void StoryEvening::PlayYears(const std::string& conversation) {
    waitsAtMenusOnly = true;
    PlayConversation(conversation);
    TellUnread();
    waitsAtMenusOnly = false;
}

bool StoryEvening::GoOn() {
    reachedTurns.insert(GetCurrentTurn()->nameInDatabase);
    PlayWaiting();
    if (WhatIsNext() == Next::End)
        return false;
    papers.OpenFolder();
    PlayWaiting();
    if (auto fragments = GetEnabledNotDoneStoryFragments(); !fragments.empty()) {
        const Ref<StoryFragmentData> first = fragments.front();
        std::erase_if(fragments, [](const auto& fragment) { return fragment->StartsByItself(); });
        if (fragments.empty()) {
            complaints.insert({first->nameInDatabase, 0,
                               "the story stands still here: with IsOnStart only a script begins this, and "
                               "none has"});
            return false;
        }
        for (const Ref<StoryFragmentData>& fragment : fragments)
            offered.insert(fragment->nameInDatabase);
        PlayFragment(fragments[choose(fragments.size())]);
        return true;
    }
    if (WhatIsNext() != Next::Turn || !EnterNextTurn())
        return false;
    StartStep();
    StartTurn();
    OnNextStoryFragmentEnd();
    RefreshFigures();
    EvaluateCurrentStep();
    return true;
}

bool StoryEvening::IsPlaceThere(const std::string& place) {
    if (place.empty())
        return true;
    const std::string kind = GameScenes::KindOfToken(sceneName, place);
    if (!kind.empty() && DialogueState::HasField(place, "Is" + kind))
        return true;
    complaints.insert(
        {place, 0,
         kind.empty()
             ? "the map of this story's scene has no such place; its … Tokens.xml needs a line for it"
             : "the map takes this for a <" + kind + ">: its line in … Tokens.xml has another type"});
    return false;
}

// A step may name what its story doesn't have.
bool StoryEvening::IsThere(const std::string& name, const Ref<StoryFragmentData>& fragment) {
    const auto complain = [&](const std::string& subject, const char* message) {
        complaints.insert({subject, 0, message});
        return false;
    };
    if (!fragment)
        return complain(name,
                        "a step offers this, but its AppBundle or StoryPack leaves it out of that story");
    if (!IsPlaceThere(fragment->assignedTokenProperties.assignedToken))
        return false;
    const auto phase = RefCast<WarFragmentData>(fragment);
    if (!phase)
        return true;
    const Ref<OperationData> operation = EveningWar::OperationOf(*phase);
    if (!operation)
        return complain(name, "this needs an Operation, with the same AppBundle and StoryPack");
    if (!GameScenes::FindOperation(sceneName, operation->nameInDatabase))
        return complain(operation->nameInDatabase, "the war map of this story's scene has no such operation");
    if (!GameScenes::HasWarPanels(sceneName))
        return complain(
            operation->nameInDatabase,
            "nobody can play this: the story's scene needs <Include file=\"panels/War Panels.xml\"/>");
    if (EveningWar::NamesReport(*operation) && !EveningWar::HasReports(*operation))
        return complain(operation->nameInDatabase,
                        "nobody is told how this ends without both a WinReport and "
                        "a LoseReport, with the same AppBundle and StoryPack");
    const std::vector<std::string>& phases = operation->operationProperties.phases;
    return std::ranges::count(phases, name) > 0 || complain(name, "its Operation has no such Phase");
}

void StoryEvening::LookAtStep() {
    const StepData& step = *GetCurrentStep();
    bool hasBegun = IsStoryFragmentActive() || !GetEnabledNotDoneStoryFragments().empty();
    bool isDisplaced = false;
    for (const std::string& name : step.StoryFragments()) {
        const Ref<StoryFragmentData> fragment = StepOffer::Find(name);
        if (!IsThere(name, fragment)) {
            hasBegun = true; // what is wrong with it was told
            continue;
        }
        hasBegun |= fragment->IsDone();
        if (!fragment->IsDone() && fragment->IsEnabled() &&
            !StepOffer::IsOnMap(fragment->assignedTokenProperties.assignedToken)) {
            displaced.insert(name);
            isDisplaced = true;
        }
    }
    if (!hasBegun)
        complaints.insert({step.nameInDatabase, 0,
                           std::string("on some evenings this step has nothing to play and passes unseen") +
                               (isDisplaced ? ": what it offers has no place on the map then" : "")});
}

void StoryEvening::PlayFragment(const Ref<StoryFragmentData>& fragment) {
    const Ref<RunningPart> part = MakeShared<RunningPart>(fragment);
    playedFragments.insert(fragment->nameInDatabase);
    OnStoryFragmentStart(part);
    PlayWaiting(); // what its beginning has laid over it
    const auto phase = RefCast<WarFragmentData>(fragment);
    if (const auto conversation = RefCast<ConversationData>(fragment)) {
        if (onConversation)
            onConversation(conversation->conversationProperties.dialogue);
        PlayConversation(conversation->conversationProperties.dialogue);
    } else if (const auto decision = RefCast<DecisionData>(fragment)) {
        Decide(*decision);
    } else if (const auto bill = RefCast<BillData>(fragment)) {
        SignOrVeto(*bill);
    } else if (phase) {
        war.Fight(*phase);
    }
    PlayWaiting();
    EndPart(part);
    if (phase)
        EveningWar::EndOperationIfOver(*phase);
    if (IsStoryFragmentActive())
        return;
    EvaluateCurrentStep();
    for (const Consequence follow : consequences)
        follow(*this);
    RefreshFigures();
    CatchUp();
    if (phase && WhatIsNext() == Next::End && EveningWar::HasReports(*EveningWar::OperationOf(*phase)))
        complaints.insert({phase->nameInDatabase, 0,
                           "the story ends with this, before its report can be read: let a step follow"});
}

// A conversation takes the place of the one that runs; anything else lies over it.
void StoryEvening::ForceStart(const std::string& nameInDatabase) {
    const Ref<StoryFragmentData> fragment = StepOffer::Find(nameInDatabase);
    if (!fragment)
        return;
    if (!RefCast<ConversationData>(fragment))
        return PlayFragment(fragment);
    PlayNext(fragment);
    hasMadeWay = true;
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

void StoryEvening::PlayEvent(const std::string& fragment) {
    if (const Ref<StoryFragmentData> event = StepOffer::Find(fragment); event && event->IsEnabled())
        PlayFragment(event);
}

// As the bar over the map does it whenever it is drawn anew.
void StoryEvening::RefreshFigures() {
    for (const Ref<HUDStatData>& stat : ArticyDataManager::HUDStatData())
        DialogueState::WriteVariable(stat->hudStatProperties.statVariable,
                                     StatModifiers::ClampedValueOf(*stat));
    for (const Ref<HUDTextStatData>& stat : ArticyDataManager::HUDTextStatData())
        EvaluateConditionalInstruction(stat->hudTextStatProperties.calculationConditionalInstruction);
    StatModifiers::StoreTotals();
}
