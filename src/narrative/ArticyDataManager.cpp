#include "narrative/ArticyDataManager.h"

#include "narrative/StoryHost.h"
#include "narrative/records/DataHandler.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"
#include "records/AllRecords.h"
#include "util/EventsHelper.h"
#include "util/Log.h"

#include <algorithm>
#include <string_view>
#include <unordered_map>
#include <utility>

Event<Ref<StoryPackData>> ArticyDataManager::onCurrentStoryPackChanged;

static Ref<StoryPackData> currentStoryPack;

// Grows with every load and every change of the current story pack: what was filtered before counts no more.
static int filterAge = 0;

template <typename Record>
struct RecordList {
    std::vector<Ref<Record>> records;
    std::vector<Ref<Record>> available; // of the current story pack
    int availableAge = -1;
    std::unordered_map<std::string_view, Ref<Record>> byName; // of those that are handed out
    int byNameAge = -1;
};

template <typename Record>
static RecordList<Record> lists;

enum class Whose { StoryPack, All };
template <typename Record>
constexpr Whose owner;
#define RECORD(Type, getter, whose)                                                                          \
    template <>                                                                                              \
    constexpr Whose owner<Type> = Whose::whose;
#define RANKED_RECORD(Type, getter, rank) RECORD(Type, getter, StoryPack)
#include "narrative/records/RecordTable.inc"
#undef RECORD
#undef RANKED_RECORD

// What the kind's getter hands out.
template <typename Record>
static const std::vector<Ref<Record>>& Records() {
    RecordList<Record>& list = lists<Record>;
    if constexpr (owner<Record> == Whose::StoryPack) {
        if (!currentStoryPack)
            return list.records;
        if (list.availableAge != filterAge) {
            list.available.clear();
            for (const Ref<Record>& record : list.records)
                if (ArticyDataManager::IsDataAvailable(record->appBundleProperties))
                    list.available.push_back(record);
            list.availableAge = filterAge;
        }
        return list.available;
    }
    return list.records;
}

template <typename Record>
Ref<Record> ArticyDataManager::Find(std::string_view nameInDatabase) {
    RecordList<Record>& list = lists<Record>;
    if (list.byNameAge != filterAge) {
        list.byName.clear();
        for (const Ref<Record>& record : Records<Record>())
            list.byName.emplace(record->nameInDatabase, record);
        list.byNameAge = filterAge;
    }
    const auto found = list.byName.find(nameInDatabase);
    return found == list.byName.end() ? nullptr : found->second;
}

// Records of equal rank keep the order in which they were read.
template <typename Record>
static std::vector<Ref<Record>> HighestFirst(std::vector<Ref<Record>> records, int (Record::*rank)() const) {
    std::stable_sort(records.begin(), records.end(), [rank](const auto& one, const auto& other) {
        return ((*one).*rank)() > ((*other).*rank)();
    });
    return records;
}

// --- Reading

// One step for each kind, in the order in which they are read.
struct ReadingStep {
    const RecordKind* kind;
    void (*read)(const DataHandler::MarkedActors& actors);
    Whose whose;
};

template <typename Record>
static void ReadAll(const DataHandler::MarkedActors& actors) {
    lists<Record>.records = DataHandler::GetData<Record>(actors.Of(Record::kind));
    ++filterAge;
}

static const ReadingStep readingSteps[] = {
#define RECORD(Type, getter, whose) {&Type::kind, ReadAll<Type>, owner<Type>},
#define RANKED_RECORD(Type, getter, rank) RECORD(Type, getter, StoryPack)
#include "narrative/records/RecordTable.inc"
#undef RECORD
#undef RANKED_RECORD
};

const std::vector<const RecordKind*>& ArticyDataManager::RecordKinds() {
    static const std::vector<const RecordKind*> kinds = [] {
        std::vector<const RecordKind*> kinds;
        for (const ReadingStep& step : readingSteps)
            kinds.push_back(step.kind);
        return kinds;
    }();
    return kinds;
}

bool ArticyDataManager::BelongsToStories(const RecordKind& kind) {
    return std::ranges::any_of(readingSteps, [&](const ReadingStep& step) {
        return step.kind == &kind && step.whose == Whose::StoryPack;
    });
}

// The main menu belongs to no story pack and takes the first one's colours.
static Ref<StoryPackData> StoryPackOfScene(const std::string& sceneName) {
    const bool isInMainMenu = StoryHost::Instance().isInMainMenu();
    for (const Ref<StoryPackData>& storyPack : lists<StoryPackData>.records)
        if (isInMainMenu ? storyPack->IsKastmoor()
                         : storyPack->storyPackConfigurationProperties.engineSceneName == sceneName)
            return storyPack;
    return nullptr;
}

void ArticyDataManager::Initialize(const std::string& sceneName) {
    const DataHandler::MarkedActors actors;
    for (const ReadingStep& step : readingSteps)
        step.read(actors);
    // Their files may have any names.
    std::ranges::stable_sort(lists<::StoryPackData>.records, {}, [](const Ref<::StoryPackData>& storyPack) {
        return storyPack->storyPackConfigurationProperties.storyPackIndex;
    });
    SetCurrentStoryPackData(StoryPackOfScene(sceneName));
    Console::Information("Articy Data Manager initialized");
}

// --- The current story pack

Ref<::StoryPackData> ArticyDataManager::CurrentStoryPackData() {
    return currentStoryPack;
}

void ArticyDataManager::SetCurrentStoryPackData(Ref<::StoryPackData> storyPack) {
    if (!storyPack)
        return Log::Error("Trying to set Current Story Pack as null");
    if (storyPack == currentStoryPack)
        return;
    Console::Information("Current Story Pack changed to: " + storyPack->nameInDatabase);
    currentStoryPack = storyPack;
    ++filterAge;
    EventsHelper::InvokeWithExceptionHandling(onCurrentStoryPackChanged, storyPack);
}

bool ArticyDataManager::IsDataAvailable(const AppBundleProperties& properties) {
    const Ref<::AppBundleData> bundle = Find<::AppBundleData>(properties.appBundle);
    if (properties.appBundle.empty() || !bundle || !bundle->appBundleConfigurationProperties.isIncluded)
        return false;
    const std::vector<std::string>& storyPacks = properties.storyPacks;
    return !currentStoryPack || std::find(storyPacks.begin(), storyPacks.end(),
                                          currentStoryPack->nameInDatabase) != storyPacks.end();
}

std::vector<std::string> ArticyDataManager::GetIncludedVariableSetNames() {
    std::vector<std::string> names;
    for (const Ref<::AppBundleData>& bundle : lists<::AppBundleData>.records) {
        const AppBundleConfigurationProperties& properties = bundle->appBundleConfigurationProperties;
        if (properties.isIncluded)
            names.insert(names.end(), properties.includedVariableSets.begin(),
                         properties.includedVariableSets.end());
    }
    return names;
}

// --- Rules

static bool IsDue(const ConditionalInstructionProperties& rule, GameFlowAction action, int turnNo,
                  int stepNo) {
    const bool isDated = rule.checkOnTurnNo > 0 && rule.checkOnStepNo > 0 && rule.checkOnTurnNo == turnNo &&
                         rule.checkOnStepNo == stepNo;
    switch (action) {
    case GameFlowAction::StoryFragmentEnd:
        return rule.checkPerStoryFragment;
    case GameFlowAction::StepEnd:
        return rule.checkPerStep || isDated;
    case GameFlowAction::TurnEnd:
        return rule.checkPerTurn || isDated;
    }
    return false;
}

void ArticyDataManager::EvaluateConditionalInstructions(GameFlowAction action, int turnNo, int stepNo) {
    // Which rules are due is settled before the first one runs: it may date or reorder the others.
    std::vector<Ref<::ConditionalInstructionData>> rules = ConditionalInstructionData();
    std::erase_if(rules, [=](const auto& rule) {
        return !IsDue(rule->conditionalInstructionProperties, action, turnNo, stepNo);
    });
    for (const auto& rule : rules)
        EvaluateConditionalInstruction(rule);
}

void ArticyDataManager::EvaluateConditionalInstruction(const Ref<::ConditionalInstructionData>& rule) {
    if (!rule)
        return;
    const ConditionalInstructionProperties& properties = rule->conditionalInstructionProperties;
    if (properties.isOneTime && properties.isDone)
        return;
    // Before its instructions run: they may bring the story back here.
    if (properties.isOneTime)
        rule->SetIsDone(true);
    for (const auto& [condition, instruction] : properties.conditionalInstructions)
        if (ArticyLuaHelper::IsTrue(condition))
            ArticyLuaHelper::Run(instruction);
}

void ArticyDataManager::EvaluateConditionalInstruction(const std::string& nameInDatabase) {
    EvaluateConditionalInstruction(Find<::ConditionalInstructionData>(nameInDatabase));
}

void ArticyDataManager::ResetSharedData() {
    for (const std::string& name : DialogueState::GetVariableNames())
        if (name.starts_with("SharedSupport"))
            DialogueState::ResetVariable(name);
    for (const Ref<::NewsData>& news : NewsData())
        if (news->appBundleProperties.storyPacks.size() > 1)
            news->SetTurnNo(-1);
}

// --- What is handed out

#define RECORD(Type, getter, whose)                                                                          \
    template Ref<::Type> ArticyDataManager::Find(std::string_view);                                          \
    const std::vector<Ref<::Type>>& ArticyDataManager::getter() {                                            \
        return Records<::Type>();                                                                            \
    }
#define RANKED_RECORD(Type, getter, rank)                                                                    \
    template Ref<::Type> ArticyDataManager::Find(std::string_view);                                          \
    std::vector<Ref<::Type>> ArticyDataManager::getter() {                                                   \
        return HighestFirst(Records<::Type>(), &::Type::rank);                                               \
    }
#include "narrative/records/RecordTable.inc"

const std::vector<Ref<::BillData>>& ArticyDataManager::AllBillsData() {
    return lists<::BillData>.records;
}
const std::vector<Ref<::DecisionData>>& ArticyDataManager::AllDecisionsData() {
    return lists<::DecisionData>.records;
}
const std::vector<Ref<::ConversationData>>& ArticyDataManager::AllConversationsData() {
    return lists<::ConversationData>.records;
}
const std::vector<Ref<::WarFragmentData>>& ArticyDataManager::AllWarFragmentsData() {
    return lists<::WarFragmentData>.records;
}
